/*
 * Keeps the models of quests and groups in step with the player's data, claims quests and judges
 * their goals. A successful call leads to OnCallSuccess, which first listens for completion on new
 * records, then makes missing models and last links groups to quests; a setting can leave out the
 * models. Claim changes the local data before it sends its request. A quest is held in the
 * player's data, in the registry and in its group, and these have to change together. Goal checks
 * only read, from the user, the registries, the progress and the statistics.
 */
#include "generic/quests/quests_system.h"

#include <algorithm>
#include <utility>

#include "core/analytics/analytics_provider.h"
#include "core/analytics/events.h"
#include "engine/base/log.h"
#include "generic/model/arena.h"
#include "generic/model/building.h"
#include "generic/model/character.h"
#include "generic/statistics/statistics_system.h"
#include "kernel/data/game_dynamic_model.h"
#include "kernel/data/game_static_model.h"
#include "kernel/login/login_calls.h"
#include "kernel/server/call_factory.h"
#include "kernel/settings/game_settings.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_controller.h"

namespace ambervine::generic {

namespace {

// An entry that holds a null pointer is treated like a missing id: both are logged and give null.
template <class TRecord>
std::shared_ptr<TRecord> RecordOf(const kernel::RecordTable<TRecord>& records,
                                  const std::string& id, const char* kind) {
  const std::shared_ptr<TRecord>* found = records.Find(id);
  if (found && *found) return *found;
  Log::Error(std::string("No ") + kind + " data found in game dynamic model with id " + id);
  return nullptr;
}

void ReportNoTemplate(const std::string& templateId, const char* kind, const std::string& id) {
  Log::Error("No template with id " + templateId + " found for " + kind + " " + id);
}

template <class T>
std::vector<std::shared_ptr<T>> OfTemplate(const kernel::IWarehouse<T>& models,
                                           const std::string& templateId) {
  return models.Find([&](const T& model) { return model.TemplateId() == templateId; });
}

/// Counted from 1; 0 when there is none.
template <class T>
int HighestLevel(const kernel::IWarehouse<T>& models, const std::string& templateId) {
  int highest = 0;
  for (const auto& model : OfTemplate(models, templateId)) {
    // Level() counts from 0, so one model at level 0 gives 1, and two at levels 0 and 3 give 4.
    // That leaves 0 to mean that the player has none.
    highest = std::max(highest, model->Level() + 1);
  }
  return highest;
}

}  // namespace

// Keeping the models up to date

void QuestsSystem::Initialize() {
  _callSuccess =
      _messageBus->Subscribe<kernel::OnCallBaseOk>([this](const kernel::OnCallBaseOk& event) {
        // Other calls keep the registries. After a login they must be emptied first, because
        // consolidating returns a quest model that it finds and would go on using the old one.
        if (dynamic_cast<const kernel::CallUserRegisterLoginBase*>(event.CallObject.get())) {
          _quests->Clear();  // of the last login
          _groups->Clear();
        }
        OnCallSuccess();
      });
  OnCallSuccess();  // the login may have been before
}

void QuestsSystem::OnCallSuccess() {
  // Who hears of a completed quest may claim it, which removes its record.
  for (const std::string& id : KeysOf(_playerData->quests)) {
    // The loop walks a copy of the keys, and each is looked up anew, since a listener may have
    // erased the record in the meantime.
    const auto* quest = _playerData->quests.Find(id);
    if (quest && *quest) InitSubscriptions(*quest);
  }
  // Listening for completion goes on even when the models aren't to be rebuilt.
  if (_settings->DISABLE_REBUILD_WAREHOUSES_IN_QUESTS) return;
  for (const std::string& id : KeysOf(_playerData->quests)) ConsolidateQuestInWarehouses(id);
  for (const std::string& id : KeysOf(_playerData->questGroups)) {
    ConsolidateQuestGroupInWarehouses(id);
  }
  // Quests come before groups, here and in the loops above, because a group finds its quests in
  // their registry.
  _quests->ResolveAllReferences();
  _groups->ResolveAllReferences();
}

void QuestsSystem::InitSubscriptions(std::shared_ptr<kernel::QuestDynamicModel> quest) const {
  // Sets the flag and reads its old value in one step, so a record is subscribed to once. Without
  // it each further successful call would add another subscription, and one completion would be
  // announced several times.
  if (std::exchange(quest->alreadySubscribed, true)) return;
  // The notice lasts as long as the record, which holds it, also when this system has gone.
  auto notice = std::make_shared<Subscription>();
  *notice = quest->SubscribeToCompletion(
      [notice, bus = &*_messageBus, record = quest.get()](bool isCompleted) {
        // The record is captured as a bare pointer, as a shared one would make the record keep
        // itself alive. A change back to not completed announces nothing.
        if (isCompleted) bus->Notify(EventQuestCompleted(record->id));
      });
}

QuestsSystem::QuestPtr QuestsSystem::ConsolidateQuestInWarehouses(const std::string& id) {
  auto record = RecordOf(_playerData->quests, id, "quest");
  if (!record) return nullptr;
  auto itsTemplate = _gameData->GetQuest(record->template_id);
  if (!itsTemplate) {
    ReportNoTemplate(record->template_id, "quest", id);
    return nullptr;
  }
  // Returning the held model keeps the pointers that others have to it good.
  if (auto held = _quests->Find(record->id)) return held;
  // Claim has already unregistered such a quest, so without this test it would be made and shown
  // again.
  if (record->is_claimed.Value()) return nullptr;  // a claim's reply brings its record back
  auto quest = std::make_shared<Quest>(std::move(itsTemplate), record);
  _quests->Register(record->id, quest);
  return quest;
}

QuestsSystem::GroupPtr QuestsSystem::ConsolidateQuestGroupInWarehouses(const std::string& id) {
  auto record = RecordOf(_playerData->questGroups, id, "quest group");
  if (!record) return nullptr;
  auto itsTemplate = _gameData->GetQuestGroup(record->template_id);
  if (!itsTemplate) {
    ReportNoTemplate(record->template_id, "quest group", id);
    return nullptr;
  }
  GroupPtr group = _groups->Find(record->id);
  if (group) {
    group->Data().quests = std::vector(record->quests);
    // The held group is kept, so pointers to it stay good. Resolving only adds links, so the old
    // ones are cleared here, or quests that are no longer listed would stay. The group has no
    // quests until it is resolved again.
    group->Quests.clear();
    _groups->Unregister(record->id);
  } else {
    group = std::make_shared<QuestGroup>(std::move(itsTemplate), record);
  }
  _groups->Register(record->id, group);
  return group;
}

// Claiming

void QuestsSystem::Claim(GroupPtr group, QuestPtr quest, std::function<void(CallQuestsClaim&)> onOk,
                         OnFail onFail) {
  // Neither the group nor the quest may be null. The flag is set before the rewards are paid, so a
  // second claim of the same quest pays nothing and only sends the request.
  if (!quest->IsClaimed()) {  // else the server refuses it
    quest->SetClaimed(true);
    for (int i = 0; i < quest->RewardsCount(); ++i) {
      _user->AddResourceAmount(quest->GetResourceRewardId(i), quest->GetResourceRewardAmount(i));
    }
    DeleteClaimedQuest(*group, quest->GetId());
  }
  _calls.Send<CallQuestsClaim>(
      [&](CallQuestsClaim& call) {
        // This function holds the arguments by reference and is good only while Claim runs. The
        // quest can still be read after its deletion, because the caller's pointer keeps the model
        // and its record.
        call.QuestGroup(group->GetId());
        call.QuestId(quest->GetId());
      },
      [this, quest, onOk = std::move(onOk)](CallQuestsClaim& reply) {
        // The quest is captured by value for this moment: the registry and the player's data have
        // dropped it, and the events still need its template and rewards.
        TellClaimed(*quest);
        if (onOk) onOk(reply);
      },
      std::move(onFail));
}

// Takes the quest out of the group's links, the registry and the player's data. Its id stays in
// the group's own list, where resolving passes over it as not found.
void QuestsSystem::DeleteClaimedQuest(QuestGroup& group, const std::string& questId) {
  group.Quests.erase(questId);
  _quests->Unregister(questId);
  _playerData->quests.erase(questId);
}

void QuestsSystem::TellClaimed(const Quest& quest) const {
  // Sent from the reply's handler, so a claim that fails isn't counted. One event names the quest,
  // and one more follows for each reward.
  _analytics->SendEvent(core::DesignEvent(quest.TemplateId(), {}, {"Quests", "Claimed"}));
  for (int i = 0; i < quest.RewardsCount(); ++i) {
    _analytics->SendEvent(core::ResourceEvent(
        core::ResourceEvent::EType::Addition, "Quest", quest.TemplateId(),
        static_cast<float>(quest.GetResourceRewardAmount(i)), quest.GetResourceRewardId(i)));
  }
}

void QuestsSystem::Refresh(std::function<void(CallQuestsRefresh&)> onOk, OnFail onFail) {
  // There is nothing to fill in, hence the null. The models change through OnCallSuccess, as after
  // other calls.
  _calls.Send<CallQuestsRefresh>(nullptr, std::move(onOk), std::move(onFail));
}

// Goals

bool QuestsSystem::CheckQuestCompletion(const Quest& quest) const {
  if (quest.IsCheckedInServer()) return quest.IsCompleted();
  // A quest without checks counts as complete, since no goal is left unmet.
  for (int i = 0; i < quest.ChecksCount(); ++i) {
    if (!IsGoalMet(quest, i)) return false;
  }
  return true;
}

bool QuestsSystem::IsGoalMet(const Quest& quest, int index) const {
  const std::string check = quest.GetCheckType(index), parameter = quest.GetParameter(index);
  // Asks for a state and not a number, so it is decided before CurrentValue and ignores the target
  // value.
  if (check == "CHECK_QUEST_COMPLETED") {
    auto other = _quests->Find(parameter);
    return other && other->IsCompleted();
  }
  // What a goal counts from changes only the progress that is shown.
  std::optional<int> value = CurrentValue(check, parameter);
  // An unknown check has no value and is never met, not even with a target of 0.
  return value && *value >= quest.GetTargetValue(index);
}

int QuestsSystem::GetCurrentProgress(const std::string& checkType, Quest::EContext context,
                                     const std::string& parameter, int initialValue) const {
  // With a current value of 12 and an initial value of 7, LOCAL gives 5 and the other contexts
  // give 12. The difference is taken in 64 bits, so it can't overflow before it is limited. A
  // check without a value counts as 0.
  std::int64_t start = context == Quest::EContext::LOCAL ? initialValue : 0;
  return rules::Limited(CurrentValue(checkType, parameter).value_or(0) - start);
}

std::optional<int> QuestsSystem::CurrentValue(const std::string& checkType,
                                              const std::string& parameter) const {
  if (checkType == "CHECK_RESOURCE_AMOUNT") return _user->GetResourceAmount(parameter);
  if (checkType == "CHECK_RESOURCE_COLLECTION_AMOUNT") {
    // Collected amounts are kept as progress under a longer id: for "wood" this reads
    // "wood_COLLECTED".
    return ProgressLevel(parameter + "_COLLECTED");
  }
  if (checkType == "CHECK_PROGRESS_AMOUNT") return ProgressLevel(parameter);
  // Levels count from 1 here, so a target of 1 is met by a building at Level() 0, and 0 means that
  // there is none.
  if (checkType == "CHECK_BUILDING_LEVEL") return HighestLevel(*_buildings, parameter);
  if (checkType == "CHECK_CHARACTER_LEVEL") return HighestLevel(*_characters, parameter);
  if (checkType == "CHECK_ITEM_QUANTITY") {
    return static_cast<int>(OfTemplate(*_items, parameter).size());
  }
  if (checkType == "CHECK_STATISTIC") return _statistics->GetProgressValue(parameter, 0);
  // The parameter plays no part, as the arena follows from the player's elo alone.
  if (checkType == "CHECK_ARENA_LEVEL") return ArenaIndex();
  return std::nullopt;
}

int QuestsSystem::ProgressLevel(const std::string& id) const {
  // A negative level counts as 0, so -1 gives 0.
  return std::max(_playerData->GetProgressLevel(id), 0);
}

int QuestsSystem::ArenaIndex() const {
  // The result is the arena's place in the game data, counted from 0. The lower bound belongs to
  // an arena and the upper one to the next: with ranges 0 to 100 and 100 to 200, an elo of 100
  // gives 1. When ranges overlap the last match wins, and without a match the result is 0, as for
  // the first arena.
  int index = 0, found = 0, elo = _user->GetElo();
  for (const std::string& id : KeysOf(_gameData->arenas)) {
    auto arena = _arenas->Find(id);
    if (arena && arena->MinElo() <= elo && elo < arena->MaxElo()) found = index;
    // Counts ids without a model too, so the places stay those of the game data.
    ++index;
  }
  return found;
}

bool QuestsSystem::CheckQuestsCompletion(const QuestGroup& group) const {
  // Looks at linked quests only, so claimed ones no longer count and a group without links is
  // complete. The record's flag is enough; the goals are checked only when it isn't set.
  return std::ranges::all_of(group.Quests, [this](const auto& entry) {
    return entry.second->IsCompleted() || CheckQuestCompletion(*entry.second);
  });
}

bool QuestsSystem::CheckQuestsCompletion() const {
  return std::ranges::all_of(*_groups, [this](const auto& entry) {
    // Groups outside of their time don't hold the result back; with no group available it is true.
    return !IsGroupAvailable(*entry.second) || CheckQuestsCompletion(*entry.second);
  });
}

bool QuestsSystem::IsGroupAvailable(const QuestGroup& group) const {
  int now = _serverTime->GetServerTimestamp();
  return group.StartTime() <= now && now <= group.EndTime();
}

bool QuestsSystem::IsQuestAvailable(const QuestGroup& group, const Quest& quest) const {
  // Quests have a start of their own but no end, so the group's end closes them.
  return IsGroupAvailable(group) && _serverTime->GetServerTimestamp() >= quest.StartTime() &&
         !quest.IsClaimed();
}

void DIQuestsSystemInstaller::InstallBindings(Container& container) const {
  using Quests = kernel::DataWarehouse<Quest>;
  container.Single<Quests, Quests, kernel::IWarehouse<Quest>>();
  // Bound under its own class as well, because QuestsSystem asks for that to resolve the links.
  container.Single<QuestsGroupsWarehouse, QuestsGroupsWarehouse, kernel::IWarehouse<QuestGroup>>();
  container.Single<QuestsSystem>().AtOnce();
  kernel::BindCalls<CallQuestsClaim, CallQuestsRefresh>(container);
}

}  // namespace ambervine::generic
