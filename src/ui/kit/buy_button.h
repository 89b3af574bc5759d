#pragma once

#include <string>

#include "engine/base/table.h"
#include "ui/kit/button.h"

namespace ambervine {
class Texts;
}

namespace ambervine::shell {
class PrettifierService;
}

namespace ambervine::ui {

class INotEnoughGemsPopup;
class UICurrencyService;

/// A price in currencies of the game, by their ids. What can't be paid can't be pressed: the price
/// shakes, and a word tells where more comes from. Gems that are missing lead there. What has
/// become dearer under the finger isn't paid.
class BuyButton : public PriceButton {
 public:
  bool isLackPaid = false;  // by somebody else, so that it can always be pressed

  /// Prices of 0 are left out. When nothing remains, it says that it is free.
  void SetPrice(std::string word, const Table<std::string, double>& prices);
  /// The balances may have changed.
  void Refresh();
  bool HasEnoughCurrency() const { return HasEnough(false); }
  bool HasEnoughGems() const { return HasEnough(true); }
  bool IsInteractable() const override {
    return PriceButton::IsInteractable() && HasEnoughCurrency();
  }
  void OnPointerDown(const Pointer& pointer) override;

 protected:
  bool AcceptsClick() override;
  int GemsToPay() const override;
  bool HasPrice() const override { return !_prices.empty(); }
  void OnRefused() override;

 private:
  bool HasEnough(bool ofGems) const;
  bool IsDearerThanPressed() const;

  std::string _word;
  bool _isFree = false;
  Table<std::string, double> _prices, _pressed;
  Inject<UICurrencyService> _currencies;
  Inject<shell::PrettifierService> _numbers;
  Inject<INotEnoughGemsPopup> _notEnoughGems;
  Inject<Texts> _texts;
};

/// Ends at once what has begun, mostly for gems.
class FinishButton final : public BuyButton {};

/// With a sign in its corner.
class IndicatorBuyButton final : public BuyButton {
 public:
  Label& indicator = Add<Label>("indicator");
  IndicatorBuyButton() { HideIndicator(); }
  void ShowIndicator(std::string text) {
    indicator.text = std::move(text);
    indicator.SetShown(true);
  }
  void HideIndicator() { indicator.SetShown(false); }
};

}  // namespace ambervine::ui
