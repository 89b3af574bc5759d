#include "production/products/product_models.h"

#include <algorithm>

namespace ambervine::production {

namespace {

/// The entry of a quality, which begins at 1; a neutral one below that and without entries.
float ForQuality(const std::vector<float>& values, int quality) {
  if (quality <= 0 || values.empty()) return 0;
  return values[std::min(static_cast<std::size_t>(quality), values.size()) - 1];
}

}  // namespace

float AmbervineItemStaticModel::GetSellMultiplierForQuality(int quality) const {
  return 1 + ForQuality(QualitySellBonus, quality);
}

float AmbervineItemStaticModel::GetTipBonusForQuality(int quality) const {
  return ForQuality(QualityTipBonus, quality);
}

const IngredientStaticModel* RecipeStaticModel::GetIngredientWithItemId(
    const std::string& itemId) const {
  auto found = std::ranges::find_if(
      Ingredients, [&](const IngredientStaticModel& each) { return each.ItemId() == itemId; });
  return found == Ingredients.end() ? nullptr : &*found;
}

}  // namespace ambervine::production
