/*
 * Runs a station that makes its unlocked recipes in rotation, each product up to an output
 * capacity of its own. The capacities share one limit, the station's storage attribute, so raising
 * one leaves less for the others. A recipe is chosen by its turn after the last one assigned, so
 * the turn moves on only when OnWorkerAssignedRecipeToProduce is called. What workers fetch
 * follows from the free output space, and how much of an ingredient may be kept follows from the
 * output capacities.
 */
#include "production/converters/continuous_behaviour.h"

#include <algorithm>

#include "engine/base/log.h"
#include "production/converters/converter_events.h"
#include "production/converters/converter_recipes.h"
#include "production/converters/converter_zone_controller.h"
#include "production/workers/converter_worker_controller.h"
#include "zones/game/zone_attributes.h"

namespace ambervine::production {

void ContinuousConverterBehaviourSubController::Dispose() {
  _maxOutputItemAmounts.clear();
  _lastProducedRecipeId.clear();
}

std::vector<WorkerRecipe> ContinuousConverterBehaviourSubController::GetRecipesOf(
    const ConverterWorkerController& worker) const {
  std::vector<WorkerRecipe> recipes;
  for (const RecipeStaticModel* recipe : OwnerZone.RecipesSub->AvailableRecipes()) {
    recipes.push_back(worker.ProcessRecipe(*recipe));
  }
  return recipes;
}

WorkerRecipe ContinuousConverterBehaviourSubController::TryGetNextRecipeToProduce(
    const ConverterWorkerController& worker) {
  std::vector<WorkerRecipe> recipes = GetRecipesOf(worker);
  auto last = std::ranges::find(recipes, _lastProducedRecipeId,
                                [](const WorkerRecipe& recipe) { return recipe->Id; });
  // Puts the last made recipe at the end: with A, B, C and B made last, the order tried is C, A,
  // B. B is repeated only if neither of the others can be made. An id that isn't in the list, as
  // before the first run, leaves the order as it is.
  if (last != recipes.end()) std::ranges::rotate(recipes, last + 1);
  for (const WorkerRecipe& recipe : recipes) {
    // Nothing is recorded here, so asking again gives the same recipe until one is assigned or the
    // storage changes.
    if (OwnerZone.StorageSub->CanReserveRecipeConversion(*recipe)) return recipe;
  }
  return nullptr;
}

std::vector<std::string>
ContinuousConverterBehaviourSubController::GetRequiredIngredientsForIncomingRecipes(
    const ConverterWorkerController& worker) {
  std::vector<std::string> units;
  std::vector<std::pair<WorkerRecipe, int>> missing;  // runs that the output has space for
  int mostRuns = 0;
  for (const WorkerRecipe& recipe : GetRecipesOf(worker)) {
    const auto& output = OwnerZone.StorageSub->OutputContainer->TransferOps;
    int runs = output.GetAvailableEmptySpace(recipe->Item->Id);
    missing.emplace_back(recipe, runs);
    mostRuns = std::max(mostRuns, runs);
  }
  // Goes round by round, so that the front of the list serves different products. With space for 2
  // of A and 1 of B, the units come for A, B, A. A recipe without space adds nothing.
  for (int run = 0; run < mostRuns; ++run) {
    for (const auto& [recipe, runs] : missing) {
      if (run < runs) AppendIngredients(*recipe, units);
    }
  }
  return units;
}

// Capacities

void ContinuousConverterBehaviourSubController::SetOutputCapacity(const std::string& itemId,
                                                                  int amount, bool fromLoad) {
  SetItemOutputCapacity(itemId, amount, fromLoad);
  _eventsEmitter->OnOutputCapacityChanged(OwnerZone.ZoneId());
}

void ContinuousConverterBehaviourSubController::SetOutputCapacity(const ItemAmounts& amounts) {
  // The order counts, since each amount is limited by the capacities set so far. With a limit of
  // 10, A at 6 and B at 4, the list A 3, B 7 fits; the list B 7, A 3 would cut B to 4.
  for (const auto& [itemId, amount] : amounts) SetItemOutputCapacity(itemId, amount, false);
  _eventsEmitter->OnOutputCapacityChanged(OwnerZone.ZoneId());
}

void ContinuousConverterBehaviourSubController::SetItemOutputCapacity(const std::string& itemId,
                                                                      int amount, bool fromLoad) {
  if (!OwnerZone.RecipesSub->IsItemManufacturedHere(itemId)) {
    Log::Error("#CONVERTERS# converter with id = " + OwnerZone.ZoneId() +
               " does not produce item with id = " + itemId);
    return;
  }
  if (amount < 0) {
    Log::Error("#CONVERTERS# tried to set maxItemAmount to a value < 0");
    amount = 0;
  }
  int max = GetMaxAssignableCapacity(itemId);
  if (max < amount && !fromLoad) {
    Log::Error("#CONVERTERS# tried to set maxItemAmount to a value > max (" +
               std::to_string(amount) + " > " + std::to_string(max) + ")");
    // What is left can be below 0, because loaded capacities skip this limit. If the others hold
    // 12 of 10, the result is 0 and not -2.
    amount = std::max(0, max);
  }
  if (amount == 0) {
    // The table holds only amounts above 0; a missing entry reads as 0.
    _maxOutputItemAmounts.erase(itemId);
  } else {
    _maxOutputItemAmounts[itemId] = amount;
  }
}

int ContinuousConverterBehaviourSubController::GetOutputCapacity(const std::string& itemId) const {
  const int* capacity = _maxOutputItemAmounts.Find(itemId);
  return capacity ? *capacity : 0;
}

int ContinuousConverterBehaviourSubController::GetMaxOutputCapacity() const {
  return static_cast<int>(
      OwnerZone.Attributes->GetAttributePlusBonus(zones::ZonesAttributesConstants::STORAGE_AMOUNT));
}

int ContinuousConverterBehaviourSubController::GetMaxAssignableCapacity(
    const std::string& itemId) const {
  int left = GetMaxOutputCapacity();
  for (const auto& [other, capacity] : _maxOutputItemAmounts) {
    // The item's own entry is left out, as the new amount replaces it. With a limit of 10, A at 6
    // and B at 3, B may go up to 4 and A up to 7.
    if (other != itemId) left -= capacity;
  }
  return left;
}

int ContinuousConverterBehaviourSubController::GetIngredientCapacity(
    const std::string& itemId) const {
  int units = 0;
  int mostInOneRun = 0;
  for (const RecipeStaticModel* recipe :
       OwnerZone.RecipesSub->GetAvailableRecipesWithIngredient(itemId)) {
    int runs = GetOutputCapacity(recipe->Item->Id);
    if (runs == 0) continue;
    units += recipe->GetIngredientWithItemId(itemId)->Amount * runs;
    // Some workers use more than the recipe says.
    for (const ConverterWorkerController* worker : OwnerZone.GetWorkers()) {
      // A worker's version of a recipe must keep the ingredient, since its amount is read without
      // a null check.
      const auto own = worker->ProcessRecipe(*recipe);
      mostInOneRun = std::max(mostInOneRun, own->GetIngredientWithItemId(itemId)->Amount);
    }
  }
  // A recipe with 2 units and an output capacity of 3 gives 6. If one worker uses 8 in a run, the
  // result is 8, or there would never be room for what he needs to start.
  return std::max(units, mostInOneRun);
}

int ContinuousConverterBehaviourSubController::GetMaxIngredientCapacity(
    const std::string& itemId) const {
  int units = 0;
  for (const RecipeStaticModel* recipe :
       OwnerZone.RecipesSub->GetAvailableRecipesWithIngredient(itemId)) {
    // Counts each recipe as if it had the whole capacity to itself: recipes with 2 and 1 units at
    // a limit of 10 give 30.
    units += recipe->GetIngredientWithItemId(itemId)->Amount * GetMaxOutputCapacity();
  }
  return units;
}

}  // namespace ambervine::production
