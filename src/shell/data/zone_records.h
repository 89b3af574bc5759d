#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/records/record.h"

namespace ambervine::shell {

// Rows of the game data about zones and what improves them.

/// How screens show an attribute of zones.
struct GameZoneAttributeStaticModel {
  std::string id;
  std::string family;
  std::string format;
  std::string deltaFormat;
  float iconPreferredWidth = 0;
  std::string icon;
  std::string iconBig;
  std::string localizationKey;
  std::string colorKey;
};
RECORD(GameZoneAttributeStaticModel);

/// Values that the attributes of a kind of zone have from a level on. The lists run in parallel.
struct GameZoneProgressAttributesStaticModel {
  std::string id;
  std::string owner;
  int level = 0;
  std::vector<std::string> attributes;
  std::vector<double> values;
  std::vector<bool> visibleAttributes;
};
RECORD(GameZoneProgressAttributesStaticModel);

/// What a shelf of a warehouse holds.
struct WarehouseShelfStaticModel {
  std::string id;
  std::string itemId;
};
RECORD(WarehouseShelfStaticModel);

struct GameImprovementStaticModel {
  std::string id;
  std::string zoneId;
  std::string bonusId;
  std::vector<int> levels;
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

}  // namespace ambervine::shell
