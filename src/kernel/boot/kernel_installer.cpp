/*
 * Binds the application's root objects and settings into the main container, and lets a task point
 * the shared `InjectionSystem` at the scene that it stands in.
 */
#include "kernel/boot/kernel_installer.h"

#include "engine/objects/scene.h"
#include "kernel/boot/kernel.h"
#include "kernel/boot/restart_manager.h"

namespace ambervine::kernel {

Container* InjectionSystem::Container() const {
  return _scene ? &_scene->Services() : nullptr;
}

void TaskSetSceneContext::DoStart() {
  _injectionSystem->UpdateContext(Object().GetScene());
  Complete();
}

void DIKernelInstaller::InstallBindings(Container& container) const {
  container.Instance(container).WithId("MainContainer");
  container.Single<InjectionSystem>();
  container.Keep(settings);
  // Both references are dereferenced here, so they must be set before the bindings are installed.
  container.Instance(*kernel);
  container.Instance(*restartManager);
  container.Keep(gameSettings);
}

}  // namespace ambervine::kernel
