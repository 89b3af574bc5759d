#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/observable.h"
#include "engine/records/record.h"

namespace ambervine::kernel {

/// The game's configuration, the one entry of its table.
struct ConfigurationStaticModel {
  virtual ~ConfigurationStaticModel() = default;
  bool evolution_reset = false;
  bool video_ads_enabled = false;
  int max_daily_video_ads = 0;
  std::vector<std::string> video_ad_providers_order;
  float required_version = 0;
  int max_history_messages = 0;
  std::string clan_creation_resource;
  int clan_creation_resource_amount = 0;
  int clan_creation_min_level = 0;
  int clan_join_min_hours = 0;
  int clan_expel_min_hours = 0;
  int clan_max_members = 0;
  std::vector<std::string> gift_resources;
  std::vector<std::string> gift_values;
};
RECORD(ConfigurationStaticModel);

struct ResourceStaticModel {
  std::string id;
  std::string resource;
  bool is_worker = false;
  int initial = 0;  // the amount that a new player has
  bool premium = false;
  bool is_primary = false;
  bool interpolate_conversion = false;
  // What amounts of the resource cost in the premium one, by the same index.
  std::vector<int> premium_conversion_range;
  std::vector<int> premium_conversion_value;
  std::string icon;
  int min_warehouse_capacity = 0;
};
RECORD(ResourceStaticModel);

struct ArenaStaticModel {
  std::string id;
  int min_elo = 0, max_elo = 0;
  std::string gacha_on_win;
};
RECORD(ArenaStaticModel);

/// A bundle of assets that is downloaded apart from the program.
struct BundleModel {
  std::string name;
  std::string url;   // of the folder that holds it
  std::string hash;  // of its content: hexadecimal, of 128 bits
  std::string crc;   // decimal, of 32 bits
  std::string gameVersion;
  int size = 0;
  int priority = 0;  // the lower, the earlier it is downloaded

  std::string URL() const { return url + "/" + name; }
  /// All 32 digits, in small letters; empty when it isn't such a number.
  std::string HASH() const;
  /// The checksum as a number; 0 when it isn't one.
  std::uint32_t CRC() const;
};
RECORD(BundleModel);

struct ProgressDynamicModel {
  std::string id;
  int currentLevel = 0;
};
RECORD(ProgressDynamicModel);

struct StatisticsDynamicModel {
  std::string id;
  int int_value = 0;
  std::string string_value;
  float float_value = 0;

  int GetIntValue() const { return int_value; }
  float GetFloatValue() const { return float_value; }
  std::string GetStringValue() const {
    return string_value.empty() ? std::to_string(int_value) : string_value;
  }
};
RECORD(StatisticsDynamicModel);

// Quests

struct QuestStaticModel {
  virtual ~QuestStaticModel() = default;
  std::string id;
  bool resolved_at_server = false;
  std::string description;
  std::vector<std::string> reward_resource;
  std::vector<int> reward_amount;
  // The goals, by the same index.
  std::vector<std::string> goal_check;
  std::vector<std::string> goal_context;  // "GLOBAL": all counts; "QUEST", "LOCAL": since it began
  std::vector<std::string> goal_parameter;
  std::vector<int> goal_value;
  std::string reward_gacha;
  std::string reward_chest;
  int xp = 0;
};
RECORD(QuestStaticModel);

struct QuestGroupStaticModel {
  virtual ~QuestGroupStaticModel() = default;
  std::string id;
  int start_date = 0, end_date = 0;  // Unix seconds, both inclusive
  bool active_on_register = false;
  int active_quests = 0;
  std::string manager;
  std::vector<std::string> quests;
  std::string manager_parameter;
};
RECORD(QuestGroupStaticModel);

struct QuestDynamicModel {
  std::string id;
  std::string template_id;
  int start_time = 0;  // Unix seconds
  std::vector<float> progress;
  std::vector<std::string> visual_progress;
  std::vector<int> GoalStartAmount{0};
  std::vector<bool> goal_completed;
  bool alreadySubscribed = false;  // not part of the record
  Observable<bool> is_completed{false};
  Observable<bool> is_claimed{false};

  [[nodiscard]] Subscription SubscribeToCompletion(std::function<void(bool)> action) {
    return is_completed.Subscribe(std::move(action));
  }
  [[nodiscard]] Subscription SubscribeToClaimed(std::function<void(bool)> action) {
    return is_claimed.Subscribe(std::move(action));
  }
};
RECORD(QuestDynamicModel);

struct QuestGroupDynamicModel {
  std::string id;
  std::string template_id;
  int start_date = 0, end_date = 0;
  std::vector<std::string> quests;
  int internal_counter = 0;
};
RECORD(QuestGroupDynamicModel);

}  // namespace ambervine::kernel
