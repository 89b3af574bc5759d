#pragma once

#include "ui/menus/menu.h"

namespace ambervine::sample {

/// A menu that comes from above or below, and goes there again.
class SlidingMenu : public ui::Menu {
 public:
  static constexpr float ANIMATIONS_DURATION = 0.2f;

 protected:
  /// So many points below its place; negative: above.
  explicit SlidingMenu(float from) : _from(from) {}
  Tween ShowInternal() final;
  Tween HideInternal() final;
  void ShowInstantlyInternal() final { _canvasGroup->opacity = 1; }
  void HideInstantlyInternal() final { _canvasGroup->opacity = 0; }

 private:
  float _from;
};

}  // namespace ambervine::sample
