/*
 * Supplies a restaurant with its first staff and some rice. PrepareNewCity decides whether the
 * city needs this and hands over to Prepare, which looks for a built hall and a built converter.
 * Each gap is then checked on its own, and Fill finds somebody for a zone where the right kind of
 * worker is lacking.
 */
#include "tutorial/guide/first_day.h"

#include "people/employees/employees_system.h"
#include "people/waiters/waiter_controller.h"
#include "production/converters/converter_zone_controller.h"
#include "production/workers/converter_worker_controller.h"
#include "shell/globals/globals_system.h"
#include "world/city/city_system.h"
#include "world/world_ports.h"
#include "zones/room/hall.h"
#include "zones/zone/zones_system.h"

namespace ambervine::tutorial {

// An employee without a zone is used first; if none is free and none can be created, the zone
// stays as it was.
void FirstDay::Fill(const std::string& zoneId) {
  const auto isFree = [](const auto& employee) { return !employee.AssociatedZone->HasZone(); };
  if (const auto* free = _employees->Find<people::EmployeeController>(isFree)) {
    return _employees->AssociateToZone(free->Id(), zoneId);
  }
  people::EmployeeController* employee = _employees->CreateEmployee(false);
  if (!employee) return;
  if (const auto* trait = _traits->GetTrait("FAST")) employee->SetTraits({trait});
  _employees->AssociateToZone(_employees->HireEmployee(*employee), zoneId);
}

/// The first save in a city names it.
bool FirstDay::HasJustArrived() const {
  const std::string last = _lastCities->LastMainCityId();
  // An empty id isn't taken for an arrival. With last city A and current city B it is one, with B
  // and B it isn't.
  return !_cities->IsEvent() && !last.empty() &&
         last != _cities->CurrentLoadedCity()->staticModel.id;
}

void FirstDay::PrepareNewCity() {
  if (HasJustArrived() || _employees->EmployeeAmount() == 0) Prepare();
}

void FirstDay::Prepare() {
  const auto isBuilt = [](const auto& zone) { return zone.IsBuilt(); };
  const auto isAtWork = [](const auto& employee) { return employee.AssociatedZone->HasZone(); };
  auto* room = _zones->FindFirst<zones::ClientsHallZoneController>(isBuilt);
  auto* station = _zones->FindFirst<production::ConverterZoneController>(isBuilt);
  // With only one of the two built, neither gets staff or rice.
  if (!room || !station) return;
  if (!_employees->Find<people::WaiterController>(isAtWork)) Fill(room->Model().id);
  if (!_employees->Find<production::ConverterWorkerController>(isAtWork)) {
    Fill(station->Model().id);
  }
  auto& store = station->StorageSub->InputContainer->RawData;
  if (store.IsEmpty()) {
    store.SetAmount("RICE", _globals->GetInt("TUT_INITIAL_RICE_AMOUNT"), false);
  }
}

}  // namespace ambervine::tutorial
