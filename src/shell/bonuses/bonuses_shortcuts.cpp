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
}

}  // namespace ambervine::shell
