/*
 * Carries what a store tells of a subscription and offers it read-only. The record keeps "not
 * told" apart from "no", while the class around it folds the two together for its yes-or-no
 * questions. Dates, durations and texts pass through unchanged, with their defaults where nothing
 * was told.
 */
#pragma once

#include <chrono>
#include <cstdint>
#include <optional>
#include <string>
#include <utility>

#include "engine/base/date_time.h"

namespace ambervine::liveops {

/// What the store tells of a subscription. Some stores don't know all of it.
struct SubscriptionInfo {
  DateTime purchaseDate = kZeroDate, expireDate = kZeroDate;
  // The lowest possible value marks a time that wasn't told. Test for it before calculating, since
  // subtracting from it overflows.
  std::chrono::seconds remainingTime = std::chrono::seconds::min();
  std::chrono::seconds introductoryPricePeriod = std::chrono::seconds::min();
  std::optional<bool> isSubscribed, isExpired, isCancelled, isFreeTrial, isAutoRenewing,
      isIntroductoryPricePeriod;
  std::string introductoryPrice;
  std::int64_t introductoryPricePeriodCycles = 0;
};

/// A subscription that the player has paid for. What the store doesn't know counts as no.
class StoreNativeSubscription final {
 public:
  explicit StoreNativeSubscription(SubscriptionInfo info = {}) : _info(std::move(info)) {}

  DateTime GetPurchaseDate() const { return _info.purchaseDate; }
  // An empty optional doesn't equal true, so both "no" and "not told" give false. IsSubscribed and
  // IsExpired can therefore be false together.
  bool IsSubscribed() const { return _info.isSubscribed == true; }
  bool IsExpired() const { return _info.isExpired == true; }
  bool IsCancelled() const { return _info.isCancelled == true; }
  bool IsFreeTrial() const { return _info.isFreeTrial == true; }
  bool IsAutoRenewing() const { return _info.isAutoRenewing == true; }
  // The value as it was handed over; it doesn't count down.
  std::chrono::seconds GetRemainingTime() const { return _info.remainingTime; }
  bool IsIntroductoryPricePeriod() const { return _info.isIntroductoryPricePeriod == true; }
  std::chrono::seconds GetIntroductoryPricePeriod() const { return _info.introductoryPricePeriod; }
  std::int64_t GetIntroductoryPricePeriodCycles() const {
    return _info.introductoryPricePeriodCycles;
  }
  const std::string& GetIntroductoryPrice() const { return _info.introductoryPrice; }
  DateTime GetExpireDate() const { return _info.expireDate; }

 private:
  SubscriptionInfo _info;
};

}  // namespace ambervine::liveops
