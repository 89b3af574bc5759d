/*
 * Answers the screens' questions about currencies from the currency service and keeps no amounts
 * of its own. Money and research tokens are asked of a controller each, gems of the service
 * itself.
 */
#include "ui/services/ui_currency_service.h"

#include "core/text/string_extensions.h"
#include "economy/currencies/currency_service.h"
#include "engine/base/log.h"
#include "kernel/data/game_static_model.h"

namespace ambervine::ui {

double UICurrencyService::Money() const {
  return _currencies->MoneyController().GetAmount();
}

double UICurrencyService::Gems() const {
  return _currencies->GetGems();
}

double UICurrencyService::ResearchTokens() const {
  return _currencies->ResearchTokensController().GetAmount();
}

bool UICurrencyService::TrySpendMoney(double amount) {
  return _currencies->MoneyController().SpendAmount(amount);
}

bool UICurrencyService::HasEnoughCurrency(const std::string& currencyName, double amount) const {
  std::string name = core::StringExtensions::ToUpper(currencyName);
  if (name == "MONEY") return _currencies->MoneyController().CanAffordPrice(amount);
  if (name == "RESEARCH_TOKENS") {
    return _currencies->ResearchTokensController().CanAffordPrice(amount);
  }
  // Gems are compared here as whole numbers: whoever has 5 can pay 5 but not 6.
  if (name == "GEMS") return static_cast<int>(amount) <= _currencies->GetGems();
  // An unknown name counts as not affordable.
  Log::Error("#CURRENCY# unexpected currency = " + name);
  return false;
}

std::string UICurrencyService::GetResourceIcon(const std::string& resourceId) const {
  // Resources are looked up in lower case, whereas currency names are compared in upper case. An
  // unknown id gives an empty icon.
  const auto* resource = _gameData->resources.Get(core::StringExtensions::ToLower(resourceId));
  return resource ? resource->icon : "";
}

}  // namespace ambervine::ui
