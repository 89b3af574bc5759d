#pragma once

#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/records/record.h"

namespace ambervine::shell {

/// A deck as the game data defines it.
struct DeckStaticModel {
  std::string id;
  std::vector<std::string> cards;
  /// Copies of each card. A card beyond its end has one copy; so has a single 0.
  std::vector<int> amount;
  bool dynamic = false;  // the cards are given while the game runs
};
RECORD(DeckStaticModel);

/// Changes a deck for a player who has come far enough.
struct DeckModifierStaticModel {
  std::string id;
  std::string deck;
  std::string statistic;  // an int one
  int value = 0;          // that it must have reached
  std::string card;
  int amount = 0;  // copies that are added; negative ones are taken out
};
RECORD(DeckModifierStaticModel);

struct DeckSaveModel {
  Table<std::string, int> cardsToDraw;
  Table<std::string, int> discardedCards;  // drawn since the last shuffle
};
RECORD(DeckSaveModel);

struct DecksSaveModel {
  Table<std::string, std::vector<std::string>> decks;  // only in old saves: the draw piles
  Table<std::string, DeckSaveModel> decks2;
};
RECORD(DecksSaveModel);

}  // namespace ambervine::shell
