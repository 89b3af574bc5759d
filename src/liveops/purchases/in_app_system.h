#pragma once

#include <functional>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "kernel/data/records/gacha_prizes_model.h"
#include "kernel/data/records/shop_records.h"
#include "kernel/server/calls.h"
#include "liveops/purchases/native_in_apps.h"

namespace ambervine {
class Preferences;
}
namespace ambervine::core {
class IAnalyticsProvider;
}
namespace ambervine::kernel {
class Device;
class GameStaticModel;
class RestartManager;
}  // namespace ambervine::kernel

namespace ambervine::liveops {

class PurchaseNotes;

using Prizes = std::vector<kernel::GachaPrizesModel>;

/// The purchase of a pack for real money: the player pays at the device's store, then the server
/// gives what is in the pack. Only then does the store hear that the purchase is complete. One at a
/// time.
class InAppSystem final {
 public:
  // How a purchase ended, beside the results of requests.
  static constexpr int CANCELLED = -1;
  static constexpr int PURCHASING_UNAVAILABLE = -2;
  /// How the notes call such packs.
  static constexpr const char* kPaidType = "InApp";
  using OnPurchaseEnds = std::function<void(int result, const Prizes& prizes)>;
  using Pack = std::shared_ptr<const kernel::InAppStaticModel>;

  PURCHASE_RESULT LastPurchaseResult() const { return _result; }
  /// The pack that is being bought, or was last; null before the first.
  Pack InApp() const { return _pack; }
  /// Ignored while another one runs. The context names the screen.
  void Purchase(Pack pack, const std::string& context, OnPurchaseEnds onEnds);
  /// Asks the server for what was paid before the program last ended. Runs for each pack that it
  /// gives.
  void FinishPurchases(const std::function<void(const Pack&, const Prizes&)>& onGiven);
  /// The server has given a pack, though its answer came late. Null when there is none such.
  Pack OnGiven(const std::string& packId);

 private:
  Pack PaidPack(const std::string& sku) const;
  void RequestInApp(const Pack& pack, const std::string& context, OnPurchaseEnds onEnds);
  void Complete(const std::string& sku);
  void SendPurchased(const kernel::InAppStaticModel& pack, const std::string& context) const;
  void End(PURCHASE_RESULT result);
  /// As the store tells of it; empty when it doesn't list the pack.
  NativeInApp ProductOf(const kernel::InAppStaticModel& pack) const;

  Inject<INativeInAppSystem> _store;
  Inject<core::IAnalyticsProvider> _analytics;
  Inject<kernel::GameStaticModel> _gameData;
  Inject<kernel::RestartManager> _restarts{Need::Optional};
  Inject<kernel::Device> _device;
  Inject<Preferences> _preferences;
  Inject<PurchaseNotes> _notes;
  kernel::Calls _calls;
  PURCHASE_RESULT _result = PURCHASE_RESULT::SUCCESS;
  Pack _pack;
  /// The payments that the server was told of, by SKU. What it doesn't give waits for the next
  /// start, or until the player asks again.
  std::set<std::string> _reported;
  std::set<std::string> _given;  // before the store told of their payments
};

}  // namespace ambervine::liveops
