/*
 * Finds a station's recipes and the items they need. AvailableRecipes filters the station's list
 * by unlock state at each call, and both ingredient queries build on it, so they follow a new
 * unlock at once. The lookups by item and by level don't check that state. Callers get pointers to
 * shared models, which they must not delete.
 */
#include "production/converters/converter_recipes.h"

#include <algorithm>

#include "economy/requirements/requirements_system.h"
#include "production/converters/converter_zone_controller.h"
#include "production/products/products_service.h"

namespace ambervine::production {

std::vector<const RecipeStaticModel*> ConverterRecipesSubController::AvailableRecipes() const {
  std::vector<const RecipeStaticModel*> available;
  for (const RecipeStaticModel* recipe : OwnerZone.Converter().Recipes) {
    if (_products->IsRecipeUnlocked(recipe->Id)) available.push_back(recipe);
  }
  return available;
}

std::vector<const AmbervineItemStaticModel*> ConverterRecipesSubController::AvailableIngredients()
    const {
  std::vector<const AmbervineItemStaticModel*> items;
  for (const RecipeStaticModel* recipe : AvailableRecipes()) {
    for (const IngredientStaticModel& ingredient : recipe->Ingredients) {
      // Items are compared by address, and an item that several recipes share is kept where it is
      // first found.
      if (std::ranges::find(items, ingredient.Item) == items.end()) {
        items.push_back(ingredient.Item);
      }
    }
  }
  // Stable, so items with the same SortIndex stay in the order of the recipes.
  std::ranges::stable_sort(items, {}, &AmbervineItemStaticModel::SortIndex);
  return items;
}

std::vector<const RecipeStaticModel*>
ConverterRecipesSubController::GetAvailableRecipesWithIngredient(const std::string& itemId) const {
  std::vector<const RecipeStaticModel*> found = AvailableRecipes();
  // Whoever uses this list can read the ingredient of each recipe without a null check.
  std::erase_if(found, [&](const RecipeStaticModel* recipe) {
    return !recipe->GetIngredientWithItemId(itemId);
  });
  return found;
}

const RecipeStaticModel* ConverterRecipesSubController::GetRecipeForItemId(
    const std::string& itemId) const {
  const auto& recipes = OwnerZone.Converter().Recipes;
  // If two recipes make the same item, the first in the station's list wins.
  auto found = std::ranges::find_if(
      recipes, [&](const RecipeStaticModel* recipe) { return recipe->Item->Id == itemId; });
  return found == recipes.end() ? nullptr : *found;
}

std::vector<const RecipeStaticModel*> ConverterRecipesSubController::GetNewRecipesAtLevel(
    int level) const {
  std::vector<const RecipeStaticModel*> recipes;
  for (const auto& unlocked :
       _requirements->GetElementsUnlockedBy(OwnerZone.ZoneId(), level, true)) {
    if (unlocked.OwnerType != "Products") continue;
    // Products that have no recipe are left out.
    if (const auto* recipe = _products->GetRecipeForItem(unlocked.OwnerId)) {
      recipes.push_back(recipe);
    }
  }
  return recipes;
}

}  // namespace ambervine::production
