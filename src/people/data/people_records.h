/*
 * Describes the rows of the people tables as plain structs that own their values and have no
 * behaviour. Numbers, flags and the rarity have defaults, so a row is well defined before anything
 * is read into it. Other things, such as a city or a body, are named by strings and not by
 * pointers.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/base/enum_names.h"
#include "engine/base/table.h"
#include "engine/records/record.h"
#include "engine/records/value.h"

namespace ambervine::people {

// Rows of the game data about people.

struct AmbervineGamePeopleStaticModel {
  std::string id;
  std::string type;
};
RECORD(AmbervineGamePeopleStaticModel);

struct EmployeeAttributeGameStaticModel {
  std::string id;
  float value = 0;
};
RECORD(EmployeeAttributeGameStaticModel);

struct EmployeeTraitEffectGameStaticModel {
  std::string id;
  std::string icon;
};
RECORD(EmployeeTraitEffectGameStaticModel);

// UNKNOWN is zero and is what a trait has until its rarity is read.
enum class eEmployeeTraitRarity {
  UNKNOWN = 0,
  NEGATIVE = 1,
  COMMON = 2,
  SPECIAL = 3,
  EPIC = 4,
  LEGENDARY = 5
};
// Repeats the enumerators by hand, so a new rarity has to be added in both places.
ENUM_NAMES(eEmployeeTraitRarity, UNKNOWN, NEGATIVE, COMMON, SPECIAL, EPIC, LEGENDARY);

struct EmployeeTraitGameStaticModel {
  std::string id;
  eEmployeeTraitRarity rarity = eEmployeeTraitRarity::UNKNOWN;
  std::string effect;
  float value = 0;
  std::string localization;
  std::string icon;
  std::vector<std::string> incompatibleEffects;
};
RECORD(EmployeeTraitGameStaticModel);

struct PatienceParametersGameStaticModel {
  std::string id;
  std::string cityId;
  float sadTreshold = 0;
  float angryTreshold = 0;
  int patienceBase = 0;
};
RECORD(PatienceParametersGameStaticModel);

struct SatisfactionEventGameStaticModel {
  std::string id;
  int value = 0;
  int cycle = 0;
};
RECORD(SatisfactionEventGameStaticModel);

struct ManagerGameStaticModel {
  std::string id;
  std::string type;
  float value = 0;
  bool isEvent = false;
};
RECORD(ManagerGameStaticModel);

struct PremiumEmployeeGameStaticModel {
  std::string id;
  std::string groupId;
  std::vector<std::string> traits;
  std::string bodyId;
  std::string name;
  int gemsCost = 0;
};
RECORD(PremiumEmployeeGameStaticModel);

/// What clients of a level order.
struct GameLevelingOrderStaticModel {
  std::string id;
  std::string level;
  // These lists start empty, and nothing in the struct ties their lengths together; code that
  // walks two of them side by side has to check both sizes.
  std::vector<std::string> products;
  std::vector<int> productWeight;
  std::vector<int> amountMin;
  std::vector<int> amountMax;
  std::vector<int> typesCount;
  std::vector<int> typesCountWeight;
};
RECORD(GameLevelingOrderStaticModel);

/// How many cars come, by city.
using AffluenceTable = Table<std::string, Value>;

}  // namespace ambervine::people
