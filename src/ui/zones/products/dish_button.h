#pragma once

#include <string>

#include "ui/kit/button.h"

namespace ambervine {
class Tweens;
}

namespace ambervine::ui {

/// A dish that a station cooks to order.
struct DishModel {
  std::string productId, icon, price;
  int quality = 0;
  bool isLocked = false;
  bool canImprove = false;  // its quality, now
};

/// A tap opens what there is to know of the dish.
class DishButton final : public Button {
 public:
  Icon& icon = Add<Icon>("icon");
  Box& price = Add<Box>("price");
  Icon& coin = price.Add<Icon>("coin");
  Label& amount = price.Add<Label>("amount");
  Box& quality = Add<Box>("quality");
  Icon& star = quality.Add<Icon>("star");
  Label& grade = quality.Add<Label>("grade");
  Label& badge = Add<Label>("badge");
  Icon& shine = Add<Icon>("shine");

  DishButton() { shine.SetShown(false); }
  const std::string& ProductId() const { return _productId; }
  void Fill(const DishModel& model) { Fill(model, ""); }
  /// The dish of that id is marked.
  void Fill(const DishModel& model, const std::string& selectedId);
  /// Plays how a dish comes that can be cooked now.
  void Unlock();

 private:
  std::string _productId;
  Inject<Tweens> _tweens;
};

}  // namespace ambervine::ui
