#pragma once

#include <string>

#include "core/analytics/events.h"
#include "engine/base/observable.h"
#include "engine/container/inject.h"
#include "engine/records/record.h"

namespace ambervine::core {
class IAnalyticsProvider;
}

namespace ambervine::generic {

struct CurrencyModel {
  std::string currencyType;
  double amount = 0;
  double amountPending = 0;
  double accumulatedAmount = 0;  // all that was added since the last reset
  double lifetimeAmount = 0;     // all that was ever added
};
RECORD(CurrencyModel);

/// Where a game keeps a currency between two runs.
class ICurrencyPersistenceService {
 public:
  virtual ~ICurrencyPersistenceService() = default;
  virtual CurrencyModel Load() = 0;
  virtual void Save(const CurrencyModel& model) = 0;
};

/// Tells analytics what comes in and what goes out.
class CurrencyAnalyticsService final {
 public:
  void SetSendAnalytics(bool sends) { _sends = sends; }
  /// Answers what the provider does; false while nothing is sent.
  bool SendEvent(core::ResourceEvent::EType type, const std::string& itemType,
                 const std::string& itemId, double amount, const std::string& currencyType);

 private:
  Inject<core::IAnalyticsProvider> _analytics{Need::Optional};
  bool _sends = true;
};

/// What the player has of a currency that the game itself counts. Where it comes from, or goes to,
/// is told to analytics as an item's type and id.
class CurrencyController final {
 public:
  /// How much, what there is then, and the tag that came with it.
  Signal<double, double, const std::string&> onAdded, onSpent;

  CurrencyController(std::string currencyType, ICurrencyPersistenceService& persistence);

  const std::string& CurrencyType() const { return _model.currencyType; }
  double GetAmount() const { return _model.amount; }
  double GetAmountPending() const { return _model.amountPending; }
  double GetAccumulatedAmount() const { return _model.accumulatedAmount; }
  double GetLifeTimeAmount() const { return _model.lifetimeAmount; }
  bool CanAffordCurrencyPrice(double amount) const { return amount <= _model.amount; }

  void AddAmount(double amount, const std::string& itemType, const std::string& itemId,
                 const std::string& tag = {});
  /// Answers false, and changes nothing, when there is not enough.
  bool SpendAmount(double amount, const std::string& itemType, const std::string& itemId,
                   const std::string& tag = {});
  /// Counts as an addition of the whole amount.
  void SetAmount(double amount, const std::string& tag = {});
  void SetAmountPending(double amount) { _model.amountPending = amount; }
  /// What was ever added stays.
  void ResetCurrency();
  void SetSendAnalytics(bool sends) { _analytics.SetSendAnalytics(sends); }

  void Load();
  void Save() const { _persistence.Save(_model); }

 private:
  CurrencyModel _model;
  ICurrencyPersistenceService& _persistence;
  CurrencyAnalyticsService _analytics;
};

}  // namespace ambervine::generic
