/*
 * Wraps the season and reward records of the game data in models with typed access. A season's
 * record points to its rewards only by a prefix; `SeasonsWarehouse` finds the matching ones and
 * hands them to the season, which shares their ownership. Iterating over a `Season` then goes
 * through its rewards, which is how `SeasonSystem` looks for the one that a player has earned.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/enum_names.h"
#include "engine/container/inject.h"
#include "engine/records/record.h"
#include "generic/model/model.h"
#include "kernel/data/data_warehouse.h"

namespace ambervine::generic {

// `Season::Mode` turns the record's text into one of these.
enum class ESeasonMode { Synchronous = 0, Asynchronous = 1 };
ENUM_NAMES(ESeasonMode, Synchronous, Asynchronous);
// Decides the window that `SeasonSystem::PeriodOf` works out: the current day, the week from
// Monday, or the month from the 1st.
enum class ESeasonPeriod { DAILY = 0, WEEKLY = 1, MONTHLY = 2 };
ENUM_NAMES(ESeasonPeriod, DAILY, WEEKLY, MONTHLY);

struct SeasonStaticModel {
  std::string id;
  std::string mode;  // of ESeasonMode
  bool elo_reduction = false;
  // Matched anywhere in the id, not just at its beginning.
  std::string prizes_prefix;  // the season's rewards have it in their ids
  std::vector<std::string> ranking_names;
  std::string start;  // of ESeasonPeriod
  std::vector<int> ignore_week_days;
  std::string language_key;
  // What a restart does.
  bool delete_ranking = false;
  int elo_base = 0;
  float elo_reduce = 0;
  // Cuts into the period rather than preceding it: a daily season with 3600 here runs for 82800 of
  // the day's 86400 seconds.
  int pre_season_duration = 0;  // seconds, from the period's start
};
RECORD(SeasonStaticModel);

/// Who gets it: one whose score is from `min_elo` to below `max_elo`; else, the first `position`
/// players; else, the best `percent` of all.
struct SeasonRewardStaticModel {
  std::string id;
  // When this, `position` and both score bounds are 0, nobody earns the reward.
  int percent = 0;
  int position = 0;
  // Either one above 0 makes the score decide alone; `position` and `percent` are then not looked
  // at.
  int min_elo = 0, max_elo = 0;
  std::vector<std::string> resources;
  std::vector<int> amounts;
  std::vector<std::string> items;
  std::vector<int> item_amounts;
  std::string gacha;
  std::string rank;
};
RECORD(SeasonRewardStaticModel);

/// What is asked for by index gives a neutral value outside of its list.
class SeasonReward final : public RecordModel<SeasonRewardStaticModel> {
 public:
  using RecordModel::RecordModel;
  const SeasonRewardStaticModel& Template() const { return Data(); }

  int Percentage() const { return Template().percent; }
  int Position() const { return Template().position; }
  int MinElo() const { return Template().min_elo; }
  int MaxElo() const { return Template().max_elo; }
  const std::string& Rank() const { return Template().rank; }
  const std::string& GachaId() const { return Template().gacha; }
  std::string GetResourceName(int index) const { return IdAt(Template().resources, index); }
  int GetResourceAmount(int index) const { return rules::EntryAt(Template().amounts, index); }
  std::string GetItemName(int index) const { return rules::EntryAt(Template().items, index); }
  int GetItemAmount(int index) const { return rules::EntryAt(Template().item_amounts, index); }
};

/// It begins anew with every period.
class Season final : public RecordModel<SeasonStaticModel> {
 public:
  using RecordModel::RecordModel;
  const SeasonStaticModel& Template() const { return Data(); }

  ESeasonMode Mode() const;
  ESeasonPeriod Period() const;
  bool ReduceEloOnRestart() const { return Template().elo_reduction; }
  bool DeleteRankingOnRestart() const { return Template().delete_ranking; }
  int RestartBaseElo() const { return Template().elo_base; }
  float RestartEloFactor() const { return Template().elo_reduce; }
  const std::string& PrizesPrefix() const { return Template().prizes_prefix; }
  const std::string& MessagesLanguageKey() const { return Template().language_key; }
  int PreSeasonDuration() const { return Template().pre_season_duration; }
  // Counts empty names too, which `SeasonSystem::SelectRewards` skips.
  int RankingsCount() const { return static_cast<int>(Template().ranking_names.size()); }
  std::string GetRankingName(int index) const;
  bool IsWeekDayIgnored(int day) const;

  void AddReward(std::shared_ptr<SeasonReward> reward);
  bool HasReward(const std::shared_ptr<SeasonReward>& reward) const;
  int RewardCount() const { return static_cast<int>(_rewards.size()); }
  auto begin() const { return _rewards.begin(); }
  auto end() const { return _rewards.end(); }

 private:
  // Kept in the order of adding, which matters: `SeasonSystem::SelectReward` returns the first one
  // that the player qualifies for.
  std::vector<std::shared_ptr<SeasonReward>> _rewards;
};

/// Gives seasons their rewards.
class SeasonsWarehouse final : public kernel::DataWarehouse<Season> {
 protected:
  // Can run again for the same season without doubling its rewards, as long as the reward objects
  // are the same.
  bool ResolveReferences(Season& season) override;

 private:
  Inject<kernel::DataWarehouse<SeasonReward>> _rewards;
};

}  // namespace ambervine::generic
