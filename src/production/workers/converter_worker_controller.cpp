/*
 * Decides what a station worker does next and what it has to fetch. A search first asks the
 * station for a recipe and, failing that, compares what the station needs with what is stored,
 * carried or already listed by its workers. The lists made here are carried out by the resupply
 * state; to the station's other workers they count as units on their way, so they must be cleared
 * once the load is picked up. Recipes are fitted to a worker's trait on a copy.
 */
#include "production/workers/converter_worker_controller.h"

#include <algorithm>
#include <cmath>

#include "production/converters/converter_zone_controller.h"
#include "production/converters/converters_service.h"
#include "zones/storage/storage_container.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::production {

ConverterZoneController* ConverterWorkerController::AssociatedConverterZone() const {
  return _zones->Find<ConverterZoneController>(AssociatedZone->AssociatedZoneId());
}

zones::WarehouseController* ConverterWorkerController::Warehouse() const {
  return _zones->FindFirst<zones::WarehouseController>();
}

// Looking for work

static void ForgetLastJob(ConverterWorkerModel& worker) {
  worker.RecipeToProduce = nullptr;
  worker.CurrentJob = nullptr;
}

bool ConverterWorkerController::TrySearchNewJob() {
  ForgetLastJob(WorkerModel());
  if (ShouldProduce()) {
    SendEvent("PRODUCE");
  } else if (ShouldResupply()) {
    SendEvent("RESUPPLY");
  } else {
    return false;
  }
  return true;
}

bool ConverterWorkerController::ShouldProduce() const {
  ConverterZoneController* converter = AssociatedConverterZone();
  return converter && converter->BehaviourSub->TryGetNextRecipeToProduce(*this);
}

bool ConverterWorkerController::TryReserveNextRecipe() {
  ForgetLastJob(WorkerModel());
  ConverterZoneController* converter = AssociatedConverterZone();
  WorkerRecipe recipe =
      converter ? converter->BehaviourSub->TryGetNextRecipeToProduce(*this) : nullptr;
  if (!recipe) return false;
  WorkerModel().RecipeToProduce = recipe;
  // The station learns of the assignment before the ingredients are reserved, so a failed
  // reservation has to take it back below, or the recipe would stay assigned to a worker who does
  // not make it.
  converter->BehaviourSub->OnWorkerAssignedRecipeToProduce(*this, *recipe);
  if (converter->StorageSub->TryReserveRecipeConversion(*recipe, *this)) return true;
  converter->BehaviourSub->OnWorkerUnassignedRecipeToProduce(Id());
  return false;
}

bool ConverterWorkerController::ShouldResupply() {
  GenerateIngredientsResupplyList();
  // Ingredients for recipes justify a trip even when no source has them, because the worker then
  // waits for them; restocking needs at least one unit that is there now.
  return !ResupplyList.empty() || std::ranges::any_of(RestockList, [this](const auto& itemId) {
    return GetAvailableAmountAtSource(itemId) > 0;
  });
}

// What to fetch

void ConverterWorkerController::GenerateIngredientsResupplyList() {
  // Both lists must be empty before the needs are cleaned: the cleaning counts the lists of the
  // station's workers, and this worker's old entries would cancel its new ones.
  ResupplyList.clear();
  RestockList.clear();
  ConverterZoneController* converter = AssociatedConverterZone();
  if (!converter) return;
  std::vector<std::string> needed =
      converter->BehaviourSub->GetRequiredIngredientsForIncomingRecipes(*this);
  CleanListOfIngredients(needed);

  // What comes from the warehouse first; as much of either as it can carry.
  auto fromWarehouse = std::ranges::stable_partition(needed, [this](const std::string& itemId) {
    return _converters->GetConverterForItemId(itemId) == nullptr;
  });
  // The limit applies to each group by itself. With space for 3, five warehouse units and two from
  // stations give 3 + 2 = 5 entries; the trip ends once the worker is full.
  auto space = std::max(0, Storage->TransferOps.SharedAvailableSpace());
  auto append = [&](auto begin, auto end) {
    ResupplyList.insert(ResupplyList.end(), begin, begin + std::min<long>(space, end - begin));
  };
  append(needed.begin(), fromWarehouse.begin());
  append(fromWarehouse.begin(), needed.end());

  std::vector<std::string> restock;
  for (const std::string& itemId : converter->AutoRestockSub->AvailableItemIds()) {
    int amount = converter->AutoRestockSub->GetAmountForItem(itemId);
    restock.insert(restock.end(), static_cast<std::size_t>(std::max(0, amount)), itemId);
  }
  // Cleaned after ResupplyList is filled, so units listed for recipes count towards the stock too.
  // For a stock of 4 with 1 stored and 2 listed, 1 is left to restock.
  CleanListOfIngredients(restock);
  RestockList = std::move(restock);
}

