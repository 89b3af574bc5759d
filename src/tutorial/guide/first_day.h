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
namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::tutorial {

/// What a restaurant can't begin without: somebody in the dining room, somebody in the kitchen, and
/// some rice.
class FirstDay final {
 public:
  /// In a city where nobody was hired yet.
  void PrepareNewCity();
  /// Whoever and whatever is missing.
  void Prepare();

 private:
  void Hire(const std::string& zoneId);

  Inject<people::IEmployeesSystem> _employees;
  Inject<people::IEmployeeTraitsService> _traits;
  Inject<zones::IZonesSystem> _zones;
  Inject<shell::GlobalsSystem> _globals;
};

}  // namespace ambervine::tutorial
