#pragma once

#include <string_view>

#include "engine/base/math.h"
#include "engine/container/inject.h"
#include "engine/tweens/tween.h"

namespace ambervine {
class Tweens;
}

namespace ambervine::ui {

class Canvas;
class Widget;

/// A widget that has something new to say grows for a moment.
Tween Jump(Tweens& tweens, Widget& widget, float scale = 1.3f, double seconds = 0.12);

/// A widget comes or goes as popups do: it grows from a smaller size, or shrinks a little.
Tween Pop(Tweens& tweens, Widget& widget, bool isComing);

/// A widget of the canvas puts on an entry of the style and goes from where it stands to the place
/// that this gives it, or to one beside that.
Tween SlideTo(Tweens& tweens, Canvas& canvas, Widget& widget, std::string_view worn,
              const Vector2& beside, double seconds);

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
