/*
 * Fills the head of a zone's sheet and keeps the id for ZoneId(); an empty title gives way to the
 * name.
 */
#include "ui/zones/zone_sheet_menu.h"

#include "ui/zones/models/zones_ui_model_service.h"

namespace ambervine::ui {

void ZoneSheetMenu::FillHead(const BuildZoneWidgetModel& model) {
  _zoneId = model.zoneId;
  head.Set(model.icon, model.title.empty() ? model.name : model.title, model.description);
}

}  // namespace ambervine::ui
