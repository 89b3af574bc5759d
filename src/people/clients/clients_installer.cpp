/*
 * Registers the services for clients, orders, waiters and cleaning in the container, and tells the
 * shared registries which classes stand for a client, a waiter, a barista and a table that can be
 * cleaned. Most lines only bind, but some fetch objects at once, so Assets and PeopleKinds must be
 * available in the container before this runs.
 */
#include "people/clients/clients_installer.h"

#include "core/game/save_part.h"
#include "economy/economy_ports.h"
#include "engine/assets/assets.h"
#include "people/cleaning/cleaning_system.h"
#include "people/cleaning/dirt_view.h"
#include "people/cleaning/table_cleaning.h"
#include "people/clients/client_controller.h"
#include "people/clients/clients_services.h"
#include "people/clients/clients_system.h"
#include "people/game/people_kinds.h"
#include "people/orders/orders_products.h"
#include "people/orders/orders_system.h"
#include "people/waiters/room_staff.h"
#include "people/waiters/waiter_controller.h"
#include "people/waiters/waiter_system.h"
#include "shell/screens/ui_ports.h"
#include "shell/sounds/game_sounds.h"
#include "tutorial/tutorial_ports.h"
#include "world/world_ports.h"

namespace ambervine::people {

void ClientsInstaller::InstallBindings(Container& container) const {
  container.Single<ClientsSystem, ClientsSystem, IClientsSystem>();
  // The role makes the same system reachable as a game service, too, under this name.
  container.Role<ClientsSystem, core::IGameService>("clients");
  container.Single<ClientsDataProvider>();
  container.Single<ClientsBonusesService>();
  container.Single<ClientsOrderService>();
  container.Single<ClientsEventsEmitter>();
  container.Single<PatienceService>();
  container.Defaults<IParkingBuiltService>();

  container.Single<OrdersSystem, OrdersSystem, IOrdersSystem>();
  container.Role<OrdersSystem, core::IGameService>("orders");
  container.Role<OrdersSystem, core::ISavePart>("orders");
  container.Single<OrdersProducts>();
  container.Single<OrdersConvertersService, IOrdersConvertersService>();

  container.Single<WaiterSystem>();
  container.Single<RoomStaff, zones::ICounterBonusService, zones::ITablesBonusService,
                   zones::IClientsHallPeopleService>();

  // The settings are loaded during the installation and kept as a ready object, ahead of the
  // cleaning services bound below.
  container.Keep(LoadCleaningSettings(container.Get<Assets>()));
  container.Single<CleaningSystem, CleaningSystem, IZoneCleaningService>();
  container.Role<CleaningSystem, core::IGameService>("cleaning");
  container.Single<DirtViewsPool>();
  container.Defaults<ICleaningEventsEmitter>();
  container.Single<CleanableKinds>();
  // Has to follow the binding above, because the registry is fetched here to be filled. A further
  // kind of cleanable element would be added in the same way.
  container.Get<CleanableKinds>().Add<TableCleanableElementModel, ZoneCleanableElementController>(
      "Table");

  // Not bound here, only extended: each person type gets its controller together with its model.
  PeopleKinds& kinds = container.Get<PeopleKinds>();
  kinds.Add<ClientController, AmbervinePeopleModel>(eAmbervinePeopleType::CLIENT);
  kinds.Add<WaiterController, EmployeeModel>(eAmbervinePeopleType::WAITER);
  kinds.Add<BaristaController, BaristaModel>(eAmbervinePeopleType::BARISTA);
}

}  // namespace ambervine::people
