/*
 * Keeps track of one timed job at a time and stands between it and whoever asked for it. CreateJob
 * makes this object the job's listener, so events arrive here first and are then passed to the
 * listener from JobCreateInfo. OnJobFinished lets go of _currentJob, whether the job was cancelled
 * or not.
 */
#include "zones/game/zone_job.h"

#include "engine/base/log.h"
#include "engine/tweens/tweens.h"
#include "zones/timed_jobs/timed_jobs_system.h"

namespace ambervine::zones {

AmbervineZoneTimedJobSubController::Job AmbervineZoneTimedJobSubController::CreateJob(
    const JobCreateInfo& info) {
  if (Job old = _currentJob) {
    Log::Error("Current job is not null. You should cancel or finish it before starting a new one");
    // Before _listener is replaced, so whatever the old job reports from Finish still goes to its
    // own listener.
    old->Finish();
  }
  _listener = info.Listener;
  _currentJob = _jobsSystem->Create(info.Duration, {}, this, info.SpeedFactor);
  _currentJob->Type = info.Type;
  _currentJob->BindingPoint = info.BindingPoint;
  return _currentJob;
}

void AmbervineZoneTimedJobSubController::Load(const TimedJobSaveModel* saveModel,
                                              const JobCreateInfo& info) {
  if (!saveModel) return;
  Job job = CreateJob(info);
  job->Load(*saveModel);
  if (!job->IsWorking()) _jobsSystem->Remove(job->Id());  // it was finished when it was saved
}

void AmbervineZoneTimedJobSubController::Pause() {
  if (HasJob() && !IsPaused()) _currentJob->Pause();
}

void AmbervineZoneTimedJobSubController::Resume() {
  if (HasJob() && IsPaused()) _currentJob->Resume();
}

void AmbervineZoneTimedJobSubController::FinishJob() {
  // The local copy keeps the job alive until Finish returns, as OnJobFinished clears _currentJob.
  if (Job job = _currentJob; HasJob()) job->Finish();
}

void AmbervineZoneTimedJobSubController::CancelJob() {
  if (Job job = _currentJob) job->Cancel();
}

void AmbervineZoneTimedJobSubController::Dispose() {
  if (!HasJob()) return;
  // Before the cancel, because that may lead to OnJobFinished, which leaves _currentJob null.
  _currentJob->DespawnFromWorld();
  CancelJob();
}

void AmbervineZoneTimedJobSubController::CheckOwned(const TimedJobController& job) const {
  if (&job != _currentJob.get()) Log::Error("Job received should match the owned job");
}

void AmbervineZoneTimedJobSubController::OnJobStarted(TimedJobController& job) {
  CheckOwned(job);
  if (!job.View()) job.SpawnInWorld();
  if (_listener) _listener->OnJobStarted(job);
}

void AmbervineZoneTimedJobSubController::OnJobProgress(TimedJobController& job) {
  if (_listener) _listener->OnJobProgress(job);
}

void AmbervineZoneTimedJobSubController::OnJobFinished(TimedJobController& job) {
  CheckOwned(job);
  // Cleared before the listener hears of it, so that the listener can call CreateJob at once
  // without meeting the old job there.
  _currentJob = nullptr;
  bool isCanceled = job.IsCanceled();
  if (job.View()) {  // which gets time to show the end
    // The callback holds the job and not this controller, so it still works when the controller is
    // gone by then.
    _tweens->CallAfter(0.5, [finished = job.shared_from_this()] { finished->DespawnFromWorld(); });
  }
  // Last, because the listener may remove the seat, and this with it.
  if (_listener && !isCanceled) _listener->OnJobFinished(job);
}

void AmbervineZoneTimedJobSubController::OnJobPaused(TimedJobController& job) {
  if (_listener) _listener->OnJobPaused(job);
}

void AmbervineZoneTimedJobSubController::OnJobResumed(TimedJobController& job) {
  if (_listener) _listener->OnJobResumed(job);
}

void AmbervineZoneTimedJobSubController::OnJobCanceled(TimedJobController& job) {
  if (_listener) _listener->OnJobCanceled(job);
}

}  // namespace ambervine::zones
