/*
 * Keeps two amounts for each item, the stored and the chosen one. Set alters only the chosen ones,
 * and GetChanges compares the two, so an item moved back to its stored amount is no change.
 */
#include "ui/zones/amounts/amount_choice.h"

#include <algorithm>

#include "engine/base/log.h"

namespace ambervine::ui {

AmountChoice::AmountChoice(const Amounts& stored, int capacity, bool isShared)
    : _capacity(capacity), _isShared(isShared) {
  for (const auto& [id, amount] : stored) _items[id] = {amount, amount};
}

void AmountChoice::Set(const std::string& itemId, int amount) {
  Item* item = _items.Find(itemId);
  if (!item) return Log::Error("could not find product model for product with id = " + itemId);
  item->chosen = amount;
  if (!_isShared) return;
  // With a capacity of 100 and 50, 30 and 20 chosen, raising the last to 40 leaves a surplus of
  // 20, which all comes from the first: 30, 30, 40. Once the others are at 0 the loop ends, and
  // the item just set keeps its amount even if it alone exceeds the capacity.
  for (int surplus = Total() - _capacity; surplus > 0; --surplus) {
    Item* largest = nullptr;
    for (auto& [id, other] : _items) {
      if (&other == item || other.chosen <= (largest ? largest->chosen : 0)) continue;
      largest = &other;
    }
    if (!largest) return;
    --largest->chosen;
  }
}

int AmountChoice::Get(const std::string& itemId) const {
  const Item* item = _items.Find(itemId);
  if (!item) Log::Error("could not find product model for product with id = " + itemId);
  return item ? item->chosen : 0;
}

int AmountChoice::Total() const {
  int total = 0;
  for (const auto& [id, item] : _items) total += item.chosen;
  return total;
}

AmountChoice::Amounts AmountChoice::GetChanges() const {
  Amounts lowered, raised;
  for (const auto& [id, item] : _items) {
    if (item.chosen == item.stored) continue;
    (item.chosen < item.stored ? lowered : raised).emplace_back(id, item.chosen);
  }
  lowered.insert(lowered.end(), raised.begin(), raised.end());
  return lowered;
}

}  // namespace ambervine::ui
