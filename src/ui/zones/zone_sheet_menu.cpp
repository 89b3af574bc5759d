#include "ui/zones/zone_sheet_menu.h"

#include "ui/zones/models/zones_ui_model_service.h"

namespace ambervine::ui {

void ZoneSheetMenu::FillHead(const BuildZoneWidgetModel& model) {
  _zoneId = model.zoneId;
  picture.picture = model.icon;
  name.text = model.name;
  description.text = model.description;
}

}  // namespace ambervine::ui
