/*
 * Lays out three menus about one employee and declares the controllers that run them. The menus
 * hold widgets and know how to fill them; the controllers remember whom they were shown for and
 * listen to the buttons. EmployeeMenuController hands over to FireMenuController, which reports
 * back through an action, while QuittingMenuController can be shown through
 * economy::IEmployeeQuittingPopup.
 */
#pragma once

#include <functional>
#include <string>

#include "economy/economy_screens.h"
#include "ui/kit/video_button.h"
#include "ui/staff/employee_widgets.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine {
class Input;
}
namespace ambervine::people {
class EmployeesUIUseCases;
}

namespace ambervine::ui {

class AssignMenuController;
class EmployeesUIModelService;
class IEmployeesMenu;
class NavigationService;

/// Somebody of the staff, who can be fired or replaced.
class EmployeeMenu final : public AmbervineMenu {
 public:
  BackgroundButton& shade = AddShade();
  Box& sheet = Add<Box>("sheet");
  EmployeeCard& card = sheet.Add<EmployeeCard>("card");
  Label& hint = sheet.Add<Label>("hint");  // for those without work
  Box& buttons = sheet.Add<Box>("buttons");
  TextButton& fire = buttons.Add<TextButton>("fire");
  TextButton& replace = buttons.Add<TextButton>("replace");
  TextButton& close = AddCross(sheet);
  EmployeeMenu() { fire.isFinal = true; }
  void Fill(const EmployeeUIModel& model);

 private:
  Inject<Input> _input;
  Inject<Texts> _texts;
};

/// Asks before somebody is fired.
class FireMenu final : public AmbervineMenu {
 public:
  BackgroundButton& shade = AddShade();
  Box& sheet = Add<Box>("sheet");
  EmployeeCard& card = sheet.Add<EmployeeCard>("card");
  Box& buttons = sheet.Add<Box>("buttons");
  TextButton& fire = buttons.Add<TextButton>("fire");
  TextButton& keep = buttons.Add<TextButton>("keep");
  FireMenu() {
    // There is no cross here: keep is the close button, and FireMenuController listens to fire
    // alone.
    closeButton = keep;
    fire.isFinal = true;
  }
  void Fill(const EmployeeUIModel& model);

 private:
  Inject<Texts> _texts;
};

/// Somebody who wasn't paid wants to go. The back key does nothing.
class QuittingMenu final : public AmbervineMenu {
 public:
  // A plain Box, where the other two menus take a button from AddShade.
  Box& shade = Add<Box>("shade");
  Box& sheet = Add<Box>("sheet");
  Label& title = sheet.Add<Label>("title");
  EmployeeCard& card = sheet.Add<EmployeeCard>("card");
  Box& buttons = sheet.Add<Box>("buttons");
  VideoButton& keep = buttons.Add<VideoButton>("keep");  // first, as a key presses the first one
  TextButton& leave = buttons.Add<TextButton>("leave");
  QuittingMenu() {
    keep.SetContext("EMPLOYEE_QUITTING");
    leave.isFinal = true;
  }
  void Fill(const EmployeeUIModel& model);
  // The two answers for which QuittingMenuController hides the menu are a video watched through
  // keep, and leave.
  bool MustBeAnswered() const override { return true; }
  void OnAndroidBackButtonClicked() override {}

 private:
  Inject<Texts> _texts;
};

// Another ShowMenu replaces both the id and the action, so it serves one question at a time.
class FireMenuController final : public AmbervineMenuController<FireMenu> {
 public:
  /// The action runs when the menu has gone, after somebody was fired.
  Tween ShowMenu(int employeeId, std::function<void()> onFired);

 protected:
  void SubscribeToEventsInternal() override;

 private:
  int _employeeId = -1;
  std::function<void()> _onFired;
  Inject<EmployeesUIModelService> _models;
  Inject<people::EmployeesUIUseCases> _staff;
};

class EmployeeMenuController final : public AmbervineMenuController<EmployeeMenu> {
 public:
  Tween ShowMenu(int employeeId);

 protected:
  void SubscribeToEventsInternal() override;

 private:
  // Set by ShowMenu and read by the listeners, for the id as well as for the zone in which he is
  // to be replaced.
  EmployeeUIModel _employee;
  Inject<AssignMenuController> _assignMenu;
  Inject<EmployeesUIModelService> _models;
  Inject<FireMenuController> _fireMenu;
};

// Show doesn't ask CanShow itself; a caller who must not interrupt another menu or a navigation
// asks first.
class QuittingMenuController final : public AmbervineMenuController<QuittingMenu>,
                                     public economy::IEmployeeQuittingPopup {
 public:
  bool CanShow() const override;
  void Show(int employeeId, std::function<void()> onHidden) override;

 protected:
  void SubscribeToEventsInternal() override;
  void PreHide() override;

 private:
  int _employeeId = -1;
  // May be empty. PreHide takes it out and runs it, whichever answer was given.
  std::function<void()> _onHidden;
  Inject<EmployeesUIModelService> _models;
  Inject<IEmployeesMenu> _employeesMenu;
  Inject<NavigationService> _navigation;
  Inject<people::EmployeesUIUseCases> _staff;
};

}  // namespace ambervine::ui
