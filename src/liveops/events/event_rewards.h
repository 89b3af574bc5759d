#pragma once

#include <cstddef>
#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "engine/records/record.h"
#include "kernel/data/record_table.h"
#include "kernel/server/calls.h"

namespace ambervine::economy {
class GemsController;
class ICurrencyService;
}  // namespace ambervine::economy
namespace ambervine::kernel {
class GameStaticModel;
class ServerTimeController;
}  // namespace ambervine::kernel
namespace ambervine::shell {
class IGameRoot;
}
namespace ambervine::ui {
class IOpenScreens;
}
namespace ambervine::world {
class CitySystem;
}

namespace ambervine::liveops {

class IPurchaseScreens;
class ISpinsSystem;
struct RotatingEventRewardGameStaticModel;

/// Each prize is its reward's id, "@" and the event's run. Older saves lack the run.
struct OwedRewards {
  std::vector<std::string> rewards;  // they wait for the player
  std::vector<std::string> taken;    // he has taken them, and gets them as soon as it can be
  Table<std::string, double> paid;   // by currency: he has it, but wasn't told yet
  std::string asked;  // of an older save: the server may have given this one without an answer
};
RECORD(OwedRewards);

/// Keeps the prizes that events owe the player until he takes them, and then gives them. That
/// happens in a main city: most currencies belong to one. What can't be given stays owed, and is
/// tried again later.
class RotatingEventsRewardsService final {
 public:
  static constexpr float kSecondsToNextTry = 600;

  /// They are saved with the events.
  const OwedRewards& Owed() const { return _owed; }
  void SetOwed(OwedRewards owed);
  void Owe(const std::string& rewardId, const std::string& run) {
    _owed.rewards.push_back(rewardId + "@" + run);
  }
  /// What his quests at an event have brought when it was over: it is shown with the prizes.
  void TellOfPaid(const Table<std::string, double>& amounts);
  /// What the player is to be shown, by the ids of currencies and of boxes of cards.
  Table<std::string, double> Waiting() const;
  void Take();
  void Tick(float deltaTime);

 private:
  /// Null when it can't be given.
  const RotatingEventRewardGameStaticModel* FindReward(const std::string& prize) const;
  void GiveNext();
  void AskForGems(const std::string& prize, const RotatingEventRewardGameStaticModel& reward);
  void OpenBox(const std::string& prize, const std::string& spinId);
  void OnGiven();
  void OnFailed(const kernel::CallBase& failed);

  Inject<kernel::GameTable<RotatingEventRewardGameStaticModel>> _rewards{"rotatingEventsRewards"};
  Inject<economy::ICurrencyService> _currencies;
  Inject<economy::GemsController> _gems;
  Inject<kernel::GameStaticModel> _gameData;
  Inject<ISpinsSystem> _spins;
  Inject<IPurchaseScreens> _screens;
  Inject<ui::IOpenScreens> _openScreens;
  Inject<kernel::ServerTimeController> _serverTime;
  Inject<world::CitySystem> _city;
  Inject<shell::IGameRoot> _game;
  kernel::Calls _calls;
  OwedRewards _owed;
  std::size_t _next = 0;  // the one to give
  float _wait = 0;        // seconds
  bool _isAsking = false;
};

}  // namespace ambervine::liveops
