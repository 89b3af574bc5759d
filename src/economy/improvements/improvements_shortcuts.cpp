/*
 * Draws a list of improvements with buttons that buy through the same use case as the game, so
 * money is needed and spent here too.
 */
#include "economy/improvements/improvements_shortcuts.h"

#include <imgui.h>

#include "economy/improvements/improvements_system.h"

namespace ambervine::economy {

void ImprovementsShortcuts::LevelUpAll() const {
  for (const ImprovementController* improvement : _improvements->Improvements()) {
    // This asks about the tier that is open now, so zones that aren't built are skipped as well.
    if (!_levelUp->IsAtMaxLevel(improvement->Id())) {
      _levelUp->TryLevelUpImprovement(improvement->Id());
    }
  }
}

void ImprovementsShortcuts::Draw() {
  if (ImGui::Button("Buy a level of each")) LevelUpAll();
  for (const ImprovementController* improvement : _improvements->Improvements()) {
    const std::string& id = improvement->Id();
    if (_levelUp->IsAtMaxLevel(id)) continue;
    ImGui::Text("%s %d/%d, bonus %g", id.c_str(), improvement->Level(),
                improvement->StaticModel().MaxLevel(), static_cast<double>(improvement->Bonus()));
    ImGui::SameLine();
    std::string button = "Buy for " + std::to_string(static_cast<int>(improvement->Cost()));
    // ImGui hides what follows ## but uses it for the identity, which keeps buttons with equal
    // prices apart.
    if (ImGui::SmallButton((button + "##" + id).c_str())) _levelUp->TryLevelUpImprovement(id);
  }
}

}  // namespace ambervine::economy
