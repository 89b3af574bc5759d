/*
 * Runs one purchase at a time through the device's store and keeps the store's products and
 * subscriptions. Purchase sets up the state, DoPurchase makes each try, the store answers through
 * ProcessPurchase or OnPurchaseFailed, and End either tries again or reports the result. `_result`
 * is IN_PROCESS for just as long as a purchase runs, and the answers are checked against it. A
 * payment is confirmed to the store only by CompletePurchase, so the goods can be given first.
 */
#include "liveops/purchases/store_native_in_app_system.h"

#include <utility>

#include "core/analytics/analytics_provider.h"
#include "core/analytics/events.h"
#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "engine/records/json.h"
#include "engine/records/value.h"
#include "engine/routines/routines.h"
#include "kernel/boot/restart_manager.h"

namespace ambervine::liveops {

RECORD_FIELDS(InAppSettings, maxPurchaseTries)

namespace {

const char* NameOf(eStoreError reason) {
  switch (reason) {
    case eStoreError::PurchasingUnavailable:
      return "PurchasingUnavailable";
    case eStoreError::NoProductsAvailable:
      return "NoProductsAvailable";
    default:
      return "AppNotKnown";
  }
}

/// Coming back from the store's window is no return after a long time.
Routine EnableMinimizedCheck(Ref<kernel::RestartManager> restarts) {
  // Leaves the check off for the rest of the frame in which the purchase ends.
  co_await NextFrame();
  if (restarts) restarts->isMinimizedCheckDisabled = false;
}

Routine RequestLater(Ref<StoreNativeInAppSystem> store, float seconds) {
  co_await Seconds(seconds);
  // The system may be gone by the time the wait is over.
  if (store) store->RequestInAppsData();
}

}  // namespace

// The store

void StoreNativeInAppSystem::Initialize() {
  _store->Initialize(*this);
}

void StoreNativeInAppSystem::RequestInAppsData() {
  // Until OnInitialized comes, HasPurchased says no and DoPurchase finds nothing to sell.
  _isLoaded = false;
  _store->Initialize(*this);
}

void StoreNativeInAppSystem::RetryRequestInAppsData(float seconds) {
  _routines->Start(RequestLater(this, seconds));
}

void StoreNativeInAppSystem::OnInitialized() {
  for (const StoreProduct* product : _store->Products()) {
    // emplace leaves an entry that is already there, so a repeated initialization adds only new
    // products.
    _products.emplace(product->id, NativeInApp{.sku = product->id,
                                               .title = product->title,
                                               .description = product->description,
                                               .price = product->priceText,
                                               .currencyCode = product->currencyCode,
                                               .priceValue = static_cast<float>(product->price)});
    UpdateSubscription(*product);
  }
  _isLoaded = true;
  _isOutOfReach = false;
  _listeners.Tell(&INativeInAppEventsListener::OnNativeInAppInitialized);
}

void StoreNativeInAppSystem::OnInitializeFailed(eStoreError reason) {
  // Stands before the early return, so that every failure leads to another try, while only the
  // first of a row is reported. OnInitialized ends the row.
  RetryRequestInAppsData(kSecondsToNextTry);
  if (std::exchange(_isOutOfReach, true)) return;  // that is known
  _analytics->SendEvent(
      core::ErrorEvent("INAPP_SYSTEM_INIT_FAILED", core::ErrorEvent::ESeverity::Critical,
                       std::string("The store failed to initialize.\nReason: ") + NameOf(reason)));
  _listeners.Tell(&INativeInAppEventsListener::OnNativeInAppInitializeFailed);
}

void StoreNativeInAppSystem::UpdateSubscription(const StoreProduct& product) {
  // No receipt means that the player hasn't subscribed.
  if (!product.isSubscription || product.receipt.empty()) return;
  _subscriptions[product.id] = StoreNativeSubscription(product.subscription);
}

bool StoreNativeInAppSystem::HasPurchased(const std::string& sku) const {
  if (!_isLoaded) {
    Log::Error("Controller or products not initialized");
    return false;
  }
  const StoreProduct* product = _store->Find(sku);
  return product && !product->receipt.empty();
}

// Purchases

void StoreNativeInAppSystem::Purchase(const std::string& sku, OnPurchase onPurchase) {
  // A second purchase is dropped without its call-back being run, so callers have to look at the
  // last result first.
  if (_result == PURCHASE_RESULT::IN_PROCESS) return;
  _sku = sku;
  _onPurchase = std::move(onPurchase);
  _tries = 0;
  SendEvent("Start");
  DoPurchase();
}

void StoreNativeInAppSystem::DoPurchase() {
  ++_tries;
  // Set before the store is asked, because it may answer within InitiatePurchase, as ScriptedStore
  // does, and End ignores answers when nothing is in process.
  _result = PURCHASE_RESULT::IN_PROCESS;
  if (_restarts) _restarts->isMinimizedCheckDisabled = true;
  SendEvent("Try");
  if (_isLoaded && _store->Find(_sku)) return _store->InitiatePurchase(_sku);
  Log::Error("Failed to purchase product with ID " + _sku + ". No product with that ID.");
  // A missing product uses up tries like a failed purchase does.
  End(PURCHASE_RESULT::ERROR, true);
}

void StoreNativeInAppSystem::ProcessPurchase(const StoreProduct& product) {
  auto result = PURCHASE_RESULT::SUCCESS;
  try {
    // Parsed only to see that it can be read. If it throws, the product doesn't get into `_paid`,
    // and CompletePurchase won't confirm it.
    FromJson<Value>(product.receipt);
    _paid.insert(product.id);
    UpdateSubscription(product);
  } catch (const JsonError& error) {
    Log::Error("The payment for " + product.id + " can't be read: " + error.what());
    result = PURCHASE_RESULT::ERROR;
  }
  // One from before the program last ended belongs to no running purchase.
  if (_result == PURCHASE_RESULT::IN_PROCESS && product.id == _sku) End(result, false);
}

void StoreNativeInAppSystem::CompletePurchase(const std::string& sku) {
  // erase returns 1 the first time and 0 after that, so a payment is confirmed once, and only if
  // its receipt could be read.
  if (_paid.erase(sku) > 0) _store->ConfirmPendingPurchase(sku);
}

void StoreNativeInAppSystem::OnPurchaseFailed(const StoreProduct& product, ePurchaseError reason,
                                              const std::string& reasonName) {
  using ESeverity = core::ErrorEvent::ESeverity;
  // Only this reason leads to another try. The others, a declined payment among them, end as a
  // cancel.
  if (reason == ePurchaseError::Other) {
    _analytics->SendEvent(
        core::ErrorEvent("Purchase failed", ESeverity::Error,
                         product.id + " purchase failed with error " + reasonName));
    return End(PURCHASE_RESULT::ERROR, true);
  }
  _analytics->SendEvent(core::ErrorEvent("PURCHASE_CANCELED", ESeverity::Debug,
                                         product.id + " purchase canceled by the user."));
  End(PURCHASE_RESULT::CANCEL, false);
}

void StoreNativeInAppSystem::End(PURCHASE_RESULT result, bool mayTryAgain) {
  if (_result != PURCHASE_RESULT::IN_PROCESS) return;
  // `_tries` already counts the try that has just failed. With a maximum of 2, the tries numbered
  // 1 and 2 are each followed by another and the third ends it, so there are 3 in all.
  if (mayTryAgain && _tries <= _settings->maxPurchaseTries) return DoPurchase();
  _result = result;
  if (result == PURCHASE_RESULT::SUCCESS) SendEvent("Success");
  if (result == PURCHASE_RESULT::ERROR) SendEvent("Failed");
  if (result == PURCHASE_RESULT::CANCEL) SendEvent("Canceled");
  if (_restarts) _routines->Start(EnableMinimizedCheck(_restarts.Get()));
  // The call-back is taken out before it runs and `_result` is already final, so it may begin the
  // next purchase itself.
  if (auto onPurchase = std::exchange(_onPurchase, nullptr)) onPurchase(result);
}

void StoreNativeInAppSystem::SendEvent(const char* step) const {
  core::EventParameters parameters{{"sku", _sku}};
  // Compares the text, not the pointers. The first try is sent as "1".
  if (std::string(step) == "Try") parameters.emplace_back("tries", std::to_string(_tries));
  _analytics->SendEvent(core::DesignEvent(_sku, parameters, {"InApps", "Client", step}));
}

}  // namespace ambervine::liveops
