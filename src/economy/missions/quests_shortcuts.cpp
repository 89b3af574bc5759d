/*
 * Draws a developer panel that moves quests forward by adding to the statistics their goals watch,
 * and claims them through the mission systems. While an ordered group is active the panel works on
 * the ordered missions, otherwise on the reusable ones; HasOrderedMissions makes that choice anew
 * on each call. Claims carry a listener built on QuestRewards, so a successful one pays out.
 */
#include "economy/missions/quests_shortcuts.h"

#include <imgui.h>
#include <imgui_stdlib.h>

#include "economy/economy_ports.h"
#include "economy/missions/ordered_missions_system.h"
#include "economy/missions/quest_rewards.h"
#include "economy/missions/reusable_missions_system.h"
#include "kernel/data/records/game_records.h"

namespace ambervine::economy {

bool QuestsShortcuts::HasOrderedMissions() const {
  return _orderedMissions->ActiveQuestGroup() != nullptr;
}

std::vector<std::shared_ptr<QuestController>> QuestsShortcuts::CurrentQuests() const {
  return HasOrderedMissions() ? _orderedMissions->CurrentQuests()
                              : _reusableMissions->CurrentQuests();
}

void QuestsShortcuts::CompleteQuestObjectives(const QuestController& quest) const {
  const kernel::QuestStaticModel& definition = quest.GetStaticModel();
  // What was added for one goal may complete the quest, so that is asked again before the next.
  for (std::size_t i = 0; i < definition.goal_check.size() && !quest.IsCompleted(); ++i) {
    if (definition.goal_check[i] != "CHECK_STATISTIC") continue;
    // Adds the full goal value, whatever has been counted so far. Goals with another kind of check
    // are skipped, so a quest that has them may stay incomplete.
    _statistics->AddQuestStatisticValue(definition.goal_parameter[i], definition.goal_value[i]);
  }
}

// Takes the first goal whatever its check is, and does nothing for a completed quest or one
// without parameters.
void QuestsShortcuts::UpdateQuestStatistic(const QuestController& quest, int value) const {
  const kernel::QuestStaticModel& definition = quest.GetStaticModel();
  if (quest.IsCompleted() || definition.goal_parameter.empty()) return;
  _statistics->AddQuestStatisticValue(definition.goal_parameter[0], value);
}

void QuestsShortcuts::UpdateStatistic(const std::string& statisticId, int value) const {
  _statistics->AddQuestStatisticValue(statisticId, value);
}

void QuestsShortcuts::CompleteActiveQuests() const {
  for (const auto& quest : CurrentQuests()) CompleteQuestObjectives(*quest);
}

void QuestsShortcuts::ClaimQuest(const std::string& questId) const {
  QuestClaimListener listener(_rewards.Get());
  if (HasOrderedMissions()) return _orderedMissions->ClaimQuest(questId, listener);
  _reusableMissions->ClaimQuest(questId, listener);
}

// Goes straight to the ordered missions, which search all their groups and don't ask whether the
// quest is completed.
void QuestsShortcuts::ForceClaimQuest(const std::string& questId) const {
  _orderedMissions->ClaimQuest(questId, QuestClaimListener(_rewards.Get()));
}

void QuestsShortcuts::ClaimRewardQuest() const {
  QuestClaimListener listener(_rewards.Get());
  if (HasOrderedMissions()) return _orderedMissions->ClaimRewardQuest(listener);
  _reusableMissions->ClaimRewardQuest(listener);
}

void QuestsShortcuts::Draw() {
  for (const auto& quest : CurrentQuests()) {
    const kernel::QuestDynamicModel& state = quest->GetDynamicModel();
    // The rows have the same button labels, from which ImGui makes its ids; the quest's address
    // keeps the buttons of different rows apart.
    ImGui::PushID(quest.get());
    ImGui::TextUnformatted(quest->GetStaticModel().id.c_str());
    for (const std::string& progress : state.visual_progress) {
      ImGui::SameLine();
      ImGui::TextUnformatted(progress.c_str());
    }
    ImGui::SameLine();
    if (quest->IsCompleted() ? ImGui::Button("Claim") : ImGui::Button("Complete")) {
      quest->IsCompleted() ? ClaimQuest(quest->Id()) : CompleteQuestObjectives(*quest);
    }
    // Asked again because a click on "Complete" may just have changed it.
    if (!quest->IsCompleted()) {
      ImGui::SameLine();
      if (ImGui::Button("Add")) UpdateQuestStatistic(*quest, _value);
      if (HasOrderedMissions()) {
        ImGui::SameLine();
        if (ImGui::Button("Claim now")) ForceClaimQuest(quest->Id());
      }
    }
    ImGui::PopID();
  }
  // One amount serves the "Add" of every row and the "Add to it" below.
  ImGui::InputInt("To add", &_value);
  ImGui::InputText("Statistic", &_statisticId);
  if (ImGui::Button("Add to it")) UpdateStatistic(_statisticId, _value);
  if (ImGui::Button("Complete all")) CompleteActiveQuests();
  ImGui::SameLine();
  if (ImGui::Button("Claim the reward")) ClaimRewardQuest();
}

}  // namespace ambervine::economy
