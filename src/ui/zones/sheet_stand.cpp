/*
 * Keeps sheets beside their zone while the map moves or the window changes size. Begin has to come
 * first: it sets the bounds that all later measuring uses and drops the last zone's spots. Place
 * then measures the sheet, lets Follow note movement, and gets a spot from SpotOf, which turns to
 * Choose when no earlier corner will do. A spot is kept as an offset from _place, so sheets travel
 * with the zone.
 */
#include "ui/zones/sheet_stand.h"

#include <algorithm>
#include <cmath>

#include <glm/common.hpp>

#include "engine/base/clock.h"
#include "engine/view/view.h"
#include "ui/hud/ambervine_header.h"
#include "ui/kit/canvas.h"
#include "ui/services/places_in_sight.h"
#include "ui/services/ui_camera_service.h"
#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

namespace {

constexpr float kMargin = 24;      // points that stay free at the window's edges
constexpr float kMostSeen = 0.7f;  // part of a place that is in sight
constexpr float kBarsEnd = 104;    // points down to the end of the header's bars, which come and go
constexpr float kMostCovered = 3;  // places; for more than that the map moves, too
constexpr float kGrowth = 160;     // points; so much longer may a sheet become while one uses it
constexpr float kMoved = 0.5f;     // points; less is none
constexpr double kSettleSeconds = 0.25;  // after the last movement
constexpr float kGlideSpeed = 14;        // per second

/// Nearly all of it, or as much as there is room for.
bool IsInSight(const Rect& place, const SheetSurroundings& around) {
  const Vector2 seen = place.Overlap(around.room).size;
  // A place larger than the room is measured against the room: in a room 1000 wide, a place 2000
  // wide needs more than 700 points in sight, and one 200 wide more than 140.
  const Vector2 enough = glm::min(place.size, around.room.size) * kMostSeen;
  return seen.x > enough.x && seen.y > enough.y && !around.header.Contains(place.Center());
}

bool Meet(const Rect& one, const Rect& other) {
  Vector2 both = one.Overlap(other).size;
  return both.x > kMoved && both.y > kMoved;
}

}  // namespace

// A hung part's position is its centre. On a part of 300 by 200, one of 40 by 40 at (300, 0) gives
// a reach from (0, -20) with size (320, 220).
Rect SheetStand::ReachOf(const Widget& part) {
  Vector2 from(0, 0), to = part.size;
  for (const Widget* hung : part.Parts()) {
    if (!hung->IsShown() || !hung->GetLook().at) continue;
    from = glm::min(from, hung->position - hung->size / 2.0f);
    to = glm::max(to, hung->position + hung->size / 2.0f);
  }
  return {from, to - from};
}

void SheetStand::Begin(const std::string& zoneId) {
  _zoneId = zoneId;
  _bounds = _places->Find(zoneId).value_or(Bounds{});
  // Area reads _bounds, so this comes after they are set.
  _place = Area().Center();
  _window = _view->Size();
  _movedAt = _resizedAt = 0;
  _spots.clear();
}

SheetSurroundings SheetStand::Around() const {
  Vector2 size = _view->Size();
  SheetSurroundings around;
  around.room = Rect{{0, 0}, size}.Shrunk(kMargin);
  if (AmbervineHeader* header = _uiSystem->Header()) {
    around.header = header->top.GetRect(size);
    // Reserves the height of the bars even while they are away, so that a sheet isn't in their way
    // when they return.
    around.header.size.y = std::max(around.header.size.y, kBarsEnd - around.header.position.y);
  }
  around.place = Area();
  around.corners = _places->CornersOf(_bounds);
  around.others = _places->Others(_zoneId);
  return around;
}

void SheetStand::Follow() {
  Vector2 window = _view->Size();
  if (std::exchange(_window, window) != window) _resizedAt = _clock->UnscaledTime();
  // During a slide _place already holds the goal. Reading the area now would count the slide as a
  // movement by the player.
  if (_camera->IsSliding()) return;
  Vector2 now = Area().Center();
  // Compares with the last noted place, not the last frame, so a slow drift adds up until it
  // counts.
  if (std::abs(now.x - _place.x) + std::abs(now.y - _place.y) < kMoved) return;
  _place = now;
  _movedAt = _clock->UnscaledTime();
}

Rect SheetStand::Area() const {
  return _places->AreaOf(_bounds);
}

// A resize shifts the zone too, so only a movement noted more than kSettleSeconds after it counts,
// and only once Follow has seen the present window size.
bool SheetStand::IsLost() const {
  bool hasMoved = _movedAt > 0 && _movedAt > _resizedAt + kSettleSeconds;
  return hasMoved && _window == _view->Size() && !Meet(Area(), {{0, 0}, _window});
}

// Keeps the whole reach within the margins. In a window 1000 wide, a reach from -10 to 300 allows
// corners from 34 to 676. If the reach is too large, its upper left end wins.
Vector2 SheetStand::Hold(const Vector2& corner, const Rect& reach) const {
  Vector2 from = Vector2(kMargin, kMargin) - reach.position;
  return glm::clamp(corner, from, glm::max(from, _view->Size() - kMargin - reach.End()));
}

