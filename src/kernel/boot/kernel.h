#pragma once

#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "kernel/boot/kernel_settings.h"

namespace ambervine {
class Assets;
class SceneLoad;
class Scenes;
}  // namespace ambervine

namespace ambervine::kernel {

class IMessageBus;
class LoadingScreen;
class SceneController;
class TaskManager;

/// The root of the application: runs its start-up tasks, then the enter tasks of the scene it is
/// in, and from then on is the only way to change the main scene.
///
/// A switch shows the loading screen, runs the old scene's exit tasks, loads the new scene and runs
/// its enter tasks. Until the new scene is loaded, other requests are refused; after that a new one
/// takes the place of the running switch.
class Kernel final : public Component {
 public:
  static constexpr int FRAME_RATE = 60;
  int frameRate = FRAME_RATE;  // that a window aims at

  Ref<TaskManager> tasks;  // of the start-up

  /// Starts the application.
  void Initialize();

  void StartTasks();
  /// Ends a switch of scenes, too: another one may begin at once.
  void StopTasks();

  void EnterScene(int sceneId, Ref<LoadingScreen> loadingScreen = {});
  /// A scene that is added and has no controller is loaded beside the current one at any time.
  void EnterScene(SceneModel* newScene, Ref<LoadingScreen> loadingScreen = {});
  /// Enters the previous scene again, also in the middle of a switch.
  void RestartScene();
  void MarksLoadingScreenAsShown() { _hasLoadingScreenFinishedShowing = true; }

  SceneModel* currentScene() const { return _currentScene; }
  SceneModel* previousScene() const { return _previousScene; }
  /// From the first step of a switch to its last.
  bool changingMainScene() const { return _changingMainScene; }
  /// Until the new scene is loaded.
  bool enterMainSceneLocked() const { return _enterMainSceneLocked; }

 private:
  Routine StartTasksAndWait();
  void StopSwitch();
  Routine ExitAndEnterMainScene(SceneModel* newScene, Ref<LoadingScreen> loadingScreen);
  Routine LoadScene(SceneModel* scene);
  Ref<SceneController> ControllerOf(const SceneModel* scene) const;

  Inject<KernelSettings> _settings;
  Inject<Scenes> _scenes;
  Inject<Assets> _assets;
  Inject<IMessageBus> _bus;
  SceneModel* _currentScene = nullptr;
  SceneModel* _previousScene = nullptr;
  bool _changingMainScene = false;
  bool _enterMainSceneLocked = false;
  bool _hasLoadingScreenFinishedShowing = false;
  RoutineHandle _switch, _startUp;
  int _switches = 0;
  std::shared_ptr<const SceneLoad> _load;  // the last one that ran over several frames
};

}  // namespace ambervine::kernel
