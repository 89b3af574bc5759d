/*
 * Builds the town's scene: the input, the screens, the components that work in the background, and
 * the chain of tasks that leads a player into the game. The screens are bound as instances, which
 * lets `TaskOpenTown` and others get them by injection. The tasks form a graph in which each names
 * those it has to wait for: login, then the warehouses, then the town, then the gameplay, then the
 * lesson. As the tasks can run again in the same scene, they reset what an earlier run has left.
 */
#include "sample/start/template_scene.h"

#include "core/analytics/attribution.h"
#include "core/audio/music_starters.h"
#include "core/startup/startup_tasks.h"
#include "generic/buildings/buildings_events_dispatcher.h"
#include "generic/clans/clan_system.h"
#include "generic/model/task_init_warehouses.h"
#include "kernel/boot/add_task.h"
#include "kernel/boot/kernel_installer.h"
#include "kernel/boot/kernel_tasks.h"
#include "kernel/boot/scene_controller.h"
#include "kernel/boot/task_manager.h"
#include "kernel/login/task_login_or_register.h"
#include "liveops/notifications/local_push_notification_api.h"
#include "sample/chests/example_gacha_menu.h"
#include "sample/items/inventory_menu.h"
#include "sample/screens/example_main_menu.h"
#include "sample/screens/example_navigation_menu.h"
#include "sample/screens/example_sales_menu.h"
#include "sample/screens/example_ui_system.h"
#include "sample/screens/level_menu.h"
#include "sample/screens/settings_menu.h"
#include "sample/start/example_services.h"
#include "sample/town/city_building_menu.h"
#include "sample/town/town_lesson.h"
#include "tutorial/graph/tutorial_tasks.h"
#include "ui/input/filtered_input_module.h"
#include "ui/input/key_steps.h"
#include "ui/staff/portraits_service.h"

namespace ambervine::sample {

using kernel::AddTask;

namespace {

/// Shows what the last login has brought.
class TaskOpenTown final : public kernel::Task {
 public:
  // Completes within the same call, so the gameplay task that depends on it finds both menus open.
  void DoStart() override {
    _clans->RefreshWarehouses();
    _buildingEvents->Initialize();  // what the login has brought is no news
    _buildingEvents->Enable();
    // The casts give both pointers one type, which the braced list needs. `Dispose` comes first
    // because the menus outlive a restart and may still be initialized for the player before;
    // `Initialize` then clears the town's old selection.
    for (ui::Menu* menu : {static_cast<ui::Menu*>(&*_town), static_cast<ui::Menu*>(&*_items)}) {
      menu->Dispose();
      menu->Initialize();
      menu->ShowInstantly();
      menu->GainFocus();
    }
    Complete();
  }

 private:
  Inject<CityBuildingMenu> _town;
  Inject<InventoryMenu> _items;
  Inject<generic::ClanSystem> _clans;
  Inject<generic::BuildingsEventsDispatcher> _buildingEvents;
};

}  // namespace

void BuildTemplate(Scene& scene) {
  Container& services = scene.Services();
  // Bound under the interface too, through which `TownLesson` clears the input filter.
  services.Instance<ui::FilteredInputModule, ui::IFilteredInputModule>(
      scene.Create("Input").Add<ui::FilteredInputModule>());
  scene.Create("KeySteps").Add<ui::KeySteps>();
  services.Instance(ui::AddScreen<CityBuildingMenu>(scene, "CityBuildingMenu"));
  services.Instance(ui::AddScreen<InventoryMenu>(scene, "InventoryMenu"));
  services.Instance(ui::AddScreen<ExampleNavigationMenu>(scene, "NavigationMenu"));
  services.Instance(ui::AddScreen<ExampleGachaMenu>(scene, "GachaMenu"));
  services.Instance(ui::AddScreen<ExampleSalesMenu>(scene, "SalesMenu"));
  services.Instance(ui::AddScreen<SettingsMenu>(scene, "SettingsMenu"));
  // The menu is bound before it adds its views, which need the scene as well and so have a step of
  // their own.
  auto& levels = ui::AddScreen<LevelMenu>(scene, "LevelMenu");
  services.Instance(levels);
  levels.AddViews(scene);
  services.Instance(scene.Create("MainMenu").Add<ExampleMainMenu>());
  services.Single<NextChest>();
  services.Single<ui::PortraitsService>();
  services.Instance<ExampleUISystem, ui::UISystem>(scene.Create("Screens").Add<ExampleUISystem>());
  scene.Create("FrameRate").Add<SetupTargetFrameRate>();
  scene.Create("Music").Add<core::PlayMusic>();
  scene.Create("Notifications").Add<liveops::LocalPushNotificationApi>();
  services.Instance(scene.Create("Gameplay").Add<ExampleGameplaySystem>());
  services.Instance(scene.Create("Attribution").Add<core::AttributionSystem>());
  scene.Create("Achievement").Add<TownAchievement>();

  // The controller holds the task manager, and the tasks sit on its child object.
  SceneObject& root = scene.Create("TemplateController");
  SceneObject& enter = root.AddChild("EnterTasks");
  auto& tasks = enter.Add<kernel::TaskManager>();
  // The manager and its tasks share one object: every `AddTask` below puts its task on `enter`.
  tasks.taskContainer = enter;
  root.Add<kernel::SceneController>().enterTasks = tasks;
  AddTask<kernel::TaskSetSceneContext>(enter);
  AddTask<core::TaskInitControllers>(enter);
  AddTask<tutorial::TaskStopAllTutorials>(enter);  // somebody else may play now
  // Kept as a reference because the attribution and the warehouses both name it as what they wait
  // for.
  auto& login = AddTask<kernel::TaskLoginOrRegister>(enter);
  AddTask<core::TaskAttribution>(enter, {login});
  // The town shows buildings and amounts of the player, so the models have to be filled between
  // the login and `TaskOpenTown`.
  auto& models = AddTask<generic::TaskInitWarehouses>(enter, {login});
  auto& town = AddTask<TaskOpenTown>(enter, {models});
  auto& gameplay = AddTask<TaskStartExmapleGameplay>(enter, {town});
  AddTask<kernel::TaskEnableInactivityCheck>(enter, {gameplay});
  // Waits for the gameplay, and through it for the town, whose label the lesson writes to.
  auto& lesson = AddTask<tutorial::TaskInitTutorial>(enter, {gameplay});
  // This call also binds the controller that `CityBuildingMenu` asks for as `tutorial_TOWN`.
  lesson.controller = AddTownLesson(scene);
  lesson.isBoot = false;  // it lasts for as long as the player takes
}

}  // namespace ambervine::sample
