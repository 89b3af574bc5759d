/*
 * Defines the oven's offer, its states and the form in which it is saved. An offer points to a
 * static recipe and static traits and derives its figures from them on demand; its state is the
 * one public member that changes. Base figures come from the recipe or are constants, and the
 * others apply trait multipliers, some of them with bonuses as well.
 */
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/enum_names.h"
#include "engine/container/inject.h"
#include "engine/records/record.h"
#include "production/data/production_records.h"
#include "production/products/product_models.h"

namespace ambervine::production {

class OvenBonusesService;

enum class eOvenRecipeState { IDLE = 0, PRODUCING = 1, FINISHED = 2 };
ENUM_NAMES(eOvenRecipeState, IDLE, PRODUCING, FINISHED);

// Refers to the item and the traits by id, so their values are read afresh from the static data on
// loading.
struct OvenRecipeSaveModel {
  std::string itemId;
  eOvenRecipeState state = eOvenRecipeState::IDLE;
  std::vector<std::string> traits;
};
RECORD(OvenRecipeSaveModel);

/// Something that the oven offers to bake: a recipe whose figures its traits change.
class OvenRecipeModel final {
 public:
  using Traits = std::vector<const OvenGameTraitStaticModel*>;
  // The recipe is kept by reference and the traits as pointers, so both must outlive the offer.
  // The traits must not be null, as they are dereferenced unchecked.
  OvenRecipeModel(std::string id, const RecipeStaticModel& recipe, Traits traits = {})
      : Id(std::move(id)), OwnTraits(std::move(traits)), _recipe(recipe) {}

  const std::string Id;  // of this offer
  // The same trait may occur twice, and its value then counts twice.
  const Traits OwnTraits;
  eOvenRecipeState State = eOvenRecipeState::IDLE;

  const AmbervineItemStaticModel& Item() const { return *_recipe.Item; }
  int BaseAmount() const { return _recipe.ProduceAmount; }
  int Amount() const;
  float BaseDemand() const { return 0.1f; }
  // A trait value of 0.5 raises the demand from 0.1 to 0.15.
  float Demand() const { return GetTraitMultiplier("MORE_DEMAND") * BaseDemand(); }
  float BaseSatisfaction() const { return 1; }
  float Satisfaction() const { return GetTraitMultiplier("MORE_SATISFACTION"); }
  double BaseSellCost() const { return Item().SellPrice; }
  double SellCost() const;
  double ProduceCost() const { return 10; }
  // Seconds. The job takes the unscaled ones, at a higher speed.
  float BaseProduceDuration() const { return static_cast<float>(_recipe.ProductionTime); }
  // Only the traits are applied here; ProduceDuration divides this further by the bonus. With
  // -0.25 from traits, 40 seconds become 30.
  float ProduceDurationUnscaled() const {
    return GetTraitMultiplier("LESS_TIME") * BaseProduceDuration();
  }
  float ProduceDuration() const;
  std::vector<IngredientStaticModel> Ingredients() const;

  bool HasTraitEffect(std::string_view effect) const;
  /// 1 without a trait of that effect.
  float GetTraitMultiplier(std::string_view effect) const;
  OvenRecipeSaveModel Save() const;

 private:
  const RecipeStaticModel& _recipe;
  Inject<OvenBonusesService> _bonuses;
};

}  // namespace ambervine::production
