/*
 * Lays itself over a scroll and draws an arrow at each end that still has content beyond it.
 * OnPlaced copies the scroll's place and shows the listed elements while there is a range;
 * DrawContent reads the position anew at each drawing.
 */
#include "ui/kit/scroll_lock.h"

#include "engine/view/painter.h"
#include "ui/kit/scroll.h"

namespace ambervine::ui {

namespace {
constexpr float kRadius = 13, kHalf = 5.5f, kWidth = 3.5f;  // points
}

void ScrollLockAndHideElements::OnPlaced() {
  position = _scroll.position;
  size = _scroll.size;
  for (Widget* element : hideableElements) element->SetShown(_scroll.Range() > 0);
}

void ScrollLockAndHideElements::DrawContent(Painter& painter, const Rect& rect) const {
  if (!_scroll.IsShown()) return;
  auto draw = [&](Vector2 center, Vector2 out) {  // on the list's edge, beside its texts
    Vector2 aside(out.y, out.x);
    // Half of the arrow's depth lies ahead of the center, from -2.75 to 2.75, so it sits in the
    // middle of its disc.
    Vector2 tip = center + out * (kHalf / 2);
    painter.FillEllipse(center, Vector2(kRadius), GetLook().shade);
    for (float side : {-1.0f, 1.0f}) {
      painter.DrawLine(tip, tip + side * kHalf * aside - out * kHalf, kWidth, GetLook().color);
    }
    painter.FillEllipse(tip, Vector2(kWidth / 2), GetLook().color);
  };
  Vector2 out = _scroll.isSideways ? Vector2(1, 0) : Vector2(0, 1);
  Vector2 half = out * rect.size / 2.0f;
  if (_scroll.Position() > 0) draw(rect.Center() - half, -out);
  if (_scroll.Position() < _scroll.Range()) draw(rect.Center() + half, out);
}

}  // namespace ambervine::ui
