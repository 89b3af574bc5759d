/*
 * Compares the places of two elements in the points of the whole view, and changes anchors and
 * pivots without moving the element. The checks for both axes share IsInside, and the anchor
 * setters share SetAnchors, which makes up in position and size for what the anchors lose.
 */
#include "ui/kit/rect_utils.h"

#include <utility>

#include "engine/view/element.h"
#include "engine/view/view.h"

namespace ambervine::ui {

namespace {

constexpr float kSlack = 0.5f;  // points that nobody sees

Rect PlaceOf(const Element& element) {
  return element.GetRect({View::kWidth, View::kHeight});
}

// Position counts from the point between the anchors that the pivot names, and size is added to
// their distance. In a parent 200 wide, anchors 0 and 1 with pivot 0.5, position 0 and size -20
// become, at anchor 0, position 100 and size 180.
void SetAnchors(Element& element, const Vector2& anchor) {
  const Element* around = element.Around();
  const Vector2 parent = around ? PlaceOf(*around).size : Vector2(View::kWidth, View::kHeight);
  // Read before the anchors are overwritten, as both corrections need the old ones.
  const Vector2 between = element.anchorMax - element.anchorMin;
  element.position += parent * (element.anchorMin + between * element.pivot - anchor);
  element.size += parent * between;
  element.anchorMin = element.anchorMax = anchor;
}

bool IsInside(const Element& element, const Element& viewport, int axis,
              UIRectUtils::CheckMode mode, UIRectUtils::InsideViewportInfo* info) {
  const Rect rect = PlaceOf(element), view = PlaceOf(viewport);
  float from = view.position[axis], to = view.End()[axis];
  float start = rect.position[axis], end = rect.End()[axis];
  float pivot = view.Center()[axis] + UIRectUtils::GetElementPosInViewport(element, viewport)[axis];
  if (mode == UIRectUtils::CheckMode::PivotInside) start = end = pivot;
  // Swapped, the far end is held against the near border and the reverse. In a view from 0 to 100,
  // a part from 90 to 130 passes, one from 110 to 130 does not.
  if (mode == UIRectUtils::CheckMode::PartiallyInside) std::swap(start, end);
  UIRectUtils::InsideViewportInfo found;
  found.isOutsideFromStart = start < from - kSlack;
  found.isOutsideFromEnd = end > to + kSlack;
  // The distances are the pivot's in every mode, and negative once it is beyond that border.
  found.pivotDistanceFromStart = pivot - from;
  found.pivotDistanceFromEnd = to - pivot;
  if (info) *info = found;
  return !found.isOutsideFromStart && !found.isOutsideFromEnd;
}

}  // namespace

bool UIRectUtils::IsInsideViewportHorizontally(const Element& element, const Element& viewport,
                                               CheckMode mode, InsideViewportInfo* info) {
  return IsInside(element, viewport, 0, mode, info);
}

bool UIRectUtils::IsInsideViewportVertically(const Element& element, const Element& viewport,
                                             CheckMode mode, InsideViewportInfo* info) {
  return IsInside(element, viewport, 1, mode, info);
}

Vector2 UIRectUtils::GetElementPosInViewport(const Element& element, const Element& viewport) {
  const Rect rect = PlaceOf(element);
  return rect.position + rect.size * element.pivot - PlaceOf(viewport).Center();
}

void UIRectUtils::SetAnchorsToLeftCenter(Element& element) {
  SetAnchors(element, {0, 0.5f});
}
void UIRectUtils::SetAnchorsToRightCenter(Element& element) {
  SetAnchors(element, {1, 0.5f});
}
void UIRectUtils::SetAnchorsToCenter(Element& element) {
  SetAnchors(element, {0.5f, 0.5f});
}
void UIRectUtils::SetAnchorsToStretch(Element& element) {
  SetAnchors(element, element.pivot);  // between the new ones, it is there
  element.anchorMin = {0, 0};
  element.anchorMax = {1, 1};
  element.size = {0, 0};
}

void UIRectUtils::SetPivotToPoint(Element& element, const Element& point) {
  // Here the element is the view. A point 50 right of the middle of one 200 wide gives 50 / 200 +
  // 0.5 = 0.75. Neither side may be 0.
  SetPivot(element, GetElementPosInViewport(point, element) / PlaceOf(element).size + 0.5f);
}

void UIRectUtils::SetPivot(Element& element, const Vector2& pivot) {
  // Needs the old pivot, so it comes first. It holds for anchors that are apart too: the point
  // between them moves with the pivot, and only the share of size is left to add.
  element.position += (pivot - element.pivot) * element.size;
  element.pivot = pivot;
}

}  // namespace ambervine::ui
