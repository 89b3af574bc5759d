/*
 * Ties a dirty seat to its table and to the waiter booked for it. The model looks the table up by
 * its id at each question, and gets the kind of dirt, its probability and the cleaning time from
 * it. The controller asks the table for the waiter, whose traits may end the job at once or make
 * it fail. A failed job leaves the seat dirty and sets `_hasFailed`, upon which the next tick
 * starts the work again.
 */
#include "people/cleaning/table_cleaning.h"

#include "engine/base/log.h"
#include "people/employees/employees_system.h"
#include "zones/game/zone_attributes.h"
#include "zones/room/hall.h"
#include "zones/room/room_services.h"
#include "zones/zone/zones_system.h"

namespace ambervine::people {

using zones::RoomBonusesConstants;

namespace {

/// The table's speed, and that of the waiter who cleans.
class TableCleaningTimedJobSpeedFactorService final : public zones::ITimedJobSpeedFactorService {
 public:
  TableCleaningTimedJobSpeedFactorService(std::string slotId, Ref<zones::TableZoneController> table,
                                          const IEmployeesSystem& employees)
      : _slotId(std::move(slotId)), _table(std::move(table)), _employees(employees) {}

  float GetSpeedFactor() const override {
    // Without a table the work goes at the plain speed.
    if (!_table) return 1;
    const zones::ZoneProgressAttributesSubController& attributes = *_table->Attributes;
    // Bonuses add up on a base of 1 and don't multiply: 0.2 and 0.1 from the table with 0.3 from
    // the waiter's traits give 1.6.
    float factor =
        1 + attributes.GetAttributePlusBonus("CLEANING_SPEED") +
        attributes.GetAttributePlusBonus(RoomBonusesConstants::GLOBAL_ZONE_WORK_SPEED_BONUS) +
        attributes.GetAttributePlusBonus(RoomBonusesConstants::GLOBAL_ZONE_JOB_SPEED_BONUS);
    const EmployeeController* cleaner = _employees.Find(_table->Cleaning->GetWaiterID(_slotId));
    if (!cleaner) {
      Log::Error("#CLEANING# No employee found cleaning table " + _table->Model().id + " at seat " +
                 _slotId);
      // The table's own bonuses still count when no waiter is found.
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

// The seat's data

Ref<zones::TableZoneController> TableCleanableElementModel::Table() const {
  auto* table = _zones->Find<zones::TableZoneController>(OwnerID);
  if (!table) {
    Log::Error("#CLEANING# Tried to create table cleanable element but table with id " + OwnerID +
               " was not found.");
  }
  return table;
}

std::string TableCleanableElementModel::ViewType() const {
  const auto table = Table();
  return table ? table->Cleaning->GetSlotViewType(ID) : "UNKNOWN";
}

float TableCleanableElementModel::DirtProbability() const {
  const auto table = Table();
  // Zero keeps `TrySetDirty` from making a seat dirty whose table is missing.
  return table ? table->GetDirtProbability() : 0;
}

float TableCleanableElementModel::CleaningTime() const {
  const auto table = Table();
  return table ? table->GetCleaningTime() : 0;
}

// Its waiter

ZoneCleanableElementController::ZoneCleanableElementController(
    std::unique_ptr<TableCleanableElementModel> model)
    : CleanableElementController(std::move(model)),
      _tableModel(static_cast<const TableCleanableElementModel&>(Model())) {}

const EmployeeController* ZoneCleanableElementController::Cleaner() const {
  const auto table = _tableModel.Table();
  const EmployeeController* cleaner =
      table ? _employees->Find(table->Cleaning->GetWaiterID(_tableModel.ID)) : nullptr;
  if (!cleaner) Log::Error("#CLEANING# No waiter found cleaning element " + _tableModel.ID);
  return cleaner;
}

bool ZoneCleanableElementController::TryTrait(const char* effectId) const {
  const EmployeeController* cleaner = Cleaner();
  return cleaner && cleaner->EmployeeModel().TryRollTraitEffectChance(effectId);
}

std::shared_ptr<zones::ITimedJobSpeedFactorService>
ZoneCleanableElementController::MakeSpeedFactor() {
  return std::make_shared<TableCleaningTimedJobSpeedFactorService>(
      _tableModel.ID, _tableModel.Table(), *_employees);
}

void ZoneCleanableElementController::TickInternal(float) {
  // `StartProcess` and not `StartCleaning`, as the binding point of the first try is still kept.
  if (_hasFailed) StartProcess();
}

void ZoneCleanableElementController::OnCleaningProcessStarted(zones::TimedJobController& process) {
  // Cleared before the roll: `Finish` may lead to `OnCleaningProcessFinished`, and what that sets
  // has to last.
  _hasFailed = false;
  if (TryTrait(RoomBonusesConstants::INSTANT_JOB_EFFECT)) process.Finish();
}

void ZoneCleanableElementController::OnCleaningProcessFinished() {
  // When the work fails, the base's part is skipped, so the seat isn't set clean and no event goes
  // out. Without a waiter the roll counts as not failed.
  _hasFailed = TryTrait(RoomBonusesConstants::FAIL_JOB_EFFECT);
  if (!_hasFailed) CleanableElementController::OnCleaningProcessFinished();
}

}  // namespace ambervine::people
