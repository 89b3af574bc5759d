#include "server/city_quests.h"

#include <algorithm>
#include <set>
#include <string>

#include "engine/records/json.h"
#include "kernel/save/save_encoders.h"
#include "server/database.h"
#include "server/dynamic_data.h"
#include "server/game_data.h"
#include "server/routes.h"

namespace ambervine::server {

namespace {

constexpr const char* kGroups[] = {kUniqueGroup, kReusableGroup, kRewardGroup};

// What is kept of the player: the `city` whose quests he has, how many `batches` each has given
// him, and those that are `waiting` in others. Of an event's city also the `runs` that he was at
// last, and after how many batches its story `begins` anew.
constexpr const char* kStories = "stories";
/// How many batches he has had of all cities together, before there were stories.
constexpr const char* kOldBatches = "questBatches";

Value SaveOf(Call& call) {
  std::string body = call.database.FindSave(call.playerId, "Save").value_or("");
  try {
    return FromJson<Value>(kernel::ZipWrapper::DecompressToString(body));
  } catch (const JsonError&) {
    return {};
  }
}

/// The definition of a city's group; that of the first city where it has none.
const Value& GroupOf(Call& call, const std::string& city, const std::string& group) {
  const Value& groups = call.gameData.Table("questGroups");
  for (const Value::Member& one : groups.Members()) {
    if (one.name.starts_with(group) && one.value["city"].AsText() == city) return one.value;
  }
  return groups[group];
}

/// One of the player's groups, without quests. Its template tells the client whose batch it is.
Value EmptyGroupOf(Call& call, const std::string& city, const char* id) {
  Value group = NewQuestGroup(GroupOf(call, city, id));
  group.Set("id", id);
  return group;
}

/// The city that the player was in at the last upload: no request names it.
std::string CityOf(Call& call, const Value& save) {
  return GroupOf(call, save["cityId"].AsText(), kUniqueGroup)["city"].AsText();
}

/// The run of the event that he is at; empty elsewhere. The client names it with the same upload.
std::string RunOf(Call& call, const Value& save, const std::string& city) {
  if (!call.gameData.Table("cities")[city]["isEvent"].AsBool()) return "";
  return save["rotatingEventProgress"]["eventID"].AsText();
}

/// Takes quests out of the table, so that the client no longer hears of them.
void RemoveQuests(Value& data, const std::set<std::string>& ids) {
  Value others = Value::Object();
  for (const auto& [id, quest] : data["quests"].Members()) {
    if (!ids.contains(id)) others.Set(id, quest);
  }
  data.Set("quests", std::move(others));
}

// Players of before the stories

double StatisticOf(const Value& save, const std::string& id) {
  for (const char* kind : {"intValues", "floatValues", "doubleValues"}) {
    double value = save["statistics"][kind][id].AsDouble();
    if (value != 0) return value;
  }
  return 0;
}

/// `starts` is what its goals count from.
bool IsReached(const Value& definition, const Value::List& starts, const Value& save) {
  const Value::List& parameters = definition["goal_parameter"].Items();
  const Value::List& targets = definition["goal_value"].Items();
  for (std::size_t i = 0; i < std::min(parameters.size(), targets.size()); ++i) {
    double start = i < starts.size() ? starts[i].AsDouble() : 0;
    if (StatisticOf(save, parameters[i].AsText()) - start < targets[i].AsDouble()) return false;
  }
  return true;
}

/// The first part of a story that asks for something which the player hasn't got.
std::int64_t FirstPartAhead(Call& call, const Value& story, const Value& save) {
  const Value::List& quests = story["quests"].Items();
  const std::int64_t size = std::max<std::int64_t>(story["active_quests"].AsInt(), 1);
  auto isAhead = [&](const Value& id) {
    const Value& quest = call.gameData.Table("quests")[id.AsText()];
    const Value::List& contexts = quest["goal_context"].Items();
    return std::ranges::find(contexts, Value("GLOBAL")) != contexts.end() &&
           !IsReached(quest, {}, save);
  };
  return (std::ranges::find_if(quests, isAhead) - quests.begin()) / size;
}

/// What is finished in the old batch can still be claimed, and then its reward. The rest goes.
void EndOldBatch(Call& call, const Value& save, const std::string& city) {
  Value data = DynamicData(call), groups = data["questGroups"];
  std::set<std::string> gone;
  bool hasFinished = false;
  auto isFinished = [&](const std::string& id) {
    const Value& counted = save["quests"]["quests"][id];
    const std::string definition = data["quests"][id]["template_id"].AsText();
    return counted["captured"].AsBool() && IsReached(call.gameData.Table("quests")[definition],
                                                     counted["goalStartAmount"].Items(), save);
  };
  for (const char* id : {kUniqueGroup, kReusableGroup}) {
    Value group = groups[id];
    Value::List finished;
    for (const Value& quest : group["quests"].Items()) {
      if (isFinished(quest.AsText())) {
        finished.push_back(quest);
      } else {
        gone.insert(quest.AsText());
      }
    }
    hasFinished = hasFinished || !finished.empty();
    group.Set("quests", std::move(finished));
    groups.Set(id, std::move(group));
  }
  if (!gone.empty() && !hasFinished) {  // else its reward can be claimed
    for (const Value& reward : groups[kRewardGroup]["quests"].Items()) gone.insert(reward.AsText());
    groups.Set(kRewardGroup, EmptyGroupOf(call, city, kRewardGroup));
  }
  for (const char* id : kGroups) {
    Value group = groups[id];
    group.Set("template_id", GroupOf(call, city, id)["id"]);
    groups.Set(id, std::move(group));
  }
  data.Set("questGroups", std::move(groups));
  RemoveQuests(data, gone);
  StoreDynamicData(call, data);
}

Value BeginStories(Call& call, const Value& save, const std::string& city) {
  Value stories, batches = Value::Object();
  if (call.database.FindData(call.playerId, kOldBatches).AsInt() > 0) {
    for (const auto& [id, group] : call.gameData.Table("questGroups").Members()) {
      if (!id.starts_with(kUniqueGroup)) continue;
      batches.Set(group["city"].AsText(), FirstPartAhead(call, group, save));
    }
    EndOldBatch(call, save, city);
  }
  stories.Set("city", city);
  stories.Set("batches", std::move(batches));
  stories.Set("waiting", Value::Object());
  return stories;
}

// The batch

void RemoveBatch(Call& call, const Value& batch) {
  std::set<std::string> ids;
  for (const auto& [id, quest] : batch["quests"].Members()) ids.insert(id);
  Value data = DynamicData(call);
  RemoveQuests(data, ids);
  StoreDynamicData(call, data);
}

/// Its groups and quests, without those that the game data no longer have.
Value OpenBatch(Call& call) {
  Value data = DynamicData(call), batch;
  for (const char* id : kGroups) {
    Value group = data["questGroups"][id];
    if (group.IsNone()) continue;
    Value::List quests = group["quests"].Items();
    std::erase_if(quests, [&](const Value& quest) {
      const Value& record = data["quests"][quest.AsText()];
      return call.gameData.Table("quests")[record["template_id"].AsText()].IsNone();
    });
    for (const Value& quest : quests) {
      SetRecord(batch, "quests", quest.AsText(), data["quests"][quest.AsText()]);
    }
    group.Set("quests", std::move(quests));
    SetRecord(batch, "questGroups", id, std::move(group));
  }
  return batch;
}

/// Groups that it lacks are empty.
void BringBatch(Call& call, const std::string& city, Value batch) {
  for (const char* id : kGroups) {
    if (!batch["questGroups"][id].IsNone()) continue;
    SetRecord(batch, "questGroups", id, EmptyGroupOf(call, city, id));
  }
  ChangeDynamicData(call, batch);
}

/// Puts the open batch aside, and brings the one that was left in the city.
void ExchangeBatches(Call& call, Value& stories, const std::string& city) {
  Value waiting = stories["waiting"], left = OpenBatch(call), found = waiting[city];
  RemoveBatch(call, left);
  waiting.Set(stories["city"].AsText(), std::move(left));
  waiting.Set(city, Value());
  stories.Set("waiting", std::move(waiting));
  stories.Set("city", city);
  BringBatch(call, city, std::move(found));
}

/// The city of an event is empty again with each run, so its story begins anew, with its prizes.
/// Who had done all quests of the last batch can still claim what it brings.
void BeginRun(Call& call, Value& stories, const std::string& city, const std::string& run) {
  const std::string last = stories["runs"][city].AsText();
  SetRecord(stories, "runs", city, run);
  if (last.empty() || last == run) return;
  SetRecord(stories, "begins", city, stories["batches"][city].AsInt());
  const Value left = OpenBatch(call), groups = left["questGroups"];
  auto isDone = [&](const char* id) { return groups[id]["quests"].Items().empty(); };
  if (isDone(kUniqueGroup) && isDone(kReusableGroup)) return;
  RemoveBatch(call, left);
  BringBatch(call, city, {});
}

}  // namespace

Value NewQuestGroup(const Value& definition) {
  Value group;
  group.Set("id", definition["id"]);
  group.Set("template_id", definition["id"]);
  group.Set("start_date", definition["start_date"].AsInt());
  group.Set("end_date", definition["end_date"].AsInt());
  group.Set("quests", Value::List());
  group.Set("internal_counter", 0);
  return group;
}

void HandOutQuest(Call& call, const std::string& groupId, const std::string& questId,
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

void BringQuestsOfCity(Call& call) {
  Value save = SaveOf(call), stories = call.database.FindData(call.playerId, kStories);
  const std::string city = CityOf(call, save), run = RunOf(call, save, city);
  const bool isSameCity = city == stories["city"].AsText();
  if (isSameCity && (run.empty() || stories["runs"][city].AsText() == run)) return;
  if (stories.IsNone()) {
    stories = BeginStories(call, save, city);
  } else if (!isSameCity) {
    ExchangeBatches(call, stories, city);
  }
  if (!run.empty()) BeginRun(call, stories, city, run);
  call.database.StoreData(call.playerId, kStories, stories);
}

Value TakeWaitingQuest(Call& call, const std::string& groupId, const std::string& questId,
                       const std::function<bool(const Value& quest)>& canGo) {
  Value stories = call.database.FindData(call.playerId, kStories);
  const Value waiting = stories["waiting"];
  for (const auto& [city, left] : waiting.Members()) {
    Value batch = left, group = left["questGroups"][groupId];
    Value::List quests = group["quests"].Items();
    const Value& quest = left["quests"][questId];
    if (std::erase(quests, Value(questId)) == 0 || !canGo(quest)) continue;
    group.Set("quests", std::move(quests));
    SetRecord(batch, "questGroups", groupId, std::move(group));
    SetRecord(stories, "waiting", city, std::move(batch));
    call.database.StoreData(call.playerId, kStories, stories);
    return quest;
  }
  return {};
}

Value NextBatch(Call& call, const BatchSize& size) {
  BringQuestsOfCity(call);
  // One whose reply was lost comes again: no part of a story may be left out.
  Value open = OpenBatch(call);
  if (!open["quests"].Members().empty()) return open;

  Value stories = call.database.FindData(call.playerId, kStories), batches = stories["batches"];
  const std::string city = stories["city"].AsText();
  const std::int64_t batch = batches[city].AsInt();
  batches.Set(city, batch + 1);
  stories.Set("batches", std::move(batches));
  call.database.StoreData(call.playerId, kStories, stories);

  auto questsOf = [&](const char* group) -> const Value::List& {
    return GroupOf(call, city, group)["quests"].Items();
  };
  const auto part = batch - stories["begins"][city].AsInt(), told = part * size.unique;
  const auto length = static_cast<std::int64_t>(questsOf(kUniqueGroup).size());
  const auto parts = std::clamp<std::int64_t>(length - told, 0, size.unique);
  const auto everyday = size.everyday + size.unique - parts;
  const auto prizes = static_cast<std::int64_t>(questsOf(kRewardGroup).size());
  Value changes;
  auto draw = [&](const char* group, std::int64_t first, std::int64_t amount) {
    const Value::List& quests = questsOf(group);
    const auto count = static_cast<std::int64_t>(quests.size());
    SetRecord(changes, "questGroups", group, EmptyGroupOf(call, city, group));
    for (std::int64_t i = first; i < first + std::min(amount, count); ++i) {
      std::string id = quests[static_cast<std::size_t>(i % count)].AsText();
      HandOutQuest(call, group, id + "_" + std::to_string(batch + 1), id, changes);
    }
  };
  draw(kUniqueGroup, told, parts);
  draw(kReusableGroup, batch * everyday, everyday);
  draw(kRewardGroup, std::min(part, prizes - 1), 1);  // in the end always the last
  return changes;
}

}  // namespace ambervine::server
