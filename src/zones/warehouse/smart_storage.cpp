/*
 * Keeps the wanted amounts within the maximum, each by itself and all together. While the feature
 * is locked, amounts read as 0 and new ones are ignored.
 */
#include "zones/warehouse/smart_storage.h"

#include <algorithm>

namespace ambervine::zones {

int SmartStorageBaseSubController::GetAmountForItem(const std::string& itemId) const {
  const int* amount = IsFeatureUnlocked() ? _storage.Find(itemId) : nullptr;
  return amount ? std::clamp(*amount, 0, std::max(0, MaxAmount())) : 0;
}

void SmartStorageBaseSubController::SetAmountForItem(const std::string& itemId, int amount) {
  if (!IsFeatureUnlocked()) return;
  _storage[itemId] = std::clamp(amount, 0, std::max(0, MaxAmount()));
  BalanceAmounts(itemId);
  TellListener(itemId);
}

void SmartStorageBaseSubController::TellListener(const std::string& itemId) const {
  if (_listener) _listener->OnAmountSet(itemId, GetAmountForItem(itemId));
}

int SmartStorageBaseSubController::Sum() const {
  int sum = 0;
  for (const auto& [item, amount] : _storage) sum += amount;
  return sum;
}

void SmartStorageBaseSubController::BalanceAmounts(const std::string& ingredientID) {
  for (auto& [item, amount] : _storage) amount = GetAmountForItem(item);  // whatever a save says
  // With a maximum of 10, setting C to 3 beside A 6 and B 4 leaves a surplus of 3: A drops to 5,
  // then to 4, and then the first of the two equal ones drops to 3.
  for (int surplus = Sum() - MaxAmount(); surplus > 0; --surplus) {
    int* largest = nullptr;
    for (auto& [item, amount] : _storage) {
      if (item != ingredientID && amount > (largest ? *largest : 0)) largest = &amount;
    }
    if (!largest) return;
    --*largest;
  }
}

}  // namespace ambervine::zones
