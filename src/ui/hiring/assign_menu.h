/*
 * Declares the sheet for choosing a worker and the controller that opens it for one zone. The
 * controller keeps the employee and zone it was opened for, and the sheet only shows the models
 * handed to it.
 */
#pragma once

#include <string>

#include "ui/kit/common.h"
#include "ui/kit/scroll.h"
#include "ui/kit/scroll_lock.h"
#include "ui/listeners/refresh_menus.h"
#include "ui/staff/employee_widgets.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine::people {
class EmployeesUIUseCases;
}

namespace ambervine::ui {

class EmployeesUIModelService;
class HireMenuController;

/// Who could work at a zone: first those without work, then the others.
class AssignMenu final : public AmbervineMenu {
 public:
  // The parts are references initialised in the order written here, so a parent has to stand above
  // its children, and scroll above scrollLock, which takes it as an argument.
  Box& sheet = Add<Box>("sheet");
  SheetHead& head = sheet.Add<SheetHead>("head");
  Scroll& scroll = sheet.Add<Scroll>("scroll");
  List<PersonRow>& free = scroll.Add<List<PersonRow>>("free");
  List<PersonRow>& others = scroll.Add<List<PersonRow>>("others");
  ScrollLockAndHideElements& scrollLock =
      sheet.Add<ScrollLockAndHideElements>("scrollLock", scroll);
  EmptyNote& none = sheet.Add<EmptyNote>("none");
  Box& foot = sheet.Add<Box>("foot");
  Box& facts = foot.Add<Box>("facts");
  FactChip& people = facts.Add<FactChip>("people");
  BadgeButton& hire = foot.Add<BadgeButton>("hire");
  TextButton& close = AddCross(sheet);

  AssignMenu();
  void Fill(const AssignMenuModel& model);
  void FillFoot(const StaffFactsModel& model);

 private:
  Inject<Texts> _texts;
};

class AssignMenuController final : public AmbervineMenuController<AssignMenu>,
                                   public IEmployeesRefreshMenu {
 public:
  /// For the place of the employee; -1 for a free one.
  Tween ShowMenu(int employeeId, const std::string& zoneId);
  void RefreshFoot();
  // Hiring and firing refresh the foot alone; the two lists keep what ShowMenu gave them until it
  // is called again.
  void OnEmployeeHired(int) override { RefreshFoot(); }
  void OnEmployeeFired(int) override { RefreshFoot(); }

 protected:
  void InitializeInternal() override;
  void SubscribeToEventsInternal() override;

 private:
  void Assign(int employeeId);

  // Passed on both to the assignment and to the hire menu, where -1 means that nobody is replaced.
  int _employeeInZone = -1;
  std::string _zoneId;
  Inject<EmployeesUIModelService> _models;
  Inject<HireMenuController> _hireMenu;
  Inject<people::EmployeesUIUseCases> _staff;
};

}  // namespace ambervine::ui
