#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/base/enum_names.h"
#include "engine/base/ref.h"
#include "engine/container/container.h"
#include "engine/container/inject.h"
#include "kernel/server/calls.h"

namespace ambervine {
class Preferences;
}
namespace ambervine::core {
class IAnalyticsProvider;
}
namespace ambervine::kernel {
class Device;
class GameDynamicModel;
class RestartManager;
class UserModel;
template <class T>
class IWarehouse;
}  // namespace ambervine::kernel
namespace ambervine::liveops {
struct CallPurchaseSale;
class INativeInAppSystem;
struct NativeInApp;
}  // namespace ambervine::liveops

namespace ambervine::generic {

class FunnelSystem;
class Sale;

/// Sells the packs that the server offers the player for a while. The device's store takes the
/// money, then the server gives the pack.
class SalesSystem : public Referable {
 public:
  enum class EError {
    NONE,
    NATIVE_CANCELED,  // by the player, in the store
    NATIVE_ERROR,     // the store failed, or the sale has no pack
    SERVER_ERROR
  };
  using OnPurchase = std::function<void(liveops::CallPurchaseSale& reply)>;
  using Action = std::function<void()>;

  // One of the call-backs runs; either may be missing.
  /// Fails at once for an unknown sale, and while another purchase runs. What was paid for already,
  /// but not given, isn't paid for again.
  void Purchase(const std::string& id, OnPurchase onSuccess, Action onFailure);
  /// Asks the server which sales there are.
  void Refresh(Action onSuccess, Action onFailure);
  /// Registers the sales of the player's data anew.
  void RefreshWarehouses();

  /// How the last purchase ended.
  EError LastOperationError() const { return _lastError; }
  /// Of the last reply that failed; 0 from the start of a purchase on.
  int LastServerErrorCode() const { return _lastServerErrorCode; }

 private:
  using SalePtr = std::shared_ptr<Sale>;

  void AssignSale(const std::string& id);
  void TakeSales(bool areNone);
  void RequestPurchase(const SalePtr& sale, OnPurchase onSuccess, Action onFailure);
  void Fail(const Sale& sale, EError error, const Action& onFailure);
  void SendPurchased(const Sale& sale) const;
  void SendFailed(const Sale& sale) const;
  liveops::NativeInApp ProductOf(const Sale& sale) const;

  Inject<kernel::GameDynamicModel> _playerData;
  Inject<kernel::IWarehouse<Sale>> _sales;
  Inject<kernel::UserModel> _user;
  Inject<kernel::Device> _device;
  Inject<kernel::RestartManager> _restarts{Need::Optional};
  Inject<core::IAnalyticsProvider> _analytics;
  Inject<liveops::INativeInAppSystem> _store;
  Inject<FunnelSystem> _funnel;
  Inject<Preferences> _preferences;
  kernel::Calls _calls, _purchases;
  EError _lastError = EError::NONE;
  int _lastServerErrorCode = 0;
};
ENUM_NAMES(SalesSystem::EError, NONE, NATIVE_CANCELED, NATIVE_ERROR, SERVER_ERROR);

struct DISalesInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::generic
