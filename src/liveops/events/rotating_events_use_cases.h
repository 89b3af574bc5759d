#pragma once

#include "engine/container/inject.h"

namespace ambervine {
class Container;
}
namespace ambervine::economy {
class StatisticsSystem;
}
namespace ambervine::people {
class IAmbervineManagerMultipliersService;
}
namespace ambervine::world {
class CitySystem;
}

namespace ambervine::liveops {

class IRotatingEventsSystem;

/// What guests and others do for an event.
class RotatingEventsUseCases final {
 public:
  static constexpr const char* EVENT_POINTS_ID = "EVENT_POINTS";  // a statistic

  /// Whether an event runs, and the player is in the city of one.
  bool IsValidEventCity() const;
  void AddBaseEventPoints(int amount);
  /// Those who work for the event add to them.
  float WithManagers(int basePoints) const;

 private:
  Inject<IRotatingEventsSystem> _events;
  Inject<world::CitySystem> _city;
  Inject<people::IAmbervineManagerMultipliersService> _multipliers;
  Inject<economy::StatisticsSystem> _statistics;
};

struct RotatingEventsInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::liveops
