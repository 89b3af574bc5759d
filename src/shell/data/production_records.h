/*
 * Declares the rows for suppliers, items, recipes, crops, converters, ovens and the player's
 * levelling. They are plain structs without methods: the numbers start at 0 and the texts and
 * lists start empty, so a row that has not been filled holds defined values. Rows refer to each
 * other by text ids and not by pointers, so whoever follows a reference has to look it up and deal
 * with an id that is not found.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/records/record.h"

namespace ambervine::shell {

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
  // Three separate lists; nothing here makes them equally long, so code that uses one index for
  // all of them must check each size.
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
  std::vector<std::string> ingredients;
  // Separate from `ingredients`, with no guarantee of the same length. Pair them by index just up
  // to the shorter one.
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
  std::string id;
  std::vector<std::string> recipeIds;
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

/// What clients of a level order.
struct GameLevelingOrderStaticModel {
  std::string id;
  // Text, unlike the level of the rewards below. Compared as text, "10" comes before "9", so
  // convert it before ordering.
  std::string level;
  std::vector<std::string> products;
  std::vector<int> productWeight;
  std::vector<int> amountMin;
  std::vector<int> amountMax;
  std::vector<int> typesCount;
  std::vector<int> typesCountWeight;
};
RECORD(GameLevelingOrderStaticModel);

struct GameLevelingRewardsStaticModel {
  std::string id;
  std::string type;
  std::string targetId;
  int level = 0;
  int experience = 0;
};
RECORD(GameLevelingRewardsStaticModel);

struct GamePlayerLevelStaticModel {
  std::string id;
  int experience = 0;
};
RECORD(GamePlayerLevelStaticModel);

}  // namespace ambervine::shell
