/*
 * Checks the curtain that hides the screen during loading: Show lets it fall and calls back when
 * it is down, Hide raises it, and Cover does both around a routine. The tasks wrap Show and Hide
 * and may wait for their end. Calls that come while the curtain still moves, and a routine that
 * fails, must not leave it hanging.
 */
#include <algorithm>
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
  // Inactive objects count too, so a curtain that is merely switched off would still be found.
  bool HasCurtain() { return !engine.scenes.FindAll<LoadingCurtain>(Inactive::Include).empty(); }
};

TEST_F(Loading, TasksWaitForTheCurtainOnlyWhenTheyAreTold) {
  auto& show = engine.scenes.Lasting().Create("show").Add<TaskShowLoadingScreen>();
  auto& hide = engine.scenes.Lasting().Create("hide").Add<TaskHideLoadingScreen>();
  // With waitForShow off, the task is done as soon as it has asked for the curtain.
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

TEST_F(Loading, TheCurtainCoversEveryScreen) {
  for (Vector2 size :
       {Vector2(540, 960), Vector2(720, 960), Vector2(540, 1200), Vector2(1707, 960)}) {
    bool isLong = size.y > 1000;
    engine.view.SetShape(size, isLong ? 63 : 0, isLong ? 49 : 0);
    bool isDown = false;
    Service().Show([&] { isDown = true; });
    engine.Frame();
    for (Vector2 corner : {Vector2(1, 1), size - Vector2(1, 1)}) {
      EXPECT_TRUE(engine.view.ElementAt(corner)) << "no touch comes past it from the start";
    }
    ASSERT_TRUE(engine.RunUntil([&] { return isDown; }, 1)) << "it takes as long everywhere";
    auto cloths = engine.scenes.FindAll<Cloth>();
    constexpr float kRound = 45;  // their ends are, and mustn't be seen
    // Looks 45 points above the top and below the bottom, so that the straight part of some cloth
    // covers the visible edge.
    for (Vector2 corner : {Vector2(1, -kRound), Vector2(size.x - 1, -kRound),
                           Vector2(size.x / 2, size.y + kRound)}) {
      EXPECT_TRUE(std::ranges::any_of(
          cloths, [&](const auto& cloth) { return cloth->GetRect(size).Contains(corner); }))
          << size.x << " x " << size.y;
    }
    Service().Hide({});
    engine.RunFor(2);
  }
}

TEST_F(Loading, TheCurtainFallsAgainWhenItIsCalledWhileItRises) {
  int falls = 0;
  // Up is negative, so the smallest offset belongs to the cloth that has risen furthest, and 0
  // means that none is above its place.
  auto highest = [&] {
    float y = 0;
    for (const auto& cloth : engine.scenes.FindAll<Cloth>()) y = std::min(y, cloth->offset.y);
    return y;
  };
  Service().Show([&] { ++falls; });
  engine.RunFor(2);
  Service().Hide({});
  engine.RunFor(0.15);
  const float risen = highest();
  EXPECT_LT(risen, 0);
  // This call must report once the curtain is down again, not at once on the strength of the first
  // fall.
  Service().Show([&] { ++falls; });
  EXPECT_EQ(falls, 1) << "something can be seen still";
  engine.Frame();
  EXPECT_GE(highest(), risen) << "from where it is";
  ASSERT_TRUE(engine.RunUntil([&] { return falls == 2; }, 2));
  EXPECT_EQ(highest(), 0);
}

// Fails after half a second, so that the exception comes when the journey is already under way.
Routine FailLater() {
  co_await RealSeconds(0.5);
  throw std::runtime_error("There is no road");
}

TEST_F(Loading, TheCurtainRisesWhenTheJourneyFails) {
  // Cover has to log the exception and raise the curtain, or the screen would stay covered for
  // good.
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
