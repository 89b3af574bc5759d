#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/records/value.h"

namespace ambervine::server {

struct Call;

/// What is drawn from a chest. Lists have an entry for each rarity.
struct CardDraw {
  std::int64_t amount = 0;
  std::vector<std::int64_t> guaranteed;  // these come first, the others by chance
  std::vector<double> chances;
  std::vector<std::string> types;  // of the cards' tokens; empty: all
};

/// The tokens of the cards that were drawn, one for each card. None when there is nothing to draw
/// from.
std::vector<std::string> DrawCards(const Call& call, const CardDraw& draw);
/// Gives the tokens, which level their cards up, and answers the prizes: one for each kind. The
/// records that change become part of `changes`.
Value GiveTokens(Call& call, const std::vector<std::string>& tokens, Value& changes);

}  // namespace ambervine::server
