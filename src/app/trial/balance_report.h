#pragma once

#include <map>
#include <set>
#include <string>

#include "engine/container/container.h"

namespace ambervine {
class Clock;
}
namespace ambervine::economy {
class ICurrencyService;
class IPlayerLevelSystem;
class ISimulationService;
class StatisticsSystem;
}  // namespace ambervine::economy
namespace ambervine::game {
struct AwaySettings;
}
namespace ambervine::people {
class ClientController;
class IClientsSystem;
class IEmployeesSystem;
}  // namespace ambervine::people
namespace ambervine::shell {
class IGameRoot;
}
namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::app {

class SimplePlayer;

/// Watches a city that somebody plays, and prints a line for each minute.
class BalanceReport final : public Tickable {
 public:
  void Tick() override;

 private:
  struct Share {
    int busy = 0, all = 0;  // people, each second anew
    int Percent() const { return all > 0 ? 100 * busy / all : 0; }
  };
  struct Minute {
    int served = 0, foundFullQueue = 0, waitedTooLong = 0, angry = 0;  // guests who went home
    Share waiters, cooks;
    int longestStay = 0;  // seconds that a guest has been there
    int longestWait = 0;  // seconds in which nothing was affordable
  };
  void WatchGuests();
  void CountParting(const people::ClientController& guest);
  void WatchStaff();
  /// From guests, their tips and their cars, without the rewards of quests.
  int Earned() const;
  void Print();

  Inject<Clock> _clock;
  Inject<shell::IGameRoot> _game;
  Inject<economy::ICurrencyService> _currencies;
  Inject<economy::IPlayerLevelSystem> _level;
  Inject<economy::ISimulationService> _simulation;
  Inject<economy::StatisticsSystem> _statistics;
  Inject<game::AwaySettings> _away;
  Inject<people::IClientsSystem> _guests;
  Inject<people::IEmployeesSystem> _staff;
  Inject<zones::IZonesSystem> _zones;
  Inject<SimplePlayer> _player;
  Minute _minute;
  std::map<int, int> _stays;  // seconds, by guest
  std::set<int> _parted;
  int _earnedBefore = -1;
  double _nextTime = 0;
  int _seconds = 0;
};

/// For the game's scene.
struct TrialInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::app
