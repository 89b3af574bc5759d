/*
 * Keeps count of units per item id and of who holds them. Adding raises an item's total. Taking
 * and returning leave the total alone and only put an owner into that item's set or erase it, so
 * the available amount follows from the two. Failed takes and returns are logged and answered with
 * false, while the calls that go over the whole table pass silently over items the owner doesn't
 * hold.
 */
#include "production/inventory/item_inventory_system.h"

#include "engine/base/log.h"

namespace ambervine::production {

void ItemInventorySystem::AddItem(const std::string& itemId, int amount) {
  // A new id starts from a total of 0, and this is where ids enter the table.
  _items[itemId].totalAmount += amount;
}

bool ItemInventorySystem::TakeOne(const std::string& itemId, const std::string& ownerId) {
  Item* item = _items.Find(itemId);
  if (!item || item->AvailableAmount() <= 0) {
    Log::Error("#INVENTORY# could not take one item with id = " + itemId +
               (item ? ", it is not available" : ", its not in the inventory"));
    return false;
  }
  // A set keeps an owner once, so a repeated take while units remain succeeds without lowering the
  // available amount.
  item->owners.insert(ownerId);
  return true;
}

int ItemInventorySystem::GetAvailableItemCount(const std::string& itemId) const {
  const Item* item = _items.Find(itemId);
  return item ? item->AvailableAmount() : 0;
}

int ItemInventorySystem::GetTotalItemCount(const std::string& itemId) const {
  const Item* item = _items.Find(itemId);
  return item ? item->totalAmount : 0;
}

bool ItemInventorySystem::ReturnToInventory(const std::string& itemId, const std::string& ownerId) {
  Item* item = _items.Find(itemId);
  if (!item) {
    Log::Error("#INVENTORY# could not return item with id = " + itemId +
               " to inventory because it is not in the inventory");
    return false;
  }
  if (item->owners.erase(ownerId) == 0) {
    Log::Error("#INVENTORY# could not return item with id = " + itemId + " and owner = " + ownerId);
    return false;
  }
  return true;
}

void ItemInventorySystem::ReturnAllToInventory(const std::string& ownerId) {
  for (auto& [id, item] : _items) item.owners.erase(ownerId);
}

void ItemInventorySystem::TransferItems(const std::string& previousOwnerId,
                                        const std::string& newOwnerId) {
  for (auto& [id, item] : _items) {
    // If the new owner already holds this item, the two holdings merge. With a total of 3 held by
    // A and B, 1 is available; after a transfer from A to B only B holds one, and 2 are.
    if (item.owners.erase(previousOwnerId)) item.owners.insert(newOwnerId);
  }
}

}  // namespace ambervine::production
