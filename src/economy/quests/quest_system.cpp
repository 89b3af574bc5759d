/*
 * Holds the quest groups, saves and loads their progress, and pays rewards that a player has
 * earned but not received. Initialize must build the groups before LoadSaveModel, which settles
 * debts first and then hands the remaining records to the quests. The shared table of saved
 * records links all this: a record stays there until its quest is paid or claimed, and `isOwed`
 * carries a debt from one save to the next. Statistics come in through UpdateQuestsUseCases, which
 * refreshes the groups after each change.
 */
#include "economy/quests/quest_system.h"

#include <algorithm>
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
#include "kernel/data/game_static_model.h"
#include "kernel/server/call_factory.h"
#include "kernel/server/error_codes.h"
#include "liveops/events/event_rewards.h"
#include "shell/data/framework_records.h"
#include "shell/game/game_root.h"
#include "shell/screens/ui_ports.h"
#include "world/city/city_system.h"

namespace ambervine::economy {

// It goes by the server's groups, not by the list: an id in `groupIds` that the server doesn't
// have gets no controller. Calling it again discards the old controllers, and with them each
// pointer that GetQuestGroup has returned.
void AmbervineQuestSystem::Initialize(const std::vector<std::string>& groupIds) {
  _groups.clear();
  _state = eState::Running;
  for (const auto& [id, group] : _dynamicData->questGroups) {
    if (!groupIds.empty() && std::ranges::find(groupIds, id) == groupIds.end()) continue;
    auto& controller = _groups[id] = _factory.Create();
    controller->Initialize(id);
  }
}

void AmbervineQuestSystem::Dispose() {
  _groups.clear();
  _state = eState::Disposed;
}

// Before Initialize the answer is false without a word; only a disposed system is worth a log
// entry.
bool AmbervineQuestSystem::IsRunning(const char* operation) const {
  if (_state == eState::Disposed) {
    Log::Error("#Quests# Not an error really, but...trying to " + std::string(operation) +
               " a disposed QuestSystem. Nothing happens.");
  }
  return _state == eState::Running;
}

QuestGroupController* AmbervineQuestSystem::GetQuestGroup(std::string_view groupId) const {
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

void AmbervineQuestSystem::RefreshById(const std::string& groupId) {
  if (!IsRunning("refresh one group on")) return;
  if (QuestGroupController* group = GetQuestGroup(groupId)) group->Refresh();
}

std::string AmbervineQuestSystem::CityOfBatch() const {
  const world::City* loaded = _cities->CurrentLoadedCity();
  const std::string here = loaded ? loaded->staticModel.id : "";
  // Copes with a null definition too: the cast passes null on, and the city is then empty.
  auto cityOf = [](const kernel::QuestGroupStaticModel* definition) {
    auto* group = dynamic_cast<const shell::AmbervineQuestGroupStaticModel*>(definition);
    return group ? group->city : "";
  };
  constexpr auto unique = IQuestGeneratorService::UNIQUE_GROUP;
  const auto& definitions = _gameData->questGroups;
  const bool hasOwn = std::ranges::any_of(definitions, [&](const auto& each) {
    return each.first.starts_with(unique) && cityOf(each.second.get()) == here;
  });
  const QuestGroupController* group = GetQuestGroup(unique);
  const std::string city = group ? cityOf(definitions.Get(group->StaticId())) : "";
  // The batch's own city counts only where the present city has a unique group defined for it.
  // With a batch of A and the player in B, the result is A if B has such a group, and B if it has
  // none.
  return hasOwn && !city.empty() ? city : here;
}

void AmbervineQuestSystem::CallClaimRewards(const std::string& questId, QuestGroupController& group,
                                            QuestGroupController::OnClaimed onClaimed,
                                            QuestClaimListener listener) {
  group.ClaimWithRewards(questId, [this, onClaimed = std::move(onClaimed),
                                   listener = std::move(listener)](auto quest, auto* claimData) {
    // A claim that the server had already accepted arrives here as a success with null
    // `claimData`, so `onClaimed` has to allow for that.
    if (quest) {
      _news->Forget(quest->Id());
      onClaimed(std::move(quest), claimData);
    } else if (listener) {
      listener->OnClaimQuestError();
    }
  });
}

void AmbervineQuestSystem::Owe(const QuestController& quest) {
  QuestSaveData owed{.id = quest.Id(),
                     .templateId = quest.GetStaticModel().id,
                     .city = CityOfBatch(),
                     .isOwed = true};
  // The group decides how the debt is settled later: with one, the server is asked to claim the
  // quest first; if it stays empty, the reward is paid at once.
  for (const auto& [id, group] : _groups) {
    if (group->Quests().contains(quest.Id())) owed.group = id;
  }
  _saved->QuestsPersistentData[quest.Id()] = std::move(owed);
}

Value AmbervineQuestSystem::GenerateDefaultSaveModel() const {
  Value saved;
  saved.Set("quests", Value::Object());
  return saved;
}

Value AmbervineQuestSystem::GenerateSaveModel() const {
  if (!IsRunning("save")) return {};
  const std::string city = CityOfBatch();
  const std::string run = _cities->IsEvent() ? _events->GetCurrentEventID() : "";
  auto& records = _saved->QuestsPersistentData;
  // The method is const, but it rebuilds the shared records: they are set aside, the groups write
  // theirs afresh, and what must outlive them is copied back below.
  const Table<std::string, QuestSaveData> before = std::exchange(records, {});
  for (const auto& [groupId, group] : _groups) {
    group->Save();
    for (const auto& [id, quest] : group->Quests()) {
      QuestSaveData* saved = records.Find(id);
      if (!saved) continue;
      const QuestSaveData* last = before.Find(id);
      saved->group = groupId;
      saved->city = city;
      // Outside an event the run noted last is kept, so IsEventOver can still compare it later.
      saved->run = run.empty() && last ? last->run : run;
    }
  }
  for (const auto& [id, quest] : before) {  // some wait in other cities, until he comes back
    // With A as the batch's city, an unowed record of B is carried over, while one of A that no
    // group has written again is dropped. An owed record is kept in either case and replaces a
    // fresh one.
    const bool isElsewhere = !quest.city.empty() && quest.city != city;
    if (quest.isOwed || (isElsewhere && !records.contains(id))) records[id] = quest;
  }
  Value saved;
  saved.Set("quests", ToValue(_saved->QuestsPersistentData));
  return saved;
}

void AmbervineQuestSystem::LoadSaveModel(const Value& saved) {
  if (saved.IsNone()) return;
  _saved->QuestsPersistentData.clear();
  FillFromSaved(saved["quests"], _saved->QuestsPersistentData);
  // Debts come before progress: a paid quest leaves its group and the records, so the loop below
  // doesn't load it any more. The refresh comes last, when the quests have their saved counts.
  PayClaimedQuests();
  for (const auto& [id, saveData] : _saved->QuestsPersistentData) {
    if (auto quest = GetQuest(saveData.id)) quest->Load(saveData);
  }
  RefreshAllGroups();
}

bool AmbervineQuestSystem::IsPaidHere(const QuestSaveData& quest) const {
  const world::City *here = _cities->CurrentLoadedCity(), *there = _cities->FindCity(quest.city);
  // False only if both cities are known and differ, the quest's event isn't over, and at least one
  // of the two is an event. So a quest of regular city A is paid in regular city B, but waits
  // while the player is at an event.
  return !here || !there || here == there || IsEventOver(quest) ||
         !(here->staticModel.isEvent || there->staticModel.isEvent);
}

bool AmbervineQuestSystem::IsEventOver(const QuestSaveData& quest) const {
  const world::City* there = _cities->FindCity(quest.city);
  const std::string run = _events->GetCurrentEventID();
  // A quest from run R1 is over when no event is on or when R2 is. One from a regular city, or
  // from a city that can't be found, never is.
  return there && there->staticModel.isEvent && (run.empty() || quest.run != run);
}

void AmbervineQuestSystem::OweFinishedAtEvents() {
  auto isFinished = [this](const QuestSaveData& quest) {
    const auto* definition = _gameData->quests.Get(quest.templateId);
    // The lists must be equally long and each count must reach its goal. For goals 10 and 3, the
    // counts 12 and 3 will do; 12 and 2 won't, nor will 12 alone.
    return definition &&
           std::ranges::equal(quest.counted, definition->goal_value, std::ranges::greater_equal());
  };
  bool isBatchDone = true;  // only then its prize is due
  // The rewards group has to come last, because its prize depends on what the other two have left
  // in `isBatchDone`. One quest of theirs that is unfinished or not captured makes the prize
  // lapse. Records owed already are skipped and don't spoil the batch.
  for (const char* group :
       {IQuestGeneratorService::UNIQUE_GROUP, IQuestGeneratorService::REUSABLE_GROUP,
        IQuestGeneratorService::REWARDS_GROUP}) {
    const bool isPrize = group == std::string_view(IQuestGeneratorService::REWARDS_GROUP);
    for (auto& [id, quest] : _saved->QuestsPersistentData) {
      if (quest.group != group || quest.isOwed || !IsEventOver(quest)) continue;
      quest.isOwed = (isPrize ? isBatchDone : quest.captured) && isFinished(quest);
      isBatchDone = isBatchDone && quest.isOwed;
    }
  }
}

void AmbervineQuestSystem::PayClaimedQuests() {
  OweFinishedAtEvents();
  // The loop runs over a copy, since a payment erases records from the table itself.
  for (const auto& [id, quest] : Table(_saved->QuestsPersistentData)) PayIfClaimed(quest);
}

void AmbervineQuestSystem::OnRotatingEventFinished(const liveops::RotatingEventController&) {
  if (_cities->IsEvent()) return;
  OweFinishedAtEvents();
  for (const auto& [id, quest] : Table(_saved->QuestsPersistentData)) {
    // Records of other cities are left alone here; the next load looks at them.
    if (IsEventOver(quest)) PayIfClaimed(quest);
  }
}

void AmbervineQuestSystem::PayIfClaimed(const QuestSaveData& quest) {
  const kernel::QuestDynamicModel* state = _dynamicData->quests.Get(quest.id);
  // Claimed at the server and gone from the groups, yet still saved: the reward never reached a
  // save.
  const bool isClaimed = state && state->is_claimed.Value() && !GetQuest(quest.id);
  if (!isClaimed && !quest.isOwed) return;
  if (!IsPaidHere(quest)) {
    QuestSaveData& waiting = _saved->QuestsPersistentData[quest.id];
    waiting.isOwed = true;
    // Without a group the record later goes straight to Pay. Otherwise a quest whose server record
    // has vanished by then would be claimed a second time.
    if (isClaimed) waiting.group.clear();
  } else if (!isClaimed && !quest.group.empty()) {
    ClaimOwed(quest);
  } else {
    Pay(quest);
  }
}

void AmbervineQuestSystem::ClaimOwed(const QuestSaveData& quest) {
  // The record is captured by value, because the answer comes when the caller's copy is gone. The
  // save follows the payment soon, so that the reward and the erased record are stored together.
  auto pay = [this, quest] {
    Pay(quest);
    _game->SaveSoon();
  };
  _calls.Send<generic::CallQuestsClaim>(
      [&](auto& call) {
        call.QuestGroup(quest.group);
        call.QuestId(quest.id);
      },
      [pay](auto&) { pay(); },
      [pay](const kernel::CallBase& failed) {
        // The answer to an earlier try was lost. After any other failure the next start tries
        // again.
        if (failed.errorCode == kernel::ErrorCodes::QuestsAlreadyClaimed ||
            failed.errorCode == kernel::ErrorCodes::QuestsNotFound) {
          pay();
        }
      });
}

void AmbervineQuestSystem::Pay(const QuestSaveData& quest) {
  // The record is the proof of the debt. Erasing it at the end is what keeps a second answer from
  // paying again.
  if (!_saved->QuestsPersistentData.contains(quest.id)) return;  // another answer has paid it
  Log::Info("#QUESTS# Paying " + quest.id + ", which was still owed");
  const world::City* here = _cities->CurrentLoadedCity();
  const bool isInItsCity = !here || quest.city.empty() || quest.city == here->staticModel.id;
  const auto* definition = _gameData->quests.Get(quest.templateId);
  // Without a definition there is nothing to pay, but the record is erased all the same, so the
  // debt doesn't come up at each start.
  if (definition) {
    const auto paid = _rewards->Pay(*definition, isInItsCity);
    if (IsEventOver(quest)) _prizes->TellOfPaid(paid);
  }
  if (QuestGroupController* group = GetQuestGroup(quest.group)) group->Remove(quest.id);
  // Remove has done this already if the group is there; for a debt without a loaded group this is
  // the only erasure.
  _saved->QuestsPersistentData.erase(std::string(quest.id));
}

// The value is stored before the refresh, so that the quests measure the new one. While the quest
// system isn't running the refresh does nothing, but the statistic is kept.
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

// The argument's type picks the overload and so the kind of statistic: 2 ends in AddInt, 2.0f in
// AddFloat and 2.0 in AddDouble. Callers must keep to one type for a statistic.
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
  container.Listener<AmbervineQuestSystem, liveops::IRotatingEventsEventsListener>();
  container.Single<UpdateQuestsUseCases, IUpdateQuestsService>();
  container.Single<QuestsPersistentService>();
  container.Single<QuestRewards>();
  container.Single<QuestsEventsEmitter>();
  container.Single<CharacterRepository>();
  container.Single<QuestGeneratorService, IQuestGeneratorService>();
  // The checkers share one interface and only the id tells them apart, so another kind of check
  // needs an id of its own.
  container.Single<GoalStatisticChecker, IGoalChecker>().WithId("CHECK_STATISTIC");
  container.Single<GoalZoneAttributeChecker, IGoalChecker>().WithId("CHECK_ZONE_ATTRIBUTE");
  container.Single<AssignedEmployeesToZoneChecker, IGoalChecker>().WithId(
      "CHECK_ASSIGNED_EMPLOYEES");
}

}  // namespace ambervine::economy
