#pragma once

#include "economy/cards/cards_system.h"
#include "ui/kit/drawing.h"

namespace ambervine::ui {

/// A lunch in a cloth, whose colour tells how rare its cards are.
class Chest final : public Drawing {
 public:
  Chest() { name = "bundle"; }
  void Set(economy::eCardRarity rarity, bool isOpen = false);
};

}  // namespace ambervine::ui
