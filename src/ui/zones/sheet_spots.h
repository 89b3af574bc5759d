#pragma once

#include <array>
#include <optional>
#include <vector>

#include "engine/view/rect.h"

namespace ambervine::ui {

/// Corners of a box on the screen. The next one along x, y or z has that bit more.
using BoxCorners = std::array<Vector2, 8>;

/// What a sheet finds on the screen when it looks for a spot beside its place.
struct SheetSurroundings {
  Rect room;    // where it may stand
  Rect header;  // but not here
  Rect place;
  BoxCorners corners{};      // of all that stands there; not on that, either
  std::vector<Rect> others;  // it is to cover as few of them as it can

  /// The same after all of the city has moved on the screen.
  SheetSurroundings MovedBy(const Vector2& way) const;
};

/// Whether the sheet lies on the place, or nearly.
bool CoversPlace(const Rect& sheet, const BoxCorners& place);

/// How many other places the sheet covers; of those that it covers in part, that part.
float CountCovered(const SheetSurroundings& around, const Rect& sheet);

/// The spot for the upper left corner of a sheet of this size: beside, above or below its place,
/// where it covers least. None when it finds no room.
std::optional<Vector2> FindSheetSpot(const SheetSurroundings& around, const Vector2& size);

/// How the city has to move so that there is room for the sheet beside its place, on the side where
/// it covers less, unless that is far.
Vector2 FindWayToRoom(const SheetSurroundings& around, const Vector2& size);

}  // namespace ambervine::ui
