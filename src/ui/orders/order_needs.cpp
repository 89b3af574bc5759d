/*
 * Lists what the orders need beside what is in stock, and opens a bubble with details over a tile
 * that is pressed. The controller keeps its own list of items and merges fresh numbers into it, so
 * that tiles hold their places while the menu is open. The bubble has its own controller, and its
 * closing sets off another refresh.
 */
#include "ui/orders/order_needs.h"

#include <algorithm>

#include "core/formatting/number_formatting.h"
#include "engine/texts/texts.h"

namespace ambervine::ui {

void NeededTile::Fill(const NeededItemModel& model) {
  // Comes first, because SetSelected at the end reads it to choose the state.
  _item = model;
  icon.picture = model.icon;
  stock.text = core::IntExtensions::ToDotSeparated(model.stock, "N0");
  stock.state = model.IsEnough() ? State::Done : State::None;
  need.text = "/ " + std::to_string(model.need);
  SetSelected(false);
}

void NeededTile::SetSelected(bool isSelected) {
  // A tile that is no longer selected goes back to showing whether there is enough.
  state = isSelected ? State::Selected : _item.IsEnough() ? State::Done : State::None;
}

OrderNeeds::OrderNeeds() {
  _ignoreHeader = true;
}

void OrderNeeds::Fill(eOrderIngredientsPopupType type, const std::vector<NeededItemModel>& models) {
  bool isOfProducts = type == eOrderIngredientsPopupType::PRODUCTS;
  std::string key = isOfProducts ? "UI_ORDERS_PRODUCTS" : "UI_ORDERS_INGREDIENTS";
  head.Set(isOfProducts ? "dish_nigiri_sake" : "basket", _texts->Get(key, "UI"),
           _texts->Get(key + "_DESCRIPTION", "UI"));
  items.Fill(models);
}

NeededItem::NeededItem() {
  Object().GetElementGroup()->blocksPointers = true;         // it has a button
  tile.Object().Add<ElementGroup>().isInteractable = false;  // which isn't the tile
}

void NeededItem::Fill(const NeededItemModel& model) {
  tile.Fill(model);
  name.text = model.name;
  note.text = model.hasNoRoom ? _texts->Get("UI_FULL_WAREHOUSE", "UI") : "";
  go.Set("", _texts->Get("UI_GO", "UI"));
}

// What they do

Tween NeededMenuController::ShowMenu(const NeededItemModel& item, const Widget* over) {
  menu->item.Fill(item);
  menu->PutOver(over);
  return AmbervineMenuController::ShowMenu();
}

void NeededMenuController::SubscribeToEventsInternal() {
  // The item is read when the button is pressed, so one subscription serves whatever the bubble
  // shows by then.
  Listen(menu->item.go, [this] { _orders->NavigateToZone(menu->item.tile.Item().itemId); });
}

void OrderNeedsController::InitializeInternal() {
  menu->items.onMade = [this](NeededTile& tile) {
    // Holds the tile rather than its item, since a refresh can put another item into the same
    // tile.
    Listen(tile, [this, &tile] {
      _item->ShowMenu(tile.Item(), &tile);
      tile.SetSelected(true);
    });
  };
  Listen(_item->menu->onClosing, [this] { Refresh(); });
}

Tween OrderNeedsController::Show(eOrderIngredientsPopupType type) {
  _type = type;
  _items.clear();
  Refresh();
  return ShowMenu();
}

void OrderNeedsController::Refresh() {
  NeededItem& open = _item->menu->item;
  const std::string openId = _item->menu->IsThere() ? open.tile.Item().itemId : "";
  // A need that is still 0 after the merge marks an item that nobody orders any more. From rice 9
  // and salmon 5, new needs of salmon 3 and avocado 2 leave salmon 3 and avocado 2; rice goes,
  // unless its bubble is open.
  for (NeededItemModel& item : _items) item.need = 0;
  for (NeededItemModel& item : _type == eOrderIngredientsPopupType::PRODUCTS
                                   ? _orders->GetAllProductsNeeded()
                                   : _orders->GetAllIngredientsNeeded()) {
    auto known = std::ranges::find(_items, item.itemId, &NeededItemModel::itemId);
    (known == _items.end() ? _items.emplace_back() : *known) = std::move(item);
  }
  std::erase_if(_items, [&](const auto& item) { return item.need == 0 && item.itemId != openId; });
  menu->Fill(_type, _items);
  // Filling the tiles has cleared the selection, so the open item is marked again and its bubble
  // gets the new numbers.
  for (int i = 0; i < menu->items.Count(); ++i) {
    NeededTile& tile = menu->items[i];
    if (tile.Item().itemId != openId) continue;
    open.Fill(tile.Item());
    tile.SetSelected(true);
  }
}

}  // namespace ambervine::ui
