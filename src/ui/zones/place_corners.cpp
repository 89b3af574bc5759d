/*
 * Marks a box on the ground with four L-shaped corners that slide in towards it. ShowAround stores
 * the box and starts a tween that changes nothing but _away; Around widens the box by that
 * distance. FindArea and Draw both start from Around, so the reported screen area follows the
 * drawn lines while they move.
 */
#include "ui/zones/place_corners.h"

#include <algorithm>
#include <array>

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/objects/scene_object.h"
#include "engine/tweens/tweens.h"
#include "engine/view/camera.h"
#include "engine/view/painter.h"

namespace ambervine::ui {

namespace {

constexpr float kAround = 0.12f, kFromAfar = 0.9f;  // metres from what stands there
constexpr float kCloseInSeconds = 0.3f;
constexpr double kBriefSeconds = 5;  // as long as one reads what is said of it
constexpr float kPart = 0.24f, kShortest = 0.25f, kLongest = 0.8f;  // of a side; metres
constexpr float kWidth = 5, kEdge = 1.5f;                           // points
constexpr Color kYellow = marks::Of(0xFFCB1F), kDark = marks::Of(0x2B1C36, 0.85f);

}  // namespace

void PlaceCorners::ShowAround(const Bounds& bounds) {
  _bounds = bounds;
  Object().SetPosition((bounds.min + bounds.max) / 2.0f);
  // This drops a running approach and also the pending hide of ShowBrieflyAround, which has the
  // same target. Otherwise an earlier brief show could switch off a later lasting one.
  _tweens->KillAllOf(this);
  _tweens->Change<float>(kFromAfar, kAround, kCloseInSeconds, [this](float away) { _away = away; })
      .SetEase(Ease::OutCubic)
      .SetTarget(this)
      .OnRealTime();
}

void PlaceCorners::ShowBrieflyAround(const Bounds& bounds) {
  Object().SetActive(true);
  // Has to come before CallAfter, because it kills the tweens of this object and would take the
  // new timer with them.
  ShowAround(bounds);
  _tweens->CallAfter(kBriefSeconds, [this] { Object().SetActive(false); })
      .SetTarget(this)
      .OnRealTime();
}

Bounds PlaceCorners::Around() const {
  const Vector3 away(_away, 0, _away);
  return {_bounds.min - away, _bounds.max + away};
}

Rect PlaceCorners::FindArea(const MarkSight& sight) const {
  auto [low, high] = Around();
  Vector2 from = sight.camera->WorldToScreen(low), to = from;
  for (const Vector3& corner : {Vector3(low.x, low.y, high.z), Vector3(high.x, low.y, low.z),
                                Vector3(high.x, low.y, high.z)}) {
    from = glm::min(from, sight.camera->WorldToScreen(corner));
    to = glm::max(to, sight.camera->WorldToScreen(corner));
  }
  // A negative shrink grows the area by 5 points on each side, enough for the dark stroke, which
  // reaches 4 points past its line.
  return Rect{from, to - from}.Shrunk(-kWidth);
}

void PlaceCorners::Draw(Painter& painter, const Rect& /*area*/, const MarkSight& sight) const {
  auto [low, high] = Around();
  const Vector3 size = high - low;
  // A side of 2 m gives arms of 0.48 m; one of 0.5 m would give 0.12 and is raised to 0.25, and
  // one of 10 m is cut to 0.8.
  auto armOf = [](float side) { return std::clamp(kPart * side, kShortest, kLongest); };
  auto draw = [&](float width, Color color) {
    for (float x : {0.0f, 1.0f}) {
      for (float z : {0.0f, 1.0f}) {
        Vector3 corner(low.x + x * size.x, low.y, low.z + z * size.z);
        // The factor 1 - 2 * x is 1 at the low side and -1 at the high side, so the arms point
        // inwards along the edges.
        Vector3 alongX(armOf(size.x) * (1 - 2 * x), 0, 0),
            alongZ(0, 0, armOf(size.z) * (1 - 2 * z));
        Vector2 tip = sight.camera->WorldToScreen(corner);
        painter.FillEllipse(tip, {width / 2, width / 2}, color);
        for (const Vector3& arm : {alongX, alongZ}) {
          Vector2 end = sight.camera->WorldToScreen(corner + arm);
          painter.DrawLine(tip, end, width, color);
          painter.FillEllipse(end, {width / 2, width / 2}, color);
        }
      }
    }
  };
  // The dark pass is 8 points wide and goes first; the yellow one of 5 covers its middle and
  // leaves a rim of 1.5 on either side.
  draw(kWidth + 2 * kEdge, kDark);
  draw(kWidth, kYellow);
}

}  // namespace ambervine::ui
