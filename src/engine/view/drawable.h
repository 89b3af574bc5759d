#pragma once

#include <memory>
#include <string>

#include "engine/base/math.h"
#include "engine/objects/component.h"

namespace ambervine {

class Camera;
class Painter;
struct Material;
struct Picture;

/// Something that is seen in the world. Within a layer, what is farther away is drawn first.
class Drawable : public Component {
 public:
  enum class Layer { Terrain, Ground, Shadows, Things, Signs };
  Layer layer = Layer::Things;
  std::shared_ptr<const Material> material;  // none: only the own colours
  virtual void Draw(Painter& painter, const Camera& camera) const = 0;
};

/// A flat piece of ground, or a path on it.
class GroundArea final : public Drawable {
 public:
  GroundArea() { layer = Layer::Ground; }
  Vector2 size{1, 1};  // along x and z, in metres
  Color color;
  void Draw(Painter& painter, const Camera& camera) const override;
};

/// A block that stands on the ground, with a soft shadow.
class Box final : public Drawable {
 public:
  Vector3 size{1, 1, 1};
  Color color;
  void Draw(Painter& painter, const Camera& camera) const override;
};

/// A little person.
class Figure final : public Drawable {
 public:
  Color clothes{0.85f, 0.4f, 0.3f, 1};
  Color skin{0.95f, 0.78f, 0.64f, 1};
  Color hair{0.3f, 0.2f, 0.15f, 1};
  float height = 1.5f;  // metres
  std::string carried;  // an emoji, above the head
  /// From 0 to 1 over two steps; makes it bob.
  float step = 0;
  void Draw(Painter& painter, const Camera& camera) const override;
};

/// An emoji that faces the player.
class Icon final : public Drawable {
 public:
  std::string emoji;
  float height = 1;  // metres
  void Draw(Painter& painter, const Camera& camera) const override;
};

/// A text that faces the player, on a plate when that has a colour.
class Sign final : public Drawable {
 public:
  Sign() { layer = Layer::Signs; }
  std::string text;
  float height = 14;  // points
  Color color{1, 1, 1, 1};
  Color plate{0, 0, 0, 0};
  void Draw(Painter& painter, const Camera& camera) const override;
};

/// A bar that faces the player and fills from left to right, with a text below it.
class Gauge final : public Drawable {
 public:
  Gauge() { layer = Layer::Signs; }
  float value = 0;      // from 0 to 1
  Vector2 size{44, 7};  // points
  Color color{0.95f, 0.7f, 0.25f, 1};
  std::string caption;
  std::shared_ptr<const Picture> icon;  // before it
  void Draw(Painter& painter, const Camera& camera) const override;
};

}  // namespace ambervine
