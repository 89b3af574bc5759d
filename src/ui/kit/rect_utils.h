#pragma once

#include "engine/base/math.h"

namespace ambervine {
class Element;
}

namespace ambervine::ui {

/// Tells whether a part is seen in a view, such as the scroll around it, and moves anchors and
/// pivots. What a layout places gets new ones in each frame.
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
  /// Where the element's pivot is, from the middle of the view.
  static Vector2 GetElementPosInViewport(const Element& element, const Element& viewport);

  // To which side of what is around it an element keeps its distance. It stays where it is.
  static void SetAnchorsToLeftCenter(Element& element);
  static void SetAnchorsToRightCenter(Element& element);
  static void SetAnchorsToCenter(Element& element);
  /// It becomes as large as what is around it, and goes on being so.
  static void SetAnchorsToStretch(Element& element);

  /// Where it turns and scales from then on. It stays where it is.
  static void SetPivot(Element& element, const Vector2& pivot);
  /// The same with the pivot of another element.
  static void SetPivotToPoint(Element& element, const Element& point);
};

}  // namespace ambervine::ui
