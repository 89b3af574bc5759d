#pragma once

#include <memory>
#include <string>

#include "engine/base/enum_names.h"
#include "engine/base/table.h"
#include "engine/container/factory.h"
#include "engine/container/inject.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/storage/storage_owner.h"

namespace ambervine::zones {
class ITransferContainerSystem;
class IZonesWorldIndicatorsService;
class StorageDisplayer;
}  // namespace ambervine::zones

namespace ambervine::production {

class CropEventsEmitter;
class GardenBonusesService;
class GardenPaymentsService;
class PatchZoneController;
class PlotVisualsSubController;

enum class ePlotState { IDLE = 0, SEEDED = 1, IRRIGATED = 2, GROWING = 3, HARVESTABLE = 4 };
ENUM_NAMES(ePlotState, IDLE, SEEDED, IRRIGATED, GROWING, HARVESTABLE);

struct PlotSaveModel : zones::AmbervineZoneSaveModel {
  ePlotState PlotState = ePlotState::IDLE;
  Table<std::string, int> Items;
};
RECORD(PlotSaveModel);

struct PlotZoneModel : zones::AmbervineZoneModel {
  using AmbervineZoneModel::AmbervineZoneModel;
  ePlotState State = ePlotState::IDLE;
};

/// A bed of a patch: seeded, watered, grown, harvested, again and again. Whoever seeds or waters it
/// pays before. "Auto" is the farmer's work, the other the player's own.
class PlotZoneController : public zones::AmbervineZoneController,
                           public zones::IStorageDataProvider,
                           public zones::IStorageEventsListener {
 public:
  explicit PlotZoneController(std::unique_ptr<zones::ZoneModel> model);
  ~PlotZoneController() override;

  std::unique_ptr<zones::StorageContainer> Storage;  // what has grown

  PlotZoneModel& PlotModel() const { return static_cast<PlotZoneModel&>(Model()); }
  /// Null when it stands by itself.
  PatchZoneController* Patch() const;

  bool IsBuiltAndHasCropAssigned() const;
  bool RequiresSeeding() const;
  virtual bool RequiresIrrigation() const;
  bool RequiresHarvesting() const;
  int PendingAmountToCollect() const;

  virtual void Seed(bool isAuto);
  /// It begins to grow at once.
  void Irrigate(bool isAuto);
  /// What was taken, at most `maxAmount`; luck may add a unit where there is room.
  int Harvest(int maxAmount, bool isAuto);
  bool TryPayMoneyCost(bool isAuto);
  bool TryPayWaterCost(bool isAuto);
  /// All that was done is lost.
  void Reset();
  /// What is ripe, while no farmer comes for it.
  void ShowGoods();

  void Initialize() override;
  void Dispose() override;
  void Tick(float deltaTime) override;
  void OnJobProgress(zones::TimedJobController& job) override;
  void OnJobFinished(zones::TimedJobController& job) override;

  zones::StorageOwnership Ownership() const override;
  int GetGlobalStorageCapacity() const override { return kCapacity; }
  int GetStorageCapacity(const std::string&, const zones::StorageContainer&) const override {
    return kCapacity;
  }
  Ref<SceneObject> GetStorageBindingPoint(const zones::StorageContainer& storage) const override;
  void OnContainerChanged(zones::StorageContainer&) override { ShowGoods(); }

 protected:
  std::unique_ptr<zones::AmbervineZoneSaveModel> GeneratePersistentModel() const override;
  std::unique_ptr<zones::ZoneSaveModel> SaveInternal() const override;
  void LoadInternal(const zones::ZoneSaveModel& saveModel) override;
  void RefreshZoneLogicInternal() override;

 private:
  static constexpr int kCapacity = 100000;
  void SetState(ePlotState state);
  void StartGrowing();
  void LogRefusal(const char* what) const;
  void ShowCost(const char* kind, double cost);

  Inject<zones::ITransferContainerSystem> _containers;
  Inject<CropEventsEmitter> _events;
  Inject<GardenBonusesService> _bonuses;
  Inject<GardenPaymentsService> _payments;
  Inject<zones::IZonesWorldIndicatorsService> _indicators;
  Factory<PlotVisualsSubController> _visualsFactory;
  std::unique_ptr<PlotVisualsSubController> _visuals;
  Factory<zones::StorageDisplayer> _displayers;
  std::unique_ptr<zones::StorageDisplayer> _goods;
};

}  // namespace ambervine::production
