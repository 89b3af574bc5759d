/*
 * Shows the stocked products and turns presses on their buttons into the panel's onHeld and
 * onLetGo signals. The constructor sets goods.onMade first, so that the buttons made later for
 * Fill's models get their handlers.
 */
#include "ui/zones/products/goods_panel.h"

#include "engine/texts/texts.h"
#include "ui/storage/zone_capacity_service.h"

namespace ambervine::ui {

void GoodButton::Fill(const StationGoodModel& model) {
  _productId = model.productId;
  // A refill can come while a finger is on the button, so the state is taken from IsHeld() again
  // and the mark survives.
  state = model.isLocked ? State::Locked : IsHeld() ? State::Selected : State::None;
  icon.picture = model.icon;
  amount.text = model.amount;
  progress.SetShown(model.isProducing);
  progress.value = model.progress;
  shine.SetShown(model.isNew);
  badge.text = "!";
  badge.SetShown(model.isNew);
}

GoodsPanel::GoodsPanel() {
  goods.onMade = [this](GoodButton& good) {
    _touches.push_back(good.onPress.Subscribe([this, &good] {
      if (good.state == State::Locked) return;
      good.state = State::Selected;
      onHeld.Notify(good);
    }));
    _touches.push_back(good.onRelease.Subscribe([this, &good] {
      if (good.state == State::Locked) return;
      good.state = State::None;
      onLetGo.Notify();
    }));
  };
}

void GoodsPanel::Fill(const StationGoodsModel& model) {
  heading.text = _texts->Get("UI_IN_STOCK", "UI");
  FillStorageBar(storage, model.stock, model.capacity, false);
  edit.Set("pencil", _texts->Get("UI_EDIT", "UI"));
  // When isUnwanted is set, -1 takes the place of the count, whatever newProducts says.
  edit.SetBadge(model.isUnwanted ? -1 : model.newProducts);
  goods.Fill(model.goods);
}

}  // namespace ambervine::ui
