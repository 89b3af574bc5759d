/*
 * Holds what station behaviours share: saving and loading output capacities, and writing a recipe
 * out as single units. Both directions go through the virtual capacity methods, so the derived
 * class decides how the amounts are kept.
 */
#include "production/converters/converter_behaviour.h"

#include <algorithm>

#include "engine/records/fields.h"
#include "production/converters/converter_recipes.h"
#include "production/converters/converter_zone_controller.h"
#include "zones/storage/storage_container.h"

namespace ambervine::production {

RECORD_FIELDS(ConverterBehaviourSaveModel, outputCapacities)

void BaseConverterBehaviourSubController::LoadSaveModel(
    const ConverterBehaviourSaveModel& saveModel) {
  for (const auto& [itemId, capacity] : saveModel.outputCapacities) {
    // A saved amount is cut only to the storage's general maximum; the last argument tells the
    // setter that it comes from a save.
    SetOutputCapacity(itemId, std::min(capacity, zones::StorageContainer::kMostOfAnItem), true);
  }
}

ConverterBehaviourSaveModel BaseConverterBehaviourSubController::GenerateSaveModel() const {
  ConverterBehaviourSaveModel saveModel;
  for (const RecipeStaticModel* recipe : OwnerZone.RecipesSub->AvailableRecipes()) {
    saveModel.outputCapacities[recipe->Item->Id] = GetOutputCapacity(recipe->Item->Id);
  }
  return saveModel;
}

void BaseConverterBehaviourSubController::AppendIngredients(const RecipeStaticModel& recipe,
                                                            std::vector<std::string>& units) {
  for (const IngredientStaticModel& ingredient : recipe.Ingredients) {
    // A negative amount must become 0 before the cast, which would turn it into a huge count. An
    // amount of 3 adds the same id three times.
    units.insert(units.end(), static_cast<std::size_t>(std::max(0, ingredient.Amount)),
                 ingredient.ItemId());
  }
}

}  // namespace ambervine::production
