/*
 * Slides a menu from `_from` to 0 when it shows and back to `_from` when it hides, both in
 * `ANIMATIONS_DURATION`.
 */
#include "sample/screens/sliding_menu.h"

#include "engine/tweens/tweens.h"
#include "ui/menus/ui_animations.h"

namespace ambervine::sample {

Tween SlidingMenu::ShowInternal() {
  return ui::UIAnimations(*_tweens).AppearVertical(_canvasGroup, _from, 0, ANIMATIONS_DURATION);
}

Tween SlidingMenu::HideInternal() {
  return ui::UIAnimations(*_tweens).DisappearVertical(_canvasGroup, 0, _from, ANIMATIONS_DURATION);
}

}  // namespace ambervine::sample
