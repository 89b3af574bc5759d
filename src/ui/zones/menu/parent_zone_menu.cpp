#include "ui/zones/menu/parent_zone_menu.h"

#include "core/text/string_extensions.h"
#include "engine/base/log.h"
#include "engine/texts/texts.h"

namespace ambervine::ui {

void ParentZoneMenu::Fill(const ZoneExpandUIModel& model) {
  FillHead(model);
  level.Fill(model, StateOf(model));
  heading.text = core::StringExtensions::Fill(_texts->Get("UI_LEVEL_OPENS", "UI"),
                                              std::to_string(model.level + 1));
}

void ParentZoneMenu::FillOpened(const std::vector<OpenedZoneModel>& models) {
  opens.SetShown(!models.empty());
  zones.Fill(models);
}

void ParentZoneMenuController::InitializeInternal() {
  LevelMenuController::InitializeInternal();
  menu->zones.onMade = [this](OpenedZone& zone) {
    Listen(zone, [this, &zone] {
      Log::Info("#UNLOCKS# Click! type = " + zone.Model().type + ", req id = " + zone.Model().id +
                ", req level = " + std::to_string(zone.Model().level));
      _navigation->Navigate(_zoneId, zone.Model().id, NavigationConstants::SOURCE_TYPE_BUILD,
                            zone.Model().type);
    });
  };
}

void ParentZoneMenuController::Refresh() {
  LevelMenuController::Refresh();
  auto unlocks = _models->GetUnlocks(_zoneId, _models->GetZoneLevel(_zoneId) + 1, true);
  menu->FillOpened(unlocks);
  std::string listed;
  for (const OpenedZoneModel& unlock : unlocks) {
    listed += (listed.empty() ? "Unlock " : ", Unlock ") + unlock.type + " " + unlock.id +
              " to level " + std::to_string(unlock.level);
  }
  if (listed == _listed) return;
  Log::Info("Refreshing UnlocksListWidget with: " + listed);
  _listed = listed;
}

}  // namespace ambervine::ui
