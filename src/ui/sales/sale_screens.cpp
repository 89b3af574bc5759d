/*
 * Registers the sale services and menus with the container and the UI system.
 */
#include "engine/container/container.h"
#include "ui/families.h"
#include "ui/sales/chest_info.h"
#include "ui/sales/gems_question.h"
#include "ui/sales/no_ads_menu.h"
#include "ui/sales/not_enough_gems.h"
#include "ui/sales/sales_menu.h"
#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

void InstallSaleScreens(Container& services, AmbervineUISystem& system) {
  services.Single<SalesUIModelsService, ISalesUIModelsService>();
  services.Single<GemsQuestion, IGemsQuestion>();
  system.AddMenu<SalesMenuController, ISalesMenu>("SalesMenu");
  // Registered without an interface, as is the next one: whoever needs these two injects the
  // controller's class, as SalesMenuController does for the chest of a sale.
  system.AddMenu<ChestInfoPopupController>("ChestInfoPopup");
  system.AddMenu<SalesChestInfoPopupController>("SaleChestInfoPopup");
  // Callers know this popup and the adverts' menu by their ports alone, so they needn't include
  // the menus.
  system.AddMenu<NotEnoughGemsPopupController, INotEnoughGemsPopup>("NotEnoughGemsPopup");
  system.AddMenu<NoAdsSaleMenuController, INoAdsSaleMenu>("NoAdsSaleMenu");
}

}  // namespace ambervine::ui
