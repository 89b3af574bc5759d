#pragma once

#include <memory>
#include <string>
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

/// A place for one good: a template of "looks/shelf" lies there.
class WarehouseShelfView final : public Component {
 public:
  const std::string& ItemId() const { return _itemId; }
  /// Without a look there is nothing to be seen.
  void Show(const std::string& itemId, const std::string& look);
  void Clear() { Show({}, {}); }

 private:
  Factory<shell::TemplateCollectionLoader> _loaders;
  std::unique_ptr<shell::TemplateCollectionLoader> _loader;
  std::string _itemId;
};

/// A zone whose look may have such a gauge, and such places.
class AmbervineStorageZoneView final : public AmbervineZoneView {
 public:
  struct Good {
    std::string itemId, look;
  };
  void RefreshZoneViewData() override;
  void RefreshCapacityView(float fraction);
  /// As many as have room, the first ones first. Whatever lies there already keeps its place.
  void ShowGoods(std::vector<Good> goods);

 private:
  Ref<AmbervineStorageCapacityView> _capacityView;
  std::vector<Ref<WarehouseShelfView>> _shelves;
};

}  // namespace ambervine::zones
