#pragma once

#include <string>
#include <vector>

#include "ui/zones/build/build_menus.h"
#include "ui/zones/menu/level_menu_controller.h"

namespace ambervine::ui {

/// The screen of a zone that has others in it: what its next level opens, and that level.
class ParentZoneMenu final : public ZoneSheetMenu {
 public:
  OpenedZones& opens = sheet.Add<OpenedZones>("opens");
  LevelPanel& level = sheet.Add<LevelPanel>("level");
  TextButton& close = AddCross(sheet);

  void Fill(const ZoneExpandUIModel& model);
};

/// Leads to what the next level opens, too.
class ParentZoneMenuController final : public LevelMenuController<ParentZoneMenu> {
 protected:
  void InitializeInternal() override;
  void Refresh() override;
  bool ShowsMetNeeds() const override { return true; }

 private:
  std::string _listed;  // what the log has said
};

}  // namespace ambervine::ui
