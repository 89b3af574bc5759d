#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"
#include "kernel/data/record_table.h"

namespace ambervine {
class Random;
}
namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::people {

class AmbervinePeopleController;
class EmployeeController;
class EmployeesUIUseCases;
class IAmbervinePeopleSystem;
class IEmployeeDraftSystem;
class IEmployeesSystem;
class IManagersSystem;
class PeopleRandomizerSkinsRepository;
struct ManagerGameStaticModel;

/// The developers' panel "Staff": hires for free, sends people to work, and fills the place with
/// people.
class StaffShortcuts final : public DeveloperPanel {
 public:
  StaffShortcuts() : DeveloperPanel("Staff") {}

  /// The next candidate, for nothing, who begins to work there. Answers whether there was one.
  bool HireFor(const std::string& zoneId) const;
  /// To the first employee without one.
  void AddRandomSkin() const;
  void RemoveSkin() const;
  /// In rows of eight.
  void SpawnXPeople(int count);
  void DespawnPeople();

 private:
  void Draw() override;
  void DrawEmployee(const EmployeeController& employee) const;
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
  std::vector<Ref<AmbervinePeopleController>> _people;
};

}  // namespace ambervine::people
