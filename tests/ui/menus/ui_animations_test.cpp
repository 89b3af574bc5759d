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
  EXPECT_GT(screen.second.position.x, 100);
  EXPECT_LT(screen.second.position.x, 200);
  engine.RunFor(1);
  EXPECT_EQ(screen.second.position.x, 200);
  animations.ResizeVerticalLayout(group, 50, 80, 0.5);
  engine.RunFor(1);
  EXPECT_EQ(screen.first.size, Vector2(200, 80));
}

}  // namespace
}  // namespace ambervine::ui
