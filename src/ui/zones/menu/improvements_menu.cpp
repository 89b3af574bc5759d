#include "ui/zones/menu/improvements_menu.h"

#include "ui/zones/models/improvements_ui_model_service.h"

namespace ambervine::ui {

ImprovementsMenu::ImprovementsMenu() {
  closeButton = close;
  close.Set("", "×");
}

void ImprovementsMenu::Fill(const ZoneExpandUIModel& model) {
  FillHead(model);
  level.Fill(model, StateOf(model));
  build.FillLevel(model.level);
}

void ImprovementsMenu::FillImprovements(const std::vector<ZoneImprovementUIModel>& models,
                                        const SelectedImprovementUIModel& selected,
                                        const std::vector<RequirementMarkUIModel>& needs) {
  improvements.Fill(models, selected.id);
  detail.Fill(selected);
  if (selected.state == eSelectedImprovementInfoState::OUTER_REQUIREMENT) detail.FillNeeds(needs);
  level.SetShown(selected.id.empty());
  build.state = selected.id.empty() ? State::Selected : State::None;
}

void ImprovementsMenuController::InitializeInternal() {
  LevelMenuController::InitializeInternal();
  Listen(menu->build, [this] { Select(""); });
  Listen(menu->detail.buy, [this] {
    if (_improvements->LevelUp(_selected)) Refresh();
  });
  menu->improvements.onMade = [this](ImprovementButton& button) {
    Listen(button, [this, &button] { Select(button.Id()); });
  };
  menu->detail.needs.onMade = [this](NeedMark& mark) {
    Listen(mark, [this, &mark] {
      _navigation->Navigate(_selected, mark.Model().id,
                            NavigationConstants::SOURCE_TYPE_IMPROVEMENT, mark.Model().type);
    });
  };
}

void ImprovementsMenuController::PreShow() {
  Select("");
}

void ImprovementsMenuController::Select(const std::string& improvementId) {
  _selected = improvementId;
  Refresh();
}

void ImprovementsMenuController::Refresh() {
  LevelMenuController::Refresh();
  menu->FillImprovements(_improvements->GetImprovementsForZone(_zoneId),
                         _improvements->GetSelectedImprovement(_selected),
                         _needs->GetTotalRequirements(_selected));
}

}  // namespace ambervine::ui
