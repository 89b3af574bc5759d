/*
 * Draws a developer panel whose buttons change the water or its refill speed by the values in the
 * input fields, and logs the resulting fill.
 */
#include "production/water/water_shortcuts.h"

#include <imgui.h>

#include "engine/base/log.h"
#include "engine/texts/culture.h"
#include "production/water/water_system.h"
#include "shell/bonuses/bonuses_system.h"

namespace ambervine::production {

namespace {
// The invariant culture keeps the log independent of the player's language.
std::string Text(float value) {
  return Culture::Invariant().Format(value, "0.###");
}
}  // namespace

// Has to run after the change, since it reads the amount anew. The figure in brackets is a share,
// so 5 of 25 shows as 0.2.
void WaterShortcuts::LogFill(const char* what) const {
  Log::Answer(std::string(what) +
              " water.  Current fill : " + std::to_string(_water->GetFillAmount()) + " (" +
              Text(_water->GetFillPercentage()) + ")");
}

void WaterShortcuts::AddWater() const {
  _water->AddWater(_waterToAdd);
  LogFill("Added");
}

void WaterShortcuts::RemoveWater() const {
  _water->TryRemoveWater(_waterToRemove);
  LogFill("Removed");
}

void WaterShortcuts::PrintAllTokens() const {
  Log::Answer("#Water# Info \nCapacity = " + std::to_string(_water->GetCapacity()) +
              " \nCooldown = " + Text(_provider->Cooldown()));
}

void WaterShortcuts::AddWaterSpeedBonus() const {
  // WaterDataProvider::Cooldown divides by 1 plus the attribute of this name.
  _bonuses->UpdateLocalBonus("S01_WATER_TANK", "WATER_GENERATION_SPEED", "test", _speedBonusToAdd);
}

void WaterShortcuts::Draw() {
  ImGui::Text("%d/%d", _water->GetFillAmount(), _water->GetCapacity());
  // The "##" hides the label but still gives each field its own ImGui id.
  ImGui::InputInt("##add", &_waterToAdd);
  ImGui::SameLine();
  if (ImGui::Button("Add")) AddWater();
  ImGui::InputInt("##remove", &_waterToRemove);
  ImGui::SameLine();
  if (ImGui::Button("Remove")) RemoveWater();
  ImGui::InputFloat("##bonus", &_speedBonusToAdd);
  ImGui::SameLine();
  if (ImGui::Button("Speed up")) AddWaterSpeedBonus();
  if (ImGui::Button("Print")) PrintAllTokens();
}

}  // namespace ambervine::production
