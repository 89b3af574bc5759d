/*
 * Turns the bonuses of a zone into the numbers that its building, storage and jobs work with, and
 * creates the game's own build jobs and slots. The provider passes zone and bonus ids on to the
 * bonuses system and then rounds, truncates or offsets the result. The build sub-controller
 * divides its original duration by the provider's speed factor. The slot factory picks the
 * controller class by the type in the slot's model.
 */
#include "zones/game/ambervine_zone_build.h"

#include <cmath>
#include <limits>

#include "engine/base/random.h"
#include "people/employees/employees_system.h"
#include "shell/bonuses/bonuses_system.h"
#include "zones/game/table_seats.h"
#include "zones/zone/zone_controller.h"

namespace ambervine::zones {

float ZonesBonusProvider::GetLocalBonus(std::string_view zoneId, std::string_view bonusId) const {
  return _bonusesSystem->GetLocalBonus(zoneId, bonusId);
}
float ZonesBonusProvider::GetLocalAndGlobalBonus(std::string_view zoneId,
                                                 std::string_view bonusId) const {
  return _bonusesSystem->GetLocalAndGlobalBonus(zoneId, bonusId);
}

/// What no int can hold becomes the lowest one.
static int ToInt(float value) {
  // The upper bound is exclusive because 2147483648 is one more than the largest int. NaN fails
  // both comparisons and so counts as not fitting.
  bool fits = value >= -2147483648.0f && value < 2147483648.0f;
  return fits ? static_cast<int>(value) : std::numeric_limits<int>::min();
}

// `nearbyint` rounds halves to the even neighbour.
int ZonesBonusProvider::GetDisplaySlotBonus(const std::string& zoneId) const {
  // A bonus of 2.5 gives 2 and one of 3.5 gives 4.
  return ToInt(std::nearbyint(GetLocalAndGlobalBonus(zoneId, "DISPLAY_SLOTS_AMOUNT")));
}
int ZonesBonusProvider::GetStorageAmountBonus(const std::string& zoneId) const {
  return ToInt(std::nearbyint(GetLocalAndGlobalBonus(zoneId, "STORAGE_AMOUNT")));
}
int ZonesBonusProvider::GetSupplierAmountBonus(const std::string& zoneId) const {
  return ToInt(std::nearbyint(GetLocalAndGlobalBonus(zoneId, "SUPPLIER_AMOUNT")));
}
int ZonesBonusProvider::GetWorkersAmountBonus(const std::string& zoneId) const {
  // Without `nearbyint` the fraction is cut off: 2.9 gives 2 workers, where the amounts above
  // would give 3.
  return ToInt(GetLocalAndGlobalBonus(zoneId, "WORKERS_AMOUNT"));
}
float ZonesBonusProvider::GetTipMoneyBonus(const std::string& zoneId) const {
  return GetLocalAndGlobalBonus(zoneId, "TIPS_PRICE");
}
float ZonesBonusProvider::GetSatisfactionBonus(const std::string& zoneId) const {
  return GetLocalAndGlobalBonus(zoneId, "SATISFACTION_AMOUNT");
}
float ZonesBonusProvider::GetSupplierSpeedBonus(const std::string& zoneId) const {
  return GetLocalAndGlobalBonus(zoneId, "SUPPLIER_SPEED");
}
float ZonesBonusProvider::GetBuildSpeedBonus(const std::string& zoneId) const {
  // A bonus of 0.25 makes a factor of 1.25, which shortens a build of 100 seconds to 80.
  return 1 + GetLocalAndGlobalBonus(zoneId, "ZONE_BUILD_SPEED");
}

bool ZonesBonusProvider::IsInstantJob(const std::string& zoneId, int workerId) const {
  float chance = 0;
  for (const people::EmployeeController* employee : _employeesSystem->FindEmployeesAtZone(zoneId)) {
    // The id -1 stands for everybody at the zone. With any other id, only that employee's trait
    // counts, and one who isn't at this zone leaves the chance at 0.
    if (workerId != -1 && employee->Id() != workerId) continue;
    chance += employee->EmployeeModel().GetTraitValue("MODIFY_INSTANT_PRODUCTION");
  }
  // Chances are summed, so two employees with 0.1 each give 0.2, and a sum of 1 or more succeeds
  // on every roll. The test for 0 comes first because a roll of exactly 0 would otherwise pass.
  return chance != 0 && chance >= _random->Range(0.0f, 1.0f);
}

float AmbervineZoneBuildSubController::Bonus() const {
  return _bonusProvider->GetBuildSpeedBonus(_zone.Model().id);
}

std::shared_ptr<BuildJobController> AmbervineZoneBuildSubController::CreateBuildJob(
    float originalDuration) {
  // The job receives this object both by reference and by pointer, so this object must outlive the
  // job's use of them.
  return std::make_shared<BuildJobController>(_settings->buildSpeedFactors, originalDuration, *this,
                                              this);
}

std::unique_ptr<SlotController> AmbervineSlotControllerFactory::Create(ZoneController& ownerZone,
                                                                       SlotModel model) {
  // The model stores the type as a plain int, so the enum value is cast for the comparison.
  if (model.type == static_cast<int>(eSlotType::CLIENT_TABLE_SEAT)) {
    return _seats.Create(ownerZone, model);
  }
  return _slots.Create(ownerZone, model);
}

}  // namespace ambervine::zones
