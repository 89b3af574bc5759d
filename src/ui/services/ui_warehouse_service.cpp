/*
 * Answers questions about the warehouse, the generator and the patches by searching the zones anew
 * at each call. No zone is kept here, so one built between two calls is found by the second.
 */
#include "ui/services/ui_warehouse_service.h"

#include "production/garden/patch_zone.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

const zones::WarehouseController* UIWarehouseService::Warehouse() const {
  // Null without a warehouse, which the callers turn into 0 or an empty id.
  return _zones->FindFirst<zones::WarehouseController>();
}

std::string UIWarehouseService::GetWarehouseId() const {
  const auto* warehouse = Warehouse();
  return warehouse ? warehouse->ZoneId() : "";
}

int UIWarehouseService::GetWarehouseAmount() const {
  const auto* warehouse = Warehouse();
  return warehouse ? warehouse->Amount() : 0;
}

int UIWarehouseService::GetWarehouseCapacity() const {
  const auto* warehouse = Warehouse();
  return warehouse ? warehouse->Capacity() : 0;
}

std::string UIWarehouseService::GetGeneratorId() const {
  // The generator is known by its zone type, not by a class of its own.
  const auto* generator = _zones->FindFirst([](const zones::ZoneController& zone) {
    return zone.Model().staticModel.zoneType == "EnergyGenerator";
  });
  return generator ? generator->Model().id : "";
}

bool UIWarehouseService::HasPatches() const {
  return !_zones->FindBuiltZones<production::PatchZoneController>().empty();
}

}  // namespace ambervine::ui
