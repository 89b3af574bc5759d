#include "ui/ui_installer.h"

#include "ui/effects/resource_effects_service.h"
#include "ui/hud/ambervine_header.h"
#include "ui/input/filtered_input_module.h"
#include "ui/listeners/hud_listeners.h"
#include "ui/listeners/select_listener.h"
#include "ui/navigation/navigation_service.h"
#include "ui/news/news_service.h"
#include "ui/news/notifications_service.h"
#include "ui/popups/generic_popups.h"
#include "ui/services/ui_camera_service.h"
#include "ui/services/ui_currency_service.h"
#include "ui/services/ui_features.h"
#include "ui/services/ui_warehouse_service.h"
#include "ui/settings/settings_menu_controller.h"
#include "ui/system/ambervine_ui_system.h"
#include "ui/system/ui_shortcuts.h"
#include "ui/welcome/welcome_menu.h"
#include "ui/zones/build/build_menus.h"
#include "ui/zones/build/requirements_menu.h"
#include "ui/zones/generic_zone_menu.h"
#include "ui/zones/zone_menus.h"

namespace ambervine::ui {

namespace {

/// One line for every screen of the game.
void AddMenus(AmbervineUISystem& system) {
  system.AddMenu<WelcomeMenuController, IWelcomeMenu>("WelcomeMenu");
  system.AddMenu<SettingsMenuController>("SettingsMenu");
  system.AddMenu<OneButtonGenericPopupController>("OneButtonGenericPopup");
  system.AddMenu<TwoButtonsGenericPopupController>("TwoButtonsGenericPopup");
  system.AddMenu<WaitingResponsePopupController>("WaitingResponsePopup");
  system.AddMenu<ConnectionErrorPopupController>("ConnectionErrorPopup");
  system.AddMenu<NotBuiltMenuController>("NotBuiltMenu");
  system.AddMenu<BuildMenuController>("BuildMenu");
  system.AddMenu<GenericZoneMenuController>("GenericZoneMenu");
  system.AddMenu<RequirementsMenuController>("RequirementsMenu");
}

}  // namespace

void BuildInterface(Scene& scene) {
  Container& services = scene.Services();
  services.Instance<FilteredInputModule, IFilteredInputModule>(
      scene.Create("Input").Add<FilteredInputModule>());
  services.Single<AmbervineSelectServiceEventsListener, world::ISelectServiceEventsListener>();
  services.Listener<UICurrencyEventsListener, economy::IUICurrencyEventsListener>();
  services.Single<ZoneMenus, IZoneMenus>();
  services
      .Single<UIStorageEventsListener, UIStorageEventsListener, zones::IUIStorageEventsListener>();
  services.Listener<UIStorageEventsListener, production::IWaterEventsListener>();
  services.Single<UIHideableByFeatureService>();
  services.Single<UICurrencyService>();
  services.Single<UICameraService>();
  services.Single<UIWarehouseService>();
  services.Single<NavigationService>();
  services.Single<ZonesUIModelService>();
  services.Single<ZoneAttributesUIModelsService>();
  services.Single<RequirementsUIModelService>();
  services.Single<NewsService, NewsService, INewsService>();
  services.Role<NewsService, core::IGameService>("news");
  services.Role<NewsService, core::ISavePart>("news");
  services.Single<NotificationsService, NotificationsService, INotificationsService>();

  auto& system = AmbervineUISystem::AddTo(scene);
  auto& effects = ResourceEffectsService::AddTo(scene);
  services.Instance<ResourceEffectsService, economy::IResourceEffectsService>(effects);
  services.Role<ResourceEffectsService, core::IGameService>("resourceEffects");
  system.Header()->AddTargetsTo(effects);
  AddMenus(system);
  system.Object().Add<UIShortcuts>();
}

}  // namespace ambervine::ui
