#pragma once

#include "shell/decks/deck_system.h"

namespace ambervine::shell {

class AmbervineGameStaticModel;

/// The decks of the game data.
class DeckRepository final : public IDeckStaticRepository {
 public:
  std::vector<DeckStaticModel> GetDeckStaticModels() const override;

 private:
  Inject<AmbervineGameStaticModel> _gameStaticModel;
};

}  // namespace ambervine::shell
