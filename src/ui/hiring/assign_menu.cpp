/*
 * Lists who could work at one zone and lets the player pick one of them or go on to hire somebody.
 * ShowMenu stores the employee and the zone before it fills the sheet, because the click handlers
 * read both fields only later. A pick goes to the use cases, a click on hire hands the same two
 * values to the hire menu.
 */
#include "ui/hiring/assign_menu.h"

#include "engine/texts/texts.h"
#include "people/employees/employees_ui_use_cases.h"
#include "ui/hiring/hire_menu.h"
#include "ui/staff/employees_menu.h"
#include "ui/staff/employees_ui_model_service.h"

namespace ambervine::ui {

AssignMenu::AssignMenu() {
  hire.isReported = false;
  _showHeader = _showHeaderWater = _showHeaderEnergy = _showHeaderWarehouse = true;
}

void AssignMenu::Fill(const AssignMenuModel& model) {
  bool isEmpty = model.free.empty() && model.others.empty();
  sheet.Wear(isEmpty ? "ShortSheet" : "");
  head.Set(model.zoneIcon, model.zoneName, _texts->Get("UI_WHO_WORKS_HERE", "UI"));
  scroll.SetPosition(0);
  scroll.SetShown(!isEmpty);
  free.SetShown(!model.free.empty());
  free.Fill(model.free);
  others.SetShown(!model.others.empty());
  others.Fill(model.others);
  none.SetShown(isEmpty);
  none.Set("cook_hat", _texts->Get("UI_NOBODY_WORKS_YET", "UI"));
  facts.SetShown(!isEmpty);
  hire.isMain = model.free.empty();  // else somebody leaves another place
  hire.Set("candidate", _texts->Get(isEmpty ? "UI_HIRE_SOMEBODY" : "UI_HIRE", "UI"));
}

void AssignMenu::FillFoot(const StaffFactsModel& model) {
  ShowStaffCount(people, model);
  hire.SetBadge(model.candidates);
}

void AssignMenuController::InitializeInternal() {
  // The id is read at the click, not when the row is made, so a row filled again for somebody else
  // assigns the one it shows now.
  auto listen = [this](PersonRow& row) {
    Listen(row.assign, [this, &row] { Assign(row.EmployeeId()); });
  };
  menu->free.onMade = listen;
  menu->others.onMade = listen;
}

void AssignMenuController::SubscribeToEventsInternal() {
  Listen(menu->hire, [this] {
    _hireMenu->ShowMenu(
        EmployeeAutomaticAssignData{.zoneId = _zoneId, .employeeInZoneId = _employeeInZone});
  });
}

Tween AssignMenuController::ShowMenu(int employeeId, const std::string& zoneId) {
  _employeeInZone = employeeId;
  _zoneId = zoneId;
  menu->Fill(_models->GetAssignMenuModel(employeeId, zoneId));
  RefreshFoot();
  return AmbervineMenuController::ShowMenu();
}

void AssignMenuController::RefreshFoot() {
  // Only the foot is filled, so the rows and the scroll position stay as they are when the numbers
  // change.
  menu->FillFoot(_models->GetStaffFacts());
}

void AssignMenuController::Assign(int employeeId) {
  HideMenu();
  _staff->AssignEmployee(employeeId, _employeeInZone, _zoneId);
}

}  // namespace ambervine::ui
