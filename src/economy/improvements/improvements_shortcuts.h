#pragma once

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine::economy {

class IImprovementsSystem;
class ImprovementLevelUpUseCases;

/// The developers' panel "Improvements": buys levels as the player would.
class ImprovementsShortcuts final : public DeveloperPanel {
 public:
  ImprovementsShortcuts() : DeveloperPanel("Improvements") {}

  /// One level of each that is open.
  void LevelUpAll() const;

 private:
  void Draw() override;

  Inject<IImprovementsSystem> _improvements;
  Inject<ImprovementLevelUpUseCases> _levelUp;
};

}  // namespace ambervine::economy
