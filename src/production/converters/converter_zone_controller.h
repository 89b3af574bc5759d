#pragma once

#include <memory>
#include <string>
#include <vector>

#include "production/converters/converter_behaviour.h"
#include "production/converters/converter_static_model.h"
#include "production/converters/converter_storage.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/storage/transfer_use_cases.h"

namespace ambervine::production {

class ConverterRecipesSubController;
class ConverterWorkerController;
class IProductsService;

struct ConverterSaveModel : zones::EmployeeZoneSaveModel {
  Table<std::string, int> inputItemToAmount;
  Table<std::string, int> outputItemToAmount;
  ConverterBehaviourSaveModel behaviour;
  zones::SmartStorageSaveModel autoRestock;
};
RECORD(ConverterSaveModel);

struct ConverterZoneModel : zones::EmployeeZoneModel {
  using EmployeeZoneModel::EmployeeZoneModel;

  void AssociateWorker(int id);
  void DissociateWorker(int id);
  bool HasWorker(int id) const;
  const std::vector<int>& WorkerIds() const { return _workerIds; }

 private:
  std::vector<int> _workerIds;  // people, in the order of their assignment
};

/// A kitchen station: its workers make products of ingredients.
class ConverterZoneController final : public zones::EmployeeZoneController,
                                      public zones::IPickUpSlotsZone {
 public:
  using EmployeeZoneController::EmployeeZoneController;
  ~ConverterZoneController() override;

  std::unique_ptr<ConverterStorageSubController> StorageSub;
  std::unique_ptr<ConverterRecipesSubController> RecipesSub;
  std::unique_ptr<IConverterBehaviourSubController> BehaviourSub;

  /// What the game data say about this station.
  const ConverterStaticModel& Converter() const;
  production::ConverterZoneModel& ConverterModel() const {
    return static_cast<production::ConverterZoneModel&>(Model());
  }
  const std::string& ZoneId() const { return Model().id; }

  // A free place if there is one, else any; null when the station has none of the kind.
  zones::SlotController* PickUpSlot() const override;
  zones::SlotController* WaiterPickUpSlot() const override;
};

/// The recipes of a kitchen station.
class ConverterRecipesSubController {
 public:
  explicit ConverterRecipesSubController(ConverterZoneController& ownerZone)
      : OwnerZone(ownerZone) {}
  ConverterZoneController& OwnerZone;

  /// Those that are unlocked.
  std::vector<const RecipeStaticModel*> AvailableRecipes() const;
  /// What the unlocked recipes need, each item once, in the order of the screens.
  std::vector<const AmbervineItemStaticModel*> AvailableIngredients() const;
  std::vector<const RecipeStaticModel*> GetAvailableRecipesWithIngredient(
      const std::string& itemId) const;
  /// Unlocked or not; null when the station can't make the item.
  const RecipeStaticModel* GetRecipeForItemId(const std::string& itemId) const;
  bool IsItemManufacturedHere(const std::string& itemId) const {
    return GetRecipeForItemId(itemId) != nullptr;
  }
  std::vector<const RecipeStaticModel*> GetNewRecipesAtLevel(int level) const;

 private:
  Inject<IProductsService> _products;
};

}  // namespace ambervine::production
