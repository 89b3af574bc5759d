#pragma once

#include <cstdio>
#include <deque>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "liveops/purchases/device_store.h"

namespace ambervine::liveops {

/// A store for tests: it sells what it is told to, for dollars, and nobody
/// pays. It is ready once it sells something. Bind it before the game begins:
///
///     ScriptedStore store;
///     store.Sell("gems.small", 4.99);
///     scene.Services().Instance<liveops::IDeviceStore>(store);
class ScriptedStore final : public IDeviceStore {
 public:
  enum class Answer {
    Pays,
    PaysUnreadably,
    Cancels,
    Declines,
    Fails,
    Waits,  // until the test calls `GiveAnswer`
  };
  std::deque<Answer> answers;      // of the next purchases; then everybody pays
  std::vector<std::string> asked;  // the purchases that the game began, by SKU
  bool isOutOfReach = false;

  void Sell(const std::string& sku, double price, bool isBoughtOnce = false);
  /// Somebody has paid for it, but the program ended before he got it.
  void HasBeenPaid(const std::string& sku);
  /// Answers the purchase that waits.
  void GiveAnswer(Answer answer);
  /// What was paid for, until the game confirms it.
  const std::set<std::string>& Unconfirmed() const { return _unconfirmed; }

  void Initialize(IDeviceStoreListener& listener) override;
  const StoreProduct* Find(const std::string& productId) const override;
  std::vector<const StoreProduct*> Products() const override;
  void InitiatePurchase(const std::string& productId) override;
  void ConfirmPendingPurchase(const std::string& productId) override;

 private:
  static constexpr const char* kReceipt = R"({"payment": 1})";
  void TellWhatIsThere();

  IDeviceStoreListener* _listener = nullptr;
  std::map<std::string, StoreProduct> _products;
  std::set<std::string> _boughtOnce, _unconfirmed;
};

inline void ScriptedStore::Sell(const std::string& sku, double price, bool isBoughtOnce) {
  char text[32];
  std::snprintf(text, sizeof text, "$%.2f", price);
  StoreProduct& product = _products[sku];
  product.id = product.title = sku;
  product.priceText = text;
  product.price = price;
  product.currencyCode = "USD";
  if (isBoughtOnce) _boughtOnce.insert(sku);
  TellWhatIsThere();
}

inline void ScriptedStore::HasBeenPaid(const std::string& sku) {
  _unconfirmed.insert(sku);
  _products[sku].receipt = kReceipt;
}

inline void ScriptedStore::Initialize(IDeviceStoreListener& listener) {
  _listener = &listener;
  if (isOutOfReach) return listener.OnInitializeFailed(eStoreError::PurchasingUnavailable);
  TellWhatIsThere();
}

inline void ScriptedStore::TellWhatIsThere() {
  if (!_listener || _products.empty()) return;
  _listener->OnInitialized();
  for (const std::string& sku : std::set(_unconfirmed)) _listener->ProcessPurchase(_products[sku]);
}

inline const StoreProduct* ScriptedStore::Find(const std::string& productId) const {
  auto found = _products.find(productId);
  return found == _products.end() ? nullptr : &found->second;
}

inline std::vector<const StoreProduct*> ScriptedStore::Products() const {
  std::vector<const StoreProduct*> products;
  for (const auto& [sku, product] : _products) products.push_back(&product);
  return products;
}

inline void ScriptedStore::InitiatePurchase(const std::string& productId) {
  asked.push_back(productId);
  Answer answer = Answer::Pays;
  if (!answers.empty()) {
    answer = answers.front();
    answers.pop_front();
  }
  if (answer != Answer::Waits) GiveAnswer(answer);
}

inline void ScriptedStore::GiveAnswer(Answer answer) {
  StoreProduct& product = _products[asked.back()];
  switch (answer) {
    case Answer::Cancels:
      return _listener->OnPurchaseFailed(product, ePurchaseError::UserCancelled, "UserCancelled");
    case Answer::Declines:
      return _listener->OnPurchaseFailed(product, ePurchaseError::PaymentDeclined,
                                         "PaymentDeclined");
    case Answer::Fails:
      return _listener->OnPurchaseFailed(product, ePurchaseError::Other, "StoreIsClosed");
    default:
      product.receipt = answer == Answer::PaysUnreadably ? "?" : kReceipt;
      _unconfirmed.insert(product.id);
      return _listener->ProcessPurchase(product);
  }
}

inline void ScriptedStore::ConfirmPendingPurchase(const std::string& productId) {
  _unconfirmed.erase(productId);
  if (!_boughtOnce.contains(productId)) _products[productId].receipt.clear();  // used up
}

}  // namespace ambervine::liveops
