#pragma once

#include <string>
#include <vector>

#include "engine/records/record.h"

namespace ambervine::economy {

// Rows of the game data about what the player reaches for.

struct GameImprovementStaticModel {
  std::string id;
  std::string zoneId;
  std::string bonusId;
  std::vector<int> levels;
  std::vector<int> formerLevels;  // of games that were saved when there were others
  std::vector<float> cost;
  std::vector<float> costGrowth;
  std::vector<float> bonus;
  std::vector<int> energyConsumed;
  std::string localizationKey;
  std::string icon;
  bool initial = false;
};
RECORD(GameImprovementStaticModel);

/// A research. Costs and bonus go by level.
struct InvestigationGameStaticModel {
  std::string id;
  std::string type;
  std::vector<double> tokenCost;
  std::vector<double> moneyCost;
  float duration = 0;
  std::string localizationKey;
  std::string uniqueLocalizationKey;
  std::string icon;
  bool initial = false;
  std::string bonusId;
  std::vector<float> bonus;
  std::string category;
  int index = 0;
  std::string iconBonus;
  std::string deltaFormat;
  std::string color;
};
RECORD(InvestigationGameStaticModel);

/// What its owner needs before it can reach a level.
struct RequirementGameStaticModel {
  std::string id;
  std::string ownerId;
  int level = 0;
  std::string type;
  std::string requiredId;
  int requiredLevel = 0;
};
RECORD(RequirementGameStaticModel);

struct CardGameStaticModel {
  std::string id;
  std::string rarity;
  std::string bonusId;
  std::vector<float> bonusValue;
  std::string tokenEntityId;
  std::string localizationKey;
  std::string icon;
  std::string bonusIcon;
  std::string bonusFormat;
};
RECORD(CardGameStaticModel);

/// Something that tokens level up, and for each level the resources that it costs besides.
struct AmbervineGameTokenEntityStaticModel {
  std::string id;
  bool autoLevelUp = false;
  std::vector<int> levelUpTokens;
  // What a level costs beside tokens; empty when no level does.
  std::vector<std::vector<std::string>> levelUpResources;
  std::vector<std::vector<int>> levelUpResourcesAmounts;
  std::string leftoverTokensResource;
  int leftoverTokensResourceAmount = 0;
  int tokenToGems = 0;
  std::string type;

  /// The levels that all of its lists describe.
  int MaxLevel() const;
};
RECORD(AmbervineGameTokenEntityStaticModel);

struct GamePlayerLevelStaticModel {
  std::string id;
  int experience = 0;
};
RECORD(GamePlayerLevelStaticModel);

struct GameLevelingRewardsStaticModel {
  std::string id;
  std::string type;
  std::string targetId;
  int level = 0;
  int experience = 0;
};
RECORD(GameLevelingRewardsStaticModel);

struct GameQuestCharacterStaticModel {
  std::string id;
  std::string visual;
  std::string enterDialog;
  std::string exitDialog;
  int minLevel = 0;
  int maxLevel = 0;
  std::string localizationKey;
  std::vector<std::string> subjects;  // words in the goals that are dear to him
};
RECORD(GameQuestCharacterStaticModel);

}  // namespace ambervine::economy
