/*
 * Moves, removes, improves and crafts items by changing the shared item and inventory records in
 * place. Slots refer to items by id, looked up in `items`, and inventory templates decide which
 * slots exist and what they are for. Each operation makes its checks before the first change, so a
 * refusal leaves everything as it was. Improve and Craft share FindMaterials, which gathers what
 * to take but takes nothing itself.
 */
#include "rules/items/belongings.h"

#include <algorithm>

#include "core/text/string_extensions.h"
#include "engine/texts/reading.h"
#include "kernel/server/error_codes.h"
#include "rules/numbers.h"

namespace ambervine::rules {

using kernel::ErrorCodes;
using kernel::InventoryDynamicModel;
using kernel::InventoryStaticModel;
using kernel::ItemDynamicModel;
using kernel::ItemStaticModel;

// Null for an unknown id and for an entry without a record. The table keeps its ownership, so the
// pointer must not be used once the entry is erased.
template <class T>
static T* RecordOf(const Belongings::Records<T>& records, const std::string& id) {
  const std::shared_ptr<T>* found = records.Find(id);
  return found ? found->get() : nullptr;
}

/// A category as it is compared: data may write it in small letters and with white space around it.
static std::string KindIn(const std::string& category) {
  return core::StringExtensions::ToUpper(std::string(Trimmed(category)));
}

/// The category of items that a slot is for; empty when there is no such slot.
static std::string GroupOfSlot(const InventoryStaticModel& type, int position) {
  int count = type.size.empty() ? 0 : type.size.back();
  if (position < 0 || position >= count) return {};
  // Slots beyond the list of groups share its last entry: with the groups "WEAPON" and "ALL" and 5
  // slots, slots 1 to 4 are "ALL".
  return KindIn(EntryAt(type.slot_groups, NearestIndex(type.slot_groups, position)));
}

ItemDynamicModel* Belongings::ItemAt(const InventoryDynamicModel& inventory, int position) const {
  return RecordOf(items, inventory.GetSlotByPosition(position).itemId);
}

// Prefers the first stack that has something left. If all are used up it answers the last of them,
// so that the caller can tell too few from none at all.
ItemDynamicModel* Belongings::FindOfType(const InventoryDynamicModel& inventory,
                                         const std::string& templateId) const {
  ItemDynamicModel* last = nullptr;
  for (const kernel::Slot& slot : inventory.slots) {
    ItemDynamicModel* item = RecordOf(items, slot.itemId);
    if (!item || item->templateId != templateId) continue;
    last = item;
    if (item->quantity >= 1) break;
  }
  return last;
}

bool Belongings::HasSlot(const InventoryDynamicModel& inventory, int position) const {
  const InventoryStaticModel* type = RecordOf(inventoryTypes, inventory.templateId);
  return type && !GroupOfSlot(*type, position).empty();
}

int Belongings::FreeSlot(const InventoryDynamicModel& inventory,
                         const ItemStaticModel& type) const {
  const InventoryStaticModel* slots = RecordOf(inventoryTypes, inventory.templateId);
  // The walk ends at the first position without a group, which is also how it stops after the last
  // slot.
  for (int position = 0; slots; ++position) {
    std::string group = GroupOfSlot(*slots, position);
    if (group.empty()) break;
    bool fits = group == "ALL" || std::ranges::count(type.categories, group, KindIn) > 0;
    if (fits && !ItemAt(inventory, position)) return position;
  }
  return -1;
}

int Belongings::Exchange(const std::string& fromId, int position, const std::string& toId,
                         int target) {
  InventoryDynamicModel* from = RecordOf(inventories, fromId);
  InventoryDynamicModel* to = RecordOf(inventories, toId);
  if (!from || !to) return ErrorCodes::InventoryInvalidInstanceId;
  const ItemDynamicModel* item = ItemAt(*from, position);
  if (!item || !HasSlot(*to, target)) return ErrorCodes::InventoryInvalidSlot;
  if (item->quantity < 1) return ErrorCodes::ItemsNoQuantity;
  // Both items are looked up before the first write, as the two inventories may be the same one.
  const ItemDynamicModel* other = ItemAt(*to, target);
  from->SetOrRemoveSlot(position, other ? other->id : "");
  to->SetOrRemoveSlot(target, item->id);
  return ErrorCodes::ItemsNone;
}

int Belongings::Remove(const std::string& inventoryId, int position, int quantity) {
  InventoryDynamicModel* inventory = RecordOf(inventories, inventoryId);
  if (!inventory) return ErrorCodes::InventoryInvalidInstanceId;
  ItemDynamicModel* item = ItemAt(*inventory, position);
  if (!item) return ErrorCodes::InventoryInvalidSlot;
  // A quantity below 1 is refused, as a negative one would raise the stock.
  if (quantity < 1 || item->quantity < quantity) return ErrorCodes::ItemsNoQuantity;
  item->quantity -= quantity;
  if (item->quantity == 0) {
    inventory->RemoveSlot(position);
    // The id is copied, because the original is part of the record that the erase may destroy.
    items.erase(std::string(item->id));
  }
  return ErrorCodes::ItemsNone;
}

// Recipes

int Belongings::FindMaterials(const ItemStaticModel& type, const InventoryDynamicModel& inventory,
                              int times, std::vector<Portion>& found) const {
  const std::vector<std::string>& materials = type.crafting_materials;
  // A first material that contains "none", in whatever case, marks a type without a recipe.
  if (materials.empty() ||
      core::StringExtensions::ToLower(materials.front()).find("none") != std::string::npos) {
    return ErrorCodes::ItemsInvalidOperation;
  }
  for (std::size_t i = 0; i < materials.size(); ++i) {
    ItemDynamicModel* item = FindOfType(inventory, materials[i]);
    if (!item) return ErrorCodes::ItemsSourceItemNotFound;
    // Materials that lead to the same stack are added up: 2 and 3 of one kind, crafted 2 times,
    // need 10 from it. Stacks aren't combined, so 3 and 4 don't cover 5.
    auto portion = std::ranges::find(found, item, &Portion::item);
    if (portion == found.end()) portion = found.insert(portion, {item, 0});
    portion->amount += std::int64_t{EntryAt(type.crafting_amount, static_cast<int>(i))} * times;
    if (item->quantity < portion->amount) return ErrorCodes::ItemsCraftingInsufficientItems;
  }
  return ErrorCodes::ItemsNone;
}

int Belongings::Improve(const std::string& itemId, const std::string& inventoryId) {
  ItemDynamicModel* item = RecordOf(items, itemId);
  const ItemStaticModel* type = item ? RecordOf(itemTypes, item->templateId) : nullptr;
  if (!type) return ErrorCodes::ItemsInvalidInstanceId;
  const InventoryDynamicModel* inventory = RecordOf(inventories, inventoryId);
  if (!inventory) return ErrorCodes::InventoryInvalidInstanceId;
  std::vector<Portion> materials;
  int code = FindMaterials(*type, *inventory, 1, materials);
  if (code != ErrorCodes::ItemsNone) return code;
  // FindMaterials has compared each amount with its stack, so no quantity falls below 0 here.
  for (const Portion& material : materials) material.item->quantity -= Limited(material.amount);
  ++item->level;
  return code;
}

int Belongings::Craft(const std::string& itemId, const std::string& templateId,
                      const std::string& inventoryId, int times,
                      const std::function<std::string()>& make) {
  const ItemStaticModel* type = RecordOf(itemTypes, templateId);
  if (!type) return ErrorCodes::ItemsInvalidInstanceId;
  InventoryDynamicModel* inventory = RecordOf(inventories, inventoryId);
  if (!inventory) return ErrorCodes::InventoryInvalidInstanceId;
  if (times < 1) return ErrorCodes::ItemsNoQuantity;
  std::vector<Portion> materials;
  int code = FindMaterials(*type, *inventory, times, materials);
  if (code != ErrorCodes::ItemsNone) return code;

  // The slots are worked out on a copy without the stacks that this craft empties. The result may
  // thus take one of their places, and a full inventory is refused before anything has changed.
  InventoryDynamicModel after = *inventory;
  for (const Portion& material : materials) {
    if (material.amount != material.item->quantity) continue;
    after.RemoveSlot(after.GetSlotByItemId(material.item->id).position);
  }
  bool isNew = !RecordOf(items, itemId);
  bool liesSomewhere = !isNew && std::ranges::any_of(inventories, [&](const auto& entry) {
    // The copy stands in for this inventory, since an item that is used up as its own material no
    // longer lies there.
    const InventoryDynamicModel* held =
        entry.second.get() == inventory ? &after : entry.second.get();
    return held && held->GetSlotByItemId(itemId).position >= 0;
  });
  int position = liesSomewhere ? -1 : FreeSlot(after, *type);
  if (!liesSomewhere && position < 0) return ErrorCodes::InventoryFull;

  // Nothing is refused from here on. Emptied materials lose their slots but keep their records in
  // `items`, with a quantity of 0.
  for (const Portion& material : materials) material.item->quantity -= Limited(material.amount);
  inventory->slots = std::move(after.slots);
  // `make` is called only after all the checks, so a refused craft creates no item.
  if (!liesSomewhere) inventory->SetSlot(position, isNew ? make() : itemId);
  return code;
}

}  // namespace ambervine::rules
