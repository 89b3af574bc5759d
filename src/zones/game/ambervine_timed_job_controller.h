#pragma once

#include <string>

#include "engine/container/factory.h"
#include "engine/container/inject.h"
#include "engine/objects/scene_object.h"
#include "zones/timed_jobs/timed_jobs_system.h"

namespace ambervine::zones {

/// Also hears of pauses and of cancelling. A cancelled job tells that it was, and then that it has
/// finished.
class IAmbervineTimedJobEventsListener : public ITimedJobEventsListener {
 public:
  virtual void OnJobPaused(TimedJobController&) {}
  virtual void OnJobResumed(TimedJobController&) {}
  virtual void OnJobCanceled(TimedJobController&) {}
};

struct AmbervineTimedJobSaveModel : TimedJobSaveModel {
  std::string type;
};
RECORD(AmbervineTimedJobSaveModel);

/// The views of all kinds: "default", "managed", "boostKitchen" and "crops".
class ITimedJobViewsPool {
 public:
  virtual ~ITimedJobViewsPool() = default;
  /// None for a kind without views.
  virtual Ref<ITimedJobView> Spawn(const std::string& /*type*/, TimedJobController&) {
    return nullptr;
  }
  virtual void Despawn(const Ref<ITimedJobView>&) {}
};

/// The game's jobs: they pause, can be cancelled, and are seen over the place where they are done.
class AmbervineTimedJobController final : public TimedJobController {
 public:
  using TimedJobController::TimedJobController;

  std::string Type = "default";   // the kind of view
  Ref<SceneObject> BindingPoint;  // where the view stands
  bool IsPaused() const { return _isPaused; }
  bool IsCanceled() const { return _isCanceled; }
  // Real seconds, at the current speed.
  float UnscaledDuration() const { return Unscaled(Duration()); }
  float UnscaledRemainingTime() const;

  void Pause();
  void Resume();
  void Cancel();
  void Tick(float deltaTime) override;
  /// None where there are no views of this kind.
  Ref<ITimedJobView> SpawnInWorld();
  void DespawnFromWorld() override;
  AmbervineTimedJobSaveModel GenerateSaveModel() const;

 private:
  float Unscaled(float seconds) const;
  Ref<IAmbervineTimedJobEventsListener> Listener() const;

  Inject<ITimedJobViewsPool> _viewsPool;
  bool _isPaused = false;
  bool _isCanceled = false;
};

class AmbervineTimedJobControllerFactory final : public ITimedJobControllerFactory {
 public:
  TimedJob Create(TimedJobController::Description description) override;

 private:
  Factory<AmbervineTimedJobController> _jobs;
};

}  // namespace ambervine::zones
