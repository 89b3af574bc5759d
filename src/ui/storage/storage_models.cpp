/*
 * Turns the state of the warehouse, products and suppliers into plain structs for the screens.
 * Each call asks the systems anew and keeps nothing, so a model is a snapshot that callers must
 * fetch again to follow changes. What cannot be found yields an empty model, a zero or false.
 * SellItem alone is there to change something.
 */
#include "ui/storage/storage_models.h"

#include <cmath>

#include "core/formatting/short_time.h"
#include "economy/requirements/requirements_system.h"
#include "engine/base/table.h"
#include "engine/texts/texts.h"
#include "production/products/products_service.h"
#include "ui/services/ui_icon_service.h"
#include "ui/services/ui_items_service.h"
#include "zones/suppliers/suppliers_system.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

// Goods

zones::WarehouseController* StorageModelsService::Warehouse() const {
  // Null when there is no warehouse; both callers check for it.
  return _zones->FindFirst<zones::WarehouseController>();
}

GoodModel StorageModelsService::ToModel(const production::AmbervineItemStaticModel& item) const {
  const zones::WarehouseController* warehouse = Warehouse();
  return {.id = item.Id,
          .name = _items->GetName(item.Id),
          .icon = _icons->GetItemIcon(item.Id),
          .amount = warehouse ? warehouse->GetItemAmount(item.Id) : 0,
          .isUnlocked = _products->HasAnyRecipeUnlockedWithItemAsIngredient(item.Id),
          .price = _products->GetItemPriceFromWarehouseSell(item.Id)};
}

/// The texts decide which groups of items have a shelf.
std::vector<ShelfModel> StorageModelsService::GetShelves() const {
  Table<std::string, ShelfModel> byGroup;
  for (const auto& [id, item] : _products->Items()) {
    // An item of group FRUIT needs the text FRUIT_GROUP_NAME in PRODUCTS; without it the item is
    // on no shelf, though GetGood still finds it.
    std::string name = item.VisualGroup + "_GROUP_NAME";
    if (item.VisualGroup.empty() || !_texts->Has(name, "PRODUCTS")) continue;
    // The first item of a group creates its shelf; later ones write the same group and name again
    // and add themselves.
    ShelfModel& shelf = byGroup[item.VisualGroup];
    shelf.group = item.VisualGroup;
    shelf.name = _texts->Get(name, "PRODUCTS");
    shelf.goods.push_back(ToModel(item));
  }
  std::vector<ShelfModel> shelves;
  for (auto& [group, shelf] : byGroup) shelves.push_back(std::move(shelf));
  return shelves;
}

GoodModel StorageModelsService::GetGood(const std::string& itemId) const {
  const production::AmbervineItemStaticModel* item = _products->GetItem(itemId);
  return item ? ToModel(*item) : GoodModel();
}

bool StorageModelsService::SellItem(const std::string& itemId, int amount) {
  zones::WarehouseController* warehouse = Warehouse();
  // False both without a warehouse and when the warehouse refuses.
  return warehouse && warehouse->SellItem(itemId, amount);
}

// Orders

std::vector<std::string> StorageModelsService::GetMaterialIds() const {
  std::vector<std::string> ids;
  for (const zones::SupplierController* supplier : _suppliers->GetAvailableProducts()) {
    const std::string& research = supplier->RequiredResearch();
    // A supplier that names no research is never held back here.
    if (!research.empty() && _requirements->IsLockedByCity(research, 1)) continue;
    ids.push_back(supplier->Product());
  }
  return ids;
}

MaterialModel StorageModelsService::GetMaterial(const std::string& itemId) const {
  const zones::SupplierController* supplier = _suppliers->GetSupplier(itemId);
  if (!supplier) return {};
  return {itemId, _items->GetName(itemId), _icons->GetItemIcon(itemId), supplier->Amount(),
          supplier->MaxAmount()};
}

DeliveryModel StorageModelsService::GetDelivery() const {
  // Rounded up, so 0.2 seconds left count as 1 and zero appears only when the time is over.
  auto time = [this](float seconds) { return core::ShortTime(*_texts, std::ceil(seconds)); };
  return {.isDelivering = _suppliers->IsDelivering(),
          .hasOrders = _suppliers->IsOnGoing(),
          .canSkip = _suppliers->CanAccelerate(),
          .progress = _suppliers->Progress(),
          .remainingTime = time(_suppliers->RemainingTime()),
          .cooldown = time(_suppliers->Cooldown())};
}

}  // namespace ambervine::ui
