#include "people/people_installer.h"

#include "engine/container/container.h"
#include "people/people_ports.h"

namespace ambervine::people {

void PeopleInstaller::InstallBindings(Container& container) const {
  container.Defaults<IManagersSystem, IOrdersSystem, IZoneCleaningService>();
}

}  // namespace ambervine::people
