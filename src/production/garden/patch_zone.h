#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/container/inject.h"
#include "production/garden/garden_repository.h"
#include "world/bubbles/alert_bubble.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/ambervine_zone_view.h"

namespace ambervine::production {

class CropEventsEmitter;
class GardenBonusesService;
class IWaterController;
class PatchZoneController;
class PlotZoneController;

class GardenZoneController final : public zones::AmbervineZoneController {
 public:
  using AmbervineZoneController::AmbervineZoneController;
  std::vector<PatchZoneController*> Patches() const;
};

struct PatchSaveModel : zones::EmployeeZoneSaveModel {
  std::string CropId;  // empty without a crop
};
RECORD(PatchSaveModel);

struct PatchZoneModel : zones::EmployeeZoneModel {
  using EmployeeZoneModel::EmployeeZoneModel;
  static constexpr int NO_FARMER_ID = -1;
  const CropStaticModel* Crop = nullptr;
  int FarmerId = NO_FARMER_ID;

  bool HasCropAssigned() const { return Crop != nullptr; }
  std::string CropId() const { return Crop ? Crop->id : std::string(); }
  bool HasFarmer() const { return FarmerId != NO_FARMER_ID; }
};

/// Asks the player before what grows on a patch is lost.
class ICropReplaceConfirmService {
 public:
  virtual ~ICropReplaceConfirmService() = default;
  virtual void RequestConfirmation(const std::function<void()>& onConfirm,
                                   const std::function<void()>& /*onCancel*/) {
    onConfirm();
  }
};

/// A patch shows what it lacks, as long as nobody works there.
class BasePatchZoneView : public zones::AmbervineZoneView {
 public:
  void Show(world::eBubbleAlert alert);
  void HideAlert();
  using AmbervineZoneView::Show;
  world::eBubbleAlert CurrentAlert() const { return _currentAlert; }

 private:
  Inject<world::IAlertBubbleViewPool> _bubbles;
  Ref<world::IAlertBubbleView> _bubble;
  world::eBubbleAlert _currentAlert = world::eBubbleAlert::UNKNOWN;
};
class GardenPatchZoneView final : public BasePatchZoneView {};

/// A patch grows one crop on all its plots. It may have a farmer.
class PatchZoneController : public zones::EmployeeZoneController {
 public:
  using Filter = std::function<bool(const PlotZoneController&)>;
  using EmployeeZoneController::EmployeeZoneController;

  production::PatchZoneModel& PatchModel() const {
    return static_cast<production::PatchZoneModel&>(Model());
  }
  /// Those that are built.
  std::vector<PlotZoneController*> Plots() const;
  /// Null when it stands by itself.
  GardenZoneController* Garden() const;
  bool HasFarmerAssigned() const { return PatchModel().HasFarmer(); }

  bool AnyPlotRequiresSeeding() const;
  virtual bool AnyPlotRequiresIrrigation() const;
  bool AnyPlotRequiresHarvesting() const;
  /// Null when no plot passes.
  PlotZoneController* FindClosestPlot(const Vector3& position, const Filter& filter) const;

  // Of one plot. "Auto" is what the farmer pays. Without a crop all are 0.
  double CurrentCropMoneyCost() const { return GetCropMoneyCost(PatchModel().CropId(), false); }
  double CurrentMoneyCostAuto() const { return GetCropMoneyCost(PatchModel().CropId(), true); }
  int CurrentCropWaterCost() const { return GetCropWaterCost(PatchModel().CropId(), false); }
  int CurrentCropWaterCostAuto() const { return GetCropWaterCost(PatchModel().CropId(), true); }
  double GetCropMoneyCost(const std::string& cropId, bool addWorkerBonus) const;
  int GetCropWaterCost(const std::string& cropId, bool addWorkerBonus) const;
  /// Seconds at speed 1.
  float GetCropGrowTime(const std::string& cropId, bool addWorkerBonus) const;
  float GetCurrentCropGrowTime(bool addWorkerBonus) const {
    return GetCropGrowTime(PatchModel().CropId(), addWorkerBonus);
  }
  /// Units of a plot. With the chance, luck may add one.
  int CalculateCropAmountGenerated(const std::string& cropId, bool includeBonusChance) const;
  int CalculateAmountGenerated(bool includeBonusChance) const {
    return CalculateCropAmountGenerated(PatchModel().CropId(), includeBonusChance);
  }

  /// All that grows in such a patch, unlocked or not.
  std::vector<std::string> GetAllPatchCrops() const;
  bool CanProduceAvailableCrop(const std::string& cropId) const;
  /// What the player chooses. He is asked before another crop replaces the patch's own, and before
  /// he loses what grows there.
  void SetCropToProduce(const std::string& cropId);
  /// Without a question. Resets the plots.
  void Grow(const std::string& cropId);

  /// Builds as many plots as the patch's level gives.
  void UnlockPlots();
  void ResetPlots();
  void DisableAlerts();
  void EnableAlerts();

  void Initialize() override;
  void SlowerTick(float accumulatedTime) override;
  void OnEmployeeAssignedToZone(int employeeId) override;
  void OnEmployeeFreeFromZone(int employeeId) override;

 protected:
  virtual void TryShowAlertsInternal();
  void ShowAlert(BasePatchZoneView& view, world::eBubbleAlert alert);
  std::unique_ptr<zones::AmbervineZoneSaveModel> GeneratePersistentModel() const override;
  std::unique_ptr<zones::ZoneSaveModel> SaveInternal() const override;
  void LoadInternal(const zones::ZoneSaveModel& saveModel) override;
  void RefreshZoneLogicInternal() override;

 private:
  const CropStaticModel* FindCrop(const std::string& cropId) const;
  /// A new patch grows what no other does, if there is something.
  void ChooseFirstCrop();

  Inject<GardenRepository> _repository;
  Inject<GardenBonusesService> _bonuses;
  Inject<CropEventsEmitter> _events;
  Inject<ICropReplaceConfirmService> _confirmation;
  Inject<IWaterController> _water;
  bool _alertsDisabled = false;
};

}  // namespace ambervine::production
