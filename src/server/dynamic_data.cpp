/*
 * Keeps a player's records as one object of tables, each holding records by id, stored in the
 * database under a single key. A change reads the whole object, edits that copy and writes it all
 * back, so a copy read earlier must not be stored after another change. Changes travel as a
 * partial object of the same shape, which is merged here and can go into the reply as it is.
 */
#include "server/dynamic_data.h"

#include "engine/records/json.h"
#include "server/database.h"
#include "server/game_data.h"
#include "server/routes.h"

namespace ambervine::server {

static constexpr const char* kDynamicData = "dynamicData";

Value DynamicData(Call& call) {
  Value data = call.database.FindData(call.playerId, kDynamicData);
  return data.IsObject() ? data : Value::Object();
}

void SetRecord(Value& data, const std::string& table, const std::string& id, Value record) {
  // A missing table reads as None, and Set makes an object of it, so the first record creates its
  // table.
  Value records = data[table];
  records.Set(id, std::move(record));
  data.Set(table, std::move(records));
}

void RemoveRecord(Call& call, const std::string& table, const std::string& id) {
  Value data = DynamicData(call), kept = Value::Object();
  for (const auto& [otherId, record] : data[table].Members()) {
    if (otherId != id) kept.Set(otherId, record);
  }
  data.Set(table, std::move(kept));
  StoreDynamicData(call, data);
}

void ChangeDynamicData(Call& call, const Value& changes) {
  if (changes.Members().empty()) return;
  Value data = DynamicData(call);
  for (const auto& [table, records] : changes.Members()) {
    Value all = data[table];
    // Merges by id and replaces a record whole: stored {"a": 1, "b": 2} with the change {"b": 3}
    // becomes {"a": 1, "b": 3}.
    for (const auto& [id, record] : records.Members()) all.Set(id, record);
    data.Set(table, std::move(all));
  }
  StoreDynamicData(call, data);
}

void ProvideStartRecords(Call& call) {
  const Value& start = call.gameData.ServerTable("start");
  if (!start.IsObject() || !DynamicData(call).Members().empty()) return;
  std::string records = ToJson(start);
  constexpr std::string_view player = "{player}";
  // Replacing in the JSON text reaches names as well as values, and also parts of longer strings.
  for (std::size_t at = 0; (at = records.find(player, at)) != std::string::npos;) {
    records.replace(at, player.size(), call.playerId);
  }
  StoreDynamicData(call, FromJson<Value>(records));
}

Value OkWithChanges(Call& call, Value changes) {
  ChangeDynamicData(call, changes);
  Value reply = OkWithPlayer(call);
  reply.Set("dynamicData", std::move(changes));
  return reply;
}

void StoreDynamicData(Call& call, const Value& data) {
  call.database.StoreData(call.playerId, kDynamicData, data);
}

}  // namespace ambervine::server
