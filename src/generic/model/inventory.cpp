/*
 * Keeps items in slots by id: the record says which id lies where, and the registry turns ids into
 * items. An id that isn't registered therefore reads as no item. Adding checks the slot, then
 * either raises the quantity of a held item of the same template or writes the new id, without
 * registering that item.
 */
#include "generic/model/inventory.h"

#include <algorithm>

#include "kernel/data/game_dynamic_model.h"

namespace ambervine::generic {

Inventory::Inventory(std::shared_ptr<kernel::InventoryStaticModel> itsTemplate,
                     std::shared_ptr<kernel::InventoryDynamicModel> data)
    : TemplateModel(std::move(itsTemplate), std::move(data)) {
  // Positions past the last group take the last one: two groups and a final size of 4 give the
  // first to position 0 and the second to 1, 2 and 3. Without groups no slot is valid.
  auto groups = EnumBaseType::Parse<ItemCategory>(Template().slot_groups);
  int largest = Template().size.empty() ? 0 : Template().size.back();
  for (int position = 0; position < largest && !groups.empty(); ++position) {
    CategoriesAllowed.push_back(
        groups[std::min(static_cast<std::size_t>(position), groups.size() - 1)]);
  }
}

// Looking

Inventory::ItemRef Inventory::GetItemBySlotPosition(int position) const {
  return _items->Find(Data().GetSlotByPosition(position).itemId);
}

Inventory::ItemRef Inventory::GetItemById(const std::string& itemId) const {
  return Contains(itemId) ? _items->Find(itemId) : nullptr;
}

// A stack with nothing left is only the fallback; among several of those the last one is returned.
Inventory::ItemRef Inventory::GetitemByTemplate(const std::string& templateId) const {
  ItemRef last;
  for (const ItemRef& item : GetItems()) {
    if (item->TemplateId() != templateId) continue;
    last = item;
    if (item->Quantity() >= 1) break;
  }
  return last;
}

std::vector<Inventory::ItemRef> Inventory::GetItems() const {
  std::vector<ItemRef> items;
  for (const kernel::Slot& slot : Data().slots) {
    if (ItemRef item = _items->Find(slot.itemId)) items.push_back(std::move(item));
  }
  return items;
}

int Inventory::GetSlotPostion(const std::string& itemId) const {
  return Data().GetSlotByItemId(itemId).position;
}

int Inventory::GetSlotPostion(const ItemRef& item) {
  // Registering lets the id be resolved but gives the item no slot, so one that lies nowhere in
  // this inventory still answers -1.
  ItemRef held = GetitemByTemplate(item->TemplateId());
  if (!held) _items->Register(item->GetId(), item);
  return GetSlotPostion((held ? held : item)->GetId());
}

bool Inventory::IsValidSlot(int position, const Item& item) const {
  if (position < 0 || position >= static_cast<int>(CategoriesAllowed.size())) return false;
  const ItemCategory& allowed = CategoriesAllowed[static_cast<std::size_t>(position)];
  bool fits =
      allowed == ItemCategory::ALL ||
      std::find(item.Categories.begin(), item.Categories.end(), allowed) != item.Categories.end();
  ItemRef held = GetItemBySlotPosition(position);
  return fits && (!held || held->TemplateId() == item.TemplateId());
}

int Inventory::FindFreeValidSlotForItem(const Item& item) const {
  for (int position = 0; position < static_cast<int>(CategoriesAllowed.size()); ++position) {
    if (IsValidSlot(position, item)) return position;
  }
  return -1;
}

// Changing

bool Inventory::AddItem(const Item& item) {
  return AddItemAtSlot(FindFreeValidSlotForItem(item), item);
}

bool Inventory::AddItemAtSlot(int position, const Item& item) {
  if (!IsValidSlot(position, item) || Contains(item.GetId())) return false;
  // The position only has to be valid: with the template held in slot 3 and slot 1 empty, the
  // quantity still goes to the item in slot 3. An incoming quantity of 0 counts as 1.
  if (ItemRef held = GetitemByTemplate(item.TemplateId())) {
    held->Data().quantity += std::max(item.Quantity(), 1);
  } else {
    Data().SetSlot(position, item.GetId());
  }
  return true;
}

void Inventory::RemoveSlot(int position) {
  // Read first, as the record no longer links the position to the id once the slot is cleared.
  std::string itemId = Data().GetSlotByPosition(position).itemId;
  Data().RemoveSlot(position);
  _items->Unregister(itemId);
  _playerData->items.erase(itemId);
}

void Inventory::Remove(const Item& item) {
  Data().RemoveSlot(GetSlotPostion(item.GetId()));
}

}  // namespace ambervine::generic
