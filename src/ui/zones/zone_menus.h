#pragma once

#include <string>

#include "engine/container/inject.h"
#include "shell/screens/ui_ports.h"

namespace ambervine::ui {

class AmbervineUISystem;

/// Opens the screens of zones, and tells open ones of their builds.
class ZoneMenus final : public IZoneMenus {
 public:
  /// Any `IZoneScreen`.
  void Open(const std::string& screen, const std::string& zoneId) override;
  bool IsZoneMenuOpen(const std::string& zoneId) const override;
  void OnZoneBuildStarted(const std::string& zoneId) override;
  void OnZoneBuildFinished(const std::string& zoneId, const std::string& type) override;
  void OnZoneBuildCompleted(const std::string& zoneId, const std::string& type) override;
  void RefreshHud() override;
  void RefreshEnergy() override;

 private:
  Inject<AmbervineUISystem> _uiSystem;
  Inject<Container> _container;
};

}  // namespace ambervine::ui
