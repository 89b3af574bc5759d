/*
 * Works out where a season stands in its current day, week or month, and which reward a player has
 * earned in a ranking. No progress is stored: the time queries derive the window from the server's
 * time on each call. `RefreshWarehouses` must have run first, since it fills the warehouses that
 * the look-ups use. Rewards are judged on the rankings that `RankingController` holds at that
 * moment.
 */
#include "generic/seasons/season_system.h"

#include <algorithm>
#include <chrono>

#include "generic/model/fill_warehouse.h"
#include "generic/ranking/ranking_controller.h"
#include "kernel/time/server_time_controller.h"

namespace ambervine::generic {

namespace {

// A player missing from the list earns nothing. The index is the place, as the best one comes
// first, so a `position` of 3 covers the indices 0 to 2.
bool IsEarned(const SeasonReward& reward, const RankingModel& ranking, const std::string& userId) {
  auto found = std::ranges::find(ranking.ranking, userId, &RankingItemModel::id_user);
  if (found == ranking.ranking.end()) return false;
  if (reward.MinElo() > 0 || reward.MaxElo() > 0) {
    return reward.MinElo() <= found->ranking_score && found->ranking_score < reward.MaxElo();
  }
  auto index = found - ranking.ranking.begin();
  if (reward.Position() > 0) return index < reward.Position();
  if (reward.Percentage() <= 0) return false;
  // With a single player, `last` below would be 0 and the division 0 / 0, whose result passes no
  // comparison.
  if (index == 0) return true;  // also for one who is alone
  auto last = static_cast<float>(ranking.ranking.size() - 1);
  // The share is taken of the last index: among 5 players, index 1 gives 1 / 4 * 100 = 25 and
  // passes for 25 percent, while index 2 gives 50 and doesn't.
  return static_cast<float>(index) / last * 100 <= static_cast<float>(reward.Percentage());
}

}  // namespace

void SeasonSystem::RefreshWarehouses() {
  _rewards->Clear();
  _seasons->Clear();
  // Rewards go in before seasons, because `SeasonsWarehouse` picks a season's rewards out of that
  // warehouse.
  FillWarehouse(*_rewards, *_rewardData,
                [](const auto& reward) { return std::make_shared<SeasonReward>(reward); });
  FillWarehouse(*_seasons, *_seasonData,
                [](const auto& season) { return std::make_shared<Season>(season); });
}

// Time

SeasonSystem::Window SeasonSystem::PeriodOf(const Season& season) const {
  using namespace std::chrono;
  const auto today = floor<days>(_serverTime->GetServerTime());
  sys_days start = today, end = today + days(1);
  switch (season.Period()) {
    case ESeasonPeriod::DAILY:
      break;
    case ESeasonPeriod::WEEKLY:
      // The difference of weekdays is 0 to 6 days: 0 on a Monday, 2 on a Wednesday, 6 on a Sunday.
      start = today - (weekday(today) - Monday);
      end = start + weeks(1);
      break;
    case ESeasonPeriod::MONTHLY: {
      const year_month_day date(today);
      start = date.year() / date.month() / 1;
      end = date.year() / date.month() / std::chrono::last;  // the last day belongs to nobody
      break;
    }
  }
  return {ToUnixSeconds(start), ToUnixSeconds(end)};
}

std::shared_ptr<Season> SeasonSystem::GetFirstNotFinishedSeason() const {
  auto found = std::ranges::find_if(
      *_seasons, [this](const auto& entry) { return !HasFinished(entry.first); });
  return found == _seasons->end() ? nullptr : found->second;
}

int SeasonSystem::CalculateDuration(const std::string& seasonId, bool includePreSeason) const {
  auto season = _seasons->Find(seasonId);
  if (!season) return 0;
  Window period = PeriodOf(*season);
  return rules::Limited(period.end - period.start -
                        (includePreSeason ? 0 : season->PreSeasonDuration()));
}

int SeasonSystem::CalculatePreSeasonDuration(const std::string& seasonId) const {
  auto season = _seasons->Find(seasonId);
  return season ? season->PreSeasonDuration() : 0;
}

// Negative until the pre-season is over, unless that is included: 600 seconds into a period with a
// pre-season of 3600, it gives -3000, or 600 with the pre-season.
int SeasonSystem::CalculateSecondsElapsed(const std::string& seasonId,
                                          bool includePreSeason) const {
  auto season = _seasons->Find(seasonId);
  if (!season) return 0;
  return rules::Limited(_serverTime->GetServerTimestamp() - PeriodOf(*season).start -
                        (includePreSeason ? 0 : season->PreSeasonDuration()));
}

// The pre-season drops out of the difference, which leaves the time to the period's end: 7200
// seconds into a day with 3600 of pre-season, 82800 - 3600 = 79200.
int SeasonSystem::CalculateSecondsRemaining(const std::string& seasonId) const {
  return CalculateDuration(seasonId, false) - CalculateSecondsElapsed(seasonId, false);
}

int SeasonSystem::CalculatePreSeasonSecondsRemaining(const std::string& seasonId) const {
  return std::max(CalculatePreSeasonDuration(seasonId) - CalculateSecondsElapsed(seasonId, true),
                  0);
}

bool SeasonSystem::HasStarted(const std::string& seasonId) const {
  return _seasons->Find(seasonId) && CalculateSecondsElapsed(seasonId, false) >= 0;
}

bool SeasonSystem::IsPreSeason(const std::string& seasonId) const {
  return CalculatePreSeasonSecondsRemaining(seasonId) > 0;
}

bool SeasonSystem::HasFinished(const std::string& seasonId) const {
  // Without the look-up, an unknown season would count as finished, having 0 seconds left.
  return _seasons->Find(seasonId) && CalculateSecondsRemaining(seasonId) <= 0;
}

// Rewards

std::vector<std::shared_ptr<SeasonReward>> SeasonSystem::SelectRewards(
    const std::string& userId, const std::string& seasonId) const {
  std::vector<std::shared_ptr<SeasonReward>> rewards;
  auto season = _seasons->Find(seasonId);
  if (!season) return rewards;
  for (const std::string& ranking : season->Template().ranking_names) {
    // An empty name is left out, so the result can be shorter than `ranking_names`, and its
    // indices can differ.
    if (!ranking.empty()) rewards.push_back(SelectReward(userId, ranking, seasonId));
  }
  return rewards;
}

std::shared_ptr<SeasonReward> SeasonSystem::SelectReward(const std::string& userId,
                                                         const std::string& rankingId,
                                                         const std::string& seasonId) const {
  auto season = _seasons->Find(seasonId);
  auto ranking = _rankings->GetRanking(rankingId);
  if (!season || !ranking) return nullptr;
  for (const auto& reward : *season) {
    if (IsEarned(*reward, *ranking, userId)) return reward;
  }
  return nullptr;
}

void DISeasonsInstaller::InstallBindings(Container& container) const {
  using Rewards = kernel::DataWarehouse<SeasonReward>;
  // Bound under the class too, as `SeasonsWarehouse` and `SeasonSystem` inject the class and not
  // the interface.
  container.Single<Rewards, Rewards, kernel::IWarehouse<SeasonReward>>();
  container.Single<SeasonsWarehouse, SeasonsWarehouse, kernel::IWarehouse<Season>>();
  container.Single<SeasonSystem>();
}

}  // namespace ambervine::generic
