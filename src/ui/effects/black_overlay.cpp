/*
 * Fades a full black sheet in or out and returns the sequence to the caller. A new fade kills the
 * one before, so an interrupted hide can't switch the sheet off later.
 */
#include "ui/effects/black_overlay.h"

#include "engine/tweens/tweens.h"
#include "engine/view/painter.h"

namespace ambervine::ui {

namespace {
constexpr int kOrder = 1400;  // over all menus
}

BlackOverlay::BlackOverlay() {
  Stretch();
  order = kOrder;
}

void BlackOverlay::Draw(Painter& painter, const Rect& rect) const {
  painter.FillRect(rect, {0, 0, 0, 1});
}

Tween BlackOverlay::FadeTo(float opacity, double seconds) {
  _tweens->KillAllOf(this);
  Object().SetActive(true);
  // A fade starts at the opposite end, 0 for showing and 1 for hiding, wherever the last one
  // stopped.
  _group.opacity = 1 - opacity;
  return _tweens->Sequence().SetTarget(this).OnRealTime().Append(_tweens->Change<float>(
      1 - opacity, opacity, seconds, [this](float now) { _group.opacity = now; }));
}

Tween BlackOverlay::ShowSequence(double seconds) {
  return FadeTo(1, seconds);
}

Tween BlackOverlay::HideSequence(double seconds) {
  return FadeTo(0, seconds).Call([this] { Object().SetActive(false); });
}

}  // namespace ambervine::ui
