#pragma once

#include <algorithm>

#include "engine/tweens/tweens.h"
#include "ui/kit/label.h"

namespace ambervine::ui {

/// A widget that has something new to say.
inline Tween Jump(Tweens& tweens, Widget& widget) {
  constexpr double kSeconds = 0.12;
  return tweens.Sequence()
      .SetTarget(&widget.Object())
      .OnRealTime()
      .Append(tweens.Scale(widget.Object(), {1.3f, 1.3f, 1}, kSeconds))
      .Append(tweens.Scale(widget.Object(), {1, 1, 1}, kSeconds));
}

/// Lets a bar fill up to the value that it was given: a whole one takes a second. It falls at once.
class RisingBar {
 public:
  void Show(Bar& bar, float seconds, bool isNew) {
    _value = isNew || bar.value < _value ? bar.value : std::min(bar.value, _value + seconds);
    bar.value = _value;
  }

 private:
  float _value = 0;
};

}  // namespace ambervine::ui
