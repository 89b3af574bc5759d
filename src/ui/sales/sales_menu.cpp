/*
 * Shows one sale with its contents, time and price, and tells the caller when the player is done.
 * ShowMenu stores the sale's id and the action, and Refresh turns the id into a card through the
 * sales service and the shelves; each tick does so again. A purchase hides the menu, and hiding
 * runs the action by way of Complete.
 */
#include "ui/sales/sales_menu.h"

#include <utility>

#include "core/text/string_extensions.h"
#include "engine/base/log.h"
#include "engine/texts/texts.h"
#include "ui/sales/chest_info.h"
#include "ui/shop/shop_shelves.h"
#include "ui/shop/shop_ui_service.h"
#include "ui/staff/rarity_looks.h"
#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

void CardCount::Fill(const Model& model) {
  ShowRarity(rarity, model.rarity, *_texts);
  sure.text = "x" + std::to_string(model.amount);
}

SalesMenu::SalesMenu() {
  _showHeader = _showHeaderWater = _showHeaderEnergy = _showHeaderWarehouse = true;
  dots.tile = {112, 112};
  dots.speed = {0, 0.1f};
}

void SalesMenu::Fill(const SaleCardModel& model) {
  const InAppUIModel& pack = model.pack;
  bool hasCards = pack.cardsAmount > 0;
  title.text = pack.title;
  picture.picture = model.picture;
  picture.SetShown(!hasCards);
  chest.Set(economy::eCardRarity::LEGENDARY);
  chest.SetShown(hasCards);
  loot.Fill(model.loot);
  std::vector<CardCount::Model> sure;
  // The index is the rarity, so the amounts must be in the order of eCardRarity. Zeros are left
  // out: {2, 0, 0, 0} gives one row. Without cards the loop doesn't run, and the list is hidden.
  for (std::size_t i = 0; hasCards && i < pack.guaranteedAmount.size(); ++i) {
    if (pack.guaranteedAmount[i] == 0) continue;
    sure.push_back({static_cast<economy::eCardRarity>(i), pack.guaranteedAmount[i]});
  }
  rarities.Fill(sure);
  rarities.SetShown(!sure.empty());
  time.text = core::StringExtensions::Fill(_texts->Get("UI_EXPIRES_IN", "UI"), model.time);
  buy.SetInApp(pack.price, pack.originalPrice);
  off.SetShown(pack.discount > 0);
  // 0.3 gives -30 and the smaller percent sign. With no discount a text is set too, but the label
  // is hidden.
  off.text = "-" + GetPercentageFormatted(pack.discount);
  info.Set("", "i");
  info.SetShown(hasCards);
}

// What it does

void SalesMenuController::InitializeInternal() {
  Listen(menu->onHide, [this](auto&) { Complete(); });
}

void SalesMenuController::Complete() {
  // Emptied before the call, so that an action runs once, even if it opens this menu again or
  // hides it.
  if (auto onDone = std::exchange(_onDone, nullptr)) onDone();
}

void SalesMenuController::ShowMenu(const std::string& saleId, std::function<void()> onDone) {
  // Has to come before _onDone is overwritten, or the earlier caller would wait for ever.
  Complete();  // whoever has shown another one
  _saleId = saleId;
  _onDone = std::move(onDone);
  if (!Refresh()) {
    Log::Error("#SALES# could not get sale with id = " + saleId);
    // The menu never opened, so no onHide will follow; the caller is released here.
    return Complete();
  }
  AmbervineMenuController::ShowMenu();
}

bool SalesMenuController::Refresh() {
  auto sale = _sales->TryGetSale(_saleId);
  auto card = sale ? _shelves->GetCard(*sale) : std::nullopt;
  if (card) menu->Fill(*card);
  return card.has_value();
}

void SalesMenuController::TickInternal(float) {
  // The answer is ignored: when the sale is gone, the menu stays open with its last contents.
  Refresh();
}

void SalesMenuController::SubscribeToEventsInternal() {
  Listen(menu->buy, [this] { Buy(); });
  Listen(menu->info, [this] {
    if (auto sale = _sales->TryGetSale(_saleId)) {
      // The popup wants the pack's id, not the sale's. Its button leads to the same Buy, which
      // goes by _saleId.
      _chestInfo->ShowMenu(sale->inAppId, [this] { Buy(); });
    }
  });
}

void SalesMenuController::Buy() {
  _shop->PurchaseSale(_saleId, "shop", [this] { HideMenu(); });
}

}  // namespace ambervine::ui
