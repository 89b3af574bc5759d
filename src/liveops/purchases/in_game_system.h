#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/container/inject.h"
#include "kernel/data/records/shop_records.h"
#include "kernel/server/calls.h"
#include "liveops/purchases/native_in_apps.h"

namespace ambervine::core {
class IAnalyticsProvider;
}

namespace ambervine::liveops {

class PurchaseNotes;

/// The purchase of a pack that costs a resource of the game. One at a time.
class InGameSystem final {
 public:
  using OnPurchase = std::function<void(PURCHASE_RESULT)>;
  /// How the notes call such packs.
  static constexpr const char* kPaidType = "InGame";

  PURCHASE_RESULT LastPurchaseResult() const { return _result; }
  /// The pack that is being bought, or was last.
  const kernel::InGameStaticModel& InGame() const { return _pack; }
  /// Ignored while another one runs. What the game itself gives of a pack, and saves, the call-back
  /// has to give.
  void Purchase(const kernel::InGameStaticModel& pack, const std::string& context,
                OnPurchase onPurchase);

 private:
  void Report(const kernel::InGameStaticModel& pack, const std::string& context) const;

  kernel::Calls _calls;
  Inject<core::IAnalyticsProvider> _analytics;
  Inject<PurchaseNotes> _notes;
  PURCHASE_RESULT _result = PURCHASE_RESULT::SUCCESS;
  kernel::InGameStaticModel _pack;
};

}  // namespace ambervine::liveops
