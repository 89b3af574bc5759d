/*
 * Registers the shop's services as single instances, then its controller as the menu "ShopMenu",
 * which other code reaches through IShopMenu.
 */
#include "engine/container/container.h"
#include "ui/families.h"
#include "ui/shop/shop_menu.h"
#include "ui/shop/shop_ui_service.h"
#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

void InstallShopScreens(Container& services, AmbervineUISystem& system) {
  services.Single<ShopUIModelsService, IShopUIModelsService>();
  services.Single<ShopUIService, IShopUIService>();
  services.Single<ShopShelves>();
  system.AddMenu<ShopMenuController, IShopMenu>("ShopMenu");
}

}  // namespace ambervine::ui
