/*
 * Answers what the waiting guests ordered, how much of it is in stock, and where to send the
 * player for what is short. The counts start from WaitingClients, whose filter lets other methods
 * use a client's order without checks, and are summed per item before they are compared with
 * stock. Navigation turns an item into a zone id through PlaceToGet or PatchFor and hands it to
 * NavigateTo. No results are kept: each call works them out again from the injected systems.
 */
#include "ui/orders/orders_ui_service.h"

#include <algorithm>

#include "core/formatting/number_formatting.h"
#include "core/formatting/short_time.h"
#include "engine/base/log.h"
#include "engine/texts/texts.h"
#include "people/clients/client_controller.h"
#include "people/orders/orders_system.h"
#include "production/converters/converter_zone_controller.h"
#include "production/converters/converters_service.h"
#include "production/garden/patch_zone.h"
#include "production/garden/plot_zone.h"
#include "production/products/products_service.h"
#include "production/workers/converter_worker_controller.h"
#include "ui/navigation/navigation_service.h"
#include "ui/services/ui_icon_service.h"
#include "ui/services/ui_items_service.h"
#include "ui/storage/zone_capacity_service.h"
#include "zones/suppliers/suppliers_system.h"
#include "zones/suppliers/suppliers_zone.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

// Starts from the clients and drops those without an unassigned order or without an order object.
// Here auto makes a copy, so erasing leaves the system's own list as it was. Callers rely on this
// filter when they dereference client->Order.
std::vector<people::ClientController*> OrdersUIService::WaitingClients() const {
  auto orders = _orders->ActiveOrdersNotAssigned();
  auto clients = _clients->Clients();
  std::erase_if(clients, [&](const people::ClientController* client) {
    bool isWaiting = std::any_of(orders.begin(), orders.end(), [&](const auto* order) {
      return order->ClientId == client->Id();
    });
    return !isWaiting || !client->Order || !client->Order->HasOrder();
  });
  return clients;
}

std::vector<WaitingOrderModel> OrdersUIService::GetOrders() const {
  std::vector<WaitingOrderModel> orders;
  for (const people::ClientController* client : WaitingClients()) {
    WaitingOrderModel order{.clientId = client->Id(), .patience = GetPatience(client->Id())};
    for (const auto& product : client->Order->ClientOrder()->Products()) {
      order.dishes.push_back({_icons->GetItemIcon(product.id),
                              core::IntExtensions::ToDotSeparated(product.amount, "N0")});
    }
    orders.push_back(std::move(order));
  }
  return orders;
}

bool OrdersUIService::IsAnyCookWaiting() const {
  return std::ranges::any_of(
      _zones->FindBuiltZones<production::ConverterZoneController>(), [](const auto* station) {
        return std::ranges::any_of(station->GetWorkers(), [](const auto* cook) {
          return !cook->WorkerModel().MissingItemId.empty();
        });
      });
}

PatienceModel OrdersUIService::GetPatience(int clientId) const {
  const people::ClientController* client = _clients->TryGetClient(clientId);
  // A guest who has gone, has no patience or started with zero seconds counts as not waiting,
  // which also keeps zero out of the division below. With 30 of 120 seconds left the share is
  // 0.25; negative time is raised to 0, and a share above 1 is cut to 1.
  bool isWaiting = client && client->Patience && client->Patience->InitialSeconds() > 0;
  float seconds = isWaiting ? std::max(0.0f, client->Patience->SecondsLeft()) : 0;
  return {.left = isWaiting ? std::min(1.0f, seconds / client->Patience->InitialSeconds()) : 0,
          .time = core::ShortTime(*_texts, seconds)};
}

Table<std::string, int> OrdersUIService::OrderedAmounts() const {
  Table<std::string, int> amounts;
  for (const people::ClientController* client : WaitingClients()) {
    for (const auto& product : client->Order->ClientOrder()->Products()) {
      amounts[product.id] += product.amount;
    }
  }
  return amounts;
}

