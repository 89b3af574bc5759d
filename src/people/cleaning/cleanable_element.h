#pragma once

#include <memory>
#include <string>

#include "engine/container/inject.h"
#include "engine/objects/scene_object.h"
#include "zones/timed_jobs/timed_jobs_system.h"

namespace ambervine {
class Random;
class Tweens;
}  // namespace ambervine
namespace ambervine::zones {
class TimedJobController;
class TableZoneController;
}  // namespace ambervine::zones

namespace ambervine::people {

class CleanableElementView;
class DirtViewsPool;
class EmployeeController;
class IEmployeesSystem;

/// A seat that gets dirty, and is cleaned by the waiter whom its table has booked for it.
class CleanableElementController final : public Referable, public zones::ITimedJobEventsListener {
 public:
  CleanableElementController(std::string id, zones::TableZoneController& owner);
  /// Stops the work and takes the dirt away.
  void Dispose();

  const std::string& ID() const { return _id; }
  /// None when the table has gone.
  const Ref<zones::TableZoneController>& Owner() const { return _owner; }
  bool IsDirty() const { return _isDirty; }

  void SetDirty();
  /// By the table's probability.
  void TrySetDirty();
  void SetViewTransform(const Ref<SceneObject>& place);
  /// Takes as long as the table and the waiter say. Refused while somebody is at it.
  void StartCleaning(Ref<SceneObject> bindingPoint);
  /// The seat stays dirty.
  void CancelProcess();
  void Tick();

  void OnJobStarted(zones::TimedJobController& job) override;
  void OnJobProgress(zones::TimedJobController& job) override;
  void OnJobFinished(zones::TimedJobController& job) override;

 private:
  /// Null, with an error in the log, when nobody is booked.
  const EmployeeController* Cleaner() const;
  bool TryTrait(const char* effectId) const;
  void StartProcess();
  void SetClean();
  void FollowBindingPoint(zones::TimedJobController& job) const;

  const std::string _id;
  Ref<zones::TableZoneController> _owner;
  Ref<SceneObject> _bindingPoint;
  Ref<CleanableElementView> _view;
  std::shared_ptr<zones::TimedJobController> _job;
  bool _isDirty = false;
  bool _hasFailed = false;  // it is done again

  Inject<zones::ITimedJobsSystem> _jobs;
  Inject<IEmployeesSystem> _employees;
  Inject<DirtViewsPool> _views;
  Inject<Random> _random;
  Inject<Tweens> _tweens;
};

}  // namespace ambervine::people
