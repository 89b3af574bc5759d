/*
 * Runs a zone of the game through its life: it creates the sub-controllers, ticks them, prices the
 * next level, decides whether it is unlocked, and brings the view in line with the model. Most
 * answers are worked out on demand from the model's level, the attributes and the requirements
 * service. Initialize must come before the energy, job and save methods, which use Job or
 * Attributes. ShowViewCurrentLevel picks what the view shows and then refreshes the zone's logic
 * and indicators. Employee zones find their workstations among the zones below them and keep the
 * workers in the stations' models.
 */
#include "zones/game/ambervine_zone_controller.h"

#include <algorithm>
#include <cmath>

#include "shell/bonuses/bonuses_system.h"
#include "tutorial/tutorial_ports.h"
#include "zones/game/ambervine_zone_build.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/game/zone_attributes.h"
#include "zones/game/zone_job.h"
#include "zones/game/zones_requirements_service.h"
#include "zones/slots/zone_slots_sub_controller.h"
#include "zones/timed_jobs/zone_timed_jobs_sub_controller.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"

namespace ambervine::zones {

AmbervineZoneController::AmbervineZoneController(std::unique_ptr<ZoneModel> model)
    : ZoneController(std::move(model)) {}
// Defined here, where the types of Job and Attributes are complete. In the header they are only
// declared, and a `unique_ptr` can't delete an incomplete type.
AmbervineZoneController::~AmbervineZoneController() = default;

AmbervineZoneView* AmbervineZoneController::AmbervineView() const {
  return dynamic_cast<AmbervineZoneView*>(BaseView().Get());
}

std::unique_ptr<ZoneBuildSubController> AmbervineZoneController::CreateBuild() {
  return _buildFactory.Create(*this);
}

void AmbervineZoneController::Initialize() {
  ZoneController::Initialize();
  Job = _jobFactory.Create(*this);
  Attributes = _attributesFactory.Create(*this);
  Attributes->Initialize();
}

void AmbervineZoneController::Dispose() {
  // The job goes first, while the base part of the zone is still in place.
  Job->Dispose();
  ZoneController::Dispose();
}

void AmbervineZoneController::Tick(float deltaTime) {
  ZoneController::Tick(deltaTime);
  _deltaAccumulated += deltaTime;
  if (_deltaAccumulated >= SLOWER_TICK_INTERVAl) {
    // `exchange` empties the counter before SlowerTick runs and passes on all that was gathered.
    // Two ticks of 0.3 seconds give one call with 0.6, and the next count starts at 0, not at 0.1.
    SlowerTick(std::exchange(_deltaAccumulated, 0.0f));
  }
}

// Prices

float AmbervineZoneController::GetRankUpPrice() const {
  float baseCost = AmbervineModel().GetBuildCost(AmbervineModel().NextLevel());
  // Workstations have their own discount, which also covers their first build.
  const char* bonusId = nullptr;
  if (Model().staticModel.zoneType == WORKSTATION_ZONE_TYPE) {
    bonusId = WORKSTATION_BONUS_ID;
  } else if (IsBuilt()) {  // the first build has no discount
    bonusId = ZONE_RANK_UP_BONUS_ID;
  }
  float discount = bonusId ? _bonusesSystem->GetGlobalBonus(bonusId) : 0;
  // A discount of 0.2 turns 1000 into 800. One above 1 would make the price negative, so it stops
  // at 0.
  return std::max(0.0f, baseCost * (1 - discount));
}

// Unlocking

bool AmbervineZoneController::IsInitialLevel() const {
  // A zone marked as initial counts its level 1 as a start too.
  return Model().level == 0 || (AmbervineModel().StaticModel().initial && Model().level == 1);
}

bool AmbervineZoneController::IsUnlocked() const {
  const std::string& id = Model().id;
  if (!_requirementsService->IsParentZoneRequirementFullfilled(id, 1)) return false;
  // Only a zone at its initial level is checked for the requirements of the level it has. Beyond
  // that, the parent's requirement and the subclass's own rule decide.
  if (IsInitialLevel() && _requirementsService->HasPendingRequirements(id, Model().level)) {
    return false;
  }
  return IsUnlockedInternal();
}

bool AmbervineZoneController::CanBeUpgraded() const {
  // Unlike IsUnlocked, this asks for the requirements of the next level. A build that waits to be
  // completed has to be completed first.
  return !IsAtMaxLevel() && !Model().readyToCompleteBuild && IsParentBuilt() && IsUnlocked() &&
         !_requirementsService->HasPendingRequirements(Model().id, Model().level + 1);
}

bool AmbervineZoneController::ShouldShowBuildIndicator() const {
  return IsEmptySpot() && !IsAtMaxLevel() && IsParentBuilt() && IsUnlocked();
}

bool AmbervineZoneController::ShouldShowUpgradeIndicator() const {
  return !_zoneSettings->disableUpgradeIndicator &&
         _requirementsService->CanBuyNextLevel(Model().id);
}

void AmbervineZoneController::RefreshWorldIndicators() {
  AmbervineZoneView* view = AmbervineView();
  if (!view) return;
  view->ShowBuildeable(ShouldShowBuildIndicator());
  view->ShowUpgradable(ShouldShowUpgradeIndicator());
  view->ShowReadyToComplete(Model().readyToCompleteBuild);
  // This indicator is stricter than the first one, as the next level may have no pending
  // requirements either.
  if (view->HasNewBuildeableIndicator() && IsUnlocked() &&
      !_requirementsService->HasPendingRequirements(Model().id, Model().level + 1)) {
    view->ShowNewBuidldeableIndicator();
  }
}

// Energy

int AmbervineZoneController::GetEnergyGeneratedAtLevel(int level) const {
  // What the whole city gains is counted once, by the energy system.
  const char* energy = ZonesAttributesConstants::ENERGY;
  // One attribute serves both directions: positive values generate, negative ones consume. A base
  // of 5 with a local bonus of 2.7 gives 7, as the fraction is cut off. A base of -4 with a bonus
  // of 1 gives 0 here.
  return std::max(
      0, static_cast<int>(static_cast<float>(Attributes->GetBaseAttributeValue(energy, level)) +
                          _bonusesSystem->GetLocalBonus(Model().id, energy)));
}

int AmbervineZoneController::GetEnergyConsumedAtLevel(int level) const {
  int energy =
      static_cast<int>(Attributes->GetBaseAttributeValue(ZonesAttributesConstants::ENERGY, level));
  // The sign is turned round, so -4 consumes 4 and a generating 5 consumes 0. The local bonus
  // plays no part in this.
  return std::max(0, -energy);
}

int AmbervineZoneController::GetCurrentEnergyConsumed() const {
  // At level 2 with the next level begun, the consumption of level 3 is counted.
  return GetEnergyConsumedAtLevel(Model().level + (IsNextLevelBegun() ? 1 : 0));
}

int AmbervineZoneController::GetEnergyConsumedForNextLevel() const {
  // One level beyond what GetCurrentEnergyConsumed counts, so that the difference between the two
  // covers a single step: level 4 against level 3 in a zone at level 2 that is being built.
  return GetEnergyConsumedAtLevel(Model().level + (IsNextLevelBegun() ? 2 : 1));
}

// Building and showing

void AmbervineZoneController::BuildInstantly() {
  if (IsAtMaxLevel()) return;
  // A build that is already running is finished instead of starting another. After LevelUp the
  // state is asked again, since there is something to finish only if a build is now running.
  if (!Build->IsBuilding()) Build->LevelUp(true);
  if (Build->IsBuilding()) Build->FinishBuildingProcess(true);
}

void AmbervineZoneController::ShowViewCurrentLevel() {
  int level = Model().level;
  AmbervineZoneView* view = AmbervineView();
  // The order matters: a build that waits to be completed is shown as an opening, even if the zone
  // is built or still building. A zone whose parent isn't built matches no branch unless it is
  // itself built, building or ready, and its view keeps what it shows.
  if (Model().readyToCompleteBuild) {
    if (view) view->ShowOpening(level);
  } else if (Build->IsBuilding()) {
    if (view) view->ShowBuilding(level);
  } else if (BaseView() && IsBuilt()) {
    BaseView()->ShowLevel(level);
    // What stands in it can be seen from its first level on.
    for (ZoneController* child : Hierarchy->Children()) child->ShowViewCurrentLevel();
  } else if (BaseView() && IsParentBuilt()) {
    BaseView()->ShowLevel(ZoneModel::NOT_BUILT_LEVEL);
  }
  // Runs in every case, also without a view.
  RefreshZoneLogic();
}

void AmbervineZoneController::RefreshZoneLogicInternal() {
  if (AmbervineZoneView* view = AmbervineView()) {
    view->RefreshSlots();
    if (!IsBuilt() && !Build->IsBuilding()) {
      bool isEmptySpot = !Model().readyToCompleteBuild && IsParentBuilt();
      // The left side is tested first, so RefreshVisibility is not called for a zone that isn't an
      // empty spot. The slots are refreshed only when it answers true.
      if (isEmptySpot && view->RefreshVisibility()) Slots->RefreshSlots();
      view->RefreshBuildeableIndicator();
    }
  }
  RefreshWorldIndicators();
}

void AmbervineZoneController::Enable() {
  if (AmbervineZoneView* view = AmbervineView()) view->Object().SetActive(true);
}

void AmbervineZoneController::Disable() {
  if (AmbervineZoneView* view = AmbervineView()) view->Object().SetActive(false);
}

std::unique_ptr<AmbervineZoneSaveModel> AmbervineZoneController::GeneratePersistentModel() const {
  return std::make_unique<AmbervineZoneSaveModel>();
}

std::unique_ptr<ZoneSaveModel> AmbervineZoneController::SaveInternal() const {
  // The virtual call lets a subclass supply its own kind of save model, such as the one for
  // employee zones, while the job is filled in here for all of them.
  auto saveModel = GeneratePersistentModel();
  saveModel->timedJob =
      Job->HasJob() ? std::make_unique<TimedJobSaveModel>(Job->CurrentJob()->Save()) : nullptr;
  return saveModel;
}

// Staff

EmployeeZoneController* WorkstationZoneController::ParentEmployeeZone() const {
  // Null if the parent is no employee zone or there is none.
  return dynamic_cast<EmployeeZoneController*>(Hierarchy->ParentZone());
}

std::unique_ptr<AmbervineZoneSaveModel> EmployeeZoneController::GeneratePersistentModel() const {
  return std::make_unique<EmployeeZoneSaveModel>();
}

bool WorkstationZoneController::IsUnlockedInternal() const {
  return _tutorials->HasBegun("NEW_TUT_EMPLOYEE");
}

std::vector<WorkstationZoneController*> EmployeeZoneController::Workstations() const {
  return Hierarchy->FindAll<WorkstationZoneController>();
}

int EmployeeZoneController::GetCurrentMaxWorkers() const {
  auto stations = Workstations();
  // Each built workstation holds one worker, so their number is the limit.
  return static_cast<int>(std::count_if(stations.begin(), stations.end(),
                                        [](auto* station) { return station->IsBuilt(); }));
}

int EmployeeZoneController::GetCurrentAssignedWorkers() const {
  auto stations = Workstations();
  return static_cast<int>(std::count_if(stations.begin(), stations.end(), [](auto* station) {
    // Stations that aren't built are left out here as well, so this count can't exceed
    // GetCurrentMaxWorkers.
    return station->IsBuilt() && station->WorkstationModel().HasWorker();
  }));
}

void EmployeeZoneController::OnEmployeeAssignedToZone(int employeeId) {
  for (WorkstationZoneController* station : Workstations()) {
    // The first station that is built and free gets the employee, and the return keeps the others
    // from getting the same one. If none is free, nothing happens.
    if (!station->IsBuilt() || station->WorkstationModel().HasWorker()) continue;
    return station->AssignWorker(employeeId);
  }
}

void EmployeeZoneController::OnEmployeeFreeFromZone(int employeeId) {
  for (WorkstationZoneController* station : Workstations()) {
    // Only the first built station with this worker is cleared. An id that no built station holds
    // changes nothing.
    if (!station->IsBuilt() || station->WorkstationModel().WorkerId != employeeId) continue;
    return station->RemoveWorker();
  }
}

}  // namespace ambervine::zones
