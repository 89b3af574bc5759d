/*
 * Checks the server's routes that change a player's own record: sessions, profile, chat,
 * characters and sales. The fixture logs in a new player on the template's content, and its
 * `ErrorOf` sends a request and keeps the whole reply for a closer look. Lasting changes are read
 * after another login, because the caller's dynamic data come from there. The sales test brings
 * its own small tables, as it depends on exact prices.
 */
#include <gtest/gtest.h>

#include "kernel/server/error_codes.h"
#include "server/caller.h"

namespace ambervine::server {
namespace {

using kernel::ErrorCodes;
using Object = Value::Object;

/// A player of the template's data.
class UserRoutes : public testing::Test {
 protected:
  UserRoutes() { id = caller.LogIn()["id_user"].AsText(); }
  // Gives 0 for success, so that a test can compare every outcome with one number. The reply stays
  // in `reply` until the next call.
  std::int64_t ErrorOf(const char* route, const Object& data) {
    reply = caller.Ask(route, data);
    return reply["result"].AsInt() == 1 ? 0 : reply["errorCode"].AsInt();
  }
  // The path is relative, so the tests have to run from the folder that holds `content`.
  GameServer server{{.contentFolder = "content/template"}};
  Caller caller{server};
  std::string id;
  Value reply;
};

TEST_F(UserRoutes, CountSessions) {
  for (int sessions : {0, 1, 2}) {
    // The data of a login count the sessions before it: 0 after the fixture's login, then 1 and 2.
    // The default of -1 keeps a missing statistic from passing as 0.
    const Value& counted = caller.LastDynamicData()["statistics"]["NUM_SESSIONS"];
    EXPECT_EQ(counted["int_value"].AsInt(-1), sessions);
    caller.LogIn(id);
  }
}

TEST_F(UserRoutes, KeepWhatIsToldOfThePlayer) {
  EXPECT_EQ(ErrorOf("User/ResolveAttribution", {{"appsflyer_id", "A1"}}), 0);
  EXPECT_EQ(reply["player"]["campaign"].AsText(), "organic");
  EXPECT_EQ(caller.LogIn(id)["appsflyer_id"].AsText(), "A1");
  EXPECT_EQ(ErrorOf("User/ChangeAvatar", {{"avatar", "🐙"}}), 0);
  EXPECT_EQ(ErrorOf("User/ChangeAvatar", {{"avatar", std::string(5000, 'x')}}),
            ErrorCodes::BadParameters);
  EXPECT_EQ(ErrorOf("User/UpdateNick", {{"nick", std::string(5000, 'x')}}),
            ErrorCodes::UsedOrInvalidNick);
  for (const char* text : {"hello", "anybody?"}) {
    EXPECT_EQ(ErrorOf("ChatService/AddMessage", {{"channel", "all"}, {"message", text}}), 0);
  }
  // Called for the reply it stores; the history lists the oldest message first.
  ErrorOf("ChatService/GetHistory", {{"channel", "all"}});
  EXPECT_EQ(ToJson(reply["chat_history"]), R"(["hello","anybody?"])");
}

TEST_F(UserRoutes, ASquireBecomesAKnightForHisIron) {
  EXPECT_EQ(ErrorOf("CharacterService/EvolveCharacter", {{"id", "KNIGHT"}}),
            ErrorCodes::BadParameters);
  // Copied as a number before the next login brings new data.
  std::int64_t iron = caller.LastDynamicData()["items"]["IRON_1"]["quantity"].AsInt();
  ASSERT_EQ(ErrorOf("CharacterService/EvolveCharacter", {{"id", "SQUIRE"}}), 0);
  caller.LogIn(id);
  const Value& data = caller.LastDynamicData();
  // The character keeps its key "SQUIRE" and changes its template, so look at `templateId` to
  // learn what it has become.
  EXPECT_EQ(data["characters"]["SQUIRE"]["templateId"].AsText(), "KNIGHT");
  EXPECT_EQ(data["items"]["IRON_1"]["quantity"].AsInt(), iron - 5);
}

TEST(IncrementalSales, CostMoreEachTime) {
  TemporaryFolder folder;
  auto write = [&](const char* file, const char* text) {
    WriteFile(folder.GetPath() / file, text);
  };
  write("game/resources.json", R"({"gems": {"id": "gems", "initial": 50, "premium": true},
      "wood": {"id": "wood", "min_warehouse_capacity": 100, "premium_conversion_range": [10],
               "premium_conversion_value": [1]}})");
  // The price grows by 10 with each purchase: 5, then 5 + 10 = 15, which takes the gems from 50 to
  // 45 and 30. The limit of 2 refuses the third purchase, whose reply has no player and so adds
  // "null".
  write("server/start.json", R"({"incrementalSales": {"A": {"id": "A", "type": "RESOURCES",
      "prize": "wood", "amount": 30, "limit": 2, "resource": "gems", "base_price": 5,
      "by_purchase_multiplier": 10, "end_time": 2147483647}}})");
  GameServer server({.contentFolder = folder.GetPath()});
  Caller caller(server);
  caller.LogIn();
  std::string held;
  for (int i = 0; i < 3; ++i) {
    Value reply = caller.Ask("IncrementalSales/Purchase", Object{{"incrementalSaleId", "A"}});
    held += ToJson(reply["player"]["resources"]);
  }
  EXPECT_EQ(held, R"({"gems":45,"wood":30}{"gems":30,"wood":60}null)");
  // The warehouse holds 60 of 100 wood, and the missing 40 cost one gem here. Starting from 30
  // gems also shows that the refused purchase took nothing.
  Value full = caller.Ask("User/FillWarehouse", Object{{"resource", "wood"}});
  EXPECT_EQ(ToJson(full["player"]["resources"]), R"({"gems":29,"wood":100})");
  full = caller.Ask("User/FillWarehouse", Object{{"resource", "wood"}});
  EXPECT_EQ(full["errorCode"].AsInt(), ErrorCodes::UserFillAlreadyMax);
}

}  // namespace
}  // namespace ambervine::server
