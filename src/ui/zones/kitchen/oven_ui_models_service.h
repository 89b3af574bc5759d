#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "liveops/purchases/paid_with_gems.h"
#include "ui/kit/common.h"
#include "ui/zones/kitchen/kitchen_ingredients.h"

namespace ambervine {
class Texts;
}
namespace ambervine::liveops {
class IPurchaseService;
class ITimeToGemsService;
}  // namespace ambervine::liveops
namespace ambervine::production {
class OvenRecipeModel;
class OvenSystem;
class OvenZoneController;
}  // namespace ambervine::production
namespace ambervine::shell {
class PrettifierService;
}

namespace ambervine::ui {

class UICurrencyService;
class UIIconService;
class UIItemsService;

enum class eOvenActiveRecipeState { NO_RECIPE, NO_EMPLOYEE, NO_INGREDIENTS, COOKING, FINISHED };

/// What the oven bakes, or what it waits for.
struct OvenActiveRecipeUIModel {
  eOvenActiveRecipeState state = eOvenActiveRecipeState::NO_RECIPE;
  std::string icon, name;
  int amount = 0;  // that comes of it
  bool isProducing = false;
  float progress = 0;       // from 0 to 1
  float remainingTime = 0;  // seconds
  int accelerateGemsCost = 0;
  std::vector<KitchenIngredientUIModel> ingredients;
};

/// Something that the oven offers to bake.
struct OvenRecipeUIModel {
  std::string id, icon, name;
  float produceDuration = 0;  // seconds
  std::vector<KitchenIngredientUIModel> ingredients;
  std::vector<AttributeLine::Model> attributes;  // what its traits make better is marked
  std::vector<TraitLine::Model> traits;
  double produceCost = 0;  // in money
};

class OvenUIModelsService final : public liveops::IPaidWithGems {
 public:
  OvenActiveRecipeUIModel GetActiveRecipeModel() const;
  std::vector<OvenRecipeUIModel> GetRecipes() const;
  /// Pays for an offer and lets the oven bake it. Answers false, and takes nothing, when it can't.
  bool SetRecipeToProduce(const std::string& offerId) const;
  /// For gems.
  void AccelerateActiveRecipe() const;
  void GivePaid(const std::string& itemId) override;

 private:
  std::vector<AttributeLine::Model> GetRecipeAttributes(
      const production::OvenRecipeModel& recipe) const;
  std::vector<TraitLine::Model> GetTraits(const production::OvenRecipeModel& recipe) const;

  Inject<Texts> _texts;
  Inject<UICurrencyService> _currencies;
  Inject<UIIconService> _icons;
  Inject<UIItemsService> _items;
  Inject<liveops::IPurchaseService> _purchases;
  Inject<liveops::ITimeToGemsService> _timeToGems;
  Inject<production::OvenSystem> _oven;
  Inject<shell::PrettifierService> _numbers;
};

}  // namespace ambervine::ui
