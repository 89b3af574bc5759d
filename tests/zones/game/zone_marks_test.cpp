#include "zones/game/zone_marks.h"

#include <gtest/gtest.h>

#include "engine/animation/animator.h"
#include "engine/engine.h"

namespace ambervine::zones {
namespace {

/// Whether a mark is still there 1.2 seconds after it was hidden, and hidden again 0.6 seconds
/// later.
template <class Mark>
bool StaysWhenHiddenTwice() {
  Engine engine;
  SceneObject& object = engine.scenes.Main().Create("Mark");
  auto graph = std::make_shared<AnimationGraph>();
  graph->parameters["IsVisible"] = 0;
  object.Add<Animator>().SetGraph(graph);
  auto& mark = object.Add<Mark>();
  mark.Show();
  mark.Hide();
  engine.RunFor(0.5);
  mark.Show();  // not hidden after all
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
