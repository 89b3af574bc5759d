/*
 * Binds the car services into the container: one VehiclesSystem stands behind three interfaces and
 * the game service role, next to the street sounds, the car settings and the parking zone kind.
 */
#include "people/vehicles/vehicles_installer.h"

#include "engine/assets/content.h"
#include "engine/container/container.h"
#include "people/vehicles/parking_zone.h"
#include "people/vehicles/street_sounds.h"
#include "people/vehicles/vehicle_view.h"
#include "people/vehicles/vehicles_system.h"
#include "zones/game/zone_kinds.h"

namespace ambervine::people {

void VehiclesInstaller::InstallBindings(Container& container) const {
  container.Single<VehiclesSystem, VehiclesSystem, IVehiclesSystem, IVehicleViewsPoolService,
                   IParkingBuiltService>();
  container.Role<VehiclesSystem, core::IGameService>("vehicles");
  container.Single<StreetSounds>();
  // Assets here and ZoneKinds below are taken at once, so both must be bound before this runs.
  container.Keep(LoadContent<VehicleVisualSettings>(container.Get<Assets>(), "settings/vehicles"));
  container.Get<zones::ZoneKinds>()
      .Add<ParkingZoneController, zones::AmbervineZoneModel, ParkingZoneView>("Parking",
                                                                              "ZoneMenu");
}

}  // namespace ambervine::people
