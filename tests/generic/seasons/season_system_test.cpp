/*
 * Checks when seasons begin and end and who earns their rewards. The fixture sets up the services
 * on a bare engine, registers seasons from JSON and moves the server's time, from which the system
 * works out the periods. Winners builds a season and a ranking from short tables and turns the
 * outcome into a string with one character per player. The last test takes its seasons, rewards
 * and ranking from a server with the template's data.
 */
#include "generic/seasons/season_system.h"

#include <gtest/gtest.h>

#include "engine/records/json.h"
#include "generic/ranking/ranking_controller.h"
#include "generic/resident.h"
#include "kernel/data/game_static_model.h"
#include "kernel/time/server_time_controller.h"

namespace ambervine::generic {
namespace {

using namespace std::chrono;

constexpr int kDay = 86400;

class Seasons : public testing::Test {
 protected:
  // The id is set after parsing, as the records in the tests carry none.
  void Add(const std::string& id, const std::string& record) {
    auto season = std::make_shared<SeasonStaticModel>(FromJson<SeasonStaticModel>(record));
    season->id = id;
    warehouse.RegisterAndResolve(id, std::make_shared<Season>(season));
  }
  /// The server's clock, not the device's.
  void SetTime(sys_seconds time) {
    engine.Services().Get<kernel::ServerTimeController>().SetServerReferenceTime(
        static_cast<int>(time.time_since_epoch().count()));
  }
  /// The ids of the rewards that the players a, b, ... get in a ranking.
  std::string Winners(const std::string& rewards, const std::vector<int>& scores) {
    auto table = FromJson<std::vector<SeasonRewardStaticModel>>(rewards);
    auto season = std::make_shared<Season>(std::make_shared<SeasonStaticModel>());
    // Added in the order of the table, which matters: the first reward whose condition a player
    // meets is the one he gets.
    for (const auto& reward : table) {
      season->AddReward(
          std::make_shared<SeasonReward>(std::make_shared<SeasonRewardStaticModel>(reward)));
    }
    // The cases of a test share the warehouse, so the previous case's season has to go before the
    // new one takes the same id.
    warehouse.Clear();
    warehouse.Register("S", season);
    auto ranking = std::make_shared<RankingModel>();
    for (int score : scores) {
      // Taken from the size before the row is added: the first player is 'a', the second 'b'. The
      // scores must be listed from the best down, as the code doesn't sort them.
      std::string id(1, static_cast<char>('a' + ranking->ranking.size()));
      RankingItemModel& row = ranking->ranking.emplace_back();
      row.id_user = id;
      row.ranking_score = score;
    }
    engine.Services().Get<RankingController>().SetRankings({{"R", ranking}});
    std::string winners;
    for (const auto& row : ranking->ranking) {
      auto reward = seasons.SelectReward(row.id_user, "R", "S");
      winners += reward ? reward->GetId() : "-";
    }
    return winners;
  }
  static SeasonSystem& SeasonsOf(Container& services) {
    services.Install<kernel::DIMessageBusInstaller>();
    services.Single<kernel::ServerTimeController>();
    services.Single<kernel::GameStaticModel>();
    services.Install<kernel::GameTablesInstaller>();
    services.Keep(RankingSettings());
    services.Single<RankingController>();
    services.Install<DISeasonsInstaller>();
    return services.Get<SeasonSystem>();
  }

