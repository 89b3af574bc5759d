/*
 * Fills a zone's screen and decides which card it shows: the level panel or the detail of the
 * chosen improvement, never both. Fill has to come before FillImprovements, which reads the
 * building flag that it leaves.
 */
#include "ui/zones/menu/improvements_menu.h"

#include "ui/zones/models/improvements_ui_model_service.h"

namespace ambervine::ui {

ImprovementsMenu::ImprovementsMenu() {
  making.SetShown(false);
  detail.buy.repeats = true;
}

void ImprovementsMenu::Fill(const ZoneExpandUIModel& model) {
  FillHead(model);
  level.Fill(model, StateOf(model));
  build.FillLevel(model.level);
  _isBuilding = model.isExpanding;
}

void ImprovementsMenu::FillImprovements(const std::vector<ZoneImprovementUIModel>& models,
                                        const SelectedImprovementUIModel& selected,
                                        const std::vector<RequirementMarkUIModel>& needs) {
  improvements.Fill(models, selected.id, true);
  // A zone that is being built shows its level even if an improvement is selected.
  level.SetShown(selected.id.empty() || _isBuilding);
  // Asked before detail.Fill, which may open the card itself.
  bool isNew = !detail.IsShown();
  detail.Fill(selected);
  detail.SetShown(!level.IsShown());
  if (isNew) detail.height.reset();  // it takes the level's place at once
  // Replaces the tier progress that detail.Fill has just set.
  detail.steps.value = selected.progress;
  if (!selected.deltaBonus.empty()) detail.gain.change.text = selected.deltaBonus;
  const bool isWaiting = selected.state == eSelectedImprovementInfoState::OUTER_REQUIREMENT;
  if (isWaiting && IsAnyMissing(needs)) detail.FillNeeds(needs);
  build.SetSelected(selected.id.empty(), false);
}

}  // namespace ambervine::ui
