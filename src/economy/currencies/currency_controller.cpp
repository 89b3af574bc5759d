#include "economy/currencies/currency_controller.h"

#include <cmath>

#include "core/text/string_extensions.h"
#include "economy/currencies/currency_service.h"
#include "economy/statistics/statistics_system.h"
#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "engine/records/json.h"

namespace ambervine::economy {

RECORD_FIELDS(CurrencySaveModel, currencyType, amount, amountPending, accumulatedAmount,
              lifetimeAmount)

CurrencyController::CurrencyController(std::string currencyType, eAmounts amounts)
    : _amounts(amounts) {
  _model.currencyType = std::move(currencyType);
}

double CurrencyController::Rounded(double amount) const {
  return _amounts == eAmounts::Whole ? std::nearbyint(amount) : amount;
}

void CurrencyController::AddAmount(double amount) {
  amount = Rounded(amount);
  _model.amount += amount;
  _model.accumulatedAmount += amount;
  _model.lifetimeAmount += amount;
  OnAmountAdded(amount);
  std::string name = core::StringExtensions::ToUpper(CurrencyType());
  _statistics->AddDouble("ACUMULATED_" + name, amount);
  _statistics->SetDouble("CURRENT_" + name, _model.amount);
  _statistics->MaxDouble("MAX_REACH_" + name, _model.amount);
}

bool CurrencyController::SpendAmount(double amount) {
  if (!CanAffordPrice(amount)) return false;
  amount = Rounded(amount);
  _model.amount -= amount;
  OnAmountSpent(amount);
  _statistics->SetDouble("CURRENT_" + core::StringExtensions::ToUpper(CurrencyType()),
                         _model.amount);
  return true;
}

void CurrencyController::SetAmount(double amount) {
  _model.amount = 0;
  AddAmount(amount);
}

void CurrencyController::ResetCurrency() {
  _model.amount = _model.amountPending = _model.accumulatedAmount = 0;
}

void CurrencyController::OnAmountAdded(double delta) {
  Log::Info("Added " + ToJson(delta) + " (" + ToJson(_model.amount) + ") " + CurrencyType());
  if (CurrencyType() == ICurrencyService::MONEY_CURRENCY) {
    _quests->AddQuestStatisticValue("SOFT_CURRENCY", static_cast<float>(delta));
    _quests->RefreshQuestGroups();
  }
  _listener->OnCurrencyUpdated(CurrencyType());
}

void CurrencyController::OnAmountSpent(double delta) {
  Log::Info("Spent " + ToJson(delta) + " (" + ToJson(_model.amount) + ") " + CurrencyType());
  _listener->OnCurrencyUpdated(CurrencyType());
  _quests->AddQuestStatisticValue(
      "EXPEND_RESOURCE_" + core::StringExtensions::ToUpper(CurrencyType()), delta);
}

}  // namespace ambervine::economy
