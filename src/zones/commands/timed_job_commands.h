#pragma once

#include <memory>
#include <optional>

#include "engine/base/math.h"
#include "shell/commands/command.h"
#include "zones/timed_jobs/timed_job_controller.h"

namespace ambervine::zones {

class ITimedJobsSystem;
class ZoneTimedJobsSubController;

/// Does a timed job, with a bar over the place meanwhile. A command that is destroyed or disposed
/// of takes its job and the bar with it.
class BaseTimedJobCommand : public shell::ICommand,
                            public Referable,
                            public ITimedJobEventsListener {
 public:
  ~BaseTimedJobCommand() override { ForceDispose(); }
  shell::eCommandResult Result() const override { return _result; }
  std::string ErrorMessage() const override { return {}; }
  void ForceDispose() override;
  void OnJobFinished(TimedJobController&) override { _finished = true; }

 protected:
  explicit BaseTimedJobCommand(shell::eCommandResult result) : _result(result) {}
  Routine DoJob(std::optional<Vector3> viewPosition);

  shell::eCommandResult _result;
  std::shared_ptr<TimedJobController> _job;

 private:
  bool _finished = false;
};

/// A job that takes so many seconds at speed 1.
class FixedTimedJobCommand final : public BaseTimedJobCommand {
 public:
  FixedTimedJobCommand(ITimedJobsSystem& jobs, float duration, const Vector3& jobViewPosition,
                       std::shared_ptr<ITimedJobSpeedFactorService> speedFactorService);
  /// There from the start, until it is done.
  const std::shared_ptr<TimedJobController>& Job() const { return _job; }
  Routine Execute() override { return DoJob(_jobViewPosition); }

 private:
  Vector3 _jobViewPosition;
};

/// The job of a zone, as long as its level says. The result stays undefined.
class TimedJobCommand final : public BaseTimedJobCommand {
 public:
  TimedJobCommand(Ref<ZoneTimedJobsSubController> zoneJobs, std::optional<Vector3> jobViewPosition);
  Routine Execute() override;

 private:
  Ref<ZoneTimedJobsSubController> _zoneJobs;
  std::optional<Vector3> _jobViewPosition;
};

}  // namespace ambervine::zones
