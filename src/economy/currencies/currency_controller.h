#pragma once

#include <string>

#include "engine/container/inject.h"
#include "engine/records/record.h"

namespace ambervine::economy {

class IUpdateQuestsService;
class StatisticsSystem;

struct CurrencySaveModel {
  std::string currencyType;
  double amount = 0;
  double amountPending = 0;      // kept for old saves
  double accumulatedAmount = 0;  // all that was added since the last reset
  double lifetimeAmount = 0;     // all that was ever added
};
RECORD(CurrencySaveModel);

/// Hears of every change of a currency, after it.
class ICurrencyEventsListener {
 public:
  virtual ~ICurrencyEventsListener() = default;
  virtual void OnCurrencyUpdated(const std::string& /*currencyType*/) {}
};

/// The balance of one currency.
class CurrencyController final {
 public:
  enum class eAmounts { Exact, Whole };  // whole ones are rounded, halves to the even neighbour

  CurrencyController(std::string currencyType, eAmounts amounts);

  const std::string& CurrencyType() const { return _model.currencyType; }
  double GetAmount() const { return Rounded(_model.amount); }
  double GetAccumulatedAmount() const { return Rounded(_model.accumulatedAmount); }
  double GetLifeTimeAmount() const { return Rounded(_model.lifetimeAmount); }
  bool CanAffordPrice(double amount) const { return Rounded(amount) <= GetAmount(); }

  void AddAmount(double amount);
  /// Answers false, and changes nothing, when there is not enough.
  bool SpendAmount(double amount);
  /// Counts as an addition of the whole amount.
  void SetAmount(double amount);
  void ResetCurrency();

  const CurrencySaveModel& GeneratePersistentData() const { return _model; }
  /// Nobody is told.
  void LoadPersistentData(const CurrencySaveModel& saveModel) { _model = saveModel; }

 private:
  double Rounded(double amount) const;
  void OnAmountAdded(double delta);
  void OnAmountSpent(double delta);

  Inject<StatisticsSystem> _statistics;
  Inject<IUpdateQuestsService> _quests;
  Inject<ICurrencyEventsListener> _listener;
  CurrencySaveModel _model;
  eAmounts _amounts;
};

}  // namespace ambervine::economy