// A full warehouse is reported only while the item is short, so one with enough stock never
// carries the flag.
NeededItemModel OrdersUIService::Needed(const std::string& itemId, int stock, int need) const {
  return {itemId,
          _items->GetName(itemId),
          _icons->GetItemIcon(itemId),
          stock,
          need,
          stock < need && HasNoRoomFor(itemId)};
}

int OrdersUIService::StockAtStation(const std::string& itemId) const {
  const auto* station = _converters->GetConverterForItemId(itemId);
  return station ? station->StorageSub->GetOutputItemAmount(itemId) : 0;
}

int OrdersUIService::InStock(const std::string& ingredientId) const {
  const auto* warehouse = Warehouse();
  return (warehouse ? warehouse->GetItemAmount(ingredientId) : 0) + StockAtStation(ingredientId);
}

bool OrdersUIService::IsInHouse(const std::string& ingredientId) const {
  return InStock(ingredientId) > 0 || IsComing(ingredientId);
}

std::vector<NeededItemModel> OrdersUIService::GetAllProductsNeeded() const {
  std::vector<NeededItemModel> needed;
  for (const auto& [id, amount] : OrderedAmounts()) {
    needed.push_back(Needed(id, StockAtStation(id), amount));
  }
  return needed;
}

std::vector<NeededItemModel> OrdersUIService::GetAllIngredientsNeeded() const {
  Table<std::string, int> amounts;
  for (const auto& [id, amount] : OrderedAmounts()) {
    // Opens up one level of the recipe: 3 dishes that take 2 of a part need 6. A part that is
    // cooked itself stays a single entry, and a dish without a recipe adds nothing.
    const production::RecipeStaticModel* recipe = _products->GetRecipeForItem(id);
    if (!recipe) continue;
    for (const auto& part : recipe->Ingredients) amounts[part.ItemId()] += part.Amount * amount;
  }
  std::vector<NeededItemModel> needed;
  for (const auto& [id, amount] : amounts) needed.push_back(Needed(id, InStock(id), amount));
  return needed;
}

const char* OrdersUIService::PatchTypeOf(const std::string& itemId) const {
  const production::AmbervineItemStaticModel* item = _products->GetItem(itemId);
  if (item && item->VisualGroup == "CROP") return production::PatchTypes::GARDEN;
  if (item && item->VisualGroup == "FISH") return production::PatchTypes::FISHING;
  return nullptr;
}

void OrdersUIService::NavigateToZone(const std::string& itemId) const {
  NavigateTo(PlaceToGet(itemId), itemId);
}

void OrdersUIService::NavigateTo(const std::string& zoneId, const std::string& itemId) const {
  if (zoneId.empty()) {
    const char* place = PatchTypeOf(itemId) ? "Plot zone with" : "convertor from";
    return Log::Error("#ORDERS_SERVICE_UI# Dont found " + std::string(place) + " item " + itemId);
  }
  _navigation->Navigate("ORDER", zoneId, NavigationConstants::SOURCE_TYPE_NOTIFICATION,
                        NavigationConstants::TARGET_TYPE_ZONE);
}

void OrdersUIService::NavigateToWhatLacks(const std::string& itemId) const {
  const auto* warehouse = Warehouse();
  if (const char* patchType = PatchTypeOf(itemId)) {
    // What is over a limit is harvested all the same, and sold.
    const bool hasLimits = warehouse && warehouse->SmartStorageSub->IsFeatureUnlocked();
    // Once limits are unlocked, a full warehouse doesn't hold up the patch, so this goes around
    // PlaceToGet, which could lead to the warehouse instead.
    return NavigateTo(hasLimits ? PatchFor(itemId, patchType) : PlaceToGet(itemId), itemId);
  }
  const production::RecipeStaticModel* recipe = _products->GetRecipeForItem(itemId);
  if (recipe && warehouse) {
    for (const auto& part : recipe->Ingredients) {
      // Compares with what one portion takes, not with all that is ordered: with 2 in stock and a
      // part of 3, the player is sent for that part. When several are short, the order of the
      // recipe decides.
      if (InStock(part.ItemId()) < part.Amount) return NavigateToZone(part.ItemId());
    }
  }
  NavigateToZone(itemId);
}

