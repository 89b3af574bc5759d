/*
 * Draws a developer panel whose buttons change the currencies through the same controllers as the
 * game. One `amount` field serves the buttons that add, fly or spend. The methods need the
 * currencies to be loaded, which `Draw` checks before it offers any button.
 */
#include "economy/currencies/currency_shortcuts.h"

#include <imgui.h>

#include "economy/currencies/currency_service.h"
#include "economy/currencies/gems_controller.h"
#include "economy/currencies/screen_middle.h"
#include "economy/tips/tip_jar_system.h"
#include "engine/base/log.h"

namespace ambervine::economy {

void CurrencyShortcuts::AddMoney() const {
  _currencies->MoneyController().AddAmount(amount);
}
void CurrencyShortcuts::AddResearchTokens() const {
  _currencies->ResearchTokensController().AddAmount(amount);
}
// Adds 0 after emptying the balance, so both sums stay as they are and listeners still hear of it.
void CurrencyShortcuts::ClearMoney() const {
  _currencies->MoneyController().SetAmount(0);
}
void CurrencyShortcuts::AddTip() const {
  // Without such a jar the click does nothing.
  if (ITipJarController* jar = _tipJars->GetTipJar(ROOM_TIP_ID)) jar->Add(amount);
}

void CurrencyShortcuts::AddMoneyWithEffects() const {
  _currencies->MoneyController().AddAmountWithAnimationFromUIPoint(amount, kScreenMiddle);
}
void CurrencyShortcuts::AddTokensWithEffects() const {
  _currencies->ResearchTokensController().AddAmountWithAnimationFromUIPoint(amount, kScreenMiddle);
}
/// Only for the eye: the server keeps the gems.
void CurrencyShortcuts::AddGemsWithEffects() const {
  // The effects know a currency by its upper-case id, hence "GEMS" and not `GEMS_CURRENCY`.
  _effects->ShowCurrencyFlightFromUiPoint("GEMS", amount, kScreenMiddle);
}

void CurrencyShortcuts::SpendGems() const {
  _gems->SpendPremiumCurrency(
      static_cast<int>(amount), [] { Log::Answer("#Currency# The gems are spent."); },
      [] { Log::Error("#Currency# The gems could not be spent."); });
}

void CurrencyShortcuts::DrawSums(const char* name, CurrencyController& currency) {
  // Both currencies have a button labelled "Reset", and ImGui tells widgets apart by label and id
  // stack. Without the pushed name the two would clash.
  ImGui::PushID(name);
  ImGui::Text("%s: %.0f since the reset, %.0f ever", name, currency.GetAccumulatedAmount(),
              currency.GetLifeTimeAmount());
  ImGui::SameLine();
  // This empties the balance too, not just the sum since the reset; the lifetime sum stays.
  if (ImGui::Button("Reset")) currency.ResetCurrency();
  ImGui::PopID();
}

// The check has to come first, because `MoneyController` throws when there is no such currency.
void CurrencyShortcuts::Draw() {
  // There are no currencies while the game loads.
  if (!_currencies->GetCurrencyController(ICurrencyService::MONEY_CURRENCY)) return;
  // Edits the field in place, so a click below uses the value as it is shown.
  ImGui::InputDouble("Amount", &amount);
  if (ImGui::Button("Add money")) AddMoney();
  ImGui::SameLine();
  if (ImGui::Button("Add research tokens")) AddResearchTokens();
  if (ImGui::Button("Clear money")) ClearMoney();
  ImGui::SameLine();
  if (ImGui::Button("Add a tip")) AddTip();
  if (ImGui::Button("Fly money")) AddMoneyWithEffects();
  ImGui::SameLine();
  if (ImGui::Button("Fly tokens")) AddTokensWithEffects();
  ImGui::SameLine();
  if (ImGui::Button("Fly gems")) AddGemsWithEffects();
  if (ImGui::Button("Spend gems")) SpendGems();
  DrawSums("Money", _currencies->MoneyController());
  DrawSums("Research tokens", _currencies->ResearchTokensController());
}

}  // namespace ambervine::economy
