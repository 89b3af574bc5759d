#include "shell/bonuses/bonuses_shortcuts.h"

#include <imgui.h>
#include <imgui_stdlib.h>

#include "engine/base/log.h"
#include "shell/bonuses/bonuses_system.h"

namespace ambervine::shell {

void BonusesShortcuts::ApplyBonus() const {
  if (_ownerID.empty() || _bonusID.empty()) {
    return Log::Error("#Bonus# Could not apply bonus. Bonus ID or OwnerID are not valid");
  }
  _bonuses->UpdateGlobalBonus(_bonusID, _ownerID, _bonusValue);
}

void BonusesShortcuts::RemoveBonus() const {
  if (_ownerID.empty() || _bonusID.empty()) {
    return Log::Error("#Bonus# Could not remove bonus. Bonus ID or OwnerID are not valid");
  }
  _bonuses->RemoveBonus(_bonusID, _ownerID);
}

void BonusesShortcuts::Draw() {
  ImGui::InputText("Bonus", &_bonusID);
  ImGui::InputText("Source", &_ownerID);
  ImGui::InputFloat("Value", &_bonusValue);
  if (ImGui::Button("Apply")) ApplyBonus();
  ImGui::SameLine();
  if (ImGui::Button("Remove")) RemoveBonus();
}

}  // namespace ambervine::shell
