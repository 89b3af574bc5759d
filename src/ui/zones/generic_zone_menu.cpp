/*
 * Fills the screen of a built zone with its card and its current attributes.
 */
#include "ui/zones/generic_zone_menu.h"

namespace ambervine::ui {

GenericZoneMenu::GenericZoneMenu() {
  closeButton = close;
  close.Set("", "×");
}

void GenericZoneMenu::FillAttributes(const ZoneAttributesUIModelsService::Attributes& models) {
  std::vector<AttributeLine::Model> lines;
  for (const AttributeUIModel& model : models) {
    lines.push_back({model.Icon, model.Name, model.FormattedValue});
  }
  attributes.SetShown(!lines.empty());
  attributes.Fill(lines);
}

void GenericZoneMenuController::Refresh() {
  // Comes before the card and the attributes are filled, so that both are read after the level is
  // completed.
  if (_models->IsInaugurating(_zoneId)) _models->CompleteBuildingProcess(_zoneId);
  BuildCardMenuController::Refresh();
  menu->FillAttributes(_attributes->GetAttributes(_zoneId));
}

}  // namespace ambervine::ui
