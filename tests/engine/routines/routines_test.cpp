/*
 * Checks when routines run, wait, stop and fail. The routines append to a text or a list as they
 * go, so that what it holds after each engine frame shows how far they came. Starting one runs it
 * up to its first wait; from then on the engine's frames drive it, nested routines included.
 */
#include "engine/routines/routines.h"

#include <string>

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/engine.h"

namespace ambervine {
namespace {

// Writes its ending when it is destroyed, which shows the moment a routine's locals are cleaned
// up.
struct Note {
  std::string* text;
  const char* end;
  Note(std::string& text, const char* end) : text(&text), end(end) {}
  ~Note() { *text += end; }
};

Routine Count(std::string& text, int frames) {
  for (int i = 0; i < frames; ++i) {
    text += std::to_string(i);
    co_await NextFrame();
  }
}

Routine Outer(std::string& text) {
  Note note(text, "~outer");
  text += "[";
  co_await Count(text, 2);
  text += "]";
  // Long enough to keep the routine waiting after "]", so "~outer" does not appear in the first
  // test.
  co_await Seconds(1000);
}

TEST(Routines, TheFirstStepRunsInsideTheStartingCall) {
  Engine engine;
  std::string text;
  engine.routines.Start(Outer(text));
  EXPECT_EQ(text, "[0");
  engine.Frame();
  EXPECT_EQ(text, "[01");
  // The count of two ends in this frame, and the outer routine goes on at once without losing a
  // frame.
  engine.Frame();
  EXPECT_EQ(text, "[01]");
}

TEST(Routines, StoppingRunsDestructorsOfNestedWaits) {
  Engine engine;
  std::string text;
  RoutineHandle handle = engine.routines.Start(Outer(text));
  // The outer routine is waiting inside Count. Its "]" is never reached, but its locals are still
  // destroyed, and stopping a second time changes nothing.
  handle.Stop();
  EXPECT_EQ(text, "[0~outer");
  EXPECT_FALSE(handle.IsRunning());
  engine.RunFor(1);
  handle.Stop();
  EXPECT_EQ(text, "[0~outer");
}

Routine StopsItself(RoutineHandle& self, std::string& text) {
  Note note(text, "gone");
  co_await NextFrame();
  // A running routine cannot be torn down under its own feet, so the stop takes effect at the next
  // wait: the line after it still runs, "never" does not.
  self.Stop();
  text += "still here, ";
  co_await NextFrame();
  text += "never";
}

TEST(Routines, ARoutineThatStopsItselfEndsAtItsNextWait) {
  Engine engine;
  std::string text;
  RoutineHandle self;
  // The handle is passed by reference because the first step runs before Start returns. The
  // routine waits a frame before using it, and by then it is assigned.
  self = engine.routines.Start(StopsItself(self, text));
  engine.Frame();
  EXPECT_EQ(text, "still here, gone");
}

Routine Waits(Clock& clock, std::vector<double>& times, bool& flag) {
  co_await Seconds(0.5);
  times.push_back(clock.Time());
  co_await RealSeconds(0.5);
  times.push_back(clock.RealTime());
  bool* watched = &flag;
  co_await Until([watched] { return *watched; });
  times.push_back(-1);
  co_await EndOfFrame();
  times.push_back(-2);
}

TEST(Routines, GameSecondsStandStillWithTheGameAndRealOnesDoNot) {
  Engine engine;
  std::vector<double> times;
  bool flag = false;
  engine.clock.SetTimeScale(0);
  engine.routines.Start(Waits(engine.clock, times, flag));
  engine.RunFor(2);
  EXPECT_TRUE(times.empty());
  engine.clock.SetTimeScale(1);
  engine.RunFor(0.6);
  ASSERT_EQ(times.size(), 1u);
  // The wait ends on a frame, so it may overshoot by part of one.
  EXPECT_NEAR(times[0], 0.5, 0.02);
  // Real seconds must pass although game time stands still again.
  engine.clock.SetTimeScale(0);
  engine.RunFor(0.6);
  EXPECT_EQ(times.size(), 2u);
  flag = true;
  engine.Frame();
  // The condition is seen and the end of the frame reached within this one frame, which adds both
  // -1 and -2.
  ASSERT_EQ(times.size(), 4u);
  EXPECT_EQ(times[3], -2);
}

Routine WaitsForOther(RoutineHandle other, std::string& text) {
  co_await other;
  text += "!";
}

TEST(Routines, AStartedRoutineOutlivesTheOneThatWaitsForIt) {
  Engine engine;
  std::string text;
  RoutineHandle counting = engine.routines.Start(Count(text, 3));
  RoutineHandle first = engine.routines.Start(WaitsForOther(counting, text));
  engine.routines.Start(WaitsForOther(counting, text));
  // Stopping one that waits leaves the counting and the other waiter alone, so just one "!"
  // follows.
  first.Stop();
  EXPECT_TRUE(counting.IsRunning());
  engine.RunFor(0.1);
  EXPECT_EQ(text, "012!");
}

Routine Fails() {
  co_await NextFrame();
  throw std::runtime_error("out of fish");
}
Routine Catches(std::string& text) {
  try {
    co_await Fails();
  } catch (const std::exception& error) {
    text = error.what();
  }
  // Nobody catches this second failure, so it ends the routine and goes to the log.
  co_await Fails();
}

TEST(Routines, ErrorsReachTheAwaitingRoutineAndThenTheLog) {
  Engine engine;
  LogCapture log;
  std::string text;
  engine.routines.Start(Catches(text));
  engine.RunFor(0.1);
  EXPECT_EQ(text, "out of fish");
  EXPECT_TRUE(log.Has(LogLevel::Error, "out of fish"));
}

}  // namespace
}  // namespace ambervine
