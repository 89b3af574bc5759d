#pragma once

#include <string>

#include "ui/listeners/refresh_menus.h"
#include "ui/system/ambervine_menu.h"

namespace ambervine::ui {

class NotificationsService;
class UICameraService;

/// The screen of one zone. The camera shows the zone above it, and its zoom goes back
/// afterwards. It takes the place of another zone's, above which the player has tapped the map.
class AmbervineZoneMenu : public AmbervineMenu, public IBuildRefreshMenu {
 public:
  virtual const std::string& ZoneId() const = 0;
  void OnZoneBuildFinished(const std::string& zoneId, const std::string& type) override;
  bool HaveThisZoneIDAssigned(const std::string& zoneId) const { return ZoneId() == zoneId; }

 protected:
  AmbervineZoneMenu() { _showHeader = _showHeaderEnergy = _showHeaderWarehouse = true; }
  void PreShow() override;
  void PreHide() override;

 private:
  void HideThoseOfOthers();

  Inject<NotificationsService> _notices;
  Inject<UICameraService> _camera;
  float _originalZoomFactor = 0;
};

}  // namespace ambervine::ui
