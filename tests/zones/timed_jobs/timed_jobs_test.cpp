/*
 * Checks the life of timed jobs: start, progress, finish and restoring from a save. Notes records
 * the events as text, and the jobs advance by explicit ticks.
 */
#include "zones/zone_fixture.h"

namespace ambervine::zones {
namespace {

struct Notes final : Referable, ITimedJobEventsListener {
  std::string text;
  void OnJobStarted(TimedJobController&) override { text += "started "; }
  void OnJobProgress(TimedJobController& job) override {
    // The cast cuts fractions off, so progress is written as whole percent.
    text += std::to_string(static_cast<int>(job.Progress() * 100)) + " ";
  }
  void OnJobFinished(TimedJobController&) override { text += "finished "; }
};

using TimedJobs = ZoneFixture;

TEST_F(TimedJobs, RunFinishAndAreForgotten) {
  Notes notes;
  TimedJob job = jobs->Create(6, {}, &notes);
  EXPECT_EQ(job->Id(), 1);
  jobs->Tick(100);
  EXPECT_EQ(notes.text, "") << "it wasn't started";
  job->Start();
  // Ticks of 1.5 out of 6 seconds give 25, 50 and 75; the fourth reports the finish instead of
  // 100, and the extra Finish adds nothing.
  for (int i = 0; i < 4; ++i) jobs->Tick(1.5f);
  job->Finish();
  EXPECT_EQ(Take(notes.text), "started 25 50 75 finished ");
  EXPECT_TRUE(jobs->CurrentJobs().empty());
}

TEST_F(TimedJobs, GoOnAfterALoad) {
  Notes notes;
  jobs->Create(10, {}, &notes)->Load({.timeElapsed = 4});
  EXPECT_EQ(Take(notes.text), "started 40 ");
  // Having more time elapsed than the job lasts, it finishes without being started first.
  jobs->Create(10, {}, &notes)->Load({.timeElapsed = 12});
  EXPECT_EQ(Take(notes.text), "finished ");
}

TEST_F(TimedJobs, ShowTheirZoneInUse) {
  data.jobDuration = {1, 2};
  FakeZoneView view;
  Notes notes;
  ZoneController& zone = Add("A", 2);
  zone.BindView(&view);
  Take(view.shown);
  TimedJob job = zone.TimedJobs->CreateJob(&notes, 3);
  EXPECT_TRUE(log.Has(LogLevel::Error, "The optionalJobDurationProvider hasn't been injected."));
  EXPECT_EQ(job->Duration(), 2);
  job->Start();
  {
    // This listener dies before its job ends, yet the zone must still be freed for both jobs.
    Notes gone;
    zone.TimedJobs->CreateJob(&gone)->Start();
  }
  jobs->Tick(2);
  EXPECT_EQ(view.shown, "used used free free ");
  EXPECT_EQ(notes.text, "started finished ");
}

}  // namespace
}  // namespace ambervine::zones
