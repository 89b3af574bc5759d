/*
 * Assembles the interface of a scene by filling its service container and creating its screen
 * objects. BuildInterface first registers input, listeners and services, then creates the UI
 * system, from which the header, the main menu and the menu registrations are reached; general
 * menus, guides, HUD buttons and the screen families follow. The callbacks given to the HUD look
 * up their services when they are called, not when they are set, so they follow the current state
 * and don't depend on the order of registration.
 */
#include "ui/ui_installer.h"

#include "engine/objects/templates.h"
#include "liveops/ads/videos_system.h"
#include "production/converters/converter_parent_zone.h"
#include "production/converters/toggle_ui_service.h"
#include "ui/effects/black_overlay.h"
#include "ui/effects/particle_effects_service.h"
#include "ui/effects/resource_effects_service.h"
#include "ui/families.h"
#include "ui/gifts/video_rewards_ui_service.h"
#include "ui/guide/guide_installer.h"
#include "ui/hud/ambervine_header.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/input/filtered_input_module.h"
#include "ui/input/key_steps.h"
#include "ui/listeners/hud_listeners.h"
#include "ui/listeners/mouse_light.h"
#include "ui/listeners/screen_listeners.h"
#include "ui/listeners/select_listener.h"
#include "ui/navigation/navigation_service.h"
#include "ui/news/away_notifications.h"
#include "ui/news/news_service.h"
#include "ui/news/notifications_event_listener.h"
#include "ui/news/notifications_service.h"
#include "ui/news/place_signs.h"
#include "ui/news/problem_notifications_service.h"
#include "ui/pointers/hand_pointer.h"
#include "ui/popups/generic_popups.h"
#include "ui/popups/gif_popup.h"
#include "ui/popups/map_clip.h"
#include "ui/popups/purchase_screens.h"
#include "ui/popups/review_fallback.h"
#include "ui/popups/staff_missing_popup.h"
#include "ui/popups/tooltip.h"
#include "ui/services/places_in_sight.h"
#include "ui/services/ui_camera_service.h"
#include "ui/services/ui_currency_service.h"
#include "ui/services/ui_features.h"
#include "ui/services/ui_icon_service.h"
#include "ui/services/ui_items_service.h"
#include "ui/services/ui_warehouse_service.h"
#include "ui/settings/settings_menu_controller.h"
#include "ui/system/ambervine_ui_system.h"
#include "ui/system/open_screens_service.h"
#include "ui/system/ui_shortcuts.h"
#include "ui/welcome/welcome_menu.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

namespace {

// The string names the screen, and it need not resemble the class: StaffMissingPopupController
// goes by "EmployeeMissingFromZonePopup". "SettingsMenu" also stands in the alwaysClickable list
// of BuildInterface, so rename both together.
void AddGeneralMenus(AmbervineUISystem& system) {
  system.AddMenu<WelcomeMenuController, IWelcomeMenu>("WelcomeMenu");
  system.AddMenu<SettingsMenuController, IPlayerAside>("SettingsMenu");
  system.AddMenu<OneButtonGenericPopupController>("OneButtonGenericPopup");
  system.AddMenu<TwoButtonsGenericPopupController>("TwoButtonsGenericPopup");
  system.AddMenu<StaffMissingPopupController>("EmployeeMissingFromZonePopup");
  system.AddMenu<WaitingResponsePopupController>("WaitingResponsePopup");
  system.AddMenu<ConnectionErrorPopupController>("ConnectionErrorPopup");
}

// The callbacks hold references to the container and the HUD, so both must live as long as the
// buttons can call them.
void AddButtons(Container& services, AmbervineMainMenu& hud) {
  hud.SetBadge("video", [&services] {
    // The badge counts the steps still to do: with 5 in the path and 2 completed it is 3. During a
    // cooldown, or when no video can be given, it is 0.
    auto& rewards = services.Get<IVideoRewardsUIService>();
    return rewards.IsInCooldown() || !services.Get<liveops::IVideosSystem>().CanGive()
               ? 0
               : rewards.GetCurrentPathTotalSteps() - rewards.GetCurrentPathCompletedSteps();
  });
  hud.SetProgress("video", [&services]() -> std::optional<HudButton::Progress> {
    auto& rewards = services.Get<IVideoRewardsUIService>();
    int steps = rewards.GetCurrentPathTotalSteps(), done = rewards.GetCurrentPathCompletedSteps();
    // A path without steps has no progress to show, and would divide by zero below. With 2 of 5
    // steps done the result is 0.4, along with the 5.
    if (steps == 0) return {};
    return HudButton::Progress{static_cast<float>(done) / static_cast<float>(steps), steps};
  });
  hud.SetOpener("stations", [&services, &hud] {
    auto& stations = services.Get<production::ToggleUIService>();
    // Toggle first: the selection and the camera below both depend on the visibility that results
    // from it.
    stations.ToggleConvertersUI();
    hud.SetSelected("stations", stations.IsConvertersUIVisible());
    auto* kitchen =
        services.Get<zones::IZonesSystem>().FindFirst<production::ConverterParentZoneController>();
    // The camera moves only when the converters' UI has just been turned on and a parent zone was
    // found; turning it off leaves the view where it is.
    if (kitchen && stations.IsConvertersUIVisible()) {
      services.Get<UICameraService>().ShowZone(kitchen->Model().id);
    }
  });
}

void AddGuides(Scene& scene) {
  Container& services = scene.Services();
  // Two separate HandPointer objects, told apart by the interface they are registered under: one
  // for the screen, one for the world.
  services.Instance<IScreenPointerService>(AddScreen<HandPointer>(scene, "ScreenPointer"));
  services.Instance<IWorldPointerService>(AddScreen<HandPointer>(scene, "WorldPointer"));
  services.Instance(AddScreen<Tooltip>(scene, "Tooltip"));
  services.Instance<IGifPopup>(AddScreen<GifPopup>(scene, "GifPopup"));
  // Only a builder is registered here, under the template's name; it adds a MapClip to the root
  // object it is given.
  services.Get<Templates>().Register(MapClip::kTemplate,
                                     [](SceneObject& root) { root.Add<MapClip>(); });
  services.Instance<IBlackOverlay>(AddScreen<BlackOverlay>(scene, "BlackOverlay"));
  services.Install<TxtCommandsUseCasesInstaller>();
}

}  // namespace

