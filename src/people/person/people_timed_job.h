/*
 * Ties one timed job at a time to a person, forwarding calls to the job and hearing its events in
 * return. Starting another job replaces the pointer without finishing the old one.
 */
#pragma once

#include <memory>

#include "engine/container/inject.h"
#include "zones/timed_jobs/timed_job_controller.h"

namespace ambervine {
class Tweens;
}

namespace ambervine::people {

class PeopleController;

/// A job whose bar follows the person. It is the listener of its jobs; who starts one ticks it.
class PeopleTimedJobSubController final : public Referable, public zones::ITimedJobEventsListener {
 public:
  explicit PeopleTimedJobSubController(PeopleController& person) : _person(person) {}

  // Lets go of the job without finishing it or despawning its view.
  void Dispose() { _currentJob = nullptr; }
  void StartJob(std::shared_ptr<zones::TimedJobController> job);
  void FinishJob();
  void Tick(float deltaTime);
  const std::shared_ptr<zones::TimedJobController>& CurrentJob() const { return _currentJob; }
  // The pointer alone isn't enough, as the job held here may have finished already.
  bool IsWorkingOnJob() const { return _currentJob && !_currentJob->IsFinished(); }

  void OnJobStarted(zones::TimedJobController& job) override;
  void OnJobProgress(zones::TimedJobController& job) override;
  void OnJobFinished(zones::TimedJobController& job) override;

 private:
  PeopleController& _person;
  std::shared_ptr<zones::TimedJobController> _currentJob;
  Inject<Tweens> _tweens;
};

}  // namespace ambervine::people
