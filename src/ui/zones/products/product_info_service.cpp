/*
 * Gathers what the screens tell of a product from its recipe, station, price, quality and
 * research. GetProduct builds the general model and calls FillLock for a locked recipe;
 * GetNewProduct extends that model with the station and the level that brought the product. Both
 * return nothing for a product without a recipe.
 */
#include "ui/zones/products/product_info_service.h"

#include <algorithm>

#include "core/formatting/number_formatting.h"
#include "economy/research/investigations_system.h"
#include "engine/texts/texts.h"
#include "liveops/events/rotating_events_use_cases.h"
#include "production/converters/converter_recipes.h"
#include "production/converters/converter_speed.h"
#include "production/converters/converter_zone_controller.h"
#include "production/converters/converters_service.h"
#include "production/products/products_service.h"
#include "shell/numbers/prettifier_service.h"
#include "ui/services/ui_features.h"
#include "ui/services/ui_icon_service.h"
#include "ui/services/ui_items_service.h"
#include "ui/zones/models/zone_name.h"

namespace ambervine::ui {

std::optional<ProductInfoModel> ProductInfoService::GetProduct(const std::string& productId) const {
  const production::RecipeStaticModel* recipe = _products->GetRecipeForItem(productId);
  if (!recipe) return {};
  ProductInfoModel model;
  model.name = _items->GetName(productId);
  model.icon = _icons->GetItemIcon(productId);
  double price = _items->GetPrice(productId);
  if (price > 0) model.price = _numbers->ToShortNumber(price);
  // Tickets stay empty for a product without a price, even during a valid event.
  if (price > 0 && _festival->IsValidEventCity()) {
    model.tickets = core::FloatExtensions::ToText(_festival->WithManagers(recipe->EventPoints));
  }
  model.made = HowItIsMade(*recipe);
  model.quality = _products->GetItemQuality(productId);
  model.maxQuality = _products->GetItemMaxQuality(productId);
  model.sold = _products->GetItemCurrentQualityManufacturedTimes(productId);
  // Uses the quality read just above, so the needed sales are those for the current grade, as are
  // the sold ones.
  model.neededSales = _products->GetThresholdForQuality(productId, model.quality);
  model.canUpgrade = _features->CanShow(eHideableUiFeature::PRODUCTS_UPGRADES);
  model.researchId = recipe->Item->QualityInvestigationID;
  model.isLocked = !_products->IsRecipeUnlocked(recipe->Id);
  // Has to follow the assignment of researchId, since FillLock replaces the quality research with
  // the one that unlocks the recipe.
  if (model.isLocked) FillLock(model, *recipe);
  return model;
}

void ProductInfoService::FillLock(ProductInfoModel& model,
                                  const production::RecipeStaticModel& recipe) const {
  model.researchId = recipe.UnlockInvestigationId;
  const auto* research = _investigations->TryGetInvestigation(model.researchId);
  // While the research itself is still locked, need stays empty. If it is unlocked, or there is
  // none, the first of the item's requirements is given.
  if (research && !research->IsUnlocked()) return;
  auto needs = _requirements->GetItemRequirementsInfoUIModel(recipe.Item->Id);
  if (!needs.empty()) model.need = needs.front();
}

std::string ProductInfoService::CookingTime(const production::RecipeStaticModel& recipe) const {
  const auto* station = _converters->GetConverterForItemId(recipe.Item->Id);
  // Without a station for the item, the plain time of the recipe is used, with no station speed in
  // it.
  float seconds = station ? _speed->GetRecipeProductionTimeWithoutWorkerBonus(recipe, *station)
                          : static_cast<float>(recipe.ProductionTime);
  return core::FloatExtensions::ToShortReadableTimeDurationScaled(*_texts, seconds, 75, "", " ");
}

std::vector<Chip::Model> ProductInfoService::HowItIsMade(
    const production::RecipeStaticModel& recipe) const {
  // The time comes first, then the ingredients in recipe order: a recipe with two of them gives
  // three chips.
  std::vector<Chip::Model> made = {{"clock", CookingTime(recipe)}};
  for (const auto& part : recipe.Ingredients) {
    made.push_back({_icons->GetItemIcon(part.ItemId()), std::to_string(part.Amount)});
  }
  return made;
}

std::optional<NewProductModel> ProductInfoService::GetNewProduct(
    const std::string& productId) const {
  auto product = GetProduct(productId);
  const auto* station = _converters->GetConverterForItemId(productId);
  if (!product || !station) return {};
  const int level = station->Model().level;
  const auto opened = station->RecipesSub->GetNewRecipesAtLevel(level);
  // The product counts as new if the station's present level opened it. Otherwise the level is
  // passed as 0, which makes the popup hide its level row.
  const bool isOfLevel = std::ranges::any_of(
      opened, [&](const auto* recipe) { return recipe->Item->Id == productId; });
  // The recipe can be dereferenced because GetProduct has already returned nothing when there is
  // none. Its unlocking research is read afresh, as product.researchId names the quality research
  // once the recipe is unlocked.
  return NewProductModel{std::move(*product), isOfLevel ? level : 0, NameOf(*station, *_texts),
                         _products->GetRecipeForItem(productId)->UnlockInvestigationId};
}

}  // namespace ambervine::ui
