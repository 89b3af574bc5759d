#include "economy/quests/quest_system.h"

#include <utility>

#include "core/formatting/number_formatting.h"
#include "economy/missions/quest_rewards.h"
#include "economy/quests/goal_checkers.h"
#include "economy/quests/quest_calls.h"
#include "economy/quests/quest_generator.h"
#include "economy/quests/quests_events.h"
#include "economy/statistics/statistics_system.h"
#include "engine/base/log.h"
#include "engine/container/container.h"
#include "engine/records/json.h"
#include "generic/quests/quest_calls.h"
#include "kernel/data/game_dynamic_model.h"
#include "kernel/server/call_factory.h"
#include "world/city/city_system.h"

namespace ambervine::economy {

void AmbervineQuestSystem::Initialize() {
  _groups.clear();
  _state = eState::Running;
  for (const auto& [id, group] : _dynamicData->questGroups) {
    auto& controller = _groups[id] = _factory.Create();
    controller->Initialize(id);
  }
}

void AmbervineQuestSystem::Dispose() {
  _groups.clear();
  _state = eState::Disposed;
}

bool AmbervineQuestSystem::IsRunning(const char* operation) const {
  if (_state == eState::Disposed) {
    Log::Error("#Quests# Not an error really, but...trying to " + std::string(operation) +
               " a disposed QuestSystem. Nothing happens.");
  }
  return _state == eState::Running;
}

QuestGroupController* AmbervineQuestSystem::GetQuestGroup(const std::string& groupId) const {
  const auto* found = _groups.Find(groupId);
  return found ? found->get() : nullptr;
}

std::shared_ptr<QuestController> AmbervineQuestSystem::GetQuest(const std::string& questId) const {
  for (const auto& [id, group] : _groups) {
    if (const auto* quest = group->Quests().Find(questId)) return *quest;
  }
  return nullptr;
}

void AmbervineQuestSystem::RefreshAllGroups() {
  if (!IsRunning("refresh all groups on")) return;
  for (const auto& [id, group] : _groups) group->Refresh();
}

void AmbervineQuestSystem::CallClaimRewards(const std::string& questId, QuestGroupController& group,
                                            QuestGroupController::OnClaimed onClaimed,
                                            QuestClaimListener listener) {
  group.ClaimWithRewards(questId, [onClaimed = std::move(onClaimed),
                                   listener = std::move(listener)](auto quest, auto* claimData) {
    if (quest) {
      onClaimed(std::move(quest), claimData);
    } else if (listener) {
      listener->OnClaimQuestError();
    }
  });
}

Value AmbervineQuestSystem::GenerateDefaultSaveModel() const {
  Value saved;
  saved.Set("quests", Value::Object());
  return saved;
}

Value AmbervineQuestSystem::GenerateSaveModel() const {
  if (!IsRunning("save")) return {};
  const world::City* city = _cities->CurrentLoadedCity();
  Table<std::string, QuestSaveData> waiting;  // in other cities, until the player comes back
  for (const auto& [id, quest] : _saved->QuestsPersistentData) {
    if (!quest.city.empty() && city && quest.city != city->staticModel.id) waiting[id] = quest;
  }
  _saved->QuestsPersistentData = std::move(waiting);
  for (const auto& [id, group] : _groups) group->Save();
  Value saved;
  saved.Set("quests", ToValue(_saved->QuestsPersistentData));
  return saved;
}

void AmbervineQuestSystem::LoadSaveModel(const Value& saved) {
  if (saved.IsNone()) return;
  _saved->QuestsPersistentData.clear();
  FillFromValue(saved["quests"], _saved->QuestsPersistentData);
  for (const auto& [id, saveData] : _saved->QuestsPersistentData) {
    if (auto quest = GetQuest(saveData.id)) quest->Load(saveData);
  }
  RefreshAllGroups();
}

void UpdateQuestsUseCases::SetQuestStatisticValue(const std::string& statisticId, int value) {
  _statistics->SetInt(statisticId, value);
  Log::Info("#STATISTICS# setting goal_parameter = " + statisticId + " to " +
            std::to_string(value));
  RefreshQuestGroups();
}

void UpdateQuestsUseCases::RefreshQuestGroups() {
  _quests->RefreshAllGroups();
}

void UpdateQuestsUseCases::AddQuestStatisticValue(const std::string& statisticId, int amount) {
  int before = _statistics->GetInt(statisticId);
  _statistics->AddInt(statisticId, amount);
  Log::Info("#STATISTICS# updating goal_parameter = " + statisticId + " " + std::to_string(before) +
            " -> " + std::to_string(_statistics->GetInt(statisticId)));
  RefreshQuestGroups();
}

void UpdateQuestsUseCases::AddQuestStatisticValue(const std::string& statisticId, float value) {
  _statistics->AddFloat(statisticId, value);
  Log::Info("#STATISTICS# setting goal_parameter = " + statisticId + " to " +
            core::FloatExtensions::ToText(value));
  RefreshQuestGroups();
}

void UpdateQuestsUseCases::AddQuestStatisticValue(const std::string& statisticId, double value) {
  double before = _statistics->GetDouble(statisticId);
  _statistics->AddDouble(statisticId, value);
  Log::Info("#STATISTICS# updating goal_parameter = " + statisticId + " " +
            core::DoubleExtensions::ToText(before) + " -> " +
            core::DoubleExtensions::ToText(_statistics->GetDouble(statisticId)));
  RefreshQuestGroups();
}

void QuestsModuleInstaller::InstallBindings(Container& container) const {
  kernel::BindCalls<generic::CallQuestsClaim, CallUpdateQuestGroups>(container);
  container.Single<AmbervineQuestSystem>();
  container.Role<AmbervineQuestSystem, core::IGameService>("quests");
  container.Role<AmbervineQuestSystem, core::ISavePart>("quests");
  container.Single<UpdateQuestsUseCases, IUpdateQuestsService>();
  container.Single<QuestsPersistentService>();
  container.Single<QuestRewards>();
  container.Single<QuestsEventsEmitter>();
  container.Single<CharacterRepository>();
  container.Single<QuestGeneratorService, IQuestGeneratorService>();
  container.Single<GoalStatisticChecker, IGoalChecker>().WithId("CHECK_STATISTIC");
  container.Single<GoalZoneAttributeChecker, IGoalChecker>().WithId("CHECK_ZONE_ATTRIBUTE");
  container.Single<AssignedEmployeesToZoneChecker, IGoalChecker>().WithId(
      "CHECK_ASSIGNED_EMPLOYEES");
}

}  // namespace ambervine::economy
