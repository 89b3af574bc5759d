#pragma once

#include <string>
#include <vector>

#include "ui/zones/menu/improvement_widgets.h"
#include "ui/zones/menu/level_menu_controller.h"
#include "ui/zones/zone_sheet_menu.h"

namespace ambervine::ui {

class ImprovementsUIModelService;

/// A zone's screen with one card, for its level or for the improvement that is chosen.
class ImprovementsMenu final : public ZoneSheetMenu {
 public:
  List<ImprovementButton>& improvements = sheet.Add<List<ImprovementButton>>("improvements");
  ImprovementButton& build = improvements.Add<ImprovementButton>("build");
  LevelPanel& level = sheet.Add<LevelPanel>("level");
  ImprovementDetail& detail = sheet.Add<ImprovementDetail>("detail");
  TextButton& close = sheet.Add<TextButton>("close");

  ImprovementsMenu();
  void Fill(const ZoneExpandUIModel& model);
  /// Without a selected one, the level is chosen.
  void FillImprovements(const std::vector<ZoneImprovementUIModel>& models,
                        const SelectedImprovementUIModel& selected,
                        const std::vector<RequirementMarkUIModel>& needs);
};

class ImprovementsMenuController final : public LevelMenuController<ImprovementsMenu> {
 protected:
  void InitializeInternal() override;
  void PreShow() override;
  void Refresh() override;

 private:
  void Select(const std::string& improvementId);

  std::string _selected;
  Inject<ImprovementsUIModelService> _improvements;
  Inject<RequirementsUIModelService> _needs;
};

}  // namespace ambervine::ui
