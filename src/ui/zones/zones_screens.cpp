#include "engine/container/container.h"
#include "ui/families.h"
#include "ui/system/ambervine_ui_system.h"
#include "ui/zones/build/build_menus.h"
#include "ui/zones/build/requirements_menu.h"
#include "ui/zones/generic_zone_menu.h"
#include "ui/zones/zone_menus.h"

namespace ambervine::ui {

void InstallZoneScreens(Container& services, AmbervineUISystem& system) {
  services.Single<ZoneMenus, IZoneMenus>();
  services.Single<ZonesUIModelService>();
  services.Single<ZoneAttributesUIModelsService>();
  services.Single<RequirementsUIModelService>();
  system.AddMenu<NotBuiltMenuController>("NotBuiltMenu");
  system.AddMenu<BuildMenuController>("BuildMenu");
  system.AddMenu<GenericZoneMenuController>("GenericZoneMenu");
  system.AddMenu<RequirementsMenuController>("RequirementsMenu");
}

}  // namespace ambervine::ui
