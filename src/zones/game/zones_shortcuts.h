#pragma once

#include <string>

#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {
class View;
}

namespace ambervine::zones {

class AmbervineZoneController;
class IZonesSystem;
class ZoneBuildUseCase;

/// The developers' panel "Zones": builds and levels zones, as the player would or for free.
class ZonesShortcuts final : public Component {
 public:
  /// One level for every zone that can have it, at no price. Answers whether there was one.
  bool TryLevelUpAllZones();
  /// Everything to its highest level, whatever it would need.
  void MaxAllZonesNoRestrictions();
  void PrintCurrentEnergy() const;

  void OnCreate() override;
  void OnDestroy() override;

 private:
  void Draw();
  void DrawZone(const AmbervineZoneController& zone);

  Inject<View> _view;
  Inject<IZonesSystem> _zonesSystem;
  Inject<ZoneBuildUseCase> _buildUseCase;
};

}  // namespace ambervine::zones
