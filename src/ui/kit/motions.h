#pragma once

#include "engine/tweens/tween.h"

namespace ambervine {
class Tweens;
}

namespace ambervine::ui {

class Widget;

/// A widget that has something new to say grows for a moment.
Tween Jump(Tweens& tweens, Widget& widget, float scale = 1.3f, double seconds = 0.12);

}  // namespace ambervine::ui
