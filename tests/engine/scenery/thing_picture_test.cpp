/*
 * Checks pictures of things drawn straight from the assets, with no engine running, along with the
 * model pictures, shading colours and drawing order they build on. The tests look at sizes and
 * pixel values only.
 */
#include <gtest/gtest.h>

#include "engine/assets/assets.h"
#include "engine/base/log.h"
#include "engine/scenery/brush.h"
#include "engine/scenery/hues.h"
#include "engine/scenery/made_picture.h"
#include "engine/scenery/order.h"

namespace ambervine {
namespace {

TEST(ThingPicture, FitsWhereItIsWanted) {
  Assets assets(FindContentFolder());
  Pixels dish = DrawThing(assets, "dish_nigiri_sake", 40, 44);
  // The dish is wide, so the width limit of 44 decides its size; the bounds leave two pixels over
  // in each direction.
  EXPECT_GT(dish.width, 38);
  EXPECT_LE(dish.width, 46);
  EXPECT_LE(dish.height, 42);
  EXPECT_EQ(dish.argb.size(), static_cast<std::size_t>(dish.width) * dish.height);
  // An unknown name gives a picture without pixels and does not throw.
  EXPECT_TRUE(DrawThing(assets, "nothing", 40, 44).argb.empty());
}

TEST(ThingPicture, HasNoDarkRims) {
  Model ball;
  ball.shapes.push_back({.kind = ShapeKind::Ball, .color = {1, 1, 1, 1}});
  ball.Finish();
  for (std::uint32_t pixel : DrawPicture(ball, {30, 1}, 0).pixels.argb) {
    // A fully clear pixel has no colour worth checking.
    if (pixel >> 24 == 0) continue;
    EXPECT_GT(pixel >> 8 & 0xff, 150u) << "the light is 0.7 at least";
  }
}

TEST(Hues, ShadeIsVioletAndLightIsWarm) {
  Color honey = ParseColor("#F6B83F");
  // The same colour under the three lights, packed with opacity in the top byte.
  const std::pair<float, std::uint32_t> cases[] = {
      {light::kTop, 0xffF6BB47}, {light::kLeft, 0xffDEA43A}, {light::kRight, 0xffB27F32}};
  for (auto [light, expected] : cases) EXPECT_EQ(Multiplied(Lit(honey, light)), expected);
  EXPECT_NEAR(Variety(1, 0), 0.445f, 5e-4f);
  EXPECT_NEAR(Variety(3, 5), 0.765f, 5e-4f);
}

TEST(DrawingOrder, GoesByWhatHidesWhat) {
  // A table, something on it, a long wall behind both, and a floor lamp before the wall's far end.
  std::vector<Bounds> boxes{{{0, 0, 0}, {1, 0.7f, 1}},
                            {{0.2f, 0.7f, 0.2f}, {0.8f, 1, 0.8f}},
                            {{-5, 0, 1}, {5, 2, 1.2f}},
                            {{3, 0, 0.4f}, {3.2f, 2, 0.9f}}};
  std::vector<int> order = DrawingOrder(boxes);
  auto turnOf = [&](int index) {
    return std::find(order.begin(), order.end(), index) - order.begin();
  };
  // Only pairs that overlap on the screen are compared. The wall must come before both the table
  // and the lamp, although it reaches far past them to either side.
  EXPECT_LT(turnOf(2), turnOf(0));
  EXPECT_LT(turnOf(0), turnOf(1));
  EXPECT_LT(turnOf(2), turnOf(3));
}

}  // namespace
}  // namespace ambervine
