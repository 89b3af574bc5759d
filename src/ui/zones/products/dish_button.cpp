#include "ui/zones/products/dish_button.h"

namespace ambervine::ui {

void DishButton::Fill(const DishModel& model, const std::string& selectedId) {
  _productId = model.productId;
  bool isSelected = model.productId == selectedId;
  state = isSelected ? State::Selected : model.isLocked ? State::Locked : State::None;
  icon.picture = model.icon;
  coin.picture = "🪙";
  amount.text = model.price;
  quality.SetShown(model.quality > 0 && !model.isLocked);
  star.picture = "⭐";
  grade.text = std::to_string(model.quality);
  badge.text = "+";
  badge.SetShown(model.canImprove && !model.isLocked);
}

}  // namespace ambervine::ui
