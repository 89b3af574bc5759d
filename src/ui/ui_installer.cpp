#include "ui/ui_installer.h"

#include "ui/effects/resource_effects_service.h"
#include "ui/families.h"
#include "ui/hud/ambervine_header.h"
#include "ui/input/filtered_input_module.h"
#include "ui/listeners/hud_listeners.h"
#include "ui/listeners/screen_listeners.h"
#include "ui/listeners/select_listener.h"
#include "ui/navigation/navigation_service.h"
#include "ui/news/news_service.h"
#include "ui/news/notifications_service.h"
#include "ui/other_screens.h"
#include "ui/popups/generic_popups.h"
#include "ui/services/ui_camera_service.h"
#include "ui/services/ui_currency_service.h"
#include "ui/services/ui_features.h"
#include "ui/services/ui_items_service.h"
#include "ui/services/ui_warehouse_service.h"
#include "ui/settings/settings_menu_controller.h"
#include "ui/system/ambervine_ui_system.h"
#include "ui/system/ui_shortcuts.h"
#include "ui/welcome/welcome_menu.h"

namespace ambervine::ui {

namespace {

void AddGeneralMenus(AmbervineUISystem& system) {
  system.AddMenu<WelcomeMenuController, IWelcomeMenu>("WelcomeMenu");
  system.AddMenu<SettingsMenuController>("SettingsMenu");
  system.AddMenu<OneButtonGenericPopupController>("OneButtonGenericPopup");
  system.AddMenu<TwoButtonsGenericPopupController>("TwoButtonsGenericPopup");
  system.AddMenu<WaitingResponsePopupController>("WaitingResponsePopup");
  system.AddMenu<ConnectionErrorPopupController>("ConnectionErrorPopup");
}

}  // namespace

void BuildInterface(Scene& scene) {
  Container& services = scene.Services();
  services.Instance<FilteredInputModule, IFilteredInputModule>(
      scene.Create("Input").Add<FilteredInputModule>());
  services.Single<AmbervineSelectServiceEventsListener, world::ISelectServiceEventsListener>();
  services.Listener<UICurrencyEventsListener, economy::IUICurrencyEventsListener>();
  services
      .Single<UIStorageEventsListener, UIStorageEventsListener, zones::IUIStorageEventsListener>();
  services.Listener<UIStorageEventsListener, production::IWaterEventsListener>();
  services.Install<ScreenListenersInstaller>();
  services.Single<UIHideableByFeatureService>();
  services.Single<UICurrencyService>();
  services.Single<UICameraService>();
  services.Single<UIItemsService>();
  services.Single<UIWarehouseService>();
  services.Single<NavigationService>();
  services.Single<NewsService, NewsService, INewsService>();
  services.Role<NewsService, core::IGameService>("news");
  services.Role<NewsService, core::ISavePart>("news");
  services.Single<NotificationsService, NotificationsService, INotificationsService>();

  services.Defaults<IAutorestockMenu, IChooseCropMenu, ICropsMenu, IEmployeesMenu,
                    IInvestigationNeededMenu, IInvestigationQualityPopup, INewProductPopup,
                    IOrderIngredientsPopup, IProductInfoPopup, IProductionMenu, ISuppliersMenu,
                    IWarehouseMenu>();

  auto& system = AmbervineUISystem::AddTo(scene);
  auto& effects = ResourceEffectsService::AddTo(scene);
  services.Instance<ResourceEffectsService, economy::IResourceEffectsService>(effects);
  services.Role<ResourceEffectsService, core::IGameService>("resourceEffects");
  system.Header()->AddTargetsTo(effects);
  AddGeneralMenus(system);
  for (auto* install :
       {InstallZoneScreens, InstallProductScreens, InstallAmountScreens, InstallKitchenScreens,
        InstallStaffScreens, InstallStorageScreens, InstallFarmScreens, InstallOrderScreens,
        InstallResearchScreens, InstallQuestScreens}) {
    install(services, system);
  }
  system.Object().Add<UIShortcuts>();
}

}  // namespace ambervine::ui
