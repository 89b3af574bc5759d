/*
 * Turns the model of a zone into what its build card shows. Fill picks the widgets by state and
 * level, then has FillFacts list what the level brings and FillNeeds word what is missing. The
 * free functions make the lines for the facts: NextLevelLines passes each attribute it keeps
 * through LineOf, which takes the wording of the change from ChangeOf.
 */
#include "ui/zones/build/build_card.h"

#include "core/formatting/short_time.h"
#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "ui/zones/models/need_texts.h"
#include "ui/zones/models/zones_ui_model_service.h"

namespace ambervine::ui {

using eStates = BuildZoneWidgetModel::eStates;

static constexpr float kIconWidth = 32;  // that of the attributes below

// Only a fall in energy is a cost: a DiffValue of -5 counts, one of 5 does not.
static bool CostsEnergy(const AttributeUIModel& attribute) {
  return attribute.Id == "ENERGY" && attribute.DiffValue < 0;
}

/// More of it is worse.
static bool IsBurden(const AttributeUIModel& attribute) {
  return CostsEnergy(attribute) || (attribute.Id == "DIRT_PROBABILITY" && attribute.DiffValue > 0);
}

/// The figures come without their sign: what falls, such as a waiting time, says so here.
static std::string ChangeOf(const AttributeUIModel& attribute) {
  // A Value of 10 with a DiffValue of 5 and the text "+5" loses its plus and gets it back as "+5",
  // while a DiffValue of -3 with the text "3" becomes "-3". A text that ends in % gives way to the
  // next value, after the arrow.
  std::string text = attribute.DiffFormattedValue;
  bool isNew = attribute.Value == 0;
  if (text.empty() || isNew || attribute.DiffValue == 0 || attribute.Id == "ENERGY") return text;
  if (text.back() == '%') return "› " + attribute.NextFormattedValue;
  if (text.front() == '+') text.erase(0, 1);
  return (attribute.DiffValue > 0 ? "+" : "-") + text;
}

AttributeLine::Model LineOf(const AttributeUIModel& attribute) {
  return {.picture = attribute.Icon,
          .name = attribute.Name,
          .value = attribute.Value == 0 ? "" : attribute.FormattedValue,
          .change = ChangeOf(attribute),
          .changeLook = IsBurden(attribute) ? "CostChange" : attribute.ColorKey,
          .id = attribute.Id,
          .family = attribute.Family,
          .iconWidth = attribute.IconPreferredWidth};
}

AttributeLine::Model TimeLine(const Texts& texts, float seconds) {
  return {.picture = "clock",
          .name = texts.Get("UI_READY_IN", "UI"),
          .value = core::ShortTime(texts, seconds),
          .iconWidth = kIconWidth};
}

std::vector<AttributeLine::Model> NextLevelLines(const BuildZoneWidgetModel& model) {
  std::vector<AttributeLine::Model> lines;
  for (const AttributeUIModel& attribute : model.nextLevelAttributes) {
    // With energy -5 and one other attribute, a build in progress lists just the other one.
    if (model.state == eStates::BUILD_IN_PROGRESS && CostsEnergy(attribute)) continue;
    lines.push_back(LineOf(attribute));
  }
  return lines;
}

std::string BuildCard::Text(const char* key) const {
  return _texts->Get(key, "UI");
}

void BuildCard::Fill(const BuildZoneWidgetModel& model) {
  bool isBuilding = model.state == eStates::BUILD_IN_PROGRESS;
  bool isMissing = model.state == eStates::MISSING_REQUIREMENTS;
  bool hasLevels = model.level > 0;
  top.SetShown(hasLevels || isBuilding);
  now.SetShown(hasLevels);
  next.SetShown(hasLevels && !model.isAtMaxLevel);
  now.text = std::to_string(model.level);
  next.text = std::to_string(model.level + 1);
  progress.state = isBuilding ? State::None : State::Disabled;
  progress.value = isBuilding ? model.progress : 0;
  // The time left while building, else the highest level note, else how long the next level takes.
  progress.caption.text =
      isBuilding           ? core::ShortTime(*_texts, model.remainingTime)
      : model.isAtMaxLevel ? Text("UI_HIGHEST_LEVEL")
                           : core::StringExtensions::Fill(Text("UI_NEXT_LEVEL"),
                                                          core::ShortTime(*_texts, model.duration));

  note.SetShown(isMissing);
  build.subject = finish.subject = model.zoneId;
  build.SetShown(model.state == eStates::MEETS_REQUIREMENTS);
  finish.SetShown(isBuilding);
  FillFacts(model);
  FillNeeds(model);
  // Has to follow FillNeeds, which hands this button to FillWay: outside of missing requirements
  // it must end up hidden.
  if (!isMissing) go.SetShown(false);
  build.isLackPaid = model.isLackPaid;
  build.SetPrice(Text(hasLevels ? "UI_UPGRADE" : "UI_BUILD"), model.buildCosts);
  finish.SetPrice(Text("UI_FINISH"), model.accelerateCosts);
}

void BuildCard::FillFacts(const BuildZoneWidgetModel& model) {
  std::vector<AttributeLine::Model> lines = NextLevelLines(model);
  // At level 0 the top box with its bar is hidden until building starts, so the duration needs a
  // line here. Below one second it is left out.
  if (model.level == 0 && model.state != eStates::BUILD_IN_PROGRESS && model.duration >= 1) {
    lines.insert(lines.begin(), TimeLine(*_texts, model.duration));
  }
  // Checked after the time line is added. A first build in progress whose one attribute costs
  // energy has no lines left, so it gets the zone's own name with "+1".
  if (lines.empty() && model.level == 0) {  // such as one more desk
    lines.push_back({.picture = model.icon, .name = model.name, .change = "+1"});
    lines.back().iconWidth = kIconWidth;
  }
  facts.Fill(lines);
}

void BuildCard::FillNeeds(const BuildZoneWidgetModel& model) {
  note.text = model.isAtMaxLevel ? Text("UI_HIGHEST_LEVEL_DESC")
                                 : NeedsInOneLine(*_texts, model.requirements);
  FillWay(go, *_texts, model.requirements);
}

}  // namespace ambervine::ui
