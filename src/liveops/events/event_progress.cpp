/*
 * Reports how far the player has come in an event, and clears what one run has counted before the
 * next begins. The last reported milestone is kept in the preferences, so it isn't sent again
 * after a restart. Resetting an event's progress also puts that number back to -1, which lets
 * milestone 0 through once more.
 */
#include "liveops/events/event_progress.h"

#include <set>

#include "core/analytics/analytics_provider.h"
#include "core/analytics/events.h"
#include "economy/statistics/statistics_system.h"
#include "engine/storage/preferences.h"
#include "kernel/data/game_static_model.h"
#include "liveops/data/liveops_records.h"
#include "people/managers/managers_system.h"
#include "world/city/city_system.h"

namespace ambervine::liveops {

void RotatingEventAnalyticsService::TrySendMilestoneAnalytic(int milestone) {
  int last = _preferences->GetInt(PERSISTENCE_ROTATING_EVENT_MILESTONES_KEY, -1);
  // After milestone 2 was sent, 0 to 2 are dropped and 3 passes. With nothing stored, last is -1,
  // so 0 passes too.
  if (milestone < 0 || milestone <= last || !_city->IsEvent()) return;
  _analytics->SendEvent(
      core::DesignEvent("Event_Milestone_" + std::to_string(milestone), {}, {}, 1.0f));
  SetLastMilestone(milestone);
}

void RotatingEventAnalyticsService::SetLastMilestone(int milestone) {
  _preferences->SetInt(PERSISTENCE_ROTATING_EVENT_MILESTONES_KEY, milestone);
}

void RotatingEventResetProgressService::ResetEventProgress(
    const RotatingEventGameStaticModel* event) {
  if (event) {
    for (const std::string& name : event->goalsNames) ResetValue(name);
  }
  _analytics->Reset();
  DismissManagers();
}

void RotatingEventResetProgressService::DismissManagers() {
  using Constants = people::ManagersConstants;
  for (const char* id :
       {Constants::EVENT_POINTS_ID, Constants::EVENT_MONEY_ID, Constants::EVENT_OFFLINE_ID}) {
    _managers->FireManager(id);
  }
}

void RotatingEventResetProgressService::ResetEventQuestGroup(const std::string& questGroupId) {
  auto group = _gameData->GetQuestGroup(questGroupId);
  if (!group) return;
  // Quests of one group may count the same statistic; the set has it reset once.
  std::set<std::string> names;
  for (const std::string& id : group->quests) {
    if (auto quest = _gameData->GetQuest(id)) {
      names.insert(quest->goal_parameter.begin(), quest->goal_parameter.end());
    }
  }
  for (const std::string& name : names) ResetValue(name);
}

void RotatingEventResetProgressService::ResetValue(const std::string& statisticId) {
  // The type of a statistic isn't known here, so the first getter that gives something other than
  // 0 picks the setter. If all three give 0, nothing is written.
  if (_statistics->GetDouble(statisticId) != 0) {
    _statistics->SetDouble(statisticId, 0);
  } else if (_statistics->GetFloat(statisticId) != 0) {
    _statistics->SetFloat(statisticId, 0);
  } else if (_statistics->GetInt(statisticId) != 0) {
    _statistics->SetInt(statisticId, 0);
  }
}

}  // namespace ambervine::liveops
