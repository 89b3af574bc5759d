#include "engine/scenery/order.h"

#include <algorithm>
#include <numeric>

#include "engine/scenery/projection.h"

namespace ambervine {

namespace {

constexpr float kTolerance = 0.001f;  // sides that touch differ by rounding
constexpr float kReach = 0.15f;       // so far things reach into others, such as an open door

/// Metres between them; below zero as far as they reach into each other.
float GapBehind(const Bounds& one, const Bounds& other) {
  return std::max({one.min.x - other.max.x, one.min.z - other.max.z, other.min.y - one.max.y});
}

/// The hexagon that a box is on the screen, by where its three pairs of sides lie.
struct Outline {
  explicit Outline(const Bounds& box)
      : upright{box.min.x - box.max.z, box.max.x - box.min.z},
        alongX{HeightOf(box.min.z, box.min.y), HeightOf(box.max.z, box.max.y)},
        alongZ{HeightOf(box.min.x, box.min.y), HeightOf(box.max.x, box.max.y)} {}

  struct Range {
    float from, to;
    bool Meets(const Range& other) const { return from < other.to && other.from < to; }
  };
  static float HeightOf(float depth, float height) {
    return 2 * Projection::kFlat * Projection::kAside * depth + Projection::kUp * height;
  }
  Range upright, alongX, alongZ;

  bool Touches(const Outline& other) const {
    return upright.Meets(other.upright) && alongX.Meets(other.alongX) && alongZ.Meets(other.alongZ);
  }
};

}  // namespace

bool ComesBefore(const Bounds& one, const Bounds& other) {
  const float behind = GapBehind(one, other), before = GapBehind(other, one);
  return before < -kTolerance && behind > -kReach && behind > before;
}

bool TouchOnScreen(const Bounds& one, const Bounds& other) {
  return Outline(one).Touches(Outline(other));
}

std::vector<int> DrawingOrder(const std::vector<Bounds>& boxes) {
  std::vector<int> farthestFirst(boxes.size());
  std::iota(farthestFirst.begin(), farthestFirst.end(), 0);
  auto distance = [&](int i) {
    return boxes[i].min.x + boxes[i].max.x + boxes[i].min.z + boxes[i].max.z;
  };
  std::stable_sort(farthestFirst.begin(), farthestFirst.end(),
                   [&](int a, int b) { return distance(a) > distance(b); });
  std::vector<Outline> outlines(boxes.begin(), boxes.end());

  std::vector<int> order;
  order.reserve(boxes.size());
  std::vector<bool> isEntered(boxes.size(), false);  // before its end: circles end too
  auto place = [&](auto& self, int index) -> void {
    isEntered[index] = true;
    for (int other : farthestFirst) {
      if (!isEntered[other] && outlines[other].Touches(outlines[index]) &&
          ComesBefore(boxes[other], boxes[index])) {
        self(self, other);
      }
    }
    order.push_back(index);
  };
  for (int index : farthestFirst) {
    if (!isEntered[index]) place(place, index);
  }
  return order;
}

}  // namespace ambervine
