#pragma once

#include <deque>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "liveops/purchases/device_store.h"

namespace ambervine::liveops {

/// A store for tests and developers' scenes: it sells what it is told to, for dollars, and nobody
/// pays. It is ready once it sells something. Bind it before the game begins:
///
///     ScriptedStore store;
///     store.Sell("gems.small", 4.99);
///     scene.Services().Instance<liveops::IDeviceStore>(store);
class ScriptedStore final : public IDeviceStore {
 public:
  enum class Answer {
    Pays,
    PaysUnreadably,
    Cancels,
    Declines,
    Fails,
    Waits,  // until the test calls `GiveAnswer`
  };
  std::deque<Answer> answers;      // of the next purchases; then everybody pays
  std::vector<std::string> asked;  // the purchases that the game began, by SKU

  void Sell(const std::string& sku, double price, bool isBoughtOnce = false);
  /// Somebody has paid for it, but the program ended before he got it.
  void HasBeenPaid(const std::string& sku);
  /// Answers the purchase that waits.
  void GiveAnswer(Answer answer);
  /// What was paid for, until the game confirms it.
  const std::set<std::string>& Unconfirmed() const { return _unconfirmed; }

  void Initialize(IDeviceStoreListener& listener) override;
  const StoreProduct* Find(const std::string& productId) const override;
  std::vector<const StoreProduct*> Products() const override;
  void InitiatePurchase(const std::string& productId) override;
  void ConfirmPendingPurchase(const std::string& productId) override;

 private:
  void TellWhatIsThere();

  IDeviceStoreListener* _listener = nullptr;
  std::map<std::string, StoreProduct> _products;
  std::set<std::string> _boughtOnce, _unconfirmed;
};

}  // namespace ambervine::liveops
