#include "ui/kit/motions.h"

#include "engine/tweens/tweens.h"
#include "ui/kit/widget.h"

namespace ambervine::ui {

Tween Jump(Tweens& tweens, Widget& widget, float scale, double seconds) {
  tweens.CompleteAllOf(&widget.Object());
  return tweens.Sequence()
      .SetTarget(&widget.Object())
      .OnRealTime()
      .Append(tweens.Scale(widget.Object(), {scale, scale, 1}, seconds).SetEase(Ease::OutQuad))
      .Append(tweens.Scale(widget.Object(), {1, 1, 1}, seconds));
}

}  // namespace ambervine::ui
