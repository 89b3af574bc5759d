/*
 * Registers the two services that the storage screens draw on as singles, and adds the three menu
 * controllers to the UI system, each under the name given here.
 */
#include "engine/container/container.h"
#include "ui/families.h"
#include "ui/storage/sell_menu.h"
#include "ui/storage/suppliers_menu.h"
#include "ui/storage/warehouse_menu.h"
#include "ui/storage/zone_capacity_service.h"
#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

void InstallStorageScreens(Container& services, AmbervineUISystem& system) {
  services.Single<ZoneCapacityService>();
  services.Single<StorageModelsService>();
  system.AddMenu<SuppliersMenuController>("SuppliersMenu");
  system.AddMenu<WarehouseMenuController>("WarehouseMenu");
  system.AddMenu<SellMenuController>("SellMenu");
}

}  // namespace ambervine::ui
