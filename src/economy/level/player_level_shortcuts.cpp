/*
 * Lets a developer read the player's level and push it up through the same AddExperience call that
 * rewards use, so the orders, analytics and statistics that follow a gained level are updated here
 * too.
 */
#include "economy/level/player_level_shortcuts.h"

#include <string>

#include <imgui.h>

#include "economy/level/player_level_system.h"
#include "engine/base/log.h"

namespace ambervine::economy {

void PlayerLevelShortcuts::AddExperience() const {
  _level->AddExperience(experienceToAdd);
  Log::Answer("#SHORTCUTS# Added " + std::to_string(experienceToAdd) +
              " current level: " + std::to_string(_level->CurrentLevel()) + " with " +
              std::to_string(_level->CurrentExperience()) + " current experience");
}

void PlayerLevelShortcuts::ShowLevel() const {
  Log::Answer("#SHORTCUTS# Current level: " + std::to_string(_level->CurrentLevel()) + " with " +
              std::to_string(_level->CurrentExperience()) + " current experience");
}

void PlayerLevelShortcuts::Draw() {
  ImGui::Text("Level %d, %d experience, %d to go", _level->CurrentLevel(),
              _level->CurrentExperience(), _level->ExperienceLeftForNextLevel());
  ImGui::InputInt("Experience", &experienceToAdd);
  if (ImGui::Button("Add")) AddExperience();
  ImGui::SameLine();
  // Adds just what is missing: with 30 of 100 gathered that is 70, so the level is passed with
  // nothing left over.
  if (ImGui::Button("Next level")) _level->AddExperience(_level->ExperienceLeftForNextLevel());
  ImGui::SameLine();
  if (ImGui::Button("Log the level")) ShowLevel();
}

}  // namespace ambervine::economy
