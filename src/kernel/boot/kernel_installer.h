#pragma once

#include "engine/container/container.h"
#include "engine/objects/scene_object.h"
#include "kernel/boot/kernel_settings.h"
#include "kernel/boot/task.h"
#include "kernel/settings/game_settings.h"

namespace ambervine::kernel {

class Kernel;
class RestartManager;

/// The container of the scene that the game is in, for code that no container made.
class InjectionSystem {
 public:
  void UpdateContext(Ref<Scene> sceneContext) { _scene = std::move(sceneContext); }
  /// Null before a scene was set, and after it has gone.
  ambervine::Container* Container() const;

 private:
  Ref<Scene> _scene;
};

/// Makes the scene that it stands in the current context.
class TaskSetSceneContext final : public Task {
 public:
  void DoStart() override;

 private:
  Inject<InjectionSystem> _injectionSystem;
};

/// The application's root and its settings. The container itself goes by the id "MainContainer".
struct DIKernelInstaller {
  KernelSettings settings;
  GameSettings gameSettings;
  Ref<RestartManager> restartManager;
  Ref<Kernel> kernel;
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::kernel
