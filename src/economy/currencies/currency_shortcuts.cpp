#include "economy/currencies/currency_shortcuts.h"

#include <imgui.h>

#include "economy/currencies/currency_service.h"
#include "engine/view/overlay.h"
#include "engine/view/view.h"

namespace ambervine::economy {

namespace {
constexpr const char* kPanel = "Currencies";
}

void CurrencyShortcuts::OnCreate() {
  _view->GetOverlay().AddPanel(kPanel, [this] { Draw(); });
}

void CurrencyShortcuts::OnDestroy() {
  _view->GetOverlay().RemovePanel(kPanel);
}

void CurrencyShortcuts::AddMoney() const {
  _currencies->MoneyController().AddAmount(amount);
}
void CurrencyShortcuts::AddResearchTokens() const {
  _currencies->ResearchTokensController().AddAmount(amount);
}
void CurrencyShortcuts::ClearMoney() const {
  _currencies->MoneyController().SetAmount(0);
}

void CurrencyShortcuts::Draw() {
  // There are no currencies while the game loads.
  if (!_currencies->GetCurrencyController(ICurrencyService::MONEY_CURRENCY)) return;
  ImGui::InputDouble("Amount", &amount);
  if (ImGui::Button("Add money")) AddMoney();
  ImGui::SameLine();
  if (ImGui::Button("Add research tokens")) AddResearchTokens();
  if (ImGui::Button("Clear money")) ClearMoney();
}

}  // namespace ambervine::economy
