#pragma once

#include <string>

#include "engine/container/inject.h"
#include "shell/screens/ui_ports.h"

namespace ambervine::ui {

class AmbervineUISystem;
class BuildMenuController;
class ICropsMenu;
class INotEnoughBuildersPopup;
class ISuppliersMenu;
class IWarehouseMenu;
class NotBuiltMenuController;
class ZoneMenuController;

/// Opens the screens of zones, and tells open ones of their builds.
class ZoneMenus final : public IZoneMenus {
 public:
  void OpenBuildMenu(const std::string& zoneId) override;
  void OpenNotBuiltZoneMenu(const std::string& zoneId) override;
  void OpenZoneMenu(const std::string& zoneId) override;
  void OpenSuppliersMenu(const std::string& zoneId) override;
  void OpenWarehouseMenu(const std::string& zoneId) override;
  void OpenCropsMenu(const std::string& zoneId) override;
  bool IsZoneMenuOpen(const std::string& zoneId) const override;
  void HideBuildPopups(const std::string& zoneId) override;
  void OnZoneBuildStarted(const std::string& zoneId) override;
  void OnZoneBuildFinished(const std::string& zoneId, const std::string& type) override;
  void OnZoneBuildCompleted(const std::string& zoneId, const std::string& type) override;
  void RefreshHud() override;
  void RefreshEnergy() override;

 private:
  Inject<AmbervineUISystem> _uiSystem;
  Inject<BuildMenuController> _buildMenu;
  Inject<ICropsMenu> _cropsMenu;
  Inject<INotEnoughBuildersPopup> _notEnoughBuilders;
  Inject<NotBuiltMenuController> _notBuiltMenu;
  Inject<ISuppliersMenu> _suppliersMenu;
  Inject<IWarehouseMenu> _warehouseMenu;
  Inject<ZoneMenuController> _zoneMenu;
};

}  // namespace ambervine::ui
