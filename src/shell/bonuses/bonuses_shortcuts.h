#pragma once

#include <string>

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine::shell {

class IBonusesSystem;

/// The developers' panel "Bonuses": gives the city a bonus and takes it away.
class BonusesShortcuts final : public DeveloperPanel {
 public:
  BonusesShortcuts() : DeveloperPanel("Bonuses") {}

  std::string ownerId;  // the source that the bonus comes from
  std::string bonusId;
  float value = 0;

  void ApplyBonus() const;
  void RemoveBonus() const;

 private:
  void Draw() override;

  Inject<IBonusesSystem> _bonuses;
};

}  // namespace ambervine::shell
