/*
 * Reads a season's settings from its record and links rewards to seasons by a piece of the
 * rewards' ids.
 */
#include "generic/seasons/season.h"

#include <algorithm>

#include "core/text/string_extensions.h"
#include "kernel/data/game_table.h"

namespace ambervine::generic {

RECORD_FIELDS(SeasonStaticModel, id, mode, elo_reduction, prizes_prefix, ranking_names, start,
              ignore_week_days, language_key, delete_ranking, elo_base, elo_reduce,
              pre_season_duration)
RECORD_FIELDS(SeasonRewardStaticModel, id, percent, position, min_elo, max_elo, resources, amounts,
              items, item_amounts, gacha, rank)
GAME_TABLE(SeasonStaticModel, seasons)
GAME_TABLE(SeasonRewardStaticModel, seasonRewards)

ESeasonMode Season::Mode() const {
  return core::StringExtensions::ToEnum<ESeasonMode>(Template().mode);
}
ESeasonPeriod Season::Period() const {
  return core::StringExtensions::ToEnum<ESeasonPeriod>(Template().start);
}
std::string Season::GetRankingName(int index) const {
  return rules::EntryAt(Template().ranking_names, index);
}
bool Season::IsWeekDayIgnored(int day) const {
  return std::ranges::find(Template().ignore_week_days, day) != Template().ignore_week_days.end();
}

void Season::AddReward(std::shared_ptr<SeasonReward> reward) {
  if (reward) _rewards.push_back(std::move(reward));
}
// Compares pointers, not ids: another object with the same id counts as a different reward.
bool Season::HasReward(const std::shared_ptr<SeasonReward>& reward) const {
  return std::ranges::find(_rewards, reward) != _rewards.end();
}

// Goes through the registered rewards, so these must be there before a season is resolved. The
// prefix may stand anywhere in the id: with `gold_`, both `gold_1` and `s2_gold_1` match, and an
// empty prefix matches every reward. `HasReward` keeps a second run from adding the same object
// twice.
bool SeasonsWarehouse::ResolveReferences(Season& season) {
  for (const auto& [id, reward] : *_rewards) {
    if (id.find(season.PrizesPrefix()) != std::string::npos && !season.HasReward(reward)) {
      season.AddReward(reward);
    }
  }
  return true;
}

}  // namespace ambervine::generic
