#pragma once

#include <string>

#include "engine/container/inject.h"

namespace ambervine::people {
class IEmployeesSystem;
class IEmployeeTraitsService;
}  // namespace ambervine::people
namespace ambervine::shell {
class GlobalsSystem;
}
namespace ambervine::world {
class CitySystem;
class ILastCities;
}  // namespace ambervine::world
namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::tutorial {

/// What a restaurant can't begin without: somebody in the dining room, somebody in the kitchen, and
/// some rice.
class FirstDay final {
 public:
  /// In a city where the player has just arrived, or nobody works for him.
  void PrepareNewCity();
  /// Whoever and whatever is missing.
  void Prepare();

 private:
  /// Whoever came along to this city works there, or else somebody new.
  void Fill(const std::string& zoneId);
  bool HasJustArrived() const;

  Inject<people::IEmployeesSystem> _employees;
  Inject<people::IEmployeeTraitsService> _traits;
  Inject<zones::IZonesSystem> _zones;
  Inject<shell::GlobalsSystem> _globals;
  Inject<world::CitySystem> _cities;
  Inject<world::ILastCities> _lastCities;
};

}  // namespace ambervine::tutorial
