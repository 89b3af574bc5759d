#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "production/products/product_models.h"

namespace ambervine::economy {
class IRequirementsSystem;
}

namespace ambervine::production {

class ConverterZoneController;
class IProductsService;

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
  /// What the station makes from that level on, as far as that takes nothing else.
  std::vector<const RecipeStaticModel*> GetNewRecipesAtLevel(int level) const;

 private:
  Inject<IProductsService> _products;
  Inject<economy::IRequirementsSystem> _requirements;
};

}  // namespace ambervine::production
