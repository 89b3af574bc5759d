#pragma once

#include <string>

#include "ui/kit/label.h"
#include "ui/zones/zone_menu.h"

namespace ambervine::ui {

struct BuildZoneWidgetModel;

/// A zone's screen on a sheet, which begins with what the zone is.
class ZoneSheetMenu : public AmbervineZoneMenu {
 public:
  Box& sheet = Add<Box>("sheet");
  Box& head = sheet.Add<Box>("head");
  Icon& picture = head.Add<Icon>("picture");
  Box& words = head.Add<Box>("words");
  Label& name = words.Add<Label>("name");
  Label& description = words.Add<Label>("description");

  const std::string& ZoneId() const override { return _zoneId; }

 protected:
  void FillHead(const BuildZoneWidgetModel& model);

 private:
  std::string _zoneId;
};

}  // namespace ambervine::ui
