#pragma once

#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "production/converters/converter_behaviour.h"

namespace ambervine::production {

class ConvertersEventsEmitter;

/// A station that makes all its products in turn, each up to the amount that the player wants.
class ContinuousConverterBehaviourSubController final : public BaseConverterBehaviourSubController {
 public:
  using BaseConverterBehaviourSubController::BaseConverterBehaviourSubController;

  void Dispose() override;
  WorkerRecipe TryGetNextRecipeToProduce(const ConverterWorkerController& worker) override;
  std::vector<std::string> GetRequiredIngredientsForIncomingRecipes(
      const ConverterWorkerController& worker) override;

  void SetOutputCapacity(const std::string& itemId, int amount, bool fromLoad) override;
  void SetOutputCapacity(const ItemAmounts& amounts) override;
  /// What fills the output once, and at least what its workers use in one run.
  int GetIngredientCapacity(const std::string& itemId) const override;
  int GetOutputCapacity(const std::string& itemId) const override;
  int GetMaxIngredientCapacity(const std::string& itemId) const override;
  int GetMaxOutputCapacity() const override;
  /// What the other products leave of the station's capacity.
  int GetMaxAssignableCapacity(const std::string& itemId) const;

  void OnWorkerAssignedRecipeToProduce(const ConverterWorkerController&,
                                       const RecipeStaticModel& recipe) override {
    _lastProducedRecipeId = recipe.Id;
  }

 private:
  std::vector<WorkerRecipe> GetRecipesOf(const ConverterWorkerController& worker) const;
  void SetItemOutputCapacity(const std::string& itemId, int amount, bool fromLoad);

  Inject<ConvertersEventsEmitter> _eventsEmitter;
  std::string _lastProducedRecipeId;              // the next one's turn is after it
  Table<std::string, int> _maxOutputItemAmounts;  // by product; none: 0
};

}  // namespace ambervine::production
