#pragma once

#include <string>

#include "ui/kit/common.h"
#include "ui/zones/ambervine_zone_menu.h"

namespace ambervine::ui {

struct BuildZoneWidgetModel;

/// A zone's screen on a sheet, which begins with what the zone is.
class ZoneSheetMenu : public AmbervineZoneMenu {
 public:
  Box& sheet = Add<Box>("sheet");
  SheetHead& head = sheet.Add<SheetHead>("head");

  const std::string& ZoneId() const override { return _zoneId; }

 protected:
  void FillHead(const BuildZoneWidgetModel& model);

 private:
  std::string _zoneId;
};

}  // namespace ambervine::ui
