/*
 * Builds the stock model of a converter station and shows it in the station's menu. On a refresh
 * the controller asks the service for the model of its zone; the service picks one recipe, then
 * reads the amounts, the capacities and the running job that belong to it. No recipe means no
 * model, and the menu then hides that part. The bars remember where they were led last, so that
 * repeated refreshes glide to a new level instead of starting over.
 */
#include "ui/zones/kitchen/kitchen_converter_menu.h"

#include <algorithm>
#include <utility>

#include "core/formatting/short_time.h"
#include "engine/tweens/tweens.h"
#include "production/converters/converter_recipes.h"
#include "production/converters/converter_zone_controller.h"
#include "production/workers/converter_worker_controller.h"
#include "shell/numbers/prettifier_service.h"
#include "ui/services/ui_icon_service.h"
#include "ui/services/ui_items_service.h"
#include "zones/timed_jobs/timed_job_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

using production::ConverterZoneController;
using production::RecipeStaticModel;

namespace {

// A worker counts here as soon as it has a recipe, even with no job running. Without such a worker
// the first available recipe is taken, and null is returned when there is none either.
const RecipeStaticModel* ShownRecipe(const ConverterZoneController& station) {
  for (const auto* worker : station.GetWorkers()) {
    if (const auto& recipe = worker->WorkerModel().RecipeToProduce) return recipe.get();
  }
  auto recipes = station.RecipesSub->AvailableRecipes();
  return recipes.empty() ? nullptr : recipes.front();
}

StockItemUIModel ToStock(std::string icon, int amount, int capacity) {
  // A capacity of 0 gives 0 instead of a division by zero. The result isn't clamped: 3 of 10 gives
  // 0.3, and 12 of 10 gives 1.2, which StockLine::Fill cuts to 1 for the bar.
  float progress = capacity > 0 ? static_cast<float>(amount) / static_cast<float>(capacity) : 0.0f;
  return {std::move(icon), amount, progress};
}

}  // namespace

std::optional<ConverterStockUIModel> KitchenUIModelsService::GetConverterStock(
    const std::string& zoneId) const {
  const auto* station = _zones->Find<ConverterZoneController>(zoneId);
  // An unknown zone and a station without a recipe end the same way, with no model.
  const RecipeStaticModel* recipe = station ? ShownRecipe(*station) : nullptr;
  if (!recipe) return std::nullopt;
  const std::string& id = recipe->Item->Id;
  ConverterStockUIModel model{
      .name = _items->GetName(id),
      .price = _numbers->ToShortNumber(_items->GetPrice(id)),
      .recipe = {},
      .result = ToStock(_icons->GetItemIcon(id), station->StorageSub->GetOutputItemAmount(id),
                        station->BehaviourSub->GetOutputCapacity(id)),
      .ingredients = GetIngredients(*station, *recipe)};
  // The worker that ShownRecipe found may be idle while another one cooks the same dish, so all
  // are searched for a job with this recipe's id. The first match gives the progress; without one
  // the defaults stay, and isCooking is false.
  for (const auto* worker : station->GetWorkers()) {
    const auto& work = worker->WorkerModel();
    if (!work.CurrentJob || !work.RecipeToProduce || work.RecipeToProduce->Id != recipe->Id)
      continue;
    model.isCooking = true;
    model.progress = work.CurrentJob->Progress();
    model.remainingTime = work.CurrentJob->UnscaledRemainingTime();
    break;
  }
  for (const auto& part : recipe->Ingredients) {
    // An amount below 1 is shown as 1. The stock is left unset, so the part is marked neither as
    // full nor as missing; the stock has its own lines in this menu.
    model.recipe.push_back({_icons->GetItemIcon(part.ItemId()), std::max(1, part.Amount)});
  }
  return model;
}

std::vector<StockItemUIModel> KitchenUIModelsService::GetIngredients(
    const ConverterZoneController& station, const RecipeStaticModel& recipe) const {
  const zones::StorageRawData& input = station.StorageSub->InputContainer->RawData;
  std::vector<StockItemUIModel> stock;
  for (const auto& part : recipe.Ingredients) {
    const std::string& id = part.ItemId();
    stock.push_back(
        ToStock(_icons->GetItemIcon(id), input.GetItemAmount(id), input.GetItemCapacity(id)));
  }
  return stock;
}

void StockLine::Fill(const StockItemUIModel& model) {
  icon.picture = model.icon;
  constexpr double kSeconds = 0.1;
  const float end = std::clamp(model.stockProgress, 0.0f, 1.0f);
  // The old target is kept for the comparison while the new one is stored. On the first fill it is
  // -1 and the bar jumps to its value; later, going from 0.3 to 0.5 starts a glide, and a second
  // fill with 0.5 lets that glide run on.
  const float before = std::exchange(_end, end);
  if (before < 0) stock.value = end;
  if (before >= 0 && before != end) {
    // The running glide is stopped first, or two of them would write to the same bar. The new one
    // starts from the value now on screen, which may lie between two targets.
    _glide.Kill();
    _glide = _tweens->Change<float>(stock.value, end, kSeconds,
                                    [this](float now) { stock.value = now; });
    _glide.SetTarget(this).OnRealTime();
  }
  stock.caption.text = std::to_string(model.amount);
  // Compares the unclamped value, so a store filled beyond its capacity looks full too.
  stock.Wear(model.stockProgress >= 1 ? "GreenBar" : "");
}

void ConverterStock::Fill(const ConverterStockUIModel& model) {
  name.text = model.name;
  coin.picture = "coin";
  amount.text = model.price;
  progress.SetShown(model.isCooking);
  progress.value = model.progress;
  progress.caption.text = core::ShortTime(*_texts, model.remainingTime);
  recipe.Fill(model.recipe);
  result.Fill(model.result);
  ingredients.Fill(model.ingredients);
}

void KitchenConverterMenu::FillStock(const std::optional<ConverterStockUIModel>& model) {
  // Without a model the stock widget keeps its last content, which is harmless as its parent is
  // hidden.
  making.SetShown(model && level.IsShown());
  if (model) stock.Fill(*model);
}

void KitchenConverterMenuController::Refresh() {
  // The base goes first, because FillStock reads whether the level part is shown.
  ImprovementsMenuControllerOf::Refresh();
  menu->FillStock(_kitchen->GetConverterStock(_zoneId));
}

}  // namespace ambervine::ui
