/*
 * Runs start-up and scene changes as routines spread over frames. Initialize looks up the current
 * scene and starts the boot tasks, after which that scene's controller is entered. EnterScene
 * loads an additive scene without a controller on its own, and treats other scenes as a main
 * switch: leave the old one, release assets, load, enter the new one. `_enterMainSceneLocked`
 * refuses requests until loading is over, while `_changingMainScene` stays set until the switch
 * ends.
 */
#include "kernel/boot/kernel.h"

#include "engine/assets/assets.h"
#include "engine/base/log.h"
#include "engine/objects/scenes.h"
#include "kernel/boot/loading_screen.h"
#include "kernel/boot/scene_controller.h"
#include "kernel/boot/task_manager.h"
#include "kernel/bus/events.h"

namespace ambervine::kernel {

void Kernel::Initialize() {
  _currentScene = _settings->GetSceneByName(_scenes->Main().Name());
  if (!_currentScene) {
    Log::Warning("The initial scene isn't defined in KernelSettings. Add it to fix the error.");
  }
  StartTasks();
}

void Kernel::StartTasks() {
  Log::Info("#Kernel# Kernel initialized. Start tasks can now be started.");
  _startUp = StartRoutine(StartTasksAndWait());
}

Routine Kernel::StartTasksAndWait() {
  Log::Info("#Kernel# Starting kernel initial tasks.");
  tasks->StartTasks();
  while (!tasks->bootCompleted()) co_await NextFrame();
  try {
    ControllerOf(_currentScene)->Enter();
  } catch (const std::exception& error) {
    Log::Warning("Unable to enter current scene from kernel: " + std::string(error.what()));
  }
}

/// Its tasks, or what it waits for, will never complete.
void Kernel::StopSwitch() {
  _switch.Stop();
  // A stopped routine never reaches the lines that clear these flags, and with the lock left on,
  // EnterScene would refuse every later main switch.
  _changingMainScene = _enterMainSceneLocked = false;
}

void Kernel::StopTasks() {
  _startUp.Stop();
  StopSwitch();
  if (tasks) tasks->StopTasks();
  if (auto controller = ControllerOf(_currentScene)) controller->StopTasks();
}

Ref<SceneController> Kernel::ControllerOf(const SceneModel* scene) const {
  // Null stands for no scene, no controller name or an object that isn't found, so callers test
  // the result before they wait on it.
  if (!scene || scene->sceneControllerName.empty()) return nullptr;
  Ref<SceneObject> object = _scenes->FindByName(scene->sceneControllerName);
  return object ? object->Get<SceneController>() : nullptr;
}

void Kernel::EnterScene(int sceneId, Ref<LoadingScreen> loadingScreen) {
  if (SceneModel* scene = _settings->GetSceneById(sceneId)) {
    EnterScene(scene, std::move(loadingScreen));
  } else {
    Log::Error("The scene doesn't exist, id: " + std::to_string(sceneId));
  }
}

void Kernel::EnterScene(SceneModel* newScene, Ref<LoadingScreen> loadingScreen) {
  if (!newScene) return;
  if (newScene->sceneControllerName.empty() && newScene->isAdditive()) {
    StartRoutine(LoadScene(newScene));
    return;
  }
  if (_enterMainSceneLocked) {
    Log::Error("EnterScene ignored, already changing scene");
    return;
  }
  // With the lock off, an unfinished switch can only be waiting for its new scene's controller to
  // enter. It is dropped in favour of this one.
  _switch.Stop();
  // StartRoutine can run the first step before it returns. If that step calls EnterScene again,
  // this call holds 4 while the count is 5, and `_switch` already has the newer handle, which must
  // not be overwritten.
  int number = ++_switches;
  RoutineHandle started = StartRoutine(ExitAndEnterMainScene(newScene, std::move(loadingScreen)));
  if (number == _switches) {
    _switch = started;
  } else {  // its first step has already asked for another scene
    started.Stop();
  }
}

Routine Kernel::ExitAndEnterMainScene(SceneModel* newScene, Ref<LoadingScreen> loadingScreen) {
  _previousScene = _currentScene;
  // Set before the first wait, so a request in a later frame already meets the lock.
  _changingMainScene = _enterMainSceneLocked = true;
  if (_previousScene) _previousScene->loadProgress = 0;

  // What a switch that was stopped had begun to load would come in between.
  while (_load && !_load->IsDone()) co_await NextFrame();
  if (loadingScreen && !loadingScreen->IsVisible()) {
    loadingScreen->Show();
    while (!_hasLoadingScreenFinishedShowing) co_await NextFrame();
  }
  if (auto controller = ControllerOf(_previousScene)) co_await controller->ExitAndWait();
  // Not before: a restart meanwhile has to take the old scene apart, too.
  _currentScene = newScene;
  _bus->Notify(ExitSceneEvent());
  _assets->ReleaseUnused();

  if (!_scenes->IsLoaded(newScene->sceneName)) {
    // Runs as a routine of its own, so that this one can pass the progress to the loading screen
    // meanwhile.
    RoutineHandle load = StartRoutine(LoadScene(newScene));
    // The loading screen may go with the old scene.
    while (loadingScreen && newScene->loadProgress < 1) {
      loadingScreen->SetProgress(newScene->loadProgress);
      co_await NextFrame();
    }
    if (loadingScreen) loadingScreen->SetProgress(1);
    // Without a loading screen the loop above ends at once, and this is what waits for the scene.
    co_await load;
  }
  // From here on another EnterScene is accepted and may stop this routine while the controller
  // enters.
  _enterMainSceneLocked = false;

  if (newScene->id != _settings->initialSceneId) {
    if (auto controller = ControllerOf(newScene)) co_await controller->EnterAndWait();
  }
  if (loadingScreen) loadingScreen->Hide();
  // Left set, it would keep the next switch from waiting until its loading screen is fully shown.
  _hasLoadingScreenFinishedShowing = false;
  newScene->loadProgress = 0;
  _changingMainScene = false;
}

Routine Kernel::LoadScene(SceneModel* scene) {
  scene->loadProgress = 0;
  LoadMode mode = scene->isAdditive() ? LoadMode::Add : LoadMode::Replace;
  if (scene->isAsync()) {
    auto load = _scenes->LoadOverFrames(scene->sceneName, mode);
    // Kept outside the routine, since stopping the routine doesn't end the load. The next main
    // switch waits for it; additive loads aren't waited for.
    if (!scene->isAdditive()) _load = load;
    while (!load->IsDone()) {
      scene->loadProgress = load->Progress();
      co_await NextFrame();
    }
  } else {
    co_await NextFrame();  // whoever asks may stand in a scene that goes
    _scenes->Load(scene->sceneName, mode);
  }
  // The progress loop in ExitAndEnterMainScene ends at 1, so both ways of loading have to arrive
  // here.
  scene->loadProgress = 1;
}

void Kernel::RestartScene() {
  // Lifts the lock first, or EnterScene would refuse the restart while a scene is loading.
  if (_changingMainScene) StopSwitch();
  EnterScene(_previousScene);
}

}  // namespace ambervine::kernel
