#pragma once

#include "engine/base/math.h"

namespace ambervine {

/// A place: moved, turned and scaled, relative to a parent or to the world.
struct Transform {
  Vector3 position{0, 0, 0};
  Quaternion rotation{1, 0, 0, 0};
  Vector3 scale{1, 1, 1};

  /// Where a place given relative to this one is, seen from where this one is given.
  Transform Apply(const Transform& local) const;
  Vector3 Apply(const Vector3& point) const;
  /// The inverse of `Apply`. An axis that is scaled to nothing gives 0.
  Transform Undo(const Transform& outer) const;
  Vector3 Undo(const Vector3& point) const;

  friend bool operator==(const Transform&, const Transform&) = default;
};

}  // namespace ambervine
