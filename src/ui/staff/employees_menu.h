#pragma once

#include <string>
#include <vector>

#include "ui/kit/buy_button.h"
#include "ui/kit/common.h"
#include "ui/kit/list.h"
#include "ui/kit/scroll.h"
#include "ui/kit/scroll_lock.h"
#include "ui/listeners/refresh_menus.h"
#include "ui/other_screens.h"
#include "ui/staff/employee_models.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine {
class Texts;
}

namespace ambervine::ui {

class AssignMenuController;
class EmployeeMenuController;
class EmployeesUIModelService;
class HireMenuController;
class NavigationService;
class RequirementsMenuController;
class UIHideableByFeatureService;
class ZonesUIModelService;

/// A place to work: who has it, or what it takes.
class StaffTile final : public Widget {
 public:
  Button& worker = Add<Button>("worker");
  Portrait& portrait = worker.Add<Portrait>("portrait");
  TextButton& free = Add<TextButton>("free");
  TextButton& locked = Add<TextButton>("locked");
  BuyButton& build = Add<BuyButton>("build");
  Icon& recipe = Add<Icon>("recipe");
  void Fill(const StaffTileModel& model);
  const StaffTileModel& Model() const { return _model; }
  /// For a place that was just built.
  void PlayUnlockAnimation();

 private:
  StaffTileModel _model;
  Inject<Texts> _texts;
  Inject<Tweens> _tweens;
};

class StaffZone final : public Widget {
 public:
  Box& head = Add<Box>("head");
  Icon& picture = head.Add<Icon>("picture");
  Label& name = head.Add<Label>("name");
  List<StaffTile>& places = Add<List<StaffTile>>("places");
  void Fill(const StaffZoneModel& model);
  /// Those of a kitchen's stations, with what they make.
  void FillCooks(const std::string& categoryId, const std::vector<StaffTileModel>& cooks);

 private:
  Inject<Texts> _texts;
};

/// How many people there are, with the limit.
void ShowStaffCount(FactChip& chip, const StaffFactsModel& model);

/// All staff, by where they work.
class EmployeesMenu final : public AmbervineMenu {
 public:
  Box& sheet = Add<Box>("sheet");
  Label& title = sheet.Add<Label>("title");
  Scroll& scroll = sheet.Add<Scroll>("scroll");
  List<StaffZone>& zones = scroll.Add<List<StaffZone>>("zones");
  ScrollLockAndHideElements& scrollLock =
      sheet.Add<ScrollLockAndHideElements>("scrollLock", scroll);
  Box& foot = sheet.Add<Box>("foot");
  Box& facts = foot.Add<Box>("facts");
  FactChip& people = facts.Add<FactChip>("people");
  FactChip& salaries = facts.Add<FactChip>("salaries");
  BadgeButton& hire = foot.Add<BadgeButton>("hire");
  TextButton& close = AddCross(sheet);

  EmployeesMenu();
  void Fill(const std::vector<StaffZoneModel>& models);
  void FillFoot(const StaffFactsModel& model);
  /// The tile of a workstation, or null.
  StaffTile* FindTile(const std::string& workstationId) const;

 private:
  Inject<Texts> _texts;
};

class EmployeesMenuController final : public AmbervineMenuController<EmployeesMenu>,
                                      public IEmployeesMenu,
                                      public IEmployeesRefreshMenu,
                                      public IBuildRefreshMenu {
 public:
  /// For a zone that has a free place it goes on to who could work there.
  Tween ShowMenu(const std::string& zoneId) override;
  void RefreshFoot();

  void OnEmployeeHired(int) override { Refresh(); }
  void OnEmployeeFired(int) override { Refresh(); }
  void OnEmployeeAssignedToZone(int, const std::string&) override { Refresh(); }
  void OnEmployeeFreeFromZone(int, const std::string&) override { Refresh(); }
  void OnZoneBuildCompleted(const std::string&, const std::string&) override { Refresh(); }

 protected:
  void InitializeInternal() override;
  void SubscribeToEventsInternal() override;
  void PreShow() override { Refresh(); }
  void TickInternal(float deltaTime) override;

 private:
  void Refresh();
  void ListenTo(StaffTile& tile);
  /// Opens the candidates over this menu.
  Routine ShowHiring();
  void Build(const std::string& workstationId);

  bool _hasPlaces = false;  // to build: only from the first lesson about staff on
  Inject<AssignMenuController> _assignMenu;
  Inject<EmployeeMenuController> _employeeMenu;
  Inject<EmployeesUIModelService> _models;
  Inject<UIHideableByFeatureService> _features;
  Inject<HireMenuController> _hireMenu;
  Inject<NavigationService> _navigation;
  Inject<RequirementsMenuController> _requirementsMenu;
  Inject<ZonesUIModelService> _zones;
};

}  // namespace ambervine::ui
