#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "kernel/data/record_table.h"
#include "ui/staff/employee_models.h"

namespace ambervine {
class Texts;
}
namespace ambervine::economy {
class IRequirementsSystem;
class ISalariesShouldTickService;
class SalariesCalculatorService;
}  // namespace ambervine::economy
namespace ambervine::people {
class EmployeeController;
class IEmployeeDraftSystem;
class IEmployeesSystem;
}  // namespace ambervine::people
namespace ambervine::shell {
class PrettifierService;
}
namespace ambervine::zones {
class AmbervineZoneController;
struct AmbervineZoneStaticModel;
class EmployeeZoneController;
class IZonesSystem;
class WorkstationZoneController;
class ZoneController;
}  // namespace ambervine::zones

namespace ambervine::ui {

class IPremiumOffer;
class PortraitsService;
class UIHideableByFeatureService;

/// The staff and their places to work, as the screens show them.
class EmployeesUIModelService final {
 public:
  int GetMaxEmployees() const;
  /// Empty for an unknown one.
  std::string GetZoneName(const std::string& zoneId) const;
  int GetCurrentEmployees() const;
  /// How many could be hired now.
  int EmployeeDraftCount() const;
  EmployeeUIModel GetEmployeeUIModel(int employeeId) const;
  EmployeeUIModel ToModel(const people::EmployeeController* employee) const;
  HiredEmployeeUIModel GetHiredEmployeeUIModel(int employeeId) const;
  /// By the place where they work; all patches of a garden are one.
  std::vector<StaffZoneModel> GetEmployeeListUIModel() const;
  StaffFactsModel GetStaffFacts() const;
  /// Without the employee who is to be replaced.
  AssignMenuModel GetAssignMenuModel(int employeeId, const std::string& zoneId) const;
  bool ZoneHasAvailableWorkerSlots(const std::string& zoneId) const;
  /// How many places wait for somebody.
  int GetZonesWithoutEmployees() const;
  bool CanBuildPlace() const;

 private:
  /// What the staff of a zone are listed under: itself, or the garden around a patch.
  static const zones::AmbervineZoneController* CategoryOf(
      const zones::AmbervineZoneController& zone);
  /// Those that are built, in the order in which the game data name their kinds; of all patches of
  /// one type only the first.
  std::vector<const zones::EmployeeZoneController*> ListedZones(bool withCounters = false) const;
  /// The zone, or all patches around it.
  static std::vector<const zones::EmployeeZoneController*> ZonesOf(
      const zones::EmployeeZoneController& listed);
  void AddPlaces(const zones::EmployeeZoneController& zone, StaffZoneModel& category) const;
  StaffTileModel PlaceAt(const zones::WorkstationZoneController& workstation) const;
  void ShowWorker(const people::EmployeeController& employee, StaffTileModel& place) const;
  /// Whether an unbuilt workstation is shown already.
  bool IsVisible(const zones::WorkstationZoneController& workstation,
                 const zones::EmployeeZoneController& parent) const;
  std::vector<people::EmployeeController*> FreeEmployees() const;

  Inject<IPremiumOffer> _premium;
  Inject<PortraitsService> _portraits;
  Inject<Texts> _texts;
  Inject<UIHideableByFeatureService> _features;
  Inject<economy::IRequirementsSystem> _requirements;
  Inject<economy::ISalariesShouldTickService> _salariesRule;
  Inject<economy::SalariesCalculatorService> _salaries;
  Inject<kernel::GameTable<zones::AmbervineZoneStaticModel>> _zoneKinds{"zones"};
  Inject<people::IEmployeeDraftSystem> _draft;
  Inject<people::IEmployeesSystem> _employees;
  Inject<shell::PrettifierService> _numbers;
  Inject<zones::IZonesSystem> _zones;
};

}  // namespace ambervine::ui
