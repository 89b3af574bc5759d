#include "ui/zones/sheet_spots.h"

#include <algorithm>
#include <cmath>
#include <initializer_list>
#include <limits>

#include <glm/geometric.hpp>

namespace ambervine::ui {

namespace {

constexpr float kGap = 14;        // points between a place and its sheet
constexpr float kFarAway = 4000;  // points that weigh as much as a place that is covered
constexpr float kInside = 60;     // points that a place keeps from the edge to which the city moved
constexpr float kWayPerPlace = 60;  // points that the city moves to uncover one more place

float SizeOf(const Rect& rect) {
  return rect.size.x * rect.size.y;
}

/// Where something of this length lies that begins there, if it is to be in the room.
float Within(float from, float length, float room, float roomLength) {
  return std::clamp(from, room, std::max(room, room + roomLength - length));
}

/// By how much a sheet in this spot is worse than one that covers nothing and lies near its place.
float Badness(const SheetSurroundings& around, const Rect& sheet) {
  return CountCovered(around, sheet) +
         glm::distance(sheet.Center(), around.place.Center()) / kFarAway;
}

}  // namespace

float CountCovered(const SheetSurroundings& around, const Rect& sheet) {
  float covered = 0;
  for (const Rect& other : around.others) {
    covered += SizeOf(other.Overlap(sheet)) / std::max(1.0f, SizeOf(other));
  }
  return covered;
}

bool CoversPlace(const Rect& sheet, const BoxCorners& place) {
  const Rect around = sheet.Shrunk(-kGap);
  const std::array<Vector2, 4> own{around.position,
                                   around.End(),
                                   {around.position.x, around.End().y},
                                   {around.End().x, around.position.y}};
  auto across = [](const Vector2& way) { return Vector2(-way.y, way.x); };
  for (const Vector2& axis :
       {Vector2(1, 0), Vector2(0, 1), across(place[1] - place[0]), across(place[4] - place[0])}) {
    auto along = [&](const Vector2& one, const Vector2& other) {
      return glm::dot(one, axis) < glm::dot(other, axis);
    };
    auto [ownFrom, ownTo] = std::ranges::minmax(own, along);
    auto [from, to] = std::ranges::minmax(place, along);
    if (!along(ownFrom, to) || !along(from, ownTo)) return false;
  }
  return true;
}

SheetSurroundings SheetSurroundings::MovedBy(const Vector2& way) const {
  SheetSurroundings moved = *this;
  moved.place.position += way;
  for (Vector2& corner : moved.corners) corner += way;
  for (Rect& other : moved.others) other.position += way;
  return moved;
}

std::optional<Vector2> FindSheetSpot(const SheetSurroundings& around, const Vector2& size) {
  constexpr int kSteps = 8;  // from one side of the place to the other
  const Rect& room = around.room;
  const Vector2 before = around.place.position - size - kGap - 1.0f;
  const Vector2 step = (around.place.End() + kGap + 1.0f - before) / static_cast<float>(kSteps);
  std::optional<Vector2> best;
  float least = std::numeric_limits<float>::max();
  for (int i = 0; i < (kSteps + 1) * (kSteps + 1); ++i) {
    Vector2 corner = before + step * Vector2(i % (kSteps + 1), i / (kSteps + 1));
    Rect sheet{{Within(corner.x, size.x, room.position.x, room.size.x),
                Within(corner.y, size.y, room.position.y, room.size.y)},
               size};
    bool isFree = SizeOf(sheet.Overlap(around.header)) == 0 && !CoversPlace(sheet, around.corners);
    float badness = isFree ? Badness(around, sheet) : least;
    if (badness >= least) continue;
    least = badness;
    best = sheet.position;
  }
  return best;
}

Vector2 FindWayToRoom(const SheetSurroundings& around, const Vector2& size) {
  const Rect& place = around.place;
  Vector2 needed = size + kGap;
  if (SizeOf(place.Overlap(around.room)) == 0) {  // far away
    return around.room.Center() - place.Center() - Vector2(needed.x / 2, 0);
  }
  const Rect room = around.room.Shrunk(kInside);
  Vector2 alone(Within(place.position.x, place.size.x, room.position.x, room.size.x),
                Within(place.position.y, place.size.y, room.position.y, room.size.y));
  Vector2 best(0);
  float least = std::numeric_limits<float>::max();
  auto attempt = [&](float x) {  // of the left end of both
    float length = place.size.x + needed.x;
    Vector2 way(Within(x, length, room.position.x, room.size.x) - x, 0);
    way.y = alone.y - place.position.y;
    const SheetSurroundings moved = around.MovedBy(way);
    const auto spot = FindSheetSpot(moved, size);
    const float covered = spot ? CountCovered(moved, {*spot, size}) : kFarAway;
    const float badness = covered + glm::length(way) / kWayPerPlace;
    if (badness >= least) return;
    least = badness;
    best = way;
  };
  attempt(place.position.x);
  attempt(place.position.x - needed.x);
  return best;
}

}  // namespace ambervine::ui
