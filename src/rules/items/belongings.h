#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/table.h"
#include "kernel/data/records/player_records.h"

namespace ambervine::rules {

/// The items of a player and the inventories that they lie in: the very records that are given,
/// with their templates. The game and its server change them by the same operations.
///
/// Each operation answers `ItemsNone`, or the code of why it has changed nothing.
struct Belongings {
  template <class T>
  using Records = Table<std::string, std::shared_ptr<T>>;

  const Records<kernel::ItemStaticModel>& itemTypes;
  const Records<kernel::InventoryStaticModel>& inventoryTypes;
  Records<kernel::ItemDynamicModel>& items;
  Records<kernel::InventoryDynamicModel>& inventories;

  /// Puts an item into a slot, and what lies there into its old one. Any item may lie in any slot.
  int Exchange(const std::string& fromId, int position, const std::string& toId, int target);
  /// What is used up is forgotten, and its slot is free.
  int Remove(const std::string& inventoryId, int position, int quantity);
  /// Raises an item's level for the materials that it is made of. They keep their slots.
  int Improve(const std::string& itemId, const std::string& inventoryId);
  /// Uses up the materials for so many items. One that lies nowhere comes into the inventory;
  /// `make` makes it when there is none of that id, and answers its id. How many there are is up to
  /// the caller.
  int Craft(const std::string& itemId, const std::string& templateId,
            const std::string& inventoryId, int times, const std::function<std::string()>& make);

 private:
  struct Portion {
    kernel::ItemDynamicModel* item;
    std::int64_t amount;
  };
  kernel::ItemDynamicModel* ItemAt(const kernel::InventoryDynamicModel& inventory,
                                   int position) const;
  kernel::ItemDynamicModel* FindOfType(const kernel::InventoryDynamicModel& inventory,
                                       const std::string& templateId) const;
  bool HasSlot(const kernel::InventoryDynamicModel& inventory, int position) const;
  /// -1 when there is none.
  int FreeSlot(const kernel::InventoryDynamicModel& inventory,
               const kernel::ItemStaticModel& type) const;
  int FindMaterials(const kernel::ItemStaticModel& type,
                    const kernel::InventoryDynamicModel& inventory, int times,
                    std::vector<Portion>& found) const;
};

}  // namespace ambervine::rules
