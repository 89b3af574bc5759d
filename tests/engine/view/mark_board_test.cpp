/*
 * Checks which marks are shown when they compete for room, and which one a touch hits. The fixture
 * looks straight at the origin, so points on the screen can be turned into places on the ground
 * and back. Visibility is asked through the same FindAt that serves touches, with a filter that
 * lets a single mark pass.
 */
#include "engine/view/mark_board.h"

#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/view/fonts.h"

namespace ambervine {
namespace {

constexpr float kMetre = 45;  // points, so that marks have the size that they are given
constexpr Vector2 kMiddle{270, 480};

class MarksOverTheWorld : public testing::Test {
 protected:
  MarksOverTheWorld() {
    camera.LookAt({0, 0, 0});
    Zoom(kMetre);
  }
  // Half the view's height in metres: 480 points at 45 points per metre make about 10.67.
  void Zoom(float metre) { camera.orthographicSize = View::kHeight / 2 / metre; }
  void Put(Mark& mark, const Vector2& point) {
    // Marks stand in the world, so the point is carried to the ground. IsSeen goes the opposite
    // way to find it again.
    mark.Object().SetPosition(camera.ScreenToGround(point));
  }
  /// A disc of so many points.
  Sign& Add(int rank, const Vector2& point, float size = 40) {
    Sign& sign = engine.scenes.Main().Create("Mark").Add<Sign>();
    sign.symbol = Sign::Symbol::Arrow;
    sign.height = size;
    sign.rank = rank;
    Put(sign, point);
    return sign;
  }
  Mark* FindAt(const Vector2& point) {
    return engine.view.Marks().FindAt(point, camera, [](const Mark&) { return true; });
  }
  // Looks at the mark's own point and accepts no other mark, so one that lies on top can't answer
  // in its place.
  bool IsSeen(const Mark& mark) {
    Vector2 point = camera.WorldToScreen(mark.Object().Position());
    auto isIt = [&](const Mark& other) { return &other == &mark; };
    return engine.view.Marks().FindAt(point, camera, isIt) != nullptr;
  }

