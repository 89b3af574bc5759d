#pragma once

#include "engine/container/inject.h"

namespace ambervine {
class Tweens;
}
namespace ambervine::economy {
class ICurrencyService;
class IInvestigationsSystem;
class ITipJarSystem;
class ReusableMissionsSystem;
}  // namespace ambervine::economy
namespace ambervine::people {
class IEmployeesSystem;
class IEmployeesZoneService;
class IPeopleSystem;
}  // namespace ambervine::people
namespace ambervine::production {
class IWaterController;
}
namespace ambervine::shell {
class IGameRoot;
}
namespace ambervine::zones {
class ISuppliersSystem;
}

namespace ambervine::world {

struct City;

/// Leaves a city.
class CityPrepareService {
 public:
  /// Nobody acts any more, and nothing is saved by the world's own wish.
  void StopGame();
  /// What belongs to the city that the player leaves for good is reset: staff that isn't loyal,
  /// research, orders from suppliers, tips, the tank's water and money. What finished quests bring
  /// follows him. Then the game stops.
  void PrepareNextCity(const City& city);

 private:
  void LeaveStaff();

  Inject<Tweens> _tweens;
  Inject<economy::ICurrencyService> _currencies;
  Inject<economy::IInvestigationsSystem> _research;
  Inject<economy::ITipJarSystem> _tipJars;
  Inject<economy::ReusableMissionsSystem> _missions;
  Inject<people::IEmployeesSystem> _employees;
  Inject<people::IEmployeesZoneService> _places;
  Inject<people::IPeopleSystem> _people;
  Inject<production::IWaterController> _water;
  Inject<shell::IGameRoot> _game;
  Inject<zones::ISuppliersSystem> _suppliers;
};

}  // namespace ambervine::world
