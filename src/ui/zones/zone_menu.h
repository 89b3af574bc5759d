#pragma once

#include <string>

#include "ui/system/ambervine_menu.h"

namespace ambervine::ui {

class UICameraService;

/// A screen that wants to know of builds while it is open.
class IBuildRefreshMenu {
 public:
  virtual ~IBuildRefreshMenu() = default;
  virtual void OnZoneBuildStarted(const std::string& /*zoneId*/) {}
  virtual void OnZoneBuildFinished(const std::string& /*zoneId*/, const std::string& /*type*/) {}
  virtual void OnZoneBuildCompleted(const std::string& /*zoneId*/, const std::string& /*type*/) {}
};

/// The screen of one zone. The camera shows the zone above it, and goes back afterwards.
class AmbervineZoneMenu : public AmbervineMenu, public IBuildRefreshMenu {
 public:
  virtual const std::string& ZoneId() const = 0;
  bool HaveThisZoneIDAssigned(const std::string& zoneId) const { return ZoneId() == zoneId; }

 protected:
  AmbervineZoneMenu() { _showHeader = _showHeaderEnergy = _showHeaderWarehouse = true; }
  void PreShow() override;
  void PreHide() override;

 private:
  Inject<UICameraService> _camera;
  float _originalZoomFactor = 0;
};

}  // namespace ambervine::ui
