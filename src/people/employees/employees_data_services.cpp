/*
 * Answers questions about staff from the game data and the bonuses system: attributes, bonuses,
 * and the names and looks of premium employees. Nothing is cached here, so each answer reflects
 * the tables and bonuses at the time of the call. Lookups that fail return null or false, and
 * unknown ids are logged.
 */
#include "people/employees/employees_data_services.h"

#include "core/text/string_extensions.h"
#include "engine/base/log.h"
#include "people/appearance/people_randomizer.h"
#include "people/employees/employee_controller.h"
#include "shell/bonuses/bonuses_system.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/zone_attributes.h"
#include "zones/zone/zones_system.h"

namespace ambervine::people {

const EmployeeAttributeStaticModel* EmployeesRepository::Get(const std::string& id) const {
  const EmployeeAttributeStaticModel* attribute = _attributes->Get(id);
  // The error is only logged; `GetValue` of the attributes subcontroller turns the null into 0.
  if (!attribute) Log::Error("#EMPLOYEES# could not find employee attribute with id = " + id);
  return attribute;
}

std::vector<const EmployeeAttributeStaticModel*> EmployeesRepository::Attributes() const {
  std::vector<const EmployeeAttributeStaticModel*> all;
  // The pointers still belong to the table, so the list must not outlive its records.
  for (const auto& [id, attribute] : *_attributes) all.push_back(attribute.get());
  return all;
}

int EmployeeBonusesService::GetCarryCapacityBonus(const EmployeeController& employee) const {
  // Without a zone even the global bonus doesn't count. `AssociatedZone` itself must exist, so the
  // employee has to be initialized.
  if (!employee.AssociatedZone->HasZone()) return 0;
  auto global = [this](const std::string& id) {
    // Cuts off the fraction of each source before adding: 1.6, 1.6 and 0.9 make 1 + 1 + 0 = 2, not
    // 4.
    return static_cast<int>(_bonuses->GetGlobalBonus(id));
  };
  int bonus = global("CARRY_CAPACITY_RAW_MATERIAL");
  const auto* zone = _zonesSystem->Find<zones::AmbervineZoneController>(
      employee.AssociatedZone->AssociatedZoneId());
  if (!zone) return bonus;
  const std::string& type = zone->Model().staticModel.zoneType;
  return bonus + static_cast<int>(zone->Attributes->GetAttributePlusBonus("CARRY_CAPACITY")) +
         global(core::StringExtensions::ToUpper(type) + "_CARRY_CAPACITY");
}

float EmployeeBonusesService::GetMovementSpeedBonus(const EmployeeController&) const {
  return _bonuses->GetGlobalBonus("MOVEMENT_SPEED");
}

float EmployeeBonusesService::GetPositiveTraitBonus() const {
  // A share on top of the value, not a factor: 0.5 makes a positive trait count 1.5 times.
  return _bonuses->GetGlobalBonus(POSITIVE_TRAIT_BONUS_ID);
}

const PremiumEmployeeGameStaticModel* EmployeesPremiumEmployeesService::Find(
    const std::string& premiumId) const {
  // An empty id means ordinary staff, so it leaves before the lookup and logs no error.
  if (premiumId.empty()) return nullptr;
  const PremiumEmployeeGameStaticModel* found = _premiumEmployees->Get(premiumId);
  if (!found) {
    Log::Error("#PREMIUM_EMPLOYEES# could not find premium employee with id = " + premiumId);
  }
  return found;
}

bool EmployeesPremiumEmployeesService::TryGetPremiumEmployeeName(const std::string& premiumId,
                                                                 std::string& name) const {
  const PremiumEmployeeGameStaticModel* premium = Find(premiumId);
  // On false `name` is untouched, so callers can pass the model's own field and fall back
  // afterwards.
  if (!premium || premium->name.empty()) return false;
  name = premium->name;
  return true;
}

bool EmployeesPremiumEmployeesService::TryGetPremiumEmployeeVisualData(
    const std::string& premiumId, std::shared_ptr<PeopleRandomizerViewData>& data) const {
  const PremiumEmployeeGameStaticModel* premium = Find(premiumId);
  // Both ids are needed to fix the looks; with one missing, `data` stays as it was and the caller
  // chooses other looks.
  if (!premium || premium->groupId.empty() || premium->bodyId.empty()) return false;
  data = _randomizer->Randomize({.peopleType = "PREMIUM",
                                 .bodyId = premium->bodyId,
                                 .groupId = premium->groupId,
                                 .complementIds = std::vector<std::string>()});
  // The randomizer may give nothing, in which case `data` has been overwritten with null.
  return data != nullptr;
}

}  // namespace ambervine::people
