/*
 * Checks what makes a RestartManager start its two task groups: time in the background, a sleeping
 * device, a sync error or a lack of input. CountedTasks replaces both groups and only counts. The
 * limits are 60 seconds away and 30 without input, and the tests step to either side of them, by
 * shifting the wall clock or by running frames.
 */
#include "kernel/boot/restart_manager.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/engine.h"
#include "kernel/boot/kernel_settings.h"
#include "kernel/boot/task_manager.h"
#include "kernel/bus/events.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_model.h"

namespace ambervine::kernel {
namespace {

struct CountedTasks final : TaskManager {
  int starts = 0;
  void StartTasks() override { ++starts; }
};

class Restarts : public testing::Test {
 protected:
  Restarts() {
    Container& services = engine.Services();
    services.Install<DIMessageBusInstaller>();
    services.Install<DITaskManagerInstaller>();
    services.Single<ServerTimeController>();
    services.Single<UserModel>();
    services.Keep(KernelSettings{.maxMinimizedDuration = 60, .maxInactivityDuration = 30});
    SceneObject& root = engine.scenes.Lasting().Create("root");
    restart = root.Add<CountedTasks>();
    inactivity = root.Add<CountedTasks>();
    manager = root.Add<RestartManager>();
    manager->restartTasks = restart;
    manager->inactivityTasks = inactivity;
  }
  // No frame runs between the two notices, so the manager can tell the length of the absence only
  // from the clock.
  void BeAway(int seconds) {
    engine.scenes.NotifyPause(true);
    engine.wallClock.Shift(std::chrono::seconds(seconds));
    engine.scenes.NotifyPause(false);
  }
  LogCapture log;
  Engine engine;
  Ref<CountedTasks> restart, inactivity;
  Ref<RestartManager> manager;
};

TEST_F(Restarts, AfterTooLongInTheBackground) {
  BeAway(59);
  EXPECT_EQ(restart->starts, 0);
  // The limit itself counts as too long: 59 seconds pass, 60 restart.
  BeAway(60);
  EXPECT_EQ(restart->starts, 1);
  manager->isMinimizedCheckDisabled = true;
  BeAway(600);
  EXPECT_EQ(restart->starts, 1);
}

// A sleeping device sends no pause notice. The gap shows only as a jump of the wall clock between
// two frames, and the first Frame supplies the time to compare with.
TEST_F(Restarts, AfterTooLongAsleep) {
  engine.Frame();
  engine.wallClock.Shift(std::chrono::seconds(59));
  engine.Frame();
  EXPECT_EQ(restart->starts, 0);
  engine.wallClock.Shift(std::chrono::seconds(60));
  engine.RunFor(1);
  EXPECT_EQ(restart->starts, 1);
  BeAway(600);  // which is told
  engine.RunFor(1);
  // The absence is seen by the pause notice and could be seen again as a gap between frames, but
  // it counts once.
  EXPECT_EQ(restart->starts, 2);
}

TEST_F(Restarts, WhenTheServersDataAreOutOfStep) {
  engine.Services().Get<IMessageBusGlobalSubscriber>().Notify(SyncErrorEvent(0));
  EXPECT_EQ(restart->starts, 1);
}

TEST_F(Restarts, InactivityRunsItsTasksOnceAndATouchPutsThemOff) {
  engine.RunFor(40);
  EXPECT_EQ(inactivity->starts, 0) << "the check is off until somebody switches it on";
  // The 40 seconds before this call don't count, or the tasks would start at once.
  manager->SetInactivityCheckDisabled(false);
  engine.RunFor(20);
  engine.input.Tap({5, 5});
  // The tap came after 20 seconds, and 29 more stay below the limit of 30 only because it began
  // the count anew. The next 2 seconds exceed it.
  engine.RunFor(29);
  EXPECT_EQ(inactivity->starts, 0);
  engine.RunFor(2);
  EXPECT_EQ(inactivity->starts, 1);
  engine.RunFor(60);
  EXPECT_EQ(inactivity->starts, 1);
}

}  // namespace
}  // namespace ambervine::kernel
