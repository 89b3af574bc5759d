#pragma once

#include "engine/base/math.h"
#include "engine/objects/component.h"
#include "engine/space/barrier.h"

namespace ambervine {

/// A way stays on one of them.
enum class Surface { Land, Water };

/// A flat piece of ground that can be walked on, or water to sail on.
class WalkableGround final : public Component {
 public:
  WalkableGround() = default;
  explicit WalkableGround(const Vector2& size, Surface surface = Surface::Land)
      : size(size), surface(surface) {}
  Vector2 size{1, 1};  // along x and z, in metres
  Surface surface = Surface::Land;
};

/// What ways over land lead around.
class Obstacle final : public Component {
 public:
  Obstacle() = default;
  explicit Obstacle(const Vector2& size, Barrier kind = Barrier::Block) : size(size), kind(kind) {}
  Vector2 size{1, 1};  // along x and z, in metres
  Barrier kind = Barrier::Block;
};

}  // namespace ambervine
