#pragma once

#include <string>

#include "engine/base/math.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {
class Clock;
class SceneObject;
class Sign;
class Texts;
}  // namespace ambervine

namespace ambervine::zones {

class AmbervineZoneController;
class IZonesSystem;

/// A sign over a zone: its name and level, how long a build still takes, or what the spot costs.
class ZoneSign final : public Component {
 public:
  static void AddTo(SceneObject& zoneObject, const std::string& zoneId, const Vector3& place);
  void OnUpdate() override;

 private:
  std::string TextOf(const AmbervineZoneController& zone) const;

  Inject<IZonesSystem> _zonesSystem;
  Inject<Texts> _texts;
  Inject<Clock> _clock;
  std::string _zoneId;
  Ref<Sign> _sign;
  Vector3 _place{0, 0, 0};
  float _secondsToRefresh = 0;
};

}  // namespace ambervine::zones
