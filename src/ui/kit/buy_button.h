#pragma once

#include <string>

#include "engine/base/table.h"
#include "ui/kit/button.h"

namespace ambervine::shell {
class PrettifierService;
}

namespace ambervine::ui {

class INotEnoughGemsPopup;
class UICurrencyService;

/// A price in currencies of the game, by their ids. What can't be paid is seen; only gems that are
/// missing can be pressed, and lead to where there are more.
class BuyButton : public PriceButton {
 public:
  /// Prices of 0 are left out.
  void SetPrice(std::string word, const Table<std::string, double>& prices);
  /// The balances may have changed.
  void Refresh();
  bool HasEnoughCurrency() const { return HasEnough(false); }
  bool HasEnoughGems() const { return HasEnough(true); }

 protected:
  bool AcceptsClick() override;

 private:
  bool HasEnough(bool ofGems) const;

  std::string _word;
  Table<std::string, double> _prices;
  Inject<UICurrencyService> _currencies;
  Inject<shell::PrettifierService> _numbers;
  Inject<INotEnoughGemsPopup> _notEnoughGems;
};

}  // namespace ambervine::ui
