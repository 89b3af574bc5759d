/*
 * Checks how the game server answers spins, purchases and logins, by sending requests through a
 * caller and reading the replies. The fixture writes a small set of game tables into a temporary
 * folder, and its server works from these with a clock that the tests move by hand. Each test logs
 * a player in before it asks for things. Gem balances are read from the replies or through
 * `Spend(0)`, so that a refusal is checked for what it leaves behind and not just for its code.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "kernel/server/error_codes.h"
#include "server/caller.h"

namespace ambervine::server {
namespace {

using kernel::ErrorCodes;
// Day 0 of Unix time was a Thursday, and 20006 = 7 * 2858, so weeks counted from there begin on
// Thursdays. The product, 1728518400, still fits into a 32-bit int.
constexpr int kThursday = 20006 * 86400;  // the first day of the week 2858

class ShopRoutes : public testing::Test {
 protected:
  // The members are built before this body runs, so the server is constructed while the folder has
  // no tables yet. The tests rely on its reading them later than that.
  ShopRoutes() {
    auto write = [this](const char* table, const char* text) {
      WriteFile(folder.GetPath() / "game" / (std::string(table) + ".json"), text);
    };
    write("resources", R"({"gems": {"initial": 60, "premium": true, "is_primary": true},
                           "research_tokens": {"is_primary": true}, "builder": {"initial": 2}})");
    write("inGames", R"({
      "builders_3": {"resource": "gems", "amount": 20, "result_resource": "builder",
                     "amount_result": 1},
      "tokens": {"resource": "gems", "amount": 1, "result_resource": "research_tokens",
                 "amount_result": 9},
      "trick": {"resource": "gems", "amount": -50}})");
    write("inApps", R"({"pack": {"resource1": "gems", "amount1": 100, "resource2": "-"}})");
    // A needs 2 tokens for its first level and 4 for its second, 6 in all; each token beyond them
    // turns into 1 gem. B needs 100, so a single token doesn't lift it.
    write("tokenEntities", R"({
      "A": {"auto_level_up": true, "level_up_tokens": [2, 4], "type": "card",
            "leftover_tokens_resource": "gems", "leftover_tokens_resource_amount": 1},
      "B": {"auto_level_up": true, "level_up_tokens": [100], "type": "card"},
      "OTHER": {"level_up_tokens": [1], "type": "medal"}})");
    write("cards", R"({"A": {"rarity": "COMMON", "token_entity_id": "A"},
                       "B": {"rarity": "EPIC", "token_entity_id": "B"},
                       "OTHER": {"rarity": "COMMON", "token_entity_id": "OTHER"}})");
    // OVER ends at `kThursday` itself and counts as over at that very second. OFF has time left,
    // so it can fail just for not being active.
    write("spins", R"({
      "CHEST": {"active": true, "end_date": 4102444800, "resource": "gems", "amount": 30,
                "cards_amount": 10, "guaranteed_amount_by_rarity": [0, 0, 1, 0],
                "rarities_probability": [100, 0, 0, 0], "token_type": ["card"]},
      "LUNCH": {"active": true, "end_date": 4102444800, "cards_amount": 1,
                "controller_type": "daily", "rarities_probability": [1]},
      "SNACK": {"active": true, "end_date": 4102444800, "cards_amount": 1,
                "controller_type": "periodic", "free_every_minutes": 240,
                "rarities_probability": [1]},
      "EMPTY": {"active": true, "end_date": 4102444800, "cards_amount": 1,
                "rarities_probability": [1], "token_type": ["stamp"]},
      "OVER": {"active": true, "end_date": 1728518400}, "OFF": {"end_date": 4102444800}})");
    write("rotatingEvents", R"({"FAIR": {"hours_show": 0, "hours_start": 24, "hours_end": 96}})");
  }
  Value Ask(const char* route, const char* parameter, const char* id) {
    Value data;
    data.Set(parameter, id);
    return caller.Ask(route, data);
  }
  int ErrorOf(const char* route, const char* parameter, const char* id) {
    return static_cast<int>(Ask(route, parameter, id)["errorCode"].AsInt());
  }

  // The order of these members matters: the server's options use the folder's path and its clock
  // reads `now`, and the caller needs the server. Destruction runs the other way round, so the
  // folder goes last.
  TemporaryFolder folder;
  int now = kThursday;
  GameServer server{{.database = folder.GetPath() / "server.sqlite",
                     .contentFolder = folder.GetPath(),
                     .now = [this] { return now; }}};
  Caller caller{server};
};

TEST_F(ShopRoutes, AChestTakesItsPriceAndLevelsTheCardsUp) {
  std::string id = caller.LogIn()["id_user"].AsText();
  // One of the ten cards is guaranteed to be of the third rarity, which gives B. The other nine
  // are common; OTHER is common too, but a medal and not a card, so all nine are A.
  Value reply = Ask("Spin/Launch", "spin", "CHEST");
  // Of nine cards A, six lead to its last level; three are spare.
  EXPECT_EQ(ToJson(reply["prizes"]),
            R"([{"type":"TOKENENTITY","json":"B","value":1},)"
            R"({"type":"TOKENENTITY","json":"A","value":9,"leftoverTokens":3,)"
            R"("leftoverTokensResource":"gems","leftoverTokensResourceAmount":3}])");
  EXPECT_EQ(reply["player"]["resources"]["gems"].AsInt(), 60 - 30 + 3);
  // Logging in again with the same id fetches the player's data anew, which shows that the levels
  // were stored and not just told in the reply.
  caller.LogIn(id);
  const Value& tokens = caller.LastDynamicData()["tokenEntities"];
  EXPECT_EQ(tokens["A"]["level"].AsInt(), 2);
  EXPECT_EQ(tokens["A"]["tokens"].AsInt(), 0);
  EXPECT_EQ(tokens["B"]["tokens"].AsInt(), 1);

  // 33 - 4 leaves 29 gems, one short of the chest's price.
  caller.Spend(4);
  EXPECT_EQ(ErrorOf("Spin/Launch", "spin", "CHEST"), ErrorCodes::SpinNotEnoughResources);
  EXPECT_EQ(caller.Spend(0), 29) << "nothing was taken";
  // No token entity has the type "stamp", so there is nothing to draw from.
  EXPECT_EQ(ErrorOf("Spin/Launch", "spin", "EMPTY"), ErrorCodes::SpinsConfigurationNotFound);
  EXPECT_EQ(ErrorOf("Spin/Launch", "spin", "OVER"), ErrorCodes::SpinInvalidDate);
  EXPECT_EQ(ErrorOf("Spin/Launch", "spin", "OFF"), ErrorCodes::SpinNotActive);
  EXPECT_EQ(ErrorOf("Spin/Launch", "spin", "NOTHING"), ErrorCodes::SpinNotFound);
}

TEST_F(ShopRoutes, AFreeChestHasToBeWaitedFor) {
  const std::string id = caller.LogIn()["id_user"].AsText();
  constexpr int day = 24 * 3600;
  // The clock now stands at 23:00, one hour before the next day.
  now += 23 * 3600;
  // LUNCH renews with the calendar day: taken at 23:00, refused at 23:59:59, free again at
  // midnight. SNACK renews 240 minutes after it was taken: refused after one hour, free after 1 +
  // 3 hours. A last use that lies in the future doesn't lock a chest, but the new use counts from
  // then on.
  const struct {
    // Seconds added to the clock before the request; they add up from row to row.
    int later;
    const char* chest;
    int error;
  } kCases[] = {{0, "LUNCH", 0},
                {0, "SNACK", 0},
                {3599, "LUNCH", ErrorCodes::SpinInvalidDate},
                {1, "LUNCH", 0},
                {0, "SNACK", ErrorCodes::SpinInvalidDate},
                {3 * 3600, "SNACK", 0},
                {90 * day, "LUNCH", 0},  // by a clock that was ahead
                {-95 * day, "LUNCH", 0},
                {0, "LUNCH", ErrorCodes::SpinInvalidDate}};
  for (auto [later, chest, error] : kCases) {
    now += later;
    // Result 2 is a refusal and 1 a success.
    EXPECT_EQ(Ask("Spin/Launch", "spin", chest)["result"].AsInt(), error ? 2 : 1) << chest << now;
  }
  // The clock has ended up 93 hours before `kThursday`, earlier than the first login, so the
  // stored first session has to move back to the present.
  EXPECT_EQ(caller.LogIn(id)["first_session"].AsInt(), now) << "nobody comes from the future";
}

TEST_F(ShopRoutes, PacksGiveWhatTheServerKeeps) {
  caller.LogIn();
  Value held = Ask("Buy/InGame", "inGame", "builders_3")["player"]["resources"];
  EXPECT_EQ(held["gems"].AsInt(), 40);
  EXPECT_EQ(held["builder"].AsInt(), 3);
  held = Ask("Buy/InGame", "inGame", "tokens")["player"]["resources"];
  EXPECT_EQ(held["research_tokens"].AsInt(), 0) << "the game adds them";
  EXPECT_EQ(ErrorOf("Buy/InGame", "inGame", "trick"), 3);
  EXPECT_EQ(ErrorOf("Buy/InGame", "inGame", "nothing"), 2);
  // The tokens cost 1 gem, so 39 - 20 = 19 are left, one too few for another builder.
  caller.Spend(20);
  EXPECT_EQ(ErrorOf("Buy/InGame", "inGame", "builders_3"), 3);
  EXPECT_EQ(caller.Spend(0), 19);
}

TEST_F(ShopRoutes, NobodyGetsAPackByClaimingToHavePaid) {
  caller.LogIn();
  EXPECT_EQ(Ask("Buy/InApp", "inApp", "pack")["result"].AsInt(), 2);
  EXPECT_EQ(caller.Spend(0), 60);
  // A second server with a new player of its own, who starts with 60 gems and gets the pack's 100.
  GameServer trusting({.contentFolder = folder.GetPath(), .sellsWithoutProof = true});
  Caller buyer(trusting);
  buyer.LogIn();
  Value data;
  data.Set("inApp", "pack");
  EXPECT_EQ(buyer.Ask("Buy/InApp", data)["player"]["resources"]["gems"].AsInt(), 160);
}

TEST_F(ShopRoutes, TheLoginNamesTheLatestFestival) {
  std::string id = caller.LogIn()["id_user"].AsText();
  const std::string festival = ToJson(caller.LastDynamicData()["rotatingEvent"]);
  Value read = caller.LastDynamicData()["rotatingEvent"];
  // The id joins the template's name and the number of the week. The three times are the table's
  // hours counted from the start of that week.
  EXPECT_EQ(read["id"].AsText(), "FAIR_2858");
  EXPECT_EQ(read["template_id"].AsText(), "FAIR");
  EXPECT_EQ(read["showTimestamp"].AsInt(), kThursday);
  EXPECT_EQ(read["startTimestamp"].AsInt(), kThursday + 86400);
  EXPECT_EQ(read["finishTimestamp"].AsInt(), kThursday + 4 * 86400);
  // One second before the next week. By its hours the fair ended almost three days ago, and the
  // login still names it.
  now += 7 * 86400 - 1;
  caller.LogIn(id);
  EXPECT_EQ(ToJson(caller.LastDynamicData()["rotatingEvent"]), festival);
  now += 1;
  caller.LogIn(id);
  EXPECT_EQ(caller.LastDynamicData()["rotatingEvent"]["id"].AsText(), "FAIR_2859");
}

}  // namespace
}  // namespace ambervine::server
