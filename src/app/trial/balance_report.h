#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>

#include "app/trial/city_record.h"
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
class EmployeeController;
class IClientsSystem;
class IEmployeesSystem;
}  // namespace ambervine::people
namespace ambervine::shell {
class IGameRoot;
}
namespace ambervine::world {
class CitySystem;
}
namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::app {

class SimplePlayer;

/// Watches a city that somebody plays, and prints a line for each minute, and at last how it went.
class BalanceReport final : public Tickable {
 public:
  ~BalanceReport();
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
  void EnterCity();
  void NoteRewards();
  void WatchGuests();
  void CountParting(const people::ClientController& guest);
  void WatchStaff();
  /// From guests, their tips and their cars, without the rewards of quests.
  int Earned() const;
  void WatchCook(const people::EmployeeController& employee);
  bool CanMake(const std::string& itemId) const;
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
  Inject<world::CitySystem> _cities;
  Inject<zones::IZonesSystem> _zones;
  Inject<SimplePlayer> _player;
  Minute _minute;
  std::map<int, int> _stays;       // seconds, by guest
  std::map<int, int> _cooksWaits;  // seconds, by cook
  std::set<int> _parted;
  std::optional<CityRecord> _record;
  int _earnedBefore = 0;
  double _nextTime = 0;
  int _seconds = 0;  // since the arrival
};

/// For the game's scene.
struct TrialInstaller {
  bool isFestival = false;
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::app
