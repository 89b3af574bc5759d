#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/container/inject.h"
#include "liveops/data/liveops_records.h"
#include "shell/data/framework_records.h"

namespace ambervine::economy {
class StatisticsSystem;
}
namespace ambervine::shell {
class ITimeService;
}

namespace ambervine::liveops {

class RotatingEventAnalyticsService;

/// A prize of an event, and the goal that earns it.
struct RotatingEventRewardModel {
  std::string ID;
  eRotatingEventRewardType Type = eRotatingEventRewardType::UNKNOWN;
  std::string InternalID;  // what it is, such as "gems"
  double Amount = 0;
  std::string ObjectiveName;  // a statistic
  double ObjectiveGoal = 0;
  bool IsAchieved = false;
  bool IsClaimed = false;
};

/// The goals of an event, one for each prize. Which are reached is what the last refresh found.
class RotatingEventObjectivesSubController final {
 public:
  explicit RotatingEventObjectivesSubController(std::vector<RotatingEventRewardModel> rewards)
      : _rewards(std::move(rewards)) {}

  int ObjectivesAmount() const { return static_cast<int>(_rewards.size()); }
  int ObjectivesCompleted() const;
  bool AreAllObjectivesCompleted() const;
  /// In the order of the goals.
  const std::vector<RotatingEventRewardModel>& Rewards() const { return _rewards; }
  std::vector<std::string> GetClaimedRewards() const;

  // The goal that the player is working on; the last one when he has reached all.
  std::string CurrentObjectiveName() const;
  double CurrentObjectiveAmount() const;
  double CurrentObjectiveGoalAmount() const;
  bool HasDefinedObjective() const { return _current >= 0; }
  /// 0 to 1, from the goal before it. 0 when all are reached.
  float CurrentObjectiveProgress() const;

  void Refresh();
  void SetRewardAsClaimed(const std::string& rewardId);

 private:
  /// The one that the read-outs are about, or null without any.
  const RotatingEventRewardModel* Shown() const;

  Inject<economy::StatisticsSystem> _statistics;
  Inject<RotatingEventAnalyticsService> _analytics;
  std::vector<RotatingEventRewardModel> _rewards;
  int _current = -1;           // the goal in progress; -1: none
  double _previousAmount = 0;  // where its progress begins
};

/// One run of an event. Times are Unix seconds, and what is left are whole seconds.
class RotatingEventController final {
 public:
  RotatingEventController(std::shared_ptr<const RotatingEventGameStaticModel> event,
                          shell::RotatingEventGameDynamicModel run,
                          std::vector<RotatingEventRewardModel> rewards);

  const RotatingEventGameStaticModel& StaticModel() const { return *_static; }
  const std::string& UniqueID() const { return _run.id; }
  const std::string& EventID() const { return _static->id; }
  eRotatingEventThematic Thematic() const { return _static->thematic; }
  std::int64_t ShowTime() const { return _run.showTimestamp; }
  std::int64_t StartTime() const { return _run.startTimestamp; }
  std::int64_t FinishTime() const { return _run.finishTimestamp; }

  bool IsActive() const;
  bool HasFinished() const;
  // 0 once it is so.
  int TimeToShow() const;
  int TimeToStart() const;
  int TimeToFinish() const;

  RotatingEventObjectivesSubController& Objectives() { return _objectives; }
  const RotatingEventObjectivesSubController& Objectives() const { return _objectives; }
  /// The ids of those that are earned and weren't given yet.
  std::vector<std::string> GetUnclaimedRewards() const;
  /// It has finished, and nothing is left to claim.
  bool ShouldEraseProgressData() const;

 private:
  std::int64_t Now() const;
  int Until(std::int64_t time) const;

  Inject<shell::ITimeService> _time;
  std::shared_ptr<const RotatingEventGameStaticModel> _static;
  shell::RotatingEventGameDynamicModel _run;
  RotatingEventObjectivesSubController _objectives;
};

}  // namespace ambervine::liveops
