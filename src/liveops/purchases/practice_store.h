#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/base/observable.h"
#include "engine/base/ref.h"
#include "engine/container/inject.h"
#include "engine/routines/routine.h"
#include "liveops/purchases/device_store.h"

namespace ambervine {
class Preferences;
class Routines;
}  // namespace ambervine
namespace ambervine::kernel {
class GameStaticModel;
class IMessageBusGlobalSubscriber;
}  // namespace ambervine::kernel

namespace ambervine::liveops {

/// A store to try things out with: it sells the packs of the game data for dollars, and nobody
/// pays. As a device's own does, it remembers what the game hasn't given yet, and whom the player
/// has hired. Its game server has to sell without proof.
class PracticeStore final : public Referable, public IDeviceStore {
 public:
  /// It answers once a login has brought the packs.
  void Initialize(IDeviceStoreListener& listener) override;
  const StoreProduct* Find(const std::string& productId) const override;
  std::vector<const StoreProduct*> Products() const override;
  void InitiatePurchase(const std::string& productId) override;
  void ConfirmPendingPurchase(const std::string& productId) override;

 private:
  void Open();
  static Routine Pay(Ref<PracticeStore> store, std::string productId);

  Inject<kernel::GameStaticModel> _gameData;
  Inject<kernel::IMessageBusGlobalSubscriber> _messageBus;
  Inject<Preferences> _preferences;
  Inject<Routines> _routines;
  Subscription _login;
  IDeviceStoreListener* _listener = nullptr;
  std::map<std::string, StoreProduct> _products;
  std::set<std::string> _boughtOnce;  // products that bring somebody
};

}  // namespace ambervine::liveops
