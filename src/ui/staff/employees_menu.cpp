/*
 * Shows the places to work, zone by zone, and leads from each to the menu that fits its state.
 * Refresh asks the model service for everything and fills the menu, before it is shown and on the
 * events about staff and building; in between, TickInternal only keeps the build buttons current,
 * unless the feature has changed. The lists make the tiles, so listeners are attached when a tile
 * is made and read its model at the click. The foot is filled apart from the zones and can change
 * alone.
 */
#include "ui/staff/employees_menu.h"

#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "ui/hiring/assign_menu.h"
#include "ui/hiring/hire_menu.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/navigation/navigation_service.h"
#include "ui/services/ui_features.h"
#include "ui/staff/employee_menus.h"
#include "ui/staff/employee_widgets.h"
#include "ui/staff/employees_ui_model_service.h"
#include "ui/system/ambervine_ui_system.h"
#include "ui/zones/build/requirements_menu.h"
#include "ui/zones/models/zones_ui_model_service.h"

namespace ambervine::ui {

using eStates = StaffTileModel::eStates;

// The four children for the states lie in one tile and exactly one is shown. The model is kept for
// the clicks and for the animation.
void StaffTile::Fill(const StaffTileModel& model) {
  _model = model;
  worker.SetShown(model.state == eStates::ASSIGNED);
  free.SetShown(model.state == eStates::UNASSIGNED);
  locked.SetShown(model.state == eStates::UNAVAILABLE);
  build.SetShown(model.state == eStates::BUILD);
  // Scripts point at them.
  free.Object().SetName("Employee_UNASSIGNED_State_" + model.workstationId);
  build.Object().SetName("Employee_BUILD_State_" + model.workstationId);
  worker.Object().SetName("Employee_ASSIGNED_State_" + model.workstationId);
  worker.Wear(RarityLook("Face", model.rarity));
  portrait.Set(model.look);
  free.Set("", "+");
  locked.Set("lock", "");
  build.SetPrice(_texts->Get("UI_BUILD", "UI"), model.buildCosts);
  recipe.picture = model.recipeIcon;
  recipe.SetShown(!model.recipeIcon.empty());
}

void StaffTile::PlayUnlockAnimation() {
  constexpr float kFirstScale = 0.4f;
  constexpr double kSeconds = 0.4;
  if (_model.state != eStates::UNASSIGNED) return;
  _tweens
      ->Change<float>(kFirstScale, 1, kSeconds,
                      [this](float scale) {
                        Transform place = free.Object().Local();
                        place.scale = {scale, scale, scale};
                        free.Object().SetLocal(place);
                      })
      .SetEase(Ease::OutBack)
      .SetTarget(this)
      .OnRealTime();
}

void StaffZone::Fill(const StaffZoneModel& model) {
  picture.picture = model.icon;
  name.text = model.title;
  places.Fill(model.places);
}

void StaffZone::FillCooks(const std::string& categoryId, const std::vector<StaffTileModel>& cooks) {
  Fill(
      {categoryId, _texts->Get("EMPLOYEE_CATEGORY_" + categoryId, "EMPLOYEES"), "cook_hat", cooks});
}

void ShowStaffCount(FactChip& chip, const StaffFactsModel& model) {
  chip.Set("candidate", std::to_string(model.count) + "/" + std::to_string(model.most));
  // 5/5 wears BadChip, 4/5 the plain look.
  chip.Wear(model.count == model.most ? "BadChip" : "");
}

EmployeesMenu::EmployeesMenu() {
  hire.isReported = false;
  _showHeader = _showHeaderWater = _showHeaderEnergy = _showHeaderWarehouse = true;
}

void EmployeesMenu::Fill(const std::vector<StaffZoneModel>& models) {
  title.text = _texts->Get("UI_STAFF", "UI");
  zones.Fill(models);
  for (int i = 0; i < zones.Count(); ++i) zones[i].Wear(i % 2 == 0 ? "" : "OddStaffZone");
}

void EmployeesMenu::FillFoot(const StaffFactsModel& model) {
  ShowStaffCount(people, model);
  ShowSalary(salaries, model.salaries);
  hire.Set("candidate", _texts->Get("UI_HIRE", "UI"));
  hire.SetBadge(model.candidates);
}

// Looks through the tiles as they were last filled. A workstation that the list leaves out, such
// as an unbuilt one that isn't visible yet, gives null.
StaffTile* EmployeesMenu::FindTile(const std::string& workstationId) const {
  for (int i = 0; i < zones.Count(); ++i) {
    const List<StaffTile>& places = zones[i].places;
    for (int j = 0; j < places.Count(); ++j) {
      if (places[j].Model().workstationId == workstationId) return &places[j];
    }
  }
  return nullptr;
}

// What it does

void EmployeesMenuController::InitializeInternal() {
  // Set before anything is filled, so that no tile is made without its listeners.
  menu->zones.onMade = [this](StaffZone& zone) {
    zone.places.onMade = [this](StaffTile& tile) { ListenTo(tile); };
  };
  if (AmbervineMainMenu* hud = _uiSystem->MainMenu()) {
    hud->SetOpener("staff", [this] { ShowMenu(""); });
    hud->SetBadge("staff", [this] { return _models->GetZonesWithoutEmployees(); });
  }
  _navigation->SetGuide(NavigationConstants::TARGET_TYPE_HIRE_EMPLOYEE, [this](const std::string&) {
    return Way{[this] { return ShowHiring(); }};
  });
}

Routine EmployeesMenuController::ShowHiring() {
  Tween show = ShowMenu("");
  // The candidates open only after this menu has come in, so they lie above it.
  co_await show.End();
  _hireMenu->ShowMenu({});
}

void EmployeesMenuController::SubscribeToEventsInternal() {
  Listen(menu->hire, [this] { _hireMenu->ShowMenu({}); });
}

void EmployeesMenuController::ListenTo(StaffTile& tile) {
  auto onClick = [&](Button& button, std::function<void(const StaffTileModel&)> act) {
    Listen(button, [&tile, act = std::move(act)] {
      StaffTileModel model = tile.Model();  // the tile may be filled anew meanwhile
      act(model);
    });
  };
  // People without work have tiles in the state ASSIGNED as well, so a click on them comes here
  // too.
  onClick(tile.worker, [this](const auto& model) { _employeeMenu->ShowMenu(model.employeeId); });
  // -1, as the place has nobody to replace. The parent zone was put into the model by AddPlaces.
  onClick(tile.free, [this](const auto& model) { _assignMenu->ShowMenu(-1, model.parentZoneId); });
  onClick(tile.locked,
          [this](const auto& model) { _requirementsMenu->ShowMenuZone(model.workstationId); });
  onClick(tile.build, [this](const auto& model) { Build(model.workstationId); });
}

Tween EmployeesMenuController::ShowMenu(const std::string& zoneId) {
  Tween show = AmbervineMenuController::ShowMenu();
  // Asked now, but the second menu opens only when this one has come in. An id that names no zone
  // has no slots, so the list stays alone.
  if (_models->ZoneHasAvailableWorkerSlots(zoneId)) {
    show.Call([this, zoneId] { _assignMenu->ShowMenu(-1, zoneId); });
  }
  return show;
}

void EmployeesMenuController::Refresh() {
  // Remembered here so that TickInternal sees a change only once.
  _hasPlaces = _features->CanShow(eHideableUiFeature::EMPLOYEES);
  menu->Fill(_models->GetEmployeeListUIModel());
  menu->scroll.SetPosition(0);
  RefreshFoot();
}

void EmployeesMenuController::RefreshFoot() {
  menu->FillFoot(_models->GetStaffFacts());
}

/// What can be paid changes all the time.
void EmployeesMenuController::TickInternal(float) {
  // When the feature turns on or off, unbuilt places appear or vanish, which takes a whole refill.
  if (_hasPlaces != _features->CanShow(eHideableUiFeature::EMPLOYEES)) Refresh();
  for (int i = 0; i < menu->zones.Count(); ++i) {
    const List<StaffTile>& places = menu->zones[i].places;
    for (int j = 0; j < places.Count(); ++j) {
      if (places[j].build.IsShown()) places[j].build.Refresh();
    }
  }
}

/// Some are ready at once; the menu has heard of that then.
void EmployeesMenuController::Build(const std::string& workstationId) {
  // The order matters: if the build completes at once, Refresh has turned the tile to UNASSIGNED
  // before it is looked up. If it takes longer, the tile has another state and the animation does
  // nothing.
  _zones->LevelUpZone(workstationId);
  if (StaffTile* tile = menu->FindTile(workstationId)) tile->PlayUnlockAnimation();
}

}  // namespace ambervine::ui
