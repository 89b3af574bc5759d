/*
 * Runs the warehouse: goods come in through TryAddAmount, which stores what fits and sells or
 * returns the rest. The storage container calls back here for its capacity and after changes,
 * which then refresh the gauge and shelves. The smart storage part gives each item a limit, takes
 * its maximum from the container's capacity and reports new limits to OnAmountSet, which sells the
 * excess. Both parts are made in Initialize, and nearly everything else relies on them.
 */
#include "zones/warehouse/warehouse_controller.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "economy/research/investigations_system.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "people/managers/managers_system.h"
#include "production/products/products_service.h"
#include "tutorial/tutorial_ports.h"
#include "zones/game/zone_attributes.h"
#include "zones/slots/zone_slots_sub_controller.h"
#include "zones/storage/transfer_container_system.h"
#include "zones/warehouse/item_sell_service.h"
#include "zones/warehouse/shelf_visuals.h"
#include "zones/warehouse/storage_zone_view.h"

namespace ambervine::zones {

WarehouseController::WarehouseController(std::unique_ptr<ZoneModel> model)
    : AmbervineZoneController(std::move(model)) {}
WarehouseController::~WarehouseController() = default;

void WarehouseController::Initialize() {
  AmbervineZoneController::Initialize();
  // Made before the smart storage, whose MaxAmount reads the capacity of this container.
  Storage = _transfersContainerSystem->Create(eStorageContainerType::Warehouse, *this, this);
  SmartStorageSub = _smartStorageSubFactory.Create(*this);
  SmartStorageSub->SetListener(this);
}

void WarehouseController::Dispose() {
  Storage.reset();
  SmartStorageSub.reset();
  AmbervineZoneController::Dispose();
}

// Space

int WarehouseController::GetGlobalStorageCapacity() const {
  // The cast drops the fraction: a base of 100 and 20.9 from the attribute make 120.
  return _managers->GetBaseStorageAmount() + static_cast<int>(Attributes->GetAttributePlusBonus(
                                                 ZonesAttributesConstants::STORAGE_AMOUNT));
}

int WarehouseController::AvailableSpace() const {
  // Kept at 0 or more because GetItemAvailableSpace passes it to std::clamp as the upper bound,
  // which must not lie below the lower one.
  return std::max(0, Storage->RawData.SharedFreeSpace());
}

int WarehouseController::GetItemAvailableSpace(const std::string& itemId) const {
  if (!SmartStorageSub->IsFeatureUnlocked()) return AvailableSpace();
  // With a limit of 30, 25 in stock and room for 3 in all, 5 are wanted but 3 is the answer. Stock
  // above the limit gives 0.
  int wanted = SmartStorageSub->GetAmountForItem(itemId) - GetItemAmount(itemId);
  return std::clamp(wanted, 0, AvailableSpace());
}

WarehouseAddAmountResult WarehouseController::SimulateAddAmount(const std::string& itemId,
                                                                int amount) const {
  // Of 10 items with room for 3, the surplus is 7. With smart storage unlocked these 7 are sold,
  // otherwise they are returned and bring no money; either way AmountAdded() is 3.
  int surplus = amount - std::min(GetItemAvailableSpace(itemId), amount);
  WarehouseAddAmountResult result{.AmountRequested = amount};
  (SmartStorageSub->IsFeatureUnlocked() ? result.AmountSold : result.AmountReturned) = surplus;
  result.MoneyObtained = _sellService->CalculateSellCost(itemId, result.AmountSold);
  return result;
}

// Items

WarehouseAddAmountResult WarehouseController::TryAddAmount(const std::string& itemId, int amount) {
  // The split is settled before the stock changes, since adding first would shrink the space it is
  // measured by.
  WarehouseAddAmountResult result = SimulateAddAmount(itemId, amount);
  if (result.AmountAdded() > 0) Storage->RawData.AddAmount(itemId, result.AmountAdded());
  if (result.AmountSold > 0) _sellService->SellItem(itemId, result.AmountSold);
  return result;
}

void WarehouseController::SetAmount(const std::string& itemId, int amount,
                                    bool checkAvailableSpace) {
  if (amount > 0) Storage->RawData.SetAmount(itemId, amount, checkAvailableSpace);
}

bool WarehouseController::SellItem(const std::string& itemId, int sellAmount) {
  if (GetItemAmount(itemId) < sellAmount) {
    Log::Warning("Error: Trying to sell more items than the available actually.");
    return false;
  }
  Storage->RawData.SubtractAmount(itemId, sellAmount);
  _sellService->SellItem(itemId, sellAmount);
  return true;
}

void WarehouseController::RemoveRandomItem(int amount) {
  std::vector<std::string> free;
  for (const std::string& itemId : Storage->ItemTypes()) {
    if (Storage->TransferOps.GetAvailableItemAmount(itemId) > 0) free.push_back(itemId);
  }
  if (free.empty()) return;
  const std::string& itemId = _random->Pick(free);
  int available = Storage->TransferOps.GetAvailableItemAmount(itemId);
  // Takes less when less is available: of 5 asked for with 3 available, 3 go.
  Storage->RawData.SubtractAmount(itemId, std::min(available, amount));
}

void WarehouseController::OnAmountAdded(StorageContainer&, const std::string&, int) {
  if (IsFull()) _tutorialsSystem->TryStartTutorial("NEW_TUT_WAREHOUSE_FULL");
}

void WarehouseController::OnContainerChanged(StorageContainer&) {
  RefreshCapacityView();
}

void WarehouseController::OnAmountSet(const std::string& itemId, int amount) {
  // With 12 in stock and a new limit of 8, 4 are sold. A limit above the stock gives a negative
  // surplus and changes nothing.
  int surplus = GetItemAmount(itemId) - amount;
  if (surplus > 0) SellItem(itemId, surplus);
}

// The scene

SlotController* WarehouseController::DeliveryManSlot() const {
  return Slots->GetFreeSlotSafe(eSlotType::DELIVER);
}

SlotController* WarehouseController::PickUpSlot() const {
  return Slots->GetFreeSlotSafe(eSlotType::PICKUP);
}

Ref<SceneObject> WarehouseController::GetStorageBindingPoint(const StorageContainer&) const {
  return AmbervineView() ? AmbervineView()->alertsPivot : nullptr;
}

void WarehouseController::RefreshCapacityView() {
  auto* view = dynamic_cast<AmbervineStorageZoneView*>(AmbervineView());
  // Storage is null before Initialize and after Dispose, and Capacity() would dereference it. A
  // capacity of 0 must stop here too, as it is the divisor below.
  int capacity = Storage ? Capacity() : 0;
  if (!view || capacity <= 0) return;
  const auto whole = static_cast<float>(capacity);
  view->RefreshCapacityView(static_cast<float>(Amount()) / whole);
  std::vector<std::pair<std::string, int>> stock;
  for (const auto& [itemId, amount] : Storage->RawData.Items()) {
    if (amount > 0) stock.emplace_back(itemId, amount);
  }
  // Largest first, because ShowGoods drops the goods at the end when shelves run out. The stable
  // sort leaves equal amounts in the container's order.
  std::ranges::stable_sort(stock, std::greater(), &std::pair<std::string, int>::second);
  std::vector<AmbervineStorageZoneView::Good> goods;
  for (const auto& [itemId, amount] : stock) {
    // A share of the whole capacity, not of the stock: 30 units in a warehouse for 200 give 0.15.
    const float part = static_cast<float>(amount) / whole;
    std::string look = _shelves->GetWarehouseShelvesTemplateSufix(itemId, part);
    // An item without a look is left out, or it would use up a shelf with nothing on it.
    if (!look.empty()) goods.push_back({itemId, std::move(look)});
  }
  view->ShowGoods(std::move(goods));
}

void WarehouseController::ShowViewCurrentLevel() {
  AmbervineZoneController::ShowViewCurrentLevel();
  RefreshCapacityView();
}

void WarehouseController::RefreshZoneLogicInternal() {
  AmbervineZoneController::RefreshZoneLogicInternal();
  if (IsBuilt()) RefreshCapacityView();
}

// Saving

std::unique_ptr<AmbervineZoneSaveModel> WarehouseController::GeneratePersistentModel() const {
  auto saveModel = std::make_unique<WarehouseZoneSaveModel>();
  saveModel->storageSaveModel = Storage->ToDictionary();
  saveModel->smartStorage =
      std::make_unique<SmartStorageSaveModel>(SmartStorageSub->GenerateSaveModel());
  return saveModel;
}

void WarehouseController::LoadInternal(const ZoneSaveModel& saveModel) {
  auto* saved = dynamic_cast<const WarehouseZoneSaveModel*>(&saveModel);
  // A save model of another type leaves the stock and the limits as they are.
  if (!saved) return;
  Storage->Load(saved->storageSaveModel);
  // Loading limits doesn't call OnAmountSet, so nothing of the stock just loaded is sold here.
  if (saved->smartStorage) SmartStorageSub->LoadSaveModel(*saved->smartStorage);
}

// The amounts that the player wants

bool WarehouseSmartStorageSubController::IsFeatureUnlocked() const {
  return _investigations->IsUnlocked(SMART_STORAGE_INVESTIGATION_ID);
}

std::vector<std::string> WarehouseSmartStorageSubController::AvailableItemIds() const {
  std::vector<std::string> ids;
  for (const auto& [id, item] : _products->Items()) {
    // Items without a visual group are left out as well, even if an unlocked recipe uses them.
    if (!item.VisualGroup.empty() && item.VisualGroup != "MANUFACTURED" &&
        _products->HasAnyRecipeUnlockedWithItemAsIngredient(id)) {
      ids.push_back(id);
    }
  }
  return ids;
}

int WarehouseSmartStorageSubController::GetAmountForItem(const std::string& itemId) const {
  // Locked means no limit here, unlike in the base class, where it reads as 0.
  if (!IsFeatureUnlocked()) return MaxAmount();
  const int* amount = _storage.Find(itemId);
  // An item that was never set gets the equal share. The clamp follows the capacity of the moment,
  // so a stored limit may read lower than it was set.
  return std::clamp(amount ? *amount : EqualShare(), 0, std::max(0, MaxAmount()));
}

int WarehouseSmartStorageSubController::EqualShare() const {
  constexpr int kLeastGoods = 2;
  // Three goods in a capacity of 100 get 33 each. The least of 2 keeps a single good at 50 instead
  // of the whole warehouse, and prevents a division by 0 when no item is available.
  return MaxAmount() / std::max(kLeastGoods, static_cast<int>(AvailableItemIds().size()));
}

void WarehouseSmartStorageSubController::SetAmountForItem(const std::string& itemId, int amount) {
  if (!IsFeatureUnlocked()) return;
  // With a capacity of 100, 99 is stored as 99, but 100 or more becomes kAllThatFits, so that the
  // limit isn't tied to today's capacity. The limits of other items aren't lowered as in the base
  // class; together they may exceed the capacity, and AvailableSpace bounds what is really added.
  _storage[itemId] = amount < MaxAmount() ? std::max(0, amount) : kAllThatFits;
  TellListener(itemId);
}

}  // namespace ambervine::zones
