/*
 * Plays the part of a device's store with the packs of the game data, and lets each payment
 * succeed one frame after it was asked for. Initialize has to come first, as it sets the listener
 * that Open and Pay report to. The preferences hold the state that outlasts a run: a payment is
 * marked as unconfirmed until ConfirmPendingPurchase, which for products bought once puts a mark
 * of ownership in its place. A receipt on a product shows that it is paid for.
 */
#include "liveops/purchases/practice_store.h"

#include <utility>

#include "core/formatting/currency_conversor.h"
#include "engine/routines/routines.h"
#include "engine/storage/preferences.h"
#include "kernel/bus/events.h"
#include "kernel/data/game_static_model.h"
#include "shell/data/framework_records.h"

namespace ambervine::liveops {

namespace {

constexpr const char* kCurrency = "USD";
constexpr const char* kReceipt = R"({"store": "practice"})";

// Under these and the product's id: what the player has paid for.
constexpr const char* kUnconfirmed = "PracticeStorePaid_";
constexpr const char* kOwned = "PracticeStoreOwned_";

// A pack that isn't of the derived type makes the cast null and counts as bringing nobody.
bool BringsSomebody(const kernel::InAppStaticModel& pack) {
  auto* ofGame = dynamic_cast<const shell::AmbervineInAppStaticModel*>(&pack);
  return ofGame && !ofGame->managers.empty();
}

}  // namespace

void PracticeStore::Initialize(IDeviceStoreListener& listener) {
  _listener = &listener;
  _login = _messageBus->SubscribeToGlobalBus<kernel::LoginOkEvent>(
      [this](const kernel::LoginOkEvent&) { Open(); });
  // Tries at once, in case the packs are already there. Each login opens the store again and
  // refreshes the products.
  Open();
}

void PracticeStore::Open() {
  for (const auto& [id, pack] : _gameData->inApps) {
    if (!pack || pack->sku.empty()) continue;
    const std::string& sku = pack->sku;
    bool isPaid = _preferences->Has(kUnconfirmed + sku) || _preferences->Has(kOwned + sku);
    // Keyed by SKU, so of several packs that share one, the last in the loop sets title and price.
    _products[sku] = {.id = sku,
                      .title = id,
                      .priceText = core::CurrencyConversor::ToString(kCurrency, pack->pseudoprice),
                      .price = static_cast<double>(pack->pseudoprice),
                      .currencyCode = kCurrency,
                      .receipt = isPaid ? kReceipt : ""};
    if (BringsSomebody(*pack)) _boughtOnce.insert(sku);
  }
  // Before the packs have come the listener hears nothing, not even of a failure.
  if (_products.empty()) return;
  _listener->OnInitialized();
  for (const auto& [sku, product] : _products) {
    // Delivers again what was paid but not confirmed. The listener may confirm from within this
    // call: that changes a receipt, but adds or removes no product.
    if (_preferences->Has(kUnconfirmed + sku)) _listener->ProcessPurchase(product);
  }
}

const StoreProduct* PracticeStore::Find(const std::string& productId) const {
  auto found = _products.find(productId);
  return found == _products.end() ? nullptr : &found->second;
}

std::vector<const StoreProduct*> PracticeStore::Products() const {
  std::vector<const StoreProduct*> products;
  // The pointers stay valid while the store lives, as map entries don't move and none is erased.
  for (const auto& [sku, product] : _products) products.push_back(&product);
  return products;
}

void PracticeStore::InitiatePurchase(const std::string& productId) {
  _routines->Start(Pay(this, productId));
}

Routine PracticeStore::Pay(Ref<PracticeStore> store, std::string productId) {
  // The wait keeps the listener from being called inside InitiatePurchase. The store may be gone
  // afterwards, hence the check of the reference.
  co_await NextFrame();
  if (!store) co_return;
  StoreProduct& product = store->_products.at(productId);
  product.receipt = kReceipt;
  // Marked before the listener hears of it, as it may confirm right away. A mark set afterwards
  // would outlive the confirmation and deliver the product again.
  store->_preferences->SetInt(kUnconfirmed + productId, 1);
  store->_listener->ProcessPurchase(product);
}

void PracticeStore::ConfirmPendingPurchase(const std::string& productId) {
  _preferences->Delete(kUnconfirmed + productId);
  if (_boughtOnce.contains(productId)) {
    // The receipt is kept, so the product goes on counting as owned.
    _preferences->SetInt(kOwned + productId, 1);
  } else {
    _products.at(productId).receipt.clear();  // used up
  }
  _preferences->Save();  // a store forgets nothing when the program is killed
}

}  // namespace ambervine::liveops
