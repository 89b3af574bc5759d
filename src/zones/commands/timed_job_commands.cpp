/*
 * Runs timed jobs as commands that can be awaited. `DoJob` shows the bar, starts the job and waits
 * until the job reports its end or `ForceDispose` takes it away. One command creates its job on
 * construction, the other when it is executed, because its zone may be gone by then.
 */
#include "zones/commands/timed_job_commands.h"

#include "engine/base/log.h"
#include "zones/timed_jobs/zone_timed_jobs_sub_controller.h"

namespace ambervine::zones {

void BaseTimedJobCommand::ForceDispose() {
  // The member is emptied before the job is cancelled, so a repeated call finds nothing to do and
  // the wait in `DoJob` ends.
  auto job = std::exchange(_job, nullptr);
  if (!job) return;
  if (job->IsWorking()) job->Cancel();
  job->DespawnFromWorld();
}

Routine BaseTimedJobCommand::DoJob(std::optional<Vector3> viewPosition) {
  if (!_job) co_return;
  if (_job->Duration() == 0) {
    _job->Finish();  // else it would stay registered
  } else {
    Ref<ITimedJobView> view = _job->SpawnInWorld();
    _job->Start();
    if (view && viewPosition) view->SetPosition(*viewPosition);
    co_await Until([this] { return _finished || !_job; });
  }
  // Still set only if the job ended by itself; `ForceDispose` has already removed the bar
  // otherwise.
  if (_job) _job->DespawnFromWorld();
  _job = nullptr;
}

FixedTimedJobCommand::FixedTimedJobCommand(
    ITimedJobsSystem& jobs, float duration, const Vector3& jobViewPosition,
    std::shared_ptr<ITimedJobSpeedFactorService> speedFactorService)
    : BaseTimedJobCommand(shell::eCommandResult::Success), _jobViewPosition(jobViewPosition) {
  _job = jobs.Create(duration, {}, this, std::move(speedFactorService));
}

TimedJobCommand::TimedJobCommand(Ref<ZoneTimedJobsSubController> zoneJobs,
                                 std::optional<Vector3> jobViewPosition)
    : BaseTimedJobCommand(shell::eCommandResult::Undefined),
      _zoneJobs(std::move(zoneJobs)),
      _jobViewPosition(jobViewPosition) {}

Routine TimedJobCommand::Execute() {
  if (!_zoneJobs) {
    Log::Error("ZoneTimedJobsSubController does not exist anymore.");
    _result = shell::eCommandResult::FatalError;
    co_return;
  }
  _job = _zoneJobs->CreateJob(this);
  co_await DoJob(_jobViewPosition);
}

}  // namespace ambervine::zones
