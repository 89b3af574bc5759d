/*
 * Carries out the player's choices about the staff by calling the registry, the draft, the money
 * and the people system in the order they need. A candidate is a person already made, so hiring
 * moves him from the draft to the registry, while declining removes him altogether.
 */
#include "people/employees/employees_ui_use_cases.h"

#include "core/formatting/number_formatting.h"
#include "economy/currencies/currency_service.h"
#include "engine/base/log.h"
#include "people/draft/employee_draft_system.h"
#include "people/employees/employees_system.h"
#include "people/game/ambervine_people_system.h"

namespace ambervine::people {

void EmployeesUIUseCases::FireEmployee(int employeeId) const {
  if (_employeesSystem->Find(employeeId)) return _employeesSystem->FireEmployee(employeeId);
  Log::Error("#EMPLOYEES UI USE CASES# Employee with id " + std::to_string(employeeId) +
             " not found.");
}

void EmployeesUIUseCases::AssignEmployee(int employeeId, int employeeInZoneId,
                                         const std::string& zoneId) const {
  // With 0 the employee simply goes to zoneId. With somebody's id, zoneId isn't used: the swap
  // takes both places from the two employees.
  if (employeeInZoneId < 1) {
    _employeesSystem->AssociateToZone(employeeId, zoneId);
  } else {
    _employeesSystem->SwapEmployees(employeeId, employeeInZoneId);
  }
}

bool EmployeesUIUseCases::HireEmployeeFromDraft(int candidateId, bool free) const {
  EmployeeController* candidate = _draft->Find(candidateId);
  if (!candidate) {
    Log::Error("#EMPLOYEES UI USE CASES# Couldn't find candidate with id " +
               std::to_string(candidateId));
    return false;
  }
  double cost = free ? 0 : _draft->GetHireCost(candidateId);
  economy::CurrencyController& money = _currencies->MoneyController();
  if (!money.CanAffordPrice(cost)) {
    using core::DoubleExtensions;
    Log::Error("could not afford hire cost (has " + DoubleExtensions::ToText(money.GetAmount()) +
               ", requires " + DoubleExtensions::ToText(cost));
    return false;
  }
  // The checks that can refuse come before this line, so a refused try costs nothing and leaves
  // the candidate in the draft.
  money.SpendAmount(cost);
  _draft->RemoveCandidate(candidateId);
  _employeesSystem->HireEmployee(*candidate);
  return true;
}

void EmployeesUIUseCases::DeclineEmployeeFromDraft(int candidateId) const {
  // Looked up before he leaves the draft, since the person himself still has to be removed
  // afterwards.
  EmployeeController* candidate = _draft->Find(candidateId);
  _draft->RemoveCandidate(candidateId);
  if (candidate) _peopleSystem->RemovePerson(*candidate);
}

}  // namespace ambervine::people
