/*
 * Registers the two services that build product models as single instances, and adds both popups
 * to the UI system, each controller under the interface by which others open it.
 */
#include "engine/container/container.h"
#include "ui/families.h"
#include "ui/system/ambervine_ui_system.h"
#include "ui/zones/products/new_product.h"
#include "ui/zones/products/product_menu.h"
#include "ui/zones/products/station_products_service.h"

namespace ambervine::ui {

void InstallProductScreens(Container& services, AmbervineUISystem& system) {
  services.Single<StationProductsService>();
  services.Single<ProductInfoService>();
  system.AddMenu<ProductMenuController, IProductInfoPopup>("ProductMenu");
  system.AddMenu<NewProductController, INewProductPopup>("NewProduct");
}

}  // namespace ambervine::ui
