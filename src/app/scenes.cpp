/*
 * Describes how the scenes are put together and registers them by name, so that they are built
 * when somebody loads them. The splash scene and the game scene each have a controller whose tasks
 * form a graph: a task names those it waits for, and the rest may run side by side. The game's
 * start-up also takes the splash scene down, so the two graphs meet there. Cities come from
 * content files, one scene for each file.
 */
#include "app/scenes.h"

#include "core/analytics/attribution.h"
#include "economy/currencies/currency_shortcuts.h"
#include "economy/improvements/improvements_shortcuts.h"
#include "economy/level/player_level_shortcuts.h"
#include "economy/missions/quests_shortcuts.h"
#include "economy/missions/task_check_quests.h"
#include "economy/research/investigations_shortcuts.h"
#include "economy/tokens/token_entities_shortcuts.h"
#include "engine/assets/content.h"
#include "engine/engine.h"
#include "game/city/city_scene.h"
#include "game/system/game_installer.h"
#include "game/system/game_system.h"
#include "game/system/game_tasks.h"
#include "kernel/boot/add_task.h"
#include "kernel/boot/kernel_installer.h"
#include "kernel/boot/kernel_tasks.h"
#include "kernel/boot/scene_controller.h"
#include "kernel/boot/task_manager.h"
#include "kernel/login/task_login_or_register.h"
#include "liveops/ads/adverts_shortcuts.h"
#include "liveops/ads/video_ad_system.h"
#include "liveops/events/rotating_events_shortcuts.h"
#include "liveops/notifications/local_push_notification_api.h"
#include "liveops/offers/liveops_offers_shortcuts.h"
#include "liveops/spins/spins_shortcuts.h"
#include "liveops/video_paths/video_paths_shortcuts.h"
#include "people/clients/clients_shortcuts.h"
#include "people/employees/staff_shortcuts.h"
#include "people/vehicles/vehicles_shortcuts.h"
#include "production/converters/kitchen_shortcuts.h"
#include "production/water/water_shortcuts.h"
#include "shell/bonuses/bonuses_shortcuts.h"
#include "shell/clock/time_shortcuts.h"
#include "shell/decks/decks_shortcuts.h"
#include "shell/fsm/fsm_demo.h"
#include "shell/walk/walk_demo.h"
#include "tutorial/guide/tutorial_start.h"
#include "ui/gallery/gallery.h"
#include "ui/startup/bundle_demo.h"
#include "ui/startup/greeting_tasks.h"
#include "ui/startup/loading_tasks.h"
#include "ui/startup/popups.h"
#include "ui/startup/save_warning.h"
#include "ui/startup/splash_intro.h"
#include "ui/startup/splash_screen.h"
#include "ui/startup/splash_tasks.h"
#include "ui/ui_installer.h"
#include "world/camera/camera_scene.h"
#include "world/camera/camera_service.h"
#include "world/camera/camera_shortcuts.h"
#include "world/looks/looks.h"
#include "world/scene/day_music.h"
#include "world/scene/stage_demo.h"
#include "zones/game/zones_shortcuts.h"
#include "zones/room/displays_shortcuts.h"
#include "zones/suppliers/suppliers_shortcuts.h"

