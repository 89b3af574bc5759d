/*
 * Tells how far the player has come with the goals of one run, and where that run stands in time.
 * Refresh() compares the statistics with the goals in their order and stores which are reached;
 * most read-outs build on that until the next refresh. Times are worked out from the clock at the
 * moment of the call. The controller joins both to tell which prizes are unclaimed and when the
 * run can be dropped.
 */
#include "liveops/events/rotating_event.h"

#include <algorithm>
#include <limits>

#include "economy/statistics/statistics_system.h"
#include "engine/base/log.h"
#include "liveops/events/event_progress.h"
#include "shell/clock/time_service.h"

namespace ambervine::liveops {

using Reward = RotatingEventRewardModel;

// Objectives

int RotatingEventObjectivesSubController::ObjectivesCompleted() const {
  return static_cast<int>(std::ranges::count_if(_rewards, &Reward::IsAchieved));
}

bool RotatingEventObjectivesSubController::AreAllObjectivesCompleted() const {
  // all_of is true for an empty list, but a run without goals mustn't count as completed: callers
  // use Shown() without a null check when this holds.
  return !_rewards.empty() && std::ranges::all_of(_rewards, &Reward::IsAchieved);
}

std::vector<std::string> RotatingEventObjectivesSubController::GetClaimedRewards() const {
  std::vector<std::string> ids;
  for (const Reward& reward : _rewards) {
    if (reward.IsClaimed) ids.push_back(reward.ID);
  }
  return ids;
}

void RotatingEventObjectivesSubController::Refresh() {
  // Once all goals are reached, the result stays, even if a statistic falls later.
  if (AreAllObjectivesCompleted()) return;
  _previousAmount = 0;
  for (std::size_t i = 0; i < _rewards.size(); ++i) {
    Reward& reward = _rewards[i];
    reward.IsAchieved = _statistics->GetDouble(reward.ObjectiveName) >= reward.ObjectiveGoal;
    bool isLast = i + 1 == _rewards.size();
    // With goals of 10, 30 and 60 on one statistic that stands at 40, the first two are reached,
    // _current becomes 2 and _previousAmount 30.
    if (!reward.IsAchieved || !isLast) _current = static_cast<int>(i);
    // Goals count in order: those behind the first unreached one aren't looked at.
    if (!reward.IsAchieved) break;
    if (!isLast) _previousAmount = reward.ObjectiveGoal;
  }
  // Sent with each refresh that gets here; the service drops the numbers it has reported before.
  _analytics->TrySendMilestoneAnalytic(ObjectivesCompleted());
}

void RotatingEventObjectivesSubController::SetRewardAsClaimed(const std::string& rewardId) {
  auto reward = std::ranges::find(_rewards, rewardId, &Reward::ID);
  if (reward == _rewards.end()) {
    return Log::Error("#RotatingEvents# Tried to set reward " + rewardId +
                      " as claimed but none was found");
  }
  reward->IsClaimed = true;
}

const Reward* RotatingEventObjectivesSubController::Shown() const {
  // The list keeps its length after construction, so a stored index stays valid.
  if (_current >= 0) return &_rewards[static_cast<std::size_t>(_current)];
  return _rewards.empty() ? nullptr : &_rewards.back();
}

std::string RotatingEventObjectivesSubController::CurrentObjectiveName() const {
  const Reward* shown = Shown();
  return shown ? shown->ObjectiveName : "";
}

double RotatingEventObjectivesSubController::CurrentObjectiveAmount() const {
  // Read afresh, so it can be ahead of IsAchieved, which waits for a refresh.
  if (HasDefinedObjective()) return _statistics->GetDouble(Shown()->ObjectiveName);
  return AreAllObjectivesCompleted() ? Shown()->ObjectiveGoal : 0;
}

double RotatingEventObjectivesSubController::CurrentObjectiveGoalAmount() const {
  return HasDefinedObjective() || AreAllObjectivesCompleted() ? Shown()->ObjectiveGoal : 0;
}

float RotatingEventObjectivesSubController::CurrentObjectiveProgress() const {
  double distance = CurrentObjectiveGoalAmount() - _previousAmount;
  // Two equal goals in a row, or no goal at all, would make this a division by 0. With 40 points
  // between goals of 30 and 60 the result is 10 / 30, about 0.33.
  if (AreAllObjectivesCompleted() || distance <= 0) return 0;
  return static_cast<float>((CurrentObjectiveAmount() - _previousAmount) / distance);
}

// The event

RotatingEventController::RotatingEventController(
    std::shared_ptr<const RotatingEventGameStaticModel> event,
    shell::RotatingEventGameDynamicModel run, std::vector<RotatingEventRewardModel> rewards)
    : _static(std::move(event)), _run(std::move(run)), _objectives(std::move(rewards)) {}

std::int64_t RotatingEventController::Now() const {
  return _time->RealTime();
}

int RotatingEventController::Until(std::int64_t time) const {
  // A time that has passed gives 0, and one too far off for an int gives the largest int.
  return static_cast<int>(
      std::clamp<std::int64_t>(time - Now(), 0, std::numeric_limits<int>::max()));
}

bool RotatingEventController::IsActive() const {
  // The start belongs to the run and the finish doesn't: from 100 to 200, it is active at 100 and
  // finished at 200.
  return StartTime() <= Now() && Now() < FinishTime();
}

bool RotatingEventController::HasFinished() const {
  return Now() >= FinishTime();
}

int RotatingEventController::TimeToShow() const {
  return Until(ShowTime());
}

int RotatingEventController::TimeToStart() const {
  return HasFinished() ? 0 : Until(StartTime());
}

int RotatingEventController::TimeToFinish() const {
  return Until(FinishTime());
}

std::vector<std::string> RotatingEventController::GetUnclaimedRewards() const {
  std::vector<std::string> ids;
  for (const Reward& reward : _objectives.Rewards()) {
    if (reward.IsAchieved && !reward.IsClaimed) ids.push_back(reward.ID);
  }
  return ids;
}

bool RotatingEventController::ShouldEraseProgressData() const {
  // A finished run with unclaimed prizes has to stay, or they would be lost.
  return HasFinished() && GetUnclaimedRewards().empty();
}

}  // namespace ambervine::liveops
