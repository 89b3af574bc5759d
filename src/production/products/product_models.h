#pragma once

#include <string>
#include <vector>

namespace ambervine::production {

/// Something that is stored, cooked with or sold. The catalogue's records are never copied or
/// changed; they live as long as it does.
struct AmbervineItemStaticModel {
  std::string Id;
  std::string Icon;
  std::string LocalizationKey;
  int SellPrice = 0;
  std::string VisualGroup;              // "CROP", "FISH" and so on
  int PatienceBaseTime = 0;             // seconds
  std::vector<float> QualitySellBonus;  // from quality 1 on
  std::vector<float> QualityTipBonus;
  std::string QualityInvestigationID;  // the research whose level is the quality; empty without one
  float ConsumeBaseTime = 0;           // seconds
  int SortIndex = 0;

  /// The factor of the price. Qualities beyond the list have its last value.
  float GetSellMultiplierForQuality(int quality) const;
  float GetTipBonusForQuality(int quality) const;
};

struct IngredientStaticModel {
  const AmbervineItemStaticModel* Item = nullptr;
  int Amount = 0;  // for one run
  const std::string& ItemId() const { return Item->Id; }
};

/// How something is made. A copy may have other amounts of its ingredients than the catalogue's.
struct RecipeStaticModel {
  std::string Id;
  int ProduceAmount = 0;                           // units that a run makes
  const AmbervineItemStaticModel* Item = nullptr;  // what it makes
  std::vector<IngredientStaticModel> Ingredients;
  int ProductionTime = 0;  // seconds
  int EventPoints = 0;
  std::string UnlockInvestigationId;  // for the screens; see `IProductsService::IsRecipeUnlocked`

  /// Null when the recipe does without that item.
  const IngredientStaticModel* GetIngredientWithItemId(const std::string& itemId) const;
};

}  // namespace ambervine::production
