/*
 * Copies each deck record out of the game table, so callers may move from theirs.
 */
#include "shell/decks/deck_repository.h"

namespace ambervine::shell {

std::vector<DeckStaticModel> DeckRepository::GetDeckStaticModels() const {
  std::vector<DeckStaticModel> decks;
  for (const auto& [id, deck] : *_decks) decks.push_back(*deck);
  return decks;
}

}  // namespace ambervine::shell
