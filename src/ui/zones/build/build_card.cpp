#include "ui/zones/build/build_card.h"

#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "shell/utilities/readable_values.h"
#include "ui/zones/models/need_texts.h"
#include "ui/zones/models/zones_ui_model_service.h"

namespace ambervine::ui {

using eStates = BuildZoneWidgetModel::eStates;

static constexpr float kIconWidth = 32;  // that of the attributes below

/// The figures come without their sign: what falls, such as a waiting time, says so here.
static std::string ChangeOf(const AttributeUIModel& attribute) {
  std::string text = attribute.DiffFormattedValue;
  bool isNew = attribute.Value == 0;
  if (text.empty() || isNew || attribute.DiffValue == 0 || attribute.Id == "ENERGY") return text;
  if (text.front() == '+') text.erase(0, 1);
  return (attribute.DiffValue > 0 ? "+" : "-") + text;
}

AttributeLine::Model LineOf(const AttributeUIModel& attribute) {
  bool costs = attribute.Id == "ENERGY" && attribute.DiffValue < 0;
  return {.picture = attribute.Icon,
          .name = attribute.Name,
          .value = attribute.FormattedValue,
          .change = ChangeOf(attribute),
          .changeLook = costs ? "CostChange" : "",
          .id = attribute.Id,
          .family = attribute.Family,
          .iconWidth = attribute.IconPreferredWidth};
}

std::vector<AttributeLine::Model> NextLevelLines(const Texts& texts,
                                                 const BuildZoneWidgetModel& model) {
  std::vector<AttributeLine::Model> lines;
  bool generates = model.energyGenerated >= 1;
  if (model.hasEnergyUsed && model.state != eStates::BUILD_IN_PROGRESS) {
    lines.push_back(
        {"bolt",
         generates ? texts.Get("ATTRIBUTE_ENERGY", "ZONES") : texts.Get("UI_ENERGY_USE", "UI"),
         "+" + std::to_string(generates ? model.energyGenerated : model.energyUsed)});
    lines.back().iconWidth = kIconWidth;
  }
  for (const AttributeUIModel& attribute : model.nextLevelAttributes) {
    if (attribute.Id == "ENERGY" && attribute.DiffValue <= 0) continue;  // said above
    lines.push_back(LineOf(attribute));
  }
  return lines;
}

std::string BuildCard::Text(const char* key) const {
  return _texts->Get(key, "UI");
}

std::string BuildCard::TimeText(float seconds) const {
  return shell::TimeUtils::ToRoomyTime(*_texts, static_cast<int>(seconds));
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
  progress.caption.text =
      isBuilding ? TimeText(model.remainingTime)
      : model.isAtMaxLevel
          ? Text("UI_HIGHEST_LEVEL")
          : core::StringExtensions::Fill(Text("UI_NEXT_LEVEL"), TimeText(model.duration));

  facts.SetShown(!isMissing);
  note.SetShown(isMissing);
  build.subject = finish.subject = model.zoneId;
  build.SetShown(model.state == eStates::MEETS_REQUIREMENTS);
  finish.SetShown(isBuilding);
  FillFacts(model);
  FillNeeds(model);
  if (!isMissing) go.SetShown(false);
  build.isLackPaid = model.isLackPaid;
  build.SetPrice(Text(hasLevels ? "UI_UPGRADE" : "UI_BUILD"), model.buildCosts);
  finish.SetPrice(Text("UI_FINISH"), model.accelerateCosts);
}

void BuildCard::FillFacts(const BuildZoneWidgetModel& model) {
  constexpr std::size_t kMostFacts = 3;
  std::vector<AttributeLine::Model> lines;
  if (model.level == 0 && model.state == eStates::MEETS_REQUIREMENTS && model.duration >= 1) {
    lines.push_back({"clock", Text("UI_READY_IN"), TimeText(model.duration)});
    lines.back().iconWidth = kIconWidth;
  }
  for (AttributeLine::Model& line : NextLevelLines(*_texts, model)) {
    if (lines.size() < kMostFacts) lines.push_back(std::move(line));
  }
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
