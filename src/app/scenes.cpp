#include "app/scenes.h"

#include "app/yard.h"
#include "core/analytics/attribution.h"
#include "engine/engine.h"
#include "kernel/boot/add_task.h"
#include "kernel/boot/kernel_installer.h"
#include "kernel/boot/kernel_tasks.h"
#include "kernel/boot/scene_controller.h"
#include "kernel/boot/task_manager.h"
#include "kernel/login/task_login_or_register.h"
#include "ui/startup/popups.h"
#include "ui/startup/splash_screen.h"
#include "ui/startup/splash_tasks.h"
#include "ui/startup/status_line.h"

namespace ambervine::app {

using namespace kernel;

namespace {

SceneObject& AddGroup(SceneObject& parent, const char* name) {
  SceneObject& group = parent.AddChild(name);
  group.Add<TaskManager>().taskContainer = group;
  return group;
}

void BuildSplash(Scene& scene, const Texts& texts) {
  SceneObject& root = scene.Create("SplashController");
  auto& controller = root.Add<SceneController>();
  SceneObject& enter = AddGroup(root, "EnterTasks");
  controller.enterTasks = enter.Get<TaskManager>();
  auto& refresh = AddTask<ui::TaskRefreshSplashScreen>(enter);
  refresh.splashScreen = ui::SplashScreen::AddTo(scene);
  refresh.newVersionPopup = ui::NewVersionPopup::AddTo(scene, texts);
  refresh.errorPopup = ui::LoginErrorPopup::AddTo(scene);
}

void BuildGameTasks(Scene& scene) {
  SceneObject& root = scene.Create("GameController");
  auto& controller = root.Add<SceneController>();
  SceneObject& enter = AddGroup(root, "EnterTasks");
  controller.enterTasks = enter.Get<TaskManager>();
  AddTask<TaskSetSceneContext>(enter);
  auto& login = AddTask<TaskLoginOrRegister>(enter);
  AddTask<core::TaskTrackAppLaunch>(enter, {login});
  AddTask<core::TaskAttribution>(enter, {login});
  auto& splashTime = AddTask<TaskWait>(enter);  // long enough to be seen
  splashTime.secondsToWait = 1;
  auto& hide = AddTask<ui::TaskHideSplashScreen>(enter, {login, splashTime});
  AddTask<TaskUnloadScene>(enter, {hide}).sceneName = "Splash";
  controller.exitTasks = AddGroup(root, "ExitTasks").Get<TaskManager>();
}

}  // namespace

void RegisterScenes(Engine& engine) {
  engine.scenes.Register("Splash", {[&engine](Scene& scene) { BuildSplash(scene, engine.texts); }});
  engine.scenes.Register("Game", {[&engine](Scene& scene) { BuildYard(scene, engine.random); },
                                  BuildGameTasks, ui::StatusLine::AddTo});
}

}  // namespace ambervine::app
