#pragma once

#include <string>

#include "engine/container/inject.h"

namespace ambervine {
class Preferences;
}
namespace ambervine::core {
class IAnalyticsProvider;
}
namespace ambervine::economy {
class StatisticsSystem;
}
namespace ambervine::kernel {
class GameStaticModel;
}
namespace ambervine::people {
class IManagersSystem;
}
namespace ambervine::world {
class CitySystem;
}

namespace ambervine::liveops {

struct RotatingEventGameStaticModel;

/// Reports each goal that is reached, once a run.
class RotatingEventAnalyticsService final {
 public:
  static constexpr const char* PERSISTENCE_ROTATING_EVENT_MILESTONES_KEY =
      "ROTATING_EVENT_MILESTONES_ANALYTICS";

  /// Only in the event's city. 0 tells that somebody has begun.
  void TrySendMilestoneAnalytic(int milestone);
  void Reset() { SetLastMilestone(-1); }

 private:
  void SetLastMilestone(int milestone);

  Inject<Preferences> _preferences;
  Inject<core::IAnalyticsProvider> _analytics;
  Inject<world::CitySystem> _city;
};

/// Lets the next run of an event begin at nothing.
class RotatingEventResetProgressService final {
 public:
  /// Its goals' statistics and those who work for events. The event may be unknown by now.
  void ResetEventProgress(const RotatingEventGameStaticModel* event);
  /// Those who work for events leave.
  void DismissManagers();
  /// The statistics that a group of quests counts.
  void ResetEventQuestGroup(const std::string& questGroupId);

 private:
  void ResetValue(const std::string& statisticId);

  Inject<economy::StatisticsSystem> _statistics;
  Inject<RotatingEventAnalyticsService> _analytics;
  Inject<people::IManagersSystem> _managers;
  Inject<kernel::GameStaticModel> _gameData;
};

}  // namespace ambervine::liveops
