/*
 * Keeps the balance of one currency together with its running sums, and reports changes to
 * statistics, quests and listeners. Additions are rounded and cut to the capacity before they
 * count anywhere, while spending first checks the price. `SetAmount` goes through `AddAmount` and
 * so reports as well, but `ResetCurrency` and `LoadPersistentData` change the model silently.
 */
#include "economy/currencies/currency_controller.h"

#include <algorithm>
#include <cmath>

#include "core/formatting/number_formatting.h"
#include "core/text/string_extensions.h"
#include "economy/currencies/currency_service.h"
#include "economy/economy_ports.h"
#include "economy/statistics/statistics_system.h"
#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "world/city/city_system.h"

namespace ambervine::economy {

RECORD_FIELDS(AmbervineCurrencySaveModel, currencyType, amount, amountPending, accumulatedAmount,
              lifetimeAmount)

namespace {

std::string DescribeChange(double delta, const CurrencyController& currency) {
  using core::DoubleExtensions;
  return DoubleExtensions::ToText(delta) + " (" + DoubleExtensions::ToText(currency.GetAmount()) +
         ") " + currency.CurrencyType();
}

}  // namespace

CurrencyController::CurrencyController(std::string currencyType, eAmounts amounts)
    : _amounts(amounts) {
  _model.currencyType = std::move(currencyType);
  // Taken before any save is loaded, because `LoadPersistentData` may replace the type in the
  // model.
  _effectsName = UpperCaseType();
}

double CurrencyController::Rounded(double amount) const {
  // In the default rounding mode a whole currency turns 2.5 into 2 and 3.5 into 4.
  return _amounts == eAmounts::Whole ? std::nearbyint(amount) : amount;
}

// With a capacity of 100 and a balance of 90, adding 25 gives 10. At exactly 100 it gives nothing,
// but at 120 the room is negative and all 25 pass. A capacity of 0 or less sets no limit.
double CurrencyController::WithinCapacity(double amount) const {
  double capacity = _capacity->CurrencyCapacity(CurrencyType());
  double room = Rounded(capacity) - GetAmount();
  return capacity > 0 && room >= 0 ? std::min(room, amount) : amount;
}

std::string CurrencyController::UpperCaseType() const {
  return core::StringExtensions::ToUpper(CurrencyType());
}

void CurrencyController::AddAmount(double amount) {
  amount = WithinCapacity(Rounded(amount));
  _model.amount += amount;
  _model.accumulatedAmount += amount;
  _model.lifetimeAmount += amount;
  // Quests and listeners are told with the new balance in place, but before the statistics below
  // are written.
  OnAmountAdded(amount);
  std::string name = UpperCaseType();
  _statistics->AddDouble("ACUMULATED_" + name, amount);
  _statistics->SetDouble("CURRENT_" + name, GetAmount());
  // What is earned at a festival stays there, and nobody can save it towards something at home.
  if (!_city || !_city->IsEvent()) _statistics->MaxDouble("MAX_REACH_" + name, GetAmount());
}

bool CurrencyController::SpendAmount(double amount) {
  if (!CanAffordPrice(amount)) return false;
  // The same rounding as in the check, so a whole currency pays 2 for a price of 2.4.
  amount = Rounded(amount);
  _model.amount -= amount;
  OnAmountSpent(amount);
  _statistics->SetDouble("CURRENT_" + UpperCaseType(), GetAmount());
  return true;
}

void CurrencyController::SetAmount(double amount) {
  // Emptied first, so the old balance takes no room: with a capacity of 100, setting 150 gives 100
  // whatever was there.
  _model.amount = 0;
  AddAmount(amount);
}

// The lifetime sum is left out on purpose of the reset: it counts on across resets.
void CurrencyController::ResetCurrency() {
  _model.amount = _model.amountPending = _model.accumulatedAmount = 0;
}

void CurrencyController::LoadPersistentData(const AmbervineCurrencySaveModel& saveModel) {
  // Remembered because the save replaces the whole model; a record without a type would otherwise
  // leave the controller nameless.
  std::string type = CurrencyType();
  _model = saveModel;
  for (double* amount :
       {&_model.amount, &_model.amountPending, &_model.accumulatedAmount, &_model.lifetimeAmount}) {
    *amount = std::max(*amount, 0.0);
  }
  if (_model.currencyType.empty()) _model.currencyType = std::move(type);
}

void CurrencyController::AddAmountWithAnimationFromWorldPoint(double amount, Vector3 start) {
  AddAmount(amount);
  _effects->ShowCurrencyFlightFromWorldPosition(_effectsName, Rounded(amount), start);
}

void CurrencyController::AddAmountWithAnimationFromUIPoint(double amount, Vector2 start) {
  AddAmount(amount);
  _effects->ShowCurrencyFlightFromUiPoint(_effectsName, Rounded(amount), start);
}

void CurrencyController::ShowExplosionFromWorldPoint(Vector3 point) {
  _effects->ShowCurrencyExplosionFromWorldPosition(_effectsName, point);
}

void CurrencyController::ShowExplosionFromUiPoint(Vector2 point) {
  _effects->ShowCurrencyExplosionFromUiPosition(_effectsName, point);
}

void CurrencyController::OnAmountAdded(double delta) {
  Log::Info("Added " + DescribeChange(delta, *this));
  if (CurrencyType() == ICurrencyService::MONEY_CURRENCY) {
    _quests->AddQuestStatisticValue("SOFT_CURRENCY", static_cast<float>(delta));
    _quests->RefreshQuestGroups();
  }
  TellListeners();
}

void CurrencyController::OnAmountSpent(double delta) {
  Log::Info("Spent " + DescribeChange(delta, *this));
  // Listeners hear of spending before the quests count it; for additions of money the quests come
  // first.
  TellListeners();
  _quests->AddQuestStatisticValue("EXPEND_RESOURCE_" + UpperCaseType(), delta);
}

void CurrencyController::TellListeners() {
  if (CurrencyType() == ICurrencyService::MONEY_CURRENCY)
    _screens.Tell(&IUICurrencyEventsListener::OnMoneyUpdated);
  if (CurrencyType() == ICurrencyService::RESEARCH_TOKENS_CURRENCY) {
    _screens.Tell(&IUICurrencyEventsListener::OnResearchTokensUpdated);
  }
  _listeners.Tell(&ICurrencyEventsListener::OnCurrencyUpdated, CurrencyType());
}

}  // namespace ambervine::economy
