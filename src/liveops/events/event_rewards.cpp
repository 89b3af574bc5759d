/*
 * Holds prizes from the moment an event owes them until the player has them. Owe() puts a prize
 * into the rewards list, Take() moves that list to taken, and Tick() works through taken, one
 * prize at a time. Gems and boxes need an answer from the server, other currencies are added at
 * once; OnGiven() and OnFailed() then decide what comes next. _next, _wait and _isAsking steer
 * this and aren't saved.
 */
#include "liveops/events/event_rewards.h"

#include <algorithm>
#include <utility>

#include "economy/currencies/currency_service.h"
#include "economy/currencies/gems_controller.h"
#include "economy/currencies/screen_middle.h"
#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "kernel/data/game_static_model.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_calls.h"
#include "liveops/data/liveops_records.h"
#include "liveops/purchases/purchase_service.h"
#include "liveops/purchases/shop_calls.h"
#include "liveops/spins/spins_system.h"
#include "shell/game/game_root.h"
#include "shell/screens/open_screens.h"
#include "world/city/city_system.h"

namespace ambervine::liveops {

using economy::ICurrencyService;

RECORD_FIELDS(OwedRewards, rewards, taken, paid, asked)

void RotatingEventsRewardsService::SetOwed(OwedRewards owed) {
  _owed = std::move(owed);
  // Older saves gave without the player. He isn't promised what he may have.
  auto promised = std::ranges::find(_owed.rewards, _owed.asked);
  if (promised != _owed.rewards.end()) {
    _owed.rewards.erase(promised);
    _owed.taken.push_back(_owed.asked);
  }
  // A loaded list is tried from its front and without delay.
  _next = 0;
  _wait = 0;
}

const RotatingEventRewardGameStaticModel* RotatingEventsRewardsService::FindReward(
    const std::string& prize) const {
  // "r1@run7" is looked up as "r1". Without an "@", find() gives npos and substr() keeps the whole
  // id.
  const RotatingEventRewardGameStaticModel* reward =
      _rewards->Get(prize.substr(0, prize.find('@')));
  if (!reward || reward->amount < 1) return nullptr;
  const std::string& id = reward->internalID;
  switch (reward->type) {
    case eRotatingEventRewardType::RESOURCE:
      // Gems need no controller, as they are asked for from the server. For other currencies
      // GiveNext() uses the controller without a check and relies on this one.
      return id == ICurrencyService::GEMS_CURRENCY || _currencies->GetCurrencyController(id)
                 ? reward
                 : nullptr;
    case eRotatingEventRewardType::CUSTOM:
      return _gameData->GetGachaSpin(id) ? reward : nullptr;
    case eRotatingEventRewardType::UNKNOWN:
      break;
  }
  return nullptr;
}

void RotatingEventsRewardsService::TellOfPaid(const Table<std::string, double>& amounts) {
  for (const auto& [currency, amount] : amounts) _owed.paid[currency] += amount;
}

Table<std::string, double> RotatingEventsRewardsService::Waiting() const {
  Table<std::string, double> sums = _owed.paid;
  for (const std::string& prize : _owed.rewards) {
    // A prize that can't be given isn't shown, though it stays owed. With 20 gems in paid and a
    // prize of 50 gems, the sum is 70.
    if (const auto* reward = FindReward(prize)) sums[reward->internalID] += reward->amount;
  }
  return sums;
}

void RotatingEventsRewardsService::Take() {
  if (_owed.rewards.empty() && _owed.paid.empty()) return;
  // These amounts were paid before, so they are emptied here and don't go to taken.
  const double gems = std::exchange(_owed.paid, {})[ICurrencyService::GEMS_CURRENCY];
  if (gems > 0) {
    _gems->SimulateAnimationAddAmountWithUIPoint(static_cast<int>(gems), economy::kScreenMiddle);
  }
  auto& taken = _owed.taken;
  taken.insert(taken.end(), _owed.rewards.begin(), _owed.rewards.end());
  _owed.rewards.clear();
  // Cuts short the pause after an earlier failure, so that the new prizes don't wait for it.
  _wait = 0;
  _game->SaveSoon();
}

void RotatingEventsRewardsService::Tick(float deltaTime) {
  if (_wait > 0) _wait -= deltaTime;
  // While a request is open nothing else is given: its answer is applied to the prize at _next,
  // which mustn't move until then.
  if (_owed.taken.empty() || _wait > 0 || _isAsking || _city->IsEvent()) return;
  if (_next < _owed.taken.size()) return GiveNext();
  // The round is over, and what is left in taken has failed. Of three prizes with the first
  // unknown, _next goes to 1, the other two are given and erased there, and then 1 < 1 ends the
  // round.
  _next = 0;
  _wait = kSecondsToNextTry;
}

void RotatingEventsRewardsService::GiveNext() {
  const std::string& prize = _owed.taken[_next];
  const RotatingEventRewardGameStaticModel* reward = FindReward(prize);
  if (!reward) {
    Log::Error("#ROTATING_EVENTS# could not give reward with id = " + prize);
    // It stays in taken and has its turn again in the next round.
    ++_next;
  } else if (reward->type == eRotatingEventRewardType::CUSTOM) {
    // Neither _next nor _wait changes, so the next tick looks again, and the prizes behind this
    // one wait as well.
    if (!_openScreens->IsAnyMenuOpen()) OpenBox(prize, reward->internalID);  // else it waits
  } else if (reward->internalID == ICurrencyService::GEMS_CURRENCY) {
    AskForGems(prize, *reward);
  } else {
    _currencies->GetCurrencyController(reward->internalID)
        ->AddAmountWithAnimationFromUIPoint(reward->amount, economy::kScreenMiddle);
    OnGiven();
  }
}

void RotatingEventsRewardsService::AskForGems(const std::string& prize,
                                              const RotatingEventRewardGameStaticModel& reward) {
  _isAsking = true;
  // Copied, as the answer may come after this function has returned.
  int amount = reward.amount;
  _calls.Send<kernel::CallAddPremium>(
      [&](auto& call) {
        // Always the same one: who lost the answer gets it again.
        if (prize != reward.id) call.requestId = prize;
        call.reward(reward.id);
        call.amount(amount);
        call.currency(ICurrencyService::GEMS_CURRENCY);
      },
      [this, amount](auto&) {
        _gems->SimulateAnimationAddAmountWithUIPoint(amount, economy::kScreenMiddle);
        OnGiven();
      },
      [this, wasAsked = prize == _owed.asked](const kernel::CallBase& failed) {
        // For the prize that an older save had asked for, this error means that the player has it,
        // so it is crossed off without an animation. For others it counts as a failure.
        if (wasAsked && failed.errorCode == kernel::CallAddPremium::ALREADY_GIVEN) return OnGiven();
        OnFailed(failed);
      });
}

/// As with gems, who lost the answer gets it again, and no other box.
void RotatingEventsRewardsService::OpenBox(const std::string& prize, const std::string& spinId) {
  _isAsking = true;
  _calls.Send<CallSpinLaunch>(
      [&](auto& call) {
        call.requestId = prize;
        call.spin(spinId);
      },
      [this, spinId](auto& reply) {
        _spins->OnLaunched(spinId, _serverTime->GetServerTimestamp(), reply.prizes);
        _screens->OpenChest(reply.prizes, spinId);
        OnGiven();
      },
      [this](const kernel::CallBase& failed) { OnFailed(failed); });
}

void RotatingEventsRewardsService::OnFailed(const kernel::CallBase& failed) {
  _isAsking = false;
  // After a fatal error the same prize is tried again when the pause is over. After another error
  // the next prize has its turn at once.
  if (failed.result == kernel::CallBase::RESULT_FATAL_ERROR) {
    _wait = kSecondsToNextTry;
  } else {
    ++_next;
  }
}

void RotatingEventsRewardsService::OnGiven() {
  _isAsking = false;
  if (_owed.taken.empty()) return;  // the game has ended; the next one asks again
  if (_owed.taken[_next] == _owed.asked) _owed.asked.clear();
  // The following prize moves into this place, so _next stays as it is.
  _owed.taken.erase(_owed.taken.begin() + static_cast<std::ptrdiff_t>(_next));
  _game->SaveSoon();
}

}  // namespace ambervine::liveops
