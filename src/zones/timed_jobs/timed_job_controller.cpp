/*
 * Runs one piece of work, adding time scaled by the speed factor at each Tick until the duration
 * is reached. Start, progress and finish go to the effects first, then to the view, then to the
 * listener; pausing, resuming and cancelling are told to the listener alone. Load restores the
 * elapsed time and reports to the listener without touching effects or view.
 */
#include "zones/timed_jobs/timed_job_controller.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/objects/scene_object.h"
#include "engine/records/fields.h"

namespace ambervine::zones {

RECORD_FIELDS(TimedJobSaveModel, duration, timeElapsed, speedFactor, type)

TimedJobController::TimedJobController(Description description)
    : _description(std::move(description)) {}

float TimedJobController::Progress() const {
  return Duration() > 0 ? std::clamp(_timeElapsed / Duration(), 0.0f, 1.0f) : 1;
}

float TimedJobController::SpeedFactor() const {
  return _description.speedFactorService ? _description.speedFactorService->GetSpeedFactor() : 1;
}

float TimedJobController::Unscaled(float seconds) const {
  float factor = SpeedFactor();
  // At factor 2, 30 s of work take 15 real seconds. At factor 0 the work would never end, so the
  // seconds come back unchanged instead of being divided by 0.
  return factor == 0 ? seconds : seconds / factor;
}

float TimedJobController::UnscaledRemainingTime() const {
  return Unscaled(std::max(0.0f, Duration() - _timeElapsed));
}

void TimedJobController::Start() {
  _isWorking = true;
  _isFinished = false;
  _timeElapsed = 0;
  for (const auto& effect : _description.effects) effect->Start();
  if (_view) _view->ShowStart();
  if (_description.listener) _description.listener->OnJobStarted(*this);
}

void TimedJobController::Tick(float deltaTime) {
  if (!_isWorking || _isFinished) return;
  if (_isPaused) {
    // The view still gets the unchanged progress while paused; effects and listener hear nothing.
    if (_view) _view->ShowProgress(Progress());
    return;
  }
  _timeElapsed += SpeedFactor() * deltaTime;
  // The tick that reaches the duration goes straight to Finish, so no progress of 1 is applied or
  // reported before it.
  if (_timeElapsed >= Duration()) return Finish();
  float progress = Progress();
  for (const auto& effect : _description.effects) effect->Apply(progress);
  if (_view) _view->ShowProgress(progress);
  if (_description.listener) _description.listener->OnJobProgress(*this);
}

void TimedJobController::Pause() {
  // A finished job isn't working either, so this is tested first to log the more exact reason.
  const char* refusal = _isFinished   ? "#TIMEDJOBS# job is already finished"
                        : !_isWorking ? "#TIMEDJOBS# job is not working"
                        : _isPaused   ? "#TIMEDJOBS# job is already paused"
                                      : nullptr;
  if (refusal) return Log::Error(refusal);
  _isPaused = true;
  if (_description.listener) _description.listener->OnJobPaused(*this);
}

void TimedJobController::Resume() {
  const char* refusal = _isFinished   ? "#TIMEDJOBS# job is already finished"
                        : !_isWorking ? "#TIMEDJOBS# job is not working"
                        : !_isPaused  ? "#TIMEDJOBS# job is already resumed"
                                      : nullptr;
  if (refusal) return Log::Error(refusal);
  _isPaused = false;
  if (_description.listener) _description.listener->OnJobResumed(*this);
}

void TimedJobController::Finish() {
  if (_isFinished) return;
  // The flags change before the calls below, so a callback sees a finished job, and a Finish from
  // within one returns at once.
  _isWorking = false;
  _isFinished = true;
  for (const auto& effect : _description.effects) effect->Finish();
  if (_view) _view->ShowFinish();
  if (_description.listener) _description.listener->OnJobFinished(*this);
}

void TimedJobController::Cancel() {
  if (!_isWorking || _isFinished) {
    return Log::Error("#TIMEDJOBS# job is either finished or not working");
  }
  auto self = shared_from_this();  // the listener may let go of it
  // Set before Finish, so that OnJobFinished can tell a cancelled job by IsCanceled.
  _isCanceled = true;
  if (_description.listener) _description.listener->OnJobCanceled(*this);
  Finish();
}

void TimedJobController::BindView(Ref<ITimedJobView> view) {
  _view = std::move(view);
  // A view bound midway has missed the start, so it is shown now; progress follows with the next
  // Tick.
  if (_isWorking && _view) _view->ShowStart();
}

Ref<ITimedJobView> TimedJobController::SpawnInWorld() {
  DespawnFromWorld();
  Ref<ITimedJobView> view = _viewsPool->Spawn(*this);
  if (!view) return nullptr;
  if (BindingPoint) view->SetPosition(BindingPoint->Position());
  BindView(view);
  return view;
}

void TimedJobController::DespawnFromWorld() {
  // The field is emptied before the view goes back to the pool, so a second call does nothing.
  if (Ref<ITimedJobView> view = std::exchange(_view, nullptr)) _viewsPool->Despawn(view);
}

void TimedJobController::Load(const TimedJobSaveModel& saveModel) {
  _timeElapsed = saveModel.timeElapsed;
  _speedFactor = saveModel.speedFactor;
  const Ref<ITimedJobEventsListener>& listener = _description.listener;
  // With 5 of 20 s done, the listener hears of a start and then of progress at 0.25.
  if (Duration() > _timeElapsed) {
    _isWorking = true;
    if (listener) listener->OnJobStarted(*this);
    if (listener) listener->OnJobProgress(*this);
  } else if (listener) {
    listener->OnJobFinished(*this);
  }
}

}  // namespace ambervine::zones
