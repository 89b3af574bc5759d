/*
 * Plays the stock animations on a screen with two boxes in a row and checks offsets, sizes and
 * visibility as time passes. Both tests style that screen, put an ElementGroup on the first box
 * and hand the group to UIAnimations, after which the engine's frames carry the motion on.
 */
#include "ui/menus/ui_animations.h"

#include "engine/tweens/tweens.h"
#include "ui/kit/kit_fixture.h"

namespace ambervine::ui {
namespace {

struct Shelf final : Screen {
  Box& row = Add<Box>("row");
  Box& first = row.Add<Box>("first");
  Box& second = row.Add<Box>("second");
};

TEST_F(Kit, PartsOfALayoutMakeRoomAsTheyGrow) {
  style->Add(FromJson<Value>(R"({"Shelf.row": {"at": [0, 0], "flow": "row"},
      "Shelf.row.first": {"size": [50, 50]}, "Shelf.row.second": {"size": [50, 50]}})"));
  Shelf& screen = Show<Shelf>();
  UIAnimations animations(engine.Services().Get<Tweens>());
  auto& group = screen.first.Object().Add<ElementGroup>();
  animations.ResizeHorizontalLayout(group, 100, 200, 1);
  engine.RunFor(0.2);
  // The first box grows from 100 to 200 within a second, so after 0.2 seconds its neighbour, which
  // the row sets beside it, stands somewhere between.
  EXPECT_GT(screen.second.position.x, 100);
  EXPECT_LT(screen.second.position.x, 200);
  engine.RunFor(1);
  EXPECT_EQ(screen.second.position.x, 200);
  animations.ResizeVerticalLayout(group, 50, 80, 0.5);
  engine.RunFor(1);
  EXPECT_EQ(screen.first.size, Vector2(200, 80));
}

TEST_F(Kit, GroupsComeAndGoInTheStockWays) {
  style->Add(
      FromJson<Value>(R"({"Shelf.row": {"at": [0, 0]}, "Shelf.row.first": {"size": [50, 50]}})"));
  Shelf& screen = Show<Shelf>();
  UIAnimations animations(engine.Services().Get<Tweens>());
  auto& group = screen.first.Object().Add<ElementGroup>();
  const Vector2& offset = screen.first.offset;
  // The tween goes unnamed: taking it as an argument makes the caller start the animation before
  // the first frame runs here. That frame may already move the group a little, hence the 5 units
  // of play.
  auto check = [&](const char* what, const Tween&, Vector2 from, Vector2 to, bool isSeen) {
    engine.Frame();
    EXPECT_NEAR(offset.x, from.x, 5) << what;
    EXPECT_NEAR(offset.y, from.y, 5) << what;
    engine.RunFor(1.1);
    EXPECT_EQ(offset, to) << what;
    EXPECT_EQ(group.opacity, isSeen ? 1 : 0) << what;
    EXPECT_EQ(screen.first.IsShown(), isSeen) << what;
  };
  check("from the left", animations.AppearHorizontal(group, -100, 0, 1), {-100, 0}, {0, 0}, true);
  check("to the right", animations.DisappearHorizontal(group, 0, 80, 1), {0, 0}, {80, 0}, false);
  // The steps build on one another: x is still the 80 where the last one left it, since a vertical
  // move changes y alone.
  check("from above", animations.AppearVertical(group, -60, 0, 1), {80, -60}, {80, 0}, true);
  check("down", animations.DisappearVertical(group, 10, 20, 1), {80, 10}, {80, 20}, false);
  check("wider", animations.AppearResizingHorizontal(group, 0, 90, 1), {80, 20}, {80, 20}, true);
}

}  // namespace
}  // namespace ambervine::ui
