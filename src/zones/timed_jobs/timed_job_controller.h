#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/container/inject.h"
#include "engine/records/record.h"

namespace ambervine {
class SceneObject;
}

namespace ambervine::zones {

class TimedJobController;

struct TimedJobSaveModel {
  float duration = 0;
  float timeElapsed = 0;
  float speedFactor = 0;
  std::string type;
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

/// A cancelled job tells that it was, and then that it has finished.
class ITimedJobEventsListener {
 public:
  virtual ~ITimedJobEventsListener() = default;
  virtual void OnJobStarted(TimedJobController&) {}
  virtual void OnJobProgress(TimedJobController&) {}
  virtual void OnJobFinished(TimedJobController&) {}
  virtual void OnJobPaused(TimedJobController&) {}
  virtual void OnJobResumed(TimedJobController&) {}
  virtual void OnJobCanceled(TimedJobController&) {}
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

/// The views of all types: "default", "managed", "boostKitchen" and "crops".
class ITimedJobViewsPool {
 public:
  virtual ~ITimedJobViewsPool() = default;
  /// None for a type without views.
  virtual Ref<ITimedJobView> Spawn(TimedJobController&) { return nullptr; }
  virtual void Despawn(const Ref<ITimedJobView>&) {}
};

/// Work that takes time: eating, cleaning, cooking. Its duration is that at speed 1. It can be seen
/// over the place where it is done.
class TimedJobController final : public Referable,
                                 public std::enable_shared_from_this<TimedJobController> {
 public:
  struct Description {
    int id = 0;
    float duration = 0;
    TimedJobEffects effects;
    std::shared_ptr<ITimedJobSpeedFactorService> speedFactorService;  // none: 1
    Ref<ITimedJobEventsListener> listener;
  };
  explicit TimedJobController(Description description);

  std::string Type = "default";   // of its view
  Ref<SceneObject> BindingPoint;  // where the view stands

  int Id() const { return _description.id; }
  float Duration() const { return _description.duration; }
  float Progress() const;  // from 0 to 1
  /// Real seconds, at the current speed.
  float UnscaledRemainingTime() const;
  /// The same for the whole job.
  float UnscaledDuration() const { return Unscaled(Duration()); }
  bool IsWorking() const { return _isWorking; }
  bool IsPaused() const { return _isPaused; }
  bool IsFinished() const { return _isFinished; }
  bool IsCanceled() const { return _isCanceled; }

  /// From the beginning, also after it has finished.
  void Start();
  void Tick(float deltaTime);
  void Pause();
  void Resume();
  void Finish();
  void Cancel();

  const Ref<ITimedJobView>& View() const { return _view; }
  void BindView(Ref<ITimedJobView> view);
  /// None where there are no views of this type.
  Ref<ITimedJobView> SpawnInWorld();
  void DespawnFromWorld();

  TimedJobSaveModel Save() const { return {Duration(), _timeElapsed, _speedFactor, Type}; }
  /// Goes on where the record stopped, with the duration that the job was made with.
  void Load(const TimedJobSaveModel& saveModel);

 private:
  float SpeedFactor() const;
  float Unscaled(float seconds) const;

  Inject<ITimedJobViewsPool> _viewsPool;
  Description _description;
  Ref<ITimedJobView> _view;
  float _timeElapsed = 0;
  float _speedFactor = 1;  // saved and loaded only
  bool _isWorking = false;
  bool _isPaused = false;
  bool _isFinished = false;
  bool _isCanceled = false;
};

}  // namespace ambervine::zones
