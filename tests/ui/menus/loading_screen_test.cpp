#include <stdexcept>

#include "engine/objects/scenes.h"
#include "engine/routines/routines.h"
#include "kernel/boot/task.h"
#include "ui/kit/kit_fixture.h"
#include "ui/menus/loading_curtain.h"
#include "ui/menus/loading_screen_service.h"
#include "ui/startup/loading_tasks.h"

namespace ambervine::ui {
namespace {

class Loading : public Kit {
 protected:
  Loading() {
    engine.Services().Single<LoadingScreenService>();
    engine.Services().Install(kernel::DITaskManagerInstaller{});
  }
  LoadingScreenService& Service() { return engine.Services().Get<LoadingScreenService>(); }
  bool HasCurtain() { return !engine.scenes.FindAll<LoadingCurtain>(Inactive::Include).empty(); }
};

TEST_F(Loading, TasksWaitForTheCurtainOnlyWhenTheyAreTold) {
  auto& show = engine.scenes.Lasting().Create("show").Add<TaskShowLoadingScreen>();
  auto& hide = engine.scenes.Lasting().Create("hide").Add<TaskHideLoadingScreen>();
  show.DoStart();
  EXPECT_TRUE(show.IsCompleted);
  show.IsCompleted = false;
  show.waitForShow = hide.waitForHide = true;
  show.DoStart();
  EXPECT_FALSE(show.IsCompleted);
  EXPECT_TRUE(engine.RunUntil([&] { return show.IsCompleted; }, 2));
  show.IsCompleted = false;
  show.DoStart();
  EXPECT_TRUE(show.IsCompleted) << "it covers everything already";

  hide.DoStart();
  EXPECT_FALSE(hide.IsCompleted);
  EXPECT_TRUE(engine.RunUntil([&] { return hide.IsCompleted; }, 2));
  engine.Frame();
  EXPECT_FALSE(HasCurtain());
  show.DoStart();
  engine.RunFor(0.1);
  hide.IsCompleted = false;
  hide.DoStart();
  EXPECT_TRUE(hide.IsCompleted) << "nothing was covered yet";
}

Routine FailLater() {
  co_await RealSeconds(0.5);
  throw std::runtime_error("There is no road");
}

TEST_F(Loading, TheCurtainRisesWhenTheJourneyFails) {
  engine.routines.Start(Service().Cover(FailLater()));
  EXPECT_TRUE(engine.RunUntil([&] { return HasCurtain(); }, 1));
  EXPECT_TRUE(Service().IsInUse());
  EXPECT_TRUE(engine.RunUntil([&] { return !Service().IsInUse(); }, 5));
  engine.Frame();
  EXPECT_FALSE(HasCurtain());
  expectedErrors = 1;
  EXPECT_TRUE(log.Has(LogLevel::Error, "There is no road"));
}

}  // namespace
}  // namespace ambervine::ui
