/*
 * Shows a sad cook who tells that gems are lacking, and leads on to the gems in the shop. Show
 * fills the texts before it opens the popup, and the button closes it again.
 */
#include "ui/sales/not_enough_gems.h"

#include "engine/texts/texts.h"
#include "ui/other_screens.h"

namespace ambervine::ui {

NotEnoughGemsPopup::NotEnoughGemsPopup() {
  _givesWay = true;
  Wear("NoGems");
  _showHeader = _showHeaderEnergy = _showHeaderWater = _showHeaderWarehouse = true;
  PortraitLook cook;
  cook.hair = "long";
  cook.hairColor = {0.72f, 0.32f, 0.14f, 1};
  cook.hat = "chef";
  cook.face = "sad";
  cook.clothes = {1, 1, 1, 1};
  speaker.Set(cook);
}

void NotEnoughGemsPopup::Fill() {
  title.text = _texts->Get("UI_NOT_ENOUGH_GEMS", "UI");
  text.text = _texts->Get("UI_WHERE_GEMS", "UI");
  shop.Set("gem", _texts->Get("UI_SHOW_ME", "UI"));
}

void NotEnoughGemsPopupController::Show() {
  menu->Fill();
  ShowMenu();
}

void NotEnoughGemsPopupController::SubscribeToEventsInternal() {
  // The shop is opened from the hiding Tween's callback, not beside it, so this popup's closing
  // comes first and the shop's opening follows.
  Listen(menu->shop,
         [this] { HideMenu().Call([this] { _shop->ShowMenu(eShopCategoryType::GEMS); }); });
}

}  // namespace ambervine::ui
