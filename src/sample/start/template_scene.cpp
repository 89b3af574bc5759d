#include "sample/start/template_scene.h"

#include "generic/model/task_init_warehouses.h"
#include "kernel/boot/add_task.h"
#include "kernel/boot/kernel_installer.h"
#include "kernel/boot/scene_controller.h"
#include "kernel/boot/task_manager.h"
#include "kernel/login/task_login_or_register.h"
#include "sample/chests/example_gacha_menu.h"
#include "sample/screens/example_sales_menu.h"
#include "sample/screens/example_ui_system.h"
#include "sample/town/city_building_menu.h"
#include "ui/input/filtered_input_module.h"
#include "ui/staff/portraits_service.h"

namespace ambervine::sample {

using kernel::AddTask;

void BuildTemplate(Scene& scene) {
  Container& services = scene.Services();
  services.Instance<ui::FilteredInputModule, ui::IFilteredInputModule>(
      scene.Create("Input").Add<ui::FilteredInputModule>());
  services.Instance(ui::AddScreen<CityBuildingMenu>(scene, "CityBuildingMenu"));
  services.Instance(ui::AddScreen<ExampleNavigationMenu>(scene, "NavigationMenu"));
  services.Instance(ui::AddScreen<ExampleGachaMenu>(scene, "GachaMenu"));
  services.Instance(ui::AddScreen<ExampleSalesMenu>(scene, "SalesMenu"));
  services.Single<NextChest>();
  services.Single<ui::PortraitsService>();
  services.Instance(scene.Create("Screens").Add<ExampleUISystem>());
  services.Instance(scene.Create("Gameplay").Add<ExampleGameplaySystem>());

  SceneObject& root = scene.Create("TemplateController");
  SceneObject& enter = root.AddChild("EnterTasks");
  auto& tasks = enter.Add<kernel::TaskManager>();
  tasks.taskContainer = enter;
  root.Add<kernel::SceneController>().enterTasks = tasks;
  AddTask<kernel::TaskSetSceneContext>(enter);
  auto& login = AddTask<kernel::TaskLoginOrRegister>(enter);
  auto& models = AddTask<generic::TaskInitWarehouses>(enter, {login});
  auto& town = AddTask<TaskOpenTown>(enter, {models});
  AddTask<TaskStartExmapleGameplay>(enter, {town});
}

}  // namespace ambervine::sample
