#pragma once

#include <string>

#include "engine/base/math.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {
class Clock;
class SceneObject;
class Sign;
}  // namespace ambervine

namespace ambervine::zones {

class AmbervineZoneController;
class IZonesSystem;

/// A sign over a zone where the player can act: what the spot costs, or how long a build still
/// takes.
class ZoneSign final : public Component {
 public:
  static void AddTo(SceneObject& zoneObject, const std::string& zoneId, const Vector3& place);
  void OnUpdate() override;

 private:
  std::string TextOf(const AmbervineZoneController& zone) const;

  Inject<IZonesSystem> _zonesSystem;
  Inject<Clock> _clock;
  std::string _zoneId;
  Ref<Sign> _sign;
  Vector3 _place{0, 0, 0};
  float _secondsToRefresh = 0;
};

}  // namespace ambervine::zones
