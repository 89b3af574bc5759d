/*
 * Adapts the garden patch and its plots to water: seeding also irrigates, and the patch's view
 * carries a boat that follows the zone's level and life cycle. The boat is created by the view
 * when first asked for, and the controller reaches it only through the bound view. Code that needs
 * the boat therefore runs after the base class has bound the view and before it unbinds it.
 */
#include "production/garden/fishing_patch.h"

#include "engine/space/path_seeker.h"
#include "people/employees/employees_system.h"
#include "production/garden/farmer_controller.h"
#include "shell/globals/globals_system.h"
#include "shell/walk/unit_walk_system.h"
#include "tutorial/tutorial_ports.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"

namespace ambervine::production {

using world::eBubbleAlert;

void FishingPlotZoneController::Seed(bool isAuto) {
  // Read before the base call, because seeding can change the answer. A plot that did not need
  // seeding is not irrigated either.
  bool isNeeded = RequiresSeeding();
  PlotZoneController::Seed(isAuto);
  if (isNeeded) Irrigate(isAuto);
}

Ref<FishPatchBoatView> FishingPatchZoneView::BoatView() {
  // Asking is what creates the boat; later calls return the same one while the reference holds.
  // The path seeker is restricted to water.
  if (!_boat) {
    SceneObject& boat = Object().AddChild("Boat");
    boat.Add<PathSeeker>(Surface::Water);
    _boat = boat.Add<FishPatchBoatView>();
  }
  return _boat;
}

Vector3 FishingPatchZoneView::DockingDirection() const {
  const Vector3 forward(0, 0, 1);
  Ref<SceneObject> dock = DockingPoint();
  // Without a dock the boat faces along +Z, the same direction that an unrotated dock would give.
  return dock ? dock->World().rotation * forward : forward;
}

FishingPatchZoneView* FishingPatchZoneController::FishingPatchView() const {
  return dynamic_cast<FishingPatchZoneView*>(AmbervineView());
}

Ref<FishPatchBoatView> FishingPatchZoneController::Boat() const {
  return FishingPatchView() ? FishingPatchView()->BoatView() : nullptr;
}

std::vector<FishingPlotZoneController*> FishingPatchZoneController::FishingPlots() const {
  return Hierarchy->FindAll<FishingPlotZoneController>();
}

FisherController* FishingPatchZoneController::SailingFisher() const {
  auto* fisher = _employees->Find<FisherController>(PatchModel().FarmerId);
  // A farmer who is ashore counts as none, so callers only move someone who really is on the boat.
  return fisher && fisher->IsSailing() ? fisher : nullptr;
}

void FishingPatchZoneController::ResetBoat() {
  Ref<FishPatchBoatView> boat = Boat();
  // Stays null without a boat as well, so the one test below covers a missing view, boat or dock.
  const Ref<SceneObject> dock = boat ? FishingPatchView()->DockingPoint() : nullptr;
  if (dock) boat->Teleport(dock->Position(), dock->World().rotation);
}

void FishingPatchZoneController::ShowViewCurrentLevel() {
  PatchZoneController::ShowViewCurrentLevel();
  Ref<FishPatchBoatView> boat = Boat();
  if (!boat) return;
  // Who is at sea steps from the old boat onto the new one.
  FisherController* fisher = boat->CurrentLevel() != Model().level ? SailingFisher() : nullptr;
  // The fisher must leave before SetLevel, and the ride point is asked for only afterwards, so
  // that it belongs to the new level. With the boat at level 1 and the zone at 2 the fisher
  // changes over; at equal levels it stays aboard undisturbed.
  if (fisher) fisher->ExitBoat(FishingPatchView()->RidingPoint());
  boat->SetLevel(Model().level);
  if (fisher) fisher->RideBoat(boat->RidePoint());
}

void FishingPatchZoneController::BindViewInternal(const Ref<zones::IZoneView>& view) {
  // The base call comes first, since the boat is found through the view it binds. The boat is
  // initialized before it is placed at the dock.
  PatchZoneController::BindViewInternal(view);
  if (Ref<FishPatchBoatView> boat = Boat()) boat->Initialize(*_walkSystem);
  ResetBoat();
}

void FishingPatchZoneController::UnbindViewInternal() {
  // The reverse order of binding: once the base class has let go of the view, Boat could no longer
  // find the boat.
  if (Ref<FishPatchBoatView> boat = Boat()) boat->Dispose();
  PatchZoneController::UnbindViewInternal();
}

/// A new one may begin with what its city is known for.
void FishingPatchZoneController::Initialize() {
  PatchZoneController::Initialize();
  // A zone whose static id is "lake" looks for "FIRST_CROP_lake". Without that key nothing is
  // grown.
  const std::string key = "FIRST_CROP_" + Model().staticModel.id;
  if (_globals->HasKey(key)) Grow(_globals->GetString(key));
}

void FishingPatchZoneController::Dispose() {
  if (Ref<FishPatchBoatView> boat = Boat()) boat->Dispose();
  PatchZoneController::Dispose();
}

void FishingPatchZoneController::OnEmployeeFreeFromZone(int employeeId) {
  PatchZoneController::OnEmployeeFreeFromZone(employeeId);
  // With its fisher released, the boat is put back at the dock in one step instead of sailing
  // there.
  ResetBoat();
}

bool FishingPatchZoneController::IsUnlockedInternal() const {
  return PatchZoneController::IsUnlockedInternal() &&
         _tutorials->HasBegun("NEW_TUT_FISHING_FARM_2");
}

void FishingPatchZoneController::TryShowAlertsInternal() {
  FishingPatchZoneView* view = FishingPatchView();
  if (!view) return;
  // An assigned farmer suppresses both alerts. Otherwise seeding wins over harvesting: with one
  // plot waiting for each, FISH_FOOD is shown.
  ShowAlert(*view, HasFarmerAssigned()           ? eBubbleAlert::UNKNOWN
                   : AnyPlotRequiresSeeding()    ? eBubbleAlert::FISH_FOOD
                   : AnyPlotRequiresHarvesting() ? eBubbleAlert::FISH_WEB
                                                 : eBubbleAlert::UNKNOWN);
}

}  // namespace ambervine::production