namespace ambervine::app {

using namespace kernel;

namespace {

// Makes a child that carries a TaskManager and is its own task container. Tasks added to the group
// therefore belong to that manager, and the controller needs just the manager to run them.
SceneObject& AddGroup(SceneObject& parent, const char* name) {
  SceneObject& group = parent.AddChild(name);
  group.Add<TaskManager>().taskContainer = group;
  return group;
}

// The controller gets the manager of the enter tasks before the tasks exist, which works because
// it refers to the manager and not to a finished list.
void BuildSplash(Scene& scene) {
  SceneObject& root = scene.Create("SplashController");
  auto& controller = root.Add<SceneController>();
  SceneObject& enter = AddGroup(root, "EnterTasks");
  controller.enterTasks = enter.Get<TaskManager>();
  auto& intro = AddTask<ui::TaskSplashAnimation>(enter);  // while the next scene loads
  // An intro is built for each pair and handed to the animation under the id of its city, so
  // "PELLAVY_02" goes with the look "CoastIntro". A city with an intro of its own needs a pair
  // here.
  for (const auto& [city, look] : {std::pair("", ""), std::pair("PELLAVY_02", "CoastIntro"),
                                   std::pair("LOMERRY_03", "FestivalIntro")}) {
    intro.AddIntro(city, scene.Create("SplashIntro").Add<ui::SplashIntro>(look));
  }
  auto& refresh = AddTask<ui::TaskRefreshSplashScreen>(enter);
  refresh.splashScreen = scene.Create("SplashScreen").Add<ui::SplashScreen>();
  // The two popups belong to the refresh task, which has to be able to show them before the game
  // scene and its interface are there.
  refresh.newVersionPopup = ui::AddScreen<ui::NewVersionPopup>(scene, "NewVersionPopup");
  refresh.errorPopup = ui::AddScreen<ui::LoginErrorPopup>(scene, "LoginErrorPopup");
  // Waits for the refresh, so that the splash screen is up to date before the cover comes off.
  AddTask<ui::TaskHideLoadingScreen>(enter, {refresh});  // after a restart
}

// Fills the scene with the services and the components of the world. They sit on one object,
// World, and so share its lifetime. The installers are given what was just created here, so the
// GameSystem and the camera exist before the services that lead to them.
void BuildGame(Scene& scene, Assets& assets) {
  SceneObject& world = scene.Create("World");
  scene.Services().Install(game::AmbervineGameInstaller{assets, world.Add<game::GameSystem>()});
  scene.Services().Instance(world.Add<core::AttributionSystem>());
  world.Add<world::DayMusic>();
  world.Add<liveops::LocalPushNotificationApi>();
  scene.Services().Install(world::AddWorldCamera(scene));
  // The shortcuts are plain components of World from here on. Nothing keeps the references that
  // Add returns, so a new one needs no more than a line of its own.
  world.Add<zones::ZonesShortcuts>();
  world.Add<people::StaffShortcuts>();
  world.Add<people::ClientsShortcuts>();
  world.Add<people::VehiclesShortcuts>();
  world.Add<production::KitchenShortcuts>();
  world.Add<production::WaterShortcuts>();
  world.Add<zones::SuppliersShortcuts>();
  world.Add<zones::DisplaysShortcuts>();
  world.Add<economy::CurrencyShortcuts>();
  world.Add<economy::ImprovementsShortcuts>();
  world.Add<economy::InvestigationsShortcuts>();
  world.Add<economy::PlayerLevelShortcuts>();
  world.Add<economy::QuestsShortcuts>();
  world.Add<economy::TokenEntitiesShortcuts>();
  world.Add<shell::BonusesShortcuts>();
  world.Add<shell::DecksShortcuts>();
  world.Add<liveops::VideoPathsShortcuts>();
  world.Add<world::CameraShortcuts>();
  world.Add<shell::TimeShortcuts>();
  world.Add<tutorial::TutorialShortcuts>();
  world.Add<liveops::SpinsShortcuts>();
  world.Add<liveops::RotatingEventsShortcuts>();
  world.Add<liveops::AdvertsShortcuts>();
  world.Add<liveops::LiveopsOffersShortcuts>();
}

// Lays out the start and the end of the game as two graphs of tasks. A reference is kept where a
// later task waits for it; tasks whose result is dropped are ends of the graph, which hold nobody
// up.
void BuildGameTasks(Scene& scene) {
  SceneObject& root = scene.Create("GameController");
  auto& controller = root.Add<SceneController>();
  SceneObject& enter = AddGroup(root, "EnterTasks");
  controller.enterTasks = enter.Get<TaskManager>();
  AddTask<TaskSetSceneContext>(enter);
  auto& login = AddTask<TaskLoginOrRegister>(enter);
  AddTask<TaskSetCrashReporterUserID>(enter, {login});
  AddTask<core::TaskTrackAppLaunch>(enter, {login});
  AddTask<core::TaskAttribution>(enter, {login});
  auto& adverts = AddTask<liveops::TaskInitVideoAds>(enter, {login});

  AddTask<game::TaskDisableSleepTimeout>(enter);
  AddTask<game::TaskApplyRadioEffect>(enter);
  // The longest chain starts here, and each step needs the state left by the one before: data is
  // read after the login, saved state goes into an initialized game, quests are checked once their
  // objectives are set, and the time away is simulated last, before the game starts. Moving a step
  // forward would let it work on state that isn't there yet.
  auto& read = AddTask<game::TaskLoadData>(enter, {login, adverts});
  auto& initialize = AddTask<game::TaskInitializeGame>(enter, {read});
  auto& restore = AddTask<game::TaskLoadPersistents>(enter, {initialize});
  auto& quests = AddTask<game::TaskSetQuestObjectives>(enter, {restore});
  auto& missions = AddTask<economy::TaskCheckQuests>(enter, {quests});
  auto& offline = AddTask<game::TaskSimulateOffline>(enter, {missions});
  auto& start = AddTask<game::TaskStartGame>(enter, {offline});

  // Runs beside the loading, as it waits for nobody. If the quests are ready after 1 second, the
  // splash screen still stays until 3; if they take 5, it goes at 5 and this wait adds nothing.
  auto& splashTime = AddTask<TaskWait>(enter);  // long enough to be seen
  splashTime.secondsToWait = 3;
  // Before the time away: that one ends when the player has been welcomed, by sounds too.
  auto& hide = AddTask<ui::TaskHideSplashScreen>(enter, {quests, splashTime});
  auto& uncover = AddTask<ui::TaskHideLoadingScreen>(enter, {quests, splashTime});  // of a journey
  // Waits for the splash screen to be hidden, since unloading its scene earlier would cut the
  // animation off. The name must be the one that RegisterScenes uses.
  AddTask<TaskUnloadScene>(enter, {hide}).sceneName = "Splash";
  AddTask<game::TaskChangeSoundVolume>(enter, {missions, splashTime});
  AddTask<game::TaskRemoveRadioEffect>(enter, {missions, splashTime});

  // Needs both branches: the game has started, and the splash screen no longer covers it.
  auto& menu = AddTask<game::TaskShowMainMenu>(enter, {start, hide});
  AddTask<TaskEnableInactivityCheck>(enter, {menu});
  AddTask<ui::EnableNotificationsTask>(enter, {menu});
  // From here the player's attention is asked for by one after the other: the sales menu, then the
  // unpaid salaries, then the tutorial. The chain keeps them from opening on top of each other.
  auto& sales = AddTask<ui::TaskTryShowSalesMenu>(enter, {menu});
  auto& salaries = AddTask<ui::TaskTryShowUnpaymentPopupAndEnableShow>(enter, {sales});
  AddTask<tutorial::TaskTryStartTutorial>(enter, {salaries, hide, uncover});

  // A strict chain, so that the game is disposed of last, when it is paused, covered by the
  // loading screen and without adverts.
  SceneObject& exit = AddGroup(root, "ExitTasks");
  controller.exitTasks = exit.Get<TaskManager>();
  auto& pause = AddTask<game::TaskPauseGame>(exit);
  auto& cover = AddTask<ui::TaskShowLoadingScreen>(exit, {pause});
  cover.waitForShow = true;
  auto& stopAdverts = AddTask<liveops::TaskStopVideoAds>(exit, {cover});
  AddTask<game::TaskDisposeGame>(exit, {stopAdverts});
}

// Registers a scene for each file in the folder, so a new city needs no code. A file listed as
// "cities/PELLAVY_02" loses the 7 characters of the folder and becomes the scene "PELLAVY_02".
void RegisterCities(Engine& engine) {
  constexpr std::string_view folder = "cities/";
  for (const std::string& file : engine.assets.List("cities")) {
    // The builder runs when the city is loaded, long after this loop, so it holds its own copy of
    // the file name. The assets are held by reference and have to outlive the registration. The
    // record is read at that time too, not at start-up.
    engine.scenes.Register(file.substr(folder.size()),
                           {[&assets = engine.assets, file](Scene& scene) {
                             game::BuildCity(scene, LoadContent<game::CityRecord>(assets, file));
                           }},
                           "Game");
  }
}

}  // namespace

// Has to run before the first scene is loaded by name. The game scene is built by four functions
// in turn, with the services listed before the interface and the tasks that rely on them.
void RegisterScenes(Engine& engine) {
  engine.scenes.Register("Splash", {BuildSplash});
  engine.scenes.Register("Game", {[&engine](Scene& scene) { BuildGame(scene, engine.assets); },
                                  ui::BuildInterface, ui::SaveWarning::AddTo, BuildGameTasks});
  engine.scenes.Register("FSMDemo",
                         {[&engine](Scene& scene) { shell::BuildFsmDemo(scene, engine.assets); }});
  engine.scenes.Register(
      "WalkDemo", {[&engine](Scene& scene) { shell::BuildWalkDemo(scene, engine.templates); }});
  engine.scenes.Register("StageDemo", {world::BuildStageDemo});
  engine.scenes.Register("BundleDemo", {ui::BuildBundleDemo});
  engine.scenes.Register("Gallery", {ui::Gallery::Build});
  // The looks are registered with the engine rather than with a scene, so that they are shared by
  // whichever scene is built.
  world::RegisterLooks(engine.templates, engine.assets, engine.models);
  RegisterCities(engine);
}

}  // namespace ambervine::app
