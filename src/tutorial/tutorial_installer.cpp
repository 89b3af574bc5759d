#include "tutorial/tutorial_installer.h"

#include "engine/container/container.h"
#include "tutorial/tutorial_ports.h"

namespace ambervine::tutorial {

void TutorialInstaller::InstallBindings(Container& container) const {
  container.Defaults<ITutorialsSystem, ITxtEventService, ITutorialProgressService,
                     ITutorialsFlagsService>();
}

}  // namespace ambervine::tutorial
