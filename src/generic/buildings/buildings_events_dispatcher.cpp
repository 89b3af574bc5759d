/*
 * Watches the buildings by comparing whether each is under construction with what the last check
 * saw. Initialize takes the starting picture, so that the buildings found then are not announced
 * as new. Tick runs a check once a cycle while enabled, and each check replaces the picture and
 * tells the bus of the differences.
 */
#include "generic/buildings/buildings_events_dispatcher.h"

#include <utility>
#include <vector>

#include "engine/base/clock.h"
#include "generic/buildings/building_system.h"
#include "generic/model/building.h"
#include "kernel/server/error_codes.h"

namespace ambervine::generic {

void BuildingsEventsDispatcher::Initialize() {
  for (const auto& [id, building] : *_buildingsWarehouse) {
    _buildingsStateHistory.insert_or_assign(id, building->IsBuilding());
  }
}

void BuildingsEventsDispatcher::Enable() {
  _isEnabled = true;
  _timeElapsed = 0;
}

void BuildingsEventsDispatcher::Tick() {
  if (!_isEnabled) return;
  // The tick that fills the cycle doesn't check; the next one does. With a cycle of 1 and ticks of
  // 0.4 the sum goes 0.4, 0.8, 1.2, and the fourth tick checks.
  if (_timeElapsed < checkCycle) {
    _timeElapsed += _clock->DeltaTime();
    return;
  }
  _timeElapsed = 0;
  CheckForEvents();
}

void BuildingsEventsDispatcher::CheckForEvents() {
  // Who hears of a building may change others; the next check tells of those.
  std::vector<std::shared_ptr<Building>> buildings;
  for (const auto& [id, building] : *_buildingsWarehouse) buildings.push_back(building);
  // Starting from an empty history drops buildings that have left the warehouse.
  const auto before = std::exchange(_buildingsStateHistory, {});
  for (const auto& building : buildings) {
    const bool* wasBuilding = before.Find(building->GetId());
    // Without an earlier entry a building is new, and so not finished in the same check, even if
    // its time is over.
    const bool isFinished =
        wasBuilding && ((*wasBuilding && !building->IsBuilding()) || FinishOverdue(*building));
    // Read after FinishOverdue, which may have ended the construction, and stored before the bus
    // is told, so that what listeners change shows up as a difference next time.
    _buildingsStateHistory.insert_or_assign(building->GetId(), building->IsBuilding());
    if (!wasBuilding) _messageBus->Notify(BuildingCreatedEvent(building));
    if (isFinished) _messageBus->Notify(BuildingFinishedEvent(building));
  }
}

bool BuildingsEventsDispatcher::FinishOverdue(const Building& building) {
  // The order matters: the remaining time is asked only for a building under construction, whose
  // target is one above its present level, and FinishBuild runs only at zero or less. A refusal
  // gives false.
  return building.IsBuilding() &&
         _buildingSystem->CalculateBuildRemainingTime(building.GetId(), building.Level() + 1) <=
             0 &&
         _buildingSystem->FinishBuild(building.GetId(), true) == kernel::ErrorCodes::BuildingsNone;
}

void DIBuildingsEventsDispatcher::InstallBindings(Container& container) const {
  container.Single<BuildingsEventsDispatcher>();
}

}  // namespace ambervine::generic
