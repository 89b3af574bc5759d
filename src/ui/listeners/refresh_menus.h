#pragma once

#include <string>

namespace ambervine::ui {

// What an open screen wants to hear of. The screen or its controller implements such an interface,
// and is told while the screen is open; see `AmbervineUISystem::TellOpen`.

class IBuildRefreshMenu {
 public:
  virtual ~IBuildRefreshMenu() = default;
  /// Only the top screen hears of it.
  virtual void OnZoneBuildStarted(const std::string& /*zoneId*/) {}
  virtual void OnZoneBuildFinished(const std::string& /*zoneId*/, const std::string& /*type*/) {}
  virtual void OnZoneBuildCompleted(const std::string& /*zoneId*/, const std::string& /*type*/) {}
};

class IImprovementsRefreshMenu {
 public:
  virtual ~IImprovementsRefreshMenu() = default;
  /// Only the top screen hears of it.
  virtual void OnImprovementLevelUp(const std::string& /*improvementId*/) {}
};

class IInvestigationsRefreshMenu {
 public:
  virtual ~IInvestigationsRefreshMenu() = default;
  virtual void OnInvestigationStarted(const std::string& /*id*/) {}
  virtual void OnInvestigationFinished(const std::string& /*id*/, const std::string& /*type*/) {}
};

class IEmployeesRefreshMenu {
 public:
  virtual ~IEmployeesRefreshMenu() = default;
  virtual void OnEmployeeHired(int /*employeeId*/) {}
  virtual void OnEmployeeFired(int /*employeeId*/) {}
  virtual void OnEmployeeAssignedToZone(int /*employeeId*/, const std::string& /*zoneId*/) {}
  virtual void OnEmployeeFreeFromZone(int /*employeeId*/, const std::string& /*zoneId*/) {}
};

class IProductRefreshMenu {
 public:
  virtual ~IProductRefreshMenu() = default;
  virtual void OnInputStorageUpdated(const std::string& /*zoneId*/) {}
  virtual void OnItemGenerated(const std::string& /*zoneId*/) {}
};

class IConverterOutputRefreshMenu {
 public:
  virtual ~IConverterOutputRefreshMenu() = default;
  virtual void OnConverterOutputChanged(const std::string& /*zoneId*/) {}
};

class IStorageRefreshMenu {
 public:
  virtual ~IStorageRefreshMenu() = default;
  virtual void OnZoneStorageUpdated(const std::string& /*zoneId*/, const std::string& /*type*/) {}
};

class IGachasRefreshMenu {
 public:
  virtual ~IGachasRefreshMenu() = default;
  virtual void OnTokenEntitiesGiven() {}
};

class IOrdersRefreshMenu {
 public:
  virtual ~IOrdersRefreshMenu() = default;
  // By the guest's id.
  virtual void OnOrderCreated(int /*clientId*/) {}
  virtual void OnOrderServed(int /*clientId*/) {}
  virtual void OnOrderCanceled(int /*clientId*/) {}
  virtual void OnClientAttended(int /*clientId*/) {}
};

}  // namespace ambervine::ui
