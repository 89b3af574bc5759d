/*
 * Makes short movements for widgets out of tweens. Jump and Pop change the scale of the widget's
 * object, while SlideTo and ButtonVisualShift move its offset and leave the place that the layout
 * gave it alone.
 */
#include "ui/kit/motions.h"

#include "engine/tweens/tweens.h"
#include "ui/kit/canvas.h"

namespace ambervine::ui {

namespace {
constexpr float kSelectedShift = 12;  // points
constexpr double kShiftSeconds = 0.1;
}  // namespace

Tween Jump(Tweens& tweens, Widget& widget, float scale, double seconds) {
  // Completed and not killed, so that a second jump doesn't begin from a scale that was left
  // halfway.
  tweens.CompleteAllOf(&widget.Object());
  return tweens.Sequence()
      .SetTarget(&widget.Object())
      .OnRealTime()
      .Append(tweens.Scale(widget.Object(), {scale, scale, 1}, seconds).SetEase(Ease::OutQuad))
      .Append(tweens.Scale(widget.Object(), {1, 1, 1}, seconds));
}

Tween Pop(Tweens& tweens, Widget& widget, bool isComing) {
  constexpr Vector3 kSmall{0.6f, 0.6f, 0.6f}, kSmallerWhenLeaving{0.8f, 0.8f, 0.8f};
  if (isComing) {
    widget.Object().SetLocal({.scale = kSmall});
    return tweens.Scale(widget.Object(), {1, 1, 1}, 0.28).SetEase(Ease::OutBack);
  }
  return tweens.Scale(widget.Object(), kSmallerWhenLeaving, 0.16).SetEase(Ease::InCubic);
}

Tween SlideTo(Tweens& tweens, Canvas& canvas, Widget& widget, std::string_view worn,
              const Vector2& beside, double seconds) {
  Vector2 from = widget.position + widget.offset;
  widget.Wear(worn);
  canvas.Arrange();
  // Makes up for the new place, so nothing leaps: from 100 to a new position of 160 the offset
  // starts at -60. The tween refers to the widget, which must outlive it.
  widget.offset = from - widget.position;
  return tweens.Change<Vector2>(widget.offset, beside, seconds,
                                [&widget](Vector2 now) { widget.offset = now; });
}

/// A list that is filled again doesn't begin anew.
void ButtonVisualShift::ToggleSelect(bool isSelected, bool isInstant) {
  float end = isSelected ? kSelectedShift : 0;
  // An instant call goes on even with the same end, since a tween towards it may still be under
  // way.
  if (std::exchange(_end, end) == end && !isInstant) return;
  _way.Kill();
  if (isInstant) {
    _content.offset.y = end;
    return;
  }
  _way = _tweens
             ->Change<float>(_content.offset.y, end, kShiftSeconds,
                             [this](float now) { _content.offset.y = now; })
             .SetTarget(&_content)
             .OnRealTime();
}

}  // namespace ambervine::ui
