#include "ui/kit/buy_button.h"

#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "shell/numbers/prettifier_service.h"
#include "shell/screens/ui_ports.h"
#include "ui/services/ui_currency_service.h"

namespace ambervine::ui {

namespace {
bool IsGems(const std::string& id) {
  return core::StringExtensions::ToUpper(id) == "GEMS";
}
}  // namespace

void BuyButton::SetPrice(std::string word, const Table<std::string, double>& prices) {
  _word = std::move(word);
  _prices = {};
  for (const auto& [id, amount] : prices) {
    if (amount > 0) _prices.insert_or_assign(id, amount);
  }
  _isFree = _prices.empty() && !prices.empty();
  Refresh();
}

void BuyButton::Refresh() {
  std::vector<Price> shown;
  for (const auto& [id, amount] : _prices) {
    // Nobody should have to guess at what a price in gems leaves out.
    shown.push_back(
        {_currencies->GetResourceIcon(id),
         IsGems(id) ? std::to_string(static_cast<int>(amount)) : _numbers->ToShortNumber(amount),
         !_currencies->HasEnoughCurrency(id, amount)});
  }
  clickFx = shown.empty() ? "" : shown.front().icon;
  if (_isFree) shown.push_back({"", _texts->Get("UI_FREE", "UI")});
  Set(_word, shown);
}

bool BuyButton::HasEnough(bool ofGems) const {
  for (const auto& [id, amount] : _prices) {
    if (IsGems(id) == ofGems && !_currencies->HasEnoughCurrency(id, amount)) return false;
  }
  return true;
}

bool BuyButton::AcceptsClick() {
  if (HasEnoughGems()) return true;
  _notEnoughGems->Show();
  return false;
}

}  // namespace ambervine::ui
