#include "zones/game/zone_marks.h"

#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/view/marks.h"

namespace ambervine::zones {
namespace {

/// Whether a mark is still there 1.2 seconds after it was hidden, and hidden again 0.6 seconds
/// later.
template <class Mark>
bool StaysWhenHiddenTwice() {
  Engine engine;
  SceneObject& object = engine.scenes.Main().Create("Mark");
  object.SetActive(false);
  auto& sign = object.Add<Sign>();
  auto& mark = object.Add<Mark>();
  mark.Show();
  EXPECT_LT(object.Local().scale.x, 1);
  engine.RunFor(0.5);
  EXPECT_EQ(object.Local().scale.x, 1);
  mark.Show();  // as it is told whenever something changes
  EXPECT_EQ(object.Local().scale.x, 1);
  mark.Hide();
  EXPECT_TRUE(sign.isLeaving);
  engine.RunFor(0.5);
  mark.Show();  // not hidden after all
  EXPECT_FALSE(sign.isLeaving);
  engine.RunFor(1.5);
  EXPECT_TRUE(object.IsActive());
  mark.Hide();
  engine.RunFor(0.6);
  mark.Hide();
  engine.RunFor(0.6);
  bool stays = object.IsActive();
  engine.RunFor(0.6);
  EXPECT_FALSE(object.IsActive());
  return stays;
}

TEST(ZoneMarks, TakeASecondToGo) {
  EXPECT_TRUE(StaysWhenHiddenTwice<ZoneIndicator>());
  EXPECT_FALSE(StaysWhenHiddenTwice<SpecialZoneBuildeableIndicator>());
}

}  // namespace
}  // namespace ambervine::zones
