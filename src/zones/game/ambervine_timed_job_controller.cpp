/*
 * Adds pausing, cancelling and a pooled view to the basic timed job. Pause, Resume and Cancel
 * check the job's flags first, and a refused call logs an error and changes nothing. An accepted
 * one sets its flag before it tells the listener, so the listener sees the new state. The view is
 * taken from the pool and bound to the job, and goes back to the pool on despawning.
 */
#include "zones/game/ambervine_timed_job_controller.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/records/fields.h"

namespace ambervine::zones {

DERIVED_RECORD_FIELDS(AmbervineTimedJobSaveModel, TimedJobSaveModel, type)

float AmbervineTimedJobController::Unscaled(float seconds) const {
  const auto& speed = _description.speedFactorService;
  float factor = speed ? speed->GetSpeedFactor() : 1;
  // Ten seconds of work at speed 2 take 5 real seconds. At speed 0 the division would have no
  // usable result, so the seconds come back unchanged.
  return factor == 0 ? seconds : seconds / factor;
}

float AmbervineTimedJobController::UnscaledRemainingTime() const {
  return Unscaled(std::max(0.0f, Duration() - TimeElapsed()));
}

Ref<IAmbervineTimedJobEventsListener> AmbervineTimedJobController::Listener() const {
  // A listener that implements only the base interface gives null here, and the callers then skip
  // the call.
  return dynamic_cast<IAmbervineTimedJobEventsListener*>(_description.listener.Get());
}

void AmbervineTimedJobController::Pause() {
  // The order decides which message is logged: a finished job is reported as finished, whatever
  // its other flags say.
  const char* refusal = _isFinished   ? "#TIMEDJOBS# job is already finished"
                        : !_isWorking ? "#TIMEDJOBS# job is not working"
                        : _isPaused   ? "#TIMEDJOBS# job is already paused"
                                      : nullptr;
  if (refusal) return Log::Error(refusal);
  _isPaused = true;
  if (auto listener = Listener()) listener->OnJobPaused(*this);
}

void AmbervineTimedJobController::Resume() {
  const char* refusal = _isFinished   ? "#TIMEDJOBS# job is already finished"
                        : !_isWorking ? "#TIMEDJOBS# job is not working"
                        : !_isPaused  ? "#TIMEDJOBS# job is already resumed"
                                      : nullptr;
  if (refusal) return Log::Error(refusal);
  _isPaused = false;
  if (auto listener = Listener()) listener->OnJobResumed(*this);
}

void AmbervineTimedJobController::Cancel() {
  if (!_isWorking || _isFinished) {
    return Log::Error("#TIMEDJOBS# job is either finished or not working");
  }
  auto self = shared_from_this();  // the listener may let go of it
  _isCanceled = true;
  if (auto listener = Listener()) listener->OnJobCanceled(*this);
  // The canceled flag is already set, so whoever hears of the finish can tell it from a normal one
  // by IsCanceled.
  Finish();
}

void AmbervineTimedJobController::Tick(float deltaTime) {
  // A paused job skips the base tick and only redraws its progress. Finished jobs and those not
  // working still go to the base class, even if paused.
  if (_isWorking && !_isFinished && _isPaused) {
    if (View()) View()->ShowProgress(Progress());
  } else {
    TimedJobController::Tick(deltaTime);
  }
}

Ref<ITimedJobView> AmbervineTimedJobController::SpawnInWorld() {
  // A job has one view at a time, so an earlier one is returned to the pool before another is
  // taken.
  if (View()) DespawnFromWorld();
  Ref<ITimedJobView> view = _viewsPool->Spawn(Type, *this);
  if (!view) return nullptr;
  if (BindingPoint) view->SetPosition(BindingPoint->Position());
  BindView(view);
  return view;
}

void AmbervineTimedJobController::DespawnFromWorld() {
  // The view is held here because it is still needed for the pool after it has been unbound.
  Ref<ITimedJobView> view = View();
  UnbindView();
  if (view) _viewsPool->Despawn(view);
}

AmbervineTimedJobSaveModel AmbervineTimedJobController::GenerateSaveModel() const {
  AmbervineTimedJobSaveModel saveModel;
  // Assigns only the base part of the record; the type is filled in separately.
  static_cast<TimedJobSaveModel&>(saveModel) = Save();
  saveModel.type = Type;
  return saveModel;
}

TimedJob AmbervineTimedJobControllerFactory::Create(TimedJobController::Description description) {
  return _jobs.Create(std::move(description));
}

}  // namespace ambervine::zones
