/*
 * Builds oven offers, either new ones by chance or saved ones from their item and trait ids. Both
 * ways end in Create, which gives the offer a generated id and yields null without a recipe. New
 * offers pick among the unlocked recipes from the settings and draw their traits from two decks,
 * one for the number and one for the traits themselves. Trait ids from decks and saves alike are
 * resolved by GetTrait, and unknown ones are left out.
 */
#include "production/oven/oven_offers.h"

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/records/fields.h"
#include "engine/texts/reading.h"
#include "production/products/products_service.h"
#include "shell/decks/deck_system.h"
#include "shell/globals/globals_system.h"

namespace ambervine::production {

RECORD_FIELDS(OvenSettings, recipes)

std::unique_ptr<OvenRecipeModel> OvenProductCreationService::Create(
    const std::string& idPrefix, const RecipeStaticModel* recipe,
    OvenRecipeModel::Traits traits) const {
  if (!recipe) return nullptr;
  return _recipes.Create(_ids->GenerateId(idPrefix), *recipe, std::move(traits));
}

std::unique_ptr<OvenRecipeModel> OvenProductCreationService::CreateProduct() const {
  std::vector<const RecipeStaticModel*> recipes;
  for (const std::string& id : _settings->recipes) {
    if (_products->IsRecipeUnlocked(id)) recipes.push_back(_products->GetRecipe(id));
  }
  if (recipes.empty()) {
    Log::Error("#OVEN# no recipes available! this shouldnt happen in normal gameplay");
    // The fallback carries no traits, has "error" as its id prefix, and is itself null if no
    // recipe for that item is available.
    return Create("error", _products->GetAvailableRecipeForItem("CROISSANT_01"), {});
  }
  const RecipeStaticModel* recipe = _random->Pick(recipes);
  return Create(recipe->Item->Id, recipe, DrawTraits());
}

// The first card is read as a number, and that many trait cards are drawn. A card that isn't a
// number means no traits. An unknown trait isn't redrawn: a count of 3 with one unknown id gives 2
// traits.
OvenRecipeModel::Traits OvenProductCreationService::DrawTraits() const {
  const std::string card = _decks->DrawCard(OVEN_TRAITS_COUNT_DECK_ID);
  int count = 0;
  if (!ReadNumber(card, count)) {
    Log::Error("#OVEN# could not parse as int card with id = " + card);
    return {};
  }
  OvenRecipeModel::Traits traits;
  for (int i = 0; i < count; ++i) {
    const std::string id = _decks->DrawCard(OVEN_TRAITS_DECK_ID);
    if (const auto* trait = GetTrait(id)) {
      traits.push_back(trait);
    } else {
      Log::Error("#OVEN# could not create trait with id = " + id + ", skipping");
    }
  }
  return traits;
}

// The save holds no offer id, so a loaded offer gets a new one. Its recipe is looked up by item,
// and without one the result is null.
std::unique_ptr<OvenRecipeModel> OvenProductCreationService::Load(
    const OvenRecipeSaveModel& saveModel) const {
  OvenRecipeModel::Traits traits;
  for (const std::string& id : saveModel.traits) {
    if (const auto* trait = GetTrait(id)) traits.push_back(trait);
  }
  const std::string& itemId = saveModel.itemId;
  auto offer = Create(itemId, _products->GetAvailableRecipeForItem(itemId), std::move(traits));
  // Set afterwards, since a newly built offer starts as IDLE.
  if (offer) offer->State = saveModel.state;
  return offer;
}

// Offers keep the returned pointer, so the table's entries must outlive them.
const OvenGameTraitStaticModel* OvenProductCreationService::GetTrait(const std::string& id) const {
  const OvenGameTraitStaticModel* trait = _traits->Get(id);
  if (!trait) Log::Error("#OVEN# could not find trait with id = " + id);
  return trait;
}

}  // namespace ambervine::production
