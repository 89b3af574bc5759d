#pragma once

#include <string>

#include "engine/container/inject.h"

namespace ambervine::economy {
class CurrencyController;
class ICurrencyService;
}  // namespace ambervine::economy

namespace ambervine::kernel {
class GameStaticModel;
}

namespace ambervine::ui {

/// What the screens ask of currencies, by their names in any letter case.
class UICurrencyService {
 public:
  virtual ~UICurrencyService() = default;
  double Money() const;
  double Gems() const;
  double ResearchTokens() const;
  /// Answers false, and changes nothing, when there is not enough.
  bool TrySpendMoney(double amount);
  virtual bool HasEnoughCurrency(const std::string& currencyName, double amount) const;
  virtual std::string GetResourceIcon(const std::string& resourceId) const;

 private:
  Inject<economy::ICurrencyService> _currencies;
  Inject<kernel::GameStaticModel> _gameData;
};

}  // namespace ambervine::ui
