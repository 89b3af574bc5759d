/*
 * Fills the container with the services for storages, the warehouse and the suppliers and with the
 * pools of their views, then registers the two zone kinds that use them. The bindings come first
 * and the kinds last, and some objects are fetched from the container on the way.
 */
#include "zones/storage/storage_installer.h"

#include "engine/assets/content.h"
#include "engine/container/container.h"
#include "zones/game/zone_kinds.h"
#include "zones/storage/storage_items_views.h"
#include "zones/storage/transfer_container_system.h"
#include "zones/suppliers/lorry_view.h"
#include "zones/suppliers/suppliers_system.h"
#include "zones/suppliers/suppliers_zone.h"
#include "zones/warehouse/item_sell_service.h"
#include "zones/warehouse/shelf_visuals.h"
#include "zones/warehouse/storage_zone_view.h"
#include "zones/warehouse/warehouse_controller.h"

namespace ambervine::zones {

void StorageModuleInstaller::InstallBindings(Container& container) const {
  // Bound under its own class as well as its interface; the Role line below names it by the class.
  container.Single<TransferContainerSystem, TransferContainerSystem, ITransferContainerSystem>();
  container.Role<TransferContainerSystem, core::IGameService>("transfers");
  container.Single<StorageEventsEmitter, IStorageEventsEmitter>();
  // The interface can stand for itself, as its method has an empty body. StorageEventsEmitter
  // calls its listener without asking whether there is one, so something has to be bound.
  container.Single<IUIStorageEventsListener>().AsDefault();
  container.Single<TransferStorageItemsViewsPool<TransferStorageItemsIconsView>,
                   ITransferStorageItemsViewsPool>();
  // The same interface as the icons above, so only the id tells the two pools apart.
  // StorageDisplayer injects its pool without an id.
  container
      .Single<TransferStorageItemsViewsPool<TransferStorageItemsNumbersView>,
              ITransferStorageItemsViewsPool>()
      .WithId(ITransferStorageItemsViewsPool::NUMBERS);

  container.Single<ItemSellService, IItemSellService>();
  // Loaded during installation and not on first use, so Assets has to be available from the
  // container by now.
  container.Keep(
      LoadContent<WarehouseZoneViewSettings>(container.Get<Assets>(), "settings/shelves"));
  container.Single<SuppliersSystem, SuppliersSystem, ISuppliersSystem>();
  container.Role<SuppliersSystem, core::IGameService>("suppliers");
  container.Role<SuppliersSystem, core::ISavePart>("suppliers");
  container.Single<LorryViewsPool, production::IDelivererViewsPool>();

  // Also fetched at once, so ZoneKinds must be bound before this installer runs.
  ZoneKinds& kinds = container.Get<ZoneKinds>();
  kinds.Add<WarehouseController, AmbervineZoneModel, AmbervineStorageZoneView>("Warehouse",
                                                                               "WarehouseMenu");
  kinds.Add<SuppliersZoneController, AmbervineZoneModel, SuppliersZoneView>("Suppliers",
                                                                            "SuppliersMenu");
}

}  // namespace ambervine::zones
