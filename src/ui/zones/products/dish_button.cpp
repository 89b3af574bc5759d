/*
 * Fills a dish's button from its model and animates its unlocking. Fill sets the contents and
 * state, while Unlock changes just the scales and the shine, so the unlocked model has to be
 * filled in separately.
 */
#include "ui/zones/products/dish_button.h"

#include "engine/tweens/tweens.h"

namespace ambervine::ui {

void DishButton::Fill(const DishModel& model, const std::string& selectedId) {
  _productId = model.productId;
  Object().SetName("Dish_" + model.productId);
  bool isSelected = model.productId == selectedId;
  // Selection wins over the lock: a locked dish that is selected shows as Selected, though its
  // quality and badge stay hidden.
  state = isSelected ? State::Selected : model.isLocked ? State::Locked : State::None;
  icon.picture = model.icon;
  coin.picture = "coin";
  amount.text = model.price;
  quality.SetShown(model.quality > 0 && !model.isLocked);
  star.picture = "star";
  grade.text = std::to_string(model.quality);
  badge.text = "+";
  badge.SetShown(model.canImprove && !model.isLocked);
}

void DishButton::Unlock() {
  constexpr double kLands = 0.35, kShines = 0.7;
  // Finishes an earlier run before the starting scales are set, so that two runs don't scale the
  // same objects.
  _tweens->CompleteAllOf(this);
  shine.SetShown(true);
  shine.Object().SetLocal({.scale = {0.2f, 0.2f, 1}});
  Object().SetLocal({.scale = {0.75f, 0.75f, 1}});
  _tweens->Sequence()
      .SetTarget(this)
      .OnRealTime()
      .Append(_tweens->Scale(Object(), {1, 1, 1}, kLands).SetEase(Ease::OutBack, 4))
      .Insert(0, _tweens->Scale(shine.Object(), {1.5f, 1.5f, 1}, kShines).SetEase(Ease::OutQuad))
      .Call([this] { shine.SetShown(false); });
}

}  // namespace ambervine::ui
