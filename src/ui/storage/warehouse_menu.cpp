/*
 * Shows the goods of the warehouse by shelves and opens the sell menu for a clicked one. Refresh
 * fills the shelves on opening and after restocking, while the tick renews only the storage panel
 * and the restock button.
 */
#include "ui/storage/warehouse_menu.h"

#include "core/formatting/number_formatting.h"
#include "engine/texts/texts.h"
#include "ui/kit/hand.h"
#include "ui/storage/sell_menu.h"
#include "ui/zones/amounts/restock_door.h"

namespace ambervine::ui {

void GoodTile::Fill(const GoodModel& model) {
  _itemId = model.id;
  Object().SetName("Good_" + model.id);
  bool isInStock = model.amount > 0;
  state = isInStock ? State::None : State::Locked;
  icon.picture = model.icon;
  amount.text = core::IntExtensions::ToDotSeparated(model.amount, "N0");
  // An amount of 0 is still written for an unlocked good; the lock appears only when there is none
  // in stock and no unlocked recipe uses it.
  amount.SetShown(isInStock || model.isUnlocked);
  lock.SetShown(!isInStock && !model.isUnlocked);
}

void GoodsShelf::Fill(const ShelfModel& model) {
  name.text = model.name;
  name.Wear(model.group + "_TITLE");
  goods.Fill(model.goods);
  // Follows goods.Fill, which settles how many tiles there are to dress.
  for (int i = 0; i < goods.Count(); ++i) goods[i].Wear(model.group + "_GOOD");
}

void WarehouseMenu::FillGoods(const std::vector<ShelfModel>& models) {
  hint.text = ForHand(_texts->Get("UI_CLICK_TO_SELL", "UI"), *_input);
  shelves.Fill(models);
}

void WarehouseMenuController::InitializeInternal() {
  menu->shelves.onMade = [this](GoodsShelf& shelf) {
    // Has to be in place before the shelf's goods are filled, so that each tile gets its listener.
    shelf.goods.onMade = [this](GoodTile& tile) {
      Listen(tile, [this, &tile] { _sellMenu->Show(tile.ItemId()); });
    };
  };
}

Tween WarehouseMenuController::ShowMenu(const std::string& zoneId) {
  _zoneId = zoneId;
  _storage.Open(*menu, zoneId);
  menu->scroll.SetPosition(0);
  Refresh();
  return AmbervineMenuController::ShowMenu();
}

void WarehouseMenuController::SubscribeToEventsInternal() {
  _storage.SubscribeToEvents();
  Listen(menu->restock, [this] {
    _restock->Open(_zoneId);
    Refresh();
  });
}

/// A new level brings news for restocking, too.
void WarehouseMenuController::TickInternal(float) {
  _storage.Refresh();
  _restock->Fill(menu->restock, _zoneId);
}

void WarehouseMenuController::Refresh() {
  menu->FillGoods(_models->GetShelves());
  _restock->Fill(menu->restock, _zoneId);
}

}  // namespace ambervine::ui
