/*
 * Opens zone screens by name, passes news of builds on to menus, and refreshes the header and the
 * main menu. The start of a build is told to the top menu, its finish and completion to the open
 * ones.
 */
#include "ui/zones/zone_menus.h"

#include "engine/base/log.h"
#include "engine/container/container.h"
#include "ui/hud/ambervine_header.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/system/ambervine_ui_system.h"
#include "ui/system/zone_screen.h"
#include "ui/zones/ambervine_zone_menu.h"

namespace ambervine::ui {

void ZoneMenus::Open(const std::string& screen, const std::string& zoneId) {
  auto* found = _container->Find<IZoneScreen>(screen);
  if (!found) return Log::Error("#UI# No screen of zones has the name " + screen);
  // Asked before other menus make way, so a refusal leaves them as they are.
  if (!_uiSystem->CanLeave()) return;
  AmbervineZoneMenu::MakeWayFor(zoneId, *_uiSystem);  // it may be the same one
  found->ShowMenu(zoneId);
}

bool ZoneMenus::IsZoneMenuOpen(const std::string& zoneId) const {
  // Just the topmost menu counts: a zone's menu that lies under another one gives false.
  auto* top = dynamic_cast<AmbervineZoneMenu*>(_uiSystem->TopMostMenu());
  return top && top->IsVisible() && top->HaveThisZoneIDAssigned(zoneId);
}

void ZoneMenus::OnZoneBuildStarted(const std::string& zoneId) {
  _uiSystem->TellTop(&IBuildRefreshMenu::OnZoneBuildStarted, zoneId);
}

void ZoneMenus::OnZoneBuildFinished(const std::string& zoneId, const std::string& type) {
  _uiSystem->TellOpen(&IBuildRefreshMenu::OnZoneBuildFinished, zoneId, type);
}

void ZoneMenus::OnZoneBuildCompleted(const std::string& zoneId, const std::string& type) {
  _uiSystem->TellOpen(&IBuildRefreshMenu::OnZoneBuildCompleted, zoneId, type);
}

void ZoneMenus::RefreshHud() {
  // The header and the main menu may each be null, and are then passed over.
  if (AmbervineHeader* header = _uiSystem->Header()) header->Refresh();
  if (AmbervineMainMenu* hud = _uiSystem->MainMenu()) hud->Refresh();
}

void ZoneMenus::RefreshEnergy() {
  if (AmbervineHeader* header = _uiSystem->Header()) header->RefreshEnergy();
}

}  // namespace ambervine::ui
