/*
 * Builds the models that station screens show: dishes for a station that cooks on demand, goods
 * and stock for one that works continuously. Each public query looks up the station by its zone's
 * id and gives an empty result if there is none or if it is of the other type. GetDishes and
 * GetGoods list their recipes through SeenRecipes, and GetGoods hands each to GetGood. Nothing is
 * kept between calls, so the models are as old as the call that made them.
 */
#include "ui/zones/products/station_products_service.h"

#include <algorithm>

#include "core/formatting/number_formatting.h"
#include "core/text/string_extensions.h"
#include "economy/requirements/requirements_system.h"
#include "engine/texts/texts.h"
#include "production/converters/converter_recipes.h"
#include "production/converters/converter_zone_controller.h"
#include "production/products/products_service.h"
#include "production/workers/converter_worker_controller.h"
#include "shell/numbers/prettifier_service.h"
#include "shell/screens/ui_ports.h"
#include "ui/research/ui_investigations_service.h"
#include "ui/services/ui_icon_service.h"
#include "ui/services/ui_items_service.h"
#include "zones/timed_jobs/timed_job_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

using production::ConverterZoneController;
using production::eConverterType;
using production::RecipeStaticModel;

// May give null, so callers test the pointer before they read the converter.
const ConverterZoneController* StationProductsService::Station(const std::string& zoneId) const {
  return _zones->Find<ConverterZoneController>(zoneId);
}

// Keeps the converter's order and lets only the first locked recipe through. Of unlocked A, locked
// B, locked C and unlocked D, it returns A, B and D.
std::vector<const RecipeStaticModel*> StationProductsService::SeenRecipes(
    const ConverterZoneController& station) const {
  std::vector<const RecipeStaticModel*> seen;
  bool hasLocked = false;
  for (const RecipeStaticModel* recipe : station.Converter().Recipes) {
    bool isLocked = !_products->IsRecipeUnlocked(recipe->Id);
    if (!isLocked || !hasLocked) seen.push_back(recipe);
    // Has to follow the test above, or the first locked recipe would shut itself out.
    hasLocked |= isLocked;
  }
  return seen;
}

std::vector<DishModel> StationProductsService::GetDishes(const std::string& zoneId) const {
  const ConverterZoneController* station = Station(zoneId);
  if (!station || station->Converter().ConverterType != eConverterType::ON_DEMAND) return {};
  std::vector<DishModel> dishes;
  for (const RecipeStaticModel* recipe : SeenRecipes(*station)) {
    const std::string& id = recipe->Item->Id;
    // Price, quality and icon go by the item's id, but the lock by the recipe's id; the two aren't
    // interchangeable.
    dishes.push_back({.productId = id,
                      .icon = _icons->GetItemIcon(id),
                      .price = _numbers->ToShortNumber(_items->GetPrice(id)),
                      .quality = _products->GetItemQuality(id),
                      .isLocked = !_products->IsRecipeUnlocked(recipe->Id),
                      .canImprove = _research->CanBeImprove(recipe->Item->QualityInvestigationID)});
  }
  return dishes;
}

std::string StationProductsService::FindNewDish(const std::string& zoneId) const {
  const ConverterZoneController* station = Station(zoneId);
  if (!station || station->Converter().ConverterType != eConverterType::ON_DEMAND) return "";
  const auto& recipes = station->Converter().Recipes;
  // Takes the first match in the converter's order. A new dish whose recipe is still locked is
  // passed over, so it isn't announced too early.
  auto found = std::ranges::find_if(recipes, [this](const RecipeStaticModel* recipe) {
    return _news->IsNew(recipe->Item->Id) && _products->IsRecipeUnlocked(recipe->Id);
  });
  return found == recipes.end() ? "" : (*found)->Item->Id;
}

std::optional<StationGoodsModel> StationProductsService::GetGoods(const std::string& zoneId) const {
  const ConverterZoneController* station = Station(zoneId);
  if (!station || station->Converter().ConverterType != eConverterType::CONTINUOUS) return {};
  StationGoodsModel model;
  model.stock = station->StorageSub->OutputContainer->RawData.SharedAmount();
  model.capacity = station->BehaviourSub->GetMaxOutputCapacity();
  const auto& recipes = station->Converter().Recipes;
  // Runs over all of the converter's recipes, not just those that SeenRecipes lets through.
  model.newProducts =
      static_cast<int>(std::count_if(recipes.begin(), recipes.end(), [&](const auto* each) {
        return _news->IsNew(each->Item->Id);
      }));
  for (const RecipeStaticModel* recipe : SeenRecipes(*station)) {
    model.goods.push_back(GetGood(*station, *recipe));
  }
  const auto open = station->RecipesSub->AvailableRecipes();
  // A single available recipe with no output capacity is enough to set this; without available
  // recipes it stays false.
  model.isUnwanted = std::ranges::any_of(open, [&](const auto* recipe) {
    return station->BehaviourSub->GetOutputCapacity(recipe->Item->Id) == 0;
  });
  return model;
}

StationGoodModel StationProductsService::GetGood(const ConverterZoneController& station,
                                                 const RecipeStaticModel& recipe) const {
  const std::string& id = recipe.Item->Id;
  StationGoodModel good{.productId = id,
                        .icon = _icons->GetItemIcon(id),
                        .isLocked = !_products->IsRecipeUnlocked(recipe.Id)};
  auto readable = [](int number) { return core::IntExtensions::ToDotSeparated(number, "N0"); };
  // For a locked product the amount's text says what opens it. Returning here leaves the news mark
  // and the progress at their defaults.
  if (good.isLocked) {
    good.amount = WhatOpens(id);
    return good;
  }
  good.isNew = _news->IsNew(id);
  good.amount = readable(station.BehaviourSub->GetOutputCapacity(id)) + "/" +
                std::to_string(station.BehaviourSub->GetMaxOutputCapacity());
  // Several workers may make the same product, and the one furthest along counts: jobs at 0.2 and
  // 0.7 show 0.7. A worker that has the recipe but no job yet marks it as producing without adding
  // progress.
  for (const auto* worker : station.GetWorkers()) {
    const auto& work = worker->WorkerModel();
    if (!work.RecipeToProduce || work.RecipeToProduce->Id != recipe.Id) continue;
    good.isProducing = true;
    if (work.CurrentJob) good.progress = std::max(good.progress, work.CurrentJob->Progress());
  }
  return good;
}

// Pending research wins over a zone level. With only a zone requirement of level 5, the text is
// the level format with 5; with neither kind pending, it falls back to level 1. Of several zone
// requirements, the last one counts.
std::string StationProductsService::WhatOpens(const std::string& productId) const {
  int level = 1;
  bool isResearch = false;
  for (const auto* pending : _requirements->GetPendingLevelRequirements(productId, 1)) {
    const std::string& type = pending->StaticModel().RequirementType;
    if (type == "Research") isResearch = true;
    if (type == "Zone") level = pending->StaticModel().RequiredLevel;
  }
  if (isResearch) return _texts->Get("UI_RESEARCH", "UI");
  return core::StringExtensions::Fill(_texts->Get("UI_LEVEL_FORMAT", "UI"),
                                      core::IntExtensions::ToDotSeparated(level, "N0"));
}

}  // namespace ambervine::ui
