#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/container/factory.h"
#include "engine/container/inject.h"
#include "engine/records/record.h"
#include "kernel/data/game_static_model.h"
#include "production/oven/oven_recipe.h"

namespace ambervine {
class Random;
}
namespace ambervine::shell {
class DynamicIdsSystem;
class IDeckSystem;
}  // namespace ambervine::shell

namespace ambervine::production {

class IProductsService;

/// `content/settings/oven.json`.
struct OvenSettings {
  std::vector<std::string> recipes;  // that it may offer, once they are unlocked
};
RECORD(OvenSettings);

/// Makes up what the oven offers.
class OvenProductCreationService final {
 public:
  static constexpr const char* OVEN_TRAITS_COUNT_DECK_ID = "OVEN_TRAITS_COUNT";
  static constexpr const char* OVEN_TRAITS_DECK_ID = "OVEN_TRAITS";

  // Null without an unlocked recipe.
  /// By chance, with traits from the decks. A plain croissant when there is nothing to choose from.
  std::unique_ptr<OvenRecipeModel> CreateProduct() const;
  std::unique_ptr<OvenRecipeModel> Load(const OvenRecipeSaveModel& saveModel) const;

 private:
  std::unique_ptr<OvenRecipeModel> Create(const std::string& idPrefix,
                                          const RecipeStaticModel* recipe,
                                          OvenRecipeModel::Traits traits) const;
  OvenRecipeModel::Traits DrawTraits() const;
  /// Null, with an error in the log, when there is none.
  const OvenGameTraitStaticModel* GetTrait(const std::string& id) const;

  Inject<OvenSettings> _settings;
  Inject<IProductsService> _products;
  Inject<shell::DynamicIdsSystem> _ids;
  Inject<shell::IDeckSystem> _decks;
  Inject<Random> _random;
  Inject<kernel::GameTable<OvenGameTraitStaticModel>> _traits{"ovenTraits"};
  Factory<OvenRecipeModel> _recipes;
};

}  // namespace ambervine::production
