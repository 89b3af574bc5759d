#pragma once

#include "engine/container/inject.h"

namespace ambervine {
class Container;
}
namespace ambervine::economy {
class ISimulationService;
}
namespace ambervine::shell {
class GlobalsSystem;
}
namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::game {

/// What the time away has brought.
struct AwaySimulationResult {
  double MoneyGenerated = 0;
  double MoneySpent = 0;
  int TimeElapsed = 0;  // seconds that counted for the money
  double MoneyBalance() const {
    return MoneyGenerated > MoneySpent ? MoneyGenerated - MoneySpent : 0;
  }
};

/// Lets the world go on for the time that the player was away, in one step.
class AwaySimulatorService {
 public:
  /// Builds, research and the like go on for all of the real seconds; the restaurant earns for
  /// `seconds`. What belongs to the player, and not to the city, has gone on while he was in
  /// another one: it is only `playerSeconds` behind.
  AwaySimulationResult SimulateGame(int seconds, int realSeconds, int playerSeconds) const;
  /// After a break too short to start over, in a world full of people: what needs none of them goes
  /// on, such as builds, research and crops. Nobody has waited.
  void SimulateBreak(int seconds) const;
  /// Whether the player was away long enough to earn.
  bool IsLongEnough(int realSeconds) const;

 private:
  void TickDomains(int realSeconds, int playerSeconds) const;

  Inject<Container> _container;
  Inject<economy::ISimulationService> _income;
  Inject<shell::GlobalsSystem> _globals;
  Inject<zones::IZonesSystem> _zones;
};

}  // namespace ambervine::game
