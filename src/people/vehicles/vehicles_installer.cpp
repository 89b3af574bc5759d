#include "people/vehicles/vehicles_installer.h"

#include "engine/assets/content.h"
#include "engine/container/container.h"
#include "people/vehicles/parking_zone.h"
#include "people/vehicles/vehicles_system.h"
#include "shell/screens/ui_ports.h"
#include "zones/game/zone_kinds.h"

namespace ambervine::people {

void VehiclesInstaller::InstallBindings(Container& container) const {
  container.Keep(LoadContent<ParkingPlaces>(container.Get<Assets>(), "settings/parking"));
  container.Single<VehiclesSystem, VehiclesSystem, IVehiclesSystem, IVehicleViewsPoolService,
                   IParkingBuiltService>();
  container.Role<VehiclesSystem, core::IGameService>("vehicles");
  container.Get<zones::ZoneKinds>().Add<ParkingZoneController, zones::AmbervineZoneModel>(
      "Parking", &ui::IZoneMenus::OpenZoneMenu);
}

}  // namespace ambervine::people
