#pragma once

#include <string>

#include "engine/base/math.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {
class Clock;
class SceneObject;
class Sign;
class Stage;
class Texts;
}  // namespace ambervine

namespace ambervine::zones {

class IZonesSystem;
class NextStep;
class ZonesRequirementsService;

/// The price over an empty spot. When the zone is the player's next step, its price or its arrow
/// calls him.
class ZoneSign final : public Component {
 public:
  /// The sign stands below the zone's object, close over the ground; the arrow is there already.
  static void AddTo(SceneObject& zoneObject, const std::string& zoneId, const Vector3& place,
                    Sign& arrow);
  void OnLateUpdate() override;

 private:
  Inject<IZonesSystem> _zonesSystem;
  Inject<ZonesRequirementsService> _requirements;
  Inject<NextStep> _nextStep;
  Inject<Clock> _clock;
  Inject<Stage> _stage;
  Inject<Texts> _texts;
  std::string _zoneId;
  Ref<Sign> _price, _arrow;
  float _secondsToRefresh = 0;
};

}  // namespace ambervine::zones
