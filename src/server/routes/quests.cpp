#include <algorithm>

#include "engine/records/json.h"
#include "kernel/save/save_encoders.h"
#include "server/database.h"
#include "server/dynamic_data.h"
#include "server/game_data.h"
#include "server/resources.h"
#include "server/routes.h"

namespace ambervine::server {

namespace {

// The groups of the batches that are made on request.
constexpr const char* kUniqueGroup = "UNIQUE_QUESTS_GROUP";
constexpr const char* kReusableGroup = "REUSABLE_QUESTS_GROUP";
constexpr const char* kRewardGroup = "REWARDS_QUESTS_GROUP";
constexpr const char* kBatches = "questBatches";  // how many the player has had

Value NewGroup(const Value& definition) {
  Value group;
  group.Set("id", definition["id"]);
  group.Set("template_id", definition["id"]);
  group.Set("start_date", definition["start_date"].AsInt());
  group.Set("end_date", definition["end_date"].AsInt());
  group.Set("quests", Value::List());
  group.Set("internal_counter", 0);
  return group;
}

/// Puts a quest into a group, under an id that no other has had. Both become part of `changes`.
void HandOut(Call& call, const std::string& groupId, const std::string& questId,
             const std::string& templateId, Value& changes) {
  const Value& definition = call.gameData.Table("quests")[templateId];
  if (definition.IsNone()) return;
  std::size_t goals = definition["goal_check"].Items().size();
  Value quest;
  quest.Set("id", questId);
  quest.Set("template_id", templateId);
  quest.Set("start_time", call.now);
  quest.Set("progress", Value::List(goals, 0.0));
  quest.Set("visual_progress", Value::List(goals, ""));
  quest.Set("GoalStartAmount", Value::List(goals, 0));
  quest.Set("goal_completed", Value::List(goals, false));
  quest.Set("is_completed", false);
  quest.Set("is_claimed", false);
  SetRecord(changes, "quests", questId, std::move(quest));

  Value group = changes["questGroups"][groupId];
  Value quests = group["quests"];
  quests.Append(questId);
  group.Set("quests", std::move(quests));
  group.Set("internal_counter", group["internal_counter"].AsInt() + 1);
  SetRecord(changes, "questGroups", groupId, std::move(group));
}

/// The server pays what is its own; the game adds the rest itself.
void PayReward(Call& call, const Value& quest) {
  const Value::List& resources = quest["reward_resource"].Items();
  const Value::List& amounts = quest["reward_amount"].Items();
  for (std::size_t i = 0; i < std::min(resources.size(), amounts.size()); ++i) {
    if (resources[i].AsText() == PremiumResource(call)) {
      AddResource(call, resources[i].AsText(), amounts[i].AsInt());
    }
  }
}

Value Claim(Call& call) {
  std::string groupId = call.data["quest_group"].AsText(), id = call.data["quest_id"].AsText();
  Value data = DynamicData(call);
  Value group = data["questGroups"][groupId];
  Value::List quests = group["quests"].Items();
  auto found = std::find(quests.begin(), quests.end(), Value(id));
  if (found == quests.end()) {
    bool isClaimed = data["quests"][id]["is_claimed"].AsBool();
    return Refuse(isClaimed ? ErrorCodes::QuestsAlreadyClaimed : ErrorCodes::QuestsNotFound);
  }
  quests.erase(found);
  group.Set("quests", std::move(quests));
  Value quest = data["quests"][id];
  quest.Set("is_completed", true);
  quest.Set("is_claimed", true);
  PayReward(call, call.gameData.Table("quests")[quest["template_id"].AsText()]);

  Value changes;
  SetRecord(changes, "questGroups", groupId, std::move(group));
  SetRecord(changes, "quests", id, std::move(quest));
  Value reward;
  reward.Set("gacha", Value::List());
  Value reply = OkWithChanges(call, std::move(changes));
  reply.Set("questGachaReward", std::move(reward));
  return reply;
}

/// The city that the player was in at the last upload: no request names it.
std::string CityOf(Call& call) {
  std::string body = call.database.FindSave(call.playerId, "Save").value_or("");
  try {
    auto save = FromJson<Value>(kernel::ZipWrapper::DecompressToString(body));
    return save["cityId"].AsText();
  } catch (const JsonError&) {
    return {};
  }
}

/// The quests that the batches of a city take from; those of the first city where it has none.
Value::List QuestsOf(Call& call, const std::string& city, const std::string& group) {
  const Value& groups = call.gameData.Table("questGroups");
  for (const Value::Member& one : groups.Members()) {
    if (one.name.starts_with(group) && one.value["city"].AsText() == city) {
      return one.value["quests"].Items();
    }
  }
  return groups[group]["quests"].Items();
}

/// One batch after the other goes through all quests.
void Draw(Call& call, const std::string& groupId, const Value::List& quests, std::int64_t amount,
          std::int64_t batch, Value& changes) {
  SetRecord(changes, "questGroups", groupId, NewGroup(call.gameData.Table("questGroups")[groupId]));
  auto count = static_cast<std::int64_t>(quests.size());
  amount = std::min(amount, count);
  for (std::int64_t i = 0; i < amount; ++i) {
    std::string id = quests[static_cast<std::size_t>((batch * amount + i) % count)].AsText();
    HandOut(call, groupId, id + "_" + std::to_string(batch + 1), id, changes);
  }
}

Value CreateNew(Call& call) {
  const Value& data = call.data;
  ForgetClaimedQuests(call);
  std::int64_t batch = call.database.FindData(call.playerId, kBatches).AsInt();
  call.database.StoreData(call.playerId, kBatches, batch + 1);
  std::string city = CityOf(call);
  Value changes;
  Draw(call, kUniqueGroup, QuestsOf(call, city, kUniqueGroup), data["unique_amount"].AsInt(), batch,
       changes);
  Draw(call, kReusableGroup, QuestsOf(call, city, kReusableGroup), data["dynamic_amount"].AsInt(),
       batch, changes);
  Draw(call, kRewardGroup, call.gameData.Table("questGroups")[kRewardGroup]["quests"].Items(), 1,
       batch, changes);
  return OkWithChanges(call, std::move(changes));
}

}  // namespace

void ForgetClaimedQuests(Call& call) {
  Value data = DynamicData(call), open = Value::Object();
  for (const auto& [id, quest] : data["quests"].Members()) {
    if (!quest["is_claimed"].AsBool()) open.Set(id, quest);
  }
  data.Set("quests", std::move(open));
  StoreDynamicData(call, data);
}

void ProvideQuestGroups(Call& call) {
  Value held = DynamicData(call)["questGroups"], changes;
  for (const auto& [id, definition] : call.gameData.Table("questGroups").Members()) {
    if (!held[id].IsNone() || !definition["active_on_register"].AsBool()) continue;
    SetRecord(changes, "questGroups", id, NewGroup(definition));
    if (id == kUniqueGroup || id == kReusableGroup || id == kRewardGroup) continue;
    for (const Value& quest : definition["quests"].Items()) {
      HandOut(call, id, quest.AsText(), quest.AsText(), changes);
    }
  }
  ChangeDynamicData(call, changes);
}

const AddRoutes questRoutes{{"Quests/Claim", Claim}, {"Influencers/CreateNew", CreateNew}};

}  // namespace ambervine::server
