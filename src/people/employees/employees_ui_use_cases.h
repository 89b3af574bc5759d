#pragma once

#include <string>

#include "engine/container/inject.h"

namespace ambervine::economy {
class ICurrencyService;
}

namespace ambervine::people {

class IAmbervinePeopleSystem;
class IEmployeeDraftSystem;
class IEmployeesSystem;

/// What the player does with the staff, by the persons' ids.
class EmployeesUIUseCases {
 public:
  void FireEmployee(int employeeId) const;
  /// In exchange with whoever has the place; 0 for a free one.
  void AssignEmployee(int employeeId, int employeeInZoneId, const std::string& zoneId) const;
  /// Answers whether the player could pay.
  bool HireEmployeeFromDraft(int candidateId, bool free) const;
  void DeclineEmployeeFromDraft(int candidateId) const;

 private:
  Inject<IEmployeesSystem> _employeesSystem;
  Inject<IEmployeeDraftSystem> _draft;
  Inject<IAmbervinePeopleSystem> _peopleSystem;
  Inject<economy::ICurrencyService> _currencies;
};

}  // namespace ambervine::people
