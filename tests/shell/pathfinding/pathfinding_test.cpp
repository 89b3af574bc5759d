/*
 * Checks when the ground is scanned and how the system counts it. Initialize scans and begins to
 * listen for finished scans, ScheduleRebuild only marks the ground, Rebuild scans it, and Dispose
 * ends the listening.
 */
#include <algorithm>

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/space/ground.h"
#include "shell/pathfinding/pathfinding_system.h"

namespace ambervine::shell {
namespace {

class Pathfinding : public testing::Test {
 protected:
  void AddGround() {
    engine.scenes.Lasting().Create("ground").Add<WalkableGround>(Vector2(20, 20));
  }
  // Counts by the text of the log entry, so it has to match what the system writes letter for
  // letter.
  int Rebuilds() const {
    return static_cast<int>(std::ranges::count_if(
        log.Entries(), [](const auto& entry) { return entry.message == "Rebuilding..."; }));
  }
  LogCapture log;
  Engine engine;
  // The module must be installed before the system can be asked for, and both need the engine
  // declared above.
  PathfindingSystem& system = [this]() -> PathfindingSystem& {
    engine.Services().Install<PathfindingModuleInstaller>();
    return engine.Services().Get<PathfindingSystem>();
  }();
};

TEST_F(Pathfinding, CountsEveryScanUntilItsEnd) {
  AddGround();
  system.Initialize();
  EXPECT_EQ(system.GridVersion(), 1);
  engine.ways.Scan();  // by somebody else
  EXPECT_EQ(system.GridVersion(), 2);
  system.Dispose();
  engine.ways.Scan();
  EXPECT_EQ(system.GridVersion(), 2);
  system.Initialize();
  // The count starts anew; the scans from before Dispose are forgotten.
  EXPECT_EQ(system.GridVersion(), 1);
}

TEST_F(Pathfinding, ManyRequestsAreServedByOneRebuild) {
  AddGround();
  system.Initialize();
  for (int i = 0; i < 10; ++i) system.ScheduleRebuild();
  EXPECT_TRUE(system.IsDirty());
  EXPECT_EQ(system.GridVersion(), 1) << "a request only marks the ground";
  system.Rebuild();
  EXPECT_FALSE(system.IsDirty());
  EXPECT_EQ(system.GridVersion(), 2);
  EXPECT_EQ(Rebuilds(), 1);
}

TEST_F(Pathfinding, WithoutGroundNothingIsScanned) {
  system.Initialize();
  system.ScheduleRebuild();
  system.Rebuild();
  // The rebuild is logged and the mark removed, but without ground no scan ends and the version
  // stays 0.
  EXPECT_EQ(system.GridVersion(), 0);
  EXPECT_FALSE(system.IsDirty());
  EXPECT_EQ(Rebuilds(), 1);
}

}  // namespace
}  // namespace ambervine::shell
