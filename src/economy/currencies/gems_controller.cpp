/*
 * Reads the gem balance from the user record and asks the server to spend from it. A successful
 * reply goes through `OnGemsSpent`, which feeds the quests and tells the screens, before the
 * caller's action runs. The statistics setters and the effects are separate from that path and
 * leave the balance alone.
 */
#include "economy/currencies/gems_controller.h"

#include <string>
#include <utility>

#include "core/text/string_extensions.h"
#include "economy/currencies/currency_service.h"
#include "economy/economy_ports.h"
#include "economy/statistics/statistics_system.h"
#include "engine/base/log.h"
#include "kernel/user/user_calls.h"
#include "kernel/user/user_model.h"

namespace ambervine::economy {

namespace {
constexpr const char* EFFECT = "GEMS";
}  // namespace

int GemsController::GetAmount() const {
  // A user record without gems counts as 0.
  const auto* gems = _user->resources.Find(ICurrencyService::GEMS_CURRENCY);
  return gems ? gems->Value() : 0;
}

// Returns before the outcome is known, so whatever depends on the gems being spent belongs in
// `onSuccess`. There is no check of the balance here.
void GemsController::SpendPremiumCurrency(int amount, Action onSuccess, Action onError) {
  _calls.Send<kernel::CallUsePremium>(
      [=](auto& call) { call.amount(amount); },
      [this, amount, onSuccess = std::move(onSuccess)](auto&) {
        OnGemsSpent(amount);
        // Either action may be missing, and calling an empty `std::function` throws.
        if (onSuccess) onSuccess();
      },
      [this, onError = std::move(onError)](const kernel::CallBase&) {
        // The number in the log is the balance, not the amount that was asked for.
        Log::Error("Error spending gems (" + std::to_string(GetAmount()) + ")");
        if (onError) onError();
      });
}

// Changes no balance itself; it only passes on a purchase that has already gone through.
void GemsController::OnGemsSpent(int amount) const {
  Log::Info("Spent " + std::to_string(amount) + " (" + std::to_string(GetAmount()) + ") gems");
  _quests->AddQuestStatisticValue("EXPEND_RESOURCE_GEMS", static_cast<double>(amount));
  _screens.Tell(&IUICurrencyEventsListener::OnGemsSpent);
}

void GemsController::SetCurrentPremiumCurrency(double amount, const std::string& type) {
  _statistics->SetDouble("CURRENT_PREMIUM_CURRENCY_" + core::StringExtensions::ToUpper(type),
                         amount);
}

// Unlike the current amount, a lower value doesn't replace a higher one: after 50, 80 and 60 the
// statistic is 80.
void GemsController::SetMaxSpentPremiumCurrency(double amount, const std::string& type) {
  _statistics->MaxDouble("MAX_REACH_PREMIUM_CURRENCY_" + core::StringExtensions::ToUpper(type),
                         amount);
}

// Takes the amount just for the picture; nothing is added.
void GemsController::SimulateAnimationAddAmountWithUIPoint(int amount, Vector2 start) const {
  _effects->ShowCurrencyFlightFromUiPoint(EFFECT, amount, start);
}

void GemsController::SimulateAnimationAddAmountWithWorldPoint(int amount, Vector3 start) const {
  _effects->ShowCurrencyFlightFromWorldPosition(EFFECT, amount, start);
}

void GemsController::ShowExplosionFromWorldPoint(Vector3 point) const {
  _effects->ShowCurrencyExplosionFromWorldPosition(EFFECT, point);
}

void GemsController::ShowExplosionFromUiPoint(Vector2 point) const {
  _effects->ShowCurrencyExplosionFromUiPosition(EFFECT, point);
}

}  // namespace ambervine::economy
