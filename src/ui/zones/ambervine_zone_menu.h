#pragma once

#include <string>

#include "ui/listeners/refresh_menus.h"
#include "ui/system/ambervine_menu.h"
#include "ui/zones/sheet_stand.h"
#include "ui/zones/zone_above.h"

namespace ambervine::zones {
class AmbervineZoneView;
class IZonesSystem;
}  // namespace ambervine::zones

namespace ambervine::ui {

class NotificationsService;
class PlaceCorners;
class PlacesInSight;
class UICameraService;

/// The screen of one zone. The camera shows the zone above its sheet, and its zoom goes back
/// afterwards. In a wide window the sheet stands beside the zone instead. It takes the place of
/// another zone's, beside which the player has tapped the map.
class AmbervineZoneMenu : public AmbervineMenu, public IBuildRefreshMenu {
 public:
  virtual const std::string& ZoneId() const = 0;
  void OnZoneBuildFinished(const std::string& zoneId, const std::string& type) override;
  bool HaveThisZoneIDAssigned(const std::string& zoneId) const { return ZoneId() == zoneId; }
  /// Something else is open over it. A new level waits until that closes, or it would be missed.
  bool IsCovered() const { return IsVisible() && !HasFocus(); }
  /// Closes all screens of other zones at once, with what was opened from them; in a wide window,
  /// whatever else is open, too.
  static void MakeWayFor(const std::string& zoneId, AmbervineUISystem& system);
  void Arrange() override;
  void OnDisable() override;

 protected:
  AmbervineZoneMenu() { _showHeader = _showHeaderEnergy = _showHeaderWarehouse = true; }
  void PreShow() override;
  void PreHide() override;
  void TickInternal(float deltaTime) override;

  /// Puts a word about the zone over it on the map, once its sheet stands beside it.
  void PutOverZone(Widget& word) const;

  ZoneAbove _above;
  bool _isList = false;  // in a wide window it stands where lists do

 private:
  void StandBeside();
  void ShowCorners();
  /// The other screen of its zone, from which it was opened, or null.
  AmbervineZoneMenu* BelowThis() const;
  /// Of the open screens of its zone, the one from which the others were opened.
  AmbervineZoneMenu* FirstOfZone() const;
  /// On an empty spot, until something is built there.
  void ShowWhatWillStand();
  void HideWhatWillStand();

  Inject<NotificationsService> _notices;
  Inject<UICameraService> _camera;
  Inject<zones::IZonesSystem> _zones;
  Inject<PlacesInSight> _places;
  Inject<View> _view;
  SheetStand _stand;
  bool _stands = false;  // there
  bool _isOpen = false;
  bool _isReplaced = false;
  Ref<PlaceCorners> _corners;
  Ref<zones::AmbervineZoneView> _placeholder;
};

}  // namespace ambervine::ui
