#pragma once

#include <algorithm>

#include "engine/tweens/tweens.h"
#include "ui/kit/label.h"
#include "ui/kit/motions.h"

namespace ambervine::ui {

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
