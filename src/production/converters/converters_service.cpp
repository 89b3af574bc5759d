/*
 * Answers which station makes an item and what the game data say of a station, from two tables
 * that are each filled once, on the first lookup. ConvertersService keeps its table until Dispose,
 * while its attribute and recipe queries ask the zones afresh on each call. ConverterRepository
 * joins the rows of the data with the recipes of ProductsRepository into models, and hands out
 * pointers into its own table.
 */
#include "production/converters/converters_service.h"

#include <utility>

#include "engine/base/log.h"
#include "production/converters/converter_recipes.h"
#include "production/converters/converter_zone_controller.h"
#include "production/data/production_records.h"
#include "production/products/products_repository.h"
#include "zones/game/zone_attributes.h"
#include "zones/zone/zones_system.h"

namespace ambervine::production {

// The flag has to fall together with the table: left set, it would make the next lookup take the
// empty table for a full one and answer null.
void ConvertersService::Dispose() {
  _isKnown = false;
  _convertersByItem.clear();
}

ConverterZoneController* ConvertersService::GetConverterForItemId(const std::string& itemId) {
  if (!std::exchange(_isKnown, true)) {
    for (auto* converter : _zones->FindAll<ConverterZoneController>()) {
      for (const RecipeStaticModel* recipe : converter->Converter().Recipes) {
        Ref<ConverterZoneController>& first = _convertersByItem[recipe->Item->Id];
        // A later station with the same item leaves the entry as it is, so the first one found
        // wins.
        if (!first) first = *converter;
      }
    }
  }
  const auto* converter = _convertersByItem.Find(itemId);
  return converter ? converter->Get() : nullptr;
}

float ConvertersService::GetConverterAttribute(const std::string& itemId,
                                               const std::string& attributeId) const {
  const auto* converter =
      _zones->FindFirst<ConverterZoneController>([&](const ConverterZoneController& each) {
        // IsBuilt is asked on each call, so the answer can change as stations get built, unlike
        // the table above.
        return each.IsBuilt() && each.RecipesSub->IsItemManufacturedHere(itemId);
      });
  return converter ? converter->Attributes->GetAttributePlusBonus(attributeId) : 0;
}

std::vector<const RecipeStaticModel*> ConvertersService::GetUnlockedRecipesAtLevel(
    const std::string& converterId, int level) {
  auto* converter = _zones->Find<ConverterZoneController>(converterId);
  if (!converter) return {};
  return converter->RecipesSub->GetNewRecipesAtLevel(level);
}

const ConverterStaticModel* ConverterRepository::GetConverterForZoneId(
    const std::string& zoneId) const {
  // The flag is set before the loop and later calls skip it, so the game data must be there by the
  // first call.
  if (!std::exchange(_isMade, true)) {
    for (const auto& [id, data] : *_data) {
      if (!data) continue;
      ConverterStaticModel& converter = _converters[data->id];
      converter.Id = data->id;
      // The null pointer is never read; it only tells EnumNamesOf which enum is meant.
      for (const auto& [name, type] : EnumNamesOf(static_cast<const eConverterType*>(nullptr))) {
        if (name == data->converterType) converter.ConverterType = type;
      }
      // The model stays in the table even so, with its recipes, and can be found by its id.
      if (converter.ConverterType == eConverterType::UNKNOWN) {
        Log::Error("#CONVERTERS# could not parse " + data->converterType + " as eConverterType");
      }
      for (const std::string& recipeId : data->recipeIds) {
        // An id without a recipe is left out with no message, so Recipes can be shorter than
        // recipeIds.
        if (const auto* recipe = _products->GetRecipe(recipeId))
          converter.Recipes.push_back(recipe);
      }
    }
  }
  const ConverterStaticModel* found = _converters.Find(zoneId);
  if (!found) {
    Log::Error("#CONVERTERS# could not find ConverterStaticModel for zoneId = " + zoneId);
  }
  return found;
}

}  // namespace ambervine::production
