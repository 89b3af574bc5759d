/*
 * Fills three menus about one employee and drives their buttons: his card, the question before he
 * is fired, and the notice that he wants to leave. Each controller fills its menu from a fresh
 * model when it is shown and keeps the id, and an action if it was given one, for the listeners.
 * Both ways of firing call FireEmployee first and go on only after the menu has hidden.
 */
#include "ui/staff/employee_menus.h"

#include "engine/texts/texts.h"
#include "people/employees/employees_ui_use_cases.h"
#include "ui/hiring/assign_menu.h"
#include "ui/kit/hand.h"
#include "ui/navigation/navigation_service.h"
#include "ui/other_screens.h"
#include "ui/staff/employees_ui_model_service.h"
#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

void EmployeeMenu::Fill(const EmployeeUIModel& model) {
  card.Fill(model);
  fire.Set("", _texts->Get("UI_FIRE", "UI"));
  replace.Set("swap", _texts->Get("UI_REPLACE", "UI"));
  replace.SetShown(model.IsAssigned());
  hint.text = ForHand(_texts->Get("UI_NOT_ASSIGNED_HINT", "UI"), *_input);
  hint.SetShown(!model.IsAssigned());
}

void FireMenu::Fill(const EmployeeUIModel& model) {
  card.Fill(model, "sad");
  fire.Set("", _texts->Get("UI_FIRE", "UI"));
  keep.Set("", _texts->Get("UI_KEEP", "UI"));
}

void QuittingMenu::Fill(const EmployeeUIModel& model) {
  title.text = _texts->Get("UI_ABOUT_TO_LEAVE", "UI");
  card.Fill(model, "angry");
  leave.Set("", _texts->Get("UI_LET_GO", "UI"));
  keep.Set(_texts->Get("UI_KEEP", "UI"));
}

// What they do

Tween EmployeeMenuController::ShowMenu(int employeeId) {
  _employee = _models->GetEmployeeUIModel(employeeId);
  menu->Fill(_employee);
  return AmbervineMenuController::ShowMenu();
}

void EmployeeMenuController::SubscribeToEventsInternal() {
  // The fire menu opens without hiding this one, so if he is kept the player is back where he was;
  // a firing runs the action that hides this menu too.
  Listen(menu->fire, [this] { _fireMenu->ShowMenu(_employee.id, [this] { HideMenu(); }); });
  Listen(menu->replace, [this] {
    // The zone id is the one from when the menu opened.
    HideMenu().Call([this] { _assignMenu->ShowMenu(_employee.id, _employee.zoneId); });
  });
}

Tween FireMenuController::ShowMenu(int employeeId, std::function<void()> onFired) {
  _employeeId = employeeId;
  _onFired = std::move(onFired);
  menu->Fill(_models->GetEmployeeUIModel(employeeId));
  return AmbervineMenuController::ShowMenu();
}

void FireMenuController::SubscribeToEventsInternal() {
  Listen(menu->fire, [this] {
    _staff->FireEmployee(_employeeId);
    HideMenu().Call([this] {
      if (_onFired) _onFired();
    });
  });
}

bool QuittingMenuController::CanShow() const {
  return !_uiSystem->TopMostMenu() && !_navigation->IsNavigating();
}

void QuittingMenuController::Show(int employeeId, std::function<void()> onHidden) {
  _employeeId = employeeId;
  _onHidden = std::move(onHidden);
  menu->Fill(_models->GetEmployeeUIModel(employeeId));
  ShowMenu();
}

void QuittingMenuController::SubscribeToEventsInternal() {
  Listen(menu->keep.onVideoWatched, [this] { HideMenu(); });
  Listen(menu->leave, [this] {
    _staff->FireEmployee(_employeeId);
    HideMenu().Call([this] { _employeesMenu->ShowMenu(""); });
  });
}

void QuittingMenuController::PreHide() {
  // Emptied before it runs, so it can't run twice for one Show, and an action that calls Show
  // again doesn't lose the new one.
  if (auto action = std::exchange(_onHidden, nullptr)) action();
}

}  // namespace ambervine::ui
