/*
 * Draws icons and model pictures without a window to look at, and checks their pixels for size,
 * place and colour. SeenIn turns an icon into the box of its visible pixels, which the icon test
 * compares with the middle of the picture. The other tests check the shading colours and the order
 * in which boxes are drawn.
 */
#include "engine/scenery/icons.h"

#include <glm/common.hpp>
#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/scenery/brush.h"
#include "engine/scenery/hues.h"
#include "engine/scenery/made_picture.h"
#include "engine/scenery/order.h"

namespace ambervine {
namespace {

/// Where something is to be seen in it.
Rect SeenIn(const Pixels& icon) {
  // Starts inside out, so the first visible pixel sets both corners.
  Vector2 from(1e9f), to(0);
  for (int i = 0; i < icon.width * icon.height; ++i) {
    // The top byte is the opacity; what is less than half opaque, such as a soft edge, does not
    // count.
    if (icon.argb[i] >> 24 < 128) continue;
    Vector2 pixel(i % icon.width, i / icon.width);
    from = glm::min(from, pixel);
    // The far corner lies behind the last pixel, so a single pixel gives a size of 1 and not 0.
    to = glm::max(to, pixel + 1.0f);
  }
  return {from, to - from};
}

TEST(Icons, ShowWhatTheyNameInTheirMiddle) {
  Engine engine;
  // A low thing, a tall one, and somebody's head.
  for (const char* name : {"dish_nigiri_sake", "flask", "builder"}) {
    Pixels icon = engine.icons.Draw(name, 40);
    ASSERT_EQ(icon.height, 40) << name;
    ASSERT_EQ(icon.argb.size(), static_cast<std::size_t>(icon.width) * icon.height);
    Rect seen = SeenIn(icon);
    // One direction is enough: a low dish fills the width, a tall flask the height.
    EXPECT_TRUE(seen.size.y > 34 || seen.size.x > 42) << name << " is too small";
    EXPECT_NEAR(seen.Center().x, static_cast<float>(icon.width) / 2, 1.6f) << name;
    EXPECT_NEAR(seen.Center().y, 20, 1.6f) << name;
  }
  EXPECT_GT(SeenIn(engine.icons.Draw("🍣", 40)).size.x, 20);
}

TEST(MadePictures, HaveNoDarkRims) {
  Model ball;
  ball.shapes.push_back({.kind = ShapeKind::Ball, .color = {1, 1, 1, 1}});
  ball.Finish();
  for (std::uint32_t pixel : DrawPicture(ball, {30, 1}, 0).pixels.argb) {
    if (pixel >> 24 == 0) continue;
    // Colours are not multiplied by opacity here, so even a faint edge pixel must be bright. White
    // at 0.7 is about 178, which leaves some room above 150.
    EXPECT_GT(pixel >> 8 & 0xff, 150u) << "the light is 0.7 at least";
  }
}

TEST(Hues, ShadeIsVioletAndLightIsWarm) {
  Color honey = ParseColor("#F6B83F");
  const std::pair<float, std::uint32_t> cases[] = {
      {light::kTop, 0xffF6BB47}, {light::kLeft, 0xffDEA43A}, {light::kRight, 0xffB27F32}};
  // Shade takes less from blue than from red: on the right side red falls from 246 to 178, but
  // blue only from 63 to 50.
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
  // Gives the place of a box in the drawing order; a smaller one is drawn earlier and may be
  // covered by later ones.
  auto turnOf = [&](int index) {
    return std::find(order.begin(), order.end(), index) - order.begin();
  };
  EXPECT_LT(turnOf(2), turnOf(0));
  EXPECT_LT(turnOf(0), turnOf(1));
  EXPECT_LT(turnOf(2), turnOf(3));
}

}  // namespace
}  // namespace ambervine
