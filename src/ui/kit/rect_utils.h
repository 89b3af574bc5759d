#pragma once

#include "engine/base/math.h"

namespace ambervine {
class Element;
}

namespace ambervine::ui {

/// Tells whether a part is seen in a view, such as the scroll around it, and moves pivots.
struct UIRectUtils {
  enum class CheckMode { FullyInside, PivotInside, PartiallyInside };
  struct InsideViewportInfo {
    bool isOutsideFromStart = false;  // beyond the left or upper border
    bool isOutsideFromEnd = false;
    float pivotDistanceFromStart = 0;  // points
    float pivotDistanceFromEnd = 0;
  };

  static bool IsInsideViewportHorizontally(const Element& element, const Element& viewport,
                                           CheckMode mode, InsideViewportInfo* info = nullptr);
  static bool IsInsideViewportVertically(const Element& element, const Element& viewport,
                                         CheckMode mode, InsideViewportInfo* info = nullptr);
  /// Where it turns and scales from then on. It stays where it is.
  static void SetPivot(Element& element, const Vector2& pivot);
};

}  // namespace ambervine::ui
