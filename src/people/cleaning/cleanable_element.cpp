#include "people/cleaning/cleanable_element.h"

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/tweens/tweens.h"
#include "people/cleaning/dirt_view.h"
#include "people/employees/employees_system.h"
#include "zones/game/zone_attributes.h"
#include "zones/room/hall.h"
#include "zones/room/room_services.h"
#include "zones/timed_jobs/timed_job_controller.h"

namespace ambervine::people {

namespace {

using zones::RoomBonusesConstants;

/// The table's speed, and that of the waiter who cleans.
class TableCleaningTimedJobSpeedFactorService final : public zones::ITimedJobSpeedFactorService {
 public:
  TableCleaningTimedJobSpeedFactorService(std::string slotId, Ref<zones::TableZoneController> table,
                                          const IEmployeesSystem& employees)
      : _slotId(std::move(slotId)), _table(std::move(table)), _employees(employees) {}

  float GetSpeedFactor() const override {
    if (!_table) return 1;
    const zones::ZoneProgressAttributesSubController& attributes = *_table->Attributes;
    float factor =
        1 + attributes.GetAttributePlusBonus("CLEANING_SPEED") +
        attributes.GetAttributePlusBonus(RoomBonusesConstants::GLOBAL_ZONE_WORK_SPEED_BONUS) +
        attributes.GetAttributePlusBonus(RoomBonusesConstants::GLOBAL_ZONE_JOB_SPEED_BONUS);
    const EmployeeController* cleaner = _employees.Find(_table->Cleaning->GetWaiterID(_slotId));
    if (!cleaner) {
      Log::Error("#CLEANING# No employee found cleaning table " + _table->Model().id + " at seat " +
                 _slotId);
      return factor;
    }
    const EmployeeModel& model = cleaner->EmployeeModel();
    return factor + model.GetTraitValue(RoomBonusesConstants::GLOBAL_EMPLOYEE_WORK_SPEED_EFFECT) +
           model.GetTraitValue(RoomBonusesConstants::GLOBAL_EMPLOYEE_JOB_SPEED_EFFECT) +
           model.GetTraitValue("CLEANING_SPEED") +
           cleaner->GetCoworkersTraitBonus(RoomBonusesConstants::COWORKERS_SPEED_BONUS);
  }

 private:
  std::string _slotId;
  Ref<zones::TableZoneController> _table;
  const IEmployeesSystem& _employees;
};

}  // namespace

CleanableElementController::CleanableElementController(std::string id,
                                                       zones::TableZoneController& owner)
    : _id(std::move(id)), _owner(owner) {}

void CleanableElementController::Dispose() {
  CancelProcess();
  if (_view) _views->Despawn(std::exchange(_view, nullptr));
}

// Dirt

void CleanableElementController::SetDirty() {
  if (_isDirty) return;
  _isDirty = true;
  if (!_view) _view = _views->Spawn(_owner ? _owner->Cleaning->GetSlotViewType(_id) : "UNKNOWN");
  if (_view) _view->Show();
}

void CleanableElementController::TrySetDirty() {
  if (_isDirty || !_owner) return;
  const float probability = _owner->GetDirtProbability();
  if (probability > 0 && _random->Value() <= probability) SetDirty();
}

void CleanableElementController::SetClean() {
  _isDirty = false;
  if (_view) _view->Hide();
}

void CleanableElementController::SetViewTransform(const Ref<SceneObject>& place) {
  if (_view && place) _view->Object().SetWorld(place->World());
}

// Cleaning

const EmployeeController* CleanableElementController::Cleaner() const {
  const EmployeeController* cleaner =
      _owner ? _employees->Find(_owner->Cleaning->GetWaiterID(_id)) : nullptr;
  if (!cleaner) Log::Error("#CLEANING# No waiter found cleaning element " + _id);
  return cleaner;
}

bool CleanableElementController::TryTrait(const char* effectId) const {
  const EmployeeController* cleaner = Cleaner();
  return cleaner && cleaner->EmployeeModel().TryRollTraitEffectChance(effectId);
}

void CleanableElementController::StartCleaning(Ref<SceneObject> bindingPoint) {
  if (_job) {
    return Log::Error("#CLEANING# Cleanable element " + _id + " is already being cleaned");
  }
  _bindingPoint = std::move(bindingPoint);
  StartProcess();
}

void CleanableElementController::StartProcess() {
  _hasFailed = false;
  _job = _jobs->Create(
      _owner ? _owner->GetCleaningTime() : 0, {}, this,
      std::make_shared<TableCleaningTimedJobSpeedFactorService>(_id, _owner, *_employees));
  if (auto job = _job) job->Start();
}

void CleanableElementController::CancelProcess() {
  _hasFailed = false;
  auto job = std::exchange(_job, nullptr);
  if (!job) return;
  job->DespawnFromWorld();
  job->Cancel();
}

void CleanableElementController::Tick() {
  if (_hasFailed) StartProcess();
}

void CleanableElementController::FollowBindingPoint(zones::TimedJobController& job) const {
  if (job.View() && _bindingPoint) job.View()->SetPosition(_bindingPoint->Position());
}

void CleanableElementController::OnJobStarted(zones::TimedJobController& job) {
  job.SpawnInWorld();
  FollowBindingPoint(job);  // first, because the work may be done at once
  if (TryTrait(RoomBonusesConstants::INSTANT_JOB_EFFECT)) job.Finish();
}

void CleanableElementController::OnJobProgress(zones::TimedJobController& job) {
  FollowBindingPoint(job);
}

void CleanableElementController::OnJobFinished(zones::TimedJobController& job) {
  if (&job != _job.get()) return;  // it was cancelled
  _job = nullptr;
  _tweens->CallAfter(1, [done = job.shared_from_this()] { done->DespawnFromWorld(); });
  _hasFailed = TryTrait(RoomBonusesConstants::FAIL_JOB_EFFECT);
  if (!_hasFailed) SetClean();
}

}  // namespace ambervine::people
