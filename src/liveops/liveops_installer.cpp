#include "liveops/liveops_installer.h"

#include "engine/container/container.h"
#include "liveops/liveops_ports.h"

namespace ambervine::liveops {

void LiveopsInstaller::InstallBindings(Container& container) const {
  container.Defaults<ISoundService, ITimedBonusesSystem, ITimeToGemsService, IPurchaseService, IAwayGameService,
                     IRotatingEventsPersistenceService, RotatingEventsUseCases>();
}

}  // namespace ambervine::liveops
