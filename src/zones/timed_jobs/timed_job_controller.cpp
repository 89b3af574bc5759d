#include "zones/timed_jobs/timed_job_controller.h"

#include <algorithm>

#include "engine/records/fields.h"

namespace ambervine::zones {

RECORD_FIELDS(TimedJobSaveModel, duration, timeElapsed, speedFactor)

float TimedJobController::Progress() const {
  return Duration() > 0 ? std::clamp(_timeElapsed / Duration(), 0.0f, 1.0f) : 1;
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
  const auto& speed = _description.speedFactorService;
  _timeElapsed += (speed ? speed->GetSpeedFactor() : 1) * deltaTime;
  if (_timeElapsed >= Duration()) return Finish();
  float progress = Progress();
  for (const auto& effect : _description.effects) effect->Apply(progress);
  if (_view) _view->ShowProgress(progress);
  if (_description.listener) _description.listener->OnJobProgress(*this);
}

void TimedJobController::Finish() {
  if (_isFinished) return;
  _isWorking = false;
  _isFinished = true;
  for (const auto& effect : _description.effects) effect->Finish();
  if (_view) _view->ShowFinish();
  if (_description.listener) _description.listener->OnJobFinished(*this);
}

void TimedJobController::BindView(Ref<ITimedJobView> view) {
  _view = std::move(view);
  if (_isWorking && _view) _view->ShowStart();
}

void TimedJobController::Load(const TimedJobSaveModel& saveModel) {
  _timeElapsed = saveModel.timeElapsed;
  _speedFactor = saveModel.speedFactor;
  const Ref<ITimedJobEventsListener>& listener = _description.listener;
  if (Duration() > _timeElapsed) {
    _isWorking = true;
    if (listener) listener->OnJobStarted(*this);
    if (listener) listener->OnJobProgress(*this);
  } else if (listener) {
    listener->OnJobFinished(*this);
  }
}

}  // namespace ambervine::zones
