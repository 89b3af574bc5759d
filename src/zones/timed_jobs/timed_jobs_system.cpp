/*
 * Makes timed jobs under rising ids, ticks them together and drops those that have finished. The
 * table shares ownership with the callers, so a removed job lives on while somebody still holds
 * it.
 */
#include "zones/timed_jobs/timed_jobs_system.h"

namespace ambervine::zones {

std::vector<TimedJob> ITimedJobsSystem::Find(
    const std::function<bool(const TimedJobController&)>& predicate) const {
  std::vector<TimedJob> found;
  for (TimedJob& job : CurrentJobs()) {
    // CurrentJobs answers with a copy, so moving a job out of it leaves the table untouched.
    if (predicate(*job)) found.push_back(std::move(job));
  }
  return found;
}

TimedJob TimedJobsSystem::Create(float duration, TimedJobEffects effects,
                                 Ref<ITimedJobEventsListener> listener,
                                 std::shared_ptr<ITimedJobSpeedFactorService> speed) {
  int id = ++_lastGeneratedId;
  return _jobs[id] = _factory.Create(TimedJobController::Description{
             id, duration, std::move(effects), std::move(speed), std::move(listener)});
}

TimedJob TimedJobsSystem::Find(int id) const {
  const TimedJob* found = _jobs.Find(id);
  return found ? *found : nullptr;
}

std::vector<TimedJob> TimedJobsSystem::CurrentJobs() const {
  std::vector<TimedJob> jobs;
  jobs.reserve(_jobs.size());
  for (const auto& [id, job] : _jobs) jobs.push_back(job);
  return jobs;
}

/// Jobs that are made meanwhile wait for the next tick.
void TimedJobsSystem::Tick(float deltaTime) {
  // The copy keeps the loops valid and the jobs alive when a callback adds or removes some.
  const std::vector<TimedJob> jobs = CurrentJobs();
  for (const TimedJob& job : jobs) job->Tick(deltaTime);
  for (const TimedJob& job : jobs) {
    // Jobs that were cancelled or finished between two ticks are also dropped here.
    if (job->IsFinished()) Remove(job->Id());
  }
}

void TimedJobsModuleInstaller::InstallBindings(Container& container) const {
  container.Single<TimedJobsSystem, ITimedJobsSystem>();
}

void TimedJobsGameDefaultInstaller::InstallBindings(Container& container) const {
  container.Defaults<ITimedJobViewsPool>();
}

}  // namespace ambervine::zones