const zones::WarehouseController* OrdersUIService::Warehouse() const {
  return _zones->FindFirst<zones::WarehouseController>();
}

bool OrdersUIService::HasNoRoomFor(const std::string& itemId) const {
  const auto* warehouse = Warehouse();
  if (!PatchTypeOf(itemId) || !warehouse) return false;
  // Without limits, what the cooks take out is soon filled again with the same goods.
  const float enough = warehouse->SmartStorageSub->IsFeatureUnlocked()
                           ? 0
                           : (1 - kNearlyFull) * static_cast<float>(warehouse->Capacity());
  return static_cast<float>(warehouse->GetItemAvailableSpace(itemId)) <= enough && IsComing(itemId);
}

bool OrdersUIService::IsComing(const std::string& itemId) const {
  return std::ranges::any_of(_suppliers->GetAvailableProducts(),
                             [&](const zones::SupplierController* supplier) {
                               return supplier->Product() == itemId && supplier->Amount() > 0;
                             }) ||
         _zones->FindFirst<production::PatchZoneController>([&](const auto& patch) {
           return patch.IsBuilt() && patch.PatchModel().CropId() == itemId;
         });
}

std::string OrdersUIService::PlaceToGet(const std::string& itemId) const {
  // Comes first, because finding a patch doesn't help while its goods can't be put away.
  // HasNoRoomFor is true only when there is a warehouse, so the pointer isn't null here.
  if (HasNoRoomFor(itemId)) return Warehouse()->ZoneId();
  if (const char* patchType = PatchTypeOf(itemId)) return PatchFor(itemId, patchType);
  const auto* station = _converters->GetConverterForItemId(itemId);
  return station ? station->ZoneId() : "";
}

/// The patch that grows it, else any other, else what can be built for one. While nothing can, the
/// suppliers bring it; without them, what is missing stands where one will be.
std::string OrdersUIService::PatchFor(const std::string& itemId, const char* patchType) const {
  // Candidates are ranked: 5 is a built patch with this crop, 4 any other built one, 3 something
  // that can be built now, 2 the suppliers and 1 what can't be built yet. Locked zones are never
  // offered, and the result is empty if no candidate is left.
  const zones::AmbervineZoneController* nearest = nullptr;
  int most = 0;
  auto canBeBuilt = [](const zones::AmbervineZoneController& zone) {
    return zone.CanBeUpgraded() || zone.Model().readyToCompleteBuild;
  };
  auto offer = [&](const zones::AmbervineZoneController* zone, int nearness) {
    if (!zone || !zone->IsUnlocked() || nearness < most) return;
    // At equal rank a built patch replaces the earlier one, so the last found wins, while an
    // unbuilt zone leaves the first in place.
    if (nearness == most && !zone->IsBuilt()) return;  // the next to build, but the newest of all
    nearest = zone;
    most = nearness;
  };
  for (const auto* patch : _zones->Find<production::PatchZoneController>(
           [&](const auto& each) { return each.Model().staticModel.zoneType == patchType; })) {
    const auto* farm =
        dynamic_cast<const zones::AmbervineZoneController*>(patch->Hierarchy->ParentZone());
    if (patch->IsBuilt()) {
      offer(patch, patch->PatchModel().CropId() == itemId ? 5 : 4);
    } else {
      // While the parent isn't built, it is offered in the patch's place. The cast above gives
      // null for a parent of another type, and then the patch adds no candidate.
      const auto* next = patch->IsParentBuilt() ? patch : farm;
      if (next) offer(next, canBeBuilt(*next) ? 3 : 1);
    }
  }
  const auto* suppliers = _zones->FindFirst<zones::SuppliersZoneController>();
  if (suppliers && (suppliers->IsBuilt() || canBeBuilt(*suppliers))) offer(suppliers, 2);
  return nearest ? nearest->Model().id : "";
}

}  // namespace ambervine::ui
