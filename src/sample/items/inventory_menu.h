#pragma once

#include <memory>
#include <string>
#include <vector>

#include "generic/model/inventory.h"
#include "ui/kit/label.h"
#include "ui/kit/list.h"
#include "ui/menus/screen.h"

namespace ambervine {
class Input;
}
namespace ambervine::generic {
class ItemSystem;
}

namespace ambervine::sample {

/// An item that can be dragged to another slot. Wherever it is dropped, it goes back to its own: if
/// it was moved, the slots are filled anew.
class InventoryItemWidget final : public ui::Widget, public IPointerHandler {
 public:
  ui::Icon& icon = Add<ui::Icon>("icon");
  ui::Label& quantityLabel = Add<ui::Label>("quantityLabel");
  std::shared_ptr<generic::Item> item;

  void Fill(std::shared_ptr<generic::Item> shown);
  bool CatchesPointers() const override { return true; }
  void OnPointerDrag(const Pointer& pointer) override;
  void OnPointerUp(const Pointer&) override { ResetPosition(); }
  void OnPointerCancel(const Pointer&) override { ResetPosition(); }
  void OnPointerClick(const Pointer&) override;
  void OnDisable() override { ResetPosition(); }

 private:
  void ResetPosition();
  ElementGroup& _group = Object().Add<ElementGroup>();
};

/// A place of an inventory.
class InventorySlotWidget final : public ui::Widget, public IPointerHandler {
 public:
  InventoryItemWidget& itemWidget = Add<InventoryItemWidget>("itemWidget");

  void Fill(int position, const std::shared_ptr<generic::Inventory>& itsInventory);
  bool CatchesPointers() const override { return true; }
  bool OnPointerDrop(const Pointer& pointer, SceneObject& dragged) override;
  /// All of it.
  void RemoveItem();

 private:
  std::shared_ptr<generic::Inventory> _inventory;
  int _slotId = -1;
  Inject<generic::ItemSystem> _itemSystem;
};

/// What is dropped here is gone.
class RemoveItemSlotWidget final : public ui::Widget, public IPointerHandler {
 public:
  ui::Icon& icon = Add<ui::Icon>("icon");
  bool CatchesPointers() const override { return true; }
  bool OnPointerDrop(const Pointer& pointer, SceneObject& dragged) override;
};

/// What there is to know of an item, until the next press anywhere.
class ItemInfoWidget final : public ui::Widget {
 public:
  ui::Label& nameLabel = Add<ui::Label>("nameLabel");
  ui::Label& typeLabel = Add<ui::Label>("typeLabel");
  ui::Label& categoriesLabel = Add<ui::Label>("categoriesLabel");
  ui::Label& descriptionLabel = Add<ui::Label>("descriptionLabel");
  void Fill(const generic::Item& item);
  void OnUpdate() override;

 private:
  Inject<Input> _input;
};

/// What the player has, and what he wears.
class InventoryMenu final : public ui::Screen {
 public:
  using Slots = ui::List<InventorySlotWidget>;
  ui::Box& sheet = Add<ui::Box>("sheet");
  ui::Box& worn = sheet.Add<ui::Box>("worn");
  Slots& equipmentWidget = worn.Add<Slots>("equipmentWidget");
  RemoveItemSlotWidget& remove = worn.Add<RemoveItemSlotWidget>("remove");
  Slots& inventoryWidget = sheet.Add<Slots>("inventoryWidget");
  ItemInfoWidget& itemInfoWidget = Add<ItemInfoWidget>("itemInfoWidget");

  InventoryMenu() { order = 1; }  // over the town
  void OnUpdate() override;

 protected:
  void InitializeInternal() override;

 private:
  void Refresh(Slots& slots, const std::string& templateId);

  Inject<kernel::IWarehouse<generic::Inventory>> _inventoryWarehouse;
  Inject<kernel::GameDynamicModel> _gameDynamicModel;
};

}  // namespace ambervine::sample
