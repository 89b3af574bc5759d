#pragma once

#include "kernel/data/record_table.h"
#include "shell/decks/deck_system.h"

namespace ambervine::shell {

/// The decks of the game data.
class DeckRepository final : public IDeckStaticRepository {
 public:
  std::vector<DeckStaticModel> GetDeckStaticModels() const override;

 private:
  Inject<kernel::GameTable<DeckStaticModel>> _decks{"decks"};
};

}  // namespace ambervine::shell
