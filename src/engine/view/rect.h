#pragma once

#include <algorithm>

#include "engine/base/math.h"

namespace ambervine {

/// An upright rectangle of the screen, in points.
struct Rect {
  Vector2 position{0, 0};  // of its upper left corner
  Vector2 size{0, 0};

  Vector2 Center() const { return position + size / 2.0f; }
  Vector2 End() const { return position + size; }
  bool Contains(const Vector2& point) const {
    return point.x >= position.x && point.y >= position.y && point.x < position.x + size.x &&
           point.y < position.y + size.y;
  }
  /// What both cover; its size is 0 where they don't meet.
  Rect Overlap(const Rect& other) const {
    Vector2 from(std::max(position.x, other.position.x), std::max(position.y, other.position.y));
    Vector2 to(std::min(End().x, other.End().x), std::min(End().y, other.End().y));
    return {from, {std::max(0.0f, to.x - from.x), std::max(0.0f, to.y - from.y)}};
  }
  /// Smaller by so much on all sides; larger, if it is negative.
  Rect Shrunk(float by) const { return {position + by, size - 2 * by}; }
  friend bool operator==(const Rect&, const Rect&) = default;
};

}  // namespace ambervine
