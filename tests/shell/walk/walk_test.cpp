#include <glm/geometric.hpp>
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/space/ground.h"
#include "shell/walk/unit_walk_controller.h"

namespace ambervine::shell {
namespace {

struct Walker final : INavigationUnit, INavigationEventsListener {
  Walker(SceneObject& object, UnitWalkSystem& system, bool useCurves = false)
      : object(object), walk(*this, *this, useCurves) {
    seeker = object.Add<PathSeeker>();
    walk.Initialize(system);
  }
  float Speed() const override { return speed; }
  void SetSpeed(float newSpeed) override { speed = newSpeed; }
  Ref<SceneObject> Visual() const override { return object; }
  Ref<PathSeeker> PathfindingSeeker() const override { return seeker; }
  void OnNavigationCompleted() override {
    heard += "done ";
    if (onDone) onDone();
  }
  void OnNavigationSegmentCompleted(const Vector3&) override { heard += "next "; }
  void OnNavigationError(const std::string& error) override { heard += error; }

  Ref<SceneObject> object;
  Ref<PathSeeker> seeker;
  float speed = 2;
  std::string heard;
  std::function<void()> onDone;
  UnitWalkController walk;
};

class Walks : public testing::Test {
 protected:
  std::unique_ptr<Walker> Add(bool useCurves = false) {
    return std::make_unique<Walker>(engine.scenes.Lasting().Create("walker"), system, useCurves);
  }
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
  EXPECT_EQ(walker->heard, "next next ");
  Run(1);
  EXPECT_EQ(walker->heard, "next next done ");
  EXPECT_NEAR(walker->object->Position().z, 2, 1e-4);
}

TEST_F(Walks, CurveAroundCorners) {
  auto walker = Add(true);
  walker->walk.MoveWithPath({{0, 0, 0}, {10, 0, 0}, {10, 0, 10}});
  Run(4.25f + 0.0625f, 0.0625f);
  float halfway = 4.3f + 0.98995f / 2;
  system.StartJob(halfway - static_cast<float>(system.GetCurrentTime()));
  system.EndJob();
  system.ProcessEvents();  // the straight piece has ended
  system.StartJob(0);
  system.EndJob();
  EXPECT_NEAR(walker->object->Position().x, 9.65f, 0.01f);
  EXPECT_NEAR(walker->object->Position().z, 0.35f, 0.01f);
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
  Run(1);
  EXPECT_NEAR(walker->object->Position().x, 6, 1e-4);
  walker->walk.MoveWithPath({{6, 0, 0}, {6, 0, 4}});
  Run(2);
  EXPECT_EQ(walker->heard, "next next next done ") << "the new points came after the old ones";
}

TEST_F(Walks, AWalkThatAListenerStartsSurvives) {
  auto walker = Add();
  walker->onDone = [&] {
    walker->onDone = nullptr;
    walker->walk.MoveWithPath({{1, 0, 0}, {1, 0, 9}});
  };
  walker->walk.MoveWithPath({{0, 0, 0}, {1, 0, 0}});
  Run(2);
  EXPECT_GT(walker->object->Position().z, 1);
}

TEST_F(Walks, AskForAWayAndTellWhenThereIsNone) {
  engine.scenes.Lasting().Create("ground").Add<WalkableGround>(Vector2(20, 20));
  auto walker = Add();
  walker->walk.MoveWithPathfinding({0, 0, 0}, {4, 0, 0});
  engine.Frame();
  EXPECT_EQ(std::exchange(walker->heard, ""), "There is no ground to walk on.");
  engine.ways.Scan();
  walker->walk.MoveWithPathfinding({0, 0, 0}, {4, 0, 0});
  engine.Frame();
  Run(3);
  EXPECT_EQ(walker->heard, "next done ");
}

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
