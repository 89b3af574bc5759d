/*
 * Replaces the walking parts of the farmer's states with boat trips, while choosing plots, paying
 * and working stay in the base states. Each state holds a FisherMovement, which boards at the
 * riding point, sails, and docks again. Whether the fisher is aboard is asked of the fisher each
 * time, so these steps can be called from either situation. Boat, slot and patch can vanish during
 * a wait and are tested again after it.
 */
#include "production/garden/fisher_states.h"

#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "people/commands/people_movement_use_cases.h"
#include "production/garden/fishing_patch.h"
#include "zones/zone/zones_system.h"

namespace ambervine::production {

DERIVED_RECORD_FIELDS(FisherIdleState, FarmerIdleState)
DERIVED_RECORD_FIELDS(FisherSeedState, FarmerSeedState)
DERIVED_RECORD_FIELDS(FisherHarverstState, FarmerHarvestState)
DERIVED_RECORD_FIELDS(FisherDeliverState, FarmerDeliverState)

namespace {

// The cast is unchecked: these states may only be given to a person that is a FisherController,
// and Farmer must not be null.
FisherController& FisherOf(const FarmerBaseState& state) {
  return static_cast<FisherController&>(*state.Farmer());
}

Vector3 Forward(const Ref<FishPatchBoatView>& boat) {
  return boat->Rotation() * Vector3(0, 0, 1);
}

}  // namespace

Ref<FishingPatchZoneController> FisherMovement::PatchOf(const FisherController& fisher) {
  // Gives null for no patch, for a patch of another kind and for one without a boat, so callers
  // need a single test.
  auto* patch = dynamic_cast<FishingPatchZoneController*>(fisher.AssociatedPatch());
  return patch && patch->Boat() ? patch : nullptr;
}

Routine FisherMovement::LookAhead(FisherController& fisher) const {
  Ref<FishingPatchZoneController> patch = PatchOf(fisher);
  if (!patch || !fisher.IsSailing()) co_return;
  auto look = _movement->LookTowards(fisher, Forward(patch->Boat()));
  co_await look->Execute();
}

Routine FisherMovement::SailTo(FisherController& fisher, Ref<zones::SlotController> slot,
                               std::string work) const {
  Ref<FishingPatchZoneController> patch = PatchOf(fisher);
  if (!patch) {
    // Only a missing patch is logged; a missing slot or slot view ends the trip silently.
    Log::Error("No fishing patch with ID " + fisher.AssociatedZone->AssociatedZoneId() +
               " found. Unable to perform " + work + " operation.");
  }
  if (!patch || !slot || !slot->View()) co_return;
  Ref<FishPatchBoatView> boat = patch->Boat();
  // A fisher already at sea skips the walk and the boarding and sails straight from where it is.
  if (Ref<SceneObject> quay = patch->FishingPatchView()->RidingPoint();
      fisher.IsOnGround() && quay) {
    auto walk = _movement->MoveToPosition(fisher, quay->Position(), quay->Position(),
                                          quay->World().rotation, true);
    co_await walk->Execute();
    if (!boat) co_return;
    fisher.RideBoat(boat->RidePoint());
  }
  co_await LookAhead(fisher);
  // The walk and the turn take time, so boat and slot are checked afresh before the slot's
  // position is read.
  if (!boat || !slot || !slot->View()) co_return;
  co_await boat->SailTo(slot->View()->Position());
  // Relies on the plot id that FarmerPlotState noted on entering. If the plot cannot be found, the
  // trip still counts as done, only without the turn towards it.
  auto* plot = _zones->Find<PlotZoneController>(fisher.FarmerData().CurrentPlotId);
  if (!plot || !plot->AmbervineView()) co_return;
  auto lookAtPlot = _movement->LookAt(fisher, plot->AmbervineView()->Object().Position());
  co_await lookAtPlot->Execute();
}

Routine FisherMovement::Dock(FisherController& fisher) const {
  // Makes the call free of effect ashore, which lets the idle state make it before every stroll.
  if (!fisher.IsSailing()) co_return;
  Ref<FishingPatchZoneController> patch = PatchOf(fisher);
  if (!patch) {
    Log::Error("Unable to find fishing patch with ID " + fisher.AssociatedZone->AssociatedZoneId() +
               ". Ignoring deliver command.");
  }
  if (!patch || !patch->FishingPatchView()->DockingPoint()) co_return;
  const FishingPatchZoneView& view = *patch->FishingPatchView();
  co_await patch->Boat()->SailTo(view.DockingPoint()->Position(), view.DockingDirection());
  // The patch may have lost its view during the trip, so the view is fetched again instead of
  // using the reference from before the wait.
  if (patch && patch->FishingPatchView()) {
    fisher.ExitBoat(patch->FishingPatchView()->RidingPoint());
  }
}

Routine FisherIdleState::PrepareIdle() {
  // Ashore there is nothing to wait for; the walk that follows takes its time.
  co_await _boat.Dock(FisherOf(*this));
}

Routine FisherSeedState::DoMovement(Ref<zones::SlotController> slot) {
  co_await _boat.SailTo(FisherOf(*this), slot, "seed");
}

Routine FisherHarverstState::DoMovement(Ref<zones::SlotController> slot) {
  co_await _boat.SailTo(FisherOf(*this), slot, "harvest");
}

// Waits one frame only, so nothing is picked up at sea; DoMovement runs the real pick-up after
// docking.
Routine FisherDeliverState::PickUpDeliveryContainer() {
  co_await NextFrame();
}

Routine FisherDeliverState::DoMovement() {
  co_await _boat.LookAhead(FisherOf(*this));
  co_await _boat.Dock(FisherOf(*this));
  // The base class must be named in both calls: a plain call would reach the one-frame override
  // above, or recurse into this method.
  co_await FarmerDeliverState::PickUpDeliveryContainer();
  co_await FarmerDeliverState::DoMovement();
}

}  // namespace ambervine::production
