/*
 * Checks how RankingController keeps rankings and how old they may grow. The first test feeds it
 * parsed records on a bare engine and moves the clock by hand; the second fills a database, starts
 * a server on it and follows a ranking through a refresh and a later login.
 */
#include "generic/ranking/ranking_controller.h"

#include <gtest/gtest.h>

#include "engine/records/json.h"
#include "generic/resident.h"
#include "server/database.h"

namespace ambervine::generic {
namespace {

Rankings Received(const std::string& rankings) {
  return FromJson<RankingData>(R"({"rankings": )" + rankings + "}").rankings;
}

TEST(Rankings, AnOldOneIsExpired) {
  Engine engine;
  engine.Services().Keep(RankingSettings());
  engine.Services().Single<RankingController>();
  auto& rankings = engine.Services().Get<RankingController>();
  EXPECT_TRUE(rankings.IsRankingExpired("ELO"));
  EXPECT_FALSE(rankings.GetRanking("ELO"));
  rankings.SetRankings(Received(R"({"ELO": {"ranking": [{"id_user": "a"}], "position": 3}})"));
  engine.clock.Advance(1000);
  rankings.SetRankings(Received(R"({"GOLD": {"position": 1}, "ELO2": null})"));
  // ELO is now 1799.5 old and still valid; the next half step makes it exactly 1800, which already
  // counts as expired. GOLD came 1000 later, so it is only 800 old by then.
  engine.clock.Advance(799.5);
  EXPECT_FALSE(rankings.IsRankingExpired("ELO"));
  engine.clock.Advance(0.5);
  EXPECT_TRUE(rankings.IsRankingExpired("ELO")) << "the other one doesn't refresh it";
  EXPECT_FALSE(rankings.IsRankingExpired("GOLD"));
  EXPECT_EQ(rankings.GetRanking("ELO")->position, 3);

  rankings.SetRankings(Received(R"({"ELO": {"score": 5}})"));
  EXPECT_FALSE(rankings.IsRankingExpired("ELO"));
  EXPECT_EQ(rankings.GetRanking("ELO")->position, 0) << "it is replaced as a whole";
  EXPECT_TRUE(rankings.GetRanking("ELO")->ranking.empty());
}

TEST(Rankings, TheServerRanksPlayersByTheirElo) {
  TemporaryFolder folder;
  const Path records = folder.GetPath() / "server.sqlite";
  {
    server::Database database(records);  // players are numbered in the order in which they come
    // By that order ana gets 20, bo 700, cy 0 and dee 300. The block closes the database before
    // the server opens the same file.
    const int elos[] = {20, 700, 0, 300};
    for (int i = 0; i < 4; ++i) {
      database.StoreData("index" + std::to_string(100001 + i), "elo", elos[i]);
    }
  }
  server::TestServer server{
      {.database = records, .contentFolder = "content/template", .signingKey = "key"}};
  Resident ana(server, DIRankingInstaller()), bo(server), cy(server);

  auto& rankings = ana.town.Get<RankingController>();
  EXPECT_EQ(ana.Ask([&](auto succeed, auto fail) {
    rankings.RefreshRanking("ELO", succeed, [=] { fail(1); });
  }),
            0);
  auto ranking = rankings.GetRanking("ELO");
  ASSERT_TRUE(ranking);
  // The 300 is missing because dee hasn't logged in yet. Once she has, the order is 700, 300, 20
  // and ana drops from second to third.
  ASSERT_EQ(ranking->ranking.size(), 3u);
  EXPECT_EQ(ranking->ranking[0].nick, bo.User().nick.Value());
  EXPECT_EQ(ranking->ranking[0].ranking_score, 700);
  EXPECT_EQ(ranking->ranking[2].id_user, cy.User().id_user);
  EXPECT_EQ(ranking->position, 2);
  EXPECT_EQ(ranking->score, 20);
  Resident dee(server);
  ana.client.login->IsCompleted = false;
  ASSERT_TRUE(ana.client.LogIn());
  EXPECT_EQ(rankings.GetRanking("ELO")->position, 3) << "the login brings them, too";
  EXPECT_EQ(bo.User().elo.Value(), 700);
}

}  // namespace
}  // namespace ambervine::generic
