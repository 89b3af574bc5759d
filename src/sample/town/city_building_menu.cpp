/*
 * Shows the town and passes the player's presses on to the building system. The selection is kept
 * as two ids, one of a building and one of a kind, and the building is looked up again whenever it
 * is needed. A press runs an operation and writes its code to `resultLabel`; all other labels and
 * lists are filled anew in each frame by `Refresh`. The same frame also ends constructions and
 * boosts, so these go on only while `OnUpdate` is called on an initialized menu.
 */
#include "sample/town/city_building_menu.h"

#include <algorithm>

#include "generic/buildings/building_system.h"
#include "kernel/data/game_static_model.h"
#include "kernel/server/error_codes.h"
#include "kernel/user/user_controller.h"
#include "kernel/user/user_model.h"
#include "tutorial/graph/tutorial_controller.h"

namespace ambervine::sample {

using generic::Building;

namespace {

constexpr const char* kNoneSelected = "NO BUILDING SELECTED";

}  // namespace

void BuildingCellView::Fill(const std::shared_ptr<Building>& building,
                            const std::string& selected) {
  // The id is kept so that a press can tell which building the cell shows.
  _buildingId = building->GetId();
  icon.Wear("Building" + building->Template().id);
  text.text = "Building " + _buildingId;
  state = _buildingId == selected ? ui::State::Selected : ui::State::None;
}

void TemplateOption::Fill(const Type& type, const std::string& selected) {
  // The key of the static model's table serves as the kind's id; the name is only for display.
  _templateId = type.first;
  text.text = type.second->name;
  state = _templateId == selected ? ui::State::Selected : ui::State::None;
}

CityBuildingMenu::CityBuildingMenu() {
  buildingsScroller.isSideways = true;
  create.Set("", "Create");
  createInstantly.Set("💎", "Create");
  build.Set("", "Build");
  buildInstantly.Set("💎", "Build");
  cancel.Set("", "Cancel");
  finishInstantly.Set("💎", "Finish");
  boost.Set("", "Boost");
  collect.Set("", "Collect");
  skip.Set("", "Skip");
  // The handler reads the id when it is pressed, not when the option is made. An option that has
  // been filled with another kind since then selects the one it shows now. The cells below work
  // likewise.
  templateIds.onMade = [this](TemplateOption& option) {
    Listen(option, [this, &option] { _selectedTemplate = option.TemplateId(); });
  };
  buildings.onMade = [this](BuildingCellView& cell) {
    Listen(cell, [this, &cell] { _selectedBuilding = cell.BuildingId(); });
  };
}

// Runs again after each login, so it drops the building chosen before and selects the first kind
// in the table, or none if the table is empty.
void CityBuildingMenu::InitializeInternal() {
  _buildingSystem->Init();
  _selectedBuilding.clear();
  const auto& types = _gameStaticModel->buildings;
  _selectedTemplate = types.empty() ? "" : types.begin()->first;
  // `Refresh` doesn't touch this label, so an old result would stay.
  resultLabel.text.clear();
  Refresh();
}

void CityBuildingMenu::SubscribeToEventsInternal() {
  // Each of them spends resources.
  auto raise = [this](auto operation) {
    // Read at the time of the press, so the new building is of the kind selected then. Its id is
    // asked for first, as the operation needs both.
    const std::string& type = _selectedTemplate;
    ShowResult(
        ((*_buildingSystem).*operation)(_buildingSystem->GetNewBuildingId(type), type, true));
  };
  auto buildWith = [this](auto operation) {
    // `Do` runs the lambda before it returns, and only after it has found the building. So the
    // references stay valid, and `Selected()` isn't null here.
    Do([&](const std::string& id) {
      return ((*_buildingSystem).*operation)(id, Selected()->Level(), true);
    });
  };
  using System = generic::BuildingSystem;
  // `raise` is copied into the handler, since the local one is gone when the button is pressed.
  Listen(create, [raise] { raise(&System::Create); });
  Listen(createInstantly, [raise] { raise(&System::CreateInstantly); });
  Listen(build, [buildWith] { buildWith(&System::Build); });
  Listen(buildInstantly, [buildWith] { buildWith(&System::BuildInstantly); });
  Listen(cancel, [this] { Do([this](auto& id) { return _buildingSystem->CancelBuild(id); }); });
  Listen(finishInstantly, [this] {
    Do([this](auto& id) { return _buildingSystem->FinishBuildInstantly(id, true); });
  });
  Listen(boost, [this] { Do([this](auto& id) { return _buildingSystem->BoostProduction(id); }); });
  Listen(collect, [this] { Collect(); });
  Listen(skip, [this] { _lesson->SkipTutorial(); });
}

// Searches by id instead of keeping a pointer, so a building that has been removed is simply not
// found. The list can hold null entries, which are passed over.
std::shared_ptr<Building> CityBuildingMenu::Selected() const {
  const auto& all = _buildingSystem->buildings();
  auto found = std::ranges::find_if(
      all, [this](const auto& one) { return one && one->GetId() == _selectedBuilding; });
  return found == all.end() ? nullptr : *found;
}

// `BuildingsNone` is the code for no error. Any other is shown as its number, so 7 becomes `ERROR:
// 7`.
void CityBuildingMenu::ShowResult(int code) {
  resultLabel.text =
      code == kernel::ErrorCodes::BuildingsNone ? "SUCCESS" : "ERROR: " + std::to_string(code);
}

void CityBuildingMenu::Do(const Operation& operation) {
  if (auto building = Selected()) {
    ShowResult(operation(building->GetId()));
  } else {
    resultLabel.text = std::string("ERROR: ") + kNoneSelected;
  }
}

// Doesn't go through `Do`, because `CollectResources` returns an amount and not a code;
// `ShowResult` would take it for an error number.
void CityBuildingMenu::Collect() {
  auto building = Selected();
  if (!building) {
    resultLabel.text = std::string("ERROR: ") + kNoneSelected;
    return;
  }
  int amount = _buildingSystem->CollectResources(building->GetId());
  // An amount of 0 is reported as a success too.
  resultLabel.text = "SUCCESS, resources collected: " + std::to_string(amount) +
                     ", resource id: " + building->GetResourceProduced(building->Level());
}

// Ending what is due comes before `Refresh`, so a finished building is shown at its new state in
// the same frame.
void CityBuildingMenu::OnUpdate() {
  if (!IsInitialized()) return;
  lesson.SetShown(_user->isTutorialRunning);
  _buildingSystem->UpdateTime();
  UpdateBuildings();
  Refresh();
}

void CityBuildingMenu::UpdateBuildings() {
  for (const auto& building : _buildingSystem->buildings()) {
    if (!building) continue;
    const std::string& id = building->GetId();
    // A construction that still has time left falls through to the second test, so its boost is
    // kept up to date. One that ends in this frame has its boost looked at in the next.
    if (building->IsBuilding() && _buildingSystem->CheckBuildCompletion(id)) {
      ShowResult(_buildingSystem->FinishBuild(id, true));
    } else if (building->IsBoosted()) {
      _buildingSystem->UpdateBoostState(id);
    }
  }
}

std::string CityBuildingMenu::TimesLeft() const {
  auto building = Selected();
  if (!building) return kNoneSelected;
  const std::string& id = building->GetId();
  // The time is asked for the level under construction, one above the present: a building at level
  // 2 asks for level 3. Without a construction it is 0.
  int build = building->IsBuilding()
                  ? _buildingSystem->CalculateBuildRemainingTime(id, building->Level() + 1)
                  : 0;
  int boost = building->IsBoosted() ? _buildingSystem->CalculateRemainingBoostTime(id) : 0;
  return "BUILD TIME LEFT: " + std::to_string(build) +
         "s, BOOST TIME LEFT: " + std::to_string(boost) + "s";
}

/// Every frame: what is collected arrives with the server's answer.
void CityBuildingMenu::Refresh() {
  // Null entries are left out, because `BuildingCellView::Fill` uses the building without a test.
  std::vector<std::shared_ptr<Building>> shown;
  std::ranges::copy_if(_buildingSystem->buildings(), std::back_inserter(shown),
                       [](const auto& building) { return building != nullptr; });
  buildings.Fill(shown, _selectedBuilding);
  templateIds.Fill(_gameStaticModel->buildings, _selectedTemplate);

  auto building = Selected();
  statsLabel.text = building ? building->GetId() + ", template: " + building->Template().id +
                                   ", level: " + std::to_string(building->Level())
                             : kNoneSelected;
  timeLeftLabel.text = TimesLeft();
  std::string amounts;
  for (const auto& [id, resource] : _gameStaticModel->resources) {
    // The separator is put before every entry but the first, giving for example `gold: 5, wood:
    // 3`.
    amounts += (amounts.empty() ? "" : ", ") + id + ": " +
               std::to_string(_userController->GetResourceAmount(id));
  }
  resourcesLabel.text = amounts;
}

}  // namespace ambervine::sample
