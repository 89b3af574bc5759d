/*
 * Drives a farmer through the states of its behaviour graph: strolling until a job turns up, and
 * working at a plot. A plot state picks the closest plot in need, notes its id in the farmer's
 * data and starts one routine that walks, pays, runs a timed job and then changes the plot.
 * Seeding, watering and harvesting share that routine and differ by the Work table from GetWork
 * and by ChangePlot. The noted plot id is shared state: speed bonuses look the plot up by it, so
 * it must be set before the job begins.
 */
#include "production/garden/farmer_states.h"

#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "people/commands/people_animation_use_cases.h"
#include "people/commands/people_movement_use_cases.h"
#include "people/game/ambervine_people_view.h"
#include "production/garden/patch_zone.h"
#include "zones/commands/zone_use_cases.h"
#include "zones/storage/storage_container.h"

namespace ambervine::production {

using world::eBubbleAlert;
using zones::eSlotType;

RECORD_DESCRIPTION(FarmerBaseState) {
  record.DerivesFrom<people::EmployeeGraphBaseState>();
}
RECORD_DESCRIPTION(FarmerPlotState) {
  record.DerivesFrom<FarmerBaseState>();
}
DERIVED_RECORD_FIELDS(FarmerIdleState, FarmerBaseState)
DERIVED_RECORD_FIELDS(FarmerSeedState, FarmerPlotState)
DERIVED_RECORD_FIELDS(FarmerIrrigateState, FarmerPlotState)
DERIVED_RECORD_FIELDS(FarmerHarvestState, FarmerPlotState)

Routine FarmerBaseState::WalkTo(Ref<zones::SlotController> slot) {
  // Without a slot the walk counts as done at once, so callers need no check of their own. The
  // command stays in a local because it has to outlive the wait on Execute.
  if (!slot) co_return;
  auto walk = _movement->MoveToSlot(*Farmer(), *slot, true);
  co_await walk->Execute();
}

Routine FarmerBaseState::ResetToIdle() {
  auto reset = _animation->ResetToIdle(*Farmer());
  co_await reset->Execute();
}

// Idle

void FarmerIdleState::OnEnter() {
  if (!Farmer()) return;
  Farmer()->SetIdle();
  // No plot is being worked on while idle, so an id left from earlier work must not linger. This
  // comes before the job search, which may already lead on to another state.
  Farmer()->FarmerData().CurrentPlotId.clear();
  // When a job is found right away neither routine is started, so the farmer does not set off on a
  // stroll.
  if (Farmer()->TrySearchNewJob()) return;
  StartRoutine(SearchForJob());
  StartRoutine(Stroll());
}

Routine FarmerIdleState::SearchForJob() {
  constexpr double kInterval = 0.5;  // seconds
  while (true) {
    // Waits first, because OnEnter has only just searched. The result is ignored and the loop has
    // no exit of its own.
    co_await Seconds(kInterval);
    Farmer()->TrySearchNewJob();
  }
}

Routine FarmerIdleState::PrepareIdle() {
  co_return;
}

Routine FarmerIdleState::Stroll() {
  constexpr double kRetry = 2;  // seconds
  FarmerController& farmer = *Farmer();
  while (true) {
    // Gives every pass at least one frame of delay, even if the preparation and the walk finish
    // immediately; otherwise the loop could spin without yielding.
    co_await NextFrame();
    co_await PrepareIdle();
    // The slot of the previous stroll is handed to the search; on the first pass after entering it
    // is null.
    auto* slot = _slots->FindFreeSlotOfTypeSafe(farmer.AssociatedZone->AssociatedZoneId(),
                                                eSlotType::IDLE, _lastSlot.Get());
    if (!slot) {
      Log::Error("Could not find any free slot of type = IDLE. Retrying in 2 seconds");
      co_await Seconds(kRetry);
      continue;
    }
    _lastSlot = slot;
    // Taken before the walk, not on arrival. OnExit gives it back, also when the state ends
    // halfway there.
    farmer.Slot->LockSlot(*slot);
    auto walk = _movement->MoveToSlotAndAnimate(farmer, *slot, true, true);
    co_await walk->Execute();
  }
}

void FarmerIdleState::OnExit() {
  FarmerBaseState::OnExit();
  if (Farmer()) Farmer()->Slot->FreeCurrentSlot();
  _lastSlot = nullptr;
}

// Work at a plot

FarmerPlotState::FarmerPlotState() = default;
// Defined here because the header only forward-declares FixedTimedJobCommand, and the unique_ptr
// that holds it needs the complete type to delete it.
FarmerPlotState::~FarmerPlotState() = default;

void FarmerPlotState::OnEnter() {
  if (!Farmer() || !Farmer()->AmbervineView()) return;
  PatchZoneController* patch = Farmer()->AssociatedPatch();
  const Work& work = GetWork();
  PlotZoneController* plot = nullptr;
  if (patch) {
    // Only plots that pass this work's own test compete for being closest. A farmer without a
    // patch skips the search and ends in the same error branch as one whose patch has no plot in
    // need.
    plot = patch->FindClosestPlot(
        Farmer()->AmbervineView()->Position(),
        [&](const PlotZoneController& each) { return (each.*work.isNeeded)(); });
  }
  if (!plot) {
    Log::Error("#GARDEN# farmer is in " + std::string(work.name) +
               " state but could not find any plot that required " + std::string(work.required));
    return SendEvent("IDLE");
  }
  const std::string& plotId = plot->Model().id;
  // Must precede DoWork: the speed factor made in DoJob finds the plot through this id, and so
  // does a fisher's boat trip.
  Farmer()->FarmerData().CurrentPlotId = plotId;
  auto* slot = _slots->FindFreeSlotOfTypeSafe(plotId, work.slot, nullptr);
  if (!slot) {
    Log::Error("#GARDEN# plot with id = " + plotId + " does not have any " +
               std::string(NameOf(work.slot)) + " slot");
    return SendEvent("IDLE");
  }
  StartRoutine(DoWork(plot, slot));
}

Routine FarmerPlotState::DoMovement(Ref<zones::SlotController> slot) {
  co_await WalkTo(slot);
}

Routine FarmerPlotState::DoWork(Ref<PlotZoneController> plot, Ref<zones::SlotController> slot) {
  const Work& work = GetWork();
  FarmerController& farmer = *Farmer();
  // Order matters: the farmer arrives before it pays, and pays before it works. Plot and slot come
  // as Ref by value, so the coroutine keeps its own copies over the waits.
  co_await ResetToIdle();
  co_await DoMovement(slot);
  if (work.tryPay) co_await Pay(plot);
  // Walking and waiting for payment can take long, so plot, slot and crop are tested again here.
  // The crop test also guards the read of the crop's time below.
  if (!plot || !slot || !plot->Patch()->PatchModel().HasCropAssigned()) {
    co_return SendEvent("IDLE");
  }
  _animation->PlaySlotAnimationNoWait(farmer, *slot);
  auto seconds = static_cast<float>(plot->Patch()->PatchModel().Crop->*work.seconds);
  // Some do it at once, and some have to do it again.
  while (true) {
    // Two independent rolls per pass. If the instant roll misses, the job runs in full; if the
    // fail roll then hits, the whole pass is repeated. Payment lies before the loop, so a repeat
    // costs nothing more.
    if (!farmer.EmployeeModel().TryRollTraitEffectChance("CHANCE_INSTANT_JOB")) {
      co_await DoJob(seconds);
    }
    if (!farmer.EmployeeModel().TryRollTraitEffectChance("CHANCE_FAIL_JOB")) break;
    // Keeps a farmer that is both instant and failing from going round many times within one
    // frame.
    co_await NextFrame();
  }
  co_await ResetToIdle();
  if (plot) ChangePlot(*plot);
}

Routine FarmerPlotState::Pay(Ref<PlotZoneController> plot) {
  constexpr double kFirstWait = 0.5, kWait = 1;  // seconds
  const Work& work = GetWork();
  // Tries to pay at once, so the alert shows only if that fails.
  if (!plot || (*plot.*work.tryPay)(true)) co_return;
  Farmer()->ShowAlertView(work.needsPayment);
  // The next tries come 0.5, 1.5, 2.5 seconds after the alert appears and so on, until one
  // succeeds or the plot is gone.
  co_await Seconds(kFirstWait);
  while (plot && !(*plot.*work.tryPay)(true)) co_await Seconds(kWait);
  Farmer()->HideAlertView();
}

Routine FarmerPlotState::DoJob(float seconds) {
  FarmerController& farmer = *Farmer();
  Ref<SceneObject> pivot = farmer.AmbervineView()->AlertsPivot();
  // Kept in a member so that OnExit can drop it when the state ends before the job does. Without a
  // pivot the position falls back to a default Vector3. The speed factor is made anew for each
  // job, so a repeated job gets its own.
  _job = _timedJobs->DoTimedJob(seconds, pivot ? pivot->Position() : Vector3(),
                                (*_bonuses.*GetWork().speed)(farmer));
  farmer.FarmerData().IsWorkingOnJob = true;
  co_await _job->Execute();
  farmer.FarmerData().IsWorkingOnJob = false;
  _job.reset();
}

// Cleans up for every way out, including leaving in the middle of a payment or a job, when the
// closing lines of Pay and DoJob are not reached.
void FarmerPlotState::OnExit() {
  FarmerBaseState::OnExit();
  _job.reset();
  if (!Farmer()) return;
  Farmer()->FarmerData().CurrentPlotId.clear();
  Farmer()->FarmerData().IsWorkingOnJob = false;
  Farmer()->HideAlertView();
}

// The plot's change sends whoever seeds or waters back to idle.

const FarmerPlotState::Work& FarmerSeedState::GetWork() const {
  // Static, so the reference that DoWork holds across its waits stays valid.
  static const Work work = {.name = "SEED",
                            .required = "seeding",
                            .slot = eSlotType::SEED,
                            .isNeeded = &PlotZoneController::RequiresSeeding,
                            .tryPay = &PlotZoneController::TryPayMoneyCost,
                            .needsPayment = eBubbleAlert::NEED_MONEY,
                            .seconds = &CropStaticModel::seedTimeAuto,
                            .speed = &GardenBonusesService::CreateSeedAutoSpeedFactor};
  return work;
}

void FarmerSeedState::ChangePlot(PlotZoneController& plot) {
  plot.Seed(true);
}

const FarmerPlotState::Work& FarmerIrrigateState::GetWork() const {
  static const Work work = {.name = "IRRIGATE",
                            .required = "irrigation",
                            .slot = eSlotType::IRRIGATE,
                            .isNeeded = &PlotZoneController::RequiresIrrigation,
                            .tryPay = &PlotZoneController::TryPayWaterCost,
                            .needsPayment = eBubbleAlert::NEED_WATER,
                            .seconds = &CropStaticModel::irrigateTimeAuto,
                            .speed = &GardenBonusesService::CreateIrrigateAutoSpeedFactor};
  return work;
}

void FarmerIrrigateState::ChangePlot(PlotZoneController& plot) {
  plot.Irrigate(true);
}

const FarmerPlotState::Work& FarmerHarvestState::GetWork() const {
  // With tryPay null DoWork skips Pay, the only reader of needsPayment, so the alert value here is
  // never shown.
  static const Work work = {.name = "HARVEST",
                            .required = "harvesting",
                            .slot = eSlotType::HARVEST,
                            .isNeeded = &PlotZoneController::RequiresHarvesting,
                            .tryPay = nullptr,
                            .needsPayment = eBubbleAlert::UNKNOWN,
                            .seconds = &CropStaticModel::harvestTimeAuto,
                            .speed = &GardenBonusesService::CreateHarvestAutoSpeedFactor};
  return work;
}

void FarmerHarvestState::ChangePlot(PlotZoneController& plot) {
  zones::StorageRawData& load = Farmer()->Storage->RawData;
  const std::string cropId = plot.Patch()->PatchModel().CropId();
  // The free space for this crop caps the harvest: with room for 5, Harvest is asked for at most
  // 5, and if it returns 3, then 3 are loaded. A result of 0 adds nothing, and the farmer goes
  // idle either way.
  int amount = plot.Harvest(load.GetEmptySpace(cropId), true);
  if (amount > 0) load.AddAmount(cropId, amount);
  SendEvent("IDLE");
}

}  // namespace ambervine::production
