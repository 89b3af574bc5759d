#pragma once

#include "ui/kit/button.h"

namespace ambervine::ui {

/// Buys a pack of the device's store. The prices come in its words: "3,99 €".
class PurchaseButton final : public Button {
 public:
  Label& price = Add<Label>("price");
  Box& old = Add<Box>("old");
  Label& was = old.Add<Label>("was");
  Box& strike = old.Add<Box>("strike");

  /// A discount also shows what it cost before.
  void SetInApp(std::string itsPrice, std::string originalPrice = {}) {
    price.text = std::move(itsPrice);
    was.text = std::move(originalPrice);
    old.SetShown(!was.text.empty());
  }
};

}  // namespace ambervine::ui
