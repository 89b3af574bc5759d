/*
 * Ties employees to zones and unties them, telling the employee, the zone and the event emitter in
 * that order. It changes neither the registry nor the role; EmployeesSystem does that around these
 * calls.
 */
#include "people/employees/employees_zone_service.h"

#include "engine/base/log.h"
#include "people/employees/employee_controller.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::people {

zones::EmployeeZoneController* EmployeesZoneService::FindZone(const std::string& zoneId) const {
  auto* zone = _zonesSystem->Find<zones::EmployeeZoneController>(zoneId);
  if (!zone) Log::Error("#EMPLOYEES# could not find any employeeZone with id = " + zoneId);
  return zone;
}

void EmployeesZoneService::AssociateZone(EmployeeController& employee, const std::string& zoneId,
                                         bool spawnInWorld) {
  // Comes first, because the emitter reads the zone's id from the employee and counts a waiter,
  // say, only if he has a zone.
  employee.AssociatedZone->AssociateZone(zoneId, spawnInWorld);
  if (auto* zone = FindZone(zoneId)) zone->OnEmployeeAssignedToZone(employee.Id());
  _eventsEmitter->OnEmployeeAssignedToZone(employee);
}

void EmployeesZoneService::FreeZone(EmployeeController& employee) {
  if (!employee.AssociatedZone->HasZone()) {
    return Log::Error("#EMPLOYEES# employee with id = " + std::to_string(employee.Id()) +
                      " is not associated to a zone");
  }
  // A copy, taken before the association is undone, since the listeners still have to be told
  // which place he left.
  std::string zoneId = employee.AssociatedZone->AssociatedZoneId();
  auto* zone = FindZone(zoneId);
  employee.AssociatedZone->FreeZone();
  if (zone) zone->OnEmployeeFreeFromZone(employee.Id());
  _eventsEmitter->OnEmployeeFreeFromZone(employee, zoneId);
  employee.DespawnFromWorld();
}

eAmbervinePeopleType EmployeesZoneService::GetPeopleTypeForZoneId(const std::string& zoneId) const {
  const auto* zone = FindZone(zoneId);
  // Unknown has two causes, a missing zone and a worker type that isn't a role. EmployeesSystem
  // treats both as no place to work.
  if (!zone) return eAmbervinePeopleType::UNKNOWN;
  const std::string& workerType = zone->AmbervineModel().StaticModel().workerType;
  eAmbervinePeopleType type = ParsePeopleType(workerType);
  if (type == eAmbervinePeopleType::UNKNOWN) {
    Log::Error("could not parse workerType = " + workerType + " to eAmbervinePeopleType");
  }
  return type;
}

}  // namespace ambervine::people
