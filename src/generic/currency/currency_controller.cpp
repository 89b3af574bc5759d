/*
 * Changes a currency's amounts in memory, then tells listeners and after them analytics about each
 * addition and each successful spending. SetAmount goes through AddAmount and is reported the same
 * way, while ResetCurrency and Load change the model silently. Nothing here saves by itself: the
 * caller runs Save, and Load replaces whatever was not saved.
 */
#include "generic/currency/currency_controller.h"

#include <cmath>
#include <utility>

#include "core/analytics/analytics_provider.h"
#include "engine/records/fields.h"

namespace ambervine::generic {

RECORD_FIELDS(CurrencyModel, currencyType, amount, amountPending, accumulatedAmount, lifetimeAmount)

using core::ResourceEvent;

bool CurrencyAnalyticsService::SendEvent(ResourceEvent::EType type, const std::string& itemType,
                                         const std::string& itemId, double amount,
                                         const std::string& currencyType) {
  if (!_sends || !_analytics) return false;
  // Rounds to the nearest whole number, by default with ties to the even one: 2.5 is reported as 2
  // and 3.5 as 4. The model keeps the fraction.
  auto whole = static_cast<float>(std::nearbyint(amount));
  return _analytics->SendEvent(ResourceEvent(type, itemType, itemId, whole, currencyType));
}

CurrencyController::CurrencyController(std::string currencyType,
                                       ICurrencyPersistenceService& persistence)
    : _model{.currencyType = std::move(currencyType)}, _persistence(persistence) {}

void CurrencyController::AddAmount(double amount, const std::string& itemType,
                                   const std::string& itemId, const std::string& tag) {
  _model.amount += amount;
  _model.accumulatedAmount += amount;
  _model.lifetimeAmount += amount;
  onAdded.Notify(amount, GetAmount(), tag);
  _analytics.SendEvent(ResourceEvent::EType::Addition, itemType, itemId, amount, CurrencyType());
}

bool CurrencyController::SpendAmount(double amount, const std::string& itemType,
                                     const std::string& itemId, const std::string& tag) {
  if (!CanAffordCurrencyPrice(amount)) return false;
  // The other totals stay: on a fresh model, 100 added and 30 spent leave 70, while the
  // accumulated and lifetime amounts still say 100.
  _model.amount -= amount;
  onSpent.Notify(amount, GetAmount(), tag);
  _analytics.SendEvent(ResourceEvent::EType::Substraction, itemType, itemId, amount,
                       CurrencyType());
  return true;
}

void CurrencyController::SetAmount(double amount, const std::string& tag) {
  // Cleared first so that the addition ends at exactly this amount: from 50, SetAmount(70) gives
  // 70, yet the accumulated and lifetime amounts grow by 70, not 20.
  _model.amount = 0;
  AddAmount(amount, "SET", "SET", tag);
}

void CurrencyController::ResetCurrency() {
  _model.amount = _model.amountPending = _model.accumulatedAmount = 0;
}

void CurrencyController::Load() {
  // A copy, since the assignment below overwrites the string that CurrencyType() refers to.
  std::string type = CurrencyType();
  _model = _persistence.Load();
  if (_model.currencyType.empty()) _model.currencyType = std::move(type);  // nothing was kept yet
}

}  // namespace ambervine::generic
