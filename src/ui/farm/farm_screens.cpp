/*
 * Registers the farm's services in the container and its three menus in the UI system, some of
 * them under the interfaces that other code asks for.
 */
#include "engine/container/container.h"
#include "ui/families.h"
#include "ui/farm/choose_crop_menu.h"
#include "ui/farm/crops_menu.h"
#include "ui/farm/no_crop_menu.h"
#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

void InstallFarmScreens(Container& services, AmbervineUISystem& system) {
  services.Single<ChooseCropUIService>();
  services.Single<CropsUIService>();
  services.Single<ManualToolsUIService>();
  services.Single<CropReplaceConfirmService, production::ICropReplaceConfirmService>();
  services.Listener<UICropsEventsListener, production::IUICropsEventsListener>();
  system.AddMenu<CropsMenuController>("CropsMenu");
  // Also known by its interface, through which `CropsMenuController` opens it.
  system.AddMenu<ChooseCropMenuController, IChooseCropMenu>("ChooseCropMenu");
  system.AddMenu<NoCropMenuController>("NoCropMenu");
}

}  // namespace ambervine::ui
