/*
 * Hands out quests, judges whether they are done and pays for them. The routes share the player's
 * dynamic data, where `quests` holds the quests themselves and `questGroups` lists the ids that
 * are open in each group. Claim takes an id off its group, or fetches a waiting quest, then pays
 * and marks it. A claimed quest stays in the table until ForgetClaimedQuests drops it, which
 * refreshing and asking for a new batch do first. ProvideQuestGroups adds the groups that the
 * player doesn't hold yet.
 */
#include <algorithm>
#include <optional>

#include "rules/numbers.h"
#include "server/city_quests.h"
#include "server/dynamic_data.h"
#include "server/game_data.h"
#include "server/prizes.h"
#include "server/resources.h"
#include "server/routes.h"

namespace ambervine::server {

namespace {

/// The highest level among the player's things of a template, counted from 1; 0 without any.
std::int64_t HighestLevel(const Value& things, const std::string& templateId) {
  std::int64_t highest = 0;
  for (const auto& [id, thing] : things.Members()) {
    if (thing["templateId"].AsText() != templateId) continue;
    // A stored level of 0 counts as 1, which leaves 0 free to mean that there is no such thing.
    highest = std::max(highest, thing["level"].AsInt() + 1);
  }
  return highest;
}

/// What the player has of what a goal asks for. None when only the game can tell.
std::optional<std::int64_t> ValueOfGoal(Call& call, const std::string& check,
                                        const std::string& parameter) {
  if (check == "CHECK_RESOURCE_AMOUNT") return Resources(call)[parameter].AsInt();
  Value data = DynamicData(call);
  if (check == "CHECK_BUILDING_LEVEL") return HighestLevel(data["buildings"], parameter);
  if (check == "CHECK_CHARACTER_LEVEL") return HighestLevel(data["characters"], parameter);
  if (check == "CHECK_ITEM_QUANTITY") {
    return std::ranges::count_if(data["items"].Members(), [&](const Value::Member& item) {
      return item.value["templateId"].AsText() == parameter;
    });
  }
  return std::nullopt;
}

bool IsComplete(Call& call, const Value& quest, const Value& definition) {
  // For these the flag in the quest's own record decides, and the goals aren't measured.
  if (definition["resolved_at_server"].AsBool()) return quest["is_completed"].AsBool();
  const Value::List& checks = definition["goal_check"].Items();
  const Value::List& parameters = definition["goal_parameter"].Items();
  const Value::List& targets = definition["goal_value"].Items();
  // The three lists run side by side, and entries past the end of the shortest are ignored. A
  // quest without goals is complete.
  for (std::size_t i = 0; i < std::min({checks.size(), parameters.size(), targets.size()}); ++i) {
    auto value = ValueOfGoal(call, checks[i].AsText(), parameters[i].AsText());
    // A goal that can't be measured here doesn't hold the quest back. The others have to reach the
    // target: 3 of 3 is enough, 2 of 3 is not.
    if (value && *value < targets[i].AsInt()) return false;
  }
  return true;
}

/// Answers the prizes of the reward's lottery.
Value::List PayReward(Call& call, const Value& definition, Value& changes) {
  // Resources are given through the call at once and not by way of `changes`, so every refusal has
  // to come before this method.
  const Value::List& resources = definition["reward_resource"].Items();
  const Value::List& amounts = definition["reward_amount"].Items();
  for (std::size_t i = 0; i < std::min(resources.size(), amounts.size()); ++i) {
    GiveResource(call, resources[i].AsText(), amounts[i].AsInt());
  }
  std::string gacha = definition["reward_gacha"].AsText();
  if (gacha.empty() || gacha == "none") return {};
  Value::List prizes = DrawPrizes(call, gacha);
  GivePrizes(call, prizes, changes);
  return prizes;
}

/// Also one that waits in a city which the player has left.
Value Claim(Call& call) {
  std::string groupId = call.data["quest_group"].AsText(), id = call.data["quest_id"].AsText();
  Value data = DynamicData(call), changes;
  auto definitionOf = [&](const Value& quest) -> const Value& {
    return call.gameData.Table("quests")[quest["template_id"].AsText()];
  };
  auto isComplete = [&](const Value& quest) {
    return IsComplete(call, quest, definitionOf(quest));
  };
  Value group = data["questGroups"][groupId], quest = data["quests"][id];
  Value::List quests = group["quests"].Items();
  // Only an open quest is in its group's list, and taking it off keeps it from being claimed there
  // again. `quests` is a copy, so a refusal on the next line leaves the group as it was.
  if (std::erase(quests, Value(id)) > 0) {
    if (!isComplete(quest)) return Refuse(ErrorCodes::QuestsNotComplete);
    group.Set("quests", std::move(quests));
    SetRecord(changes, "questGroups", groupId, std::move(group));
  } else {
    // Tells a second claim apart from an unknown quest, as long as the claimed record is still in
    // the table.
    if (quest["is_claimed"].AsBool()) return Refuse(ErrorCodes::QuestsAlreadyClaimed);
    quest = TakeWaitingQuest(call, groupId, id, isComplete);
    if (quest.IsNone()) return Refuse(ErrorCodes::QuestsNotFound);
  }
  quest.Set("is_completed", true);
  quest.Set("is_claimed", true);

  Value reward;
  // Has to come before `quest` is moved away below, because definitionOf reads its template from
  // it.
  reward.Set("gacha", PayReward(call, definitionOf(quest), changes));
  SetRecord(changes, "quests", id, std::move(quest));
  Value reply = OkWithChanges(call, std::move(changes));
  reply.Set("questGachaReward", std::move(reward));
  return reply;
}

Value CreateNew(Call& call) {
  ForgetClaimedQuests(call);
  auto amount = [&](const char* name) {
    // Negative amounts become 0, so that one can't cancel out the other in the sum below: -2 and 2
    // ask for 2 quests, not for none.
    return std::max(rules::Limited(call.data[name].AsInt()), 0);
  };
  BatchSize size{.unique = amount("unique_amount"), .everyday = amount("dynamic_amount")};
  // The prize of a batch without quests could be claimed at once.
  if (size.unique + size.everyday == 0) return Refuse(ErrorCodes::BadParameters);
  return OkWithChanges(call, NextBatch(call, size));
}

/// Brings the quests of groups that are newer than the last login.
Value RefreshQuests(Call& call) {
  ForgetClaimedQuests(call);
  ProvideQuestGroups(call);
  // Read only after both calls above, so that the reply shows what they have stored. The two
  // tables go out whole, not just what is new in them.
  Value data = DynamicData(call), changes;
  for (const char* table : {"quests", "questGroups"}) changes.Set(table, data[table]);
  return OkWithChanges(call, std::move(changes));
}

}  // namespace

void ForgetClaimedQuests(Call& call) {
  Value data = DynamicData(call), open = Value::Object();
  for (const auto& [id, quest] : data["quests"].Members()) {
    if (!quest["is_claimed"].AsBool()) open.Set(id, quest);
  }
  // The dynamic data is written back whole, so nothing else may change it between the reading
  // above and this.
  data.Set("quests", std::move(open));
  StoreDynamicData(call, data);
}

void ProvideQuestGroups(Call& call) {
  Value held = DynamicData(call)["questGroups"], changes;
  for (const auto& [id, definition] : call.gameData.Table("questGroups").Members()) {
    // Groups already held are passed over, so this can run at every login and refresh without
    // handing anything out twice.
    if (!held[id].IsNone() || !definition["active_on_register"].AsBool()) continue;
    SetRecord(changes, "questGroups", id, NewQuestGroup(definition));
    // These three get their record here but none of the quests that their definition lists.
    if (id == kUniqueGroup || id == kReusableGroup || id == kRewardGroup) continue;
    for (const Value& quest : definition["quests"].Items()) {
      HandOutQuest(call, id, quest.AsText(), quest.AsText(), changes);
    }
  }
  // Stored first, so that the new groups are in place when the quests of the city are brought.
  ChangeDynamicData(call, changes);
  BringQuestsOfCity(call);
}

const AddRoutes questRoutes{{"Quests/Claim", Claim},
                            {"Quests/Refresh", RefreshQuests},
                            {"Influencers/CreateNew", CreateNew}};

}  // namespace ambervine::server
