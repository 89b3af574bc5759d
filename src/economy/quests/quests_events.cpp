/*
 * Passes the progress of quests on to the screen, the HUD, sounds, news, tutorials and analytics.
 * A completed quest first has all groups refreshed, so that the screen and the HUD are redrawn
 * from current progress. A new batch and the start of the reward cooldown are reported under a
 * batch number that the analytics system counts.
 */
#include "economy/quests/quests_events.h"

#include <algorithm>

#include "economy/economy_ports.h"
#include "economy/economy_screens.h"
#include "economy/level/player_level_system.h"
#include "economy/missions/ordered_missions_system.h"
#include "economy/missions/reusable_missions_system.h"
#include "economy/quests/quest_controller.h"
#include "engine/base/log.h"
#include "kernel/data/records/game_records.h"
#include "shell/analytics/game_analytics.h"
#include "shell/screens/ui_ports.h"
#include "shell/sounds/game_sounds.h"
#include "tutorial/tutorial_ports.h"
#include "world/city/city_system.h"

namespace ambervine::economy {

bool QuestsEventsEmitter::IsOnShow(const QuestController& quest) const {
  auto isIt = [&](const auto& shown) { return shown->Id() == quest.Id(); };
  return std::ranges::any_of(_missions->CurrentQuests(), isIt) ||
         std::ranges::any_of(_orderedMissions->CurrentQuests(), isIt);
}

void QuestsEventsEmitter::OnQuestComplete(const QuestController& quest) const {
  if (!_cities->CurrentLoadedCity()) return;
  Log::Info("#QUESTS# Quest with id " + quest.GetStaticModel().id + " completed");
  // Asked before the refresh, which may change what the missions show; the sound depends on what
  // was there at completion.
  bool isOnShow = IsOnShow(quest);
  _quests->RefreshQuestGroups();
  _screen.Tell(&IUIQuestsEventsListener::TryRefresh, false);
  _tutorials->TryStartTutorialSoon("NEW_TUT_PRE_MISSIONS");
  _menus->RefreshHud();
  if (isOnShow) _sounds->PlaySound(shell::eSound::QuestCompleted);
}

void QuestsEventsEmitter::OnQuestValueChanged(const QuestController&) const {
  _screen.Tell(&IUIQuestsEventsListener::TryRefresh, false);
}

void QuestsEventsEmitter::OnQuestGoalCompleted(const QuestController&) const {
  // While no city is loaded, neither the screen nor the HUD is told.
  if (_cities->CurrentLoadedCity()) OnQuestGroupRefreshed();
}

void QuestsEventsEmitter::OnQuestGroupRefreshed() const {
  _screen.Tell(&IUIQuestsEventsListener::TryRefresh, false);
  _menus->RefreshHud();
}

void QuestsEventsEmitter::OnNewQuestsGenerated() const {
  for (const auto& quest : _missions->CurrentQuests()) _news->RegisterAsNew(quest->Id());
  _screen.Tell(&IUIQuestsEventsListener::TryRefresh, true);
  _menus->RefreshHud();
  // The count rises only after the report, hence the added one. With 4 batches sent, this reports
  // BATCH_5 as created and the count becomes 5; the cooldown then reports BATCH_5 as completed,
  // without adding anything.
  ReportBatch(_analyticsSystem->GetQuestBatchSent() + 1, "Created");
  _analyticsSystem->IncrementQuestBatchSent();
}

void QuestsEventsEmitter::OnRewardCooldownStarted() const {
  ReportBatch(_analyticsSystem->GetQuestBatchSent(), "Completed");
}

void QuestsEventsEmitter::ReportBatch(int number, const char* event) const {
  std::string name = "BATCH_" + std::to_string(number);
  _analytics->SendAnalytic(name, {"Quests", event});
  _analytics->SendAnalytic(name, {"User", "Quest", event},
                           static_cast<float>(_playerLevel->CurrentLevel()));
}

}  // namespace ambervine::economy
