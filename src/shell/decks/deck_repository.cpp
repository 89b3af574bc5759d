#include "shell/decks/deck_repository.h"

#include "shell/data/game_static_model.h"

namespace ambervine::shell {

std::vector<DeckStaticModel> DeckRepository::GetDeckStaticModels() const {
  std::vector<DeckStaticModel> decks;
  for (const auto& [id, deck] : _gameStaticModel->decks) decks.push_back(*deck);
  return decks;
}

}  // namespace ambervine::shell
