#pragma once

#include <string>

#include "engine/container/inject.h"
#include "tutorial/script/txt_command_base.h"

namespace ambervine {
class Clock;
}
namespace ambervine::people {
class IVehiclesSystem;
}
namespace ambervine::shell {
class GlobalsSystem;
}
namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::tutorial {

class ITutorialsFlagsService;
class TargetFinderService;

// What a script changes in the game. It stays so when the script has ended.

/// TIMESCALE number: how fast the game runs. RESET, or any other word, is 1.
class TimeScaleCommand final : public TxtCommandBase {
 public:
  void Parse(const std::string& line) override;
  Routine Process() override;

 private:
  Inject<Clock> _clock;
  int _scale = 1;
};

/// FLAGS flag [CLEAR]: see `ITutorialsFlagsService`.
class FlagsCommand final : public TxtCommandBase {
 public:
  void Parse(const std::string& line) override;
  Routine Process() override;

 private:
  Inject<ITutorialsFlagsService> _flags;
  std::string _flag, _action = "SET";
};

/// SPAWN_VEHICLES [amount [delay [place]]]: cars, with so many seconds after each. Without a place
/// they come along the street.
class SpawnVehicleCommand final : public TxtCommandBase {
 public:
  void Parse(const std::string& line) override;
  Routine Process() override;

 private:
  void Spawn() const;

  Inject<people::IVehiclesSystem> _vehicles;
  Inject<TargetFinderService> _finder;
  int _amount = 1;
  float _delay = 0.5f;
  std::string _spawnAtTransformName;
};

/// ADD_ITEM item globalsKey: the warehouse then holds as many of the item as the constant says.
class AddItemToWarehouseTxtCommand final : public TxtCommandBase {
 public:
  void Parse(const std::string& line) override;
  Routine Process() override;

 private:
  Inject<shell::GlobalsSystem> _globals;
  Inject<zones::IZonesSystem> _zones;
  std::string _itemId;
  int _itemAmount = 0;
};

}  // namespace ambervine::tutorial
