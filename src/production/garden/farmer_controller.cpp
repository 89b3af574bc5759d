/*
 * Chooses a farmer's next job and moves a fisher between shore and boat. TrySearchNewJob weighs
 * the load against the needs of the patch, notes the job in the model and sends its behaviour the
 * matching event. A fisher's view hangs from the boat while he sails; leaving the boat, despawning
 * and losing the zone all bring it back through RevertParentView. That method does nothing unless
 * the state is SAILING, so it has to run before the state is set to GROUNDED.
 */
#include "production/garden/farmer_controller.h"

#include "engine/scenery/person_figure.h"
#include "people/employees/employees_system.h"
#include "people/game/ambervine_people_view.h"
#include "production/garden/patch_zone.h"
#include "zones/slots/zone_slots_sub_controller.h"
#include "zones/storage/storage_container.h"
#include "zones/zone/zones_system.h"

namespace ambervine::production {

PatchZoneController* FarmerController::AssociatedPatch() const {
  return _zones->Find<PatchZoneController>(AssociatedZone->AssociatedZoneId());
}

bool FarmerController::TrySearchNewJob() {
  const PatchZoneController* patch = AssociatedPatch();
  if (!patch) return false;
  const zones::StorageRawData& load = Storage->RawData;
  auto tryTake = [this](eFarmerJob job, const char* event, bool isNeeded) {
    // The job chosen last is passed over until another one or SetIdle replaces it. After
    // Harvesting, a farmer with a load delivers next, even if more plots are ripe.
    if (FarmerData().CurrentJob == job || !isNeeded) return false;
    // Noted before the event goes out, so that whatever it starts finds the new job.
    FarmerData().CurrentJob = job;
    SendEvent(event);
    return true;
  };
  // The order is the priority, and the first job taken ends the search, so at most one event is
  // sent. With a full load, ripe plots don't count and the farmer delivers first.
  return tryTake(eFarmerJob::Harvesting, "HARVEST",
                 load.SharedFreeSpace() > 0 && patch->AnyPlotRequiresHarvesting()) ||
         tryTake(eFarmerJob::Delivering, "DELIVER", !load.IsEmpty()) ||
         tryTake(eFarmerJob::Seeding, "SEED", patch->AnyPlotRequiresSeeding()) ||
         tryTake(eFarmerJob::Irrigating, "IRRIGATE", patch->AnyPlotRequiresIrrigation());
}

std::vector<people::EmployeeController*> FarmerController::GetCoworkers() const {
  // A farmer who has just lost his zone is still counted with the garden of the last one.
  const std::string& zoneId = AssociatedZone->HasZone() ? AssociatedZone->AssociatedZoneId()
                                                        : AssociatedZone->LastAssociatedZoneId();
  auto* patch = _zones->Find<PatchZoneController>(zoneId);
  if (!patch || !patch->Garden()) return {};
  std::vector<people::EmployeeController*> coworkers;
  for (const PatchZoneController* each : patch->Garden()->Patches()) {
    for (people::EmployeeController* employee : _employees->FindEmployeesAtZone(each->Model().id)) {
      if (employee != this) coworkers.push_back(employee);
    }
  }
  return coworkers;
}

// Fishers

void FisherController::InitializeInternal() {
  FarmerController::InitializeInternal();
  FisherData().SailingState = eFisherSailingState::GROUNDED;
}

void FisherController::SpawnInWorldInternal() {
  FarmerController::SpawnInWorldInternal();
  // Remembered before any boat takes the view over; without it RevertParentView can't bring the
  // view back.
  if (AmbervineView()) _originalParent = AmbervineView()->Object().Parent();
}

void FisherController::DespawnFromWorldInternal() {
  // Comes before the base class despawns, while the view can still be moved.
  RevertParentView();
  FarmerController::DespawnFromWorldInternal();
}

void FisherController::RideBoat(const Ref<SceneObject>& boatPoint) {
  if (!AmbervineView() || !boatPoint) return;
  SceneObject& body = AmbervineView()->Object();
  // Kept from before the change of parent, for RevertParentView to restore.
  _lastScale = body.Local().scale;
  body.SetParent(boatPoint);
  SetRiding(true);
  Navigation->Teleport(boatPoint->Position(), boatPoint->World().rotation);
  FisherData().SailingState = eFisherSailingState::SAILING;
}

void FisherController::ExitBoat(const Ref<SceneObject>& groundPoint) {
  RevertParentView();
  if (!AmbervineView() || !groundPoint) return;
  Navigation->Teleport(groundPoint->Position(), groundPoint->World().rotation);
  FisherData().SailingState = eFisherSailingState::GROUNDED;
}

void FisherController::ComeAshore() {
  const PatchZoneController* patch = AssociatedPatch();
  // Without a patch, a free SPAWN slot or a view for it, he stays where he is.
  const auto* slot = patch ? patch->Slots->GetFreeSlotSafe(zones::eSlotType::SPAWN) : nullptr;
  const auto pier = slot ? slot->View() : nullptr;
  if (pier) Navigation->Teleport(pier->Position(), pier->Rotation());
}

// Needs a view, which both callers check first. A body without a PersonFigure is left as it is.
void FisherController::SetRiding(bool isRiding) {
  const Ref<SceneObject> body = AmbervineView()->BodyInstance();
  if (auto figure = body ? body->Get<PersonFigure>() : nullptr) figure->isRiding = isRiding;
}

void FisherController::RevertParentView() {
  if (!IsSailing() || !_originalParent || !AmbervineView()) return;
  SceneObject& body = AmbervineView()->Object();
  body.SetParent(_originalParent);
  SetRiding(false);
  // Read after the change of parent, so only the scale is put back and the rest of the new local
  // transform stays.
  Transform place = body.Local();
  place.scale = _lastScale;
  body.SetLocal(place);
}

void FisherController::OnEmployeeFreeFromZone(const std::string& zoneId) {
  FarmerController::OnEmployeeFreeFromZone(zoneId);
  RevertParentView();
  FisherData().SailingState = eFisherSailingState::GROUNDED;
}

}  // namespace ambervine::production
