/*
 * Prepares the container for the room: four service interfaces get a default, then four zone
 * kinds, each a controller and a model type under a name, go into the shared ZoneKinds.
 */
#include "zones/room/room_installer.h"

#include "zones/game/zone_kinds.h"
#include "zones/room/counter.h"
#include "zones/room/hall.h"
#include "zones/room/room_services.h"

namespace ambervine::zones {

void RoomModuleInstaller::InstallBindings(Container& container) const {
  container.Single<ICounterDeskZoneEventsListener>().AsDefault();
  container.Single<IClientsHallPeopleService>().AsDefault();
  container.Single<ICounterBonusService>().AsDefault();
  container.Single<ITablesBonusService>().AsDefault();

  // Get takes ZoneKinds from this same container, so it has to be resolvable before this installer
  // runs.
  ZoneKinds& kinds = container.Get<ZoneKinds>();
  kinds.Add<CounterZoneController, EmployeeZoneModel>("Counter", "ZoneMenu");
  kinds.Add<CounterDeskZoneController, AmbervineZoneModel>("CounterDesk");
  kinds.Add<ClientsHallZoneController, EmployeeZoneModel>("ClientsHall", "BuildMenu");
  kinds.Add<TableZoneController, AmbervineZoneModel, TableZoneView>("Table", "ZoneMenu");
}

}  // namespace ambervine::zones