void ConverterWorkerController::CleanListOfIngredients(std::vector<std::string>& units) const {
  if (units.empty()) return;
  Table<std::string, int> covered;
  auto coverStored = [&](const zones::StorageContainer& storage) {
    for (const auto& [itemId, amount] : storage.RawData.Items()) covered[itemId] += amount;
  };
  ConverterZoneController* converter = AssociatedConverterZone();
  coverStored(*converter->StorageSub->InputContainer);
  for (const ConverterWorkerController* worker : converter->GetWorkers()) {
    coverStored(*worker->Storage);
    for (const std::string& itemId : worker->ResupplyList) ++covered[itemId];
    for (const std::string& itemId : worker->RestockList) ++covered[itemId];
  }
  // Each covered unit strikes out one entry, from the front: A, A, A, B with two A covered leaves
  // A, B. A counter may fall below zero, as only values above zero remove an entry.
  std::erase_if(units, [&](const std::string& itemId) {
    int* left = covered.Find(itemId);
    return left && (*left)-- > 0;
  });
}

std::pair<zones::ZoneController*, zones::StorageContainer*>
ConverterWorkerController::GetZoneAndContainerForItemId(const std::string& itemId) const {
  if (ConverterZoneController* converter = _converters->GetConverterForItemId(itemId)) {
    return {converter, converter->StorageSub->OutputContainer.get()};
  }
  zones::WarehouseController* warehouse = Warehouse();
  return {warehouse, warehouse ? warehouse->Storage.get() : nullptr};
}

int ConverterWorkerController::GetAvailableAmountAtSource(const std::string& itemId) const {
  auto [zone, storage] = GetZoneAndContainerForItemId(itemId);
  return storage && zone->IsBuilt() ? storage->TransferOps.GetAvailableItemAmount(itemId) : 0;
}

// Recipes

WorkerRecipe ConverterWorkerController::ProcessRecipe(const RecipeStaticModel& recipe) const {
  // Points at the catalogue's recipe without owning it, so that recipe must outlive the pointer.
  const WorkerRecipe unchanged(WorkerRecipe(), &recipe);  // the catalogue's own
  float percentage = EmployeeModel().GetTraitValue("MODIFY_INGREDIENTS_PERCENTAGE");
  if (percentage == 0 || recipe.Ingredients.empty()) return unchanged;

  int sum = 0;
  for (const IngredientStaticModel& ingredient : recipe.Ingredients) sum += ingredient.Amount;
  // Rounds the new total up. With 5 units, a percentage of 0.5 gives 8 and a difference of 3, and
  // -0.5 gives 3 and a difference of -2.
  int difference = static_cast<int>(std::ceil((percentage + 1) * static_cast<float>(sum))) - sum;
  if (difference == 0) return unchanged;

  auto own = std::make_shared<RecipeStaticModel>(recipe);
  std::vector<IngredientStaticModel>& ingredients = own->Ingredients;
  // Extra units go round in turn: 3 more on two ingredients add 2 to the first and 1 to the
  // second.
  for (int i = 0; i < difference; ++i) {
    ++ingredients[static_cast<std::size_t>(i) % ingredients.size()].Amount;
  }
  for (; difference < 0; ++difference) {
    // Takes from the largest amount, the first among equals: 3 and 2 less two units become 2 and
    // 2, then 1 and 2.
    auto largest = std::ranges::max_element(ingredients, {}, &IngredientStaticModel::Amount);
    if (largest->Amount < 2) break;  // each stays in the recipe
    --largest->Amount;
  }
  return own;
}

}  // namespace ambervine::production
