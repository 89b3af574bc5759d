/*
 * Holds those starts and completion tests of the early lessons that need more than one line.
 * OnStart sets the stage before a script runs, with guests, staff or money, while
 * ShouldBeCompleted looks in the game for signs that the player has already done what is taught. A
 * station, patch, room or upgrade that can't be found gives false in these tests.
 */
#include "tutorial/guide/first_tutorials.h"

#include "economy/improvements/improvements_system.h"
#include "engine/routines/routines.h"
#include "people/clients/client_controller.h"
#include "people/clients/client_view.h"
#include "people/clients/clients_system.h"
#include "people/draft/employee_draft_system.h"
#include "people/employees/employees_system.h"
#include "production/converters/converter_zone_controller.h"
#include "production/garden/patch_zone.h"
#include "tutorial/guide/first_day.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/storage/storage_container.h"

namespace ambervine::tutorial {

void TutorialWithGuests::SpawnClient(const std::string& name) const {
  people::ClientController* client = _clients->SpawnClient();
  // Without a client or its view nothing is named, and the lesson goes on.
  if (client && client->ClientView()) client->ClientView()->Object().SetName(name);
}

void NewTutorialInitial1Component::OnStart() {
  SpawnClient("TUTORIAL_CLIENT");
  _firstDay->Prepare();
}

bool NewTutorialInitial2Component::ShouldBeCompleted() const {
  for (const auto* improvement : _improvements->Improvements()) {
    if (improvement->Id() == "S01_KITCHEN_CONVERTER__NIGIRI_SELL_PRICE") {
      // One level is enough: 0 gives false, 1 gives true.
      return improvement->Level() > 0;
    }
  }
  return false;
}

void NewTutorialInitial3Component::OnStart() {
  _guests = _routines->Start(BringGuests());
}

Routine NewTutorialInitial3Component::BringGuests() const {
  SpawnClient("TUTORIAL_CLIENT_1");
  co_await Seconds(3);
  SpawnClient("TUTORIAL_CLIENT_2");
}

bool NewTutorialWarehouseComponent::ShouldStart() const {
  // The cast gives null for a zone of another kind as well, and null keeps the lesson from
  // starting.
  const auto* station =
      dynamic_cast<production::ConverterZoneController*>(Zone("S01_KITCHEN_CONVERTER__NIGIRI"));
  return IsCompleted("NEW_TUT_INITIAL_3") && IsNoMenuOpen() && station && station->IsBuilt() &&
         station->StorageSub->InputContainer->RawData.IsEmpty();
}

bool NewTutorialGarden2Component::ShouldBeCompleted() const {
  const auto* patch = Patch("S01_PATCH_01");
  return patch && patch->HasFarmerAssigned();
}

bool NewTutorialEmployeeComponent::ShouldBeCompleted() const {
  return !_employees->FindEmployeesAtZone("S01_PATCH_01").empty();
}

void NewTutorialEmployeeComponent::OnStart() {
  auto candidates = _draft->Candidates();
  // Covers the cost of the first candidate only; front() needs the check for an empty list.
  if (!candidates.empty()) TopUpMoney(_draft->GetHireCost(candidates.front()->Id()));
}

bool NewTutorialEmployeeSlotsComponent::ShouldBeCompleted() const {
  const auto* room = dynamic_cast<zones::EmployeeZoneController*>(Zone("S01_ROOM"));
  // With one place the lesson is still to be played; with two it counts as done.
  return room && room->GetCurrentMaxWorkers() > 1;
}

}  // namespace ambervine::tutorial
