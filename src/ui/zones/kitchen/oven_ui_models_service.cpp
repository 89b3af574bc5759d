/*
 * Turns the oven's state and recipes into models for the menus, and carries out what the player
 * does there. Reading goes from the oven system through StateOf to the model of the active dish,
 * or over the available recipes to a list of offers. The actions check the oven before they spend:
 * money to start a recipe, gems to finish the running job. A job paid with gems can end in two
 * ways, by the callback given to the purchase or by GivePaid, and both look at the oven again
 * first.
 */
#include "ui/zones/kitchen/oven_ui_models_service.h"

#include "core/formatting/number_text.h"
#include "engine/base/log.h"
#include "engine/texts/texts.h"
#include "liveops/purchases/purchase_service.h"
#include "liveops/purchases/time_to_gems_service.h"
#include "production/oven/oven_system.h"
#include "production/oven/oven_zone.h"
#include "shell/numbers/prettifier_service.h"
#include "ui/services/ui_currency_service.h"
#include "ui/services/ui_icon_service.h"
#include "ui/services/ui_items_service.h"
#include "zones/game/zone_job.h"
#include "zones/storage/storage_container.h"

namespace ambervine::ui {

using production::eOvenRecipeState;
using production::OvenRecipeModel;
using production::OvenZoneController;

namespace {

eOvenActiveRecipeState StateOf(const OvenRecipeModel* recipe, const OvenZoneController* oven) {
  using enum eOvenActiveRecipeState;
  if (!recipe || !oven) return NO_RECIPE;
  // Tested before the cook and the ingredients, since a finished dish stays finished when the cook
  // leaves or the store is empty.
  if (recipe->State == eOvenRecipeState::FINISHED) return FINISHED;
  // The id -1 stands for no worker.
  if (oven->OvenModel().WorkerId == -1) return NO_EMPLOYEE;
  return oven->HasEnoughIngredients() ? COOKING : NO_INGREDIENTS;
}

}  // namespace

// What it bakes

OvenActiveRecipeUIModel OvenUIModelsService::GetActiveRecipeModel() const {
  const OvenRecipeModel* recipe = _oven->ActiveRecipe();
  const OvenZoneController* oven = _oven->Oven();
  OvenActiveRecipeUIModel model{.state = StateOf(recipe, oven)};
  // From here on both the recipe and the oven are known to exist, as StateOf gives NO_RECIPE when
  // either is missing.
  if (model.state == eOvenActiveRecipeState::NO_RECIPE) return model;
  model.icon = _icons->GetItemIcon(recipe->Item().Id);
  model.name = _items->GetName(recipe->Item().Id);
  model.amount = recipe->Amount();
  model.isProducing = oven->IsProducing();
  bool hasJob = oven->Job->HasJob();
  if (hasJob) model.progress = oven->Job->Progress();
  if (model.state == eOvenActiveRecipeState::COOKING) {
    // The state COOKING only means that a cook and the ingredients are there, so the job may not
    // have started yet. The recipe's whole duration is shown until then.
    model.remainingTime = hasJob ? oven->Job->RemainingTime() : recipe->ProduceDuration();
    model.accelerateGemsCost = _timeToGems->GetGemsCost(oven->Job->RemainingTime());
  }
  for (const auto& part : recipe->Ingredients()) {
    const std::string& id = part.ItemId();
    // The required amount comes from the oven and is paired with what its input store holds: 3
    // required and 2 in store appear as a missing part with a bar at two thirds.
    model.ingredients.push_back({_icons->GetItemIcon(id), oven->GetIngredientAmountRequired(id),
                                 oven->InputStorage->RawData.GetItemAmount(id)});
  }
  return model;
}

void OvenUIModelsService::AccelerateActiveRecipe() const {
  const OvenRecipeModel* recipe = _oven->ActiveRecipe();
  // The button is shown only while cooking, so a missing recipe or job is logged as an error and
  // nothing is spent.
  if (!recipe) return Log::Error("#OVEN# active recipe shouldnt be null here");
  Ref<OvenZoneController> oven = _oven->Oven();
  if (!oven || !oven->Job->HasJob()) return Log::Error("#OVEN# oven should have a job here");
  // By the time the payment is through, the job may have ended or given way to another. The job is
  // therefore captured and compared, so that gems spent on one dish don't finish the next.
  auto finish = [oven, job = oven->Job->CurrentJob()] {
    if (oven && oven->Job->HasJob() && oven->Job->CurrentJob() == job) oven->Job->FinishJob();
  };
  // The price is worked out again at the press, from the time that is left then, and not taken
  // from the model on screen.
  _purchases->TryToSpendGems(_timeToGems->GetGemsCost(oven->Job->RemainingTime()), "OvenRecipe",
                             recipe->Item().Id, finish);
}

// Receives the item id that AccelerateActiveRecipe hands to the purchase. It has no job to
// compare, so it goes by the dish: the active recipe must still make that item and a job must be
// running, or nothing happens.
void OvenUIModelsService::GivePaid(const std::string& itemId) {
  const OvenRecipeModel* recipe = _oven->ActiveRecipe();
  Ref<OvenZoneController> oven = _oven->Oven();
  if (recipe && recipe->Item().Id == itemId && oven && oven->Job->HasJob()) oven->Job->FinishJob();
}

// What it could bake

std::vector<OvenRecipeUIModel> OvenUIModelsService::GetRecipes() const {
  std::vector<OvenRecipeUIModel> offers;
  for (const OvenRecipeModel* recipe : _oven->AvailableRecipes()) {
    // The reference holds for this round only, as the next emplace_back may move the elements.
    OvenRecipeUIModel& offer = offers.emplace_back();
    offer.id = recipe->Id;
    offer.icon = _icons->GetItemIcon(recipe->Item().Id);
    offer.name = _items->GetName(recipe->Item().Id);
    offer.produceDuration = recipe->ProduceDuration();
    for (const auto& part : recipe->Ingredients()) {
      // No stock is given, so an offer lists its amounts without marking any as full or missing.
      offer.ingredients.push_back({_icons->GetItemIcon(part.ItemId()), part.Amount});
    }
    offer.attributes = GetRecipeAttributes(*recipe);
    offer.traits = GetTraits(*recipe);
    offer.produceCost = recipe->ProduceCost();
  }
  return offers;
}

std::vector<AttributeLine::Model> OvenUIModelsService::GetRecipeAttributes(
    const OvenRecipeModel& recipe) const {
  std::vector<AttributeLine::Model> lines;
  auto add = [&](const char* icon, const char* key, std::string value, const char* effect) {
    AttributeLine::Model& line = lines.emplace_back(icon, _texts->Get(key, "UI"));
    (recipe.HasTraitEffect(effect) ? line.change : line.value) = std::move(value);
  };
  add("plate", "UI_RECIPE_ATTRIBUTE_UNITS", std::to_string(recipe.Amount()), "MORE_UNITS");
  add("coin", "UI_RECIPE_ATTRIBUTE_UNIT_PRICE", _numbers->ToShortNumber(recipe.SellCost()),
      "MORE_SELL_COST");
  add("guest", "UI_RECIPE_ATTRIBUTE_DEMAND", core::FillNumber("{0:P0}", recipe.Demand()),
      "MORE_DEMAND");
  // Satisfaction is a factor around 1, and only the part above it is shown: 1.1 becomes +10 %.
  add("happy", "UI_RECIPE_ATTRIBUTE_SATISFACTION",
      core::FillNumber("+{0:P0}", recipe.Satisfaction() - 1), "MORE_SATISFACTION");
  return lines;
}

std::vector<TraitLine::Model> OvenUIModelsService::GetTraits(const OvenRecipeModel& recipe) const {
  std::vector<TraitLine::Model> lines;
  for (const auto* trait : recipe.OwnTraits) {
    lines.push_back({trait->icon, _texts->Get(trait->localization + "_NAME", "WORKERS_TRAITS"),
                     core::FillNumber(trait->value < 0 ? "{0:P0}" : "+{0:P0}", trait->value)});
  }
  return lines;
}

bool OvenUIModelsService::SetRecipeToProduce(const std::string& offerId) const {
  const OvenRecipeModel* recipe = _oven->GetRecipe(offerId);
  // A recipe can only be started in an oven that exists and has no active one, not even a finished
  // dish.
  bool isFree = _oven->Oven() && !_oven->ActiveRecipe();
  // Spending stands last in the condition, so no money is taken when the offer is unknown or the
  // oven is busy. Too little money gives false as well, and the oven is left as it was.
  if (!recipe || !isFree || !_currencies->TrySpendMoney(recipe->ProduceCost())) return false;
  _oven->SetRecipeToProduce(offerId);
  return true;
}

}  // namespace ambervine::ui
