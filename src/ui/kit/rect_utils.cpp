#include "ui/kit/rect_utils.h"

#include <utility>

#include "engine/view/element.h"
#include "engine/view/view.h"

namespace ambervine::ui {

namespace {

constexpr float kSlack = 0.5f;  // points that nobody sees

bool IsInside(const Element& element, const Element& viewport, int axis,
              UIRectUtils::CheckMode mode, UIRectUtils::InsideViewportInfo* info) {
  const Vector2 screen(View::kWidth, View::kHeight);
  Rect rect = element.GetRect(screen), view = viewport.GetRect(screen);
  float from = view.position[axis], to = view.End()[axis];
  float start = rect.position[axis], end = rect.End()[axis];
  float pivot = start + rect.size[axis] * element.pivot[axis];
  if (mode == UIRectUtils::CheckMode::PivotInside) start = end = pivot;
  if (mode == UIRectUtils::CheckMode::PartiallyInside) std::swap(start, end);
  UIRectUtils::InsideViewportInfo found;
  found.isOutsideFromStart = start < from - kSlack;
  found.isOutsideFromEnd = end > to + kSlack;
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

void UIRectUtils::SetPivot(Element& element, const Vector2& pivot) {
  element.position += (pivot - element.pivot) * element.size;
  element.pivot = pivot;
}

}  // namespace ambervine::ui