// Goes by the way that Slide returns, not the one asked for, and moves _place ahead at once to
// match.
void SheetStand::MakeRoom(SheetSurroundings& around, const Vector2& size) {
  Vector2 way = _camera->Slide(FindWayToRoom(around, size));
  around = around.MovedBy(way);
  _place += way;
}

Vector2 SheetStand::Choose(const Rect& reach) {
  SheetSurroundings around = Around();
  auto spot = IsInSight(around.place, around) ? FindSheetSpot(around, reach.size) : std::nullopt;
  if (!spot || CountCovered(around, {*spot, reach.size}) > kMostCovered) {
    MakeRoom(around, reach.size);
    spot = FindSheetSpot(around, reach.size);
  }
  if (!spot) {  // the place fills the window
    bool isOnLeft = around.place.Center().x < around.room.Center().x;
    spot = Vector2(isOnLeft ? around.room.End().x : 0, around.header.End().y);
  }
  // Tries the spot as if the sheet were kGrowth longer, so it can grow without being pushed up
  // later. In a window 800 high, a sheet of 300 then starts at 316 at the lowest instead of 476.
  // That is dropped if it would cover the place or the header.
  const Rect grown{reach.position, reach.size + Vector2(0, kGrowth)};
  const Vector2 higher = Hold(*spot - reach.position, grown);
  const Rect taken{higher + reach.position, reach.size};
  bool isFree = !CoversPlace(taken, around.corners) && !Meet(taken, around.header);
  return isFree ? higher : Hold(*spot - reach.position, reach);
}

// The reference points into _spots and holds only until the next call that adds or erases one.
SheetStand::Spot& SheetStand::SpotOf(const Canvas& screen, const Rect& reach) {
  auto known =
      std::ranges::find(_spots, &screen, [](const Spot& each) { return each.screen.Get(); });
  if (known != _spots.end()) return *known;
  std::erase_if(_spots, [](const Spot& each) { return !each.screen || !each.screen->IsShown(); });
  std::optional<Vector2> corner = screen.PartCorner();
  // The first sheet still open sets the corner for those opened from it, ahead of the screen's
  // own.
  if (!_spots.empty()) corner = _spots.front().last;
  if (corner) {
    corner = Hold(*corner, reach);
    Rect taken{*corner + reach.position, reach.size};
    // What opens next may lie on the place's edge, so that it doesn't jump over the restaurant.
    bool isInTheWay = _spots.empty() ? CoversPlace(taken, _places->CornersOf(_bounds))
                                     : taken.Contains(Area().Center());
    if (isInTheWay) corner.reset();
  }
  // Choose may slide the map and change _place, so the offset below has to be worked out after it.
  if (!corner) corner = Choose(reach);
  return _spots.emplace_back(Spot{.screen = screen,
                                  .away = *corner - _place,
                                  .place = _place,
                                  .last = *corner,
                                  .settled = _clock->UnscaledTime()});
}

void SheetStand::Place(Canvas& screen) {
  const Widget* part = screen.PartOfWindow();
  if (!part) return;
  Rect reach = ReachOf(*part);
  Follow();
  Spot& spot = SpotOf(screen, reach);
  double now = _clock->UnscaledTime();
  Vector2 corner = Hold(_place + spot.away, reach);
  double changedAt = std::max(_movedAt, _resizedAt);
  // Waits until movement has stopped for kSettleSeconds, then checks the spot once, since settled
  // is now later than the change. After a resize the first sheet chooses anew and the others
  // follow it.
  if (spot.settled < changedAt && now > changedAt + kSettleSeconds) {
    bool isNewWindow = spot.settled < _resizedAt;
    spot.settled = now;
    if (isNewWindow) {
      const Spot& first = _spots.front();
      corner = &spot == &first ? Choose(reach) : Hold(_place + first.away, reach);
    }
    SheetSurroundings around = Around();
    Rect taken{corner + reach.position, reach.size};
    if (CoversPlace(taken, around.corners) || Meet(taken, around.header)) {
      if (auto other = FindSheetSpot(around, reach.size)) corner = *other - reach.position;
    }
    spot.away = corner - _place;
  }
  // With the map still, a new corner goes into the glide, so the sheet starts from where it was.
  // When the map has moved, the sheet goes along at once.
  bool isMapStill = std::exchange(spot.place, _place) == _place;
  if (isMapStill) spot.glide += spot.last - corner;
  spot.last = corner;
  // Decays by time, not by frame: at 60 frames a second about 79% remains after each, so a jump of
  // 60 points has some 47 left after the first.
  spot.glide *= std::exp(-kGlideSpeed * _clock->UnscaledDeltaTime());
  screen.PutPartAt(glm::round(corner + spot.glide));
}

void SheetStand::Uncover(const Canvas& screen) {
  const Widget* part = screen.PartOfWindow();
  if (!part) return;
  SheetSurroundings around = Around();
  float left = part->GetRect(_view->Size()).position.x;
  // Cuts the room off at the part's left edge: with the part at 700, it ends at 676. The map
  // slides only if the zone's centre lies outside.
  around.room.size.x = left - kMargin - around.room.position.x;
  Vector2 place = around.place.Center();
  if (!around.room.Contains(place)) _camera->Slide(around.room.Center() - place);
}

}  // namespace ambervine::ui
