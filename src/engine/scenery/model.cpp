/*
 * Works out what follows from the shapes of a model. Finish takes the box of each shape, joins
 * them into the bounds, sorts the shapes by them for drawing and at last mixes the shapes into a
 * hash, for which the Hashed functions are chained.
 */
#include "engine/scenery/model.h"

#include <algorithm>
#include <bit>
#include <functional>
#include <string_view>

#include <glm/common.hpp>

#include "engine/scenery/order.h"

namespace ambervine {

void Bounds::Include(const Bounds& other) {
  min = glm::min(min, other.min);
  max = glm::max(max, other.max);
}

Bounds Shape::GetBounds() const {
  Vector3 half(size.x / 2, 0, size.z / 2);
  // Its width doesn't count: an icon 2 metres high takes 0.5 metres to each side of its place, in
  // x and in z.
  if (IsFlat()) half = {size.y / 4, 0, size.y / 4};
  return {place - half, place + half + Vector3(0, size.y, 0)};
}

std::uint64_t Hashed(std::uint64_t hash, std::uint64_t more) {
  hash = (hash ^ more) * 0x9e3779b97f4a7c15u;
  // The product carries changes only to higher bits; this brings them back down.
  return hash ^ hash >> 29;
}

std::uint64_t Hashed(std::uint64_t hash, const Vector3& more) {
  auto bits = [](float value) { return std::bit_cast<std::uint32_t>(value + 0.0f); };  // no -0
  hash = Hashed(hash, static_cast<std::uint64_t>(bits(more.x)) << 32 | bits(more.y));
  return Hashed(hash, bits(more.z));
}

std::uint64_t Hashed(std::uint64_t hash, const Color& more) {
  return Hashed(Hashed(hash, Vector3(more.r, more.g, more.b)),
                std::bit_cast<std::uint32_t>(more.a));
}

Vector3 Model::TurnedByAnEighth(const Vector3& place, bool back) {
  constexpr float kPart = 0.70710678f;
  // (1, 0, 0) becomes (0.71, 0, -0.71), the same way round as a quarter turn in the model maker.
  float x = kPart * place.x, z = kPart * place.z;
  return back ? Vector3(x - z, place.y, z + x) : Vector3(x + z, place.y, z - x);
}

// Call it once the shapes and isDiagonal are set; later changes to them leave the bounds, order
// and hash stale.
void Model::Finish() {
  std::vector<Bounds> boxes;
  for (const Shape& shape : shapes) boxes.push_back(shape.GetBounds());
  isFloor = !shapes.empty() && std::ranges::all_of(shapes, &Shape::IsFloor);
  sways = std::ranges::any_of(shapes, &Shape::sways);
  // Starting from the default bounds would always take in the origin.
  if (!boxes.empty()) bounds = boxes[0];
  for (const Bounds& box : boxes) bounds.Include(box);
  if (isDiagonal) {
    Vector3 min = bounds.min, max = bounds.max;
    for (const Vector3& corner :
         {min, max, Vector3(min.x, max.y, max.z), Vector3(max.x, min.y, min.z)}) {
      Vector3 turned = TurnedByAnEighth(corner);
      // The least corner comes first and replaces the unturned box, which would otherwise stay
      // included. A square from -1 to 1 ends up reaching from -1.41 to 1.41.
      if (corner == min) bounds = {turned, turned};
      bounds.Include({turned, turned});
    }
  }
  if (!isFloor) {  // floors lie on each other as they were given
    std::vector<Shape> ordered;
    for (int index : DrawingOrder(boxes)) ordered.push_back(std::move(shapes[index]));
    shapes = std::move(ordered);
  }
  // Lamps and puffs aren't mixed in. Whatever else changes how a shape is drawn must be, or
  // different models would share a picture.
  hash = shapes.size() << 1 | static_cast<std::size_t>(isDiagonal);
  for (const Shape& shape : shapes) {
    hash = Hashed(hash, static_cast<std::uint64_t>(shape.patterns) << 8 |
                            static_cast<std::uint64_t>(shape.kind) << 1 | shape.sways);
    hash = Hashed(Hashed(hash, shape.place), shape.size);
    hash = Hashed(Hashed(hash, shape.color), shape.trim);
    hash = Hashed(hash, std::bit_cast<std::uint32_t>(shape.top));
    hash = Hashed(hash, std::hash<std::string_view>()(shape.icon));
    if (shape.shown) hash = Hashed(hash, shape.shown->hash);
    for (const Flat& flat : shape.flats) {
      hash = Hashed(hash, flat.color);
      for (const Vector2& corner : flat.corners) hash = Hashed(hash, Vector3(corner, 0));
    }
  }
}

}  // namespace ambervine
