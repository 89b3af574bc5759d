/*
 * Draws what a storage holds, either as a row of icons with amounts or as a sign with the total
 * and the capacity. The common base remembers the storage and moves the view along with its
 * binding point on each late update while it is shown. Amounts are different: they are read only
 * when Refresh is called, so whoever changes a storage has to see to that.
 */
#include "zones/storage/storage_items_views.h"

#include <algorithm>

#include "core/formatting/number_formatting.h"
#include "engine/view/marks.h"
#include "production/products/products_service.h"
#include "zones/storage/storage_container.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {

void StorageItemsView::SetData(StorageContainer& storage) {
  _storage = storage;
  Object().SetName("StorageView_" + storage.OwnerId());
}

// Ends in the virtual SetData with one argument, so the icons view also forgets its ids when it is
// called this way.
void StorageItemsView::SetData(StorageContainer& storage, eStorageContainerType containerType) {
  _destinationContainerType = containerType;
  SetData(storage);
}

void StorageItemsView::OnLateUpdate() {
  if (_visuals->IsActive()) FollowBindingPoint();
}

void StorageItemsView::FollowBindingPoint() {
  Ref<SceneObject> point = _storage ? _storage->BindingPoint() : nullptr;
  // Without a storage or a binding point the view stays where it was.
  if (!point) return;
  Object().SetPosition(point->Position());
  _visuals->Get<Mark>()->owner = point;
}

void StorageItemsView::Show() {
  // Moved before it is switched on: OnLateUpdate skips hidden views, so the position may be out of
  // date by now.
  FollowBindingPoint();
  _visuals->SetActive(true);
}

void StorageItemsView::Hide() {
  _visuals->SetActive(false);
}

// Icons

void TransferStorageItemsIconsView::Build(SceneObject& root) {
  auto& view = root.Add<TransferStorageItemsIconsView>();
  view._visuals = root.AddChild("Visuals");
  view._row = view._visuals->Add<Amounts>();
  view._row->rank = 1;
  view._row->staysInMenus = true;
}

void TransferStorageItemsIconsView::SetData(StorageContainer& storage) {
  // The view comes from a pool and may still have the ids of an earlier storage. Ids therefore
  // have to be set after SetData, not before.
  _alwaysVisibleItemIDs.clear();
  StorageItemsView::SetData(storage);
}

void TransferStorageItemsIconsView::SetItemAlwaysVisible(const std::string& itemID,
                                                         bool alwaysVisible) {
  // Erasing first keeps an id from being listed twice, however often it is set.
  std::erase(_alwaysVisibleItemIDs, itemID);
  if (alwaysVisible) _alwaysVisibleItemIDs.push_back(itemID);
}

bool TransferStorageItemsIconsView::IsWarehouseFull() const {
  auto* warehouse = _zones->FindFirst<WarehouseController>();
  // With smart storage it sells what is too much.
  return warehouse && warehouse->IsFull() && !warehouse->SmartStorage().IsFeatureUnlocked();
}

void TransferStorageItemsIconsView::Refresh() {
  _row->entries.clear();
  if (!_storage) return;
  // Worked out once for the whole row. The warehouse is looked up only if the items are bound for
  // it; when they are stuck, each icon is replaced but the amounts stay.
  bool isStuck = _destinationContainerType == eStorageContainerType::Warehouse && IsWarehouseFull();
  for (const auto& [itemId, amount] : _storage->RawData.Items()) {
    // Storages go on listing items at 0. Those are left out unless marked always visible, and then
    // read "x0".
    if (amount < 1 && std::ranges::count(_alwaysVisibleItemIDs, itemId) == 0) continue;
    _row->entries.push_back(
        {isStuck ? "forbidden" : _products->GetIconName(itemId), "x" + std::to_string(amount)});
  }
}

// Numbers

void TransferStorageItemsNumbersView::Build(SceneObject& root) {
  auto& view = root.Add<TransferStorageItemsNumbersView>();
  view._visuals = root.AddChild("Visuals");
  view._sign = view._visuals->Add<Sign>();
  view._sign->rank = 1;
  view._sign->isSmall = true;
  view._sign->plate = marks::kSteel;
}

void TransferStorageItemsNumbersView::Refresh() {
  if (!_storage) return;
  const StorageRawData& items = _storage->RawData;
  auto format = [](int value) { return core::IntExtensions::ToDotSeparated(value, "N0"); };
  // With 12 items and room for 40 the sign reads "12/40" in white; at 40 of 40 it turns to honey.
  _sign->text = format(items.SharedAmount()) + "/" + format(items.SharedCapacity());
  _sign->color = items.SharedIsFull() ? marks::kHoney : marks::kWhite;
}

}  // namespace ambervine::zones
