/*
 * Passes the requests of a purchase on to the popups and the chest menu, one controller for each.
 */
#include "ui/popups/purchase_screens.h"

#include "shell/screens/ui_ports.h"
#include "ui/cards/chest_opening.h"
#include "ui/popups/generic_popups.h"

namespace ambervine::ui {

void PurchaseScreens::ShowWaiting(Action onShown) {
  // The action hangs on the tween of the popup, so it runs after the showing and not at once.
  _waiting->ShowMenu().Call(std::move(onShown));
}

void PurchaseScreens::HideWaiting(Action onHidden) {
  _waiting->HideMenu().Call(std::move(onHidden));
}

void PurchaseScreens::ShowNotEnoughGems() {
  _notEnoughGems->Show();
}

void PurchaseScreens::ShowConnectionError(int errorCode) {
  _connectionError->SetDataAndShow(errorCode);
}

void PurchaseScreens::OpenChest(const liveops::Prizes& prizes, const std::string& sourceId) {
  _chests->ShowMenu(prizes, sourceId);
}

}  // namespace ambervine::ui
