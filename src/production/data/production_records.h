/*
 * Declares the plain structs that rows of the game data are read into, each followed by RECORD,
 * with its keys listed in production_records.cpp. Numbers start at 0 and texts and lists empty, so
 * a field that isn't filled keeps that value. Ids and type names stay text here, and other code
 * resolves them.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/records/record.h"

namespace ambervine::production {

// Rows of the game data about what is grown, cooked and sold.

struct GameSupplierStaticModel {
  std::string id;
  std::string item;
  float price = 0;
  float priceGrowth = 0;
  int maxAmount = 0;
  int duration = 0;
  std::string unlockedBy;
};
RECORD(GameSupplierStaticModel);

/// A product or an ingredient.
struct ItemGameStaticModel {
  std::string id;
  std::string category;
  std::string localization;
  std::string icon;
  int sellPrice = 0;
  int patienceBaseTime = 0;
  float consumeTime = 0;
  std::vector<int> qualityThresholds;
  std::vector<float> qualitySellBonus;
  std::vector<float> qualityTipBonus;
  std::string visualGroup;
  std::string qualityInvestigation;
  int sortIndex = 0;
};
RECORD(ItemGameStaticModel);

struct RecipeGameStaticModel {
  std::string id;
  std::string output;
  int produceAmount = 0;
  // Kept apart from ingredientsAmount; the struct itself doesn't hold the two lists to one length.
  std::vector<std::string> ingredients;
  std::vector<int> ingredientsAmount;
  int productionTime = 0;
  int eventPoints = 0;
  std::string unlockInvestigation;
};
RECORD(RecipeGameStaticModel);

struct CropGameStaticModel {
  std::string id;
  std::string icon;
  std::string patchType;
  std::string visualType;
  std::string nameColorHex;
  int moneyCost = 0;
  int seedTimeAuto = 0;
  int waterCost = 0;
  int irrigateTimeAuto = 0;
  int growTime = 0;
  int amountGenerated = 0;
  int harvestTimeAuto = 0;
};
RECORD(CropGameStaticModel);

struct ConverterGameStaticModel {
  // Has to equal the zone's id, because GetConverterForZoneId looks the station up by it.
  std::string id;
  // Their order carries over to the station's Recipes.
  std::vector<std::string> recipeIds;
  // Must match a name in eConverterType exactly.
  std::string converterType;
  std::vector<int> baseOutputMaxAmount;
};
RECORD(ConverterGameStaticModel);

struct OvenGameTraitStaticModel {
  std::string id;
  float value = 0;
  std::string localization;
  std::string icon;
  std::string rarity;
  std::string effect;
};
RECORD(OvenGameTraitStaticModel);

}  // namespace ambervine::production
