/*
 * Makes jobs for a zone through the jobs system and stands between them and whoever asked for
 * them. It enters itself as the listener of each job and keeps the caller's listener under the
 * job's id. Start and finish go to the zone's view first and then to that listener, while progress
 * goes to the listener alone.
 */
#include "zones/timed_jobs/zone_timed_jobs_sub_controller.h"

#include "engine/base/log.h"
#include "zones/zone/zone_controller.h"

namespace ambervine::zones {

TimedJob ZoneTimedJobsSubController::Register(float duration,
                                              Ref<ITimedJobEventsListener> listener) {
  TimedJob job = _jobsSystem->Create(duration, _effectsService->CreateEffects(_zone), this);
  // Create returns a job that isn't started, so the entry is there before the start event looks
  // for it.
  _listenersByJob[job->Id()] = std::move(listener);
  return job;
}

TimedJob ZoneTimedJobsSubController::CreateJob(Ref<ITimedJobEventsListener> listener) {
  return Register(_zone.Model().GetJobDuration(_zone.Model().level), std::move(listener));
}

TimedJob ZoneTimedJobsSubController::CreateJob(Ref<ITimedJobEventsListener> listener, int type) {
  if (!_optionalJobDurationProvider) {
    Log::Error(
        "The optionalJobDurationProvider hasn't been injected. Using the default job creator.");
    // The type is ignored here: the job lasts as long as the zone's level says.
    return CreateJob(std::move(listener));
  }
  return Register(_optionalJobDurationProvider->GetJobDuration(_zone, type), std::move(listener));
}

Ref<ITimedJobEventsListener> ZoneTimedJobsSubController::ListenerOf(
    const TimedJobController& job) const {
  auto found = _listenersByJob.find(job.Id());
  return found == _listenersByJob.end() ? nullptr : found->second;
}

void ZoneTimedJobsSubController::OnJobStarted(TimedJobController& job) {
  if (_zone.BaseView()) _zone.BaseView()->OnUseStarted();
  if (auto listener = ListenerOf(job)) listener->OnJobStarted(job);
}

void ZoneTimedJobsSubController::OnJobProgress(TimedJobController& job) {
  if (auto listener = ListenerOf(job)) listener->OnJobProgress(job);
}

void ZoneTimedJobsSubController::OnJobFinished(TimedJobController& job) {
  if (_zone.BaseView()) _zone.BaseView()->OnUseFinished();
  if (auto listener = ListenerOf(job)) listener->OnJobFinished(job);
  // Erased last, because ListenerOf still needs the entry to pass on the finish.
  _listenersByJob.erase(job.Id());
}

}  // namespace ambervine::zones
