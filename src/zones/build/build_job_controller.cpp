/*
 * Counts the time of one build and reports to its listener. Elapsed time is kept in seconds at
 * speed 1, so a change of speed never touches the progress made. With a duration of 60 and a
 * factor of 2, 15 real seconds count as 30: progress is 0.5, `Duration` gives 30 and 15 seconds
 * remain.
 */
#include "zones/build/build_job_controller.h"

#include <algorithm>

namespace ambervine::zones {

BuildJobController::BuildJobController(std::vector<float> speedFactors, float duration,
                                       IBuildJobListener& listener,
                                       const IBuildJobBonusProvider* bonusProvider)
    : _speedFactors(std::move(speedFactors)),
      _duration(duration),
      _listener(&listener),
      _bonusProvider(bonusProvider) {
  // At least one factor must exist: the speed level is an index into this list, and the clamps
  // below need an upper bound of 0 or more.
  if (_speedFactors.empty()) _speedFactors.push_back(1);
}

float BuildJobController::SpeedFactor() const {
  return (_bonusProvider ? _bonusProvider->Bonus() : 1) * _speedFactors[_speedLevel];
}

float BuildJobController::Duration() const {
  float factor = SpeedFactor();
  return factor > 0 ? _duration / factor : _duration;
}

float BuildJobController::Progress() const {
  return _duration > 0 ? std::clamp(_timeElapsed / _duration, 0.0f, 1.0f) : 1;
}

void BuildJobController::StartJob() {
  _timeElapsed = 0;
  _isWorking = true;
  _speedLevel = 0;
  _listener->OnBuildJobStarted();
}

void BuildJobController::Tick(float deltaTime) {
  if (!_isWorking) return;
  _timeElapsed += SpeedFactor() * deltaTime;
  if (_timeElapsed >= _duration) {
    FinishJob(false);
  } else {
    _listener->OnBuildJobUpdated(Progress());
  }
}

void BuildJobController::FinishJob(bool buildInstantly) {
  if (!_isWorking) return;
  // The listener may drop the last other reference during the call, and the lines after it still
  // write to members. This requires a job that is owned by a `shared_ptr`.
  auto self = shared_from_this();
  _listener->OnBuildJobFinished(buildInstantly);
  _speedLevel = 0;
  _listener = nullptr;
  _isWorking = false;
}

void BuildJobController::SetSpeedLevel(int speedLevel) {
  _speedLevel = std::clamp(speedLevel, 0, static_cast<int>(_speedFactors.size()) - 1);
  if (_listener) _listener->OnBuildJobSpeedChanged(_speedLevel);
}

void BuildJobController::Load(const BuildJobSaveModel& saveModel) {
  _timeElapsed = saveModel.timeElapsed;
  // The settings may hold fewer factors now than when the record was written.
  _speedLevel = std::clamp(saveModel.speedLevel, 0, static_cast<int>(_speedFactors.size()) - 1);
  _isWorking = true;
}

}  // namespace ambervine::zones
