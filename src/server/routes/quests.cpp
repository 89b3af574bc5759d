#include <algorithm>

#include "server/city_quests.h"
#include "server/dynamic_data.h"
#include "server/game_data.h"
#include "server/resources.h"
#include "server/routes.h"

namespace ambervine::server {

namespace {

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

Value CreateNew(Call& call) {
  ForgetClaimedQuests(call);
  return OkWithChanges(call, NextBatch(call, {.unique = call.data["unique_amount"].AsInt(),
                                              .everyday = call.data["dynamic_amount"].AsInt()}));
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
    SetRecord(changes, "questGroups", id, NewQuestGroup(definition));
    if (id == kUniqueGroup || id == kReusableGroup || id == kRewardGroup) continue;
    for (const Value& quest : definition["quests"].Items()) {
      HandOutQuest(call, id, quest.AsText(), quest.AsText(), changes);
    }
  }
  ChangeDynamicData(call, changes);
  BringQuestsOfCity(call);
}

const AddRoutes questRoutes{{"Quests/Claim", Claim}, {"Influencers/CreateNew", CreateNew}};

}  // namespace ambervine::server
