#pragma once

#include <vector>

#include "engine/container/inject.h"
#include "zones/zone/zones_system.h"

namespace ambervine {
class Scenes;
}

namespace ambervine::zones {

class IZonesInSceneService {
 public:
  virtual ~IZonesInSceneService() = default;
  virtual std::vector<Ref<IZoneView>> FindZoneViewsInScene() = 0;
};

/// Every active zone view of the loaded scenes.
class ZonesInSceneDefaultService final : public IZonesInSceneService {
 public:
  std::vector<Ref<IZoneView>> FindZoneViewsInScene() override;

 private:
  Inject<Scenes> _scenes;
};

/// Fills a freshly loaded city with its zones.
class ZonesCreationService {
 public:
  /// A zone for every zone view of the scene.
  void Create();
  /// Links the zones as their views stand in each other.
  void ResolveHierarchy();
  /// The one in whose view the zone's view stands; null without one.
  ZoneController* FindParentZoneInScene(const ZoneController& zone) const;

 private:
  Inject<IZonesSystem> _zonesSystem;
  Inject<IZonesInSceneService> _zonesInScene;
};

}  // namespace ambervine::zones
