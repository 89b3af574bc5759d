#pragma once

#include <string>

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine::economy {

class CardsSystem;
class TokenEntitiesSystem;

/// The developers' panel "Card levels": what the server keeps of each card, and its next level.
class TokenEntitiesShortcuts final : public DeveloperPanel {
 public:
  TokenEntitiesShortcuts() : DeveloperPanel("Card levels") {}

  /// With the tokens that are there, or with gems for what is lacking.
  void LevelUp(const std::string& id, bool forGems) const;
  void ShowAll() const;

 private:
  void Draw() override;
  void OnLevelUp(const std::string& id) const;

  Inject<TokenEntitiesSystem> _entities;
  Inject<CardsSystem> _cards;
};

}  // namespace ambervine::economy
