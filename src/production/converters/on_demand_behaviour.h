#pragma once

#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "production/converters/converter_behaviour.h"

namespace ambervine::people {
class IOrdersSystem;
}

namespace ambervine::production {

/// A station that makes what the clients have ordered. It may hold any amount.
class OnDemandConverterBehaviourSubController final : public BaseConverterBehaviourSubController {
 public:
  static constexpr int UNBOUNDED = 9999;
  using BaseConverterBehaviourSubController::BaseConverterBehaviourSubController;

  void Dispose() override { _assignments.clear(); }
  WorkerRecipe TryGetNextRecipeToProduce(const ConverterWorkerController& worker) override;
  std::vector<std::string> GetRequiredIngredientsForIncomingRecipes(
      const ConverterWorkerController& worker) override;

  void SetOutputCapacity(const std::string&, int, bool) override {}
  void SetOutputCapacity(const ItemAmounts&) override {}
  int GetIngredientCapacity(const std::string&) const override { return UNBOUNDED; }
  int GetOutputCapacity(const std::string&) const override { return UNBOUNDED; }
  int GetMaxIngredientCapacity(const std::string&) const override { return UNBOUNDED; }
  int GetMaxOutputCapacity() const override { return UNBOUNDED; }

  void OnWorkerAssignedRecipeToProduce(const ConverterWorkerController& worker,
                                       const RecipeStaticModel& recipe) override;
  void OnWorkerUnassignedRecipeToProduce(int workerId) override;
  void OnWorkerFinishedProducingRecipe(const ConverterWorkerController& worker,
                                       const RecipeStaticModel& recipe) override;
  /// How many workers make the product now.
  int GetAmountOfAssignedItems(const std::string& itemId) const;

 private:
  struct PendingItem {
    const RecipeStaticModel* recipe;
    int amount;
  };
  /// What the orders lack and nobody makes yet: all of it, or the first lack of each product.
  std::vector<PendingItem> GetPendingOrderItems(bool isEachProductOnce) const;

  Inject<people::IOrdersSystem> _orders;
  Table<std::string, std::vector<int>> _assignments;  // workers by product
};

}  // namespace ambervine::production
