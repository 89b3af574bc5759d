/*
 * Joins three services that the zones ask for to the people's systems, so that counters, tables
 * and the hall can work with plain ids and needn't know employees or clients.
 */
#pragma once

#include "engine/container/inject.h"
#include "zones/room/room_services.h"

namespace ambervine::people {

class EmployeeController;
class IClientsSystem;
class IEmployeesSystem;

/// What the desks and tables of the dining room need of the people there.
class RoomStaff final : public zones::ICounterBonusService,
                        public zones::ITablesBonusService,
                        public zones::IClientsHallPeopleService {
 public:
  float GetAttendingBonusForEmployee(int employeeId) const override { return SpeedOf(employeeId); }
  float GetOrderSpeedBonusForEmployee(int employeeId) const override { return SpeedOf(employeeId); }
  bool IsInstantJobTriggered(int employeeId) override;
  bool IsFailedJobTriggered(int employeeId) override;
  void AssignSeat(zones::TableZoneController& table, zones::TableSeatSlotController& seat,
                  int clientId, int waiterId) override;

 private:
  // Both speed bonuses come from here, so attending and ordering get the same figure; 0 when the
  // employee isn't found.
  float SpeedOf(int employeeId) const;
  Inject<IEmployeesSystem> _employees;
  Inject<IClientsSystem> _clients;
};

}  // namespace ambervine::people
