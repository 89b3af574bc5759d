/*
 * Takes a plot through its cycle: IDLE, SEEDED, IRRIGATED, GROWING, HARVESTABLE and back to IDLE.
 * Seed and Irrigate check the state and move it on, and irrigation starts a timed job whose end
 * puts the crop into Storage. Harvest takes units out but leaves the state alone; Tick resets the
 * plot once none are left. The crop and its numbers come from the parent patch. Payment is a
 * separate step that the caller makes before Seed or Irrigate.
 */
#include "production/garden/plot_zone.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/records/fields.h"
#include "production/garden/crop_events.h"
#include "production/garden/garden_bonuses.h"
#include "production/garden/patch_zone.h"
#include "production/garden/plot_visuals.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/game/world_indicators.h"
#include "zones/game/zone_job.h"
#include "zones/storage/storage_displayer.h"
#include "zones/storage/transfer_container_system.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"

namespace ambervine::production {

// Stored saves know it by this name.
RECORD_DESCRIPTION(PlotSaveModel) {
  record
      .Name(
          "Brenvale.Ambervine.Modules.Garden.Domain.Runtime.PersistenceModels.PlotSaveModel, "
          "Brenvale.Ambervine.Modules.Garden.Domain.Runtime")
      .DerivesFrom<zones::AmbervineZoneSaveModel>();
  ADD_RECORD_FIELDS(PlotSaveModel, PlotState, Items)
}

PlotZoneController::PlotZoneController(std::unique_ptr<zones::ZoneModel> model)
    : AmbervineZoneController(std::move(model)) {}
PlotZoneController::~PlotZoneController() = default;

PatchZoneController* PlotZoneController::Patch() const {
  return dynamic_cast<PatchZoneController*>(Hierarchy->ParentZone());
}

// What it needs

bool PlotZoneController::IsBuiltAndHasCropAssigned() const {
  return IsBuilt() && Patch() && Patch()->PatchModel().HasCropAssigned();
}

bool PlotZoneController::RequiresSeeding() const {
  return IsBuiltAndHasCropAssigned() && PlotModel().State == ePlotState::IDLE;
}

bool PlotZoneController::RequiresIrrigation() const {
  return IsBuiltAndHasCropAssigned() && PlotModel().State == ePlotState::SEEDED;
}

bool PlotZoneController::RequiresHarvesting() const {
  return IsBuiltAndHasCropAssigned() && PendingAmountToCollect() > 0;
}

int PlotZoneController::PendingAmountToCollect() const {
  if (PlotModel().State != ePlotState::HARVESTABLE || !Patch()) return 0;
  // Counts the patch's present crop alone, so units of a former crop count as nothing to collect.
  return Storage->RawData.GetItemAmount(Patch()->PatchModel().CropId());
}

// The work

void PlotZoneController::LogRefusal(const char* what) const {
  Log::Error("#GARDEN# plot with id = " + Model().id + " does not requires " + what +
             " or does not have crop");
}

void PlotZoneController::SetState(ePlotState state) {
  // The visuals read the state from the model, so it is written first.
  PlotModel().State = state;
  _visuals->Refresh();
}

void PlotZoneController::Seed(bool isAuto) {
  if (!RequiresSeeding()) return LogRefusal("seeding");
  SetState(ePlotState::SEEDED);
  _events->OnPlotSeeded(*this, isAuto);
}

void PlotZoneController::Irrigate(bool isAuto) {
  // The qualified call uses this class's own check, even if a subclass overrides it.
  if (!PlotZoneController::RequiresIrrigation()) return LogRefusal("irrigation");
  SetState(ePlotState::IRRIGATED);
  // Listeners hear of the watering while the state is still IRRIGATED, before the job exists.
  _events->OnPlotIrrigated(*this, isAuto);
  StartGrowing();
}

void PlotZoneController::StartGrowing() {
  // Needs a patch, which the check in Irrigate has made sure of.
  auto job =
      Job->CreateJob({.Listener = *this,
                      .Duration = Patch()->GetCurrentCropGrowTime(true),
                      .BindingPoint = AmbervineView() ? AmbervineView()->timedJobPoint : nullptr,
                      .Type = "crops",
                      .SpeedFactor = _bonuses->CreateGrowSpeedFactor(*this)});
  // The job is in place before the state becomes GROWING, because the redraw in SetState then
  // reads its progress.
  job->Start();
  SetState(ePlotState::GROWING);
}

void PlotZoneController::OnJobProgress(zones::TimedJobController& job) {
  AmbervineZoneController::OnJobProgress(job);
  if (Patch() && Patch()->PatchModel().HasCropAssigned()) _visuals->Refresh();
}

void PlotZoneController::OnJobFinished(zones::TimedJobController& job) {
  AmbervineZoneController::OnJobFinished(job);
  // A job that ends after the plot has left GROWING, for instance through a reset, yields nothing.
  if (PlotModel().State != ePlotState::GROWING || !Patch()) return;
  SetState(ePlotState::HARVESTABLE);
  // Luck may add to the amount here. If it comes to 0, the next Tick finds nothing to collect and
  // resets the plot.
  Storage->RawData.AddAmount(Patch()->PatchModel().CropId(),
                             std::max(0, Patch()->CalculateAmountGenerated(true)));
  _events->OnPlotGrown(*this);
}

int PlotZoneController::Harvest(int maxAmount, bool isAuto) {
  if (!RequiresHarvesting()) {
    LogRefusal("harvesting");
    return 0;
  }
  int pending = PendingAmountToCollect();
  // The check above guarantees that pending is over 0, so the bounds of the clamp are in order. A
  // negative maximum takes nothing.
  int amount = std::clamp(maxAmount, 0, pending);
  Storage->RawData.SubtractAmount(Patch()->PatchModel().CropId(), amount);
  // The extra unit doesn't come out of Storage and needs a free place: with 5 pending, a maximum
  // of 5 allows no roll, while 6 may give 6.
  if (pending < maxAmount && _bonuses->TryRollPlotBonus(*this, "PRODUCE_EXTRA")) ++amount;
  _events->OnPlotHarvested(*this, amount, isAuto);
  return amount;
}

void PlotZoneController::Reset() {
  // With the state already IDLE, OnJobFinished would ignore an end reported while the job is
  // cancelled.
  SetState(ePlotState::IDLE);
  if (Job->HasJob()) Job->CancelJob();
  // Sent before Storage is cleared, so listeners can still read what is lost.
  _events->OnPlotReset(*this);
  Storage->Clear();
}

void PlotZoneController::ShowGoods() {
  if (!AmbervineView() || !_goods) return;
  _goods->Initialize();
  _goods->Refresh();
}

void PlotZoneController::Tick(float deltaTime) {
  AmbervineZoneController::Tick(deltaTime);
  // Harvested, or ripe with what the patch grew before.
  bool isRipe = PlotModel().State == ePlotState::HARVESTABLE;
  if (IsBuilt() && isRipe && PendingAmountToCollect() == 0) Reset();
}

// Costs

bool PlotZoneController::TryPayMoneyCost(bool isAuto) {
  double cost = 0;
  // The cost is filled in by the payment; an indicator appears only after it succeeds.
  if (!_payments->TrySpendMoneyCost(*this, isAuto, cost)) return false;
  ShowCost("MONEY", cost);
  return true;
}

bool PlotZoneController::TryPayWaterCost(bool isAuto) {
  int cost = 0;
  if (!_payments->TrySpendWaterCost(*this, isAuto, cost)) return false;
  ShowCost("WATER", cost);
  return true;
}

void PlotZoneController::ShowCost(const char* kind, double cost) {
  Ref<SceneObject> pivot = GetStorageBindingPoint(*Storage);
  if (cost != 0 && pivot) {
    // Shown as a loss in whole units: a cost of 12.9 appears as -12. A free action or a plot
    // without a pivot shows nothing.
    _indicators->SpawnIndicator(pivot->Position(), kind, -static_cast<int>(cost));
  }
}

// Life

void PlotZoneController::Initialize() {
  AmbervineZoneController::Initialize();
  // Storage comes before the displayer, which is created on it.
  Storage = _containers->Create(zones::eStorageContainerType::Output, *this, this);
  _visuals = _visualsFactory.Create(*this);
  _goods = _displayers.Create(*Storage, zones::eStorageContainerType::Warehouse);
  // With a farmer the goods stay hidden. The patch calls ShowGoods when one comes or goes, so that
  // this is asked again.
  _goods->SetVisibilityCondition([this] { return Patch() && !Patch()->HasFarmerAssigned(); });
}

void PlotZoneController::Dispose() {
  _visuals->Dispose();
  // The displayer goes before the Storage it shows. ShowGoods tests _goods, so a call after this
  // does nothing.
  _goods->Dispose();
  _goods.reset();
  Storage.reset();
  AmbervineZoneController::Dispose();
}

void PlotZoneController::RefreshZoneLogicInternal() {
  AmbervineZoneController::RefreshZoneLogicInternal();
  if (IsBuilt()) _visuals->Refresh();
}

zones::StorageOwnership PlotZoneController::Ownership() const {
  return {Model().id, zones::StorageOwnership::ZONE};
}

Ref<SceneObject> PlotZoneController::GetStorageBindingPoint(const zones::StorageContainer&) const {
  return AmbervineView() ? AmbervineView()->alertsPivot : nullptr;
}

std::unique_ptr<zones::AmbervineZoneSaveModel> PlotZoneController::GeneratePersistentModel() const {
  return std::make_unique<PlotSaveModel>();
}

std::unique_ptr<zones::ZoneSaveModel> PlotZoneController::SaveInternal() const {
  auto record = AmbervineZoneController::SaveInternal();
  auto& saveModel = static_cast<PlotSaveModel&>(*record);
  saveModel.PlotState = PlotModel().State;
  // State and goods are saved together: a plot loaded as HARVESTABLE without goods would be reset
  // at its first Tick.
  saveModel.Items = Storage->ToDictionary();
  return record;
}

void PlotZoneController::LoadInternal(const zones::ZoneSaveModel& record) {
  AmbervineZoneController::LoadInternal(record);
  const auto* saveModel = dynamic_cast<const PlotSaveModel*>(&record);
  if (!saveModel) return;
  // A state without a name is unknown to the enum. The plot then keeps its present state, and
  // neither goods nor job are loaded.
  if (NameOf(saveModel->PlotState).empty()) {
    return Log::Error("#PLOT VISUALS SUB CONTROLLER# State " +
                      std::to_string(static_cast<int>(saveModel->PlotState)) +
                      " not supported, clearing plot visuals");
  }
  Storage->Load(saveModel->Items);
  // Set before the job is loaded, since OnJobFinished accepts an end only while GROWING.
  PlotModel().State = saveModel->PlotState;
  if (!saveModel->timedJob) return;
  // The duration is the saved one, not the crop's present growth time, so a crop keeps the length
  // it started with. The speed factor is created anew.
  Job->Load(saveModel->timedJob.get(),
            {.Listener = *this,
             .Duration = saveModel->timedJob->duration,
             .BindingPoint = AmbervineView() ? AmbervineView()->timedJobPoint : nullptr,
             .Type = saveModel->timedJob->type,
             .SpeedFactor = _bonuses->CreateGrowSpeedFactor(*this)});
}

}  // namespace ambervine::production
