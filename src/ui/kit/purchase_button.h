#pragma once

#include "ui/kit/button.h"

namespace ambervine::ui {

/// What something cost before a discount, struck out.
class OldPrice final : public Widget {
 public:
  Label& was = Add<Label>("was");
  Box& strike = Add<Box>("strike");
  void Set(std::string price) {
    was.text = std::move(price);
    SetShown(!was.text.empty());
  }
};

/// Buys a pack of the device's store. The prices come in its words: "3,99 €".
class PurchaseButton final : public Button {
 public:
  Label& price = Add<Label>("price");
  OldPrice& old = Add<OldPrice>("old");

  /// A discount also shows what it cost before.
  void SetInApp(std::string itsPrice, std::string originalPrice = {}) {
    price.text = std::move(itsPrice);
    old.Set(std::move(originalPrice));
  }
};

}  // namespace ambervine::ui
