/*
 * Declares the service that ties employees to zones on both sides and announces it.
 */
#pragma once

#include <string>

#include "engine/container/inject.h"
#include "people/employees/employees_services.h"

namespace ambervine::zones {
class EmployeeZoneController;
class IZonesSystem;
}  // namespace ambervine::zones

namespace ambervine::people {

class EmployeesZoneService final : public IEmployeesZoneService {
 public:
  void AssociateZone(EmployeeController& employee, const std::string& zoneId,
                     bool spawnInWorld) override;
  void FreeZone(EmployeeController& employee) override;
  eAmbervinePeopleType GetPeopleTypeForZoneId(const std::string& zoneId) const override;

 private:
  /// Null, with an error in the log, when there is none.
  zones::EmployeeZoneController* FindZone(const std::string& zoneId) const;
  Inject<zones::IZonesSystem> _zonesSystem;
  // Told of a change of place also when it belongs to a change of role, whose hiring and firing
  // stay silent.
  Inject<IEmployeesEventsEmitter> _eventsEmitter;
};

}  // namespace ambervine::people
