/*
 * Checks the area left free of notches and corners for given shapes and settings, and where a
 * screen laid out for 540 by 960 stands in a wider window.
 */
#include "ui/kit/kit_fixture.h"

namespace ambervine::ui {
namespace {

TEST_F(Kit, TheSafeAreaFollowsTheScreenAndItsSettings) {
  auto& fitter = engine.Services().Get<SafeAreaFitter>();
  auto& settings = engine.Services().Get<SafeAreaSettings>();
  // Of 1170 points, insets of 48 and 24 leave 1098, and 48 at both ends 1074. An offset counts on
  // both sides, so 10 turns 540 into 520, while 300 leaves a width of 0 and not -60.
  const struct {
    bool isSymmetric, usesWholeHeight;
    Vector2 offset;
    Rect area;
  } kCases[] = {{false, false, {0, 0}, {{0, 48}, {540, 1098}}},
                {true, false, {0, 0}, {{0, 48}, {540, 1074}}},
                {false, true, {0, 0}, {{0, 0}, {540, 1170}}},
                {false, false, {10, 20}, {{10, 68}, {520, 1058}}},
                {false, false, {300, 0}, {{300, 48}, {0, 1098}}}};
  engine.view.SetShape({540, 1170}, 48, 24);
  EXPECT_TRUE(fitter.HasNotch());
  for (const auto& [isSymmetric, usesWholeHeight, offset, area] : kCases) {
    settings.ensureNotchSymmetry = isSymmetric;
    settings.ignoreVerticalSafeArea = usesWholeHeight;
    settings.offset = offset;
    EXPECT_EQ(fitter.Area(), area);
  }
  engine.view.SetShape({540, 1170}, 20, 15);
  EXPECT_FALSE(fitter.HasNotch()) << "small corners are none";

  settings.offset = {0, 0};
  engine.view.SetShape({1170, 540}, 0, 10, 48, 24);
  EXPECT_EQ(fitter.Area(), (Rect{{48, 0}, {1098, 530}}));
  // Symmetry evens out the 48 and 24 at the sides, but not the 0 and 10 above and below.
  settings.ensureNotchSymmetry = true;
  EXPECT_EQ(fitter.Area(), (Rect{{48, 0}, {1074, 530}}));
}

struct Corner final : Screen {
  Box& shade = Add<Box>("shade");
  Box& corner = Add<Box>("corner");
};

TEST_F(Kit, ScreensStandInTheMiddleOfATablet) {
  style->Add(FromJson<Value>(R"({"Corner.shade": {"at": [0, 0], "size": [540, 960]},
      "Corner.corner": {"at": [0, 0], "size": [50, 50]}})"));
  engine.view.SetShape({720, 960});
  Corner& screen = Show<Corner>();
  // Half of the 180 spare points is 90.
  EXPECT_EQ(RectOf(screen.corner), "90 0 50 50");
  EXPECT_EQ(RectOf(screen.shade), "0 0 720 960");
}

}  // namespace
}  // namespace ambervine::ui
