/*
 * Gives a city without employees its first staff and stock. Prepare looks for a built hall and a
 * built station, has Hire put one employee into each, and fills the station's input with rice.
 */
#include "game/system/first_day.h"

#include "people/employees/employees_system.h"
#include "production/converters/converter_zone_controller.h"
#include "shell/globals/globals_system.h"
#include "zones/room/hall.h"
#include "zones/zone/zones_system.h"

namespace ambervine::game {

void FirstDay::Hire(const std::string& zoneId) {
  people::EmployeeController* employee = _employees->CreateEmployee(false);
  if (!employee) return;
  if (const auto* trait = _traits->GetTrait("FAST")) employee->SetTraits({trait});
  _employees->AssociateToZone(_employees->HireEmployee(*employee), zoneId);
}

// Anyone already employed ends this at once, so a staffed city gets nothing twice. Both zones are
// looked up before the first hiring.
void FirstDay::Prepare() {
  if (_employees->EmployeeAmount() > 0) return;
  const auto isBuilt = [](const auto& zone) { return zone.IsBuilt(); };
  auto* room = _zones->FindFirst<zones::ClientsHallZoneController>(isBuilt);
  auto* station = _zones->FindFirst<production::ConverterZoneController>(isBuilt);
  if (!room || !station) return;
  Hire(room->Model().id);
  Hire(station->Model().id);
  station->StorageSub->InputContainer->RawData.AddAmount(
      "RICE", _globals->GetInt("TUT_INITIAL_RICE_AMOUNT"));
}

}  // namespace ambervine::game
