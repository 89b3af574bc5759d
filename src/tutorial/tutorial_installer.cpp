#include "tutorial/tutorial_installer.h"

#include "engine/container/container.h"
#include "tutorial/script/pointer_service_adapter.h"
#include "tutorial/script/target_finder_service.h"
#include "tutorial/script/targetable.h"
#include "tutorial/script/txt_command_engine.h"
#include "tutorial/script/txt_event_service.h"
#include "tutorial/tutorial_ports.h"

namespace ambervine::tutorial {

void TutorialInstaller::InstallBindings(Container& container) const {
  container.Install<ScriptInstaller>();
  container.Defaults<ITutorialsSystem, ITutorialProgressService, ITutorialsFlagsService>();
}

void ScriptInstaller::InstallBindings(Container& container) const {
  container.Single<TxtEventService, ITxtEventService>();
  container.Single<TxtCommandEngine>();
  container.Single<TargetableService>();
  container.Single<TargetFinderService>();
  container.Single<PointerServiceAdapter>();
}

}  // namespace ambervine::tutorial
