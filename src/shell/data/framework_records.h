/*
 * Extends the framework's rows by inheritance, so that code which knows just the base type can
 * work with the game's rows too, and adds rows for the rotating event and for token entities,
 * which have no base. The members are plain data with defaults, filled through the record
 * descriptions. The methods are const and compute from the members at each call, so no cached
 * result goes stale when a row changes.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/records/record.h"
#include "kernel/data/records/game_records.h"
#include "kernel/data/records/shop_records.h"

namespace ambervine::shell {

// The framework's rows with what the game adds to them.

struct AmbervineConfigurationGameStaticModel : kernel::ConfigurationStaticModel {
  int no_ads_visible = 0;
  float force_shop_ios_version = 0;
};
RECORD(AmbervineConfigurationGameStaticModel);

struct AmbervineQuestGroupStaticModel : kernel::QuestGroupStaticModel {
  std::string city;
  std::string character;
};
RECORD(AmbervineQuestGroupStaticModel);

struct AmbervineQuestStaticModel : kernel::QuestStaticModel {
  std::string icon;
  std::string focus;
  std::string focusId;
  bool showGoButton = false;
};
RECORD(AmbervineQuestStaticModel);

struct AmbervineInAppStaticModel : kernel::InAppStaticModel {
  float fakeDiscount = 0;
  std::string localizationKey;
  std::vector<std::string> managers;
  int cardsAmount = 0;
  std::vector<int> guaranteedAmount;
  std::vector<float> raritiesProbability;

  /// How much of a resource the pack gives.
  int GetResourceReward(const std::string& resourceId) const;
};
RECORD(AmbervineInAppStaticModel);

struct AmbervineInGameStaticModel : kernel::InGameStaticModel {
  std::vector<std::string> fillWareHouses;

  int GetResourceReward(const std::string& resourceId) const;
};
RECORD(AmbervineInGameStaticModel);

struct AmbervineSpinGameStaticModel : kernel::GachaSpinStaticModel {
  std::string controllerType;
  std::vector<std::string> tokenType;
  std::string iconName;
  std::string localizationKey;
  int cardsAmount = 0;
  // Entries go by place: COMMON, RARE, EPIC, LEGENDARY. Rarities past the end of a shorter list
  // count as 0.
  std::vector<int> guaranteedAmountByRarity;
  std::vector<float> raritiesProbability;
  std::string rarity;
  bool freeLaunch = false;

  // The cast comes before the product, so the calculation runs in floating point: 90 minutes give
  // 5400 seconds.
  float AvailableEverySeconds() const { return static_cast<float>(free_every_minutes) * 60; }
  // Of the cards of a launch. 0 for an unknown rarity.
  int GetGuaranteedAmountForRarity(const std::string& cardRarity) const;
  // Gives the entry as the data has it. Nothing here scales the list or checks what it adds up to.
  float GetRarityProbability(const std::string& cardRarity) const;
};
RECORD(AmbervineSpinGameStaticModel);

struct AmbervineSaleDynamicModel : kernel::SaleDynamicModel {
  // The start belongs to the sale and the end does not: from 100 to 200 it is active at 100 and
  // 199 but no longer at 200. With equal start and end it is never active.
  bool IsActive(int currentTime) const {
    return start_time <= currentTime && currentTime < end_time;
  }
};
RECORD(AmbervineSaleDynamicModel);

/// The event that runs for the player. Unix seconds.
struct RotatingEventGameDynamicModel {
  std::string id;
  std::string templateID;
  // 64 bits wide, so Unix seconds past January 2038 still fit.
  std::int64_t startTimestamp = 0;
  std::int64_t showTimestamp = 0;
  std::int64_t finishTimestamp = 0;
  std::int64_t nextStartTimestamp = 0;  // of the run after this one; 0: nobody knows
};
RECORD(RotatingEventGameDynamicModel);

struct TokenEntityDynamicModel {
  std::string templateId;
  int level = 0;
  int tokens = 0;
};
RECORD(TokenEntityDynamicModel);

}  // namespace ambervine::shell
