#pragma once

#include <string>

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine::ui {
class IZoneMenus;
}
namespace ambervine::world {
class CitySystem;
}

namespace ambervine::zones {

class AmbervineZoneController;
class ICleanableZone;
class IZonesSystem;
class ZoneBuildUseCase;

/// The developers' panel "Zones": builds and levels zones, as the player would or for free.
class ZonesShortcuts final : public DeveloperPanel {
 public:
  ZonesShortcuts() : DeveloperPanel("Zones") {}

  /// One level for every zone that can have it, at no price. Answers whether there was one.
  bool TryLevelUpAllZones();
  /// Everything to its highest level, whatever it would need.
  void MaxAllZonesNoRestrictions();
  void PrintCurrentEnergy() const;
  void CompleteBuildZone(const std::string& zoneId) const;
  void ShowUpgradeIndicators() const;
  void HideUpgradeIndicators() const;
  // Of a zone whose places get dirty.
  void StartCleaningZone(const std::string& zoneId, const std::string& elementId) const;
  void SetZoneDirty(const std::string& zoneId, const std::string& elementId) const;
  void PrintDirtyZones() const;
  void SetCloudsState(int step) const;

 private:
  void Draw() override;
  void DrawZone(const AmbervineZoneController& zone);
  /// Null, with a line in the log, for any other zone.
  ICleanableZone* FindCleanable(const std::string& zoneId) const;

  Inject<IZonesSystem> _zonesSystem;
  Inject<ZoneBuildUseCase> _buildUseCase;
  Inject<world::CitySystem> _citySystem;
  Inject<ui::IZoneMenus> _menus;
  int _step = 0;  // of the clouds
  std::string _zoneID, _zoneElementID;
};

}  // namespace ambervine::zones
