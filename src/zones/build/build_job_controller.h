#pragma once

#include <memory>
#include <vector>

#include "zones/zone/zone_model.h"

namespace ambervine::zones {

class IBuildJobListener {
 public:
  virtual ~IBuildJobListener() = default;
  virtual void OnBuildJobStarted() = 0;
  virtual void OnBuildJobUpdated(float progress) = 0;
  virtual void OnBuildJobSpeedChanged(int speedLevel) = 0;
  virtual void OnBuildJobFinished(bool buildInstantly) = 0;
};

/// Multiplies the speed of a build.
class IBuildJobBonusProvider {
 public:
  virtual ~IBuildJobBonusProvider() = default;
  virtual float Bonus() const = 0;
};

/// The timer of one build. Its duration is that at speed 1.
class BuildJobController final : public std::enable_shared_from_this<BuildJobController> {
 public:
  BuildJobController(std::vector<float> speedFactors, float duration, IBuildJobListener& listener,
                     const IBuildJobBonusProvider* bonusProvider);

  bool IsWorking() const { return _isWorking; }
  int SpeedLevel() const { return _speedLevel; }
  float SpeedFactor() const;
  float OriginalDuration() const { return _duration; }
  /// At the current speed.
  float Duration() const;
  float Progress() const;  // from 0 to 1
  float RemainingDuration() const { return Duration() * (1 - Progress()); }

  void StartJob();
  void Tick(float deltaTime);
  /// The listener usually lets go of the job here.
  void FinishJob(bool buildInstantly);
  void SetSpeedLevel(int speedLevel);
  void SpeedUp() { SetSpeedLevel(_speedLevel + 1); }
  void SpeedDown() { SetSpeedLevel(_speedLevel - 1); }

  BuildJobSaveModel Save() const { return {_duration, _timeElapsed, _speedLevel}; }
  /// Goes on where the record stopped, with the duration that the job was made with. Nobody is told
  /// before the next tick, not even when the time is over.
  void Load(const BuildJobSaveModel& saveModel);

 private:
  std::vector<float> _speedFactors;
  float _duration;
  IBuildJobListener* _listener;
  const IBuildJobBonusProvider* _bonusProvider;
  float _timeElapsed = 0;
  int _speedLevel = 0;
  bool _isWorking = false;
};

}  // namespace ambervine::zones
