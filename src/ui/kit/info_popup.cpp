#include "ui/kit/info_popup.h"

#include <algorithm>

#include "engine/tweens/tweens.h"
#include "engine/view/view.h"

namespace ambervine::ui {

namespace {
constexpr float kSeconds = 0.15f;
constexpr float kGap = 8, kMargin = 12;  // points over the target, and to the sides of the screen
}  // namespace

InfoPopupWidget::InfoPopupWidget() {
  _group.blocksPointers = false;
  pivot = {0.5f, 1};
  SetShown(false);
}

void InfoPopupWidget::Show(const Widget& target) {
  _target = target;
  if (std::exchange(_isVisible, true)) return;
  SetShown(true);
  ScaleTo(1, true);
}

void InfoPopupWidget::Hide() {
  if (std::exchange(_isVisible, false)) ScaleTo(0, false);
}

void InfoPopupWidget::HideInstantly() {
  _tweens->KillAllOf(this);
  _isVisible = false;
  SetShown(false);
}

void InfoPopupWidget::ScaleTo(float scale, bool isComing) {
  _tweens->KillAllOf(this);
  if (isComing) Object().SetLocal({.scale = {0, 0, 0}});
  _tweens->Sequence()
      .SetTarget(this)
      .OnRealTime()
      .Append(_tweens->Scale(Object(), {scale, scale, scale}, kSeconds)
                  .SetEase(isComing ? Ease::OutBack : Ease::OutCubic))
      .Join(_tweens->Change<float>(1 - scale, scale, kSeconds,
                                   [this](float opacity) { _group.opacity = opacity; }))
      .Call([this] { SetShown(_isVisible); });
}

void InfoPopupWidget::OnPlaced() {
  position.y += size.y / 2;  // of its lower edge, at which it grows
  if (!_target) return;
  const Vector2 screen(View::kWidth, View::kHeight);
  Rect target = _target->GetRect(screen), around = Whole()->GetRect(screen);
  Vector2 place(target.Center().x, target.position.y - kGap);
  float half = size.x / 2 + kMargin;
  place.x = std::clamp(place.x, half, std::max(half, View::kWidth - half));
  place.y = std::max(place.y, size.y + kMargin);
  offset = place - around.position - position;
}

}  // namespace ambervine::ui
