/*
 * Names the members that belong to each record of the game data and of a player's progress, and
 * brings the two checksums of a bundle into a form to work with. A member left out of its list is
 * no part of the record, as with alreadySubscribed of a quest.
 */
#include "kernel/data/records/game_records.h"

#include <algorithm>
#include <cctype>

#include "engine/records/fields.h"
#include "engine/texts/reading.h"

namespace ambervine::kernel {

RECORD_FIELDS(ConfigurationStaticModel, evolution_reset, video_ads_enabled, max_daily_video_ads,
              video_ad_providers_order, required_version, max_history_messages,
              clan_creation_resource, clan_creation_resource_amount, clan_creation_min_level,
              clan_join_min_hours, clan_expel_min_hours, clan_max_members, gift_resources,
              gift_values)
RECORD_FIELDS(ResourceStaticModel, id, resource, is_worker, initial, premium, is_primary,
              interpolate_conversion, premium_conversion_range, premium_conversion_value, icon,
              min_warehouse_capacity)
RECORD_FIELDS(ArenaStaticModel, id, min_elo, max_elo, gacha_on_win)
RECORD_FIELDS(BundleModel, name, url, hash, crc, gameVersion, size, priority)
RECORD_FIELDS(ProgressDynamicModel, id, currentLevel)
RECORD_FIELDS(StatisticsDynamicModel, id, int_value, string_value, float_value)
RECORD_FIELDS(QuestStaticModel, id, resolved_at_server, description, reward_resource, reward_amount,
              goal_check, goal_context, goal_parameter, goal_value, reward_gacha, reward_chest, xp)
RECORD_FIELDS(QuestGroupStaticModel, id, start_date, end_date, active_on_register, active_quests,
              manager, quests, manager_parameter)
RECORD_FIELDS(QuestDynamicModel, id, template_id, start_time, progress, visual_progress,
              GoalStartAmount, goal_completed, is_completed, is_claimed)
RECORD_FIELDS(QuestGroupDynamicModel, id, template_id, start_date, end_date, quests,
              internal_counter)

std::string BundleModel::HASH() const {
  constexpr std::size_t kDigits = 32;
  constexpr const char* kHexadecimal = "0123456789abcdefABCDEF";
  // The upper limit also protects the padding below: the lengths are unsigned, and a longer text
  // would make the difference wrap to a huge count.
  if (hash.empty() || hash.size() > kDigits) return {};
  if (hash.find_first_not_of(kHexadecimal) != std::string::npos) return {};
  // Puts back leading zeros that the text lacks: "1AF" gets 29 of them and ends as "1af" after the
  // next step, so one number has one spelling.
  std::string digits = std::string(kDigits - hash.size(), '0') + hash;
  std::ranges::transform(digits, digits.begin(), [](unsigned char c) { return std::tolower(c); });
  return digits;
}

std::uint32_t BundleModel::CRC() const {
  std::uint32_t number = 0;
  // The answer of ReadNumber is passed over, as the 0 set before serves for text that is no
  // number. A caller can't tell that from a checksum of "0".
  ReadNumber(crc, number);
  return number;
}

}  // namespace ambervine::kernel
