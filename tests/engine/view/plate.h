#pragma once

#include "engine/view/element.h"
#include "engine/view/painter.h"

namespace ambervine {

/// An element for tests that is seen, and that a touch doesn't go through.
class Plate final : public Element {
 public:
  void Draw(Painter& painter, const Rect& rect) const override {
    painter.FillRect(rect, {1, 0.9f, 0.8f, 1}, 12);
  }
  bool CatchesPointers() const override { return true; }
};

}  // namespace ambervine
