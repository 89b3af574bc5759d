#include "liveops/events/event_rewards.h"

#include <utility>

#include "economy/currencies/currency_service.h"
#include "economy/currencies/gems_controller.h"
#include "engine/base/log.h"
#include "kernel/user/user_calls.h"
#include "liveops/data/liveops_records.h"
#include "shell/game/game_root.h"
#include "world/city/city_system.h"

namespace ambervine::liveops {

using economy::ICurrencyService;

void RotatingEventsRewardsService::SetOwed(std::vector<std::string> rewardIds) {
  _owed = std::move(rewardIds);
  _next = 0;
  _wait = 0;
}

void RotatingEventsRewardsService::Tick(float deltaTime) {
  if (_wait > 0) _wait -= deltaTime;
  if (_owed.empty() || _wait > 0 || _isAsking || _city->IsEvent()) return;
  if (_next < _owed.size()) return GiveNext();
  _next = 0;
  _wait = kSecondsToNextTry;
}

void RotatingEventsRewardsService::GiveNext() {
  const std::string& id = _owed[_next];
  const RotatingEventRewardGameStaticModel* reward = _rewards->Get(id);
  bool isCurrency = reward && reward->type == eRotatingEventRewardType::RESOURCE;
  if (isCurrency && reward->amount > 0) {
    if (reward->internalID == ICurrencyService::GEMS_CURRENCY) return AskForGems(reward->amount);
    if (auto* currency = _currencies->GetCurrencyController(reward->internalID)) {
      currency->AddAmount(reward->amount);
      currency->ShowExplosionFromUiPoint({});
      return OnGiven();
    }
  }
  Log::Error("#ROTATING_EVENTS# could not give reward with id = " + id);
  ++_next;
}

void RotatingEventsRewardsService::AskForGems(int amount) {
  _isAsking = true;
  _calls.Send<kernel::CallAddPremium>(
      [&](auto& call) {
        call.amount(amount);
        call.currency(ICurrencyService::GEMS_CURRENCY);
      },
      [this, amount](auto&) {
        _isAsking = false;
        _gems->SimulateAnimationAddAmountWithUIPoint(amount, {});
        OnGiven();
      },
      [this](const kernel::CallBase&) {
        _isAsking = false;
        ++_next;
      });
}

void RotatingEventsRewardsService::OnGiven() {
  _owed.erase(_owed.begin() + static_cast<std::ptrdiff_t>(_next));
  _game->SaveGame(false);
}

}  // namespace ambervine::liveops
