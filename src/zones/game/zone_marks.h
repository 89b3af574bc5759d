#pragma once

#include <string>

#include "engine/container/inject.h"
#include "engine/view/marks.h"
#include "zones/game/ambervine_zone_view.h"

namespace ambervine {
class Clock;
class Texts;
}  // namespace ambervine

namespace ambervine::zones {

class IZonesSystem;

// Marks over a zone that say more than that they are there. Each stands on an object of its own,
// with the sign that it writes on.

/// Names and shows what can be built on a spot. The picture is grey until that may be built.
class SpecialZoneBuildeableIndicator final : public ZoneIndicator {
 public:
  // Set by whoever builds the scene.
  std::string zoneId;
  Ref<Sign> title;

  void Refresh() override;
  /// While it goes already, it doesn't wait anew.
  void Hide() override;

 private:
  Inject<IZonesSystem> _zonesSystem;
  Inject<Texts> _texts;
};

/// The next level of a zone that waits for the player to complete it. It hops, so that he taps it.
class ZoneReadyToCompleteIndicator final : public ZoneIndicator {
 public:
  // Set by whoever builds the scene.
  std::string zoneId;
  Ref<Sign> nextLevelLabel;

  void Show() override;
  void OnUpdate() override;

 private:
  Inject<IZonesSystem> _zonesSystem;
  Inject<Clock> _clock;
};

}  // namespace ambervine::zones
