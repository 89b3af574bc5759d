#pragma once

#include "engine/container/inject.h"
#include "shell/away/away_time.h"

namespace ambervine::kernel {
class ISaveService;
class ServerTimeController;
}  // namespace ambervine::kernel
namespace ambervine::liveops {
class IRotatingEventsPersistenceService;
}
namespace ambervine::people {
class IAmbervineManagerMultipliersService;
}
namespace ambervine::shell {
class GlobalsSystem;
}
namespace ambervine::world {
class CitySystem;
}

namespace ambervine::game {

/// How long the player was away, and for how much of it the restaurant earned. Whole seconds, by
/// the server's clock.
class AwayTimeService final : public shell::IAwayTimeService {
 public:
  int GetCurrentTime() const;
  /// When the city that is loaded was last saved; 0 before the first save. The city of an event
  /// begins anew with each run.
  int CalculateTimeAwayStartTime() const;
  /// When the player was last in any city.
  int LastSeenTime() const;
  int GetBaseTimeAwayLimit() const;
  /// With what the hired managers give.
  int CalculateTimeAwayLimit() const override;
  /// With what all managers of this kind of city would give.
  int CalculateMaxTimeAwayLimit() const;
  int CalculateMinTimeAway() const;
  int CalculateRealTimeAway() const;
  /// Within the limits; the least one counts first.
  int CalculateLimitedTimeAway() const;

 private:
  Inject<kernel::ISaveService> _saveService;
  Inject<liveops::IRotatingEventsPersistenceService> _events;
  Inject<kernel::ServerTimeController> _serverTime;
  Inject<people::IAmbervineManagerMultipliersService> _managers;
  Inject<shell::GlobalsSystem> _globals;
  Inject<world::CitySystem> _city;
};

}  // namespace ambervine::game
