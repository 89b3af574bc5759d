/*
 * Declares the services through which staff code reads attributes, bonuses and premium employees.
 * Each implements an interface and holds only injected tables and systems, so callers can depend
 * on the interface alone.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "kernel/data/record_table.h"
#include "people/data/people_records.h"
#include "people/employees/employees_services.h"

namespace ambervine::shell {
class IBonusesSystem;
}
namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::people {

class IPeopleRandomizerService;

class EmployeesRepository final : public IEmployeesRepository {
 public:
  // Null, with an error in the log, for an unknown id.
  const EmployeeAttributeStaticModel* Get(const std::string& id) const override;
  // Not part of the interface, so it takes the concrete class to call it.
  std::vector<const EmployeeAttributeStaticModel*> Attributes() const;

 private:
  Inject<kernel::GameTable<EmployeeAttributeStaticModel>> _attributes{"employeeAttributes"};
};

class EmployeeBonusesService final : public IEmployeesBonusesService {
 public:
  static constexpr const char* POSITIVE_TRAIT_BONUS_ID = "EMPLOYEES_POSITIVE_TRAIT_BONUS";
  /// Each of its sources counts in whole units.
  int GetCarryCapacityBonus(const EmployeeController& employee) const override;
  // The same for everybody: the employee passed in makes no difference.
  float GetMovementSpeedBonus(const EmployeeController& employee) const override;
  // Added to 1 before it multiplies a trait's value, so 0 changes nothing.
  float GetPositiveTraitBonus() const override;

 private:
  Inject<shell::IBonusesSystem> _bonuses;
  Inject<zones::IZonesSystem> _zonesSystem;
};

class EmployeesPremiumEmployeesService final : public IEmployeesPremiumEmployeesService {
 public:
  // False for ordinary staff, an unknown id or an empty name; `name` then keeps its value.
  bool TryGetPremiumEmployeeName(const std::string& premiumId, std::string& name) const override;
  // False also when the record lacks a group or a body, or no looks could be made.
  bool TryGetPremiumEmployeeVisualData(
      const std::string& premiumId, std::shared_ptr<PeopleRandomizerViewData>& data) const override;

 private:
  /// Null for ordinary staff and, with an error in the log, when the game data lack the id.
  const PremiumEmployeeGameStaticModel* Find(const std::string& premiumId) const;
  Inject<kernel::GameTable<PremiumEmployeeGameStaticModel>> _premiumEmployees{"premiumEmployees"};
  Inject<IPeopleRandomizerService> _randomizer;
};

}  // namespace ambervine::people
