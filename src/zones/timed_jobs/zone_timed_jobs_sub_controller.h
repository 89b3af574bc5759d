#pragma once

#include <map>

#include "engine/container/inject.h"
#include "zones/timed_jobs/timed_jobs_system.h"
#include "zones/zone/zone_sub_controller.h"

namespace ambervine::zones {

class IZoneTimedJobEffectsService {
 public:
  virtual ~IZoneTimedJobEffectsService() = default;
  virtual TimedJobEffects CreateEffects(ZoneController&) { return {}; }
};

/// Seconds of a zone's job of a type.
class ITimedJobDurationProvider {
 public:
  virtual ~ITimedJobDurationProvider() = default;
  virtual float GetJobDuration(const ZoneController& zone, int type) const = 0;
};

/// Makes the jobs that are done in a zone, and shows the zone in use meanwhile.
class ZoneTimedJobsSubController : public ZoneSubController, public ITimedJobEventsListener {
 public:
  using ZoneSubController::ZoneSubController;

  void Dispose() { _listenersByJob.clear(); }
  /// As long as the zone's level says. The job isn't started yet.
  TimedJob CreateJob(Ref<ITimedJobEventsListener> listener);
  TimedJob CreateJob(Ref<ITimedJobEventsListener> listener, int type);

  void OnJobStarted(TimedJobController& job) override;
  void OnJobProgress(TimedJobController& job) override;
  void OnJobFinished(TimedJobController& job) override;

 private:
  TimedJob Register(float duration, Ref<ITimedJobEventsListener> listener);
  Ref<ITimedJobEventsListener> ListenerOf(const TimedJobController& job) const;

  Inject<ITimedJobsSystem> _jobsSystem;
  Inject<IZoneTimedJobEffectsService> _effectsService;
  Inject<ITimedJobDurationProvider> _optionalJobDurationProvider{Need::Optional};
  std::map<int, Ref<ITimedJobEventsListener>> _listenersByJob;
};

}  // namespace ambervine::zones
