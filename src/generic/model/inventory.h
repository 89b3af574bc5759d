#pragma once

#include "engine/container/inject.h"
#include "generic/model/item.h"
#include "kernel/data/data_warehouse.h"

namespace ambervine::kernel {
class GameDynamicModel;
}

namespace ambervine::generic {

/// Numbered slots, each for items of one category, each holding one item or none. An inventory
/// holds the ids of its items; they stand in the items' registry. The container makes it:
/// `Factory<Inventory>`.
class Inventory final
    : public TemplateModel<kernel::InventoryStaticModel, kernel::InventoryDynamicModel> {
 public:
  using ItemRef = std::shared_ptr<Item>;

  Inventory(std::shared_ptr<kernel::InventoryStaticModel> itsTemplate,
            std::shared_ptr<kernel::InventoryDynamicModel> data);

  std::vector<ItemCategory> CategoriesAllowed;  // by position, up to the size at the highest level

  /// Whether the items act on the stats of the character who has the inventory.
  bool IsOwnerAffected() const { return Template().affect_owner; }
  int Level() const { return Data().level; }
  int Size() const { return AtLevel(Template().size, Level()); }
  int UpgradeCost() const { return AtLevel(Template().upgrade_cost, Level()); }

  // Looking. Null, or -1 for a position, when there is none.
  ItemRef GetItemBySlotPosition(int position) const;
  ItemRef GetItemById(const std::string& itemId) const;
  /// One with a quantity above 0, if there is one.
  ItemRef GetitemByTemplate(const std::string& templateId) const;
  std::vector<ItemRef> GetItems() const;
  bool Contains(const std::string& itemId) const { return GetSlotPostion(itemId) >= 0; }
  int GetSlotPostion(const std::string& itemId) const;
  /// Of the item, or of another of its template. Registers an item that has neither.
  int GetSlotPostion(const ItemRef& item);

  /// Whether the item's category fits, and nothing else lies there.
  bool IsValidSlot(int position, const Item& item) const;
  /// The lowest valid one, also beyond the size at this level; -1 when there is none.
  int FindFreeValidSlotForItem(const Item& item) const;
  bool CanStoreItem(const Item& item) const { return FindFreeValidSlotForItem(item) >= 0; }

  // Both answer whether the item was taken. What is here of the same template takes over its
  // quantity; else its id goes into a slot.
  bool AddItem(const Item& item);
  bool AddItemAtSlot(int position, const Item& item);

  /// An empty id clears the slot.
  void SetOrRemoveSlot(int position, const std::string& itemId) {
    Data().SetOrRemoveSlot(position, itemId);
  }
  /// Clears the slot and forgets its item altogether.
  void RemoveSlot(int position);
  // These only clear the slot.
  void Remove(const Item& item);
  void Remove(const kernel::Slot& slot) { Data().RemoveSlot(slot.position); }

 private:
  Inject<kernel::IWarehouse<Item>> _items;
  Inject<kernel::GameDynamicModel> _playerData;
};

}  // namespace ambervine::generic
