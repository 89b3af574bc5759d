#include "ui/zones/build/build_card.h"

#include "core/formatting/short_time.h"
#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "ui/zones/models/need_texts.h"
#include "ui/zones/models/zones_ui_model_service.h"

namespace ambervine::ui {

using eStates = BuildZoneWidgetModel::eStates;

std::vector<AttributeLine::Model> NextLevelLines(const Texts& texts,
                                                 const BuildZoneWidgetModel& model) {
  std::vector<AttributeLine::Model> lines;
  bool isBuilding = model.state == eStates::BUILD_IN_PROGRESS;
  if (model.hasEnergyUsed && model.energyUsed > 0 && !isBuilding) {
    lines.push_back(
        {"⚡", texts.Get("UI_ENERGY_USE", "UI"), "+" + std::to_string(model.energyUsed)});
  }
  for (const AttributeUIModel& attribute : model.nextLevelAttributes) {
    if (attribute.Id == "ENERGY" && attribute.DiffValue <= 0) continue;  // said above
    lines.push_back({attribute.Icon, attribute.Name, attribute.FormattedValue,
                     attribute.DiffFormattedValue, ""});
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
  auto time = [&](float seconds) { return core::ShortTime(*_texts, seconds); };
  top.SetShown(hasLevels || isBuilding);
  now.SetShown(hasLevels);
  next.SetShown(hasLevels);
  now.text = std::to_string(model.level);
  next.text = std::to_string(model.level + 1);
  progress.state = isBuilding ? State::None : State::Disabled;
  progress.value = isBuilding ? model.progress : 0;
  progress.caption.text =
      isBuilding ? time(model.remainingTime)
                 : core::StringExtensions::Fill(Text("UI_NEXT_LEVEL"), time(model.duration));

  facts.SetShown(!isMissing);
  note.SetShown(isMissing);
  go.SetShown(isMissing && !model.requirements.empty());
  build.SetShown(model.state == eStates::MEETS_REQUIREMENTS);
  finish.SetShown(isBuilding);
  FillFacts(model);
  FillNeeds(model);
  build.SetPrice(Text("UI_BUILD"), model.buildCosts);
  finish.SetPrice(Text("UI_FINISH"), model.accelerateCosts);
}

void BuildCard::FillFacts(const BuildZoneWidgetModel& model) {
  constexpr std::size_t kMostFacts = 3;
  std::vector<AttributeLine::Model> lines;
  if (model.level == 0 && model.state == eStates::MEETS_REQUIREMENTS) {
    lines.push_back({"⏱️", Text("UI_READY_IN"), core::ShortTime(*_texts, model.duration)});
  }
  for (AttributeLine::Model& line : NextLevelLines(*_texts, model)) {
    if (lines.size() < kMostFacts) lines.push_back(std::move(line));
  }
  facts.Fill(lines);
}

void BuildCard::FillNeeds(const BuildZoneWidgetModel& model) {
  note.text = model.requirements.empty() ? Text("UI_HIGHEST_LEVEL")
                                         : NeedsInOneLine(*_texts, model.requirements);
  go.Set("", NeedsButton(*_texts, model.requirements));
}

}  // namespace ambervine::ui
