/*
 * Declares the service that turns an `EmployeeCreationData` into a ready employee, either drawn at
 * random or taken over from an existing one. Its own fields are only injected services, so nothing
 * is remembered between calls.
 */
#pragma once

#include <memory>
#include <string>

#include "engine/container/inject.h"
#include "people/appearance/people_appearance.h"
#include "people/employees/employees_services.h"

namespace ambervine {
class Random;
class Texts;
}  // namespace ambervine
namespace ambervine::shell {
class DynamicIdsSystem;
}

namespace ambervine::people {

class IAmbervinePeopleSystem;
class IEmployeeTraitsService;
class INamesService;
class IPeopleRandomizerService;

/// Makes new staff, and the same employee as another kind of person.
class EmployeesCreatorService final : public IEmployeesCreatorService {
 public:
  // Null when the type asked for doesn't yield staff. The controller is registered with the people
  // system, so callers must not delete it.
  EmployeeController* CreateEmployee(const EmployeeCreationData& data) override;

 private:
  using Looks = std::shared_ptr<PeopleRandomizerViewData>;
  // `looks` may be null; then they are randomized to resemble `base`, dressed for `visualType`.
  void Copy(const EmployeeController& base, EmployeeController& employee, Looks looks,
            const std::string& visualType);
  void Invent(EmployeeController& employee, Looks looks, const EmployeeCreationData& data);
  /// In the player's language, as a rule.
  std::string CreateRandomName(eGender gender);

  Inject<IAmbervinePeopleSystem> _peopleSystem;
  // Asked for looks and for a name; where it has none, random ones take their place.
  Inject<IEmployeesPremiumEmployeesService> _premiumEmployees;
  Inject<IPeopleRandomizerService> _randomizer;
  Inject<IEmployeeTraitsService> _traitsService;
  Inject<INamesService> _namesService;
  Inject<shell::DynamicIdsSystem> _dynamicIds;
  Inject<Random> _random;
  Inject<Texts> _texts;
};

}  // namespace ambervine::people
