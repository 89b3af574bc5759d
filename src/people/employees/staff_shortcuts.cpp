/*
 * Draws an ImGui panel with shortcuts for the staff: hiring for a zone, traits, skins, lent
 * things, managers, pay and crowds of extra people. Draw builds the whole panel each time it is
 * called, and a button's action runs at once, in the middle of drawing. Employees come from the
 * registry, whereas the spawned crowd is kept in _people until DespawnPeople empties it.
 */
#include "people/employees/staff_shortcuts.h"

#include <algorithm>
#include <utility>

#include <imgui.h>
#include <imgui_stdlib.h>

#include "economy/salaries/salaries_service.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "people/appearance/appearance_catalogue.h"
#include "people/data/people_records.h"
#include "people/draft/employee_draft_system.h"
#include "people/employees/employees_data_services.h"
#include "people/employees/employees_system.h"
#include "people/employees/employees_ui_use_cases.h"
#include "people/game/ambervine_people_system.h"
#include "people/managers/managers_system.h"
#include "people/traits/employee_traits_service.h"
#include "production/inventory/item_inventory_system.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::people {

bool StaffShortcuts::HireFor(const std::string& zoneId) const {
  if (_draft->Candidates().empty()) _draft->RefillAllSlots();
  auto candidates = _draft->Candidates();
  if (candidates.empty()) return false;
  int id = candidates.front()->Id();
  if (!_useCases->HireEmployeeFromDraft(id, true)) return false;
  // The 0 means nobody to swap with, so he goes straight to the zone. There he is made anew, and
  // this id is stale afterwards.
  _useCases->AssignEmployee(id, 0, zoneId);
  return true;
}

void StaffShortcuts::AddRandomSkin() const {
  auto employees = _employeesSystem->Employees();
  auto skins = _skins->Skins();
  if (employees.empty()) return Log::Answer("No hired employees");
  if (skins.empty()) return;
  // Those without a skin go first; when everybody has one, the first employee gets his replaced.
  auto plain = _employeesSystem->FindAll(
      [](const EmployeeController& each) { return !each.Visuals->HasSkin(); });
  EmployeeController* chosen = plain.empty() ? employees.front() : plain.front();
  chosen->Visuals->SetSkin(_random->Pick(skins));
}

void StaffShortcuts::RemoveSkin() const {
  auto dressed = _employeesSystem->FindAll(
      [](const EmployeeController& each) { return each.Visuals->HasSkin(); });
  if (dressed.empty()) return Log::Warning("could not find any employee with skin");
  dressed.front()->Visuals->RemoveSkin();
}

void StaffShortcuts::SpawnXPeople() {
  for (int i = 0; i < _n; ++i) {
    AmbervinePeopleController* person =
        _peopleSystem->CreateController(ParsePeopleType(_peopleType));
    // One failure ends the whole run, since the others would be of the same type.
    if (!person) return;
    // Places go on from those already spawned, so a second crowd doesn't stand on the first. The
    // limit of 1 prevents a division by zero. With 3 in a row and a distance of 2, the fifth
    // person has place 4: 4 / 3 = 1 and 4 % 3 = 1, so x = 2 and z = 2.
    const int place = static_cast<int>(_people.size()), inRow = std::max(1, _nRows);
    person->SpawnInWorld();
    person->Navigation->Teleport(_distance * Vector3(place / inRow, 0, place % inRow),
                                 Quaternion(1, 0, 0, 0));
    person->Animation->PlayAnimation("action", nullptr);
    _people.emplace_back(person);
  }
}

void StaffShortcuts::DespawnPeople() {
  // The list is emptied before anybody is removed, so the next crowd starts at place 0 again.
  for (const Ref<AmbervinePeopleController>& person : std::exchange(_people, {})) {
    if (person) _peopleSystem->RemovePerson(*person);
  }
}

