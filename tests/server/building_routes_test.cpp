/*
 * Sends building requests straight to a game server and checks its error codes and numbers, so the
 * rules are shown to hold without the client's help. The fixture owns the clock: a test moves now
 * forward, and each request also carries the player's time as an offset from it. The last reply is
 * kept, so resources are read after the request they belong to.
 */
#include <gtest/gtest.h>

#include "kernel/server/error_codes.h"
#include "server/caller.h"

namespace ambervine::server {
namespace {

using kernel::ErrorCodes;

/// A player who asks without the checks of the game's client.
class BuildingRoutes : public testing::Test {
 protected:
  BuildingRoutes() { caller.LogIn(); }
  /// The error code, or 0. The time is that of the player's clock, against the server's.
  std::int64_t Ask(const std::string& route, const char* id, const char* templateId = "",
                   int time = 0) {
    // Sends the same fields to each route, whether it needs them or not. A result other than 1
    // counts as a refusal.
    Value data;
    data.Set("Id", id);
    data.Set("templateId", templateId);
    data.Set("Time", std::to_string(now + time));
    reply = caller.Ask("BuildingService/" + route, data);
    return reply["result"].AsInt() == 1 ? 0 : reply["errorCode"].AsInt();
  }
  std::int64_t Has(const char* resource) { return reply["player"]["resources"][resource].AsInt(); }

  // The server reads this through its callback at each call, so adding to it is how time passes.
  int now = 1'800'000'000;
  GameServer server{{.contentFolder = "content/template", .now = [this] { return now; }}};
  Caller caller{server};
  Value reply;
};

TEST_F(BuildingRoutes, RefuseWhatTheRulesDo) {
  EXPECT_EQ(Ask("Create", "market", "MARKET"), ErrorCodes::BuildingsMainBuildingMissing);
  // The id MAIN_BUILDING is kept for the town hall, so another template can't take it.
  EXPECT_EQ(Ask("Create", "MAIN_BUILDING", "MARKET"), ErrorCodes::BadParameters);
  EXPECT_EQ(Ask("CreateInstantly", "MAIN_BUILDING", "MARKET"), ErrorCodes::BadParameters);
  EXPECT_EQ(Ask("CreateMainBuilding", ""), 0);
  EXPECT_EQ(Ask("CreateMainBuilding", ""), ErrorCodes::BuildingUsedId);
  EXPECT_EQ(Ask("Create", "hall", "MAIN_BUILDING"), ErrorCodes::BuildingsMaxQuantityReached);
  EXPECT_EQ(Ask("Create", "tent", "TENT"), ErrorCodes::BuildingsInvalidTemplateId);
  for (const char* route : {"LevelUp", "LevelUpInstantly", "CancelLevelUp", "FinishLevelUp",
                            "FinishLevelUpInstantly", "Produce", "Collect", "Boost"}) {
    EXPECT_EQ(Ask(route, "nowhere"), ErrorCodes::BuildingsInvalidInstanceId) << route;
  }
  EXPECT_EQ(Ask("LevelUp", "MAIN_BUILDING"), 0);
  EXPECT_EQ(Has("gold"), 100);
  EXPECT_EQ(Ask("LevelUp", "MAIN_BUILDING"), ErrorCodes::BuildingStateInvalid);
  // The work takes time on the server's clock, and the upgrade can be finished after these 20
  // seconds.
  now += 20;
  EXPECT_EQ(Ask("FinishLevelUp", "MAIN_BUILDING"), 0);
  EXPECT_EQ(reply["dynamicData"]["characters"]["MAIN_PLAYER"]["xp"].AsInt(), 50);
  EXPECT_EQ(Ask("LevelUp", "MAIN_BUILDING"), ErrorCodes::BuildingsNoResources);
  EXPECT_EQ(Ask("Create", "mill", "SAWMILL"), 0);
  EXPECT_EQ(Ask("Create", "store", "STORE"), ErrorCodes::BuildingsNoResources);
}

TEST_F(BuildingRoutes, BelieveThePlayersClockForTenSeconds) {
  Ask("CreateMainBuilding", "");
  Ask("Create", "market", "MARKET");
  now += 4;
  // The player's clock claims the fifth second, but only four have passed on the server, so a
  // clock that runs ahead gains nothing.
  EXPECT_EQ(Ask("FinishLevelUp", "market", "", 1), ErrorCodes::BuildingsInvalidOperation);
  now += 10;
  EXPECT_EQ(Ask("FinishLevelUp", "market", "", -10), ErrorCodes::BuildingsInvalidOperation);
  // Fourteen seconds after the start, a clock 10 behind says 4, which is too early, and one 9
  // behind says 5, which is just enough.
  EXPECT_EQ(Ask("FinishLevelUp", "market", "", -9), 0);
  // The hour ahead is cut to the server's time: from second 5 to 14 are 9 seconds, at 2 a second
  // 18 gold.
  EXPECT_EQ(Ask("Collect", "market", "", 3600), 0);
  EXPECT_EQ(reply["productionValue"].AsInt(), 18);
  EXPECT_EQ(Ask("Collect", "market", "", -11), 0);
  EXPECT_EQ(reply["productionValue"].AsInt(), 0);
  EXPECT_EQ(Has("gold"), 518);
}

TEST_F(BuildingRoutes, SellTheNextBoostOnceTheLastOneIsOver) {
  Ask("CreateMainBuilding", "");
  Ask("Create", "market", "MARKET");
  now += 5;
  Ask("FinishLevelUp", "market");
  EXPECT_EQ(Ask("Boost", "market"), 0);
  now += 60;
  // The sixtieth second still belongs to the boost, so the next one can be bought only at 61.
  EXPECT_EQ(Ask("Boost", "market"), ErrorCodes::BuildingsInvalidOperation);
  now += 1;
  EXPECT_EQ(Ask("Boost", "market"), 0) << "though nothing was collected since";
}

TEST_F(BuildingRoutes, LetNobodyProduceTheSameTimeTwice) {
  Ask("CreateMainBuilding", "");
  Ask("LevelUp", "MAIN_BUILDING");
  now += 20;
  Ask("FinishLevelUp", "MAIN_BUILDING");
  Ask("Create", "market", "MARKET");
  now += 5;
  Ask("FinishLevelUp", "market");
  now += 300;
  caller.Ask("User/ConvertResource", Value::Object{{"resource", "wood"}, {"amount", 400}});
  ASSERT_EQ(Ask("Collect", "market"), 0);
  std::int64_t gold = Has("gold");
  // Both requests claim a time ten seconds before the collection. If cancelling set production
  // back to that moment, the last collection would pay those seconds again.
  ASSERT_EQ(Ask("LevelUp", "market", "", -10), 0);
  ASSERT_EQ(Ask("CancelLevelUp", "market", "", -10), 0);
  ASSERT_EQ(Ask("Collect", "market"), 0);
  EXPECT_EQ(Has("gold"), gold);
}

TEST(RestaurantsServer, HasNoTown) {
  // Without a content folder there is no town hall template, so even a player who is logged in is
  // refused.
  GameServer server({});
  Caller caller(server);
  caller.LogIn();
  EXPECT_EQ(caller.Ask("BuildingService/CreateMainBuilding", {})["errorCode"].AsInt(),
            ErrorCodes::BuildingsInvalidTemplateId);
}

}  // namespace
}  // namespace ambervine::server
