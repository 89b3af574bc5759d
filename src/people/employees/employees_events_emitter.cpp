/*
 * Passes hiring, firing and changes of place on to the rest of the game: listeners get the ids,
 * problem notifications are refreshed, and the quest count for the employee's role is set afresh.
 * Hiring and firing also ask for a save and play a sound. The counts aren't kept here but read
 * from the registry at the moment of the event, so the registry has to be changed first.
 */
#include "people/employees/employees_events_emitter.h"

#include "economy/economy_ports.h"
#include "economy/level/player_level_system.h"
#include "engine/base/log.h"
#include "people/employees/employees_system.h"
#include "production/inventory/item_inventory_system.h"
#include "shell/analytics/game_analytics.h"
#include "shell/game/game_root.h"
#include "shell/screens/ui_ports.h"
#include "shell/sounds/game_sounds.h"

namespace ambervine::people {

void EmployeesEventsEmitter::OnEmployeeHired(EmployeeController& employee) {
  _game->SaveSoon();
  _listeners.Tell(&IEmployeesEventsListener::OnEmployeeHired, employee.Id());
  Log::Info("#EMPLOYEES employee with id = " + std::to_string(employee.Id()) + " hired");
  _problemNotifications->RefreshNotifications();
  _quests->AddQuestStatisticValue(WORKERS_HIRED_QUEST_PARAMETER_ID, 1);
  ReportHighestCount();
  RefreshWorkerTypeStatistic(employee);
  _sounds->PlaySound(shell::eSound::EmployeeHired);
}

void EmployeesEventsEmitter::ReportHighestCount() {
  int count = _employeesSystem->EmployeeAmount();
  // Only a new record is reported. With a stored maximum of 5, firing one and hiring another gives
  // 5 again, and 5 >= 5 ends it here.
  if (_analyticsSystem->GetMaxEmployeeHired() >= count) return;
  _analyticsSystem->SetMaxEmployeeHired(count);
  std::string name = std::to_string(count);
  _analyticsService->SendAnalytic(name, {"Employees", "MaxCount"});
  _analyticsService->SendAnalytic(name, {"User", "Employees", "MaxCount"},
                                  static_cast<float>(_playerLevel->CurrentLevel()));
}

void EmployeesEventsEmitter::OnEmployeeFired(EmployeeController& employee) {
  _game->SaveSoon();
  // Things are lent to the unique id, which stays through changes of role. Such a change raises no
  // fired event, so the things stay lent until he really goes.
  _itemInventory->ReturnAllToInventory(employee.EmployeeModel().uniqueId);
  _listeners.Tell(&IEmployeesEventsListener::OnEmployeeFired, employee.Id());
  _problemNotifications->RefreshNotifications();
  RefreshWorkerTypeStatistic(employee);
  _sounds->PlaySound(shell::eSound::EmployeeFired);
}

void EmployeesEventsEmitter::OnEmployeeAssignedToZone(EmployeeController& employee) {
  _listeners.Tell(&IEmployeesEventsListener::OnEmployeeAssignedToZone, employee.Id(),
                  employee.AssociatedZone->AssociatedZoneId());
  _problemNotifications->RefreshNotifications();
  RefreshWorkerTypeStatistic(employee);
}

void EmployeesEventsEmitter::OnEmployeeFreeFromZone(EmployeeController& employee,
                                                    const std::string& zoneId) {
  _listeners.Tell(&IEmployeesEventsListener::OnEmployeeFreeFromZone, employee.Id(), zoneId);
  _problemNotifications->RefreshNotifications();
  RefreshWorkerTypeStatistic(employee);
}

void EmployeesEventsEmitter::RefreshWorkerTypeStatistic(const EmployeeController& employee) {
  eAmbervinePeopleType type = employee.PeopleType();
  // If one of four waiters has just lost his zone, he is still registered as a waiter but not at
  // work, so the count is 3.
  auto sameWork = _employeesSystem->FindAll([&](const EmployeeController& each) {
    // Who was taken from his place is still of its kind, until he gets another.
    bool isAtWork = type == eAmbervinePeopleType::EMPLOYEE || each.AssociatedZone->HasZone();
    return isAtWork && each.PeopleType() == type && each.EmployeeModel().isHired;
  });
  // Set, not added to: the number is counted anew, so a repeated event can't make it drift.
  _quests->SetQuestStatisticValue(std::string(NameOf(type)) + "S_COUNT",
                                  static_cast<int>(sameWork.size()));
}

}  // namespace ambervine::people
