#pragma once

#include <string>
#include <vector>

#include "ui/zones/menu/improvement_widgets.h"
#include "ui/zones/menu/level_panel.h"
#include "ui/zones/zone_sheet_menu.h"

namespace ambervine::ui {

struct ZoneDoorsUIModel;

/// The screen of a zone that is built: its level and its improvements.
class ZoneMenu final : public ZoneSheetMenu {
 public:
  LevelPanel& level = sheet.Add<LevelPanel>("level");
  Label& heading = sheet.Add<Label>("heading");
  List<ImprovementButton>& improvements = sheet.Add<List<ImprovementButton>>("improvements");
  Label& wait = sheet.Add<Label>("wait");
  ImprovementDetail& detail = sheet.Add<ImprovementDetail>("detail");
  Box& doors = sheet.Add<Box>("doors");
  BadgeButton& staff = doors.Add<BadgeButton>("staff");
  BadgeButton& restock = doors.Add<BadgeButton>("restock");
  TextButton& close = sheet.Add<TextButton>("close");

  Signal<> onLeave;  // before it hides

  ZoneMenu();
  void Fill(const ZoneExpandUIModel& model, eZoneInfoState shown);
  /// They wait while the zone is being built.
  void FillImprovements(const std::vector<ZoneImprovementUIModel>& models,
                        const SelectedImprovementUIModel& selected, bool isBuilding);
  void FillDoors(const ZoneDoorsUIModel& model);

 protected:
  void PreHide() override;

 private:
  std::string Text(const char* key) const;
  Inject<Texts> _texts;
};

}  // namespace ambervine::ui
