#pragma once

#include <memory>
#include <string>

#include "people/data/people_records.h"
#include "people/game/people_type.h"

namespace ambervine::people {

class EmployeeController;
class PeopleRandomizerViewData;

// What the employees' registry needs of others.

struct EmployeeCreationData {
  eAmbervinePeopleType employeeType = eAmbervinePeopleType::EMPLOYEE;
  std::string employeeVisualType;  // whose clothes it wears: the name of a people type
  std::string premiumEmployeeId;
  const EmployeeController* baseEmployee = nullptr;  // to copy
  bool isVideoEmployee = false;
};

class IEmployeesCreatorService {
 public:
  virtual ~IEmployeesCreatorService() = default;
  /// Not hired. Null when the person couldn't be made.
  virtual EmployeeController* CreateEmployee(const EmployeeCreationData& data) = 0;
};

class IEmployeesZoneService {
 public:
  virtual ~IEmployeesZoneService() = default;
  virtual void AssociateZone(EmployeeController& employee, const std::string& zoneId,
                             bool spawnInWorld) = 0;
  virtual void FreeZone(EmployeeController& employee) = 0;
  /// Who works there; UNKNOWN for a zone without staff.
  virtual eAmbervinePeopleType GetPeopleTypeForZoneId(const std::string& zoneId) const = 0;
};

class IEmployeesEventsEmitter {
 public:
  virtual ~IEmployeesEventsEmitter() = default;
  virtual void OnEmployeeHired(EmployeeController& employee) = 0;
  virtual void OnEmployeeFired(EmployeeController& employee) = 0;
  virtual void OnEmployeeAssignedToZone(EmployeeController& employee) = 0;
  virtual void OnEmployeeFreeFromZone(EmployeeController& employee, const std::string& zoneId) = 0;
};

/// Hears of the staff, by the persons' ids: the screens do.
class IEmployeesEventsListener {
 public:
  virtual ~IEmployeesEventsListener() = default;
  virtual void OnEmployeeHired(int /*employeeId*/) {}
  virtual void OnEmployeeFired(int /*employeeId*/) {}
  virtual void OnEmployeeAssignedToZone(int /*employeeId*/, const std::string& /*zoneId*/) {}
  virtual void OnEmployeeFreeFromZone(int /*employeeId*/, const std::string& /*zoneId*/) {}
};

class IEmployeesBonusesService {
 public:
  virtual ~IEmployeesBonusesService() = default;
  virtual int GetCarryCapacityBonus(const EmployeeController& employee) const = 0;
  virtual float GetMovementSpeedBonus(const EmployeeController& employee) const = 0;
  virtual float GetPositiveTraitBonus() const = 0;
};

class IEmployeesPremiumEmployeesService {
 public:
  virtual ~IEmployeesPremiumEmployeesService() = default;
  // False when the employee's name or look is left to chance.
  virtual bool TryGetPremiumEmployeeName(const std::string& premiumId, std::string& name) const = 0;
  virtual bool TryGetPremiumEmployeeVisualData(
      const std::string& premiumId, std::shared_ptr<PeopleRandomizerViewData>& data) const = 0;
};

using EmployeeAttributeStaticModel = EmployeeAttributeGameStaticModel;

class IEmployeesRepository {
 public:
  virtual ~IEmployeesRepository() = default;
  /// Null, with an error in the log, when there is none.
  virtual const EmployeeAttributeStaticModel* Get(const std::string& id) const = 0;
};

}  // namespace ambervine::people
