#include "ui/zones/models/need_texts.h"

#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "ui/zones/models/requirements_ui_model_service.h"

namespace ambervine::ui {

std::string FillTwo(std::string text, const std::string& first, const std::string& second) {
  std::size_t place = text.find("{1}");
  if (place != std::string::npos) text.replace(place, 3, second);
  return core::StringExtensions::Fill(std::move(text), first);
}

NeedTexts::NeedTexts(const Texts& texts, const RequirementsInfoUIModel& need) {
  auto text = [&](const char* key, const std::string& value = "") {
    return core::StringExtensions::Fill(texts.Get(key, "UI"), value);
  };
  std::string level = std::to_string(need.RequiredLevel);
  switch (need.RequirementType) {
    case eZoneRequirementType::ENERGY:
      icon = "⚡";
      name = whole = text("UI_MORE_ENERGY", std::to_string(need.ExtraRequiredEnergy));
      break;
    case eZoneRequirementType::BUILDING: {
      icon = need.Icon;
      name = need.Name;
      detail = text("UI_LEVEL_FORMAT", level);
      whole = FillTwo(texts.Get("UI_ZONE_INNER_UPGRADE_NEEDED_FORMAT", "UI"), need.Name, level);
      break;
    }
    case eZoneRequirementType::INVESTIGATION:
      icon = need.Icon.empty() ? "🔬" : need.Icon;
      name = need.Name;
      detail = text("UI_RESEARCH_IT_FIRST");
      whole = text("UI_RESEARCH_FIRST", need.Name);
      break;
    case eZoneRequirementType::QUEST_GROUP:
      icon = "📜";
      name = whole = text("UI_QUESTS_FIRST");
      detail = text("UI_FINISH_IT_FIRST");
      break;
  }
}

std::string NeedsInOneLine(const Texts& texts, const std::vector<RequirementsInfoUIModel>& needs) {
  if (needs.empty()) return "";
  if (needs.size() == 1) return NeedTexts(texts, needs.front()).whole;
  return core::StringExtensions::Fill(texts.Get("UI_THINGS_MISSING", "UI"),
                                      std::to_string(needs.size()));
}

}  // namespace ambervine::ui
