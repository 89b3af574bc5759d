#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"
#include "kernel/data/record_table.h"

namespace ambervine {
class Random;
}
namespace ambervine::economy {
class SalariesService;
}
namespace ambervine::production {
class IItemInventorySystem;
}
namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::people {

class AmbervinePeopleController;
class EmployeeController;
class EmployeesRepository;
class EmployeesUIUseCases;
class EmployeeTraitsService;
class IAmbervinePeopleSystem;
class IEmployeeDraftSystem;
class IEmployeesSystem;
class IManagersSystem;
class PeopleRandomizerSkinsRepository;
struct ManagerGameStaticModel;

/// The developers' panel "Staff": hires for free, sends people to work, pays them, lends them
/// things, and fills the place with people.
class StaffShortcuts final : public DeveloperPanel {
 public:
  StaffShortcuts() : DeveloperPanel("Staff") {}

  /// The next candidate, for nothing, who begins to work there. Answers whether there was one.
  bool HireFor(const std::string& zoneId) const;
  /// To the first employee without one.
  void AddRandomSkin() const;
  void RemoveSkin() const;
  /// As many, and such, as the panel says.
  void SpawnXPeople();
  void DespawnPeople();

 private:
  void Draw() override;
  void DrawEmployee(EmployeeController& employee) const;
  /// One that goes with those that he has.
  void AddTrait(EmployeeController& employee, bool isGood) const;
  void DrawCrowd();
  /// Those that the player doesn't own yet.
  void DrawAvailableManagers() const;

  Inject<IEmployeesSystem> _employeesSystem;
  Inject<IEmployeeDraftSystem> _draft;
  Inject<EmployeesUIUseCases> _useCases;
  Inject<IAmbervinePeopleSystem> _peopleSystem;
  Inject<PeopleRandomizerSkinsRepository> _skins;
  Inject<zones::IZonesSystem> _zonesSystem;
  Inject<Random> _random;
  Inject<IManagersSystem> _managersSystem;
  Inject<kernel::GameTable<ManagerGameStaticModel>> _managers{"managers"};
  Inject<EmployeesRepository> _repository;
  Inject<EmployeeTraitsService> _traits;
  Inject<economy::SalariesService> _salaries;
  Inject<production::IItemInventorySystem> _inventory;
  std::vector<Ref<AmbervinePeopleController>> _people;
  std::string _thing = "KNIFE";
  std::string _peopleType = "EMPLOYEE";
  int _n = 8;
  int _nRows = 8;       // people in a row
  float _distance = 1;  // metres
};

}  // namespace ambervine::people
