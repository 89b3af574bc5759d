/*
 * Takes zones through their builds: started, finished when the time is up, and completed, which
 * raises the level. Time passes through the zones' own Tick, and tests compare the events gathered
 * since the last Take. The last test runs a build job by itself, without a zone.
 */
#include "engine/records/json.h"
#include "zones/zone_fixture.h"

namespace ambervine::zones {
namespace {

class Builds : public ZoneFixture {
 protected:
  void Tick(float seconds) {
    // The small margin keeps rounding from adding a step. Times that are no multiple of 0.25 are
    // rounded up: 0.3 takes two steps.
    for (float time = 0; time < seconds - 1e-4f; time += 0.25f) zones->Tick(0.25f);
  }
};

TEST_F(Builds, ALevelTakesItsTimeAndWaitsForThePlayer) {
  // Pool and view in one: Spawn hands out the widget itself, and isThere turns false once it is
  // given back.
  struct Widget final : Referable, IZoneBuildJobView, IZoneBuildJobViewsPool {
    Ref<IZoneBuildJobView> Spawn() override { return this; }
    void Despawn(const Ref<IZoneBuildJobView>&) override { isThere = false; }
    void ShowProgress(float progress) override { shown = progress, ++updates; }
    void ShowRemainingTime(float seconds) override { remaining = seconds; }
    float shown = 0, remaining = 0;
    int updates = 0;
    bool isThere = true;
  } widget;
  engine.Services().Instance<IZoneBuildJobViewsPool>(widget);
  // One duration for each level: the build from level 0 takes the 10 seconds.
  data.buildDuration = {10, 20};
  FakeZoneView view;
  ZoneController& zone = Add("A");
  zone.BindView(&view);
  zone.Build->LevelUp(false);
  EXPECT_EQ(Take(events), "started ");
  EXPECT_EQ(Take(view.shown), "level 0 building ");
  Tick(9.75f);
  EXPECT_FLOAT_EQ(zone.Build->Progress(), 0.975f);
  EXPECT_NEAR(zone.Build->RemainingTime(), 0.25f, 1e-4);
  EXPECT_FLOAT_EQ(widget.shown, 0.975f);
  EXPECT_NEAR(widget.remaining, 0.25f, 1e-4);
  // 9.75 seconds in steps of 0.25 make 39 updates.
  EXPECT_EQ(widget.updates, 39);
  zone.Build->LevelUp(false);
  EXPECT_TRUE(log.Has(LogLevel::Error, "is being built"));
  EXPECT_FLOAT_EQ(zone.Build->Progress(), 0.975f) << "the running build goes on";
  // This reaches the full 10 seconds. The build is finished and its widget given back, but the
  // level rises with CompleteBuildingProcess, and until then a new build is refused.
  Tick(0.25f);
  EXPECT_EQ(Take(events), "finished ");
  EXPECT_FALSE(widget.isThere);
  EXPECT_TRUE(zone.Model().readyToCompleteBuild);
  zone.Build->LevelUp(false);
  EXPECT_TRUE(log.Has(LogLevel::Error, "#BUILD# Zone already builded, waiting to be completed"));
  zone.Build->CompleteBuildingProcess();
  EXPECT_EQ(Take(events), "completed ");
  EXPECT_EQ(zone.Model().level, 1);
  zone.Build->CompleteBuildingProcess();
  EXPECT_TRUE(log.Has(LogLevel::Error, "#ZONES# This zone is not ready to be complete"));
}

TEST_F(Builds, AnInstantBuildCompletesAtOnce) {
  data.buildDuration = {60};
  ZoneController& zone = Add("A");
  zone.Build->LevelUp(true);
  zone.Build->FinishBuildingProcess(true);
  EXPECT_EQ(Take(events), "started finished completed ");
  // Without a duration there is no "started" event, and autoCompleteBuild goes on to "completed"
  // without a further call. The level is then 2, one from each build.
  data.buildDuration = {};
  data.autoCompleteBuild = true;
  zone.Build->LevelUp(false);
  EXPECT_EQ(Take(events), "finished completed ") << "nothing to wait for";
  EXPECT_EQ(zone.Model().level, 2);
}

TEST_F(Builds, ARunningBuildOutlivesASave) {
  data.buildDuration = {60};
  Add("A").Build->LevelUp(false);
  Tick(30);
  std::string saved = ToJson(*zones->Find("A")->Save());
  struct {
    float newDuration;
    bool isBuilding;
    float progress;
  } cases[] = {{40, true, 0.75f}, {25, false, 1}};
  // The save keeps the seconds that have passed, not a share: 30 of a new 40 give 0.75, while 30
  // exceed 25 and leave the build finished, waiting to be completed.
  for (const auto& [newDuration, isBuilding, progress] : cases) {
    zones->Dispose();
    data.buildDuration = {newDuration};
    ZoneController& zone = Add("A");
    // Drops what came before, so that the check below sees the events of loading alone.
    Take(events);
    auto save = FromJson<std::unique_ptr<ZoneSaveModel>>(saved);
    zone.LoadLevel(*save);
    zone.Load(*save);
    EXPECT_EQ(Take(events), "") << "it is nothing new";
    zones->Tick(0);
    EXPECT_EQ(zone.Build->IsBuilding(), isBuilding);
    EXPECT_FLOAT_EQ(zone.Build->Progress(), progress);
    EXPECT_EQ(zone.Model().readyToCompleteBuild, !isBuilding);
  }
}

TEST_F(Builds, ABonusAndASpeedMakeTheTimerRunFaster) {
  struct Listener final : IBuildJobListener {
    // Starts at -1, which is no level, so that a report of level 0 could be told from none.
    int speed = -1, finished = 0;
    void OnBuildJobStarted() override {}
    void OnBuildJobUpdated(float) override {}
    void OnBuildJobSpeedChanged(int level) override { speed = level; }
    void OnBuildJobFinished(bool) override { ++finished; }
  } listener;
  struct Double final : IBuildJobBonusProvider {
    float Bonus() const override { return 2; }
  } twice;
  auto job = std::make_shared<BuildJobController>(std::vector<float>{1, 2}, 10, listener, &twice);
  job->FinishJob(true);
  EXPECT_EQ(listener.finished, 0) << "it isn't working";
  job->StartJob();
  // 10 seconds / (speed 1 * bonus 2) = 5.
  EXPECT_FLOAT_EQ(job->Duration(), 5);
  // Level 7 is held to the last index, 1, where the speed is 2. The 2.5 seconds below then count
  // as 2.5 * 2 * 2 = 10, the whole job.
  job->SetSpeedLevel(7);
  EXPECT_EQ(listener.speed, 1);
  job->Tick(2.5f);
  EXPECT_EQ(listener.finished, 1);
}

}  // namespace
}  // namespace ambervine::zones
