/*
 * Shows two inventories as slots and turns drags into calls of the item system. The menu refills
 * its slots every frame from the player's data, so a drop doesn't change the widgets itself: it
 * asks ItemSystem, and a later refill shows the result. A dragged item finds its slot, and a
 * clicked one its menu, by searching its parents.
 */
#include "sample/items/inventory_menu.h"

#include <algorithm>
#include <numeric>

#include "engine/view/input.h"
#include "generic/items/item_system.h"
#include "kernel/data/game_dynamic_model.h"

namespace ambervine::sample {

using generic::Inventory, generic::Item;

void InventoryItemWidget::Fill(std::shared_ptr<Item> shown) {
  item = std::move(shown);
  // A null item stands for an empty slot: the widget is hidden and keeps its old icon and label
  // until the next item.
  SetShown(item != nullptr);
  if (!item) return;
  icon.Wear("Item" + item->TemplateId());
  quantityLabel.text = std::to_string(item->Quantity());
}

void InventoryItemWidget::OnPointerDrag(const Pointer& pointer) {
  isLifted = true;
  _group.blocksPointers = false;  // what lies below it is where it will be dropped
  offset = pointer.position - pointer.start;
}

void InventoryItemWidget::ResetPosition() {
  isLifted = false;
  // Undoes what the drag switched off; otherwise the item would go on letting pointers through and
  // couldn't be picked up again.
  _group.blocksPointers = true;
  offset = {0, 0};
}

void InventoryItemWidget::OnPointerClick(const Pointer&) {
  auto menu = Object().GetInParents<InventoryMenu>();
  if (menu && item) menu->itemInfoWidget.Fill(*item);
}

void InventorySlotWidget::Fill(int position, const std::shared_ptr<Inventory>& itsInventory) {
  _inventory = itsInventory;
  _slotId = position;
  itemWidget.Fill(_inventory->GetItemBySlotPosition(position));
}

bool InventorySlotWidget::OnPointerDrop(const Pointer&, SceneObject& dragged) {
  auto moved = dragged.Get<InventoryItemWidget>();
  // There is nothing to move when something else was dragged or the item has come back to its own
  // slot.
  if (!moved || !moved->item || moved->item == itemWidget.item) return false;
  // An item that isn't valid here still answers true: the drop is taken, but nothing moves.
  if (!_inventory->IsValidSlot(_slotId, *moved->item)) return true;
  auto from = dragged.GetInParents<InventorySlotWidget>();
  _itemSystem->MoveOrSwap(from->_inventory->GetId(), from->_slotId, _inventory->GetId(), _slotId);
  return true;
}

// Needs a filled slot, as it reads the item's quantity. RemoveItemSlotWidget checks that there is
// an item before it calls this.
void InventorySlotWidget::RemoveItem() {
  _itemSystem->Remove(_inventory->GetId(), _slotId, itemWidget.item->Quantity());
}

bool RemoveItemSlotWidget::OnPointerDrop(const Pointer&, SceneObject& dragged) {
  auto removed = dragged.Get<InventoryItemWidget>();
  if (!removed || !removed->item) return false;
  dragged.GetInParents<InventorySlotWidget>()->RemoveItem();
  return true;
}

void ItemInfoWidget::Fill(const Item& item) {
  nameLabel.text = item.GetId();
  typeLabel.text = item.Type.Name();
  categoriesLabel.text.clear();
  for (const generic::ItemCategory& category : item.Categories) {
    if (!categoriesLabel.text.empty()) categoriesLabel.text += ", ";
    categoriesLabel.text += category.Name();
  }
  descriptionLabel.text = item.DescriptionKey();
  SetShown(true);
}

void ItemInfoWidget::OnUpdate() {
  if (std::ranges::any_of(_input->Pointers(), &Pointer::wasPressed)) SetShown(false);
}

void InventoryMenu::InitializeInternal() {
  itemInfoWidget.SetShown(false);
}

/// Every frame: the server's answers change the slots, too.
void InventoryMenu::OnUpdate() {
  if (!IsInitialized()) return;
  Refresh(inventoryWidget, "PLAYERBASE");
  Refresh(equipmentWidget, "EQUIPMENT");
}

void InventoryMenu::Refresh(Slots& slots, const std::string& templateId) {
  std::shared_ptr<Inventory> inventory;
  for (const auto& [id, record] : _gameDynamicModel->inventories) {
    // The loop goes on after a match, so of several records with this template the last one
    // counts.
    if (record->templateId == templateId) inventory = _inventoryWarehouse->Find(id);
  }
  // A size of 3 gives the positions 0, 1 and 2. Without an inventory there are no positions, so no
  // slot is filled from a null one.
  std::vector<int> positions(inventory ? static_cast<std::size_t>(inventory->Size()) : 0);
  std::iota(positions.begin(), positions.end(), 0);
  slots.Fill(positions, inventory);
}

}  // namespace ambervine::sample
