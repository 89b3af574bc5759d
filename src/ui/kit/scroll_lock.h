#pragma once

#include <vector>

#include "ui/kit/widget.h"

namespace ambervine::ui {

class Scroll;

/// Lies over a scroll beside it, and shows by arrows where there is more to be seen.
class ScrollLockAndHideElements final : public Widget {
 public:
  explicit ScrollLockAndHideElements(const Scroll& scroll) : _scroll(scroll) {}
  std::vector<Widget*> hideableElements;  // shown only when not everything fits

 protected:
  void OnPlaced() override;
  void DrawContent(Painter& painter, const Rect& rect) const override;

 private:
  const Scroll& _scroll;
};

}  // namespace ambervine::ui
