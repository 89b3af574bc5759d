#pragma once

#include <functional>
#include <map>
#include <string>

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
  /// Whether the store has told of its products by now.
  virtual bool areNativeInAppsLoaded() const { return false; }
  virtual PURCHASE_RESULT lastPurchaseResult() const { return PURCHASE_RESULT::ERROR; }
  /// Whether the player owns a product that is bought once.
  virtual bool HasPurchased(const std::string& /*sku*/) const { return false; }
  /// The player pays. Ignored while another purchase runs.
  virtual void Purchase(const std::string& /*sku*/, OnPurchase onPurchase) {
    onPurchase(PURCHASE_RESULT::PURCHASING_UNAVAILABLE);
  }
};

}  // namespace ambervine::liveops
