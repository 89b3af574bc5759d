/*
 * Chooses what the workers of a station make next by setting its pending orders against the work
 * already assigned. The station reports each assignment, its end or its withdrawal, and these
 * calls keep the lists in _assignments. GetPendingOrderItems counts those entries as units on the
 * way, and both the choice of a recipe and the list of ingredients start from what it leaves over.
 */
#include "production/converters/on_demand_behaviour.h"

#include <algorithm>

#include "engine/base/log.h"
#include "people/orders/orders_system.h"
#include "production/converters/converter_recipes.h"
#include "production/converters/converter_zone_controller.h"
#include "production/workers/converter_worker_controller.h"

namespace ambervine::production {

// Goes through the orders in turn and lets assigned units cover them whole or not at all. With 2
// units assigned and orders for 1, 2 and 1, the first takes one unit, the second finds 1 < 2 and
// is pending with its full 2, and the third takes the last unit.
std::vector<OnDemandConverterBehaviourSubController::PendingItem>
OnDemandConverterBehaviourSubController::GetPendingOrderItems(bool isEachProductOnce) const {
  std::vector<PendingItem> pending;
  Table<std::string, int> inProduction;  // units that cover orders
  for (const auto& order : _orders->GetPendingSubOrdersForConverterId(OwnerZone.ZoneId())) {
    const RecipeStaticModel* recipe = OwnerZone.RecipesSub->GetRecipeForItemId(order.ItemId);
    if (!recipe) continue;
    auto isSame = [recipe](const PendingItem& each) { return each.recipe == recipe; };
    // The skipped order uses up no units either.
    if (isEachProductOnce && std::ranges::any_of(pending, isSame)) continue;
    if (!inProduction.contains(order.ItemId)) {
      inProduction[order.ItemId] = GetAmountOfAssignedItems(order.ItemId);
    }
    int& available = inProduction[order.ItemId];
    if (available < order.Amount) {
      pending.push_back({recipe, order.Amount});
    } else {
      available -= order.Amount;
    }
  }
  return pending;
}

WorkerRecipe OnDemandConverterBehaviourSubController::TryGetNextRecipeToProduce(
    const ConverterWorkerController& worker) {
  // Once per product is enough, since the storage check depends on the recipe and not on the
  // ordered amount.
  for (const PendingItem& item : GetPendingOrderItems(true)) {
    WorkerRecipe recipe = worker.ProcessRecipe(*item.recipe);
    if (OwnerZone.StorageSub->CanReserveRecipeConversion(*recipe)) return recipe;
  }
  return nullptr;
}

std::vector<std::string>
OnDemandConverterBehaviourSubController::GetRequiredIngredientsForIncomingRecipes(
    const ConverterWorkerController& worker) {
  std::vector<std::string> units;
  for (const PendingItem& item : GetPendingOrderItems(false)) {
    WorkerRecipe recipe = worker.ProcessRecipe(*item.recipe);
    // One run for each ordered unit: an amount of 3 appends the recipe's ingredients three times.
    for (int run = 0; run < item.amount; ++run) AppendIngredients(*recipe, units);
  }
  return units;
}

void OnDemandConverterBehaviourSubController::OnWorkerAssignedRecipeToProduce(
    const ConverterWorkerController& worker, const RecipeStaticModel& recipe) {
  _assignments[recipe.Item->Id].push_back(worker.Id());
}

void OnDemandConverterBehaviourSubController::OnWorkerUnassignedRecipeToProduce(int workerId) {
  // Removes each entry of the worker under every product, as the caller names no recipe. A worker
  // without entries changes nothing.
  for (auto& [itemId, workers] : _assignments) std::erase(workers, workerId);
}

void OnDemandConverterBehaviourSubController::OnWorkerFinishedProducingRecipe(
    const ConverterWorkerController& worker, const RecipeStaticModel& recipe) {
  const std::string& itemId = recipe.Item->Id;
  std::vector<int>* workers = _assignments.Find(itemId);
  if (!workers || workers->empty()) {
    Log::Error("#CONVERTERS# worker with id = " + std::to_string(worker.Id()) +
               " finished item with id = " + itemId + " but it was not an assignment");
    return;
  }
  auto assignment = std::ranges::find(*workers, worker.Id());
  if (assignment != workers->end()) {
    // Takes out one entry only; if the worker was assigned the product twice, the other still
    // counts.
    workers->erase(assignment);
  } else {
    Log::Error("#CONVERTERS# worker with id = " + std::to_string(worker.Id()) +
               " finished item with id = " + itemId + " but it was not assigned to them");
  }
  // Comes after the removal, so the finished unit no longer counts as work in progress when the
  // orders are updated.
  _orders->UpdateConverterOrders(OwnerZone.ZoneId());
}

int OnDemandConverterBehaviourSubController::GetAmountOfAssignedItems(
    const std::string& itemId) const {
  const std::vector<int>* workers = _assignments.Find(itemId);
  return workers ? static_cast<int>(workers->size()) : 0;
}

}  // namespace ambervine::production
