#pragma once

#include <string>

#include "ui/listeners/refresh_menus.h"
#include "ui/system/ambervine_menu.h"

namespace ambervine::zones {
class AmbervineZoneView;
class IZonesSystem;
}  // namespace ambervine::zones

namespace ambervine::ui {

class NotificationsService;
class UICameraService;

/// The screen of one zone. The camera shows the zone above its sheet, and its zoom goes back
/// afterwards. It takes the place of another zone's, above which the player has tapped the map.
class AmbervineZoneMenu : public AmbervineMenu, public IBuildRefreshMenu {
 public:
  virtual const std::string& ZoneId() const = 0;
  void OnZoneBuildFinished(const std::string& zoneId, const std::string& type) override;
  bool HaveThisZoneIDAssigned(const std::string& zoneId) const { return ZoneId() == zoneId; }
  /// Closes all screens of other zones at once.
  static void MakeWayFor(const std::string& zoneId, AmbervineUISystem& system);

 protected:
  AmbervineZoneMenu() { _showHeader = _showHeaderEnergy = _showHeaderWarehouse = true; }
  void PreShow() override;
  void PreHide() override;
  void TickInternal(float deltaTime) override;

  float _zoom = 0.5f;  // from 0, the nearest, to 1
  bool _highlightsZone = true;

 private:
  /// Of the sheet as it stands now, in points.
  float SheetTop() const;
  void ShowZone();
  /// The other screen of its zone, from which it was opened, or null.
  AmbervineZoneMenu* BelowThis() const;
  void HighlightZone();
  /// On an empty spot, until something is built there.
  void ShowWhatWillStand();
  void HideWhatWillStand();

  Inject<NotificationsService> _notices;
  Inject<UICameraService> _camera;
  Inject<zones::IZonesSystem> _zones;
  Ref<zones::AmbervineZoneView> _highlighted, _placeholder;
  float _originalZoomFactor = 0;
  float _sheetTop = 0;  // when the camera last moved
  float _lastTop = 0;   // in the last frame
};

}  // namespace ambervine::ui
