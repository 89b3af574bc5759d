#include "kernel/boot/kernel_installer.h"

#include <limits>

#include "engine/objects/scene.h"
#include "kernel/boot/kernel.h"
#include "kernel/boot/kernel_tasks.h"
#include "kernel/boot/restart_manager.h"
#include "kernel/user/user_controller.h"

namespace ambervine::kernel {

namespace {

/// Until there are buildings, nothing can be had for the premium resource.
class NoBuildings final : public IBuildingSystem {
 public:
  int GetPremiumForResource(const std::string&, int) const override {
    return std::numeric_limits<int>::max();
  }
};

class NoCharacters final : public ICharacterLevels {
 public:
  int GetLevel(const std::string&) const override { return -1; }
};

}  // namespace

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
  container.Instance(*kernel);
  container.Instance(*restartManager);
  container.Keep(gameSettings);
  container.Single<ICrashReporter>().AsDefault();
}

void DIUserControllerInstaller::InstallBindings(Container& container) const {
  container.Instance(*userController);
  container.Single<NoBuildings, IBuildingSystem>().AsDefault();
  container.Single<NoCharacters, ICharacterLevels>().AsDefault();
}

}  // namespace ambervine::kernel
