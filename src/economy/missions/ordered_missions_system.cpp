/*
 * Leads a player through a fixed list of quest groups, each paired with a second group that holds
 * its reward quest. The first pair that is unfinished and can be done in the loaded city becomes
 * the active one. Only its id is kept, in _active, and the groups are looked up in the quest
 * system when they are needed. Claims of both kinds end in Claim, whose callback refreshes the
 * groups and chooses the active one again before it tells the listener.
 */
#include "economy/missions/ordered_missions_system.h"

#include <algorithm>
#include <utility>

#include "economy/quests/quest_generator.h"
#include "engine/base/log.h"
#include "engine/container/container.h"
#include "kernel/data/game_static_model.h"
#include "shell/data/framework_records.h"
#include "shell/game/game_root.h"
#include "tutorial/tutorial_ports.h"
#include "world/city/city_system.h"

namespace ambervine::economy {

// The order here is the order of play, since RefreshActiveQuestGroup takes the first that fits.
const std::array<OrderedMissionsSystem::GroupIds, 5>& OrderedMissionsSystem::Groups() {
  static const std::array<GroupIds, 5> groups = {{
      {"TUTORIAL_QUESTS_GROUP_1", "TUTORIAL_REWARDS_QUESTS_GROUP_1"},
      {"TUTORIAL_QUESTS_GROUP_2", "TUTORIAL_REWARDS_QUESTS_GROUP_2"},
      {"TUTORIAL_QUESTS_GROUP_3", "TUTORIAL_REWARDS_QUESTS_GROUP_3"},
      {"TUTORIAL_QUESTS_GROUP_4", "TUTORIAL_REWARDS_QUESTS_GROUP_4"},
      {"TUTORIAL_QUESTS_GROUP_5", "TUTORIAL_REWARDS_QUESTS_GROUP_5"},
  }};
  return groups;
}

// An id that isn't in the list gives null, and so does the empty _active; GetRewardQuest counts on
// that.
QuestGroupController* OrderedMissionsSystem::RewardGroupOf(const std::string& groupId) const {
  auto found = std::ranges::find(Groups(), groupId, &GroupIds::quests);
  return found == Groups().end() ? nullptr : _quests->GetQuestGroup(found->rewards);
}

QuestGroupController* OrderedMissionsSystem::ActiveQuestGroup() const {
  return _active.empty() ? nullptr : _quests->GetQuestGroup(_active);
}

bool OrderedMissionsSystem::IsQuestGroupCompleted(const std::string& groupId) const {
  const QuestGroupController* quests = _quests->GetQuestGroup(groupId);
  const QuestGroupController* rewards = RewardGroupOf(groupId);
  if (!quests || !rewards) {
    Log::Error("Checking null quest group completion " + groupId);
    return true;
  }
  // Whoever can't do tutorials has nothing left to do here. For others the reward quest counts
  // too, so a group stays active until its reward is claimed.
  return !_tutorials->CanDoTutorials() ||
         (quests->TotalQuests() == 0 && rewards->TotalQuests() == 0);
}

bool OrderedMissionsSystem::CanBeDoneHere(const std::string& groupId) const {
  const world::City* here = _cities->CurrentLoadedCity();
  auto* group = dynamic_cast<const shell::AmbervineQuestGroupStaticModel*>(
      _gameData->questGroups.Get(groupId));
  // Without a loaded city, a definition of the right type or a city named in it, there is no
  // restriction.
  return !here || !group || group->city.empty() || group->city == here->staticModel.id;
}

// A group that belongs to another city is passed over and doesn't block those after it: if the
// second can't be done here, the third may become active while the second is still unfinished.
void OrderedMissionsSystem::RefreshActiveQuestGroup() {
  auto active = std::ranges::find_if(Groups(), [this](const GroupIds& group) {
    return CanBeDoneHere(group.quests) && !IsQuestGroupCompleted(group.quests);
  });
  _active = active == Groups().end() ? "" : active->quests;
}

std::vector<std::shared_ptr<QuestController>> OrderedMissionsSystem::CurrentQuests() const {
  std::vector<std::shared_ptr<QuestController>> current;
  const QuestGroupController* group = ActiveQuestGroup();
  if (!group) return current;
  for (const auto& [id, quest] : group->Quests()) {
    if (current.size() < MAX_VISIBLE_QUESTS) current.push_back(quest);
  }
  return current;
}

const kernel::QuestGroupStaticModel* OrderedMissionsSystem::GroupDefinition(
    const char* wanted) const {
  const QuestGroupController* group = ActiveQuestGroup();
  const auto* definition = group ? _gameData->questGroups.Get(group->StaticId()) : nullptr;
  if (!definition) {
    Log::Error("Obtaining " + std::string(wanted) + " from non existing quest group");
  }
  return definition;
}

const GameQuestCharacterStaticModel* OrderedMissionsSystem::CharacterStaticModel() const {
  auto* definition =
      dynamic_cast<const shell::AmbervineQuestGroupStaticModel*>(GroupDefinition("character"));
  const auto* character = definition ? _characters->GetCharacter(definition->character) : nullptr;
  // GroupDefinition has logged a missing definition itself, so this reports a missing character
  // alone.
  if (definition && !character) Log::Error("Obtaining character from non existing quest group");
  return character;
}

int OrderedMissionsSystem::GetTotalQuests() const {
  const kernel::QuestGroupStaticModel* definition = GroupDefinition("total quests");
  return definition ? static_cast<int>(definition->quests.size()) : 0;
}

int OrderedMissionsSystem::GetClaimedQuests() const {
  const QuestGroupController* group = ActiveQuestGroup();
  // What is left in the group is taken from its counter: a counter of 6 with 2 quests remaining
  // gives 4.
  return group ? group->InternalCounter() - group->TotalQuests() : 0;
}

// Searches all five groups, not just the active one, which is what lets the developers' panel
// force a claim. The reward groups aren't searched, so the id of a reward quest ends in an error.
void OrderedMissionsSystem::ClaimQuest(const std::string& questId,
                                       const QuestClaimListener& listener) {
  for (const GroupIds& ids : Groups()) {
    QuestGroupController* group = _quests->GetQuestGroup(ids.quests);
    if (group && group->Quests().contains(questId)) return Claim(questId, *group, listener);
  }
  if (listener) listener->OnClaimQuestError();
}

std::shared_ptr<QuestController> OrderedMissionsSystem::GetRewardQuest() const {
  const QuestGroupController* rewards = RewardGroupOf(_active);
  return rewards && rewards->TotalQuests() > 0 ? rewards->Quests().begin()->second : nullptr;
}

bool OrderedMissionsSystem::CanClaimRewardQuest() const {
  const QuestGroupController* group = ActiveQuestGroup();
  return group && group->TotalQuests() == 0 && GetRewardQuest();
}

void OrderedMissionsSystem::ClaimRewardQuest(const QuestClaimListener& listener) {
  if (CanClaimRewardQuest()) {
    // RewardGroupOf can't be null at this point, because CanClaimRewardQuest has found a quest in
    // that very group.
    return Claim(GetRewardQuest()->Id(), *RewardGroupOf(_active), listener);
  }
  Log::Error("Tried to claim reward quest when is not possible");
  if (listener) listener->OnClaimQuestError();
}

void OrderedMissionsSystem::Claim(const std::string& questId, QuestGroupController& group,
                                  const QuestClaimListener& listener) {
  // The listener is copied because callers pass temporary ones, which may be gone when the answer
  // comes. The quest is marked as claimed before the refresh, so that the refresh sees it, and the
  // active group is chosen before the listener is told, so that it finds the new state. The save
  // comes last to include what the listener has added.
  auto onClaimed = [this, listener](const auto& quest, auto* claimData) {
    quest->GetDynamicModel().is_claimed.Set(true);
    _quests->RefreshAllGroups();
    RefreshActiveQuestGroup();
    if (listener) listener->OnClaimQuestSuccess(*quest, claimData);
    _game->SaveSoon();  // with what it has brought
  };
  _quests->CallClaimRewards(questId, group, std::move(onClaimed), listener);
}

void OrderedMissionsModuleInstaller::InstallBindings(Container& container) const {
  container.Single<OrderedMissionsSystem, OrderedMissionsSystem, IOrderedMissionsSystem>();
  container.Role<OrderedMissionsSystem, core::IGameService>("orderedMissions");
}

}  // namespace ambervine::economy
