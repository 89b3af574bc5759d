#pragma once

#include <memory>

#include "engine/scenery/model.h"
#include "engine/view/drawable.h"

namespace ambervine {

/// A thing that stands or lies in the world. Only the place of its object counts: nothing is turned
/// or scaled. A floor lies on those that hang higher in the scene's tree.
class Thing final : public Drawable {
 public:
  Thing() = default;
  explicit Thing(std::shared_ptr<const Model> model) : model(std::move(model)) {}
  std::shared_ptr<const Model> model;
  /// It drives about: it finds its place among the others anew in every frame.
  bool isDriving = false;
  /// Who rides on it is seen before it.
  bool isBehindRider = false;
  /// Somebody carries it, so it throws no shadow of its own: the ground needn't be drawn anew.
  bool isCarried = false;
  /// Neither steam nor smoke rises from it.
  bool isIdle = false;
};

/// Grass as far as one can see.
class Meadow final : public Drawable {
 public:
  Meadow() = default;
  explicit Meadow(Color color) : color(color) {}
  Color color{0.67f, 0.82f, 0.47f, 1};
};

}  // namespace ambervine