  // Has to stay above the camera, which is created in one of its scenes.
  Engine engine;
  Camera& camera = engine.scenes.Main().Create("Camera").Add<Camera>();
};

TEST_F(MarksOverTheWorld, GiveWayToThoseThatAreWorthMore) {
  Sign& order = Add(3, kMiddle);
  Sign& price = Add(2, kMiddle);
  struct {
    float way;  // points between them
    // The same 33 points give both answers, depending on what was before. Of 40 points, 8 covered
    // (20 %) are borne and 12 (30 %) are not. Once hidden, a mark stays so at 7 (17.5 %) and
    // returns at 3 (7.5 %), which keeps it from flickering at the limit.
    bool isSeen;
  } steps[] = {{32, true}, {28, false}, {33, false}, {37, true}, {33, true}};
  for (const auto& step : steps) {
    Put(price, kMiddle + Vector2(step.way, 0));
    EXPECT_EQ(IsSeen(price), step.isSeen) << step.way;
    EXPECT_TRUE(IsSeen(order));
  }
  Put(price, kMiddle);
  Sign& hidden = Add(1, kMiddle + Vector2(25, 0));  // 38 % by the order
  // Now the order covers the price by 15 of 40 points, but is 50 away from the lowest mark. Just
  // the price could cover that one, and it is hidden itself.
  Put(order, kMiddle - Vector2(25, 0));
  EXPECT_FALSE(IsSeen(price));
  EXPECT_TRUE(IsSeen(hidden)) << "who has gone covers nobody";
}

TEST_F(MarksOverTheWorld, DoNotShowHalfANumber) {
  Sign& order = Add(3, kMiddle, 12);
  Sign& price = Add(2, kMiddle, 12);
  order.text = price.text = "1,000,000,000";
  order.symbol = price.symbol = Sign::Symbol::None;
  const float width = Fonts::Width(price.text, 12, true);
  // The texts are 0.05 * width - 10 into each other, which is less than nothing for a text
  // narrower than 200 points: the digits stay free.
  Put(price, kMiddle + Vector2(0.95f * width + 10, 0));  // only its edge is covered
  EXPECT_TRUE(IsSeen(price));
  // Here the digits overlap by 0.2 * width - 5. A disc is still shown with a fifth of it covered,
  // but a number with digits missing would read as another number.
  Put(price, kMiddle + Vector2(0.8f * width + 5, 0));
  EXPECT_FALSE(IsSeen(price));
}

TEST_F(MarksOverTheWorld, AreWholeOrNotThereAtTheEdges) {
  Sign& price = Add(2, kMiddle, 12);
  price.symbol = Sign::Symbol::None;
  price.text = "6,000";
  auto areaAt = [&](float x) { return price.FindArea({&camera, {x, 480}, kMetre, 1}); };
  const float width = areaAt(270).size.x;
  EXPECT_FLOAT_EQ(areaAt(270).Center().x, 270);
  // Up to a third of its width outside, or right at an edge, the mark is pushed inwards and keeps
  // its full width.
  for (float x : {-width / 3, 2.0f, View::kWidth - 2, View::kWidth + width / 3}) {
    EXPECT_GT(areaAt(x).position.x, 0) << x;
    EXPECT_LT(areaAt(x).End().x, View::kWidth) << x;
    EXPECT_EQ(areaAt(x).size.x, width) << x;
  }
  // A whole width outside there is nothing left to show, which an empty area expresses.
  for (float x : {-width, View::kWidth + width}) EXPECT_EQ(areaAt(x).size.x, 0) << x;
}

TEST_F(MarksOverTheWorld, StayWhenTheyMustBeSeen) {
  Sign& first = Add(Mark::kAlwaysStays, kMiddle);
  Sign& second = Add(Mark::kAlwaysStays, kMiddle);
  // These two have the same rank and cover each other by 35 of 40 points, so one must go. The one
  // that is 5 points lower on the screen stays. Both are clear of the pair in the middle.
  Sign& near = Add(2, kMiddle + Vector2(0, 105));
  Sign& far = Add(2, kMiddle + Vector2(0, 100));
  EXPECT_TRUE(IsSeen(first) && IsSeen(second));
  EXPECT_TRUE(IsSeen(near));
  EXPECT_FALSE(IsSeen(far));
}

TEST_F(MarksOverTheWorld, AreFewerFromAfarAndInMenus) {
  Sign& small = Add(2, kMiddle);
  small.isSmall = true;
  Sign& alert = Add(2, kMiddle + Vector2(100, 0));
  alert.staysInMenus = true;
  EXPECT_TRUE(IsSeen(small) && IsSeen(alert));
  engine.view.Marks().isMenuOpen = true;
  EXPECT_TRUE(!IsSeen(small) && IsSeen(alert));
  engine.view.Marks().isMenuOpen = false;
  // At 27 points per metre the two are 60 points apart instead of 100, still too far to cover each
  // other, so the small one goes because of the distance alone.
  Zoom(27);
  EXPECT_TRUE(!IsSeen(small) && IsSeen(alert));
}

TEST_F(MarksOverTheWorld, AreHiddenWhereSomethingElseIsToBeSeen) {
  Sign& mark = Add(2, kMiddle);
  Sign& below = Add(2, kMiddle + Vector2(100, 0));
  SceneObject& place = engine.scenes.Main().Create("Place");
  mark.Object().SetParent(place);
  // Silences the marks below this object in the tree, wherever they are on the screen.
  engine.view.Marks().quiet = place;
  EXPECT_TRUE(!IsSeen(mark) && IsSeen(below));
  engine.view.Marks().quiet = nullptr;
  // The area goes from (360, 430) to (560, 530), so it holds the mark at (370, 480) and not the
  // one at (270, 480).
  engine.view.Marks().covered = {{kMiddle + Vector2(90, -50), {200, 100}}};
  EXPECT_TRUE(IsSeen(mark) && !IsSeen(below));
}

TEST_F(MarksOverTheWorld, CanBeHitByAFinger) {
  Sign& left = Add(1, kMiddle, 12);
  // The sign is just 12 points high, yet it is hit 21 points away in both directions and missed at
  // 23. The corner is almost 30 points from the middle, so the area for fingers is a square and no
  // circle.
  EXPECT_EQ(FindAt(kMiddle + Vector2(21, 21)), &left);
  EXPECT_EQ(FindAt(kMiddle + Vector2(23, 0)), nullptr);
  Sign& right = Add(5, kMiddle + Vector2(30, 0), 12);
  // Both can be hit here. The left one is 14 points away and the right one 16, and that decides,
  // although the right one has the higher rank.
  EXPECT_EQ(FindAt(kMiddle + Vector2(14, 0)), &left) << "the nearest of both";
  EXPECT_EQ(FindAt(kMiddle + Vector2(16, 0)), &right);
}

}  // namespace
}  // namespace ambervine
