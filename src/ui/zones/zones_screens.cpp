/*
 * Registers the services of the zone screens in the container and their menus in the UI system,
 * then ties the build entry of the main menu to them. The two functions given to the main menu
 * look their services up when they are called, so they answer with the state of that moment.
 */
#include "engine/container/container.h"
#include "ui/families.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/system/ambervine_ui_system.h"
#include "ui/zones/build/build_finished_popup.h"
#include "ui/zones/build/build_menus.h"
#include "ui/zones/build/no_builders.h"
#include "ui/zones/build/requirements_menu.h"
#include "ui/zones/menu/improvements_menu.h"
#include "ui/zones/menu/parent_zone_menu.h"
#include "ui/zones/menu/plot_menu.h"
#include "ui/zones/menu/zone_menu_controller.h"
#include "ui/zones/models/improvements_ui_model_service.h"
#include "ui/zones/zone_menus.h"

namespace ambervine::ui {

void InstallZoneScreens(Container& services, AmbervineUISystem& system) {
  services.Single<ZoneMenus, IZoneMenus>();
  services.Single<ZonesUIModelService>();
  services.Single<ZoneAttributesUIModelsService>();
  services.Single<RequirementsUIModelService>();
  services.Single<ImprovementsUIModelService>();
  system.AddMenu<NotBuiltMenuController>("NotBuiltMenu");
  system.AddMenu<BuildMenuController>("BuildMenu");
  system.AddMenu<ZoneMenuController>("ZoneMenu");
  system.AddMenu<ImprovementsMenuController>("ImprovementsMenu");
  system.AddMenu<PlotMenuController>("PlotMenu");
  system.AddMenu<ParentZoneMenuController>("ParentZoneMenu");
  system.AddMenu<ZoneBuildingFinishedPopupController>("BuildFinished");
  system.AddMenu<RequirementsMenuController>("RequirementsMenu");
  system.AddMenu<NotEnoughBuildersPopupController, INotEnoughBuildersPopup>("NoBuilders");
  // The main menu has to exist before this function is called.
  AmbervineMainMenu& hud = *system.MainMenu();
  // The container is held by reference, here and in the opener, so it must live as long as the
  // main menu may call them.
  hud.SetBadge("build", [&services] {
    return services.Get<ZonesUIModelService>().ThereAreZonesReadyToUpgrade() ? -1 : 0;
  });
  hud.SetOpener("build", [&services] {
    std::string zone = services.Get<ZonesUIModelService>().FindZoneReadyToUpgrade();
    // The zone is looked up afresh, and may no longer be ready since the badge was last asked for;
    // then nothing opens.
    if (!zone.empty()) services.Get<BuildMenuController>().ShowMenu(zone);
  });
}

}  // namespace ambervine::ui