void BuildInterface(Scene& scene) {
  Container& services = scene.Services();
  auto& touches = scene.Create("Input").Add<FilteredInputModule>();
  touches.alwaysClickable = {"settings", "SettingsMenu"};
  touches.SetFilter({});
  // One object under two types, so that users of the class and of the interface share the same
  // filter.
  services.Instance<FilteredInputModule, IFilteredInputModule>(touches);
  services.Single<AmbervineSelectServiceEventsListener, AmbervineSelectServiceEventsListener,
                  world::ISelectServiceEventsListener>();
  services.Instance(scene.Create("KeySteps").Add<KeySteps>());
  scene.Create("MouseLight").Add<MouseLight>();
  scene.Create("PlaceSigns").Add<PlaceSigns>();
  services.Listener<UICurrencyEventsListener, economy::IUICurrencyEventsListener>();
  services.Listener<UISalariesEventsListener, economy::IUISalariesEventsListener>();
  services
      .Single<UIStorageEventsListener, UIStorageEventsListener, zones::IUIStorageEventsListener>();
  // The same class that takes the storage events above is registered for the water events too.
  services.Listener<UIStorageEventsListener, production::IWaterEventsListener>();
  services.Single<UIBuildersListener, world::IUIBuildersListener>();
  services.Single<TimedBonusesEventsEmitter, liveops::ITimedBonusesEventsEmitter>();
  services.Install<ScreenListenersInstaller>();
  services.Single<UIHideableByFeatureService>();
  services.Single<UICurrencyService>();
  services.Single<PlacesInSight>();
  // The class is listed beside its interface because the "stations" opener in AddButtons asks for
  // UICameraService itself.
  services.Single<UICameraService, UICameraService, IPlaceMarker>();
  services.Single<UIIconService>();
  services.Single<UIItemsService>();
  services.Single<UIWarehouseService>();
  services.Single<NavigationService>();
  services.Single<OpenScreensService, IOpenScreens>();
  services.Single<PurchaseScreens, liveops::IPurchaseScreens>();
  services.Single<ReviewFallback, liveops::IReviewFallback>();
  services.Single<NewsService, NewsService, INewsService>();
  // Besides INewsService, the news has two named roles, as a game service and as a part of the
  // save, both under "news".
  services.Role<NewsService, core::IGameService>("news");
  services.Role<NewsService, core::ISavePart>("news");
  services.Single<NotificationsService, NotificationsService, INotificationsService>();
  services.Single<NotificationsEventListener>();
  services.Single<ProblemNotificationsService, ProblemNotificationsService,
                  IProblemNotificationsService>();
  services.Single<AwayNotifications, liveops::ILocalPushNotificationGenerator>();

  // Needed before all that follows: the header, the main menu, the menu registrations and the
  // developer panel are all reached through this object.
  auto& system = AmbervineUISystem::AddTo(scene);
  auto& effects = ResourceEffectsService::AddTo(scene);
  // AddTo has already made the effects in the scene, so the container is given that instance
  // instead of a class to create.
  services.Instance<ResourceEffectsService, economy::IResourceEffectsService>(effects);
  services.Role<ResourceEffectsService, core::IGameService>("resourceEffects");
  // The header knows where its targets are, so both it and the effects must exist by now.
  system.Header()->AddTargetsTo(effects);
  services.Instance(ParticleEffectsService::AddTo(scene));
  services.Role<ParticleEffectsService, core::IGameService>("particleEffects");
  AddGeneralMenus(system);
  AddGuides(scene);
  AddButtons(services, *system.MainMenu());
  // The element type is deduced from the list, so each installer must have the same signature,
  // taking the container and the system. They run in the order written; a new family of screens
  // needs its entry here.
  for (auto* install :
       {InstallZoneScreens, InstallProductScreens, InstallAmountScreens, InstallKitchenScreens,
        InstallStaffScreens, InstallStorageScreens, InstallFarmScreens, InstallOrderScreens,
        InstallResearchScreens, InstallQuestScreens, InstallDialogScreens, InstallShopScreens,
        InstallSaleScreens, InstallGiftScreens, InstallCardScreens}) {
    install(services, system);
  }
  // Added last, when the menus and services set up above, NewsService among them, are registered.
  system.Object().Add<UIShortcuts>();
}

}  // namespace ambervine::ui
