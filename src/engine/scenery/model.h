#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/math.h"

namespace ambervine {

enum class ShapeKind : std::uint8_t { Block, Round, Ball, Roof, Disc, Leaf, Icon, Figure };

struct Model;

/// What is drawn on a shape. Some go together.
namespace pattern {
enum Pattern : std::uint32_t {
  None = 0,
  // of floors
  Planks = 1 << 0,
  Tiles = 1 << 1,
  Checker = 1 << 2,
  Mat = 1 << 3,
  Gravel = 1 << 4,
  Grass = 1 << 5,
  Soil = 1 << 6,
  Water = 1 << 7,
  Disc = 1 << 8,
  Spot = 1 << 9,
  // of things that stand
  Stripes = 1 << 10,  // of floors too
  Boards = 1 << 11,
  Panels = 1 << 12,
  Wall = 1 << 13,
  Glass = 1 << 14,
  Panes = 1 << 15,
  Bands = 1 << 16,
  Filled = 1 << 17,
  Leaves = 1 << 18,
  Fruit = 1 << 19,
};
}  // namespace pattern

/// A plain shape that faces whoever looks, in metres to the right and up. It may have notches above
/// and below, but none at its sides.
struct Flat {
  std::vector<Vector2> corners;
  Color color;
};

/// An upright box. A flat one has no height.
struct Bounds {
  Vector3 min{0, 0, 0}, max{0, 0, 0};
  void Include(const Bounds& other);
  Bounds MovedBy(const Vector3& way) const { return {min + way, max + way}; }
};

/// One simple body of a thing. Without a height it is a floor.
struct Shape {
  ShapeKind kind = ShapeKind::Block;
  bool sways = false;
  std::uint32_t patterns = pattern::None;
  Vector3 place{0, 0, 0};  // the middle of its bottom
  Vector3 size{1, 1, 1};   // width, height, depth
  float top = 1;           // how wide the top is, by the foot
  Color color, trim;
  std::string icon;                    // of what an `Icon` shows: an emoji
  std::shared_ptr<const Model> shown;  // or this thing
  std::vector<Flat> flats;             // of a figure, the lowest first

  bool IsFloor() const { return kind == ShapeKind::Block && size.y == 0; }
  /// It faces whoever looks, so it has no depth of its own.
  bool IsFlat() const { return kind == ShapeKind::Icon || kind == ShapeKind::Figure; }
  Bounds GetBounds() const;
};

struct Lamp {
  Vector3 place{0, 0, 0};
  float radius = 1;  // metres
  Color color;
};

/// Steam or smoke that rises.
struct Puff {
  Vector3 place{0, 0, 0};
  float size = 1;
  bool isSmoke = false;
};

/// What a thing in the world looks like: shapes that people can't pass between, drawn as one
/// picture, with what shines and smokes on them. Places are relative to the thing's.
struct Model {
  std::vector<Shape> shapes;  // the farthest first
  std::vector<Lamp> lamps;
  std::vector<Puff> puffs;
  Bounds bounds;           // of the shapes
  std::uint64_t hash = 0;  // equal models share it, and their pictures
  bool isFloor = false;    // only floors: it belongs to the ground
  bool sways = false;
  /// All of it is turned by half a quarter turn. It has no floors then.
  bool isDiagonal = false;
  static Vector3 TurnedByAnEighth(const Vector3& place, bool back = false);

  /// Brings the shapes into their order and fills in what follows from them.
  void Finish();
};

/// Mixes more into a hash.
std::uint64_t Hashed(std::uint64_t hash, std::uint64_t more);
std::uint64_t Hashed(std::uint64_t hash, const Vector3& more);
std::uint64_t Hashed(std::uint64_t hash, const Color& more);

}  // namespace ambervine
