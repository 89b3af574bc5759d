/*
 * Chooses what a client orders and keeps the two decks behind that choice in step with the
 * player's level and unlocked recipes. One deck says how many product cards to draw, the other
 * which products; amounts come from the order data of the level. Begin builds both decks, and GoOn
 * repeats that only when something has changed. `_available` and `_levelingOrder` remember what
 * the decks were built from. The converters service at the top answers separately which converter
 * makes an item and how much of it is stored.
 */
#include "people/orders/orders_products.h"

#include <algorithm>
#include <numeric>
#include <utility>

#include "economy/level/player_level_system.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/texts/reading.h"
#include "people/data/people_records.h"
#include "production/converters/converter_zone_controller.h"
#include "production/converters/converters_service.h"
#include "production/products/products_service.h"
#include "shell/decks/deck_system.h"
#include "shell/screens/ui_ports.h"
#include "tutorial/tutorial_ports.h"

namespace ambervine::people {

int OrdersConvertersService::GetOutputStoredAmountForItemId(const std::string& itemId) const {
  const auto* converter = _converters->GetConverterForItemId(itemId);
  return converter ? converter->StorageSub->GetOutputItemAmount(itemId) : 0;
}

bool OrdersConvertersService::TryGetConverterIdForItemId(const std::string& itemId,
                                                         std::string& converterId) const {
  const auto* converter = _converters->GetConverterForItemId(itemId);
  // Without a converter, `converterId` keeps what the caller had in it.
  if (converter) converterId = converter->ZoneId();
  return converter != nullptr;
}

bool OrdersProducts::ShouldUseTutorialOrder() const {
  return !_tutorials->HasRestaurantOpened();
}

Table<std::string, int> OrdersProducts::ChooseProducts() {
  Table<std::string, int> chosen;
  if (!ShouldUseTutorialOrder()) {
    // A harvest or a first sauce opens dishes, too, and nobody else says so.
    if (FindAvailable() != _available) UpdateProductsAvailable();
    int count = 0;
    ReadNumber(_decks->DrawCard(CLIENT_ORDER_TYPE_COUNT_DECK_ID), count);
    for (int i = 0; i < count; ++i) {
      const std::string itemId = _decks->DrawCard(CLIENT_ORDERS_DECK_ID);
      // The same product can be drawn twice; its amounts add up, so 1 and then 2 make 3.
      if (!itemId.empty()) chosen[itemId] += GetAmountOfItem(itemId);
    }
  }
  // Who orders nothing would sit there for ever.
  if (std::all_of(chosen.begin(), chosen.end(), [](const auto& each) { return each.second < 1; })) {
    return {{TUTORIAL_PRODUCT, 1}};
  }
  return chosen;
}

const GameLevelingOrderStaticModel* OrdersProducts::CurrentLevelingOrder() const {
  const std::string id = "ORDERS_LEVEL_" + std::to_string(_playerLevel->CurrentLevel());
  const auto* order = _levelingOrders->Get(id);
  if (!order) Log::Error("#ORDERS# the game data lack " + id);
  return order;
}

int OrdersProducts::GetAmountOfItem(const std::string& itemId) const {
  const auto* order = CurrentLevelingOrder();
  if (!order) return 0;
  const auto found = std::find(order->products.begin(), order->products.end(), itemId);
  // The position in `products` is also the index into both amount lists; where either is too
  // short, the amount is 0.
  const auto index = static_cast<std::size_t>(found - order->products.begin());
  if (index >= order->amountMin.size() || index >= order->amountMax.size()) return 0;
  // With a minimum of 1 and a maximum of 3 the result is 1 or 2.
  return _random->Range(order->amountMin[index], order->amountMax[index]);  // without the most
}

void OrdersProducts::UpdateAmountOfProducts() {
  // Remembered even when null, so that GoOn compares with what was really found.
  const auto* order = _levelingOrder = CurrentLevelingOrder();
  if (!order) return;
  std::vector<std::string> counts;
  for (int count : order->typesCount) counts.push_back(std::to_string(count));
  CreateDeck(CLIENT_ORDER_TYPE_COUNT_DECK_ID, counts, order->typesCountWeight);
}

// The result follows the order of the level's `products`, so comparing two results as vectors
// shows whether anything was opened or closed.
std::vector<std::string> OrdersProducts::FindAvailable() const {
  std::vector<std::string> available;
  const auto* order = CurrentLevelingOrder();
  if (!order) return available;
  for (const std::string& product : order->products) {
    const auto* recipe = _products->GetRecipeForItem(product);
    if (recipe && _products->IsRecipeUnlocked(recipe->Id)) available.push_back(product);
  }
  return available;
}

void OrdersProducts::Begin() {
  // Filled beforehand, so that UpdateProductsAvailable sees no difference and does not announce
  // products that were open at the start as new.
  _available = FindAvailable();
  UpdateProductsAvailable();
  UpdateAmountOfProducts();
}

void OrdersProducts::GoOn() {
  // Another level means another record, so comparing pointers is enough to notice it.
  if (CurrentLevelingOrder() != _levelingOrder || FindAvailable() != _available) Begin();
}

void OrdersProducts::UpdateProductsAvailable() {
  const auto* order = CurrentLevelingOrder();
  if (!order) return;
  // FindAvailable runs before the exchange; `known` gets the former list, and what is only in the
  // new one is news.
  const std::vector<std::string> known = std::exchange(_available, FindAvailable());
  for (const std::string& product : _available) {
    if (std::ranges::count(known, product) == 0) _news->RegisterAsNew(product);
  }
  std::vector<std::string> products;
  std::vector<int> weights;
  for (std::size_t i = 0; i < std::min(order->products.size(), order->productWeight.size()); ++i) {
    // Skipping product and weight together keeps the two lists parallel. A product without a
    // weight is never reached by this loop.
    if (std::ranges::count(_available, order->products[i]) == 0) continue;
    products.push_back(order->products[i]);
    weights.push_back(order->productWeight[i]);
  }
  CreateDeck(CLIENT_ORDERS_DECK_ID, products, weights);
}

void OrdersProducts::CreateDeck(const std::string& deckId, const std::vector<std::string>& cards,
                                const std::vector<int>& weights) {
  // Weights are reduced to the smallest whole numbers of the same ratio: 10, 20 and 30 have the
  // divisor 10 and become 1, 2 and 3. Starting from 0 is harmless, as gcd(0, n) is n.
  const int divisor =
      std::reduce(weights.begin(), weights.end(), 0, [](int a, int b) { return std::gcd(a, b); });
  shell::CustomDeckPrepareInfo info{.deckId = deckId};
  for (std::size_t i = 0; i < std::min(cards.size(), weights.size()); ++i) {
    // The divisor is 0 when all weights are 0, and dividing by it must not happen.
    info.cardsInfo.push_back({cards[i], divisor > 0 ? weights[i] / divisor : 0});
  }
  _decks->PrepareCustomDeck(info);
}

}  // namespace ambervine::people
