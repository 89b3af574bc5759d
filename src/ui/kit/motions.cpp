#include "ui/kit/motions.h"

#include "engine/tweens/tweens.h"
#include "ui/kit/widget.h"

namespace ambervine::ui {

namespace {
constexpr float kSelectedShift = 12;  // points
constexpr double kShiftSeconds = 0.1;
}  // namespace

Tween Jump(Tweens& tweens, Widget& widget, float scale, double seconds) {
  tweens.CompleteAllOf(&widget.Object());
  return tweens.Sequence()
      .SetTarget(&widget.Object())
      .OnRealTime()
      .Append(tweens.Scale(widget.Object(), {scale, scale, 1}, seconds).SetEase(Ease::OutQuad))
      .Append(tweens.Scale(widget.Object(), {1, 1, 1}, seconds));
}

/// A list that is filled again doesn't begin anew.
void ButtonVisualShift::ToggleSelect(bool isSelected, bool isInstant) {
  float end = isSelected ? kSelectedShift : 0;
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
