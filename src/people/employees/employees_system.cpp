/*
 * Keeps the hired staff in a table by person id and moves them between roles and zones. For a new
 * role a clone is made, the old person is fired and the clone hired, without the events of a real
 * hiring or firing, so ids held across such a call go stale. Zones are told through the zone
 * service. On loading, LoadSaveModel fills the table, and PostLoad then puts everybody in place,
 * for which the zones have to be there.
 */
#include "people/employees/employees_system.h"

#include "engine/base/log.h"
#include "engine/records/json.h"
#include "people/game/ambervine_people_system.h"
#include "shell/globals/globals_system.h"

namespace ambervine::people {

void EmployeesSystem::Initialize() {
  _employees.clear();
  _byZone.clear();
  _isInitialized = true;
}

void EmployeesSystem::Dispose() {
  _employees.clear();
  _byZone.clear();
  _isInitialized = false;
}

std::vector<EmployeeController*> EmployeesSystem::Employees() const {
  std::vector<EmployeeController*> employees;
  for (const auto& [id, employee] : _employees) employees.push_back(employee);
  return employees;
}

int EmployeesSystem::EmployeeMaxAmount() const {
  return _globals->GetInt("EMPLOYEE_COUNT_MAX_AMOUNT");
}

std::vector<EmployeeController*> EmployeesSystem::FindEmployeesAtZone(
    const std::string& zoneId) const {
  // The first question about a zone scans the staff, and its answer, even an empty one, is kept
  // until OnPlaceChanged. An empty id skips the scan, which would otherwise find everybody without
  // a zone.
  auto [found, isNew] = _byZone.try_emplace(zoneId);
  if (isNew && !zoneId.empty()) {
    found->second = FindAll([&](const EmployeeController& each) {
      return each.AssociatedZone->AssociatedZoneId() == zoneId;
    });
  }
  return found->second;
}

EmployeeController* EmployeesSystem::Find(int id) const {
  EmployeeController* const* found = _employees.Find(id);
  return found ? *found : nullptr;
}

EmployeeController* EmployeesSystem::FindHired(int id) const {
  EmployeeController* employee = Find(id);
  if (!employee) {
    Log::Error("#EMPLOYEES# could not find hired employee with id = " + std::to_string(id));
  }
  return employee;
}

// Coming and going

EmployeeController* EmployeesSystem::CreatePremiumEmployee(const std::string& premiumEmployeeId) {
  return _creatorService->CreateEmployee(
      {.employeeVisualType = "EMPLOYEE", .premiumEmployeeId = premiumEmployeeId});
}

EmployeeController* EmployeesSystem::CreateEmployee(bool isVideoEmployee) {
  return _creatorService->CreateEmployee(
      {.employeeVisualType = "EMPLOYEE", .isVideoEmployee = isVideoEmployee});
}

int EmployeesSystem::HireEmployee(EmployeeController& employee) {
  if (!employee.EmployeeModel().IsPremiumEmployee()) return Hire(employee, false);
  // A premium employee is hired as a copy. The person passed in isn't entered in the table, so
  // callers have to go on with the returned id.
  EmployeeController* copy = _creatorService->CreateEmployee(
      {.employeeVisualType = "EMPLOYEE",
       .premiumEmployeeId = employee.EmployeeModel().premiumEmployeeId,
       .baseEmployee = &employee});
  return copy ? Hire(*copy, false) : employee.Id();
}

int EmployeesSystem::Hire(EmployeeController& employee, bool isClone) {
  // A second hiring is refused before the event, so quests don't count the same person twice.
  if (employee.EmployeeModel().isHired) {
    Log::Error("#EMPLOYEES# Employee with id = " + std::to_string(employee.Id()) +
               " is already hired");
    return employee.Id();
  }
  employee.HireEmployee();
  _employees[employee.Id()] = &employee;
  OnPlaceChanged();
  if (!isClone) _eventsEmitter->OnEmployeeHired(employee);
  return employee.Id();
}

void EmployeesSystem::FireEmployee(int id, bool isClone) {
  EmployeeController* employee = FindHired(id);
  if (!employee) return;
  // The zone is freed while the employee is still in the table, so those who hear of it can look
  // his id up.
  if (employee->AssociatedZone->HasZone()) _zoneService->FreeZone(*employee);
  _employees.erase(id);
  OnPlaceChanged();
  _peopleSystem->RemovePerson(*employee);
  if (!isClone) _eventsEmitter->OnEmployeeFired(*employee);
}

EmployeeController* EmployeesSystem::CloneEmployee(EmployeeController& employee,
                                                   eAmbervinePeopleType peopleType) {
  // The clone is made before the old person goes, because it is copied from him; if that fails, he
  // stays as he was. Once he is fired below, he mustn't be used.
  EmployeeController* clone = _creatorService->CreateEmployee(
      {.employeeType = peopleType,
       .employeeVisualType = std::string(NameOf(peopleType)),
       .premiumEmployeeId = employee.EmployeeModel().premiumEmployeeId,
       .baseEmployee = &employee});
  if (!clone) return nullptr;
  FireEmployee(employee.Id(), true);
  Hire(*clone, true);
  return clone;
}

// Places to work

int EmployeesSystem::FreeZone(int employeeId) {
  EmployeeController* employee = FindHired(employeeId);
  if (!employee || !employee->AssociatedZone->HasZone()) return employeeId;
  EmployeeController* free = CloneEmployee(*employee, eAmbervinePeopleType::EMPLOYEE);
  return free ? free->Id() : employeeId;
}

void EmployeesSystem::AssociateToZone(int employeeId, const std::string& zoneId) {
  EmployeeController* employee = FindHired(employeeId);
  if (!employee) return;
  // The zone decides the role. An unknown one stops here, before the employee has lost his old
  // place.
  eAmbervinePeopleType worker = _zoneService->GetPeopleTypeForZoneId(zoneId);
  if (worker == eAmbervinePeopleType::UNKNOWN) return;
  if (employee->AssociatedZone->HasZone()) _zoneService->FreeZone(*employee);
  // Made anew even when the role stays the same, so a waiter who moves to another waiter's zone
  // gets a new id too.
  EmployeeController* clone = CloneEmployee(*employee, worker);
  if (clone) _zoneService->AssociateZone(*clone, zoneId, true);
}

void EmployeesSystem::SwapEmployees(int firstEmployeeId, int secondEmployeeId) {
  const EmployeeController* first = FindHired(firstEmployeeId);
  const EmployeeController* second = FindHired(secondEmployeeId);
  if (!first || !second) return;
  if (first == second) {
    return Log::Error("#EMPLOYEES# trying to swap an employee with itself");
  }
  // Both zones are noted before the old persons go, and the ids are replaced by what FreeZone
  // answers. Say 7 works in A and 9 in B: freed, they may become 12 and 13, then 13 goes to A and
  // 12 to B. If 9 had no zone, it keeps its id and goes to A, while 12 is left without work.
  std::string firstZone = first->AssociatedZone->AssociatedZoneId();
  std::string secondZone = second->AssociatedZone->AssociatedZoneId();
  firstEmployeeId = FreeZone(firstEmployeeId);
  secondEmployeeId = FreeZone(secondEmployeeId);
  if (!firstZone.empty()) AssociateToZone(secondEmployeeId, firstZone);
  if (!secondZone.empty()) AssociateToZone(firstEmployeeId, secondZone);
}

// Saving

Value EmployeesSystem::GenerateSaveModel() const {
  Value saved{Value::List()};
  for (const auto& [id, employee] : _employees) {
    saved.Append(ToValue(static_cast<const EmployeeSaveModel&>(*employee->Save())));
  }
  return _kept.With(std::move(saved));
}

bool EmployeesSystem::LoadEmployee(const Value& record) {
  EmployeeSaveModel saveModel;
  FillFromSaved(record, saveModel);
  // Who has a role that the game doesn't know is staff without work: he was paid for.
  if (ParsePeopleType(saveModel.peopleType) == eAmbervinePeopleType::UNKNOWN) {
    saveModel.peopleType = NameOf(eAmbervinePeopleType::EMPLOYEE);
    saveModel.associatedZoneId.clear();
  }
  auto* employee =
      dynamic_cast<EmployeeController*>(_peopleSystem->CreateControllerFromSaveModel(saveModel));
  if (!employee) return false;
  // Entered directly and not through Hire, so a loaded game doesn't count its staff as newly
  // hired.
  _employees[employee->Id()] = employee;
  OnPlaceChanged();
  employee->Load(saveModel);
  return true;
}

void EmployeesSystem::LoadSaveModel(const Value& saved) {
  _kept.Load(saved,
             [this](const std::string&, const Value& record) { return LoadEmployee(record); });
}

void EmployeesSystem::PostLoad() {
  // The list is a copy, so FreeZone can replace persons in the table during the loop.
  for (EmployeeController* employee : AssignedEmployees()) {
    const std::string zoneId = employee->AssociatedZone->AssociatedZoneId();
    if (_zoneService->GetPeopleTypeForZoneId(zoneId) == eAmbervinePeopleType::UNKNOWN) {
      FreeZone(employee->Id());  // the city has lost his place; he can be given another
      continue;
    }
    // The employee has his zone from the save already; associating him again tells the zone and
    // the listeners, and renews the quest count of his role.
    _zoneService->AssociateZone(*employee, zoneId, true);
    employee->SendEvent("LOAD");
  }
}

}  // namespace ambervine::people
