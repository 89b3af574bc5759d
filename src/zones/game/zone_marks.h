#pragma once

#include <string>

#include "engine/container/inject.h"
#include "zones/game/ambervine_zone_view.h"

namespace ambervine {
class Sign;
class Texts;
}  // namespace ambervine

namespace ambervine::zones {

class AmbervineZoneController;
class IZonesSystem;

/// Names the zone that can be built on a spot, and shows whether it can be built yet.
class SpecialZoneBuildeableIndicator final : public ZoneIndicator {
 public:
  /// A mark of this kind for a zone, as a child of its view.
  static SpecialZoneBuildeableIndicator& AddTo(SceneObject& zoneObject, const std::string& zoneId,
                                               const Vector3& place);
  void Refresh() override;

 private:
  std::string _zoneId;
  Ref<Sign> _title;
  Ref<SceneObject> _lockedContent, _buildeableContent;  // one of them is shown
  Inject<IZonesSystem> _zonesSystem;
  Inject<Texts> _texts;
};

/// Shows the next level of a zone that waits for the player to complete it.
class ZoneReadyToCompleteIndicator final : public ZoneIndicator {
 public:
  static ZoneReadyToCompleteIndicator& AddTo(SceneObject& zoneObject, const std::string& zoneId,
                                             const Vector3& place);
  void Show() override;

 private:
  std::string _zoneId;
  Ref<Sign> _nextLevelLabel;
  Inject<IZonesSystem> _zonesSystem;
};

}  // namespace ambervine::zones
