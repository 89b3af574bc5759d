/*
 * Answers questions about items and recipes by combining the catalogue with the current bonuses,
 * managers, converters and requirements. Catalogue lookups pass through to the repository. Prices
 * come together in GetPrice, which multiplies the base price by the added-up bonuses, the
 * quality's factor and the managers' multiplier. No result is kept here, so each call works it out
 * again.
 */
#include "production/products/products_service.h"

#include <algorithm>

#include "core/text/string_extensions.h"
#include "economy/requirements/requirements_system.h"
#include "engine/base/log.h"
#include "liveops/bonuses/timed_bonuses_system.h"
#include "people/managers/managers_system.h"
#include "production/converters/converters_service.h"
#include "production/products/products_repository.h"
#include "shell/bonuses/bonuses_system.h"
#include "shell/sounds/game_sounds.h"

namespace ambervine::production {

namespace {

// Used in two ways: as the attribute asked of the converters, and as the ending of a global bonus
// name, such as "BREAD_SELL_PRICE" for item "bread".
constexpr const char* kSellPrice = "SELL_PRICE";
constexpr const char* kTipsProbability = "CONVERTER_TIPS_PROBABILITY";
constexpr const char* kProductQuality = "PRODUCT_QUALITY";
constexpr const char* kWarehouseSellPrice = "WAREHOUSE_SELL_PRICE";
constexpr const char* kMoneyBoost = "VIDEO_BOOST_MONEY_MULTIPLIER";

}  // namespace

const Table<std::string, RecipeStaticModel>& ProductsService::Recipes() const {
  return _repository->Recipes();
}

const Table<std::string, AmbervineItemStaticModel>& ProductsService::Items() const {
  return _repository->Items();
}

const AmbervineItemStaticModel* ProductsService::GetItem(const std::string& itemId) const {
  return _repository->GetItem(itemId);
}

const RecipeStaticModel* ProductsService::GetRecipe(const std::string& recipeId) const {
  return _repository->GetRecipe(recipeId);
}

const RecipeStaticModel* ProductsService::GetRecipeForItem(const std::string& itemId) const {
  auto recipes = _repository->GetRecipesForItem(itemId);
  // The view filters the catalogue's own table, so the returned pointer refers to the stored
  // recipe and outlives the view.
  if (recipes.begin() != recipes.end()) return &recipes.begin()->second;
  Log::Error("No recipe found for " + itemId);
  return nullptr;
}

const RecipeStaticModel* ProductsService::GetAvailableRecipeForItem(
    const std::string& itemId) const {
  for (const auto& [id, recipe] : _repository->GetRecipesForItem(itemId)) {
    if (IsRecipeUnlocked(id)) return &recipe;
  }
  // Unlike GetRecipeForItem, this logs nothing: having only locked recipes is an ordinary state.
  return nullptr;
}

/// All recipes of an item are unlocked together.
bool ProductsService::IsRecipeUnlocked(const std::string& recipeId) const {
  const RecipeStaticModel* recipe = GetRecipe(recipeId);
  // The lookup uses the id of the item made, at level 1, not the recipe's id.
  // UnlockInvestigationId plays no part in it.
  return recipe && !_requirements->HasPendingLevelRequirements(recipe->Item->Id, 1);
}

bool ProductsService::HasAnyRecipeUnlockedWithItemAsIngredient(const std::string& itemId) const {
  return GetItem(itemId) && std::ranges::any_of(Recipes(), [&](const auto& entry) {
           // The ingredient test comes first, so requirements are evaluated only for recipes that
           // use the item.
           return entry.second.GetIngredientWithItemId(itemId) && IsRecipeUnlocked(entry.first);
         });
}

// With a base price of 100, bonuses of 0.5, a quality factor of 1.2 and a managers' multiplier of
// 2, the price is 100 * 1.5 * 1.2 * 2 = 360. The added levels affect the quality factor alone.
double ProductsService::GetPrice(const std::string& itemId, int addedLevels) const {
  const AmbervineItemStaticModel* item = GetItem(itemId);
  if (!item) return 0;
  float price = (GetItemPriceBonus(itemId) + 1) * static_cast<float>(item->SellPrice);
  return _managers->GetTotalProfitsMultiplier() *
         (GetItemQualitySellBonus(itemId, addedLevels) * price);
}

double ProductsService::GetItemPriceFromWarehouseSell(const std::string& itemId) const {
  // This bonus multiplies the finished price instead of joining the sum in GetItemPriceBonus: 200
  // with a bonus of 0.25 becomes 250.
  return GetItemPrice(itemId) * (_bonuses->GetGlobalBonus(kWarehouseSellPrice) + 1.0);
}

// The three parts are added, not multiplied with each other. The timed bonus is a multiplier, so 1
// is taken off to make it a share like the others: 0.2 + 0.1 + (2 - 1) = 1.3, and GetPrice then
// multiplies by 2.3.
float ProductsService::GetItemPriceBonus(const std::string& itemId) const {
  return _bonuses->GetGlobalBonus(core::StringExtensions::ToUpper(itemId) + "_" + kSellPrice) +
         _converters->GetConverterAttribute(itemId, kSellPrice) +
         (_timedBonuses->GetTimedBonusValue(kMoneyBoost) - 1);
}

float ProductsService::GetQualityBonus() const {
  return _bonuses->GetGlobalBonus(kProductQuality);
}

float ProductsService::GetItemQualitySellBonus(const std::string& itemId, int addedLevels) const {
  const AmbervineItemStaticModel* item = GetItem(itemId);
  if (!item) return 0;
  int quality = GetItemQuality(itemId) + addedLevels;
  // At quality 2, with a list of 0.1 and 0.25 and a global bonus of 0.05, this is 1.25 + 0.05 * 2
  // = 1.35. Past the end of the list its last value stays, while the global part still grows with
  // each level.
  return item->GetSellMultiplierForQuality(quality) +
         GetQualityBonus() * static_cast<float>(quality);
}

float ProductsService::GetItemTipBonus(const std::string& itemId) const {
  const AmbervineItemStaticModel* item = GetItem(itemId);
  if (!item) return 0;
  int quality = GetItemQuality(itemId);
  // A sum of shares without the leading 1 of the sell factor. At quality 0 both quality parts
  // vanish and only the converter's share is left.
  return item->GetTipBonusForQuality(quality) + GetQualityBonus() * static_cast<float>(quality) +
         _converters->GetConverterAttribute(itemId, kTipsProbability);
}

std::string ProductsService::GetIconName(const std::string& itemId) const {
  const AmbervineItemStaticModel* item = GetItem(itemId);
  return item ? item->Icon : std::string();
}

std::string ProductsService::GetLocalizationKey(const std::string& itemId) const {
  const AmbervineItemStaticModel* item = GetItem(itemId);
  return item ? item->LocalizationKey : std::string();
}

}  // namespace ambervine::production