void StaffShortcuts::AddTrait(EmployeeController& employee, bool isGood) const {
  // A copy to add to: SetTraits gets the old traits together with the new one, and if none can be
  // generated the employee isn't touched.
  EmployeeTraits traits = employee.EmployeeModel().Traits();
  EmployeeTraitsService::Effects effects;
  for (const auto* trait : traits) effects.insert(trait->effect);
  const auto* trait = isGood ? _traits->GeneratePositiveTrait(effects, false)
                             : _traits->GenerateNegativeTrait(effects);
  if (!trait) return;
  traits.push_back(trait);
  employee.SetTraits(std::move(traits));
}

void StaffShortcuts::DrawEmployee(EmployeeController& employee) const {
  const std::string& zone = employee.AssociatedZone->AssociatedZoneId();
  // The buttons have the same labels for every employee; his id keeps ImGui from mixing them up,
  // and PopID has to match it.
  ImGui::PushID(employee.Id());
  ImGui::Text("%s: %s", employee.EmployeeModel().name.c_str(), zone.empty() ? "-" : zone.c_str());
  if (ImGui::SmallButton("A good trait")) AddTrait(employee, true);
  ImGui::SameLine();
  if (ImGui::SmallButton("A bad trait")) AddTrait(employee, false);
  // Things are lent to the unique id, as it stays when a new role makes the person anew.
  const std::string& owner = employee.EmployeeModel().uniqueId;
  if (ImGui::SmallButton("Lend")) _inventory->TakeOne(_thing, owner);
  ImGui::SameLine();
  if (ImGui::SmallButton("Take back")) _inventory->ReturnToInventory(_thing, owner);
  ImGui::SameLine();
  // Comes last, because firing removes the person; nothing below may use the employee.
  if (ImGui::SmallButton("Fire")) _useCases->FireEmployee(employee.Id());
  ImGui::PopID();
}

void StaffShortcuts::DrawAvailableManagers() const {
  const auto hired = std::count_if(_managers->begin(), _managers->end(), [this](const auto& each) {
    return _managersSystem->HasManager(each.first);
  });
  ImGui::Text("Managers: %d", static_cast<int>(hired));
  for (const auto& [id, manager] : *_managers) {
    if (_managersSystem->HasManager(id)) continue;
    if (ImGui::Button(("Manager " + id).c_str())) _managersSystem->HireManager(id);
  }
}

void StaffShortcuts::Draw() {
  if (!_employeesSystem->IsInitialized()) return;
  ImGui::InputText("Thing to lend", &_thing);
  if (ImGui::Button("One more")) _inventory->AddItem(_thing, 1);
  ImGui::Text("%d of %d are free", _inventory->GetAvailableItemCount(_thing),
              _inventory->GetTotalItemCount(_thing));
  // Employees() gives a copy of the list, so firing somebody from his row doesn't upset the loop.
  for (EmployeeController* employee : _employeesSystem->Employees()) DrawEmployee(*employee);
  for (const auto* attribute : _repository->Attributes()) {
    ImGui::Text("%s: %g", attribute->id.c_str(), static_cast<double>(attribute->value));
  }
  if (ImGui::Button("Pay all now")) _salaries->PayAll();
  ImGui::Separator();
  auto places = _zonesSystem->FindBuiltZones<zones::EmployeeZoneController>();
  for (const auto* zone : places) {
    // The zone's id in the label also keeps these buttons apart for ImGui.
    if (ImGui::Button(("Hire for " + zone->Model().id).c_str())) HireFor(zone->Model().id);
  }
  DrawAvailableManagers();
  if (ImGui::Button("New candidates")) _draft->RefillAllSlots();
  if (ImGui::Button("Add a skin")) AddRandomSkin();
  ImGui::SameLine();
  if (ImGui::Button("Remove a skin")) RemoveSkin();
  DrawCrowd();
}

// The inputs write straight into the members that SpawnXPeople reads. They take 0 and negative
// numbers too: a count below 1 spawns nobody.
void StaffShortcuts::DrawCrowd() {
  ImGui::InputText("Type", &_peopleType);
  ImGui::InputInt("How many", &_n);
  ImGui::InputInt("In a row", &_nRows);
  ImGui::InputFloat("Metres between", &_distance);
  if (ImGui::Button("Spawn them")) SpawnXPeople();
  ImGui::SameLine();
  if (ImGui::Button("Despawn them")) DespawnPeople();
}

}  // namespace ambervine::people
