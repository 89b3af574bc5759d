/*
 * Joins the level of a zone and its improvements in one screen, and keeps track of which of them
 * is chosen. An empty id stands for the level throughout: the build button selects it, and so does
 * showing the menu. Every choice ends in Refresh, which fills the level part through the base
 * class and then the improvements from freshly fetched models.
 */
#pragma once

#include <string>
#include <vector>

#include "ui/zones/menu/improvement_widgets.h"
#include "ui/zones/menu/level_menu_controller.h"
#include "ui/zones/models/improvements_ui_model_service.h"
#include "ui/zones/zone_sheet_menu.h"

namespace ambervine::ui {

/// A zone's screen with one card, for its level or for the improvement that is chosen.
class ImprovementsMenu : public ZoneSheetMenu {
 public:
  Box& making = sheet.Add<Box>("making");  // for what some kinds of zones make; else hidden
  List<ImprovementButton>& improvements = sheet.Add<List<ImprovementButton>>("improvements");
  // Sits among the improvements but is filled from the zone's level, and is marked as selected
  // when no improvement is.
  ImprovementButton& build = improvements.Add<ImprovementButton>("build");
  LevelPanel& level = sheet.Add<LevelPanel>("level");
  ImprovementDetail& detail = sheet.Add<ImprovementDetail>("detail");
  TextButton& close = AddCross(sheet);

  ImprovementsMenu();
  void Fill(const ZoneExpandUIModel& model);
  /// Without a selected one, the level is chosen.
  void FillImprovements(const std::vector<ZoneImprovementUIModel>& models,
                        const SelectedImprovementUIModel& selected,
                        const std::vector<RequirementMarkUIModel>& needs);

 private:
  // Written by Fill and read by FillImprovements.
  bool _isBuilding = false;  // covers the improvements
};

/// For the screens of some kinds of zones, too.
template <class MENU>
class ImprovementsMenuControllerOf : public LevelMenuController<MENU> {
 protected:
  using Base = LevelMenuController<MENU>;

  void InitializeInternal() override {
    Base::InitializeInternal();
    MENU& menu = *this->menu;
    this->Listen(menu.build, [this] { Select(""); });
    this->Listen(menu.detail.buy, [this] {
      // Refreshes only after a purchase that went through.
      if (_improvements->LevelUp(_selected)) Refresh();
    });
    this->Listen(menu.detail.go, [this] {
      // Fetched again at the click, since the needs may have changed since the last refresh. It
      // leads to the first one, which is also the one that the card names.
      const auto needs = _improvements->GetSelectedImprovement(_selected).requirements;
      if (!needs.empty()) this->_requirements->LeadTo({needs.front()});
    });
    // The list makes its buttons as it needs them, so each is hooked up when it is made. The id is
    // read at the click, because a later Fill can give the button another improvement.
    menu.improvements.onMade = [this](ImprovementButton& button) {
      this->Listen(button, [this, &button] { Select(button.Id()); });
    };
    _needs.Lead(menu.detail.needs, _selected, NavigationConstants::SOURCE_TYPE_IMPROVEMENT);
  }
  void PreShow() override { Select(""); }
  void Refresh() override {
    // Has to come first: it fills the menu's level part and with it the building flag.
    Base::Refresh();
    SelectedImprovementUIModel selected = _improvements->GetSelectedImprovement(_selected);
    this->menu->FillImprovements(_improvements->GetImprovementsForZone(this->_zoneId), selected,
                                 _needs.Get(selected.level + 1));
  }

 private:
  void Select(const std::string& improvementId) {
    _selected = improvementId;
    Refresh();
  }

  std::string _selected;  // empty: the level
  NeedsGuide _needs;
  Inject<ImprovementsUIModelService> _improvements;
};

class ImprovementsMenuController final : public ImprovementsMenuControllerOf<ImprovementsMenu> {};

}  // namespace ambervine::ui
