/*
 * Runs a patch: the one crop of its plots, what that crop costs and yields, and the bubble that
 * tells the player what is missing. The patch model points to the crop's row in the game data, and
 * costs, growth time and amounts are worked out from it on demand. Choosing a crop ends in Grow,
 * which resets the plots, while loading a save sets the crop directly. A new patch gets a crop in
 * Initialize and may swap it at its first refresh once built, just before its plots are unlocked.
 * After that SlowerTick keeps the bubble and the shown goods up to date.
 */
#include "production/garden/patch_zone.h"

#include <algorithm>
#include <limits>

#include <glm/geometric.hpp>

#include "engine/records/fields.h"
#include "production/garden/crop_events.h"
#include "production/garden/garden_bonuses.h"
#include "production/garden/plot_zone.h"
#include "production/water/water_system.h"
#include "zones/game/zone_attributes.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"

namespace ambervine::production {

using world::eBubbleAlert;

// Stored saves know it by this name.
RECORD_DESCRIPTION(PatchSaveModel) {
  record
      .Name(
          "Brenvale.Ambervine.Modules.Garden.Domain.Runtime.PersistenceModels.PatchSaveModel, "
          "Brenvale.Ambervine.Modules.Garden.Domain.Runtime")
      .DerivesFrom<zones::EmployeeZoneSaveModel>();
  ADD_RECORD_FIELDS(PatchSaveModel, CropId)
}

std::vector<PatchZoneController*> GardenZoneController::Patches() const {
  return Hierarchy->FindAll<PatchZoneController>();
}

// Plots

std::vector<PlotZoneController*> PatchZoneController::Plots() const {
  return Hierarchy->Find<PlotZoneController>(
      [](const PlotZoneController& plot) { return plot.IsBuilt(); });
}

GardenZoneController* PatchZoneController::Garden() const {
  // A parent zone of another type gives null as well.
  return dynamic_cast<GardenZoneController*>(Hierarchy->ParentZone());
}

bool PatchZoneController::AnyPlotRequiresSeeding() const {
  return std::ranges::any_of(Plots(), [](const auto* plot) { return plot->RequiresSeeding(); });
}

bool PatchZoneController::AnyPlotRequiresIrrigation() const {
  return std::ranges::any_of(Plots(), [](const auto* plot) { return plot->RequiresIrrigation(); });
}

bool PatchZoneController::AnyPlotRequiresHarvesting() const {
  return std::ranges::any_of(Plots(), [](const auto* plot) { return plot->RequiresHarvesting(); });
}

PlotZoneController* PatchZoneController::FindClosestPlot(const Vector3& position,
                                                         const Filter& filter) const {
  PlotZoneController* closest = nullptr;
  float shortest = std::numeric_limits<float>::max();
  for (PlotZoneController* plot : Plots()) {
    // A plot without a view has no position to measure from.
    if (!plot->AmbervineView() || !filter(*plot)) continue;
    // Squared distances are enough for comparing: an offset of (3, 0, 4) counts as 25. On a tie
    // the plot found first stays.
    Vector3 way = plot->AmbervineView()->Object().Position() - position;
    if (float distance = glm::dot(way, way); distance < shortest) {
      shortest = distance;
      closest = plot;
    }
  }
  return closest;
}

void PatchZoneController::UnlockPlots() {
  // Takes the unbuilt plots too, which Plots() leaves out. Sorting by id fixes which plots open
  // first, whatever their order in the hierarchy.
  std::vector<PlotZoneController*> plots = Hierarchy->FindAll<PlotZoneController>();
  std::ranges::sort(plots, {}, [](const auto* plot) { return plot->Model().id; });
  int count = static_cast<int>(Attributes->GetAttributePlusBonus("UNLOCK_PLOT"));
  for (PlotZoneController* plot : plots) {
    // Built plots use up the count as well. With 3 to unlock and the first two built, just the
    // third is built now, so calling this again changes nothing.
    if (count-- <= 0) break;
    if (!plot->IsBuilt()) plot->BuildInstantly();
  }
}

void PatchZoneController::ResetPlots() {
  for (PlotZoneController* plot : Plots()) plot->Reset();
}

// Crops

const CropStaticModel* PatchZoneController::FindCrop(const std::string& cropId) const {
  // An empty id stands for "no crop" and gives null quietly; an unknown one gives null with an
  // error in the log.
  return cropId.empty() ? nullptr : _repository->GetCrop(cropId);
}

double PatchZoneController::GetCropMoneyCost(const std::string& cropId, bool) const {
  const CropStaticModel* crop = FindCrop(cropId);
  return crop ? crop->moneyCost : 0;
}

int PatchZoneController::GetCropWaterCost(const std::string& cropId, bool addWorkerBonus) const {
  const CropStaticModel* crop = FindCrop(cropId);
  if (!crop || crop->waterCost == 0) return 0;
  int cost = crop->waterCost;
  if (addWorkerBonus && HasFarmerAssigned()) {
    // The bonus loses its fraction before it is added: a cost of 5 with a bonus of -1.5 becomes 4.
    // The result is kept at 1 or more, so a bonus can't make a thirsty crop free; crops that need
    // no water have already returned 0.
    cost += static_cast<int>(
        _bonuses->GetFarmerBonus(PatchModel().FarmerId, "MODIFY_WATER_CONSUMPTION"));
  }
  return std::max(1, cost);
}

float PatchZoneController::GetCropGrowTime(const std::string& cropId, bool) const {
  const CropStaticModel* crop = FindCrop(cropId);
  return crop ? static_cast<float>(crop->growTime) : 0;
}

int PatchZoneController::CalculateCropAmountGenerated(const std::string& cropId,
                                                      bool includeBonusChance) const {
  const CropStaticModel* crop = FindCrop(cropId);
  if (!crop) return 0;
  int amount =
      crop->amountGenerated + (includeBonusChance ? _bonuses->GetExtraItemBonus(*this) : 0);
  // The lucky extra unit is multiplied too, and the fraction is dropped: (4 + 1) * 1.5 = 7.5 gives
  // 7.
  return static_cast<int>(static_cast<float>(amount) *
                          _bonuses->GetCropGenerationMultiplier(Model().staticModel.zoneType));
}

std::vector<std::string> PatchZoneController::GetAllPatchCrops() const {
  std::vector<std::string> ids = _repository->CropIds();
  std::erase_if(ids, [this](const std::string& id) {
    // The ids come from the same table that GetCrop reads, so its answer is used without a null
    // check.
    return _repository->GetCrop(id)->patchType != Model().staticModel.zoneType;
  });
  return ids;
}

bool PatchZoneController::CanProduceAvailableCrop(const std::string& cropId) const {
  if (!_repository->HasCrop(cropId)) return false;  // whatever a kitchen makes may be asked for
  const CropStaticModel* crop = FindCrop(cropId);
  return crop && crop->patchType == Model().staticModel.zoneType && _repository->CanCrop(cropId);
}

void PatchZoneController::SetCropToProduce(const std::string& cropId) {
  const CropStaticModel* crop = FindCrop(cropId);
  if (!crop) return;
  // A first crop on a patch without one doesn't count as a replacement. Choosing the same crop
  // again still asks if a plot has left IDLE, because Grow resets the plots in that case too.
  const bool isAnother = PatchModel().HasCropAssigned() && PatchModel().Crop != crop;
  const bool isAnythingLost = std::ranges::any_of(
      Plots(), [](const auto* plot) { return plot->PlotModel().State != ePlotState::IDLE; });
  if (!isAnother && !isAnythingLost) return Grow(cropId);
  // The answer may come later, so the callback holds a Ref and tests it in case the patch is gone,
  // and it keeps its own copy of the id. Without a confirmation nothing changes.
  _confirmation->RequestConfirmation(
      [patch = Ref<PatchZoneController>(this), cropId] {
        if (patch) patch->Grow(cropId);
      },
      nullptr);
}

void PatchZoneController::Grow(const std::string& cropId) {
  const CropStaticModel* crop = FindCrop(cropId);
  if (!crop) return;
  // The crop is set before the reset, and the event comes last, so its listeners find idle plots
  // and the new crop.
  PatchModel().Crop = crop;
  ResetPlots();
  _events->OnPatchSetToProduce(*this, cropId);
}

void PatchZoneController::ChooseFirstCrop() {
  const zones::ZoneController* farm = Hierarchy->ParentZone();
  if (!farm) return;
  std::vector<PatchZoneController*> others = farm->Hierarchy->Find<PatchZoneController>(
      [this](const auto& patch) { return &patch != this && patch.IsBuilt(); });
  auto isNew = [&](const std::string& id) {
    return std::ranges::none_of(
        others, [&](const auto* patch) { return patch->PatchModel().CropId() == id; });
  };
  // The patch keeps its crop when no other built patch of the farm grows it.
  if (isNew(PatchModel().CropId())) return;
  for (const std::string& id : GetAllPatchCrops()) {
    // A crop that needs more water than the tank can hold is passed over: with a capacity of 10, a
    // cost of 10 is accepted and 12 isn't. If no crop passes, the patch stays with what it has.
    const bool isThirsty = FindCrop(id)->waterCost > _water->GetCapacity();
    if (isNew(id) && !isThirsty && CanProduceAvailableCrop(id)) return Grow(id);
  }
}

// Life

void PatchZoneController::Initialize() {
  EmployeeZoneController::Initialize();
  _alertsDisabled = false;
  if (PatchModel().HasCropAssigned()) return;
  std::vector<std::string> crops = GetAllPatchCrops();
  // Takes the first crop of the game data for this zone type, unlocked or not; ChooseFirstCrop may
  // replace it later.
  if (!crops.empty()) Grow(crops.front());
}

void PatchZoneController::RefreshZoneLogicInternal() {
  EmployeeZoneController::RefreshZoneLogicInternal();
  if (!IsBuilt()) return;
  // Having no built plots marks the first refresh after the patch is built. Later refreshes stop
  // here, so they add plots of a higher level without touching the crop.
  if (!Plots().empty()) return UnlockPlots();
  ChooseFirstCrop();
  UnlockPlots();
  // Guests order at once what it brings.
  if (Attributes->GetBaseAttributeValue("RIPE_FROM_THE_START") < 1) return;
  for (PlotZoneController* plot : Plots()) {
    // The goods must arrive together with the state, since a plot that is HARVESTABLE but holds
    // none of the crop is reset by its next Tick. The state is written directly, so the plot is
    // refreshed afterwards to show it.
    plot->PlotModel().State = ePlotState::HARVESTABLE;
    plot->Storage->RawData.AddAmount(PatchModel().CropId(), CalculateAmountGenerated(false));
    plot->RefreshZoneLogic();
  }
}

void PatchZoneController::OnEmployeeAssignedToZone(int employeeId) {
  EmployeeZoneController::OnEmployeeAssignedToZone(employeeId);
  PatchModel().FarmerId = employeeId;
  // Goods on the plots are visible only while the patch has no farmer, so both assigning and
  // freeing one must refresh them.
  for (PlotZoneController* plot : Plots()) plot->ShowGoods();
}

void PatchZoneController::OnEmployeeFreeFromZone(int employeeId) {
  EmployeeZoneController::OnEmployeeFreeFromZone(employeeId);
  PatchModel().FarmerId = PatchZoneModel::NO_FARMER_ID;
  for (PlotZoneController* plot : Plots()) plot->ShowGoods();
}

std::unique_ptr<zones::AmbervineZoneSaveModel> PatchZoneController::GeneratePersistentModel()
    const {
  return std::make_unique<PatchSaveModel>();
}

std::unique_ptr<zones::ZoneSaveModel> PatchZoneController::SaveInternal() const {
  auto record = EmployeeZoneController::SaveInternal();
  // The cast relies on the record being the PatchSaveModel from GeneratePersistentModel.
  static_cast<PatchSaveModel&>(*record).CropId = PatchModel().CropId();
  return record;
}

void PatchZoneController::LoadInternal(const zones::ZoneSaveModel& record) {
  EmployeeZoneController::LoadInternal(record);
  const auto* saveModel = dynamic_cast<const PatchSaveModel*>(&record);
  if (!saveModel) return;
  // A crop that the game has no more leaves the one that the patch began with.
  if (const auto* crop = FindCrop(saveModel->CropId)) PatchModel().Crop = crop;
}

// Alerts

void PatchZoneController::SlowerTick(float accumulatedTime) {
  EmployeeZoneController::SlowerTick(accumulatedTime);
  if (!_alertsDisabled) TryShowAlertsInternal();
  for (PlotZoneController* plot : Plots()) {
    if (plot->RequiresHarvesting()) plot->ShowGoods();  // the warehouse may be full by now
  }
}

void PatchZoneController::TryShowAlertsInternal() {
  auto* view = dynamic_cast<GardenPatchZoneView*>(AmbervineView());
  if (!view) return;
  // One bubble speaks for the whole patch, and the first need in this order wins: with one plot
  // idle and another ripe it shows SEEDS. UNKNOWN hides it.
  ShowAlert(*view, HasFarmerAssigned()           ? eBubbleAlert::UNKNOWN
                   : AnyPlotRequiresSeeding()    ? eBubbleAlert::SEEDS
                   : AnyPlotRequiresIrrigation() ? eBubbleAlert::WATER
                   : AnyPlotRequiresHarvesting() ? eBubbleAlert::SICKLE
                                                 : eBubbleAlert::UNKNOWN);
}

void PatchZoneController::ShowAlert(BasePatchZoneView& view, eBubbleAlert alert) {
  if (alert == eBubbleAlert::UNKNOWN) {
    view.HideAlert();
  } else if (alert != view.CurrentAlert()) {
    view.Show(alert);
  }
}

void PatchZoneController::DisableAlerts() {
  // The flag keeps SlowerTick from bringing the bubble back until EnableAlerts or Initialize
  // clears it.
  _alertsDisabled = true;
  if (auto* view = dynamic_cast<BasePatchZoneView*>(AmbervineView())) view->HideAlert();
}

void PatchZoneController::EnableAlerts() {
  _alertsDisabled = false;
  TryShowAlertsInternal();
}

void BasePatchZoneView::Show(eBubbleAlert alert) {
  if (!_bubble) {
    _bubble = _bubbles->Spawn();
    // _currentAlert is still UNKNOWN here, so the next slower tick tries again.
    if (!_bubble) return;
    _bubble->BindView(alertsPivot ? alertsPivot : Ref<SceneObject>(Object()));
  }
  _currentAlert = alert;
  _bubble->SetIdleBounce(true);
  _bubble->ShowAlert(alert);
}

void BasePatchZoneView::HideAlert() {
  if (!_bubble) return;
  _currentAlert = eBubbleAlert::UNKNOWN;
  _bubble->SetIdleBounce(false);
  // The member is emptied as the bubble goes back to the pool, so a later Show spawns a new one
  // instead of using one that was given back.
  _bubbles->HideAndDespawn(std::exchange(_bubble, nullptr));
}

}  // namespace ambervine::production
