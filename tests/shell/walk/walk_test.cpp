/*
 * Moves walkers along paths with a UnitWalkSystem and checks where they stand and what their
 * listeners hear. Each walker's controller takes a slot in the system; StartJob works out the
 * movement, EndJob puts it on the objects and ProcessEvents tells the listeners, in that rhythm
 * frame by frame. Much of it is about changes at awkward moments: during a job, inside a
 * listener's call, or while a path is still being looked for. The rest covers the ring of
 * segments, the cache of named ways, a demo scene and the number of threads.
 */
#include <glm/geometric.hpp>
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/space/ground.h"
#include "shell/walk/unit_walk_controller.h"
#include "shell/walk/walk_demo.h"

namespace ambervine::shell {
namespace {

// Unit and listener in one, so the controller gets the same object twice. Since walk is declared
// last, it is destroyed first, while the members that its calls back into the walker use are still
// there.
struct Walker final : INavigationUnit, INavigationEventsListener {
  Walker(SceneObject& object, UnitWalkSystem& system, bool useCurves = false)
      : object(object), walk(*this, *this, useCurves) {
    // Set before Initialize, so PathfindingSeeker() has an answer once the controller is bound to
    // the system.
    seeker = object.Add<PathSeeker>();
    walk.Initialize(system);
  }
  float Speed() const override { return speed; }
  void SetSpeed(float newSpeed) override { speed = newSpeed; }
  Ref<SceneObject> Visual() const override { return object; }
  Ref<PathSeeker> PathfindingSeeker() const override { return seeker; }
  void OnNavigationCompleted() override {
    // Written down before the callback runs, so the word is kept even if the callback throws.
    heard += "done ";
    if (onDone) onDone();
  }
  void OnNavigationSegmentCompleted(const Vector3&) override {
    heard += "next ";
    if (onNext) onNext();
  }
  void OnNavigationError(const std::string& error) override { heard += error; }

