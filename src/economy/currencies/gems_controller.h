#pragma once

#include <functional>
#include <string>

#include "economy/currencies/currency_ports.h"
#include "engine/container/inject.h"
#include "kernel/server/calls.h"

namespace ambervine::kernel {
class UserModel;
}

namespace ambervine::economy {

class IUpdateQuestsService;
class StatisticsSystem;

/// The premium currency. The server keeps the balance; replies change it, and nothing else.
class GemsController final {
 public:
  using Action = std::function<void()>;  // may be missing

  int GetAmount() const;
  bool CanAffordPremiumPrice(int amount) const { return amount <= GetAmount(); }
  /// The server decides whether there are enough.
  void SpendPremiumCurrency(int amount, Action onSuccess, Action onError);
  /// Counts and shows what the server has taken.
  void OnGemsSpent(int amount) const;
  // Statistics of the premium currency `type`.
  void SetCurrentPremiumCurrency(double amount, const std::string& type);
  /// Keeps the highest amount.
  void SetMaxSpentPremiumCurrency(double amount, const std::string& type);

  // For the eye only.
  void SimulateAnimationAddAmountWithUIPoint(int amount, Vector2 start) const;
  void SimulateAnimationAddAmountWithWorldPoint(int amount, Vector3 start) const;
  void ShowExplosionFromWorldPoint(Vector3 point) const;
  void ShowExplosionFromUiPoint(Vector2 point) const;

 private:
  Inject<kernel::UserModel> _user;
  kernel::Calls _calls;
  Inject<IUpdateQuestsService> _quests;
  Inject<StatisticsSystem> _statistics;
  Listeners<IUICurrencyEventsListener> _screens;
  Inject<IResourceEffectsService> _effects;
};

}  // namespace ambervine::economy
