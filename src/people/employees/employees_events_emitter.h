/*
 * Declares the emitter through which the staff registry and the zone service announce their
 * changes. Its handlers expect the change to be done already, because what they report is read
 * from the registry and the employee.
 */
#pragma once

#include <string>

#include "engine/container/inject.h"
#include "people/employees/employees_services.h"

namespace ambervine::economy {
class IPlayerLevelSystem;
class IUpdateQuestsService;
}  // namespace ambervine::economy
namespace ambervine::production {
class IItemInventorySystem;
}
namespace ambervine::shell {
class IAnalyticsService;
class IAnalyticsSystem;
class IGameRoot;
class GameSounds;
}  // namespace ambervine::shell
namespace ambervine::ui {
class IProblemNotificationsService;
}

namespace ambervine::people {

class IEmployeesSystem;

/// What a change among the staff does to the rest of the game.
class EmployeesEventsEmitter final : public IEmployeesEventsEmitter {
 public:
  static constexpr const char* WORKERS_HIRED_QUEST_PARAMETER_ID = "WORKERS_HIRED";

  void OnEmployeeHired(EmployeeController& employee) override;
  // The employee has to be out of the registry by now, or he would still be counted.
  void OnEmployeeFired(EmployeeController& employee) override;
  // Reads the zone from the employee, so the association has to be made first.
  void OnEmployeeAssignedToZone(EmployeeController& employee) override;
  // Gets the zone's id separately, since the employee no longer has it.
  void OnEmployeeFreeFromZone(EmployeeController& employee, const std::string& zoneId) override;

 private:
  /// How many of the staff do the same work: "WAITERS_COUNT".
  void RefreshWorkerTypeStatistic(const EmployeeController& employee);
  void ReportHighestCount();

  Listeners<IEmployeesEventsListener> _listeners;
  Inject<IEmployeesSystem> _employeesSystem;
  Inject<shell::IGameRoot> _game;
  Inject<shell::IAnalyticsSystem> _analyticsSystem;
  Inject<shell::IAnalyticsService> _analyticsService;
  Inject<economy::IUpdateQuestsService> _quests;
  Inject<economy::IPlayerLevelSystem> _playerLevel;
  Inject<production::IItemInventorySystem> _itemInventory;
  Inject<ui::IProblemNotificationsService> _problemNotifications;
  Inject<shell::GameSounds> _sounds;
};

}  // namespace ambervine::people
