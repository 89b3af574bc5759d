/*
 * Lays the warehouse out as shelves of item tiles inside a scrolling sheet, and declares the
 * controller that fills it for a zone. The controller keeps the zone's id. Storage changes and
 * finished investigations both end in `Refresh`, whatever ids they bring. The widgets are
 * references set by member initializers, so they are created in the order of declaration.
 */
#pragma once

#include <string>

#include "ui/kit/scroll.h"
#include "ui/listeners/refresh_menus.h"
#include "ui/storage/storage_menu.h"
#include "ui/storage/storage_models.h"
#include "ui/system/ambervine_menu_controller.h"
#include "ui/system/zone_screen.h"

namespace ambervine {
class Input;
}

namespace ambervine::ui {

class RestockDoor;
class SellMenuController;

/// One item. Only what is in stock can be pressed.
class GoodTile final : public Button {
 public:
  Icon& icon = Add<Icon>("icon");
  Label& amount = Add<Label>("amount");
  Icon& lock = Add<Icon>("lock");
  GoodTile() { lock.picture = "lock"; }
  void Fill(const GoodModel& model);
  // In every state but `None` the tile lets pointers pass, which is what keeps an item without
  // stock from being pressed.
  bool CatchesPointers() const override { return state == State::None; }
  const std::string& ItemId() const { return _itemId; }

 private:
  std::string _itemId;
};

class GoodsShelf final : public Widget {
 public:
  Label& name = Add<Label>("name");
  List<GoodTile>& goods = Add<List<GoodTile>>("goods");
  void Fill(const ShelfModel& model);
};

class WarehouseMenu final : public StorageMenu {
 public:
  BadgeButton& restock = head.Add<BadgeButton>("restock");  // to the limits; see `RestockDoor`
  Label& hint = sheet.Add<Label>("hint");
  Scroll& scroll = sheet.Add<Scroll>("scroll");
  // Must stay below `scroll`: members are initialized in the order of declaration, and this one
  // calls `scroll.Add`.
  List<GoodsShelf>& shelves = scroll.Add<List<GoodsShelf>>("shelves");
  TextButton& close = AddCross(sheet);
  WarehouseMenu() { _isList = true; }
  void FillGoods(const std::vector<ShelfModel>& models);

 private:
  Inject<Input> _input;
};

// As it implements the two refresh interfaces itself, `AmbervineUISystem::TellOpen` can find it by
// a cast while its screen is in the stack.
class WarehouseMenuController final : public AmbervineMenuController<WarehouseMenu>,
                                      public IZoneScreen,
                                      public IStorageRefreshMenu,
                                      public IInvestigationsRefreshMenu {
 public:
  Tween ShowMenu(const std::string& zoneId) override;
  void OnZoneStorageUpdated(const std::string&, const std::string&) override { Refresh(); }
  void OnInvestigationFinished(const std::string&, const std::string&) override { Refresh(); }

 protected:
  void InitializeInternal() override;
  void SubscribeToEventsInternal() override;
  void UnSubscribeToEventsInternal() override { _storage.UnSubscribeToEvents(); }
  void TickInternal(float deltaTime) override;

 private:
  void Refresh();

  StoragePanelController _storage;
  std::string _zoneId;
  Inject<RestockDoor> _restock;
  Inject<SellMenuController> _sellMenu;
  Inject<StorageModelsService> _models;
};

}  // namespace ambervine::ui
