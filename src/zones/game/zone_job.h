/*
 * Declares what is needed to start a timed job and the holder of the current one. The holder is
 * itself a listener to the job, so pausing, finishing and cancelling go down to the job and its
 * events come back up through the same object.
 */
#pragma once

#include <memory>
#include <string>

#include "engine/container/inject.h"
#include "zones/timed_jobs/timed_job_controller.h"
#include "zones/zone/zone_sub_controller.h"

namespace ambervine {
class Tweens;
}

namespace ambervine::zones {

class ITimedJobsSystem;

struct JobCreateInfo {
  Ref<ITimedJobEventsListener> Listener;
  float Duration = 0;  // seconds at speed 1
  Ref<SceneObject> BindingPoint;
  std::string Type = "default";
  std::shared_ptr<ITimedJobSpeedFactorService> SpeedFactor;  // none: 1
};

/// The one job that a zone, or a seat, does at a time.
class AmbervineZoneTimedJobSubController final : public ZoneSubController,
                                                 public ITimedJobEventsListener {
 public:
  using Job = std::shared_ptr<TimedJobController>;
  using ZoneSubController::ZoneSubController;

  const Job& CurrentJob() const { return _currentJob; }
  // A job may be held without working, so the pointer alone isn't enough; the times and Progress
  // ask this first.
  bool HasJob() const { return _currentJob && _currentJob->IsWorking(); }
  bool IsPaused() const { return _currentJob && _currentJob->IsPaused(); }
  // Real seconds.
  float TotalTime() const { return HasJob() ? _currentJob->UnscaledDuration() : 0; }
  float RemainingTime() const { return HasJob() ? _currentJob->UnscaledRemainingTime() : 0; }
  // Without a working job this is 1, as for one that is done, while the times above are 0.
  float Progress() const { return HasJob() ? _currentJob->Progress() : 1; }

  /// A job to be started, or loaded, by the caller.
  Job CreateJob(const JobCreateInfo& info);
  // With a null saveModel no job is made and the current one stays.
  void Load(const TimedJobSaveModel* saveModel, const JobCreateInfo& info);
  void Pause();
  void Resume();
  void FinishJob();
  void CancelJob();
  void Dispose();

  void OnJobStarted(TimedJobController& job) override;
  void OnJobProgress(TimedJobController& job) override;
  void OnJobFinished(TimedJobController& job) override;
  void OnJobPaused(TimedJobController& job) override;
  void OnJobResumed(TimedJobController& job) override;
  void OnJobCanceled(TimedJobController& job) override;

 private:
  void CheckOwned(const TimedJobController& job) const;

  Inject<ITimedJobsSystem> _jobsSystem;
  Inject<Tweens> _tweens;
  // From the latest CreateJob; it may be null, and it stays after the job has ended.
  Ref<ITimedJobEventsListener> _listener;
  Job _currentJob;
};

}  // namespace ambervine::zones
