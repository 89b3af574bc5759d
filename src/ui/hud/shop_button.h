#pragma once

#include "ui/kit/button.h"
#include "ui/other_screens.h"

namespace ambervine::ui {

/// A tab of the shop, which leads to the shelf of its category.
class AmbervineShopButton final : public TextButton {
 public:
  Signal<eShopCategoryType> onShopButtonPressed;
  Ref<Widget> associatedSection;  // the shelf

  explicit AmbervineShopButton(eShopCategoryType category) : _category(category) {}
  eShopCategoryType Category() const { return _category; }
  void SetSelected(bool isSelected) { state = isSelected ? State::Selected : State::None; }

 protected:
  bool AcceptsClick() override {
    onShopButtonPressed.Notify(_category);
    return true;
  }

 private:
  eShopCategoryType _category;
};

}  // namespace ambervine::ui
