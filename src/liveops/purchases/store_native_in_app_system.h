/*
 * Declares the link between the game's purchase interface and the device's store. Requests go out
 * through the public methods, and the store's answers come back through the listener, which is
 * inherited privately so that callers of this class can't pose as the store. The getters read
 * members and don't ask the store, so they show the last known state. One group of fields
 * describes the running purchase, which leaves room for a single purchase at a time; paid SKUs are
 * kept apart from it.
 */
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/base/ref.h"
#include "engine/container/container.h"
#include "engine/container/inject.h"
#include "engine/records/record.h"
#include "liveops/purchases/device_store.h"
#include "liveops/purchases/native_in_apps.h"

namespace ambervine {
class Routines;
}
namespace ambervine::core {
class IAnalyticsProvider;
}
namespace ambervine::kernel {
class RestartManager;
}

namespace ambervine::liveops {

/// `content/settings/in_apps.json`
struct InAppSettings {
  // The default of 1 therefore allows two attempts in all.
  int maxPurchaseTries = 1;  // after the first
};
RECORD(InAppSettings);

/// Sells what the device's store has. The store may fail once or twice before the player is told;
/// nobody pays a second time.
class StoreNativeInAppSystem final : public Referable,
                                     public Initializable,
                                     public INativeInAppSystem,
                                     private IDeviceStoreListener {
 public:
  static constexpr float kSecondsToNextTry = 60;  // when the store couldn't be reached

  void Initialize() override;
  // Hands out the live map, not a copy, so a reference that is held shows later changes.
  const std::map<std::string, NativeInApp>& nativeInApps() const override { return _products; }
  const std::map<std::string, StoreNativeSubscription>& nativeSubcriptions() const override {
    return _subscriptions;
  }
  bool areNativeInAppsLoaded() const override { return _isLoaded; }
  void RequestInAppsData() override;
  // Reads ERROR until a first result has been set, as that is the field's initial value.
  PURCHASE_RESULT lastPurchaseResult() const override { return _result; }
  bool HasPurchased(const std::string& sku) const override;
  void Purchase(const std::string& sku, OnPurchase onPurchase) override;
  // A sorted copy without duplicates, so a caller's loop isn't upset when the set changes
  // meanwhile.
  std::vector<std::string> PaidPurchases() const override { return {_paid.begin(), _paid.end()}; }
  void CompletePurchase(const std::string& sku) override;

 private:
  void OnInitialized() override;
  void OnInitializeFailed(eStoreError reason) override;
  void ProcessPurchase(const StoreProduct& product) override;
  void OnPurchaseFailed(const StoreProduct& product, ePurchaseError reason,
                        const std::string& reasonName) override;

  void RetryRequestInAppsData(float seconds);
  void DoPurchase();
  void End(PURCHASE_RESULT result, bool mayTryAgain);
  void SendEvent(const char* step) const;
  void UpdateSubscription(const StoreProduct& product);

  Inject<IDeviceStore> _store;
  Inject<InAppSettings> _settings;
  Inject<Routines> _routines;
  Inject<core::IAnalyticsProvider> _analytics;
  Inject<kernel::RestartManager> _restarts{Need::Optional};
  Listeners<INativeInAppEventsListener> _listeners;

  std::map<std::string, NativeInApp> _products;
  std::map<std::string, StoreNativeSubscription> _subscriptions;
  std::set<std::string> _paid;
  bool _isLoaded = false;
  bool _isOutOfReach = false;

  // The running purchase.
  PURCHASE_RESULT _result = PURCHASE_RESULT::ERROR;
  std::string _sku;
  OnPurchase _onPurchase;
  int _tries = 0;
};

}  // namespace ambervine::liveops
