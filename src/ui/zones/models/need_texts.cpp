/*
 * Puts needs into words and icons for the widgets that show them. `NeedTexts` words a single need
 * by its type, and the functions after it choose by the number of needs: none gives empty text,
 * one speaks for itself, and several are summed up by their count. The two fills build on these,
 * so that line and button agree.
 */
#include "ui/zones/models/need_texts.h"

#include "core/formatting/number_formatting.h"
#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "ui/kit/common.h"
#include "ui/zones/models/requirements_ui_model_service.h"

namespace ambervine::ui {

NeedTexts::NeedTexts(const Texts& texts, const RequirementsInfoUIModel& need) {
  auto text = [&](const char* key, const std::string& value = "") {
    return core::StringExtensions::Fill(texts.Get(key, "UI"), value);
  };
  std::string level = std::to_string(need.RequiredLevel);
  switch (need.RequirementType) {
    case eZoneRequirementType::ENERGY:
      icon = "bolt";
      // Energy has no `detail`; the missing amount appears only in `whole`.
      name = texts.Get("ATTRIBUTE_ENERGY", "ZONES");
      whole = text("UI_MORE_ENERGY", std::to_string(need.ExtraRequiredEnergy));
      break;
    case eZoneRequirementType::BUILDING: {
      icon = need.Icon;
      name = need.Name;
      detail = text("UI_LEVEL_FORMAT", level);
      // Level 1 asks for the zone itself and level 2 or more for an upgrade of it, hence two
      // texts. Both receive the name and the level.
      bool isNew = need.RequiredLevel == 1;
      const char* key = isNew ? "UI_ZONE_NEEDED_FORMAT" : "UI_ZONE_INNER_UPGRADE_NEEDED_FORMAT";
      whole = core::StringExtensions::Fill(texts.Get(key, "UI"), need.Name, level);
      break;
    }
    case eZoneRequirementType::INVESTIGATION:
      icon = need.Icon.empty() ? "microscope" : need.Icon;
      name = need.Name;
      detail = text("UI_RESEARCH_IT_FIRST");
      whole = text("UI_RESEARCH_FIRST", need.Name);
      break;
    case eZoneRequirementType::QUEST_GROUP:
      icon = "scroll";
      name = whole = text("UI_QUESTS_FIRST");
      detail = text("UI_FINISH_IT_FIRST");
      break;
    case eZoneRequirementType::OTHER:
      icon = need.Icon;
      name = whole = need.Name;
      break;
  }
}

std::string GoalText(const Texts& texts, const std::string& goal, int amount) {
  // For the goal "COOK", an amount of 1 looks up "COOK_SINGLE", while 0 or 5 looks up "COOK".
  return core::StringExtensions::Fill(texts.Get(goal + (amount == 1 ? "_SINGLE" : ""), "QUESTS"),
                                      core::IntExtensions::ToDotSeparated(amount, "N0"));
}

std::string NeedsInOneLine(const Texts& texts, const std::vector<RequirementsInfoUIModel>& needs) {
  if (needs.empty()) return "";
  if (needs.size() == 1) return NeedTexts(texts, needs.front()).whole;
  return core::StringExtensions::Fill(texts.Get("UI_THINGS_MISSING", "UI"),
                                      std::to_string(needs.size()));
}

std::string NeedsButton(const Texts& texts, const std::vector<RequirementsInfoUIModel>& needs) {
  // A single need without a way gets no button, as there is nowhere to go. Several get one even if
  // none has a way, since they can still be seen as a list.
  if (needs.empty() || (needs.size() == 1 && !needs.front().HasWay())) return "";
  return texts.Get(needs.size() == 1 ? "UI_GO" : "UI_SEE", "UI");
}

void FillWay(TextButton& go, const Texts& texts,
             const std::vector<RequirementsInfoUIModel>& needs) {
  go.Set("", NeedsButton(texts, needs));
  // The label was set just above, so an empty text hides the button.
  go.SetShown(!go.label.text.empty());
}

void FillNeeds(NeedLine& line, const Texts& texts,
               const std::vector<RequirementsInfoUIModel>& needs) {
  line.SetShown(!needs.empty());
  // An icon can stand for one need only; with three the line has the count and no icon.
  line.Set(needs.size() == 1 ? NeedTexts(texts, needs.front()).icon : "",
           NeedsInOneLine(texts, needs), NeedsButton(texts, needs));
}

}  // namespace ambervine::ui
