#pragma once

#include "ui/kit/button.h"

namespace ambervine::ui {

/// Buys a pack of the device's store. The prices come in its words: "3,99 €".
class PurchaseButton final : public Button {
 public:
  Label& before = Add<Label>("before");
  Label& price = Add<Label>("price");

  /// A discount also shows what it cost before.
  void SetInApp(std::string itsPrice, std::string originalPrice = {}) {
    price.text = std::move(itsPrice);
    before.text = std::move(originalPrice);
    before.SetShown(!before.text.empty());
  }
};

}  // namespace ambervine::ui
