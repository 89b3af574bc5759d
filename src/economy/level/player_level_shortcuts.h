/*
 * A panel in which developers read the player's level and add experience, either a typed amount or
 * just what the next level needs.
 */
#pragma once

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine::economy {

class IPlayerLevelSystem;

/// The developers' panel "Player level".
class PlayerLevelShortcuts final : public DeveloperPanel {
 public:
  PlayerLevelShortcuts() : DeveloperPanel("Player level") {}

  int experienceToAdd = 1;

  void AddExperience() const;
  void ShowLevel() const;

 private:
  void Draw() override;

  Inject<IPlayerLevelSystem> _level;
};

}  // namespace ambervine::economy
