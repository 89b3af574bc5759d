#pragma once

#include <functional>
#include <string>

#include "engine/base/ref.h"
#include "engine/container/inject.h"

namespace ambervine::kernel {
class GameStaticModel;
}
namespace ambervine::liveops {
class INativeInAppSystem;
class IPurchaseScreens;
class IPurchaseService;
class IVideosSystem;
class SalesUseCases;
}  // namespace ambervine::liveops
namespace ambervine::people {
class IManagersSystem;
}
namespace ambervine::shell {
struct AmbervineInAppStaticModel;
}

namespace ambervine::ui {

/// What the shop's screens do. Of the actions, which may be missing, at most one runs, once the
/// player has stopped waiting; he has been told of an error by then. The context names the screen
/// that sells, such as "shop".
class IShopUIService {
 public:
  using Action = std::function<void()>;
  /// The pack that ends the adverts.
  static constexpr const char* kNoAdsPack = "no_ads";

  virtual ~IShopUIService() = default;
  /// For a resource of the game.
  virtual void PurchaseInGame(const std::string& /*packId*/, const std::string& /*context*/,
                              Action /*onSuccess*/ = {}, Action /*onError*/ = {},
                              Action /*onCancel*/ = {}) {}
  /// For real money.
  virtual void PurchaseInApp(const std::string& /*packId*/, const std::string& /*context*/,
                             Action /*onSuccess*/ = {}, Action /*onError*/ = {},
                             Action /*onCancel*/ = {}) {}
  /// The pack of a sale. One that the player doesn't have any more is an error, but he
  /// isn't told of it.
  virtual void PurchaseSale(const std::string& /*saleId*/, const std::string& /*context*/,
                            Action /*onSuccess*/ = {}, Action /*onError*/ = {},
                            Action /*onCancel*/ = {}) {}
  /// Opens a chest.
  virtual void LaunchSpin(const std::string& /*spinId*/, Action /*onSuccess*/ = {},
                          Action /*onError*/ = {}) {}

  // Of packs for real money.

  /// Whether the shop may offer it.
  virtual bool IsInAppAvailable(const std::string& /*packId*/) const { return false; }
  virtual bool HasPurchased(const std::string& /*packId*/) const { return false; }
  /// Whether it would bring the player nobody whom he hasn't got yet.
  virtual bool HasAllInAppContent(const std::string& /*packId*/) const { return false; }
  /// Brings back the managers of all packs that the store says are his.
  virtual void RestorePurchases() {}
};

class ShopUIService final : public Referable, public IShopUIService {
 public:
  void PurchaseInGame(const std::string& packId, const std::string& context, Action onSuccess,
                      Action onError, Action onCancel) override;
  void PurchaseInApp(const std::string& packId, const std::string& context, Action onSuccess,
                     Action onError, Action onCancel) override;
  void PurchaseSale(const std::string& saleId, const std::string& context, Action onSuccess,
                    Action onError, Action onCancel) override;
  void LaunchSpin(const std::string& spinId, Action onSuccess, Action onError) override;
  bool IsInAppAvailable(const std::string& packId) const override;
  bool HasPurchased(const std::string& packId) const override;
  bool HasAllInAppContent(const std::string& packId) const override;
  void RestorePurchases() override;

 private:
  /// The player is told first.
  Action TellOfError(Action onError) const;
  /// Whether it brings enough managers whom the player hasn't got.
  bool CheckPackMinManagersAreAvailable(const shell::AmbervineInAppStaticModel& pack) const;

  Inject<kernel::GameStaticModel> _gameData;
  Inject<liveops::INativeInAppSystem> _store;
  Inject<liveops::IPurchaseScreens> _screens;
  Inject<liveops::IPurchaseService> _purchases;
  Inject<liveops::IVideosSystem> _videos;
  Inject<liveops::SalesUseCases> _sales;
  Inject<people::IManagersSystem> _managers;
};

}  // namespace ambervine::ui
