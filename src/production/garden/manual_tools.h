#pragma once

#include <string>

#include "engine/container/inject.h"

namespace ambervine::people {
class IEmployeesSystem;
}
namespace ambervine::shell {
class GameSounds;
}
namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::production {

class PlotZoneController;

/// What the player does at a plot with his own hands. It is free while the patch's farmer works
/// there, since he has paid.
class ManualToolsUseCases final {
 public:
  enum class Result {
    Done,
    Refused,     // the plot doesn't need it
    CantAfford,  // money for seeds, or water
  };
  Result Seed(const std::string& plotId) const;
  Result Irrigate(const std::string& plotId) const;
  /// Takes what the warehouse has room for; the caller stores it there at once. Answers false for a
  /// plot that isn't ripe.
  bool TryHarvest(const std::string& plotId, int& harvestedAmount) const;

 private:
  /// Null for another zone.
  PlotZoneController* FindPlot(const std::string& plotId) const;
  bool IsFarmerWorkingOnJob(const PlotZoneController& plot) const;

  Inject<zones::IZonesSystem> _zones;
  Inject<people::IEmployeesSystem> _employees;
  Inject<shell::GameSounds> _sounds;
};

}  // namespace ambervine::production
