/*
 * Lets the player choose how many of an item to sell. The controller keeps the item's id and the
 * chosen number; Refresh reads the good anew, fits the number to it and refills the menu, so the
 * buttons follow the stock. Selling closes the menu whether or not it succeeded.
 */
#include "ui/storage/sell_menu.h"

#include <algorithm>

#include "core/formatting/number_formatting.h"
#include "engine/base/log.h"
#include "engine/texts/texts.h"
#include "shell/sounds/game_sounds.h"
#include "ui/services/ui_currency_service.h"

namespace ambervine::ui {

SellMenu::SellMenu() {
  _showHeader = _showHeaderEnergy = _showHeaderWarehouse = true;
  less.repeats = more.repeats = true;
  sell.isMain = true;
  less.Set("", "−");
  more.Set("", "+");
}

void SellMenu::Fill(const GoodModel& good, int chosen, const std::string& coin) {
  picture.picture = good.icon;
  title.text = good.name;
  amount.text = core::IntExtensions::ToDotSeparated(chosen, "N0");
  // Of 17, choosing 1 disables less and choosing 17 disables more; with none left all three are
  // disabled.
  less.state = chosen > 1 ? State::None : State::Disabled;
  more.state = chosen < good.amount ? State::None : State::Disabled;
  sell.state = chosen > 0 ? State::None : State::Disabled;
  sell.Set(_texts->Get("UI_SELL", "UI"),
           {{coin, core::DoubleExtensions::ToDotSeparated(good.price * chosen, "N0")}});
}

Tween SellMenuController::Show(const std::string& itemId) {
  _itemId = itemId;
  // Whole numbers: 17 gives 8, and 1 gives 0, which Refresh raises to 1.
  _chosen = _models->GetGood(itemId).amount / 2;
  Refresh();
  return ShowMenu();
}

// Which zone changed doesn't matter, as the good is read again anyway.
void SellMenuController::OnZoneStorageUpdated(const std::string&, const std::string&) {
  Refresh();
}

void SellMenuController::SubscribeToEventsInternal() {
  Listen(menu->less, [this] { RemoveOne(); });
  Listen(menu->more, [this] { AddOne(); });
  Listen(menu->sell, [this] { Sell(); });
}

/// At least one is chosen, as long as there is any.
void SellMenuController::Refresh() {
  GoodModel good = _models->GetGood(_itemId);
  // The lower bound sinks to 0 with an empty stock, since clamp needs it no higher than the upper
  // one. With 8 chosen and 3 left, 3 remain chosen.
  _chosen = std::clamp(_chosen, std::min(1, good.amount), good.amount);
  menu->Fill(good, _chosen, _currencies->GetResourceIcon("MONEY"));
}

void SellMenuController::AddOne() {
  if (_chosen >= _models->GetGood(_itemId).amount) {
    return Log::Error("Trying to add quantity to sell when is not possible");
  }
  ++_chosen;
  Refresh();
}

void SellMenuController::RemoveOne() {
  if (_chosen < 2) return Log::Error("Trying to remove quantity to sell when is not possible");
  --_chosen;
  Refresh();
}

void SellMenuController::Sell() {
  bool isSold = _models->SellItem(_itemId, std::min(_chosen, _models->GetGood(_itemId).amount));
  if (isSold) _sounds->PlaySound(shell::eSound::WarehouseSellProduct);
  HideMenu();
}

}  // namespace ambervine::ui
