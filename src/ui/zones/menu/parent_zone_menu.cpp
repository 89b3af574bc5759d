/*
 * Shows a zone's next level beside what that level unlocks, and sends a click on an unlock to
 * navigation.
 */
#include "ui/zones/menu/parent_zone_menu.h"

#include "engine/base/log.h"

namespace ambervine::ui {

void ParentZoneMenu::Fill(const ZoneExpandUIModel& model) {
  FillHead(model);
  level.Fill(model, StateOf(model));
}

void ParentZoneMenuController::InitializeInternal() {
  LevelMenuController::InitializeInternal();
  Listen(menu->opens.onChosen, [this](const OpenedZone& zone) {
    Log::Info("#UNLOCKS# Click! type = " + zone.Model().type + ", req id = " + zone.Model().id +
              ", req level = " + std::to_string(zone.Model().level));
    _navigation->Navigate(_zoneId, zone.Model().id, NavigationConstants::SOURCE_TYPE_BUILD,
                          zone.Model().type);
  });
}

void ParentZoneMenuController::Refresh() {
  LevelMenuController::Refresh();
  // A zone at level 3 lists the unlocks of level 4.
  const int next = _models->GetZoneLevel(_zoneId) + 1;
  auto unlocks = _models->GetUnlocks(_zoneId, next, true);
  menu->opens.Fill(unlocks, next);
  std::string listed;
  for (const OpenedZoneModel& unlock : unlocks) {
    listed += (listed.empty() ? "Unlock " : ", Unlock ") + unlock.type + " " + unlock.id +
              " to level " + std::to_string(unlock.level);
  }
  // Only the log is skipped for an unchanged list; the widgets were filled above, so they follow
  // every refresh. `_listed` starts empty, so a zone without unlocks logs nothing at first.
  if (listed == _listed) return;
  Log::Info("Refreshing UnlocksListWidget with: " + listed);
  _listed = listed;
}

}  // namespace ambervine::ui
