#include "ui/zones/models/need_texts.h"

#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "ui/zones/models/requirements_ui_model_service.h"

namespace ambervine::ui {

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
      whole = text("UI_ZONE_INNER_UPGRADE_NEEDED_FORMAT", need.Name);
      std::size_t place = whole.find("{1}");
      if (place != std::string::npos) whole.replace(place, 3, level);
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

}  // namespace ambervine::ui
