#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "people/employees/delivery_man_controller.h"
#include "production/converters/converter_behaviour.h"

namespace ambervine::zones {
class TimedJobController;
class IZonesSystem;
class WarehouseController;
}  // namespace ambervine::zones

namespace ambervine::production {

class ConverterZoneController;
class IConvertersService;

class ConverterWorkerModel : public people::EmployeeModel {
 public:
  using EmployeeModel::EmployeeModel;

  // Both stay until the next search for work; the screens show them.
  WorkerRecipe RecipeToProduce;
  std::shared_ptr<zones::TimedJobController> CurrentJob;
  std::string MissingItemId;  // while it waits for that, with nothing else to do
};

/// A cook at a kitchen station. It makes what the station wants next, else fetches ingredients, one
/// unit for each entry of its lists.
class ConverterWorkerController final : public people::DeliveryManController {
 public:
  using DeliveryManController::DeliveryManController;

  std::vector<std::string> ResupplyList;  // item ids, for the recipes to come
  std::vector<std::string> RestockList;   // what the player wants to have in stock

  ConverterWorkerModel& WorkerModel() const { return static_cast<ConverterWorkerModel&>(Model()); }
  /// Null when it works nowhere.
  ConverterZoneController* AssociatedConverterZone() const;
  /// The first one; null without.
  zones::WarehouseController* Warehouse() const;

  /// Sends its behaviour to work, if there is any; answers whether it did.
  bool TrySearchNewJob();
  bool ShouldProduce() const;
  /// Takes the station's next recipe with all that it needs, so that nobody else begins it.
  bool TryReserveNextRecipe();
  /// Whether a trip is worth it. Makes the lists anew.
  bool ShouldResupply();
  void GenerateIngredientsResupplyList();
  /// The recipe as this worker makes it: some use more ingredients, or fewer.
  WorkerRecipe ProcessRecipe(const RecipeStaticModel& recipe) const;

  /// The station that makes the item, else the warehouse. Null where there is none.
  std::pair<zones::ZoneController*, zones::StorageContainer*> GetZoneAndContainerForItemId(
      const std::string& itemId) const;
  /// What could be fetched now, wherever it comes from.
  int GetAvailableAmountAtSource(const std::string& itemId) const;

  zones::SlotController* DeliveryManSlot() const override { return nullptr; }
  zones::SlotController* PickUpSlot() const override { return nullptr; }

 protected:
  int GetBaseGlobalStorageCapacity() const override {
    return Attributes->CarryCapacityRawMaterial();
  }

 private:
  /// Removes what the station has, and what its workers carry or are about to fetch.
  void CleanListOfIngredients(std::vector<std::string>& units) const;

  Inject<zones::IZonesSystem> _zones;
  Inject<IConvertersService> _converters;
};

}  // namespace ambervine::production
