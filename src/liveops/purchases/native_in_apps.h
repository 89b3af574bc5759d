#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "liveops/purchases/native_subscription.h"

namespace ambervine::liveops {

enum class PURCHASE_RESULT {
  ERROR = 0,
  IN_PROCESS = 1,
  SUCCESS = 2,
  CANCEL = 3,
  PURCHASING_UNAVAILABLE = 4
};

/// A product as the device's store tells of it.
struct NativeInApp {
  std::string sku;
  std::string title, description;
  std::string price;  // as the store writes it
  std::string currencySymbol;
  std::string currencyCode;  // ISO
  float priceValue = 0;
};

/// What the device's store sells. On a desktop there is none, so nothing is known and sold.
class INativeInAppSystem {
 public:
  using OnPurchase = std::function<void(PURCHASE_RESULT)>;

  virtual ~INativeInAppSystem() = default;
  /// By SKU.
  virtual const std::map<std::string, NativeInApp>& nativeInApps() const {
    static const std::map<std::string, NativeInApp> kNone;
    return kNone;
  }
  /// What the player has subscribed to, by SKU.
  virtual const std::map<std::string, StoreNativeSubscription>& nativeSubcriptions() const {
    static const std::map<std::string, StoreNativeSubscription> kNone;
    return kNone;
  }
  /// Whether the store has told of its products by now.
  virtual bool areNativeInAppsLoaded() const { return false; }
  /// Asks the store for its products anew. Until it answers, none are loaded.
  virtual void RequestInAppsData() {}
  virtual PURCHASE_RESULT lastPurchaseResult() const { return PURCHASE_RESULT::ERROR; }
  /// Whether the player owns a product that is bought once.
  virtual bool HasPurchased(const std::string& /*sku*/) const { return false; }
  /// The player pays. Ignored while another purchase runs.
  virtual void Purchase(const std::string& /*sku*/, OnPurchase onPurchase) {
    onPurchase(PURCHASE_RESULT::PURCHASING_UNAVAILABLE);
  }
  /// The products that were paid for, but that the player hasn't got yet.
  virtual std::vector<std::string> PaidPurchases() const { return {}; }
  /// He has got it.
  virtual void CompletePurchase(const std::string& /*sku*/) {}
};

/// Hears when the store has told of its products, or that it can't.
class INativeInAppEventsListener {
 public:
  virtual ~INativeInAppEventsListener() = default;
  virtual void OnNativeInAppInitialized() {}
  virtual void OnNativeInAppInitializeFailed() {}
};

}  // namespace ambervine::liveops