  Ref<SceneObject> object;
  Ref<PathSeeker> seeker;
  float speed = 2;
  std::string heard;
  std::function<void()> onDone, onNext;
  UnitWalkController walk;
};

// Walkers are locals of the tests and therefore go before the system whose slots they hold.
class Walks : public testing::Test {
 protected:
  // On the heap, because the controller was given the walker's address and it must not move.
  std::unique_ptr<Walker> Add(bool useCurves = false) {
    return std::make_unique<Walker>(engine.scenes.Lasting().Create("walker"), system, useCurves);
  }
  // Goes in whole frames: Run(0.1f) is still one frame of 0.125 seconds. The small margin keeps
  // rounding from adding a frame. The last job is ended here, but its events wait for the next
  // ProcessEvents, so a test that wants to hear them runs on a little.
  void Run(float seconds, float frame = 0.125f) {
    for (float time = 0; time < seconds - 1e-4f; time += frame) {
      system.EndJob();
      system.ProcessEvents();
      system.StartJob(frame);
    }
    system.EndJob();
  }
  LogCapture log;
  Engine engine;
  UnitWalkSystem system;
};

TEST_F(Walks, FollowTheirPointsInTime) {
  auto walker = Add();
  walker->walk.MoveWithPath({{0, 0, 0}, {4, 0, 0}, {4, 0, 2}});
  Run(1);
  EXPECT_NEAR(walker->object->Position().x, 2, 1e-4);
  Run(1.5f);
  EXPECT_NEAR(walker->object->Position().z, 1, 1e-4);
  // 2.5 seconds at speed 2 are 4 along x and 1 along z. Only one piece has ended, so one "next"
  // belongs to the start of the way.
  EXPECT_EQ(walker->heard, "next next ");
  Run(1);
  EXPECT_EQ(walker->heard, "next next done ");
  EXPECT_NEAR(walker->object->Position().z, 2, 1e-4);
}

TEST_F(Walks, CurveAroundCorners) {
  auto walker = Add(true);
  walker->walk.MoveWithPath({{0, 0, 0}, {10, 0, 0}, {10, 0, 10}});
  Run(4.25f + 0.0625f, 0.0625f);
  // The corner is cut from (8.6, 0) to (10, 1.4). The straight 8.6 take 4.3 seconds at speed 2,
  // and the line between those points, 1.98 long, takes 0.98995. Halfway through the curve lies
  // (9.65, 0.35), as a quarter of each end and half of the corner add up to.
  float halfway = 4.3f + 0.98995f / 2;
  system.StartJob(halfway - static_cast<float>(system.GetCurrentTime()));
  system.EndJob();
  system.ProcessEvents();  // the straight piece has ended
  // A job of no length: the time stays the same, but the place is worked out again, now on the
  // curve.
  system.StartJob(0);
  system.EndJob();
  EXPECT_NEAR(walker->object->Position().x, 9.65f, 0.01f);
  EXPECT_NEAR(walker->object->Position().z, 0.35f, 0.01f);
  Vector3 ahead = walker->object->World().rotation * Vector3(0, 0, 1);
  EXPECT_NEAR(ahead.x, 0.707f, 0.01f);
  EXPECT_NEAR(ahead.z, 0.707f, 0.01f);
}

TEST_F(Walks, PauseAndChangeTheirSpeed) {
  auto walker = Add();
  walker->walk.MoveWithPath({{0, 0, 0}, {8, 0, 0}});
  Run(1);
  walker->walk.Pause();
  Run(5);
  EXPECT_NEAR(walker->object->Position().x, 2, 1e-4);
  walker->walk.Resume();
  walker->walk.ApplyNewSpeed(4);
  // Two units before the pause and four after it at the new speed make 6; the five seconds in
  // between count for nothing.
  Run(1);
  EXPECT_NEAR(walker->object->Position().x, 6, 1e-4);
  walker->walk.MoveWithPath({{6, 0, 0}, {6, 0, 4}});
  Run(2);
  // One "next" from the start of each way and a single "done": the end of the old one at x = 8 is
  // never announced.
  EXPECT_EQ(walker->heard, "next next done ") << "the new way took the place of the old one";
}

TEST_F(Walks, CanEndAtOnce) {
  auto walker = Add();
  walker->walk.MoveWithPath({{0, 0, 0}, {8, 0, 0}, {8, 0, 4}});
  Run(1);
  system.StartJob(0.125f);
  // Called in the middle of a job. The listener hears the rest within the call, and the frames
  // that follow must not repeat it.
  walker->walk.FinishInstantly(true);
  EXPECT_EQ(walker->heard, "next next done ");
  Run(1);
  EXPECT_EQ(walker->object->Position(), Vector3(8, 0, 4));
  EXPECT_EQ(walker->heard, "next next done ");
}

TEST_F(Walks, ANewWayBeginsWhereOneStands) {
  for (bool isPaused : {false, true}) {
    auto walker = Add();
    walker->walk.MoveWithPath({{0, 0, 0}, {8, 0, 0}});
    Run(1);
    if (isPaused) walker->walk.Pause();
    walker->walk.MoveWithPath({{0, 0, 6}, {8, 0, 6}});
    Vector3 last = walker->object->Position();
    for (int i = 0; i < 60; ++i) {
      // One frame at speed 2 is a step of 0.25, so a jump to the start of the new way, over 6
      // units off, would break the limit of 0.5.
      Run(0.1f);
      Vector3 now = walker->object->Position();
      EXPECT_LT(glm::distance(last, now), 0.5f) << i;
      last = now;
    }
    EXPECT_NEAR(last.z, 6, 0.01);
  }
}

TEST_F(Walks, WhoeverStandsArrivesNowhere) {
  auto walker = Add();
  walker->walk.Pause();
  // Resume without a way must not be taken for an arrival.
  walker->walk.Resume();
  Run(1);
  EXPECT_EQ(walker->heard, "");
}

TEST_F(Walks, AWalkThatAListenerStartsSurvives) {
  auto walker = Add();
  // The new way begins inside the call that reports the end of the old one, so tidying up after
  // the old one must not wipe it out.
  walker->onDone = [&] {
    walker->onDone = nullptr;
    walker->walk.MoveWithPath({{1, 0, 0}, {1, 0, 9}});
  };
  walker->walk.MoveWithPath({{0, 0, 0}, {1, 0, 0}});
  Run(2);
  EXPECT_GT(walker->object->Position().z, 1);
}

TEST_F(Walks, APauseByTheListenerSurvives) {
  auto walker = Add();
  walker->walk.MoveWithPath({{0, 0, 0}, {1, 0, 0}, {5, 0, 0}});
  // Set after MoveWithPath, which has already said the first "next" itself; otherwise the pause
  // would come at x = 0 and not at the first corner.
  walker->onNext = [&] { walker->walk.Pause(); };
  Run(2);
  EXPECT_NEAR(walker->object->Position().x, 1, 1e-4);
  walker->walk.Resume();
  Run(1);
  EXPECT_NEAR(walker->object->Position().x, 3, 1e-4);
}

TEST_F(Walks, ThoseWhoArriveTogetherAreHeardInTheOrderOfTheirStart) {
  auto first = Add(), second = Add();
  std::string heard;
  first->onDone = [&] { heard += "first "; };
  second->onDone = [&] { heard += "second "; };
  // The second starts first. Both arrive in the same frame, and the order of starting decides, not
  // the order in which they were made.
  second->walk.MoveWithPath({{0, 0, 0}, {1, 0, 0}});
  first->walk.MoveWithPath({{0, 0, 0}, {1, 0, 0}});
  Run(1);
  EXPECT_EQ(heard, "second first ");
}

TEST_F(Walks, AnErrorOfOneListenerStopsNobodyElse) {
  auto first = Add(), second = Add();
  // The first also started first, so it throws before the second has been told of its arrival.
  first->onDone = [] { throw std::runtime_error("lost"); };
  for (auto* walker : {&first, &second}) (*walker)->walk.MoveWithPath({{0, 0, 0}, {1, 0, 0}});
  Run(1);
  EXPECT_EQ(second->heard, "next done ");
}

TEST_F(Walks, APathOfOnePointEndsAtOnce) {
  auto walker = Add();
  walker->object->SetPosition({3, 0, 0});
  walker->walk.MoveWithPath({{9, 0, 0}});
  Run(0.25f);
  EXPECT_EQ(walker->heard, "next done ");
  // There is nothing to walk, so the object is not put on the point either, but the listener still
  // hears the end.
  EXPECT_EQ(walker->object->Position().x, 3);
}

TEST_F(Walks, ANamedWayIsLookedForOnce) {
  SceneObject& ground = engine.scenes.Lasting().Create("ground");
  ground.Add<WalkableGround>(Vector2(20, 20));
  engine.ways.Scan();
  auto first = Add(), second = Add();
  // The two names are the key under which the way is kept once it has been found.
  first->walk.MoveWithPathfinding({0, 0, 0}, {4, 0, 0}, "door", "table");
  engine.Frame();
  Run(1);

  ground.SetActive(false);
  engine.ways.Scan();  // no way can be found any more
  second->speed = 4;
  second->walk.MoveWithPathfinding({0, 0, 0}, {4, 0, 0}, "door", "table");
  // No engine frame comes before this, so the way can only be the kept one. It is walked at the
  // walker's own speed: 0.5 seconds at 4 are 2 units.
  Run(0.5f);
  EXPECT_NEAR(second->object->Position().x, 2, 1e-4);
  // The names the other way round are another key, so this one has to be searched for and fails.
  second->walk.MoveWithPathfinding({0, 0, 0}, {4, 0, 0}, "table", "door");
  engine.Frame();
  EXPECT_EQ(second->heard, "next There is no ground to walk on.");

  system.cache.Save(engine.preferences);
  // A fresh cache filled from the preferences alone, to show that the way outlasts the system that
  // found it.
  UnitWalkCache loaded;
  loaded.Load(engine.preferences);
  const UnitWalkModel* walk = loaded.GetFromCache("door", "table");
  ASSERT_TRUE(walk);
  EXPECT_NEAR(walk->Segments.back().End.x, 4, 1e-4);
}

TEST(UnitWalkModel, IsARingThatGrowsToItsLimit) {
  LogCapture log;
  UnitWalkModel model;
  // The start time is the running number of the segment, so a value tells which segment lies in a
  // place.
  auto add = [&, count = 0]() mutable {
    model.AddNewSegment({.inUse = true, .StartTime = 1.0 * count++});
  };
  for (int i = 0; i < 3; ++i) add();
  EXPECT_EQ(model.Segments.size(), 3u);
  // Frees places 0 and 1. The loop below then fills 3 to 2499 and goes round to place 0, which
  // gets number 2500. The reader stands at place 2, so 2498 ahead is place 0 again, while 2499
  // ahead is place 1, freed and not yet written.
  for (int i = 0; i < 2; ++i) model.Advance();
  while (model.CurrentWriterSegment != 1) add();  // around the end
  EXPECT_EQ(model.Segments.size(), 2500u);
  EXPECT_EQ(model.GetCurrentSegment().StartTime, 2);
  EXPECT_EQ(model.Ahead(2498)->StartTime, 2500);
  EXPECT_EQ(model.Ahead(2499), nullptr);
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
  // Number 2501 fills place 1, and the writer now stands where the reader is, which is reported.
  // The next one replaces the segment being read, so the current one becomes 2502.
  add();
  EXPECT_TRUE(log.Has(LogLevel::Error, "CharacterGameplayModel: Overwriting segments"));
  add();
  EXPECT_EQ(model.GetCurrentSegment().StartTime, 2502);
}

TEST_F(Walks, StopWhereTheyAreOnReset) {
  auto walker = Add();
  walker->walk.MoveWithPath({{0, 0, 0}, {8, 0, 0}});
  Run(1);
  system.Reset();
  Run(1);
  EXPECT_NEAR(walker->object->Position().x, 2, 1e-4);
  // Neither a movement nor a "done" follows: a reset is not an arrival.
  EXPECT_EQ(walker->heard, "next ");
}

TEST_F(Walks, AskForAWayAndTellWhenThereIsNone) {
  auto walker = Add();
  walker->walk.MoveWithPathfinding({0, 0, 0}, {4, 0, 0});
  engine.Frame();
  // The answer of a search comes with the engine's frame, not from the call, and the text is
  // cleared for the second try.
  EXPECT_EQ(std::exchange(walker->heard, ""), "There is no ground to walk on.");
  engine.scenes.Lasting().Create("ground").Add<WalkableGround>(Vector2(20, 20));
  engine.ways.Scan();
  walker->walk.MoveWithPathfinding({0, 0, 0}, {4, 0, 0});
  engine.Frame();
  Run(3);
  EXPECT_EQ(walker->heard, "next done ");
}

TEST_F(Walks, PauseWhileTheirWayIsLookedFor) {
  engine.scenes.Lasting().Create("ground").Add<WalkableGround>(Vector2(20, 20));
  engine.ways.Scan();
  auto walker = Add();
  walker->walk.MoveWithPathfinding({0, 0, 0}, {4, 0, 0});
  // The pause comes before there is a way. It has to hold when the way arrives, so nothing is
  // heard, not even the first "next", until Resume.
  walker->walk.Pause();
  engine.Frame();
  Run(1);
  EXPECT_EQ(walker->heard, "");
  EXPECT_EQ(walker->object->Position().x, 0);
  walker->walk.Resume();
  Run(3);
  EXPECT_EQ(walker->heard, "next done ");
  EXPECT_NEAR(walker->object->Position().x, 4, 1e-3);
}

// A walker takes its slot on Initialize and gives it back when it is destroyed. One that found
// none can still be told to walk, but nothing happens.
TEST_F(Walks, ASlotIsGivenBackAndOnlySoManyWalkAtOnce) {
  std::vector<std::unique_ptr<Walker>> crowd;
  for (int i = 0; i < UnitWalkSystem::MAX_SIMULATENOUS_PEOPLE; ++i) crowd.push_back(Add());
  auto late = Add();
  EXPECT_TRUE(log.Has(LogLevel::Error, "MAX SIMULTANEOUS PEOPLE achieved."));
  late->walk.MoveWithPath({{0, 0, 0}, {1, 0, 0}});
  EXPECT_EQ(late->heard, "");
  crowd.pop_back();
  auto next = Add();
  EXPECT_TRUE(next->walk.IsInitialized());
}

TEST_F(Walks, AreNotMovedByAJobThatStartedBefore) {
  auto first = Add();
  first->walk.MoveWithPath({{50, 0, 0}, {60, 0, 0}});
  system.StartJob(1);
  // The job still holds numbers for this slot, from the way at x = 50. They must not reach the
  // walker that takes the slot over.
  first.reset();
  auto second = Add();  // in the same slot
  second->walk.MoveWithPath({{0, 0, 0}, {4, 0, 0}});
  system.EndJob();
  EXPECT_EQ(second->object->Position().x, 0);

  system.StartJob(1);
  // After a forced stop the walker is put on the start of the new way at once, and what the
  // running job worked out for the old one is dropped.
  second->walk.ForceStopWalk();
  second->walk.MoveWithPath({{9, 0, 0}, {9, 0, 4}});
  system.EndJob();
  EXPECT_EQ(second->object->Position().x, 9);

  system.StartJob(1);
  // Without a stop the job still counts: one second at speed 2 along the old way gives z = 2.
  second->walk.MoveWithPath({{9, 0, 4}, {0, 0, 4}});
  system.EndJob();
  EXPECT_EQ(second->object->Position().z, 2) << "it first goes on as before";
}

TEST_F(Walks, GoOnWhenTheirSpeedChangesEveryFrame) {
  auto walker = Add();
  walker->walk.MoveWithPath({{0, 0, 0}, {8, 0, 0}});
  for (int frame = 0; frame < 8; ++frame) {
    system.StartJob(0.125f);
    // The job under way keeps its old speed, so the first frame brings 0.25 and the other seven
    // 0.5 each: 3.75 in all. A change that threw the running job away would leave the walker
    // standing.
    walker->walk.ApplyNewSpeed(4);  // while the job runs
    system.EndJob();
    system.ProcessEvents();
  }
  EXPECT_NEAR(walker->object->Position().x, 3.75f, 1e-4);
}

TEST_F(Walks, StayPausedWhenTheirSpeedChanges) {
  auto walker = Add();
  walker->walk.MoveWithPath({{0, 0, 0}, {8, 0, 0}});
  walker->walk.Pause();
  // Takes the speed over but must not set the walker going; it shows only after Resume, with 4
  // units in a second.
  walker->walk.ApplyNewSpeed(4);
  Run(1);
  EXPECT_EQ(walker->object->Position().x, 0);
  walker->walk.Resume();
  Run(1);
  EXPECT_NEAR(walker->object->Position().x, 4, 1e-4);
}

TEST_F(Walks, AWayThatWasAskedForBeforeTheEndIsNotWalked) {
  engine.scenes.Lasting().Create("ground").Add<WalkableGround>(Vector2(20, 20));
  engine.ways.Scan();
  auto walker = Add();
  walker->walk.MoveWithPathfinding({0, 0, 0}, {4, 0, 0});
  // The answer of the search belongs to the time before Dispose and has to be dropped, although
  // the same controller is in use again when it comes.
  walker->walk.Dispose();
  walker->walk.Initialize(system);
  engine.Frame();
  EXPECT_EQ(walker->heard, "");
}

TEST(WalkScene, EndsWithItsWalkers) {
  // Here the system belongs to the scene's own services, so unloading takes away the walker and
  // the system together while a walk is still going on.
  struct Body final : Component, INavigationUnit, INavigationEventsListener {
    void OnStart() override {
      walk.Initialize(*system);
      walk.MoveWithPath({{0, 0, 0}, {4, 0, 0}});
    }
    float Speed() const override { return 1; }
    void SetSpeed(float) override {}
    Ref<SceneObject> Visual() const override { return Object(); }
    Inject<UnitWalkSystem> system;
    UnitWalkController walk{*this, *this, false};
  };
  Engine engine;
  engine.scenes.Register("city", {[](Scene& scene) {
                           scene.Services().Single<UnitWalkSystem>();
                           scene.Create("body").Add<Body>();
                         }});
  engine.scenes.Load("city", LoadMode::Add);
  engine.Frame();
  engine.scenes.Unload("city");
  engine.Frame();
  EXPECT_FALSE(engine.scenes.IsLoaded("city"));
}

TEST(WalkDemo, PeopleComeGoAndWalk) {
  LogCapture log;
  Engine engine;
  engine.scenes.Register("Demo", {[&](Scene& scene) { BuildWalkDemo(scene, engine.templates); }});
  engine.scenes.Load("Demo", LoadMode::Replace);
  auto walkers = [&] { return engine.scenes.FindAll<WalkTestUnit>(); };
  // Lets a little time pass after a key, so that two presses of the same one are not taken for a
  // single press.
  auto press = [&](char key) {
    engine.input.PressKey(key);
    engine.RunFor(0.1);
  };
  press('a');
  press('a');
  ASSERT_EQ(walkers().size(), 2u);
  press('3');
  Vector3 start = walkers()[1]->Position();
  engine.RunFor(1);
  EXPECT_NEAR(glm::distance(walkers()[1]->Position(), start), 5, 0.1);
  EXPECT_NEAR(glm::length(walkers()[0]->Position()), 1.2f, 0.15);
  press(' ');
  start = walkers()[1]->Position();
  engine.RunFor(1);
  // Compared exactly: while paused a walker may not drift at all.
  EXPECT_EQ(walkers()[1]->Position(), start);
  press('d');
  EXPECT_EQ(walkers().size(), 1u);
  // Long enough for many ways to be chosen and walked, of which none may log an error.
  engine.RunFor(200);  // many ways
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

// Walks the same crowd for 300 frames with one thread and with eight. The places are compared
// exactly, so a walker's result may not depend on how the work is shared out.
TEST(WalkThreads, MakeNoDifference) {
  std::vector<Vector3> places[2];
  for (int threads : {1, 8}) {
    Engine engine;
    UnitWalkSystem system(threads);
    std::vector<std::unique_ptr<Walker>> crowd;
    for (int i = 0; i < 1000; ++i) {
      crowd.push_back(
          std::make_unique<Walker>(engine.scenes.Lasting().Create("w"), system, i % 2 == 0));
      float x = static_cast<float>(i % 37), z = static_cast<float>(i % 11);
      // The remainders vary the paths, and half of the crowd walks in curves. Walker 5 gets (5, 0,
      // 5) twice in a row, so a piece without length is among them.
      crowd.back()->walk.MoveWithPath({{0, 0, 0}, {x, 0, 5}, {5, 0, z}, {-x, 0, z}});
    }
    for (int frame = 0; frame < 300; ++frame) {
      system.EndJob();
      system.ProcessEvents();
      system.StartJob(1 / 60.0f);
    }
    system.EndJob();
    for (auto& walker : crowd) places[threads == 8].push_back(walker->object->Position());
  }
  EXPECT_EQ(places[0], places[1]);
}

}  // namespace
}  // namespace ambervine::shell
