/*
 * Sends analytics events when a requirement or a research reaches a level. Each check walks
 * through all recipes. For ingredients and recipes, CountRequirements picks those that are
 * unlocked and had exactly this id and level among their requirements; quality upgrades are
 * matched by the item's research instead. The level must already be in effect when these methods
 * are called, since they ask for the unlocked state as it is now.
 */
#include "production/products/unlocking_analytics.h"

#include <algorithm>

#include "economy/level/player_level_system.h"
#include "economy/requirements/requirements_system.h"
#include "economy/research/investigation_controller.h"
#include "production/products/products_service.h"
#include "shell/analytics/game_analytics.h"

namespace ambervine::production {

void ProductsUnlockingAnalytics::CheckIngredientAvailability(const std::string& requiredId,
                                                             int requiredLevel) {
  for (const auto& [id, recipe] : _products->Recipes()) {
    if (CountRequirements(recipe, requiredId, requiredLevel) == 0) continue;
    for (const IngredientStaticModel& ingredient : recipe.Ingredients) {
      // The pending state is asked again for every recipe that shares the ingredient, so
      // AddUnlockedRaw has to follow the event at once, before the next recipe is looked at.
      if (!_analyticsSystem->IsPendingUnlockedRaw(ingredient.ItemId())) continue;
      _analytics->SendAnalytic(ingredient.ItemId(), {"RawMaterials", "Available"});
      _analyticsSystem->AddUnlockedRaw(ingredient.ItemId());
    }
  }
}

// The research variant does more than the one with an id: it also reports recipes and quality, all
// with the level the research has now.
void ProductsUnlockingAnalytics::CheckIngredientAvailability(
    const economy::InvestigationController& investigation) {
  CheckIngredientAvailability(investigation.Id(), investigation.Level());
  CheckRecipeAvailability(investigation.Id(), investigation.Level());
  CheckQualityUpgrade(investigation.Id(), investigation.Level());
}

void ProductsUnlockingAnalytics::CheckRecipeAvailability(const std::string& requiredId,
                                                         int requiredLevel) {
  for (const auto& [id, recipe] : _products->Recipes()) {
    // One pair of events goes out for each matching requirement, and none when the count is 0.
    for (long n = CountRequirements(recipe, requiredId, requiredLevel); n > 0; --n) {
      _analytics->SendAnalytic(id, {"Recipes", "Unlocked"});
      SendWithLevel(id, {"User", "Recipes", "Unlocked"});
    }
  }
}

void ProductsUnlockingAnalytics::CheckQualityUpgrade(const std::string& investigationId,
                                                     int qualityLevel) {
  for (const auto& [id, recipe] : _products->Recipes()) {
    if (recipe.Item->QualityInvestigationID != investigationId) continue;
    if (!_products->IsRecipeUnlocked(id)) continue;
    // Here the level is the event's name and the recipe's id the last category. An item with two
    // unlocked recipes gives two pairs of events, as the loop goes by recipe, not by item.
    _analytics->SendAnalytic(std::to_string(qualityLevel), {"Recipes", "Quality", id});
    SendWithLevel(std::to_string(qualityLevel), {"User", "Recipes", "Quality", id});
  }
}

// If an item needs A at level 3 and B at level 2, reaching A first counts 0 because the recipe is
// still locked; reaching B then counts 1. Levels are compared for equality, so A rising to 4 later
// does not report the recipe again.
long ProductsUnlockingAnalytics::CountRequirements(const RecipeStaticModel& recipe,
                                                   const std::string& requiredId,
                                                   int requiredLevel) const {
  if (!_products->IsRecipeUnlocked(recipe.Id)) return 0;
  // Level 1 of the output item is the same set that IsRecipeUnlocked asks about; the two must stay
  // in step.
  return std::ranges::count_if(
      _requirements->GetTotalLevelRequirements(recipe.Item->Id, 1), [&](const auto* requirement) {
        const auto& data = requirement->StaticModel();
        return data.RequiredId == requiredId && data.RequiredLevel == requiredLevel;
      });
}

void ProductsUnlockingAnalytics::SendWithLevel(const std::string& name,
                                               std::vector<std::string> categories) {
  // The player's level travels as the event's numeric value, which sets these events apart from
  // the plain ones sent beside them.
  _analytics->SendAnalytic(name, categories, static_cast<float>(_playerLevel->CurrentLevel()));
}

}  // namespace ambervine::production
