/*
 * Drives the hand pointer, clip popup, tooltip and black overlay through simulated time and input,
 * and checks what ends up on the screen. A test adds one of them to the lasting scene, calls it,
 * lets the clock run with RunFor and then reads opacity, rectangles, activity, sent events or
 * callback counts. The seconds between two calls are part of what is tested: several cases act
 * while an animation is still under way, so a changed animation length can break them.
 */
#include <gmock/gmock.h>

#include "engine/objects/templates.h"
#include "tutorial/tutorial_ports.h"
#include "ui/effects/black_overlay.h"
#include "ui/kit/kit_fixture.h"
#include "ui/pointers/hand_pointer.h"
#include "ui/popups/gif_popup.h"
#include "ui/popups/tooltip.h"

namespace ambervine::ui {
namespace {

class Guides : public Kit {
 protected:
  // Keeps the names of sent events in order, so a test can check what came as well as that nothing
  // came yet.
  struct Events final : tutorial::ITxtEventService {
    void SendEvent(const std::string& name) override { sent.push_back(name); }
    std::vector<std::string> sent;
  };
  Guides() { engine.Services().Instance<tutorial::ITxtEventService>(events); }
  Element& AddElement(Vector2 position) {
    Element& element = engine.scenes.Lasting().Create("target").Add<Element>();
    element.position = position;
    element.size = {100, 40};
    return element;
  }
  static float OpacityOf(const Component& component) {
    return component.Object().GetElementGroup()->opacity;
  }
  Events events;
};

TEST_F(Guides, AHandGoesFromOneElementToAnother) {
  auto& hand = AddScreen<HandPointer>(engine.scenes.Lasting(), "hand");
  int finished = 0;
  auto count = [&] { ++finished; };
  hand.ShowScreenPointer(AddElement({100, 300}), {10, 20}, false, count);
  engine.RunFor(0.1);
  EXPECT_EQ(finished, 1);
  Box& ring = *hand.Object().Find("ring")->Get<Box>();
  Vector2 place = ring.GetRect({View::kWidth, View::kHeight}).Center();
  // The rectangle starts at 100 + 10 and 300 - 20: the offset's y counts upwards, while the
  // screen's y counts downwards.
  EXPECT_TRUE(Rect({110, 280}, {100, 40}).Contains(place));

  // A visible hand doesn't slide to its new target: it fades out, is at opacity 0 after 0.3 s and
  // whole again by 0.6 s. The callback then comes a second time.
  hand.ShowScreenPointer(AddElement({400, 300}), {0, 0}, true, count);
  engine.RunFor(0.3);
  EXPECT_EQ(OpacityOf(hand), 0) << "between the two";
  engine.RunFor(0.3);
  EXPECT_EQ(OpacityOf(hand), 1);
  EXPECT_EQ(finished, 2);

  hand.HideScreenPointer(count);
  engine.RunFor(0.2);
  // Comes 0.2 s into the hiding, before that has ended. The hand must return, and the callback
  // given to the broken-off hiding must not be called, so the count stays at 2 even a second
  // later.
  hand.ShowScreenPointer(AddElement({400, 300}), {0, 0}, true, {});
  engine.RunFor(1);
  EXPECT_EQ(OpacityOf(hand), 1) << "called back in time";
  EXPECT_EQ(finished, 2);
  hand.HideScreenPointer(count);
  engine.RunFor(0.4);
  EXPECT_FALSE(hand.Object().IsActive());
  EXPECT_EQ(finished, 3);

  double start = engine.clock.Time();
  hand.ShowPointerAcross({0.2f, 0.5f}, {0.8f, 0.5f}, count);
  engine.RunUntil([&] { return finished == 4; });
  EXPECT_NEAR(engine.clock.Time() - start, 3.9, 0.1);
}

TEST_F(Guides, AHandStaysWhereWhatItFollowedWasLast) {
  auto& camera = engine.scenes.Lasting().Create("camera").Add<Camera>();
  camera.LookAt({0, 0, 0});
  auto& hand = AddScreen<HandPointer>(engine.scenes.Lasting(), "hand");
  SceneObject& guest = engine.scenes.Lasting().Create("guest");
  // The offset is subtracted from the guest's place: with the guest at (3, 0, 0) and an offset of
  // (0, -1, 0) the hand points at (3, 1, 0), which is what the expectations below project.
  hand.ShowWorldPointer(guest, {0, -1, 0}, {});
  engine.RunFor(0.1);
  guest.SetPosition({3, 0, 0});
  engine.RunFor(0.1);
  Box& ring = *hand.Object().Find("ring")->Get<Box>();
  auto place = [&] { return ring.GetRect({View::kWidth, View::kHeight}).Center(); };
  Vector2 expected = camera.WorldToScreen({3, 1, 0});
  EXPECT_NEAR(place().x, expected.x, 0.1);
  EXPECT_NEAR(place().y, expected.y, 0.1);
  // Changes the projection while the guest stands still. One frame has to be enough for the hand
  // to follow, so its place can't be worked out only when the guest moves.
  camera.orthographicSize = 5;
  engine.Frame();
  expected = camera.WorldToScreen({3, 1, 0});
  EXPECT_NEAR(place().x, expected.x, 0.1) << "goes with the zoom";
  // The hand outlives its guest and must keep the last place instead of reading the destroyed
  // object.
  guest.Destroy();
  engine.RunFor(0.1);
  EXPECT_NEAR(place().x, expected.x, 0.1);
}

TEST_F(Guides, AHandIsWholeWhereverItPoints) {
  auto& hand = AddScreen<HandPointer>(engine.scenes.Lasting(), "hand");
  const Vector2 screen(View::kWidth, View::kHeight);
  // One target near the top and two near the bottom, the last of them also far to the right, so
  // the hand has to fit itself in at different edges. It may stand out at the top by up to 40
  // points, but not at the bottom.
  for (Vector2 place : {Vector2(100, 20), Vector2(100, 900), Vector2(440, 900)}) {
    hand.ShowScreenPointer(AddElement(place), {0, 0}, true, {});
    engine.RunFor(1);
    Rect seen = hand.Object().Find("hand")->Get<Drawing>()->GetRect(screen);
    EXPECT_FALSE(seen.Contains(place + Vector2(50, 20))) << "it hides no price";
    EXPECT_GE(seen.position.y, -40) << "its tip is seen";
    EXPECT_LE(seen.End().y, screen.y) << place.x << " " << place.y;
  }
  hand.ShowScreenPointer(hand, {0, 0}, true, {});
  engine.RunFor(1);
  EXPECT_GE(hand.Object().Find("hand")->Get<Drawing>()->GetRect(screen).position.y, -40)
      << "on what fills the screen, too";
}

TEST_F(Guides, AClipWaitsForATap) {
  auto& popup = AddScreen<GifPopup>(engine.scenes.Lasting(), "popup");
  engine.templates.Register("Gifs/Sowing", [](SceneObject& root) { root.Add<Icon>(); });
  popup.SetContent("Gifs/Sowing");
  popup.Show();
  // A tap 3.3 s after Show is still ignored, while one 0.2 s later sends the event. A change to
  // the waiting time has to stay between these two.
  engine.RunFor(3.3);
  engine.input.Tap({270, 480});
  engine.RunFor(0.2);
  EXPECT_THAT(events.sent, testing::IsEmpty());
  engine.input.Tap({270, 480});
  engine.RunFor(0.1);
  EXPECT_THAT(events.sent, testing::ElementsAre("tap_continue_event"));
  popup.Hide();
  // Taps while the popup is on its way out must not send the event again, so the count stays at
  // one.
  engine.input.Tap({270, 480});
  engine.RunFor(0.3);
  EXPECT_EQ(events.sent.size(), 1u);
  EXPECT_FALSE(popup.Object().IsActive());
}

TEST_F(Guides, ATooltipEndsWithTheNextTouchOrStepBack) {
  auto& tooltip = AddScreen<Tooltip>(engine.scenes.Lasting(), "tooltip");
  engine.input.Press({530, 300});
  engine.Frame();
  // Opened while the finger is down near the right edge. The release that follows belongs to that
  // older touch and mustn't close the tooltip, and the text has to end 50 points before the edge
  // although the finger is nearer to it.
  tooltip.Show("Nobody is free to build.", {530, 300});
  engine.input.Release();
  engine.RunFor(0.4);
  EXPECT_TRUE(tooltip.IsVisible()) << "the touch that opened it has ended";
  EXPECT_NEAR(tooltip.text.GetRect({View::kWidth, View::kHeight}).End().x, View::kWidth - 50, 0.1);
  engine.input.Tap({100, 100});
  engine.RunFor(0.4);
  EXPECT_FALSE(tooltip.Object().IsActive());
  tooltip.Show("Nobody is free to build.", {530, 300});
  engine.RunFor(0.4);
  engine.input.PressBack();
  engine.RunFor(0.4);
  EXPECT_FALSE(tooltip.Object().IsActive());
}

TEST_F(Guides, ABlackScreenCatchesTouches) {
  auto& overlay = AddScreen<BlackOverlay>(engine.scenes.Lasting(), "overlay");
  overlay.ShowSequence(0.5);
  // Runs 0.1 s longer than the fade of 0.5 s, so that it has surely ended. The same goes for the
  // hiding below, after which touches must get through again.
  engine.RunFor(0.6);
  EXPECT_EQ(OpacityOf(overlay), 1);
  EXPECT_TRUE(engine.view.IsOverInterface({270, 480}));
  overlay.HideSequence(0.5);
  engine.RunFor(0.6);
  EXPECT_FALSE(engine.view.IsOverInterface({270, 480}));
}

}  // namespace
}  // namespace ambervine::ui
