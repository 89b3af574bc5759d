#include "engine/container/container.h"
#include "ui/families.h"
#include "ui/other_screens.h"
#include "ui/shop/shop_ui_models.h"
#include "ui/shop/shop_ui_service.h"

namespace ambervine::ui {

void InstallShopScreens(Container& services, AmbervineUISystem&) {
  services.Defaults<IShopMenu, IShopUIModelsService, IShopUIService>();
}

}  // namespace ambervine::ui
