/*
 * Passes start, finish and ticks on to the person's current job, and answers the job's events by
 * moving its view to where the person stands.
 */
#include "people/person/people_timed_job.h"

#include <utility>

#include "engine/tweens/tweens.h"
#include "people/person/people_controller.h"
#include "zones/timed_jobs/timed_job_controller.h"

namespace ambervine::people {

void PeopleTimedJobSubController::StartJob(std::shared_ptr<zones::TimedJobController> job) {
  _currentJob = std::move(job);
  // The job may call back into OnJobFinished, which lets go of _currentJob; the local copy keeps
  // the job alive until its own method returns.
  if (auto started = _currentJob) started->Start();
}

void PeopleTimedJobSubController::FinishJob() {
  if (auto job = _currentJob) job->Finish();
}

void PeopleTimedJobSubController::Tick(float deltaTime) {
  if (auto job = _currentJob) job->Tick(deltaTime);
}

void PeopleTimedJobSubController::OnJobStarted(zones::TimedJobController& job) {
  // Places the new view at once, without waiting for the first progress.
  if (job.SpawnInWorld()) OnJobProgress(job);
}

void PeopleTimedJobSubController::OnJobProgress(zones::TimedJobController& job) {
  if (job.View() && _person.BaseView()) job.View()->SetPosition(_person.BaseView()->Position());
}

void PeopleTimedJobSubController::OnJobFinished(zones::TimedJobController& job) {
  if (!job.View()) return;
  // The bar stays for a moment.
  _tweens->CallAfter(1, [kept = job.shared_from_this()] { kept->DespawnFromWorld(); });
  // The delayed call holds its own pointer, so the job lives on until its view is despawned.
  _currentJob = nullptr;
}

}  // namespace ambervine::people
