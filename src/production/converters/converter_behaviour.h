#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/table.h"
#include "engine/records/record.h"
#include "production/products/product_models.h"

namespace ambervine::production {

class ConverterWorkerController;
class ConverterZoneController;

struct ConverterBehaviourSaveModel {
  Table<std::string, int> outputCapacities;  // by item
};
RECORD(ConverterBehaviourSaveModel);

/// A recipe as one worker makes it: the catalogue's own, or a copy with other amounts.
using WorkerRecipe = std::shared_ptr<const RecipeStaticModel>;

using ItemAmounts = std::vector<std::pair<std::string, int>>;

/// What a kitchen station decides: what its workers make next, what they fetch for it, and how much
/// it may hold.
class IConverterBehaviourSubController {
 public:
  virtual ~IConverterBehaviourSubController() = default;
  virtual void Initialize() = 0;
  virtual void Dispose() = 0;

  /// Null when nothing is to be made, or nothing can be.
  virtual WorkerRecipe TryGetNextRecipeToProduce(const ConverterWorkerController& worker) = 0;
  /// Item ids, one for each unit.
  virtual std::vector<std::string> GetRequiredIngredientsForIncomingRecipes(
      const ConverterWorkerController& worker) = 0;

  virtual void SetOutputCapacity(const std::string& itemId, int amount, bool fromLoad) = 0;
  /// One after the other; the screens hear of it once.
  virtual void SetOutputCapacity(const ItemAmounts& amounts) = 0;
  virtual int GetIngredientCapacity(const std::string& itemId) const = 0;
  virtual int GetOutputCapacity(const std::string& itemId) const = 0;
  virtual int GetMaxIngredientCapacity(const std::string& itemId) const = 0;
  virtual int GetMaxOutputCapacity() const = 0;

  virtual void OnWorkerAssignedRecipeToProduce(const ConverterWorkerController&,
                                               const RecipeStaticModel&) {}
  /// The worker won't finish what it was assigned, if anything.
  virtual void OnWorkerUnassignedRecipeToProduce(int /*workerId*/) {}
  virtual void OnWorkerFinishedProducingRecipe(const ConverterWorkerController&,
                                               const RecipeStaticModel&) {}

  virtual void LoadSaveModel(const ConverterBehaviourSaveModel& saveModel) = 0;
  virtual ConverterBehaviourSaveModel GenerateSaveModel() const = 0;
};

class BaseConverterBehaviourSubController : public IConverterBehaviourSubController {
 public:
  explicit BaseConverterBehaviourSubController(ConverterZoneController& ownerZone)
      : OwnerZone(ownerZone) {}
  ConverterZoneController& OwnerZone;

  void Initialize() override {}
  void Dispose() override {}
  /// Capacities come back as they were, whatever the station may hold now.
  void LoadSaveModel(const ConverterBehaviourSaveModel& saveModel) override;
  ConverterBehaviourSaveModel GenerateSaveModel() const override;

 protected:
  /// Those of one run, each unit by itself.
  static void AppendIngredients(const RecipeStaticModel& recipe, std::vector<std::string>& units);
};

}  // namespace ambervine::production