  Engine engine;
  // Must stay between its neighbours: it needs the engine, and the warehouse below can be fetched
  // only after this has installed the seasons.
  SeasonSystem& seasons = SeasonsOf(engine.Services());
  SeasonsWarehouse& warehouse = engine.Services().Get<SeasonsWarehouse>();
};

TEST_F(Seasons, PeriodsFollowTheServersDate) {
  Add("DAY", R"({"start": "DAILY"})");
  Add("WEEK", R"({"start": "WEEKLY"})");
  Add("MONTH", R"({"start": "MONTHLY"})");
  struct Case {
    sys_days day;
    const char* season;
    int elapsed, remaining;  // days
    bool hasFinished;
  };
  // Weeks begin on Monday, so Sunday 3 March has 6 days behind it and 1 to go. A monthly season
  // ends when the last day of the month begins: March lasts 30 days and has finished on the 31st,
  // and on 1 April 29 days remain, not 30.
  for (const Case& it : {Case{2024y / 2 / 29, "DAY", 0, 1, false},
                         {2024y / 3 / 3, "WEEK", 6, 1, false},  // a Sunday
                         {2024y / 3 / 4, "WEEK", 0, 7, false},
                         {2024y / 3 / 30, "MONTH", 29, 1, false},
                         {2024y / 3 / 31, "MONTH", 30, 0, true},
                         {2024y / 4 / 1, "MONTH", 0, 29, false}}) {
    SetTime(it.day);
    EXPECT_EQ(seasons.CalculateSecondsElapsed(it.season, false), it.elapsed * kDay) << it.season;
    EXPECT_EQ(seasons.CalculateSecondsRemaining(it.season), it.remaining * kDay) << it.season;
    EXPECT_EQ(seasons.HasFinished(it.season), it.hasFinished) << it.season;
  }
  SetTime(sys_days(2024y / 3 / 31));
  // On that day MONTH has finished while DAY and WEEK are still running; DAY, which was added
  // first, is the one expected.
  EXPECT_EQ(seasons.GetFirstNotFinishedSeason()->GetId(), "DAY");
}

TEST_F(Seasons, BeginAfterTheirPreSeason) {
  Add("DAY", R"({"start": "DAILY", "pre_season_duration": 3600})");
  // Half of the 3600 seconds of pre-season have gone by, so 1800 remain.
  SetTime(sys_days(2024y / 3 / 1) + 30min);
  EXPECT_TRUE(seasons.IsPreSeason("DAY"));
  EXPECT_FALSE(seasons.HasStarted("DAY"));
  EXPECT_EQ(seasons.CalculatePreSeasonSecondsRemaining("DAY"), 1800);
  // The pre-season is part of the period and doesn't lengthen it: the season proper has 86400 -
  // 3600 = 82800 seconds, and the flag adds the rest.
  EXPECT_EQ(seasons.CalculateDuration("DAY", false), kDay - 3600);
  EXPECT_EQ(seasons.CalculateDuration("DAY", true), kDay);
  // The very second at which the pre-season ends belongs to the season.
  SetTime(sys_days(2024y / 3 / 1) + 1h);
  EXPECT_FALSE(seasons.IsPreSeason("DAY"));
  EXPECT_TRUE(seasons.HasStarted("DAY"));
  EXPECT_EQ(seasons.CalculatePreSeasonSecondsRemaining("DAY"), 0);

  // An unknown season is neither started nor finished and lasts 0 seconds; asking for it doesn't
  // throw.
  EXPECT_FALSE(seasons.HasStarted("NONE"));
  EXPECT_FALSE(seasons.HasFinished("NONE"));
  EXPECT_EQ(seasons.CalculateDuration("NONE", true), 0);
}

TEST_F(Seasons, TheFirstRewardThatIsEarnedCounts) {
  struct Case {
    const char* rewards;
    std::vector<int> scores;
    const char* winners;
  };
  const char* mixed = R"([{"id": "E", "min_elo": 0, "max_elo": 1000}, {"id": "P", "position": 3},
                          {"id": "H", "percent": 50}])";
  // With 1000 points nobody gets E, because max_elo itself is excluded. The first three places
  // then get P, and H takes the fourth, as half of 7 is 3.5 and counts as 4. Of 5 players, 49
  // percent is 2.45 and gives 2 places, while 50 percent is 2.5 and gives 3. A lone player wins
  // even at 1 percent. N sets no condition, and nobody gets it.
  for (const Case& it : {Case{mixed, {500, 400}, "EE"},
                         {mixed, {1000, 1000, 1000, 1000, 1000, 1000, 1000}, "PPPH---"},
                         {R"([{"id": "H", "percent": 49}])", {5, 4, 3, 2, 1}, "HH---"},
                         {R"([{"id": "H", "percent": 50}])", {5, 4, 3, 2, 1}, "HHH--"},
                         {R"([{"id": "H", "percent": 1}])", {5}, "H"},
                         {R"([{"id": "N"}])", {5, 4}, "--"}}) {
    EXPECT_EQ(Winners(it.rewards, it.scores), it.winners) << it.rewards;
  }
}

TEST(SeasonsOfTheTown, PayTheBestInEachRanking) {
  server::TestServer server{{.contentFolder = "content/template", .signingKey = "key"}};
  Resident ana(server, kernel::GameTablesInstaller(), DIRankingInstaller(), DISeasonsInstaller());
  Resident bo(server);
  auto& seasons = ana.town.Get<SeasonSystem>();
  auto& rankings = ana.town.Get<RankingController>();
  // Asked for after both players have logged in, so that the ranking covers them both.
  EXPECT_EQ(ana.Ask([&](auto succeed, auto) { rankings.RefreshRanking("ELO", succeed, nullptr); }),
            0);
  auto rewards = seasons.SelectRewards(ana.User().id_user, "WEEK");
  ASSERT_EQ(rewards.size(), 1u);
  ASSERT_TRUE(rewards[0]);
  EXPECT_EQ(rewards[0]->Rank(), "GOLD");
  EXPECT_EQ(rewards[0]->GetResourceName(0), "gems");
  // The list has an entry for each ranking even when the player earns nothing there; that entry is
  // then null, so callers have to test it.
  EXPECT_FALSE(seasons.SelectRewards(bo.User().id_user, "WEEK")[0]);
}

}  // namespace
}  // namespace ambervine::generic
