#include "zones/warehouse/storage_zone_view.h"

#include <algorithm>

namespace ambervine::zones {

int AmbervineStorageCapacityView::GetCapacityState(float fraction) const {
  auto isBelow = [&](int percentage) { return fraction < static_cast<float>(percentage) / 100; };
  auto next = std::ranges::find_if(capacityStatesPercentages, isBelow);
  return static_cast<int>(next - capacityStatesPercentages.begin());
}

void AmbervineStorageCapacityView::RefreshCapacityView(float fraction) {
  int state = GetCapacityState(fraction);
  if (state == std::exchange(_lastCapacityState, state)) return;
  for (int i = 0; i < static_cast<int>(objectsByStates.size()); ++i) {
    if (objectsByStates[i]) objectsByStates[i]->SetActive(i <= state);
  }
}

void AmbervineStorageZoneView::RefreshZoneViewData() {
  AmbervineZoneView::RefreshZoneViewData();
  _capacityView = Object().GetInChildren<AmbervineStorageCapacityView>(Inactive::Include);
}

void AmbervineStorageZoneView::RefreshCapacityView(float fraction) {
  if (!_capacityView) RefreshZoneViewData();
  if (_capacityView) _capacityView->RefreshCapacityView(fraction);
}

}  // namespace ambervine::zones
