#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/container/container.h"
#include "generic/seasons/season.h"
#include "kernel/data/record_table.h"

namespace ambervine::kernel {
class ServerTimeController;
}

namespace ambervine::generic {

class RankingController;

/// Tells where the seasons are in their periods, by the server's date in UTC, and who has earned
/// what. Seasons are asked for by id; an unknown one gives 0, false or nothing.
class SeasonSystem final {
 public:
  /// Registers the seasons of the game data and their rewards. `TaskInitWarehouses` calls it.
  void RefreshWarehouses();

  /// Null when all are finished.
  std::shared_ptr<Season> GetFirstNotFinishedSeason() const;

  // Seconds. The season itself begins after its pre-season.
  int CalculateDuration(const std::string& seasonId, bool includePreSeason) const;
  int CalculatePreSeasonDuration(const std::string& seasonId) const;
  int CalculateSecondsElapsed(const std::string& seasonId, bool includePreSeason) const;
  int CalculateSecondsRemaining(const std::string& seasonId) const;
  int CalculatePreSeasonSecondsRemaining(const std::string& seasonId) const;

  bool HasStarted(const std::string& seasonId) const;
  bool IsPreSeason(const std::string& seasonId) const;
  bool HasFinished(const std::string& seasonId) const;

  /// What a player has earned in each of the season's rankings; null where it is nothing.
  std::vector<std::shared_ptr<SeasonReward>> SelectRewards(const std::string& userId,
                                                           const std::string& seasonId) const;
  /// The first reward that he qualifies for, or null.
  std::shared_ptr<SeasonReward> SelectReward(const std::string& userId,
                                             const std::string& rankingId,
                                             const std::string& seasonId) const;

 private:
  /// Unix seconds.
  struct Window {
    std::int64_t start = 0, end = 0;
  };
  Window PeriodOf(const Season& season) const;

  Inject<SeasonsWarehouse> _seasons;
  Inject<kernel::DataWarehouse<SeasonReward>> _rewards;
  Inject<kernel::GameTable<SeasonStaticModel>> _seasonData{"seasons"};
  Inject<kernel::GameTable<SeasonRewardStaticModel>> _rewardData{"seasonRewards"};
  Inject<RankingController> _rankings;
  Inject<kernel::ServerTimeController> _serverTime;
};

struct DISeasonsInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::generic
