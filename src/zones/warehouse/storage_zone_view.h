#pragma once

#include <vector>

#include "zones/game/ambervine_zone_view.h"

namespace ambervine::zones {

/// Shows how full a storage is: the fuller, the more of its objects.
class AmbervineStorageCapacityView final : public Component {
 public:
  // Set by whoever builds the look.
  std::vector<int> capacityStatesPercentages;  // where the next state begins; rising
  std::vector<Ref<SceneObject>> objectsByStates;

  void RefreshCapacityView(float fraction);
  int GetCapacityState(float fraction) const;

 private:
  int _lastCapacityState = -1;
};

/// A zone whose look may have such a gauge.
class AmbervineStorageZoneView final : public AmbervineZoneView {
 public:
  void RefreshZoneViewData() override;
  void RefreshCapacityView(float fraction);

 private:
  Ref<AmbervineStorageCapacityView> _capacityView;
};

}  // namespace ambervine::zones
