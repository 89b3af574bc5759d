#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "people/employees/employee_model.h"
#include "people/game/people_fsm.h"
#include "world/bubbles/alert_bubble.h"

namespace ambervine::shell {
class DynamicIdsSystem;
}
namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::people {

class EmployeeController;
class IEmployeesSystem;
class IEmployeesPremiumEmployeesService;
class IEmployeesRepository;
class IEmployeeTraitsService;

struct EmployeeSaveModel : AmbervinePeopleSaveModel {
  bool hired = false;
  std::string uniqueId;
  std::string name;
  std::string associatedZoneId;
  std::string premiumEmployeeeId;
  std::vector<std::string> traits;
  bool isVideoEmployee = false;
};
RECORD(EmployeeSaveModel);

/// The zone where an employee works.
class EmployeeAssociatedZoneSubController final {
 public:
  static constexpr const char* ASSOCIATED_TO_ZONE_EVENT = "ASSOCIATED_TO_ZONE";
  explicit EmployeeAssociatedZoneSubController(EmployeeController& employee)
      : _employee(employee) {}

  // Empty: none.
  const std::string& AssociatedZoneId() const { return _associatedZoneId; }
  const std::string& LastAssociatedZoneId() const { return _lastAssociatedZoneId; }
  bool HasZone() const { return !_associatedZoneId.empty(); }
  /// In the world its behaviour hears of it.
  void AssociateZone(const std::string& zoneId, bool spawnInWorld);
  void FreeZone();

 private:
  EmployeeController& _employee;
  Inject<IEmployeesSystem> _employees;
  std::string _associatedZoneId, _lastAssociatedZoneId;
};

/// What all employees have in common; traits and bonuses come on top.
class EmployeeAttibutesSubController final {
 public:
  static constexpr const char* MOVEMENT_SPEED_ID = "MOVEMENT_SPEED";
  static constexpr const char* MOVEMENT_SPEED_LOAD_ID = "MOVEMENT_SPEED_LOAD";
  static constexpr const char* CARRY_CAPACITY_RAW_MATERIAL_ID = "CARRY_CAPACITY_RAW_MATERIAL";
  static constexpr const char* CARRY_CAPACITY_PRODUCTS_ID = "CARRY_CAPACITY_PRODUCTS";

  /// 0 for one that the game data lack.
  float GetValue(const std::string& id) const;
  float MovementSpeed() const { return GetValue(MOVEMENT_SPEED_ID); }
  float MovementSpeedLoad() const { return GetValue(MOVEMENT_SPEED_LOAD_ID); }
  int CarryCapacityRawMaterial() const;
  int CarryCapacityProducts() const;

 private:
  Inject<IEmployeesRepository> _repository;
};

/// One of the staff. Each role derives from it.
class EmployeeController : public AmbervinePeopleController {
 public:
  using AmbervinePeopleController::AmbervinePeopleController;

  people::EmployeeModel& EmployeeModel() const {
    return static_cast<people::EmployeeModel&>(Model());
  }

  // Null before `Initialize`.
  std::unique_ptr<EmployeeAssociatedZoneSubController> AssociatedZone;
  std::unique_ptr<EmployeeAttibutesSubController> Attributes;

  /// The others of its zone, or of the one that it has just left.
  virtual std::vector<EmployeeController*> GetCoworkers() const;
  float GetCoworkersTraitBonus(std::string_view traitEffectId) const;
  void HireEmployee() { EmployeeModel().isHired = true; }
  void SetTraits(EmployeeTraits traits) { EmployeeModel().SetTraits(std::move(traits)); }
  /// How many traits of each rarity, by its name.
  std::map<std::string, int> GetTraitsData() const;

  // The bubble over its head.
  void ShowAlertView(world::eBubbleAlert alert);
  void ShowAlertViewWithCustomIcon(const std::string& itemId);
  void HideAlertView();

  virtual void OnEmployeeFreeFromZone(const std::string& /*zoneId*/) {}
  /// After a change of what makes it faster or slower.
  virtual void UpdateMovementSpeed() {}

 protected:
  void InitializeInternal() override;
  void DespawnFromWorldInternal() override;
  void DisposeInternal() override;
  std::unique_ptr<AmbervinePeopleSaveModel> GeneratePersistentModel() const override;
  std::unique_ptr<AmbervinePeopleSaveModel> SaveInternal() const override;
  void LoadInternal(const AmbervinePeopleSaveModel& saveModel) override;

 private:
  /// None without a pool, and out of the world.
  Ref<world::IAlertBubbleView> ProvideAlertView();
  void DespawnAlertView();

  Factory<EmployeeAssociatedZoneSubController> _associatedZoneFactory;
  Factory<EmployeeAttibutesSubController> _attributesFactory;
  Inject<IEmployeesSystem> _employeesSystem;
  Inject<shell::DynamicIdsSystem> _dynamicIds;
  Inject<IEmployeeTraitsService> _traitsService;
  Inject<IEmployeesPremiumEmployeesService> _premiumEmployees;
  Inject<world::IAlertBubbleViewPool> _alertPool;
  Ref<world::IAlertBubbleView> _alertView;
};

/// The base of what staff do in the states of their behaviour.
struct EmployeeGraphBaseState : PeopleFSMBaseState {
  /// Null when the person isn't staff.
  EmployeeController* Employee() const { return PersonAs<EmployeeController>(); }
};
RECORD(EmployeeGraphBaseState);

/// Puts the person at a random slot of its zone where staff appear.
struct EmployeeSpawnState final : EmployeeGraphBaseState {
  void OnEnter() override;
  void OnUpdate() override;

 private:
  Inject<zones::IZonesSystem> _zones;
};
RECORD(EmployeeSpawnState);

}  // namespace ambervine::people
