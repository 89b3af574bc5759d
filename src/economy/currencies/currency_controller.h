#pragma once

#include <string>

#include "economy/currencies/currency_ports.h"
#include "engine/container/inject.h"
#include "engine/records/record.h"

namespace ambervine::world {
class CitySystem;
}

namespace ambervine::economy {

class IUpdateQuestsService;
class StatisticsSystem;

struct AmbervineCurrencySaveModel {
  std::string currencyType;
  double amount = 0;
  double amountPending = 0;      // kept for old saves
  double accumulatedAmount = 0;  // all that was added since the last reset
  double lifetimeAmount = 0;     // all that was ever added
};
RECORD(AmbervineCurrencySaveModel);

/// The balance of one currency.
class CurrencyController final {
 public:
  enum class eAmounts { Exact, Whole };  // whole ones are rounded, halves to the even neighbour

  CurrencyController(std::string currencyType, eAmounts amounts);

  const std::string& CurrencyType() const { return _model.currencyType; }
  double GetAmount() const { return Rounded(_model.amount); }
  double GetAccumulatedAmount() const { return Rounded(_model.accumulatedAmount); }
  double GetLifeTimeAmount() const { return Rounded(_model.lifetimeAmount); }
  double GetAmountPending() const { return Rounded(_model.amountPending); }
  void SetAmountPending(double amount) { _model.amountPending = Rounded(amount); }
  bool CanAffordPrice(double amount) const { return Rounded(amount) <= GetAmount(); }

  /// As much as the currency's capacity leaves room for; all of it when there is more already.
  void AddAmount(double amount);
  // The same, and pieces fly to the header.
  void AddAmountWithAnimationFromWorldPoint(double amount, Vector3 start);
  void AddAmountWithAnimationFromUIPoint(double amount, Vector2 start);
  // For the eye only.
  void ShowExplosionFromWorldPoint(Vector3 point);
  void ShowExplosionFromUiPoint(Vector2 point);
  /// Answers false, and changes nothing, when there is not enough.
  bool SpendAmount(double amount);
  /// Counts as an addition of the whole amount.
  void SetAmount(double amount);
  void ResetCurrency();

  const AmbervineCurrencySaveModel& GeneratePersistentData() const { return _model; }
  /// Nobody is told.
  void LoadPersistentData(const AmbervineCurrencySaveModel& saveModel);

 private:
  double Rounded(double amount) const;
  double WithinCapacity(double amount) const;
  /// The id as statistics write it.
  std::string UpperCaseType() const;
  void OnAmountAdded(double delta);
  void OnAmountSpent(double delta);
  void TellListeners();

  Inject<StatisticsSystem> _statistics;
  Inject<IUpdateQuestsService> _quests;
  Listeners<IUICurrencyEventsListener> _screens;
  Listeners<ICurrencyEventsListener> _listeners;
  Inject<IResourceEffectsService> _effects;
  Inject<ICurrencyCapacityService> _capacity;
  Inject<world::CitySystem> _city{Need::Optional};
  AmbervineCurrencySaveModel _model;
  eAmounts _amounts;
  std::string _effectsName;  // whatever a save says
};

}  // namespace ambervine::economy
