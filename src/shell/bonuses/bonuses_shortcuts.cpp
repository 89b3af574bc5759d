/*
 * Turns three text and number fields into calls on the bonus system, then prints each city-wide
 * total with the shares that make it up. The fields keep their contents between frames, so the
 * same bonus can be applied, changed and removed again.
 */
#include "shell/bonuses/bonuses_shortcuts.h"

#include <imgui.h>
#include <imgui_stdlib.h>

#include "engine/base/log.h"
#include "shell/bonuses/bonuses_system.h"

namespace ambervine::shell {

void BonusesShortcuts::ApplyBonus() const {
  if (ownerId.empty() || bonusId.empty()) {
    return Log::Error("#Bonus# Could not apply bonus. Bonus ID or OwnerID are not valid");
  }
  // The same source replaces its earlier share: applying 0.5 and then 0.2 leaves 0.2, not 0.7.
  _bonuses->UpdateGlobalBonus(bonusId, ownerId, value);
}

void BonusesShortcuts::RemoveBonus() const {
  if (ownerId.empty() || bonusId.empty()) {
    return Log::Error("#Bonus# Could not remove bonus. Bonus ID or OwnerID are not valid");
  }
  _bonuses->RemoveBonus(bonusId, ownerId);
}

void BonusesShortcuts::Draw() {
  ImGui::InputText("Bonus", &bonusId);
  ImGui::InputText("Source", &ownerId);
  ImGui::InputFloat("Value", &value);
  if (ImGui::Button("Apply")) ApplyBonus();
  ImGui::SameLine();
  if (ImGui::Button("Remove")) RemoveBonus();
  const StatsController* stats = _bonuses->GlobalStats();
  if (!stats) return;
  for (const auto& [id, stat] : stats->Stats()) {
    std::string parts;
    for (const auto& [source, part] : stat->Modifiers()) {
      parts += (parts.empty() ? ": " : ", ") + source + " " + FormatModifier(part);
    }
    // A stat stays in the table after its last share is removed, so those without parts are left
    // out.
    if (!parts.empty())
      ImGui::TextWrapped("%s %g%s", id.c_str(), stat->TotalValue(), parts.c_str());
  }
}

}  // namespace ambervine::shell
