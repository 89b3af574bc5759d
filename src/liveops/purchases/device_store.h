#pragma once

#include <string>
#include <vector>

#include "liveops/purchases/native_subscription.h"

namespace ambervine::liveops {

/// Something that the device's store sells.
struct StoreProduct {
  std::string id;
  std::string title, description;
  std::string priceText;
  double price = 0;
  std::string currencyCode;  // ISO
  /// What the store knows of a payment, as JSON. Empty: the player doesn't own it.
  std::string receipt;
  bool isSubscription = false;
  SubscriptionInfo subscription;
};

enum class eStoreError { PurchasingUnavailable, NoProductsAvailable, AppNotKnown };
enum class ePurchaseError { UserCancelled, PaymentDeclined, Other };

/// Hears what the store answers, on the main thread.
class IDeviceStoreListener {
 public:
  virtual ~IDeviceStoreListener() = default;
  virtual void OnInitialized() = 0;
  virtual void OnInitializeFailed(eStoreError reason) = 0;
  /// The player has paid, now or before the program last ended.
  virtual void ProcessPurchase(const StoreProduct& product) = 0;
  /// The name is the store's own word for the reason.
  virtual void OnPurchaseFailed(const StoreProduct& product, ePurchaseError reason,
                                const std::string& reasonName) = 0;
};

/// The device's own store. A desktop has none: it never answers.
class IDeviceStore {
 public:
  virtual ~IDeviceStore() = default;
  virtual void Initialize(IDeviceStoreListener&) {}
  /// Null for one that it doesn't sell.
  virtual const StoreProduct* Find(const std::string& /*productId*/) const { return nullptr; }
  virtual std::vector<const StoreProduct*> Products() const { return {}; }
  virtual void InitiatePurchase(const std::string& /*productId*/) {}
  /// The player has what he paid for. Until then the store tells of the payment at each start.
  virtual void ConfirmPendingPurchase(const std::string& /*productId*/) {}
};

}  // namespace ambervine::liveops
