#pragma once

#include <string>
#include <vector>

#include "economy/cards/cards_system.h"

namespace ambervine::ui {

// What the screens of cards read. Ask anew with every refresh.

enum class eGachaItemState { LOCKED = 0, UNLOCKED = 1, MAXED = 2 };

/// A card, as it is or as it was before it was won again.
struct GachaItemUIModel {
  std::string id, name, icon;
  economy::eCardRarity rarity = economy::eCardRarity::COMMON;
  eGachaItemState state = eGachaItemState::LOCKED;
  int level = 0;
  float progress = 0;  // towards the next level, from 0 to 1
  int currentCards = 0, nextLevelCards = 0;
  std::string bonus = {};  // "+20 %": what it brings, or what its first level will
};

/// What it does.
struct GachaDescUIModel {
  std::string description;
  std::string bonusIcon, bonus;  // as above
};

struct GachaItemInfoPopupUIModel {
  GachaItemUIModel item;
  GachaDescUIModel desc;
};

struct GachaItemGroupUIModel {
  economy::eCardRarity rarity = economy::eCardRarity::COMMON;
  std::string name;
  std::vector<GachaItemUIModel> items = {};
};

/// What became of those that a complete card had no use for.
struct GachaRecycledDescUIModel {
  int tokens = 0;
  int resourceAmount = 0;
};

/// A card out of a chest.
struct GachaItemBigAnimatedUIModel {
  GachaItemUIModel oldState;
  std::vector<GachaItemUIModel> newStates =
      {};  // full at each level on the way; the last is today's
  GachaDescUIModel desc = {};
  int fragments = 0;  // all that were won
  GachaRecycledDescUIModel recycled = {};
  bool IsNew() const { return oldState.level == 0; }
  bool HasExcessFragments() const { return recycled.tokens > 0; }
};

struct GachaOpenUIModel {
  economy::eCardRarity chest = economy::eCardRarity::COMMON;
  std::vector<GachaItemBigAnimatedUIModel> cards = {};
  std::string chestPicture = "bundle";  // a drawing
};

}  // namespace ambervine::ui
