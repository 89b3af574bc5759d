/*
 * Keeps one record of amounts for each player. Reading fills in the initial amount wherever that
 * record has no number, without storing it. Adding and spending read the record this way, change
 * one amount and store the whole record again, so an initial amount becomes part of it with the
 * first change.
 */
#include "server/resources.h"

#include <algorithm>
#include <limits>

#include "kernel/data/record_table_fields.h"
#include "rules/numbers.h"
#include "server/database.h"
#include "server/game_data.h"
#include "server/routes.h"

namespace ambervine::server {

static constexpr const char* kResources = "resources";

Value Resources(Call& call) {
  Value amounts = call.database.FindData(call.playerId, kResources);
  if (!amounts.IsObject()) amounts = Value::Object();
  for (const Value::Member& resource : call.gameData.Table("resources").Members()) {
    // A stored 0 is a number and stays; only what was never stored gets the initial amount.
    if (!amounts[resource.name].IsNumber()) {
      amounts.Set(resource.name, resource.value["initial"].AsInt());
    }
  }
  return amounts;
}

void AddResource(Call& call, const std::string& id, std::int64_t amount) {
  constexpr std::int64_t most = std::numeric_limits<int>::max();  // that a client reads
  Value amounts = Resources(call);
  // Limiting the amount first keeps the sum from overflowing: with 2147483000 held, adding 1000
  // stores 2147483647. There is no lower limit, so a negative amount needs its balance checked
  // before, as SpendResource does.
  amounts.Set(id, std::min(amounts[id].AsInt() + std::min(amount, most), most));
  call.database.StoreData(call.playerId, kResources, amounts);
}

void GiveResource(Call& call, const std::string& id, std::int64_t amount) {
  const Value& resource = call.gameData.Table("resources")[id];
  // A premium resource is kept by the server even if it is primary too.
  bool isOfTheGame = resource["is_primary"].AsBool() && !resource["premium"].AsBool();
  if (!resource.IsNone() && !isOfTheGame && amount > 0) AddResource(call, id, amount);
}

bool SpendResource(Call& call, const std::string& id, std::int64_t amount) {
  // A negative amount would turn the taking into a gift.
  if (amount < 0 || Resources(call)[id].AsInt() < amount) return false;
  AddResource(call, id, -amount);
  return true;
}

std::string PremiumResource(const Call& call) {
  for (const Value::Member& resource : call.gameData.Table("resources").Members()) {
    if (resource.value["premium"].AsBool()) return resource.name;
  }
  return {};
}

rules::ResourcesWarehouse ResourcesForRules(Call& call) {
  kernel::RecordTable<kernel::ResourceStaticModel> definitions;
  FillFromValue(call.gameData.Table("resources"), definitions);
  rules::ResourcesWarehouse store;
  store.InitWithArray(definitions);
  Value amounts = Resources(call);
  for (const auto& [id, amount] : amounts.Members()) {
    store.Set(id, rules::Limited(amount.AsInt()));
  }
  return store;
}

void StoreResources(Call& call, const rules::ResourcesWarehouse& changed) {
  Value amounts = Resources(call), stored = Value::Object();
  // The names come from what the player holds; the warehouse only supplies the amounts.
  for (const Value::Member& held : amounts.Members()) stored.Set(held.name, changed.Get(held.name));
  call.database.StoreData(call.playerId, kResources, stored);
}

}  // namespace ambervine::server
