#pragma once

#include <memory>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/records/record.h"

namespace ambervine::zones {

class TimedJobController;

struct TimedJobSaveModel {
  float duration = 0;
  float timeElapsed = 0;
  float speedFactor = 0;
};
RECORD(TimedJobSaveModel);

/// Follows a job's progress, say by filling a glass.
class ITimedJobEffect {
 public:
  virtual ~ITimedJobEffect() = default;
  virtual void MergeEffect(ITimedJobEffect& /*other*/) {}
  virtual void Start() {}
  virtual void Apply(float /*progress*/) {}
  virtual void Finish() {}
};
using TimedJobEffects = std::vector<std::shared_ptr<ITimedJobEffect>>;

class ITimedJobEventsListener {
 public:
  virtual ~ITimedJobEventsListener() = default;
  virtual void OnJobStarted(TimedJobController&) {}
  virtual void OnJobProgress(TimedJobController&) {}
  virtual void OnJobFinished(TimedJobController&) {}
};

/// Asked at every tick.
class ITimedJobSpeedFactorService {
 public:
  virtual ~ITimedJobSpeedFactorService() = default;
  virtual float GetSpeedFactor() const { return 1; }
};

class ITimedJobView {
 public:
  virtual ~ITimedJobView() = default;
  virtual Vector3 Position() const { return {}; }
  virtual void SetPosition(const Vector3&) {}
  virtual void ShowStart() {}
  virtual void ShowProgress(float /*progress*/) {}
  virtual void ShowFinish() {}
};

/// Work that takes time: eating, cleaning, cooking. Its duration is that at speed 1.
class TimedJobController : public Referable,
                           public std::enable_shared_from_this<TimedJobController> {
 public:
  struct Description {
    int id = 0;
    float duration = 0;
    TimedJobEffects effects;
    std::shared_ptr<ITimedJobSpeedFactorService> speedFactorService;  // none: 1
    Ref<ITimedJobEventsListener> listener;
  };
  explicit TimedJobController(Description description) : _description(std::move(description)) {}

  int Id() const { return _description.id; }
  float Duration() const { return _description.duration; }
  float TimeElapsed() const { return _timeElapsed; }
  float Progress() const;  // from 0 to 1
  bool IsWorking() const { return _isWorking; }
  bool IsFinished() const { return _isFinished; }

  /// From the beginning, also after it has finished.
  void Start();
  virtual void Tick(float deltaTime);
  void Finish();
  void BindView(Ref<ITimedJobView> view);
  void UnbindView() { _view = nullptr; }
  const Ref<ITimedJobView>& View() const { return _view; }
  virtual void DespawnFromWorld() { UnbindView(); }

  TimedJobSaveModel Save() const { return {Duration(), _timeElapsed, _speedFactor}; }
  /// Goes on where the record stopped, with the duration that the job was made with.
  void Load(const TimedJobSaveModel& saveModel);

 protected:
  Description _description;
  bool _isWorking = false;
  bool _isFinished = false;

 private:
  float _timeElapsed = 0;
  float _speedFactor = 1;  // saved and loaded only
  Ref<ITimedJobView> _view;
};

}  // namespace ambervine::zones
