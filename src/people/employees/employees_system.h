#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "core/game/kept_records.h"
#include "core/game/save_part.h"
#include "engine/base/table.h"
#include "people/employees/employee_controller.h"
#include "people/employees/employees_services.h"

namespace ambervine::shell {
class GlobalsSystem;
}

namespace ambervine::people {

class IAmbervinePeopleSystem;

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
  virtual std::vector<EmployeeController*> FindEmployeesAtZone(const std::string& zoneId) const = 0;
  /// Somebody has another place to work, or none.
  virtual void OnPlaceChanged() = 0;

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
  /// Null also for somebody with another role.
  template <class T>
  T* Find(int id) const {
    return dynamic_cast<T*>(Find(id));
  }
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

class EmployeesSystem final : public core::IGameService,
                              public core::ISavePart,
                              public IEmployeesSystem {
 public:
  void Initialize() override;
  void Dispose() override;
  bool IsInitialized() const override { return _isInitialized; }
  std::vector<EmployeeController*> Employees() const override;
  int EmployeeMaxAmount() const override;
  std::vector<EmployeeController*> FindEmployeesAtZone(const std::string& zoneId) const override;
  void OnPlaceChanged() override { _byZone.clear(); }
  EmployeeController* CreatePremiumEmployee(const std::string& premiumEmployeeId) override;
  EmployeeController* CreateEmployee(bool isVideoEmployee) override;
  int HireEmployee(EmployeeController& employee) override;
  void FireEmployee(int id) override { FireEmployee(id, false); }
  void SwapEmployees(int firstEmployeeId, int secondEmployeeId) override;
  void AssociateToZone(int employeeId, const std::string& zoneId) override;
  using IEmployeesSystem::Find;
  EmployeeController* Find(int id) const override;

  Value GenerateSaveModel() const override;
  void LoadSaveModel(const Value& saved) override;
  /// Everybody goes to work.
  void PostLoad() override;

 private:
  /// Null, with an error in the log, when nobody has the id.
  EmployeeController* FindHired(int id) const;
  // A clone is the same employee as another kind of person; nobody hears of it.
  int Hire(EmployeeController& employee, bool isClone);
  void FireEmployee(int id, bool isClone);
  EmployeeController* CloneEmployee(EmployeeController& employee, eAmbervinePeopleType peopleType);
  /// Makes the employee a person without work, when it has any. Answers its id.
  int FreeZone(int employeeId);
  bool LoadEmployee(const Value& record);

  bool _isInitialized = false;
  Table<int, EmployeeController*> _employees;
  mutable std::map<std::string, std::vector<EmployeeController*>> _byZone;  // those asked for
  core::KeptRecords _kept;
  Inject<IEmployeesCreatorService> _creatorService;
  Inject<IAmbervinePeopleSystem> _peopleSystem;
  Inject<IEmployeesZoneService> _zoneService;
  Inject<IEmployeesEventsEmitter> _eventsEmitter;
  Inject<shell::GlobalsSystem> _globals;
};

}  // namespace ambervine::people
