/*
 * Shows the stock of a storage zone: a gauge whose objects appear step by step, and shelves that
 * each show one good. RefreshZoneViewData finds both in the current look, and the other methods
 * work on what it found.
 */
#include "zones/warehouse/storage_zone_view.h"

#include <algorithm>

#include "engine/space/colliders.h"

namespace ambervine::zones {

int AmbervineStorageCapacityView::GetCapacityState(float fraction) const {
  auto isBelow = [&](int percentage) { return fraction < static_cast<float>(percentage) / 100; };
  // With limits of 25, 50 and 75, a fraction of 0.5 isn't below 50 and gives state 2. From 0.75 on
  // nothing is found and the state is 3, so there is one state more than limits.
  auto next = std::ranges::find_if(capacityStatesPercentages, isBelow);
  return static_cast<int>(next - capacityStatesPercentages.begin());
}

void AmbervineStorageCapacityView::RefreshCapacityView(float fraction) {
  int state = GetCapacityState(fraction);
  // The last state starts at -1, which GetCapacityState can't return, so the first call gets
  // through.
  if (state == std::exchange(_lastCapacityState, state)) return;
  for (int i = 0; i < static_cast<int>(objectsByStates.size()); ++i) {
    if (objectsByStates[i]) objectsByStates[i]->SetActive(i <= state);
  }
}

void WarehouseShelfView::Show(const std::string& itemId, const std::string& look) {
  _itemId = itemId;
  if (!_loader) _loader = _loaders.Create("looks", "shelf", Object());
  if (look.empty()) {
    _loader->Unload();
  } else {
    _loader->Load(look);
  }
}

void AmbervineStorageZoneView::RefreshZoneViewData() {
  AmbervineZoneView::RefreshZoneViewData();
  _capacityView = Object().GetInChildren<AmbervineStorageCapacityView>(Inactive::Include);
  _shelves.clear();
  if (SceneInstance()) {
    _shelves = SceneInstance()->GetAllInChildren<WarehouseShelfView>(Inactive::Include);
  }
}

void AmbervineStorageZoneView::ShowGoods(std::vector<Good> goods) {
  // Cut before the matching, so a shelf whose good is no longer among the first ones becomes free
  // for another.
  goods.resize(std::min(goods.size(), _shelves.size()));
  std::vector<WarehouseShelfView*> free;
  for (const Ref<WarehouseShelfView>& shelf : _shelves) {
    auto good = std::ranges::find(goods, shelf->ItemId(), &Good::itemId);
    if (good == goods.end()) {
      free.push_back(shelf.Get());
    } else {
      shelf->Show(good->itemId, good->look);
      // What remains in the list, still in its order, is what has no shelf yet.
      goods.erase(good);
    }
  }
  for (std::size_t i = 0; i < free.size(); ++i) {
    if (i < goods.size()) {
      free[i]->Show(goods[i].itemId, goods[i].look);
    } else {
      free[i]->Clear();
    }
  }
  for (const Ref<WarehouseShelfView>& shelf : _shelves) {  // goods are part of what is tapped
    for (auto& collider : shelf->Object().GetAllInChildren<Collider>(Inactive::Include)) {
      collider->Object().SetName(id);
    }
  }
}

void AmbervineStorageZoneView::RefreshCapacityView(float fraction) {
  // A look without a gauge is searched again on each call.
  if (!_capacityView) RefreshZoneViewData();
  if (_capacityView) _capacityView->RefreshCapacityView(fraction);
}

}  // namespace ambervine::zones
