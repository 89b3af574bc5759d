/*
 * Checks tweens and sequences by running an engine for measured times. The fixture's tweens change
 * one number, and callbacks add letters to one string, so the string shows what ran and in which
 * order. Nothing moves or calls back when it is made, but in the frames that follow, or when
 * Complete is called.
 */
#include "engine/tweens/tweens.h"

#include <gtest/gtest.h>

#include "engine/engine.h"

namespace ambervine {
namespace {

class Changes : public testing::Test {
 protected:
  // Linear, so that the share of time passed is also the share of the change.
  Tween To(float to, double seconds) {
    return tweens
        .Change<float>([this] { return value; }, to, seconds, [this](float v) { value = v; })
        .SetEase(Ease::Linear);
  }
  std::function<void()> Note(std::string text) {
    // The text is copied, since the callback runs long after this call.
    return [this, text] { notes += text; };
  }
  Engine engine;
  Tweens& tweens = engine.tweens;
  float value = 0;
  std::string notes;
};

TEST_F(Changes, ASequenceStartsByItselfAndRunsItsPartsInOrder) {
  Tween all = tweens.Sequence();
  all.Call(Note("a")).Append(To(10, 1)).Call(Note("b"));
  engine.Frame();
  EXPECT_EQ(notes, "a");
  all.OnComplete(Note("!"));
  // One frame has already passed, so this brings the total to 0.5 s, half of the change.
  engine.RunFor(0.5 - 1.0 / 60);
  EXPECT_NEAR(value, 5, 0.01);
  engine.RunFor(0.51);
  EXPECT_EQ(value, 10);
  EXPECT_EQ(notes, "ab!");
  EXPECT_FALSE(all.IsActive());
  EXPECT_EQ(tweens.ActiveCount(), 0);
}

TEST_F(Changes, PartsMayBeJoinedInsertedAndNested) {
  Tween inner = tweens.Sequence();
  inner.Wait(1).Call(Note("inner "));
  // The inner sequence is joined and runs from 0 beside the first change, so its note comes at 1
  // s, after the one at 0.5. The second change takes 2 to 3 s, where the end is noted.
  tweens.Sequence()
      .Append(To(10, 2))
      .Join(inner)
      .CallAt(0.5, Note("half "))
      .Append(To(0, 1))
      .Call(Note("end"));
  engine.RunFor(2);
  // The frame at 2 s may already belong to the way back, which moves about 0.17 in a frame.
  EXPECT_NEAR(value, 10, 0.2);
  EXPECT_EQ(notes, "half inner ");
  engine.RunFor(1.1);
  EXPECT_EQ(notes, "half inner end");
  EXPECT_EQ(value, 0);
}

TEST_F(Changes, AnEmptySequenceCompletesAtTheNextUpdate) {
  tweens.Sequence().OnComplete(Note("done"));
  EXPECT_EQ(notes, "");
  engine.Frame();
  EXPECT_EQ(notes, "done");
}

TEST_F(Changes, KillDropsCallBacksAndCompleteRunsThem) {
  int target = 0;
  Tween killed = tweens.Sequence().Wait(1).Call(Note("killed")).SetTarget(&target);
  Tween completed = To(7, 5).OnComplete(Note("completed"));
  engine.Frame();
  tweens.KillAllOf(&target);
  completed.Complete();
  // A second call must change nothing, so the note appears once.
  completed.Complete();
  engine.RunFor(2);
  EXPECT_EQ(notes, "completed");
  EXPECT_EQ(value, 7);
  EXPECT_FALSE(killed.IsActive());
}

TEST_F(Changes, TweensMayBeKilledAndMadeInsideTheirCallBacks) {
  Tween self = tweens.Sequence();
  self.Call([&] {
        notes += "1";
        // Ends the sequence from inside its own callback, so the next part must not run any more.
        self.Kill();
        // Even without a delay, what is made during an update waits for the next one.
        tweens.CallAfter(0, Note("2"));
      })
      .Call(Note("never"));
  engine.Frame();
  EXPECT_EQ(notes, "1");
  engine.Frame();
  EXPECT_EQ(notes, "12");
}

TEST_F(Changes, APartOfASequenceCanBeKilledForGood) {
  int target = 0;
  tweens.Sequence().Append(To(1, 0.1).SetTarget(&target)).Call(Note("x")).SetLoops(3);
  engine.Frame();
  // The target belongs to the part alone: the change stops in every loop, while the sequence still
  // runs three times.
  tweens.KillAllOf(&target);
  value = 9;
  engine.RunFor(1);
  EXPECT_EQ(value, 9);
  EXPECT_EQ(notes, "xxx");
}

TEST_F(Changes, LoopsAndYoyoRepeatTheCallBacks) {
  tweens.Sequence().Append(To(1, 0.5)).Call(Note("x")).SetLoops(3);
  engine.RunFor(2);
  EXPECT_EQ(notes, "xxx");
  value = 0;
  // -1 repeats without end and true turns back each time, so 1.5 s is halfway down and 2.5 s
  // halfway up.
  Tween swing = To(1, 1).SetLoops(-1, true);
  engine.RunFor(1.5);
  EXPECT_NEAR(value, 0.5, 0.02);
  engine.RunFor(1);
  EXPECT_NEAR(value, 0.5, 0.02);
  swing.Complete();
  EXPECT_FALSE(swing.IsActive());

  // A long frame leaves nothing out.
  notes = "";
  tweens.Sequence().Wait(0.1).Call(Note("y")).SetLoops(2, true);
  // Both loops take 0.2 s together and fit into this one frame, so both calls are due in it.
  engine.Frame(0.3);
  EXPECT_EQ(notes, "yy");
}

TEST_F(Changes, OnRealTimeTheyGoOnWhileTheGameStandsStill) {
  engine.clock.SetTimeScale(0);
  tweens.CallAfter(0.5, Note("game"));
  tweens.CallAfter(0.5, Note("real")).OnRealTime();
  engine.RunFor(1);
  EXPECT_EQ(notes, "real");
}

TEST_F(Changes, ATweenEndsQuietlyWithItsObject) {
  SceneObject& cart = engine.scenes.Lasting().Create("cart");
  tweens.Move(cart, {10, 0, 0}, 1).SetEase(Ease::Linear).OnComplete(Note("there"));
  engine.RunFor(0.5);
  EXPECT_NEAR(cart.Position().x, 5, 0.01);
  cart.Destroy();
  engine.RunFor(1);
  // Destroying the object must drop the callback as well, since the cart never got there.
  EXPECT_EQ(notes, "");
}

// The tween is taken by value and stays with the routine while it waits; the string is a reference
// and has to outlive it.
Routine Announce(Tween tween, std::string& notes) {
  co_await tween.End();
  notes += "over";
}

TEST_F(Changes, ARoutineCanWaitForTheEnd) {
  engine.routines.Start(Announce(To(1, 0.1), notes));
  engine.RunFor(0.05);
  EXPECT_EQ(notes, "");
  engine.RunFor(0.1);
  EXPECT_EQ(notes, "over");
}

TEST(Ease, EveryCourseStartsAndEndsWhereItShould) {
  // Counts on Flash coming after the courses tested here; it is left out because it can end at 0.
  for (int i = 0; i < static_cast<int>(Ease::Flash); ++i) {
    auto ease = static_cast<Ease>(i);
    EXPECT_NEAR(Evaluate(ease, 0), 0, 1e-5) << i;
    EXPECT_NEAR(Evaluate(ease, 1), 1, 1e-5) << i;
  }
  // This course shoots past its goal before it settles.
  EXPECT_GT(Evaluate(Ease::OutBack, 0.7f), 1);
  // With 2 it rises to 1 at half time and is back at 0 at the end.
  EXPECT_NEAR(Evaluate(Ease::Flash, 1, 2), 0, 1e-5);
  EXPECT_NEAR(Evaluate(Ease::Flash, 0.5f, 2), 1, 1e-5);
}

}  // namespace
}  // namespace ambervine
