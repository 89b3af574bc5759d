#pragma once

#include <memory>
#include <string>

#include "engine/base/math.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {

class Camera;
class Painter;
class Stage;
struct Material;
struct Picture;

/// Something that is seen in the world. It is on the stage while it is enabled.
class Drawable : public Component {
 public:
  std::shared_ptr<const Material> material;  // none: only the own colours
  void OnEnable() override;
  void OnDisable() override;

 private:
  Inject<Stage> _stage;
};

/// Something that is drawn over the world, whatever stands before it, such as a sign. What is
/// farther away is drawn first.
class Mark : public Drawable {
 public:
  virtual void Draw(Painter& painter, const Camera& camera) const = 0;
};

/// A plain block that may also be turned and scaled, for trying things out.
class Box final : public Mark {
 public:
  Vector3 size{1, 1, 1};
  Color color;
  void Draw(Painter& painter, const Camera& camera) const override;
};

/// An emoji that faces the player.
class Icon final : public Mark {
 public:
  std::string emoji;
  float height = 1;  // metres, with the object's scale
  bool isGrey = false;
  void Draw(Painter& painter, const Camera& camera) const override;
};

/// A text or a symbol on a plate that faces the player, or both.
class Sign final : public Mark {
 public:
  enum class Symbol { None, Arrow, Star };
  Symbol symbol = Symbol::None;  // before the text
  std::string text;
  float height = 10;  // points, with the object's scale
  Color color{0.29f, 0.2f, 0.33f, 1};
  Color plate{1, 0.97f, 0.9f, 0.96f};
  void Draw(Painter& painter, const Camera& camera) const override;
};

/// A bar that faces the player and fills from left to right, with a text below it.
class Gauge final : public Mark {
 public:
  float value = 0;      // from 0 to 1
  Vector2 size{44, 7};  // points
  Color color{0.95f, 0.7f, 0.25f, 1};
  std::string caption;
  std::shared_ptr<const Picture> icon;  // before it
  void Draw(Painter& painter, const Camera& camera) const override;
};

}  // namespace ambervine
