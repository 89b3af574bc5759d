#pragma once

#include <functional>
#include <string>

namespace ambervine::ui {

/// What the shop's screens do. Of the actions, which may be missing, at most one runs, once the
/// player has stopped waiting; he has been told of an error by then. The context names the screen
/// that sells, such as "shop".
class IShopUIService {
 public:
  using Action = std::function<void()>;

  virtual ~IShopUIService() = default;
  /// For a resource of the game.
  virtual void PurchaseInGame(const std::string& /*packId*/, const std::string& /*context*/,
                              Action /*onSuccess*/ = {}, Action /*onError*/ = {},
                              Action /*onCancel*/ = {}) {}
  /// For real money.
  virtual void PurchaseInApp(const std::string& /*packId*/, const std::string& /*context*/,
                             Action /*onSuccess*/ = {}, Action /*onError*/ = {},
                             Action /*onCancel*/ = {}) {}
  /// The pack of a sale. One that the player doesn't have any more is an error.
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

}  // namespace ambervine::ui
