/*
 * Moves, removes, improves and crafts items, and evolves characters. The item routes go through
 * Operate: it reads the stored tables into typed records, lets the rules work on them, and stores
 * only the difference, or nothing when the rules answer an error code. The routes differ in the
 * operation that they hand over. EvolveCharacter doesn't use Operate but works on the dynamic data
 * itself, and gathers its changes until everything needed is known to be there.
 */
#include <functional>
#include <stdexcept>

#include "kernel/data/record_table_fields.h"
#include "rules/items/belongings.h"
#include "rules/numbers.h"
#include "server/dynamic_data.h"
#include "server/game_data.h"
#include "server/resources.h"
#include "server/routes.h"

namespace ambervine::server {

namespace {

using rules::Belongings;

// Turns rows of plain values into the typed records that the rules work on.
template <class T>
kernel::RecordTable<T> ReadTable(const Value& rows) {
  kernel::RecordTable<T> table;
  FillFromValue(rows, table);
  return table;
}

/// Adds the records that have changed to `changes`, and removes those that are gone.
template <class T>
void KeepChanges(Call& call, const std::string& name, const Value& before,
                 const kernel::RecordTable<T>& after, Value& changes) {
  // A record that is new has nothing to equal in `before`, so it counts as changed too. Unchanged
  // ones are left out, which keeps the reply to what the client has to update.
  for (const auto& [id, record] : after) {
    Value now = ToValue(*record);
    if (now != before[id]) SetRecord(changes, name, id, std::move(now));
  }
  for (const auto& [id, record] : before.Members()) {
    // A removal goes through the call at once and not into `changes`, so this may run only when
    // the operation has succeeded.
    if (!after.Get(id)) RemoveRecord(call, name, id);
  }
}

/// Lets the rules do something with what the player has, and keeps what has come of it.
Value Operate(Call& call, const std::function<int(Belongings&)>& operation) {
  auto itemTypes = ReadTable<kernel::ItemStaticModel>(call.gameData.Table("items"));
  auto inventoryTypes = ReadTable<kernel::InventoryStaticModel>(call.gameData.Table("inventories"));
  Value data = DynamicData(call);
  auto items = ReadTable<kernel::ItemDynamicModel>(data["items"]);
  auto inventories = ReadTable<kernel::InventoryDynamicModel>(data["inventories"]);
  // Taken from the typed tables and not from `data`, so that both sides of the later comparison
  // have gone through ToValue. Otherwise a mere difference in form would count as a change.
  Value itemsBefore = ToValue(items), inventoriesBefore = ToValue(inventories);

  // KeepChanges reads `items` and `inventories` after the operation, so what the rules do has to
  // land in these two tables.
  Belongings belongings{itemTypes, inventoryTypes, items, inventories};
  int code = operation(belongings);
  // What the rules did before they failed is dropped with the local tables, as nothing has been
  // stored yet. An operation that touches more than the belongings has to do so last.
  if (code != ErrorCodes::ItemsNone) return Refuse(code);
  Value changes = Value::Object();
  KeepChanges(call, "items", itemsBefore, items, changes);
  KeepChanges(call, "inventories", inventoriesBefore, inventories, changes);
  return OkWithChanges(call, std::move(changes));
}

std::string TextOf(const Call& call, const char* parameter) {
  return call.data[parameter].AsText();
}

/// -1 when there is none: no slot, and too little of anything.
int NumberOf(const Call& call, const char* parameter) {
  return rules::ReadWhole(TextOf(call, parameter)).value_or(-1);
}

// Move and Swap differ only in which parameter names the target: for Swap it is the source
// inventory itself, so both slots lie in one.
Value Exchange(Call& call, const char* targetInventory) {
  return Operate(call, [&](Belongings& belongings) {
    return belongings.Exchange(TextOf(call, "dynamicInventoryId"), NumberOf(call, "sourceSlotId"),
                               TextOf(call, targetInventory), NumberOf(call, "targetSlotId"));
  });
}

Value Move(Call& call) {
  return Exchange(call, "targetInventoryId");
}

Value Swap(Call& call) {
  return Exchange(call, "dynamicInventoryId");
}

Value Remove(Call& call) {
  return Operate(call, [&](Belongings& belongings) {
    std::string id = TextOf(call, "dynamicInventoryId");
    const auto* inventory = belongings.inventories.Find(id);
    // The client names the item, but the rules want its slot. An unknown inventory gives -1, and
    // the rules decide on the code to answer.
    int position =
        inventory ? (*inventory)->GetSlotByItemId(TextOf(call, "dynamicItemId")).position : -1;
    return belongings.Remove(id, position, NumberOf(call, "quantity"));
  });
}

/// Nobody says where the materials lie: in the first inventory that has them all.
Value ImproveItem(Call& call) {
  return Operate(call, [&](Belongings& belongings) {
    // Stays the answer when the player has no inventory at all; otherwise a failure answers the
    // code of the last one tried. The loop counts on a failed Improve leaving the belongings as
    // they were, since the next try goes on with them.
    int code = ErrorCodes::InventoryInvalidInstanceId;
    for (const auto& [id, inventory] : belongings.inventories) {
      code = belongings.Improve(TextOf(call, "Id"), id);
      if (code == ErrorCodes::ItemsNone) break;
    }
    return code;
  });
}

/// The cost is for each; what is there already becomes more.
Value CraftItem(Call& call) {
  std::string id = TextOf(call, "dynamic_id"), templateId = TextOf(call, "item");
  int times = rules::Limited(call.data["quantity"].AsInt());
  const Value& type = call.gameData.Table("items")[templateId];
  std::string currency = type["crafting_currency"].AsText();
  // Reckoned in 64 bits: a cost of 50 and a quantity of 3 make 150.
  std::int64_t cost = type["crafting_cost"].AsInt() * times;
  Value reply = Operate(call, [&](Belongings& belongings) {
    const auto* held = belongings.items.Find(id);
    // The client chooses the id. It may be new, or that of an item of the same template, but never
    // that of another kind of item.
    if (id.empty() || (held && (*held)->templateId != templateId)) {
      return ErrorCodes::ItemsInvalidInstanceId;
    }
    if (Resources(call)[currency].AsInt() < cost) {
      return ErrorCodes::ItemsCraftingNotEnoughResources;
    }
    // The last argument makes the item under the client's id. After a success, `belongings.items`
    // must hold that id, from before or through this function, because the quantity is changed
    // there.
    int code = belongings.Craft(id, templateId, TextOf(call, "craft_inventory"), times, [&] {
      auto made = std::make_shared<kernel::ItemDynamicModel>();
      made->id = id;
      made->templateId = templateId;
      belongings.items[id] = std::move(made);
      return id;
    });
    if (code != ErrorCodes::ItemsNone) return code;
    int& quantity = belongings.items[id]->quantity;
    // The sum is made in 64 bits and then limited, so that a large stack can't overflow: 3 and 2
    // more make 5.
    quantity = rules::Limited(std::int64_t{quantity} + times);
    // Comes last, when no refusal can follow, because Operate can't take it back. The resources
    // were compared with this same cost above.
    SpendResource(call, currency, cost);
    return code;
  });
  reply.Set("model", reply["player"]);  // where these requests look for it
  return reply;
}

/// A character becomes the one that its type names, for items and resources.
Value EvolveCharacter(Call& call) {
  std::string id = TextOf(call, "id");
  Value data = DynamicData(call), character = data["characters"][id];
  const Value& type = call.gameData.Table("characters")[character["templateId"].AsText()];
  std::string target = type["evolution_target"].AsText();
  if (call.gameData.Table("characters")[target].IsNone()) return Refuse(ErrorCodes::BadParameters);
  Value changes = Value::Object();
  // Pairs two parallel lists up to the end of the shorter one and stops at the first pair that
  // `use` turns down. Empty lists succeed, so such an evolution needs nothing of that sort.
  auto forEach = [&](const char* names, const char* amounts, const auto& use) {
    const Value::List &named = type[names].Items(), &needed = type[amounts].Items();
    for (std::size_t i = 0; i < std::min(named.size(), needed.size()); ++i) {
      if (!use(named[i].AsText(), needed[i].AsInt())) return false;
    }
    return true;
  };
  bool hasItems =
      forEach("evolution_items", "evolution_quantity", [&](const auto& item, auto need) {
        for (const auto& [itemId, record] : data["items"].Members()) {
          // One record has to hold the whole need: with 5 needed, records of 3 and 4 don't do. A
          // record that is used up stays, with quantity 0.
          if (record["templateId"].AsText() != item || record["quantity"].AsInt() < need) continue;
          Value left = record;
          left.Set("quantity", record["quantity"].AsInt() - need);
          SetRecord(changes, "items", itemId, std::move(left));
          return true;
        }
        return false;
      });
  if (!hasItems) return Refuse(ErrorCodes::ItemsCraftingInsufficientItems);
  auto hold = [&](const auto& resource, auto need) {
    return Resources(call)[resource].AsInt() >= need;
  };
  auto spend = [&](const auto& resource, auto need) { return SpendResource(call, resource, need); };
  // Two passes, first only looking and then spending, so that a refusal for the second resource
  // doesn't leave the first one spent.
  if (!forEach("evolution_resources", "evolution_amounts", hold)) {
    return Refuse(ErrorCodes::ItemsCraftingNotEnoughResources);
  }
  // The first pass looks at each need alone: with 100 held, two needs of 60 of the same resource
  // both pass there, and the second spending fails here.
  if (!forEach("evolution_resources", "evolution_amounts", spend)) {
    throw std::runtime_error("A resource is needed twice, and there is too little of it");
  }
  // Only the template changes; the id and the other members of the record stay.
  character.Set("templateId", target);
  SetRecord(changes, "characters", id, std::move(character));
  Value reply = OkWithChanges(call, std::move(changes));
  reply.Set("id", id);
  return reply;
}

}  // namespace

const AddRoutes itemRoutes{{"CharacterService/EvolveCharacter", EvolveCharacter},
                           {"InventoryService/Move", Move},
                           {"InventoryService/Swap", Swap},
                           {"InventoryService/Remove", Remove},
                           {"ItemService/ImproveItem", ImproveItem},
                           {"Item/Craft", CraftItem}};

}  // namespace ambervine::server
