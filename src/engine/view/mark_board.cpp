/*
 * Picks the marks that are on the screen, lets those of higher rank crowd out what they cover, and
 * draws the rest or finds one under a finger. `FindSeen` measures and sorts, then `MakeRoom` goes
 * through that order and notes the outcome in the marks themselves. `Draw` and `FindAt` both run
 * the two anew for their camera, but only `Draw` moves the visibility.
 */
#include "engine/view/mark_board.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "engine/base/clock.h"
#include "engine/objects/scene_object.h"
#include "engine/view/camera.h"
#include "engine/view/material.h"
#include "engine/view/painter.h"
#include "engine/view/stage.h"

namespace ambervine {

namespace {

constexpr float kUsualMetre = 45, kLargestUnit = 1.25f;  // marks grow from there on, up to this
constexpr float kFarMetre = 28;                          // points; below, small marks are hidden
constexpr float kMostCovered = 0.25f, kLittleCovered = 0.1f;  // parts of a mark that goes, returns
constexpr float kMostTextCovered = 0.1f;
constexpr double kFadeSeconds = 0.15;

float SizeOf(const Rect& rect) {
  return rect.size.x * rect.size.y;
}

// Others that overlap each other count twice, so this can exceed 1. It divides only when something
// overlaps, which avoids 0 / 0 for a rectangle without size.
float PartCovered(const Rect& rect, const std::vector<Rect>& others) {
  float covered = 0;
  for (const Rect& other : others) covered += SizeOf(rect.Overlap(other));
  return covered > 0 ? covered / SizeOf(rect) : 0;
}

float DistanceTo(const Rect& rect, const Vector2& point) {
  Vector2 nearest(std::clamp(point.x, rect.position.x, rect.End().x),
                  std::clamp(point.y, rect.position.y, rect.End().y));
  return std::hypot(point.x - nearest.x, point.y - nearest.y);
}

bool StandsIn(const SceneObject& object, const SceneObject& whole) {
  const SceneObject* around = &object;
  while (around && around != &whole) around = around->Parent().Get();
  return around != nullptr;
}

}  // namespace

bool MarkBoard::IsWanted(const Mark& mark, const MarkSight& sight) const {
  if (mark.isLeaving || (isMenuOpen && !mark.staysInMenus)) return false;
  if (quiet && StandsIn(mark.Object(), *quiet)) return false;
  return !mark.isSmall || sight.metre >= kFarMetre;
}

std::vector<MarkBoard::Seen> MarkBoard::FindSeen(const Camera& camera) const {
  std::vector<Seen> seen;
  seen.reserve(_stage.Marks().size());
  const Rect screen{{0, 0}, camera.screenSize};
  const float metre = camera.PixelsPerMetre();
  // At 54 pixels per metre the unit is 1.2; up to 45 it is 1, and from 56.25 on it stays 1.25.
  const float unit = std::clamp(metre / kUsualMetre, 1.0f, kLargestUnit);
  for (Mark* mark : _stage.Marks()) {
    Transform world = mark->Object().World();
    MarkSight sight{&camera, camera.WorldToScreen(world.position), metre, unit * world.scale.x};
    // An unwanted mark stays in the list until it has faded out.
    if (mark->_visibility <= 0 && !IsWanted(*mark, sight)) continue;
    Rect area = mark->FindArea(sight);
    if (SizeOf(area) > 0 && SizeOf(area.Overlap(screen)) > 0) {
      seen.push_back({mark, sight, area, camera.DepthOf(world.position)});
    }
  }
  // The sort is stable, so marks of equal rank and depth keep the order of the stage.
  std::ranges::stable_sort(seen, [](const Seen& a, const Seen& b) {
    return std::tuple(-a.mark->rank, a.depth) < std::tuple(-b.mark->rank, b.depth);
  });
  return seen;
}

void MarkBoard::MakeRoom(const std::vector<Seen>& seen) const {
  std::vector<Rect> taken = covered;
  taken.reserve(seen.size() + covered.size());
  for (const Seen& one : seen) {
    Mark& mark = *one.mark;
    // Marks of rank 0 neither give way nor take room from others.
    if (mark.rank == 0 || !IsWanted(mark, one.sight)) continue;
    if (mark.rank < Mark::kAlwaysStays) {
      bool isThere = !mark._isCrowdedOut;
      // Two limits keep a mark from flickering: it goes when more than a quarter is covered and
      // returns at a tenth or less. At 15 % it stays as it was, if its text allows. A text has to
      // be wholly free before its mark returns.
      float most = isThere ? kMostCovered : kLittleCovered;
      float mostText = isThere ? kMostTextCovered : 0;
      mark._isCrowdedOut = PartCovered(one.area, taken) > most ||
                           PartCovered(mark.FindText(one.area, one.sight), taken) > mostText;
    }
    if (!mark._isCrowdedOut) taken.push_back(one.area);
  }
}

void MarkBoard::Draw(Painter& painter, const Camera& camera, bool isOnlyPicture) {
  const std::vector<Seen> seen = FindSeen(camera);
  MakeRoom(seen);
  const double now = _clock.RealTime();
  // A frame of 0.03 seconds moves the visibility by 0.2; after a pause of 0.15 seconds or more the
  // fade ends in one step.
  const auto step =
      isOnlyPicture ? 1.0f : static_cast<float>(std::min(1.0, (now - _lastTime) / kFadeSeconds));
  _lastTime = now;
  // Backwards, so that the highest rank and the nearest mark are painted last, on top.
  for (auto one = seen.rbegin(); one != seen.rend(); ++one) {
    Mark& mark = *one->mark;
    bool isShown = IsWanted(mark, one->sight) && !mark._isCrowdedOut;
    mark._visibility = std::clamp(mark._visibility + (isShown ? step : -step), 0.0f, 1.0f);
    const Material* material = mark.material.get();
    float opacity = mark._visibility * mark.opacity * (material ? material->opacity : 1);
    if (opacity <= 0) continue;
    painter.SetOpacity(opacity);
    painter.SetCover(material ? material->color : Color{0, 0, 0, 0});
    mark.Draw(painter, one->area, one->sight);
  }
  painter.SetOpacity(1);
  painter.SetCover({0, 0, 0, 0});
}

Mark* MarkBoard::FindAt(const Vector2& point, const Camera& camera,
                        const std::function<bool(const Mark&)>& accepts) {
  const std::vector<Seen> seen = FindSeen(camera);
  MakeRoom(seen);
  Mark* nearest = nullptr;
  float least = 0;
  for (const Seen& one : seen) {
    if (one.mark->_isCrowdedOut || !IsWanted(*one.mark, one.sight)) continue;
    // A mark of 20 by 60 points is hit within 44 by 60 around its middle.
    Vector2 size(std::max(one.area.size.x, kLeastTarget), std::max(one.area.size.y, kLeastTarget));
    if (!Rect{one.area.Center() - size / 2.0f, size}.Contains(point)) continue;
    // Measured to the drawn area and not to the enlarged one, so a mark right under the finger
    // beats a neighbour whose margin reaches there. At equal distance the earlier one in the order
    // wins.
    float distance = DistanceTo(one.area, point);
    if ((!nearest || distance < least) && accepts(*one.mark)) {
      nearest = one.mark;
      least = distance;
    }
  }
  return nearest;
}

}  // namespace ambervine
