#pragma once

#include <functional>
#include <string>
#include <vector>

#include "people/employees/employee_controller.h"

namespace ambervine::people {

/// Everybody who was hired. A person that gets another place to work is made anew as what works
/// there: its person id changes, while its unique id, name, traits and looks stay.
class IEmployeesSystem {
 public:
  template <class T>
  using Predicate = std::function<bool(const T&)>;
  virtual ~IEmployeesSystem() = default;

  virtual bool IsInitialized() const = 0;
  virtual std::vector<EmployeeController*> Employees() const = 0;  // in the order of hiring
  std::vector<EmployeeController*> AssignedEmployees() const {
    return FindAll([](const EmployeeController& each) { return each.AssociatedZone->HasZone(); });
  }
  int EmployeeAmount() const { return static_cast<int>(Employees().size()); }
  /// Hiring doesn't check it; the screens do.
  virtual int EmployeeMaxAmount() const = 0;
  std::vector<EmployeeController*> FindEmployeesAtZone(const std::string& zoneId) const {
    return FindAll([&](const EmployeeController& each) {
      return !zoneId.empty() && each.AssociatedZone->AssociatedZoneId() == zoneId;
    });
  }

  // Neither hires. Null on failure.
  virtual EmployeeController* CreatePremiumEmployee(const std::string& premiumEmployeeId) = 0;
  virtual EmployeeController* CreateEmployee(bool isVideoEmployee) = 0;

  /// Answers the id of the person that was hired: of a premium employee that is a copy.
  virtual int HireEmployee(EmployeeController& employee) = 0;
  virtual void FireEmployee(int id) = 0;
  /// Each gets the place of the other, if that has one.
  virtual void SwapEmployees(int firstEmployeeId, int secondEmployeeId) = 0;
  virtual void AssociateToZone(int employeeId, const std::string& zoneId) = 0;

  virtual EmployeeController* Find(int id) const = 0;
  template <class T>
  T* Find(const Predicate<T>& filter) const {
    for (EmployeeController* employee : Employees()) {
      if (T* match = dynamic_cast<T*>(employee); match && filter(*match)) return match;
    }
    return nullptr;
  }
  std::vector<EmployeeController*> FindAll(const Predicate<EmployeeController>& filter) const {
    return FindAll<EmployeeController>(filter);
  }
  template <class T>
  std::vector<T*> FindAll(const Predicate<T>& filter) const {
    std::vector<T*> found;
    for (EmployeeController* employee : Employees()) {
      if (T* match = dynamic_cast<T*>(employee); match && filter(*match)) found.push_back(match);
    }
    return found;
  }
};

}  // namespace ambervine::people
