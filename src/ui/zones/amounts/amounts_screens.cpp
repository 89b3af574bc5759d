/*
 * Registers the amount models, the restock door and both menu controllers; the door's injected
 * IAutorestockMenu is the interface that RestockMenuController is added under.
 */
#include "engine/container/container.h"
#include "ui/families.h"
#include "ui/system/ambervine_ui_system.h"
#include "ui/zones/amounts/amount_menu_controllers.h"
#include "ui/zones/amounts/restock_door.h"

namespace ambervine::ui {

void InstallAmountScreens(Container& services, AmbervineUISystem& system) {
  services.Single<AmountModelsService>();
  services.Single<RestockDoor>();
  system.AddMenu<RestockMenuController, IAutorestockMenu>("RestockMenu");
  system.AddMenu<ProductionMenuController, IProductionMenu>("ProductionMenu");
}

}  // namespace ambervine::ui
