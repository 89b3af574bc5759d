/*
 * Answers questions from the zones about staff and clients, looking people up by id through the
 * employees and clients systems on each call. Speed and chance come from an employee's traits, and
 * seating writes into the client's own state. An id that isn't found gives a neutral answer, or an
 * error in the log.
 */
#include "people/waiters/room_staff.h"

#include "engine/base/log.h"
#include "people/clients/client_controller.h"
#include "people/employees/employees_system.h"
#include "zones/game/table_seats.h"
#include "zones/room/hall.h"

namespace ambervine::people {

using zones::RoomBonusesConstants;

float RoomStaff::SpeedOf(int employeeId) const {
  const EmployeeController* employee = _employees->Find(employeeId);
  // An unknown id earns no bonus rather than an error.
  if (!employee) return 0;
  const EmployeeModel& model = employee->EmployeeModel();
  // The parts add up: 0.1, 0.2 and 0 from coworkers make 0.3.
  return model.GetTraitValue(RoomBonusesConstants::GLOBAL_EMPLOYEE_JOB_SPEED_EFFECT) +
         model.GetTraitValue(RoomBonusesConstants::GLOBAL_EMPLOYEE_WORK_SPEED_EFFECT) +
         employee->GetCoworkersTraitBonus(RoomBonusesConstants::COWORKERS_SPEED_BONUS);
}

bool RoomStaff::IsInstantJobTriggered(int employeeId) {
  const EmployeeController* employee = _employees->Find(employeeId);
  // The chance is rolled at each call, so asking twice may give two answers.
  return employee && employee->EmployeeModel().TryRollTraitEffectChance(
                         RoomBonusesConstants::INSTANT_JOB_EFFECT);
}

bool RoomStaff::IsFailedJobTriggered(int employeeId) {
  const EmployeeController* employee = _employees->Find(employeeId);
  return employee &&
         employee->EmployeeModel().TryRollTraitEffectChance(RoomBonusesConstants::FAIL_JOB_EFFECT);
}

void RoomStaff::AssignSeat(zones::TableZoneController& table, zones::TableSeatSlotController& seat,
                           int clientId, int /*waiterId*/) {
  ClientController* client = _clients->TryGetClient(clientId);
  if (!client) {
    return Log::Error("#CLIENTS# could not find client with id = " + std::to_string(clientId));
  }
  // WaiterSystem serves no order until both of these are set.
  client->Blackboard.Table = table;
  client->Blackboard.TableSlot = seat;
  client->Slot->LockSlot(seat);
}

}  // namespace ambervine::people
