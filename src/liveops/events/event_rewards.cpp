#include "liveops/events/event_rewards.h"

#include <algorithm>
#include <utility>

#include "economy/currencies/currency_service.h"
#include "economy/currencies/gems_controller.h"
#include "economy/currencies/screen_middle.h"
#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "kernel/user/user_calls.h"
#include "liveops/data/liveops_records.h"
#include "shell/game/game_root.h"
#include "world/city/city_system.h"

namespace ambervine::liveops {

using economy::ICurrencyService;

RECORD_FIELDS(OwedRewards, rewards, asked)

void RotatingEventsRewardsService::SetOwed(OwedRewards owed) {
  _owed = std::move(owed);
  // First the one in doubt: the next request takes its place in the notes.
  auto asked = std::ranges::find(_owed.rewards, _owed.asked);
  _next =
      asked == _owed.rewards.end() ? 0 : static_cast<std::size_t>(asked - _owed.rewards.begin());
  _wait = 0;
}

void RotatingEventsRewardsService::Tick(float deltaTime) {
  if (_wait > 0) _wait -= deltaTime;
  if (_owed.rewards.empty() || _wait > 0 || _isAsking || _city->IsEvent()) return;
  if (_next < _owed.rewards.size()) return GiveNext();
  _next = 0;
  _wait = kSecondsToNextTry;
}

void RotatingEventsRewardsService::GiveNext() {
  const std::string& id = _owed.rewards[_next];
  const RotatingEventRewardGameStaticModel* reward = _rewards->Get(id);
  bool isCurrency = reward && reward->type == eRotatingEventRewardType::RESOURCE;
  if (isCurrency && reward->amount > 0) {
    if (reward->internalID == ICurrencyService::GEMS_CURRENCY)
      return AskForGems(id, reward->amount);
    if (auto* currency = _currencies->GetCurrencyController(reward->internalID)) {
      currency->AddAmount(reward->amount);
      currency->ShowExplosionFromUiPoint(economy::kScreenMiddle);
      return OnGiven();
    }
  }
  Log::Error("#ROTATING_EVENTS# could not give reward with id = " + id);
  ++_next;
}

void RotatingEventsRewardsService::AskForGems(const std::string& id, int amount) {
  _isAsking = true;
  bool wasAsked = std::exchange(_owed.asked, id) == id;
  _calls.Send<kernel::CallAddPremium>(
      [&](auto& call) {
        call.amount(amount);
        call.currency(ICurrencyService::GEMS_CURRENCY);
      },
      [this, amount](auto&) {
        _gems->SimulateAnimationAddAmountWithUIPoint(amount, economy::kScreenMiddle);
        OnGiven();
      },
      [this, wasAsked](const kernel::CallBase& failed) {
        _isAsking = false;
        if (failed.result == kernel::CallBase::RESULT_FATAL_ERROR) {
          _wait = kSecondsToNextTry;
          return;
        }
        if (wasAsked && failed.errorCode == kernel::CallAddPremium::ALREADY_GIVEN) return OnGiven();
        _owed.asked.clear();
        ++_next;
      });
}

void RotatingEventsRewardsService::OnGiven() {
  _isAsking = false;
  if (_owed.rewards.empty()) return;  // the game has ended; the next one asks again
  _owed.asked.clear();
  _owed.rewards.erase(_owed.rewards.begin() + static_cast<std::ptrdiff_t>(_next));
  _game->SaveGame(false);
}

}  // namespace ambervine::liveops
