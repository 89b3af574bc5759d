/*
 * Checks where a sheet is placed beside a place on the map, and how far the map must move when
 * there is no good room for it. FindWayToRoom gives the move, MovedBy applies it to the
 * surroundings, and FindSheetSpot then looks for the spot.
 */
#include "ui/zones/sheet_spots.h"

#include <gtest/gtest.h>

namespace ambervine::ui {
namespace {

constexpr Vector2 kSheet{400, 500};

/// The place is seen as a rhomb.
SheetSurroundings Window(const Rect& place, std::vector<Rect> others = {}) {
  // The corners come in pairs, one for each side of the rhomb. For a place at (800, 440) of 100 by
  // 80 they are top (850, 440), right (900, 480), left (800, 480) and end (850, 520).
  const Vector2 top = place.position + Vector2(place.size.x / 2, 0), back = place.size / 2.0f;
  const Vector2 right = top + back, left = top + Vector2(-back.x, back.y), end = right + left - top;
  return {.room = {{24, 24}, {1659, 912}},
          .header = {{583, 0}, {540, 96}},
          .place = place,
          .corners = {top, right, top, right, left, end, left, end},
          .others = std::move(others)};
}

TEST(SheetSpots, StandWhereTheyCoverTheFewestPlaces) {
  const Rect table{{800, 440}, {100, 80}};
  const Rect right{{950, 400}, {100, 80}}, left{{650, 400}, {100, 80}};
  auto besideTable = [&](std::vector<Rect> others) {
    auto spot = FindSheetSpot(Window(table, std::move(others)), kSheet);
    return spot ? spot->x : -1;
  };
  // The table spans x from 800 to 900. Beyond 900 the sheet is to its right; below 400, being 400
  // wide, it ends left of the table.
  EXPECT_GT(besideTable({left}), 900);
  EXPECT_LT(besideTable({right}), 400);
}

TEST(SheetSpots, MoveTheMapOnlyAsFarAsTheyMust) {
  struct {
    const char* what;
    Rect place;
  } cases[] = {{"out of sight", {{2400, -300}, {100, 80}}},
               {"in a corner", {{1650, 900}, {100, 80}}},
               {"below the header", {{800, 20}, {100, 80}}}};
  for (const auto& [what, place] : cases) {
    SheetSurroundings around = Window(place);
    SheetSurroundings moved = around.MovedBy(FindWayToRoom(around, kSheet));
    EXPECT_TRUE(around.room.Contains(moved.place.position)) << what;
    EXPECT_TRUE(around.room.Contains(moved.place.End())) << what;
    EXPECT_TRUE(FindSheetSpot(moved, kSheet)) << what;
  }
}

TEST(SheetSpots, MoveTheMapToUncoverManyPlaces) {
  // Eight places lie to the left. To the right, a sheet starting at the place's edge, 1290, would
  // end at 1690, past the room's end at 1683, so the map has to move.
  SheetSurroundings around =
      Window({{1130, 375}, {160, 125}}, std::vector<Rect>(8, {{900, 450}, {100, 80}}));
  around = around.MovedBy(FindWayToRoom(around, kSheet));
  auto spot = FindSheetSpot(around, kSheet);
  ASSERT_TRUE(spot);
  EXPECT_EQ(CountCovered(around, {*spot, kSheet}), 0);
}

}  // namespace
}  // namespace ambervine::ui
