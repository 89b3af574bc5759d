#pragma once

#include <string>

#include "economy/cards/cards_system.h"
#include "ui/kit/drawing.h"

namespace ambervine::ui {

/// A lunch, whose colour tells how rare its cards are: in a cloth, unless it has another drawing.
class Chest final : public Drawing {
 public:
  static constexpr const char* kCloth = "bundle";
  Chest() { name = kCloth; }
  void Set(economy::eCardRarity rarity, bool isOpen = false, const std::string& drawing = kCloth);
};

}  // namespace ambervine::ui
