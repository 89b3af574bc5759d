#include "ui/services/ui_warehouse_service.h"

#include <algorithm>

#include "production/garden/patch_zone.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

const zones::WarehouseController* UIWarehouseService::Warehouse() const {
  for (zones::ZoneController* zone : _zones->All()) {
    if (auto* warehouse = dynamic_cast<zones::WarehouseController*>(zone)) return warehouse;
  }
  return nullptr;
}

int UIWarehouseService::GetWarehouseAmount() const {
  const auto* warehouse = Warehouse();
  return warehouse ? warehouse->Amount() : 0;
}

int UIWarehouseService::GetWarehouseCapacity() const {
  const auto* warehouse = Warehouse();
  return warehouse ? warehouse->Capacity() : 0;
}

bool UIWarehouseService::HasPatches() const {
  return std::ranges::any_of(_zones->All(), [](zones::ZoneController* zone) {
    return zone->IsBuilt() && dynamic_cast<production::PatchZoneController*>(zone);
  });
}

}  // namespace ambervine::ui
