#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/ref.h"
#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"
#include "kernel/data/record_table.h"

namespace ambervine::ui {
class IZoneMenus;
}
namespace ambervine::world {
class CitySystem;
}

namespace ambervine::zones {

class AmbervineZoneController;
struct AmbervineZoneStaticModel;
class ICleanableZone;
class IZonesSystem;
class ZoneBuildUseCase;
class ZoneController;

/// The developers' panel "Zones": builds and levels zones, as the player would or for free.
class ZonesShortcuts final : public DeveloperPanel {
 public:
  ZonesShortcuts() : DeveloperPanel("Zones") {}

  /// One level for every zone that can have it, at no price. Answers whether there was one.
  bool TryLevelUpAllZones();
  /// Everything to its highest level, whatever it would need.
  void MaxAllZonesNoRestrictions();
  struct Step {
    int index, count;
  };
  /// The same for one zone after the other; none after the last.
  std::optional<Step> MaxNextZone();
  void PrintCurrentEnergy() const;
  void CompleteBuildZone(const std::string& zoneId) const;
  void ShowUpgradeIndicators() const;
  void HideUpgradeIndicators() const;
  // Of a zone whose places get dirty.
  void StartCleaningZone(const std::string& zoneId, const std::string& elementId) const;
  void SetZoneDirty(const std::string& zoneId, const std::string& elementId) const;
  void PrintDirtyZones() const;
  void SetCloudsState(int step) const;
  /// For the chosen zone, or else for the first that has one and isn't complete.
  void ShowBuildMenu() const;
  /// Where the designers have put the zone's row; -1 when it has none.
  int Index(const AmbervineZoneController& zone) const;

 private:
  void Draw() override;
  /// It can wear any of its looks, until it changes.
  void DrawChosenZone();
  void DrawZone(const AmbervineZoneController& zone);
  /// Null, with a line in the log, for any other zone.
  ICleanableZone* FindCleanable(const std::string& zoneId) const;

  Inject<IZonesSystem> _zonesSystem;
  Inject<ZoneBuildUseCase> _buildUseCase;
  Inject<world::CitySystem> _citySystem;
  Inject<ui::IZoneMenus> _menus;
  Inject<kernel::GameTable<AmbervineZoneStaticModel>> _rows{"zones"};
  int _step = 0;  // of the clouds
  std::string _zoneID, _zoneElementID;
  int _level = 1;                                // whose figures are shown
  std::vector<Ref<ZoneController>> _toComplete;  // empty unless they are at it
  int _next = 0;                                 // among them
  bool _isCompletingAll = false;
};

}  // namespace ambervine::zones
