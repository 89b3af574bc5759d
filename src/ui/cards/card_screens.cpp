/*
 * Registers the one service that the card controllers take their models from, and the controllers
 * of the collection, the popup and the chest with their menu names.
 */
#include "engine/container/container.h"
#include "ui/cards/cards_menu.h"
#include "ui/cards/chest_opening.h"
#include "ui/cards/ui_gachas_service.h"
#include "ui/families.h"
#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

void InstallCardScreens(Container& services, AmbervineUISystem& system) {
  services.Single<UIGachasService>();
  system.AddMenu<GachaCollectionMenuController>("GachaCollectionMenu");
  system.AddMenu<GachaItemInfoPopupController>("GachaItemInfoPopup");
  system.AddMenu<GachaOpenMenuController>("GachaOpenMenu");
}

}  // namespace ambervine::ui
