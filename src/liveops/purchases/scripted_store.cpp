/*
 * Plays the device's store from memory. InitiatePurchase takes the next scripted answer, and
 * GiveAnswer turns it into a call to the listener, which Initialize must have set by then.
 * Whatever was paid for stays unconfirmed, and is reported again whenever the store announces
 * itself, until ConfirmPendingPurchase.
 */
#include "liveops/purchases/scripted_store.h"

#include <cstdio>

namespace ambervine::liveops {

namespace {
// Has to be valid JSON, because StoreNativeInAppSystem parses the receipt; the "?" of
// PaysUnreadably fails there.
constexpr const char* kReceipt = R"({"payment": 1})";
}

void ScriptedStore::Sell(const std::string& sku, double price, bool isBoughtOnce) {
  char text[32];
  // A price of 5 becomes "$5.00".
  std::snprintf(text, sizeof text, "$%.2f", price);
  StoreProduct& product = _products[sku];
  product.id = product.title = sku;
  product.priceText = text;
  product.price = price;
  product.currencyCode = "USD";
  if (isBoughtOnce) _boughtOnce.insert(sku);
  TellWhatIsThere();
}

// Doesn't tell the listener; the next Initialize or Sell does. The SKU has to be sold as well, or
// the product has no id or price.
void ScriptedStore::HasBeenPaid(const std::string& sku) {
  _unconfirmed.insert(sku);
  _products[sku].receipt = kReceipt;
}

void ScriptedStore::Initialize(IDeviceStoreListener& listener) {
  _listener = &listener;
  TellWhatIsThere();
}

void ScriptedStore::TellWhatIsThere() {
  if (!_listener || _products.empty()) return;
  _listener->OnInitialized();
  // Goes over a copy, since the listener may confirm a purchase inside ProcessPurchase, and that
  // erases from `_unconfirmed`.
  for (const std::string& sku : std::set(_unconfirmed)) _listener->ProcessPurchase(_products[sku]);
}

const StoreProduct* ScriptedStore::Find(const std::string& productId) const {
  auto found = _products.find(productId);
  return found == _products.end() ? nullptr : &found->second;
}

std::vector<const StoreProduct*> ScriptedStore::Products() const {
  std::vector<const StoreProduct*> products;
  for (const auto& [sku, product] : _products) products.push_back(&product);
  return products;
}

void ScriptedStore::InitiatePurchase(const std::string& productId) {
  asked.push_back(productId);
  Answer answer = Answer::Pays;
  if (!answers.empty()) {
    answer = answers.front();
    answers.pop_front();
  }
  if (answer != Answer::Waits) GiveAnswer(answer);
}

void ScriptedStore::GiveAnswer(Answer answer) {
  // Answers the purchase begun last, so at least one must have been asked for.
  StoreProduct& product = _products[asked.back()];
  switch (answer) {
    case Answer::Cancels:
      return _listener->OnPurchaseFailed(product, ePurchaseError::UserCancelled);
    case Answer::Declines:
      return _listener->OnPurchaseFailed(product, ePurchaseError::PaymentDeclined);
    case Answer::Fails:
      return _listener->OnPurchaseFailed(product, ePurchaseError::Other);
    default:
      product.receipt = answer == Answer::PaysUnreadably ? "?" : kReceipt;
      _unconfirmed.insert(product.id);
      return _listener->ProcessPurchase(product);
  }
}

void ScriptedStore::ConfirmPendingPurchase(const std::string& productId) {
  _unconfirmed.erase(productId);
  // What is bought once keeps its receipt and so goes on counting as purchased.
  if (!_boughtOnce.contains(productId)) _products[productId].receipt.clear();  // used up
}

}  // namespace ambervine::liveops
