#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "production/products/product_models.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/storage/storage_owner.h"

namespace ambervine::zones {
class ITransferContainerSystem;
}

namespace ambervine::production {

class OvenBonusesService;
class OvenEventsEmitter;
class OvenSystem;

struct OvenZoneSaveModel : zones::EmployeeZoneSaveModel {
  Table<std::string, int> ingredients;
};
RECORD(OvenZoneSaveModel);

struct OvenZoneModel : zones::EmployeeZoneModel {
  using EmployeeZoneModel::EmployeeZoneModel;
  int WorkerId = -1;         // -1: nobody works here
  bool HasOperator = false;  // the cook stands at the oven
};

/// Bakes the offer that the player has chosen, as long as its cook stands by and all ingredients
/// are there.
class OvenZoneController final : public zones::EmployeeZoneController,
                                 public zones::IStorageDataProvider,
                                 public zones::IStorageEventsListener {
 public:
  explicit OvenZoneController(std::unique_ptr<zones::ZoneModel> model);
  ~OvenZoneController() override;

  std::unique_ptr<zones::StorageContainer> InputStorage;

  OvenZoneModel& OvenModel() const { return static_cast<OvenZoneModel&>(Model()); }
  bool IsProducing() const { return _isProducing; }
  bool HasProducingRecipe() const;
  bool HasEnoughIngredients() const { return HasProducingRecipe() && MissingIngredients().empty(); }
  /// What the active offer still needs, and how much of it. What there is least of comes first.
  std::vector<IngredientStaticModel> MissingIngredients() const;
  /// More than there can be when the offer does without the item.
  int GetIngredientAmountRequired(const std::string& itemId) const;
  int GetLessIngredientsBonus() const;
  /// The player has chosen another offer.
  void OnRecipeSet();

  void Initialize() override;
  void Dispose() override;
  void Tick(float deltaTime) override;
  void OnJobFinished(zones::TimedJobController& job) override;
  void OnEmployeeAssignedToZone(int employeeId) override;
  void OnEmployeeFreeFromZone(int employeeId) override;

  zones::StorageOwnership Ownership() const override;
  int GetGlobalStorageCapacity() const override { return kCapacity; }
  int GetStorageCapacity(const std::string&, const zones::StorageContainer&) const override {
    return kCapacity;
  }
  bool IsStorageAvailable() const override { return IsBuilt(); }
  Ref<SceneObject> GetStorageBindingPoint(const zones::StorageContainer& storage) const override;
  void OnContainerChanged(zones::StorageContainer& container) override;

 protected:
  std::unique_ptr<zones::AmbervineZoneSaveModel> GeneratePersistentModel() const override;
  std::unique_ptr<zones::ZoneSaveModel> SaveInternal() const override;
  void LoadInternal(const zones::ZoneSaveModel& saveModel) override;

 private:
  static constexpr int kCapacity = 100000;
  static constexpr float kRetryInterval = 0.5f;  // seconds
  void TryStartProducing();

  Inject<zones::ITransferContainerSystem> _containers;
  Inject<OvenSystem> _oven;
  Inject<OvenBonusesService> _bonuses;
  Inject<OvenEventsEmitter> _events;
  bool _isProducing = false;
  float _timeUntilNextTry = 0;
};

}  // namespace ambervine::production
