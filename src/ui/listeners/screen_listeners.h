/*
 * Declares the listeners that stand between the game's domains and the screens, and the installer
 * that binds them. The domains know only the interfaces these classes derive from, so they need
 * not know of screens. Every listener reaches the screens through its injected UI system and keeps
 * nothing else, so there is no state to reset between events.
 */
#pragma once

#include "economy/economy_screens.h"
#include "engine/container/inject.h"
#include "people/employees/employees_services.h"
#include "production/converters/converter_events.h"
#include "shell/screens/ui_ports.h"

namespace ambervine {
class Container;
}

namespace ambervine::ui {

class AmbervineUISystem;

// Each tells the open screens what a domain has done, and the main menu when that shows there.

class UIEmployeesEventsListener final : public people::IEmployeesEventsListener {
 public:
  void OnEmployeeHired(int employeeId) override;
  void OnEmployeeFired(int employeeId) override;
  void OnEmployeeAssignedToZone(int employeeId, const std::string& zoneId) override;
  void OnEmployeeFreeFromZone(int employeeId, const std::string& zoneId) override;

 private:
  Inject<AmbervineUISystem> _uiSystem;
};

// Joins three economy ports in one class, since their events are answered in the same way, through
// the UI system alone.
class UIProgressEventsListener final : public economy::IUIImprovementsEventsListener,
                                       public economy::IUIInvestigationsEventsListener,
                                       public economy::IUIGachaEventsListener {
 public:
  void OnImprovementLevelUp(const std::string& id) override;
  void OnInvestigationStarted(const std::string& id) override;
  void OnInvestigationFinished(const std::string& id, const std::string& type) override;
  void OnTokenEntitiesGiven() override;

 private:
  Inject<AmbervineUISystem> _uiSystem;
};

class UIKitchenConvertersEventsListener final
    : public production::IUIKitchenConvertersEventsListener {
 public:
  void OnItemGenerated(const std::string& zoneId) override;
  void OnInputStorageUpdated(const std::string& zoneId) override;
  void OnConverterOutputItemsChanged(const std::string& zoneId) override;

 private:
  Inject<AmbervineUISystem> _uiSystem;
};

// Answers two ports, one for orders and one for waiters. Its events carry the guest's id, not that
// of an order.
class UIOrdersEventsListener final : public IUIOrdersEventsListener,
                                     public IUIWaitersEventsListener {
 public:
  void OnOrderCreated(int clientId) override;
  void OnOrderServed(int clientId) override;
  void OnOrderCanceled(int clientId) override;
  void OnClientAttended(int clientId) override;

 private:
  Inject<AmbervineUISystem> _uiSystem;
};

// Has no state of its own; `InstallBindings` must run on a container before that container can
// supply these listeners.
struct ScreenListenersInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::ui
