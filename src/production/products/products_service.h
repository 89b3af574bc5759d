#pragma once

#include <string>

#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "production/products/product_models.h"

namespace ambervine::economy {
class IInvestigationsSystem;
class IRequirementsSystem;
class StatisticsSystem;
}  // namespace ambervine::economy
namespace ambervine::liveops {
class ITimedBonusesSystem;
}
namespace ambervine::people {
class IAmbervineManagerMultipliersService;
}
namespace ambervine::shell {
class IBonusesSystem;
}

namespace ambervine::production {

class IConvertersService;
class ProductsRepository;

/// All that others ask about items and recipes. "First" means in the order of the game data. What
/// is unknown is answered with 0, false, null or an empty text.
class IProductsService {
 public:
  virtual ~IProductsService() = default;

  virtual const Table<std::string, RecipeStaticModel>& Recipes() const = 0;
  virtual const Table<std::string, AmbervineItemStaticModel>& Items() const = 0;
  virtual const AmbervineItemStaticModel* GetItem(const std::string& itemId) const = 0;
  virtual const RecipeStaticModel* GetRecipe(const std::string& recipeId) const = 0;
  /// The first that makes the item.
  virtual const RecipeStaticModel* GetRecipeForItem(const std::string& itemId) const = 0;
  /// The first that makes the item and is unlocked.
  virtual const RecipeStaticModel* GetAvailableRecipeForItem(const std::string& itemId) const = 0;
  virtual bool IsRecipeUnlocked(const std::string& recipeId) const = 0;
  virtual bool HasAnyRecipeUnlockedWithItemAsIngredient(const std::string& itemId) const = 0;

  /// With quality, bonuses and managers.
  virtual double GetItemPrice(const std::string& itemId) const = 0;
  virtual double GetItemPriceFromWarehouseSell(const std::string& itemId) const = 0;
  /// What it would be with the next quality.
  virtual double GetItemNextLevelPrice(const std::string& itemId) const = 0;
  /// The quality's factor of the price, for a quality raised by `addedLevels`.
  virtual float GetItemQualitySellBonus(const std::string& itemId, int addedLevels) const = 0;
  virtual float GetItemSellBonus(const std::string& itemId) const = 0;
  /// What the item adds to the chance of a tip.
  virtual float GetItemTipBonus(const std::string& itemId) const = 0;

  virtual int GetItemQuality(const std::string& itemId) const = 0;
  virtual int GetItemMaxQuality(const std::string& itemId) const = 0;
  /// Counts made units towards the next quality, as long as it needs more.
  virtual void AddItemManufactured(const std::string& itemId, int amount) = 0;
  virtual int GetItemManufacturedTimes(const std::string& itemId) const = 0;
  virtual int GetItemCurrentQualityManufacturedTimes(const std::string& itemId) const = 0;
  /// How many units the quality after `quality` needs; 0 when there is none.
  virtual int GetThresholdForQuality(const std::string& itemId, int quality) const = 0;
  /// The first item whose quality is that research.
  virtual std::string GetItemID(const std::string& investigationId) const = 0;

  virtual std::string GetIconName(const std::string& itemId) const = 0;
  virtual std::string GetLocalizationKey(const std::string& itemId) const = 0;
};

/// Answers from the state of the game at each call: a price changes with a research, a bonus, the
/// level of a kitchen station or a manager.
class ProductsService final : public IProductsService {
 public:
  const Table<std::string, RecipeStaticModel>& Recipes() const override;
  const Table<std::string, AmbervineItemStaticModel>& Items() const override;
  const AmbervineItemStaticModel* GetItem(const std::string& itemId) const override;
  const RecipeStaticModel* GetRecipe(const std::string& recipeId) const override;
  const RecipeStaticModel* GetRecipeForItem(const std::string& itemId) const override;
  const RecipeStaticModel* GetAvailableRecipeForItem(const std::string& itemId) const override;
  bool IsRecipeUnlocked(const std::string& recipeId) const override;
  bool HasAnyRecipeUnlockedWithItemAsIngredient(const std::string& itemId) const override;

  double GetItemPrice(const std::string& itemId) const override { return GetPrice(itemId, 0); }
  double GetItemPriceFromWarehouseSell(const std::string& itemId) const override;
  double GetItemNextLevelPrice(const std::string& itemId) const override {
    return GetPrice(itemId, 1);
  }
  float GetItemQualitySellBonus(const std::string& itemId, int addedLevels) const override;
  float GetItemSellBonus(const std::string& itemId) const override {
    return GetItemQualitySellBonus(itemId, 0);
  }
  float GetItemTipBonus(const std::string& itemId) const override;

  // The quality: see item_quality.cpp.
  int GetItemQuality(const std::string& itemId) const override;
  int GetItemMaxQuality(const std::string& itemId) const override;
  void AddItemManufactured(const std::string& itemId, int amount) override;
  int GetItemManufacturedTimes(const std::string& itemId) const override;
  int GetItemCurrentQualityManufacturedTimes(const std::string& itemId) const override;
  int GetThresholdForQuality(const std::string& itemId, int quality) const override;
  std::string GetItemID(const std::string& investigationId) const override;

  std::string GetIconName(const std::string& itemId) const override;
  std::string GetLocalizationKey(const std::string& itemId) const override;

 private:
  double GetPrice(const std::string& itemId, int addedLevels) const;
  float GetItemPriceBonus(const std::string& itemId) const;
  float GetQualityBonus() const;
  bool IsItemAtCurrentThreshold(const std::string& itemId) const;

  Inject<ProductsRepository> _repository;
  Inject<shell::IBonusesSystem> _bonuses;
  Inject<people::IAmbervineManagerMultipliersService> _managers;
  Inject<liveops::ITimedBonusesSystem> _timedBonuses;
  Inject<IConvertersService> _converters;
  Inject<economy::IRequirementsSystem> _requirements;
  Inject<economy::IInvestigationsSystem> _investigations;
  Inject<economy::StatisticsSystem> _statistics;
};

}  // namespace ambervine::production
