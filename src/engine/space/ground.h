#pragma once

#include "engine/base/math.h"
#include "engine/objects/component.h"

namespace ambervine {

/// A flat piece of ground that can be walked on.
class WalkableGround final : public Component {
 public:
  WalkableGround() = default;
  explicit WalkableGround(const Vector2& size) : size(size) {}
  Vector2 size{1, 1};  // along x and z, in metres
};

/// A block that ways lead around.
class Obstacle final : public Component {
 public:
  Obstacle() = default;
  explicit Obstacle(const Vector2& size) : size(size) {}
  Vector2 size{1, 1};  // along x and z, in metres
};

}  // namespace ambervine
