/*
 * Draws cards for a chest and books their tokens to the player. `DrawCards` sorts the cards by
 * rarity, takes the guaranteed ones first and fills the rest by chance; it returns token ids, with
 * repeats. `GiveTokens` takes such a list, counts the repeats, raises levels and turns what is
 * left over at the top level into a resource. It returns the prizes to show and enters the new
 * records into `changes`.
 */
#include "server/cards.h"

#include <algorithm>
#include <array>
#include <numeric>
#include <string_view>

#include "engine/base/table.h"
#include "server/dynamic_data.h"
#include "server/game_data.h"
#include "server/prizes.h"
#include "server/resources.h"
#include "server/routes.h"

namespace ambervine::server {

namespace {

// The position in this list is the index into `chances` and `guaranteed` of a draw, so the order
// must match theirs.
constexpr std::array<std::string_view, 4> kRarities = {"COMMON", "RARE", "EPIC", "LEGENDARY"};
using CardsByRarity = std::array<std::vector<std::string>, kRarities.size()>;

// An empty `types` lets every type in.
CardsByRarity CardsOfTypes(const Call& call, const std::vector<std::string>& types) {
  CardsByRarity cards;
  for (const auto& [id, card] : call.gameData.Table("cards").Members()) {
    std::string token = card["token_entity_id"].AsText();
    const Value& definition = call.gameData.Table("tokenEntities")[token];
    auto rarity = std::ranges::find(kRarities, card["rarity"].AsText());
    bool isWanted = types.empty() || std::ranges::count(types, definition["type"].AsText()) > 0;
    // An unknown rarity has to be dropped here, as its index would lie past the end of `cards`.
    if (definition.IsNone() || rarity == kRarities.end() || !isWanted) continue;
    cards[static_cast<std::size_t>(rarity - kRarities.begin())].push_back(std::move(token));
  }
  return cards;
}

}  // namespace

std::vector<std::string> DrawCards(const Call& call, const CardDraw& draw) {
  CardsByRarity cards = CardsOfTypes(call, draw.types);
  std::vector<std::string> drawn;
  auto drawFrom = [&](const std::vector<std::string>& some) {
    drawn.push_back(call.random.Pick(some));
  };
  std::array<double, kRarities.size()> chances{};
  for (std::size_t i = 0; i < cards.size(); ++i) {
    // An empty rarity keeps the chance 0, so `Pick` never gets an empty list. Its guaranteed cards
    // are left to chance among the others.
    if (cards[i].empty()) continue;
    if (i < draw.chances.size()) chances[i] = std::max(draw.chances[i], 0.0);
    std::int64_t guaranteed = i < draw.guaranteed.size() ? draw.guaranteed[i] : 0;
    // Lower rarities are served first and `amount` is the limit: 3 cards with 2 common and 2 epic
    // guaranteed give 2 common and 1 epic.
    for (; guaranteed > 0 && std::ssize(drawn) < draw.amount; --guaranteed) drawFrom(cards[i]);
  }
  double all = std::accumulate(chances.begin(), chances.end(), 0.0);
  // If no rarity has a chance, the result can be shorter than `amount`.
  while (all > 0 && std::ssize(drawn) < draw.amount) {
    // A point on a line as long as all chances together. With 70, 25 and 5, the point 80 passes
    // the first (10 left) and ends in the second, so the card is rare.
    double left = static_cast<double>(call.random.Range(0, 1 << 30)) / (1 << 30) * all;
    std::size_t rarity = 0;
    for (std::size_t i = 0; i < chances.size() && left >= 0; ++i) {
      // Only a rarity with a chance is remembered, so a point at the very end still gives one that
      // has cards.
      if (chances[i] > 0) rarity = i;
      left -= chances[i];
    }
    drawFrom(cards[rarity]);
  }
  return drawn;
}

Value GiveTokens(Call& call, const std::vector<std::string>& tokens, Value& changes) {
  Table<std::string, std::int64_t> counts;
  // Equal tokens become one prize: three of a kind give a `value` of 3.
  for (const std::string& id : tokens) ++counts[id];
  Value prizes = Value::List();
  for (const auto& [id, count] : counts) {
    const Value& definition = call.gameData.Table("tokenEntities")[id];
    const Value::List& prices = definition["level_up_tokens"].Items();
    Value entity = DynamicData(call)["tokenEntities"][id];
    // A negative level would become a huge index after the cast.
    std::size_t level =
        static_cast<std::size_t>(std::max<std::int64_t>(entity["level"].AsInt(), 0));
    std::int64_t held = entity["tokens"].AsInt() + count;
    // With prices 5 and 10, a card at level 0 with 17 tokens rises twice and keeps 2.
    while (definition["auto_level_up"].AsBool() && level < prices.size() &&
           held >= prices[level].AsInt()) {
      held -= prices[level++].AsInt();
    }
    // Only at the top level is anything spare, and no more than was given now; tokens held from
    // before stay.
    std::int64_t spare = level < prices.size() ? 0 : std::min(held, count);
    entity.Set("templateId", id);
    entity.Set("level", static_cast<std::int64_t>(level));
    entity.Set("tokens", held - spare);
    SetRecord(changes, "tokenEntities", id, std::move(entity));

    Value prize;
    prize.Set("type", "TOKENENTITY");
    prize.Set("json", id);
    prize.Set("value", count);
    if (spare > 0) {
      std::string resource = definition["leftover_tokens_resource"].AsText();
      std::int64_t amount = spare * definition["leftover_tokens_resource_amount"].AsInt();
      AddResource(call, resource, amount);
      prize.Set("leftoverTokens", spare);
      prize.Set("leftoverTokensResource", resource);
      prize.Set("leftoverTokensResourceAmount", amount);
    }
    prizes.Append(std::move(prize));
  }
  return prizes;
}

}  // namespace ambervine::server
