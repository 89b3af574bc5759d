#include "ui/zones/menu/improvement_widgets.h"

#include "core/text/string_extensions.h"
#include "economy/currencies/currency_service.h"
#include "engine/texts/texts.h"
#include "ui/zones/models/improvements_ui_model_service.h"
#include "ui/zones/models/need_texts.h"

namespace ambervine::ui {

void ImprovementButton::Fill(const ZoneImprovementUIModel& model, const std::string& selectedId) {
  using enum eZoneImprovementState;
  _id = model.id;
  Object().SetName(model.id + "_ZoneImprovementWidget");
  icon.picture = model.icon;
  badge.text = "+";
  badge.SetShown(model.state == UNLOCKEABLE || model.state == UPGRADEABLE);
  state = State::None;
  switch (model.state) {
    case UNLOCKEABLE:
    case UNLOCKEABLE_NOT_AVAILABLE:
      steps.text = _texts->Get("UI_NEW", "UI");
      break;
    case LOCKED:
      steps.text = _texts->Get("UI_LOCKED", "UI");
      state = State::Locked;
      break;
    case MAXED:
      steps.text = _texts->Get("UI_FULL", "UI");
      state = State::Done;
      break;
    default:
      steps.text = std::to_string(model.steps) + " / " + std::to_string(model.allSteps);
  }
  SetSelected(model.id == selectedId, false);
}

void ImprovementButton::FillLevel(int level) {
  icon.picture = "🔨";
  steps.text =
      core::StringExtensions::Fill(_texts->Get("UI_LEVEL_FORMAT", "UI"), std::to_string(level));
  badge.SetShown(false);
}

void NeedMark::Fill(const RequirementMarkUIModel& model) {
  _model = model;
  state = model.isSatisfied ? State::Done : State::None;
  icon.picture = model.icon;
  level.text = std::to_string(model.level);
  level.SetShown(model.showsLevel);
}

void ImprovementDetail::Fill(const SelectedImprovementUIModel& model) {
  using enum eSelectedImprovementInfoState;
  SetShown(model.state != HIDDEN);
  bool isMissing = model.state == OUTER_REQUIREMENT;
  bool canGrow = model.state == AVAILABLE;
  name.text = model.name;
  effect.text =
      isMissing ? NeedsInOneLine(*_texts, {model.requirements.front()}) : model.description;
  bool costs = model.gain.Id == "ENERGY" && model.gain.DiffValue < 0;
  effect.SetShown(true);
  needs.SetShown(false);
  gain.SetShown(!isMissing);
  gain.Fill({model.gain.Icon, model.gain.Name,
             model.gain.Value != 0 ? model.gain.FormattedValue : "",
             canGrow ? model.gain.DiffFormattedValue : "", costs ? "CostChange" : "", model.gain.Id,
             model.gain.Family});
  buy.SetShown(canGrow);
  buy.SetPrice(_texts->Get("UI_BUY", "UI"),
               {{economy::ICurrencyService::MONEY_CURRENCY, model.price}});
  go.SetShown(isMissing);
  go.Set("", _texts->Get("UI_GO", "UI"));
  steps.SetShown(!isMissing);
  steps.value = model.tierProgress;
}

void ImprovementDetail::FillNeeds(const std::vector<RequirementMarkUIModel>& models) {
  effect.SetShown(false);
  go.SetShown(false);
  needs.SetShown(true);
  needs.Fill(models);
}

}  // namespace ambervine::ui
