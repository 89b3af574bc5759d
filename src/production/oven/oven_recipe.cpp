/*
 * Works out an offer's figures from its recipe, its traits and the current bonuses. Nothing is
 * cached, so a change of bonus shows in the next call. Save reduces the offer to ids and its
 * state.
 */
#include "production/oven/oven_recipe.h"

#include <algorithm>
#include <cmath>

#include "engine/records/fields.h"
#include "production/oven/oven_services.h"

namespace ambervine::production {

RECORD_FIELDS(OvenRecipeSaveModel, itemId, state, traits)

float OvenRecipeModel::GetTraitMultiplier(std::string_view effect) const {
  // Values of the same effect add up instead of multiplying: 0.25 and 0.5 give 1.75. An effect
  // that lessens something needs negative values, as -0.25 gives 0.75.
  float multiplier = 1;
  for (const OvenGameTraitStaticModel* trait : OwnTraits) {
    if (trait->effect == effect) multiplier += trait->value;
  }
  return multiplier;
}

bool OvenRecipeModel::HasTraitEffect(std::string_view effect) const {
  return std::ranges::any_of(OwnTraits, [&](const auto* trait) { return trait->effect == effect; });
}

int OvenRecipeModel::Amount() const {
  // The bonus is added before the traits multiply: (4 + 1) * 1.25 = 6.25, rounded to 6.
  auto amount = static_cast<float>(BaseAmount() + _bonuses->GetProduceAmountBonus());
  return static_cast<int>(std::nearbyint(amount * GetTraitMultiplier("MORE_UNITS")));
}

double OvenRecipeModel::SellCost() const {
  return BaseSellCost() * _bonuses->GetSellCostMultiplier() * GetTraitMultiplier("MORE_SELL_COST");
}

float OvenRecipeModel::ProduceDuration() const {
  // The bonus acts as extra speed, so 60 seconds with a bonus of 0.5 become 40.
  return ProduceDurationUnscaled() / (_bonuses->GetProduceDurationBonus() + 1);
}

std::vector<IngredientStaticModel> OvenRecipeModel::Ingredients() const {
  // A copy, so the shared recipe keeps its amounts. Rounding can bring an amount to 0, as 1 * 0.25
  // does, and the entry still stays in the list.
  std::vector<IngredientStaticModel> ingredients = _recipe.Ingredients;
  for (IngredientStaticModel& ingredient : ingredients) {
    ingredient.Amount = static_cast<int>(std::nearbyint(GetTraitMultiplier("LESS_INGREDIENTS") *
                                                        static_cast<float>(ingredient.Amount)));
  }
  return ingredients;
}

OvenRecipeSaveModel OvenRecipeModel::Save() const {
  OvenRecipeSaveModel saveModel{.itemId = Item().Id, .state = State, .traits = {}};
  for (const auto* trait : OwnTraits) saveModel.traits.push_back(trait->id);
  return saveModel;
}

}  // namespace ambervine::production
