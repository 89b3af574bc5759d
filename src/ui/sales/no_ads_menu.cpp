/*
 * Shows the offer to play without adverts and sends its button to the shop service. The pack's
 * model is looked up at each opening and supplies the prices; the other words are fixed text keys.
 */
#include "ui/sales/no_ads_menu.h"

#include "engine/texts/texts.h"
#include "ui/shop/shop_ui_models.h"
#include "ui/shop/shop_ui_service.h"

namespace ambervine::ui {

NoAdsSaleMenu::NoAdsSaleMenu() {
  Wear("NoAdsMenu");
  _showHeader = _showHeaderEnergy = _showHeaderWater = _showHeaderWarehouse = true;
}

void NoAdsSaleMenu::Fill(const InAppUIModel& model) {
  title.text = _texts->Get("UI_NO_MORE_ADS", "UI");
  picture.picture = "🎬";
  name.text = _texts->Get("UI_REWARDS_AT_ONCE", "UI");
  text.text = _texts->Get("UI_NO_ADS_DESC", "UI");
  buy.SetInApp(model.price, model.originalPrice);
}

void NoAdsSaleMenuController::ShowMenu() {
  auto model = _models->GetInAppModel(IShopUIService::kNoAdsPack);
  // Without a model there is no price to show, so the menu stays closed.
  if (!model) return;
  menu->Fill(*model);
  AmbervineMenuController::ShowMenu();
}

void NoAdsSaleMenuController::SubscribeToEventsInternal() {
  Listen(menu->buy, [this] {
    // Hiding is left to the purchase's callback, so pressing the button doesn't close the menu by
    // itself.
    _shop->PurchaseInApp(IShopUIService::kNoAdsPack, "shop", [this] { HideMenu(); });
  });
}

}  // namespace ambervine::ui
