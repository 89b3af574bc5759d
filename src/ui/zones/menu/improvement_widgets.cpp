/*
 * Turns the models of zone improvements into what the player sees: a button for each upgrade, a
 * mark for each thing needed, and a detail card for the chosen upgrade. Each Fill writes its
 * widget anew from the model, so it can be called again on every refresh. The detail card is
 * filled in two passes: Fill sets the usual look, then FillNeeds may replace parts of it until the
 * next Fill puts them back.
 */
#include "ui/zones/menu/improvement_widgets.h"

#include "core/text/string_extensions.h"
#include "economy/currencies/currency_service.h"
#include "engine/base/log.h"
#include "engine/texts/texts.h"
#include "ui/zones/build/build_card.h"
#include "ui/zones/models/improvements_ui_model_service.h"
#include "ui/zones/models/need_texts.h"

namespace ambervine::ui {

// Relies on Fill assigning the answer to steps.text afterwards: an unknown type is logged while
// steps still holds another text, and not again on the refreshes that follow.
std::string ImprovementButton::WhyLocked(const ZoneImprovementUIModel& model) const {
  if (model.requiredType == "Research") return _texts->Get("UI_RESEARCH", "UI");
  if (model.requiredType == "Zone") {
    return core::StringExtensions::Fill(_texts->Get("UI_LEVEL_FORMAT", "UI"),
                                        std::to_string(model.requiredLevel));
  }
  std::string locked = _texts->Get("UI_LOCKED", "UI");
  if (steps.text != locked) {
    Log::Info("#IMPROVEMENTS# unhandled improvement required type = " + model.requiredType);
  }
  return locked;
}

void ImprovementButton::Fill(const ZoneImprovementUIModel& model, const std::string& selectedId,
                             bool saysWhyLocked) {
  using enum eZoneImprovementState;
  _id = model.id;
  Object().SetName(model.id + "_ZoneImprovementWidget");
  icon.picture = model.icon;
  badge.text = "+";
  badge.SetShown(model.state == UNLOCKEABLE || model.state == UPGRADEABLE);
  // Here only the price is out of reach. The button is marked as expensive but stays a main one,
  // unlike a locked or finished one.
  const bool isDear =
      model.state == UNLOCKEABLE_NOT_AVAILABLE || model.state == UPGRADEABLE_NOT_AVAILABLE;
  state = isDear ? State::Expensive : State::None;
  // One that wasn't begun shows its price, any other its steps. The two share the place, so
  // exactly one is shown.
  bool isNew = model.state == UNLOCKEABLE || model.state == UNLOCKEABLE_NOT_AVAILABLE;
  cost.SetShown(isNew);
  steps.SetShown(!isNew);
  switch (model.state) {
    case UNLOCKEABLE:
    case UNLOCKEABLE_NOT_AVAILABLE:
      amount.text = model.price;
      break;
    case LOCKED:
      steps.text = saysWhyLocked ? WhyLocked(model) : _texts->Get("UI_LOCKED", "UI");
      state = State::Locked;
      break;
    case MAXED:
      steps.text = _texts->Get("UI_FULL", "UI");
      state = State::Done;
      break;
    // Whatever is begun and can still grow counts its steps, so 3 of 10 reads "3 / 10".
    default:
      steps.text = std::to_string(model.steps) + " / " + std::to_string(model.allSteps);
  }
  // Has to follow the switch, which may still change the state to Locked or Done.
  isMain = state != State::Locked && state != State::Done;
  SetSelected(model.id == selectedId, false);
}

void ImprovementButton::FillLevel(int level) {
  cost.SetShown(false);
  icon.picture = "hammer";
  steps.text =
      core::StringExtensions::Fill(_texts->Get("UI_LEVEL_FORMAT", "UI"), std::to_string(level));
  badge.SetShown(false);
}

void NeedMark::Fill(const RequirementMarkUIModel& model) {
  _model = model;
  // Being met wins over the type: a satisfied "Influencer" is Done, and only an unmet one is
  // Locked.
  state = model.isSatisfied            ? State::Done
          : model.type == "Influencer" ? State::Locked
                                       : State::None;
  icon.picture = model.icon;
  level.text = std::to_string(model.level);
  level.SetShown(model.showsLevel);
}

void ImprovementDetail::Fill(const SelectedImprovementUIModel& model) {
  using enum eSelectedImprovementInfoState;
  // Leaves the old contents in place, so that the card still has something to show while it
  // shrinks.
  if (model.state == HIDDEN) return Close();
  Open();
  bool isMissing = model.state == OUTER_REQUIREMENT;
  bool canGrow = model.state == AVAILABLE;
  name.text = model.name;
  // An OUTER_REQUIREMENT model must bring at least one requirement, since front() of an empty
  // vector is undefined.
  effect.text =
      isMissing ? NeedsInOneLine(*_texts, {model.requirements.front()}) : model.description;
  effect.SetShown(true);
  needs.SetShown(false);
  AttributeLine::Model line = LineOf(model.gain);
  // Without a step to buy there is no change to announce, only the present value.
  if (!canGrow) line.change.clear();
  const bool isShare = line.value.ends_with('%');  // which alone says nothing
  // A bare "15%" is shown only beside the change that can be bought; a plain figure also stands
  // alone, unless something is missing.
  gain.SetShown(canGrow || (!isMissing && !isShare));
  gain.Fill(line);
  buy.subject = model.id;
  buy.SetShown(canGrow);
  buy.state = State::None;
  buy.SetPrice(_texts->Get("UI_BUY", "UI"),
               {{economy::ICurrencyService::MONEY_CURRENCY, model.price}});
  buy.HasEnoughCurrency() ? buy.ShowIndicator("+") : buy.HideIndicator();
  go.SetShown(false);
  if (isMissing) FillWay(go, *_texts, {model.requirements.front()});
  steps.SetShown(!isMissing);
  steps.value = model.tierProgress;
}

// Call it after Fill, whose price on the buy button stays and is only disabled here.
void ImprovementDetail::FillNeeds(const std::vector<RequirementMarkUIModel>& models) {
  effect.SetShown(false);
  go.SetShown(false);
  needs.SetShown(true);
  needs.Fill(models);
  buy.SetShown(true);
  buy.state = State::Disabled;
}

}  // namespace ambervine::ui
