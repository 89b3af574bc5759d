/*
 * Checks that changing a part's anchors or pivot leaves its place on the screen alone, and that
 * the anchors then decide how far it goes when the element around it grows. The table of ways to
 * hang it serves both as the cases and as the detours between them.
 */
#include "ui/kit/rect_utils.h"

#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/view/element.h"
#include "engine/view/view.h"

namespace ambervine::ui {
namespace {

struct Part final : Element {};

TEST(RectUtils, AnchorsAndPivotsMoveNothing) {
  Engine engine;
  const Vector2 screen(View::kWidth, View::kHeight);
  SceneObject& object = engine.scenes.Lasting().Create("around");
  Part& around = object.Add<Part>();
  Part& part = object.AddChild("part").Add<Part>();
  const struct {
    void (*hang)(Element&);
    float way;  // to the right, when what is around grows by 100
  } kCases[] = {{UIRectUtils::SetAnchorsToLeftCenter, 0},
                {UIRectUtils::SetAnchorsToCenter, 50},
                {UIRectUtils::SetAnchorsToRightCenter, 100}};
  for (const auto& [hang, way] : kCases) {
    around.size = {200, 100};
    part.pivot = {0.25f, 0.5f};
    hang(part);
    part.position = {10, 0};
    part.size = {40, 20};
    const Rect before = part.GetRect(screen);
    for (const auto& other : kCases) other.hang(part);
    UIRectUtils::SetPivotToPoint(part, around);
    hang(part);
    EXPECT_EQ(part.GetRect(screen), before);
    // The pivot read here is the one SetPivotToPoint has just set, no longer 0.25 by 0.5.
    EXPECT_EQ(before.position + before.size * part.pivot, Vector2(0, 0));
    around.size.x += 100;
    EXPECT_FLOAT_EQ(part.GetRect(screen).position.x, before.position.x + way);
  }
  // Stretching does change the size: a part of 40 by 20 takes on the whole rectangle around it.
  part.pivot = {0.5f, 0.5f};
  UIRectUtils::SetAnchorsToCenter(part);
  part.position = {0, 0};
  UIRectUtils::SetAnchorsToStretch(part);
  EXPECT_EQ(part.GetRect(screen), around.GetRect(screen));
}

}  // namespace
}  // namespace ambervine::ui
