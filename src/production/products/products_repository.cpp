/*
 * Turns the raw game data into two lookup tables, each filled at the first call that needs it.
 * Recipes point straight at entries of the item table, so building them fetches the items first,
 * through GetItem. Those pointers hold because neither table is changed after its single filling.
 * Lookups by id then go through one helper that logs a miss.
 */
#include "production/products/products_repository.h"

#include <algorithm>

#include "engine/base/log.h"
#include "production/data/production_records.h"

namespace ambervine::production {

namespace {

// Every miss writes an error, so a caller that merely wants to know whether an item exists should
// use HasItem, which asks the table directly.
template <class T>
const T* Get(const Table<std::string, T>& table, const char* what, const std::string& id) {
  const T* found = table.Find(id);
  if (!found) {
    Log::Error("#PRODUCTS# [" + std::string(what) + "] could not find static with id = " + id);
  }
  return found;
}

}  // namespace

const Table<std::string, AmbervineItemStaticModel>& ProductsRepository::Items() const {
  // The exchange sets the flag before the loop and returns its old value, so the filling runs
  // once, even if the data turn out to be empty.
  if (!std::exchange(_hasItems, true)) {
    for (const auto& [id, data] : *_itemsData) {
      if (!data) continue;
      // The key is the record's own id, not the one it has in the source table. If two records
      // share an id, the later one replaces the earlier.
      _items.insert_or_assign(data->id, {.Id = data->id,
                                         .Icon = data->icon,
                                         .LocalizationKey = data->localization,
                                         .SellPrice = data->sellPrice,
                                         .VisualGroup = data->visualGroup,
                                         .PatienceBaseTime = data->patienceBaseTime,
                                         .QualitySellBonus = data->qualitySellBonus,
                                         .QualityTipBonus = data->qualityTipBonus,
                                         .QualityInvestigationID = data->qualityInvestigation,
                                         .ConsumeBaseTime = data->consumeTime,
                                         .SortIndex = data->sortIndex});
    }
  }
  return _items;
}

const Table<std::string, RecipeStaticModel>& ProductsRepository::Recipes() const {
  if (!std::exchange(_hasRecipes, true)) {
    for (const auto& [id, data] : *_recipesData) {
      if (data) AddRecipe(*data);
    }
  }
  return _recipes;
}

void ProductsRepository::AddRecipe(const RecipeGameStaticModel& data) const {
  const AmbervineItemStaticModel* output = GetItem(data.output);
  // A recipe without a known output is dropped whole. This keeps Item non-null in every stored
  // recipe, which GetRecipesForItem and IsRecipeUnlocked rely on when they read Item->Id
  // unchecked.
  if (!output) {
    Log::Error("#PRODUCTS# could not find recipe output with id = " + data.output);
    return;
  }
  if (data.ingredients.size() != data.ingredientsAmount.size()) {
    Log::Error(
        "Size inconsistency between ingredients_amount and ingredients in recipe with id = " +
        data.id);
  }
  RecipeStaticModel recipe{.Id = data.id,
                           .ProduceAmount = data.produceAmount,
                           .Item = output,
                           .Ingredients = {},
                           .ProductionTime = data.productionTime,
                           .EventPoints = data.eventPoints,
                           .UnlockInvestigationId = data.unlockInvestigation};
  // Lists of unequal length are logged but do not discard the recipe: three ingredients with two
  // amounts leave the first two pairs.
  std::size_t count = std::min(data.ingredients.size(), data.ingredientsAmount.size());
  for (std::size_t i = 0; i < count; ++i) {
    // An unknown ingredient is left out while the recipe stays. Amounts are read by the same
    // index, so the remaining pairs still match.
    if (const AmbervineItemStaticModel* item = GetItem(data.ingredients[i])) {
      recipe.Ingredients.push_back({item, data.ingredientsAmount[i]});
    } else {
      Log::Error("#PRODUCTS# could not find recipe ingredient with id = " + data.ingredients[i]);
    }
  }
  _recipes.insert_or_assign(data.id, std::move(recipe));
}

const AmbervineItemStaticModel* ProductsRepository::GetItem(const std::string& id) const {
  return Get(Items(), "AmbervineItemStaticModel", id);
}

const RecipeStaticModel* ProductsRepository::GetRecipe(const std::string& id) const {
  return Get(Recipes(), "RecipeStaticModel", id);
}

}  // namespace ambervine::production
