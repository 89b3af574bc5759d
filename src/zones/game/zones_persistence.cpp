/*
 * Turns the game's zones into an object of records by zone id, and back. Loading goes in steps:
 * LoadSaveModel hands over levels and then the rest, CheckWorkstations mends the staff's places,
 * and PostLoad shows the views. Saving and loading both pass through _kept, which is told which
 * records found no zone.
 */
#include "zones/game/zones_persistence.h"

#include <algorithm>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/log.h"
#include "engine/base/table.h"
#include "engine/records/json.h"
#include "people/employees/employees_system.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {

std::vector<AmbervineZoneController*> ZonesPersistence::GetZonesSorted() const {
  auto zones = _zonesSystem->FindAll<AmbervineZoneController>();
  // This makes two groups, not an order by depth: if a shelf stands in a room and the room in a
  // hall, shelf and room both come before the hall but in whatever order they had.
  std::stable_partition(zones.begin(), zones.end(), [](const AmbervineZoneController* zone) {
    return zone->Hierarchy->ParentZone() != nullptr;
  });
  return zones;
}

Value ZonesPersistence::GenerateSaveModel() const {
  Value saved{Value::Object()};
  for (const AmbervineZoneController* zone : GetZonesSorted()) {
    if (zone->IsEmptySpot()) continue;
    // Ownership moves from the base pointer to the derived one. The cast is unchecked, so Save of
    // every game zone must return an AmbervineZoneSaveModel or a kind of it.
    std::unique_ptr<AmbervineZoneSaveModel> save(
        static_cast<AmbervineZoneSaveModel*>(zone->Save().release()));
    saved.Set(zone->Model().id, ToValue(save));
  }
  return _kept.With(std::move(saved));
}

void ZonesPersistence::LoadSaveModel(const Value& saved) {
  Table<std::string, std::unique_ptr<AmbervineZoneSaveModel>> saves;
  _kept.Load(saved, [&](const std::string& id, const Value& record) {
    if (!_zonesSystem->Find(id)) return false;
    std::unique_ptr<AmbervineZoneSaveModel> save;
    FillFromSaved(record, save);
    saves[id] = std::move(save);
    return true;
  });
  // Each call is a full pass, so all zones have their level before the first Load runs and may
  // look at one another.
  auto handOver = [&](void (ZoneController::*load)(const ZoneSaveModel&)) {
    for (AmbervineZoneController* zone : GetZonesSorted()) {
      auto* save = saves.Find(zone->Model().id);
      if (save && *save) (zone->*load)(**save);
    }
  };
  handOver(&ZoneController::LoadLevel);
  handOver(&ZoneController::Load);
}

void ZonesPersistence::PostLoad() {
  for (AmbervineZoneController* zone : GetZonesSorted()) zone->ShowViewCurrentLevel();
}

void ZonesPersistence::CheckWorkstations() const {
  Table<std::string, std::vector<people::EmployeeController*>> staff;
  for (people::EmployeeController* employee : _employeesSystem->AssignedEmployees()) {
    staff[employee->AssociatedZone->AssociatedZoneId()].push_back(employee);
  }
  for (const auto& [zoneId, employees] : staff) {
    auto* zone = _zonesSystem->Find<EmployeeZoneController>(zoneId);
    if (!zone) {
      Log::Info(zoneId + " is not an employee zone");
      continue;
    }
    auto stations = zone->Workstations();
    // Sorting by id makes the pairing independent of the order in which the stations are listed.
    // Ids compare as text, so "s10" comes before "s2".
    std::ranges::sort(stations, {}, [](const auto* station) { return station->Model().id; });
    for (std::size_t i = 0; i < employees.size(); ++i) {
      if (i >= stations.size()) {
        // With three employees and two stations the third is freed. The loop runs over the lists
        // gathered above, so freeing does not disturb it.
        employees[i]->AssociatedZone->FreeZone();
      } else if (!stations[i]->IsBuilt()) {
        // Sets the level without a build, so no events follow from here; PostLoad shows the
        // result.
        stations[i]->Model().level = 1;
      }
    }
  }
}

}  // namespace ambervine::zones
