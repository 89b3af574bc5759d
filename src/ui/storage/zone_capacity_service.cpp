/*
 * Finds out how much a zone holds and could hold by casting its controller to the known kinds, and
 * writes such a pair into a bar. `GetAmount` and `GetCapacity` each have a branch per kind, so a
 * new kind must be added to both. Patches read the first warehouse found: all of it until smart
 * storage is unlocked, then their crop's part.
 */
#include "ui/storage/zone_capacity_service.h"

#include <algorithm>

#include "core/formatting/number_formatting.h"
#include "production/converters/converter_recipes.h"
#include "production/converters/converter_zone_controller.h"
#include "production/garden/patch_zone.h"
#include "ui/kit/label.h"
#include "ui/kit/text_lines.h"
#include "zones/suppliers/suppliers_system.h"
#include "zones/suppliers/suppliers_zone.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

using production::ConverterZoneController;
using production::PatchZoneController;
using zones::SuppliersZoneController;
using zones::WarehouseController;

const WarehouseController* ZoneCapacityService::Warehouse() const {
  return _zones->FindFirst<WarehouseController>();
}

// A null `zone` fails every cast, as an unknown kind does, so both give 0.
int ZoneCapacityService::GetAmount(const std::string& zoneId) const {
  const zones::ZoneController* zone = _zones->Find(zoneId);
  int amount = 0;
  if (auto* warehouse = dynamic_cast<const WarehouseController*>(zone)) {
    amount = warehouse->Amount();
  } else if (dynamic_cast<const SuppliersZoneController*>(zone)) {
    // The sum is taken over the whole system; the zone only selects this branch.
    for (const auto* supplier : _suppliers->AllSuppliers()) amount += supplier->Amount();
  } else if (auto* converter = dynamic_cast<const ConverterZoneController*>(zone)) {
    for (const production::RecipeStaticModel* recipe : converter->RecipesSub->AvailableRecipes()) {
      amount += converter->BehaviourSub->GetOutputCapacity(recipe->Item->Id);
    }
  } else if (auto* patch = dynamic_cast<const PatchZoneController*>(zone)) {
    const WarehouseController* all = Warehouse();
    if (!all) return 0;
    if (!all->SmartStorage().IsFeatureUnlocked()) return all->Amount();
    // Without a crop there is nothing to look up, and the amount stays 0.
    if (patch->PatchModel().HasCropAssigned()) {
      amount = all->GetItemAmount(patch->PatchModel().CropId());
    }
  }
  return amount;
}

int ZoneCapacityService::GetCapacity(const std::string& zoneId) const {
  const zones::ZoneController* zone = _zones->Find(zoneId);
  if (auto* warehouse = dynamic_cast<const WarehouseController*>(zone)) {
    return warehouse->Capacity();
  }
  if (auto* suppliers = dynamic_cast<const SuppliersZoneController*>(zone)) {
    return suppliers->GetSupplierMaxAmount();
  }
  if (auto* converter = dynamic_cast<const ConverterZoneController*>(zone)) {
    return converter->BehaviourSub->GetMaxOutputCapacity();
  }
  auto* patch = dynamic_cast<const PatchZoneController*>(zone);
  // For anything but a patch `all` stays null, so past the next check `patch` can be used without
  // a test of its own.
  const WarehouseController* all = patch ? Warehouse() : nullptr;
  if (!all) return 0;
  if (!all->SmartStorage().IsFeatureUnlocked()) return all->Capacity();
  const production::PatchZoneModel& model = patch->PatchModel();
  return model.HasCropAssigned() ? all->SmartStorage().GetAmountForItem(model.CropId()) : 0;
}

bool ZoneCapacityService::IsPerCrop() const {
  const WarehouseController* all = Warehouse();
  return all && all->SmartStorage().IsFeatureUnlocked();
}

// Gives false only for a suppliers zone; an id under which none is found counts as able to
// overflow.
bool ZoneCapacityService::CanOverflow(const std::string& zoneId) const {
  return !_zones->Find<SuppliersZoneController>(zoneId);
}

void FillStorageBar(Bar& bar, int amount, int capacity, bool warnsWhenFull) {
  auto written = [](int number) { return core::IntExtensions::ToDotSeparated(number, "N0"); };
  // No capacity gives an empty bar instead of a division by zero. The share is cut at 1, but the
  // caption keeps the true amount: 300 of 250 fills the bar and still reads 300. With 250 to hold,
  // 238 (0.952) warns and 237 (0.948) doesn't.
  bar.value = capacity > 0 ? static_cast<float>(amount) / static_cast<float>(capacity) : 0;
  bar.value = std::min(bar.value, 1.0f);
  bar.caption.text = written(amount) + OfWhole("honeyPale", written(capacity));
  bar.Wear(warnsWhenFull && bar.value >= kNearlyFull ? "FullBar" : "");
}

}  // namespace ambervine::ui
