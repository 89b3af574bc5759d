#pragma once

#include "engine/container/inject.h"
#include "engine/tweens/tween.h"

namespace ambervine {
class Tweens;
}

namespace ambervine::ui {

class Widget;

/// A widget that has something new to say grows for a moment.
Tween Jump(Tweens& tweens, Widget& widget, float scale = 1.3f, double seconds = 0.12);

/// Keeps something pressed down for as long as it is the selected one.
class ButtonVisualShift {
 public:
  explicit ButtonVisualShift(Widget& content) : _content(content) {}
  void ToggleSelect(bool isSelected, bool isInstant = false);

 private:
  Widget& _content;
  float _end = 0;  // where it is on its way to
  Tween _way;
  Inject<Tweens> _tweens;
};

}  // namespace ambervine::ui
