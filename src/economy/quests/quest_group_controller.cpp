/*
 * Keeps the controllers of one quest group in line with the server's record of it. Initialize
 * looks the record up and builds a controller for each listed quest that has both a record and a
 * definition; later syncs add what is new and leave the rest in place. A claim goes to the server
 * first, and only its answer removes the quest. The removal syncs once more, so that a successor
 * can appear.
 */
#include "economy/quests/quest_group_controller.h"

#include <utility>

#include "economy/quests/quest_system.h"
#include "engine/base/log.h"
#include "generic/quests/quest_calls.h"
#include "kernel/data/game_dynamic_model.h"
#include "kernel/data/game_static_model.h"
#include "kernel/server/error_codes.h"

namespace ambervine::economy {

namespace {

template <class T>
std::shared_ptr<T> FindRecord(const kernel::RecordTable<T>& table, const std::string& id) {
  const std::shared_ptr<T>* found = table.Find(id);
  return found ? *found : nullptr;
}

}  // namespace

void QuestGroupController::Initialize(const std::string& groupId) {
  _id = groupId;
  _quests.clear();
  _state = FindRecord(_dynamicData->questGroups, groupId);
  if (!_state) {
    return Log::Error("Unable to find " + groupId + " in server data. Ignoring.");
  }
  InitializeQuests();
}

const std::string& QuestGroupController::StaticId() const {
  return _state ? _state->template_id : _id;
}

std::vector<std::string> QuestGroupController::QuestsOrder() const {
  return _state ? _state->quests : std::vector<std::string>();
}

int QuestGroupController::InternalCounter() const {
  return _state ? _state->internal_counter : 0;
}

void QuestGroupController::SyncWithServer() {
  // A record that is gone from the data leaves the last known one in use, so the group keeps its
  // order. No controller is dropped here; that is left to Remove and Initialize.
  if (auto state = FindRecord(_dynamicData->questGroups, _id)) _state = std::move(state);
  if (_state) InitializeQuests();
}

void QuestGroupController::InitializeQuests() {
  for (const std::string& id : QuestsOrder()) {
    auto state = FindRecord(_dynamicData->quests, id);
    // A known quest keeps its controller, which others may hold, and only gets the new record.
    if (auto* known = _quests.Find(id)) {
      if (state) (*known)->SyncWithServer(std::move(state));
      continue;
    }
    if (!state) {
      Log::Error("Unable to find quest " + id + " defined in quest group " + _id + ". Ignoring");
      continue;
    }
    auto definition = _staticData->GetQuest(state->template_id);
    if (!definition) {
      Log::Error("Unable to create quest " + id + ". No static model with id " +
                 state->template_id + " found.");
      continue;
    }
    std::shared_ptr<QuestController> quest =
        _factory.Create(std::move(state), std::move(definition));
    quest->Initialize();
    _quests[id] = std::move(quest);
  }
}

void QuestGroupController::Refresh() {
  for (const auto& [id, quest] : _quests) quest->RefreshProgressAll();
}

void QuestGroupController::Save() const {
  for (const auto& [id, quest] : _quests) quest->Save();
}

void QuestGroupController::ClaimWithRewards(const std::string& questId, OnClaimed callback) {
  const auto* found = _quests.Find(questId);
  if (!found) return callback(nullptr, nullptr);
  Save();
  _calls.Send<generic::CallQuestsClaim>(
      [&](auto& call) {
        call.QuestGroup(_id);
        call.QuestId(questId);
      },
      [this, quest = *found, callback](generic::CallQuestsClaim& reply) {
        // Another claim of it has paid already.
        if (!_quests.contains(quest->Id())) return callback(nullptr, nullptr);
        // It goes before the callback, which thus finds the group already without it; the captured
        // pointer keeps the quest alive until then.
        Remove(quest->Id());
        callback(quest, reply.questGachaReward.get());
      },
      [this, quest = *found, callback](const kernel::CallBase& failed) {
        // The reply to an earlier try was lost.
        bool isClaimed = failed.errorCode == kernel::ErrorCodes::QuestsAlreadyClaimed;
        if (!isClaimed || !_quests.contains(quest->Id())) return callback(nullptr, nullptr);
        Remove(quest->Id());
        // A success without reward data: callbacks must expect a quest with null beside it.
        callback(quest, nullptr);
      });
}

void QuestGroupController::Claim(const std::string& questId,
                                 std::function<void(std::shared_ptr<QuestController>)> callback) {
  ClaimWithRewards(
      questId, [callback = std::move(callback)](auto quest, auto*) { callback(std::move(quest)); });
}

// The id leaves the order first, or the sync at the end could build the quest anew. The saved
// record goes too, since the next load would take a claimed quest that is still saved for an
// unpaid one.
void QuestGroupController::Remove(const std::string& questId) {
  if (_state) std::erase(_state->quests, questId);
  _quests.erase(questId);
  _saved->QuestsPersistentData.erase(questId);
  SyncWithServer();
}

}  // namespace ambervine::economy
