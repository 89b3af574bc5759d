#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "core/game/game_service.h"
#include "engine/base/table.h"
#include "engine/container/factory.h"
#include "zones/timed_jobs/timed_job_controller.h"

namespace ambervine::zones {

using TimedJob = std::shared_ptr<TimedJobController>;

/// Runs all timed jobs. A finished one is dropped at the end of the tick.
class ITimedJobsSystem : public core::IGameService {
 public:
  virtual std::vector<TimedJob> CurrentJobs() const = 0;
  /// A job that isn't started yet. Without a speed service it runs at speed 1.
  virtual TimedJob Create(float duration, TimedJobEffects effects,
                          Ref<ITimedJobEventsListener> listener,
                          std::shared_ptr<ITimedJobSpeedFactorService> speed = nullptr) = 0;
  virtual void Remove(int id) = 0;
  virtual TimedJob Find(int id) const = 0;
  std::vector<TimedJob> Find(const std::function<bool(const TimedJobController&)>& predicate) const;
};

class TimedJobsSystem final : public ITimedJobsSystem {
 public:
  void Dispose() override { _jobs.clear(); }
  void Tick(float deltaTime) override;
  std::vector<TimedJob> CurrentJobs() const override;
  TimedJob Create(float duration, TimedJobEffects effects, Ref<ITimedJobEventsListener> listener,
                  std::shared_ptr<ITimedJobSpeedFactorService> speed) override;
  void Remove(int id) override { _jobs.erase(id); }
  using ITimedJobsSystem::Find;
  TimedJob Find(int id) const override;

 private:
  Factory<TimedJobController> _factory;
  Table<int, TimedJob> _jobs;
  int _lastGeneratedId = 0;
};

struct TimedJobsModuleInstaller {
  void InstallBindings(Container& container) const;
};

/// Jobs that can't be seen, unless the game binds views of its own.
struct TimedJobsGameDefaultInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::zones
