#include "tutorial/guide/first_day.h"

#include "people/employees/employees_system.h"
#include "people/waiters/waiter_controller.h"
#include "production/converters/converter_zone_controller.h"
#include "production/workers/converter_worker_controller.h"
#include "shell/globals/globals_system.h"
#include "zones/room/hall.h"
#include "zones/zone/zones_system.h"

namespace ambervine::tutorial {

void FirstDay::Hire(const std::string& zoneId) {
  people::EmployeeController* employee = _employees->CreateEmployee(false);
  if (!employee) return;
  if (const auto* trait = _traits->GetTrait("FAST")) employee->SetTraits({trait});
  _employees->AssociateToZone(_employees->HireEmployee(*employee), zoneId);
}

void FirstDay::PrepareNewCity() {
  if (_employees->EmployeeAmount() == 0) Prepare();
}

void FirstDay::Prepare() {
  const auto isBuilt = [](const auto& zone) { return zone.IsBuilt(); };
  const auto isAtWork = [](const auto& employee) { return employee.AssociatedZone->HasZone(); };
  auto* room = _zones->FindFirst<zones::ClientsHallZoneController>(isBuilt);
  auto* station = _zones->FindFirst<production::ConverterZoneController>(isBuilt);
  if (!room || !station) return;
  if (!_employees->Find<people::WaiterController>(isAtWork)) Hire(room->Model().id);
  if (!_employees->Find<production::ConverterWorkerController>(isAtWork)) {
    Hire(station->Model().id);
  }
  auto& store = station->StorageSub->InputContainer->RawData;
  if (store.IsEmpty()) {
    store.SetAmount("RICE", _globals->GetInt("TUT_INITIAL_RICE_AMOUNT"), false);
  }
}

}  // namespace ambervine::tutorial
