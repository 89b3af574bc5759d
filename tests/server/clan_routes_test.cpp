/*
 * Sends clan requests straight to a GameServer, so that the server's own answers are tested and
 * not the client's checks. Each Intruder registers a player of its own and keeps the last reply,
 * which the tests read after an Ask. The requests of a test build on each other: membership,
 * waiting times and gold left by one decide what the next is told.
 */
#include <gtest/gtest.h>

#include "kernel/server/error_codes.h"
#include "server/caller.h"

namespace ambervine::server {
namespace {

using kernel::ErrorCodes;

/// A player who asks without the checks of the game's client.
struct Intruder {
  explicit Intruder(const GameServer& server) : caller(server) {
    id = caller.LogIn()["id_user"].AsText();
  }
  /// The error code, or 0.
  std::int64_t Ask(const std::string& route, const char* data) {
    // The data must be valid JSON, since it is parsed here; Caller::Ask then adds the version and
    // the session.
    reply = caller.Ask("Clan/" + route, FromJson<Value>(data));
    return reply["result"].AsInt() == 1 ? 0 : reply["errorCode"].AsInt();
  }
  Caller caller;
  std::string id;
  Value reply;
};

TEST(ClanRoutes, RefuseWhoAsksPastTheClientsChecks) {
  GameServer server({.contentFolder = "content/template"});
  Intruder ana(server), bo(server), cid(server);
  const char* cooks = R"({"clanId": "A", "name": "Cooks", "visuals": {"flag": "red", "pot": {}}})";
  EXPECT_EQ(ana.Ask("CreateClan", R"({"clanId": "none", "name": "Cooks"})"),
            ErrorCodes::BadParameters);
  EXPECT_EQ(ana.Ask("CreateClan", R"({"clanId": "A", "name": " "})"),
            ErrorCodes::ClanCreateInvalidName);
  EXPECT_EQ(ana.Ask("CreateClan", cooks), 0);
  // Two visuals were sent, a text and an object, and only one of them is kept.
  EXPECT_EQ(ana.reply["dynamicData"]["clans"]["A"]["visuals"].Members().size(), 1u)
      << "others must be able to read them";
  EXPECT_EQ(ana.reply["player"]["clanId"].AsText(), "A");
  EXPECT_EQ(bo.Ask("CreateClan", R"({"clanId": "A", "name": "Thieves"})"),
            ErrorCodes::BadParameters);
  EXPECT_EQ(bo.Ask("JoinClan", R"({"clanId": "A"})"), 0);

  // The id goes into the JSON unescaped, so it must hold no quotes or backslashes.
  std::string ofBo = R"({"clanId": "A", "memberId": ")" + bo.id + "\"}";
  std::string ofAna = R"({"clanId": "A", "memberId": ")" + ana.id + "\"}";
  EXPECT_EQ(cid.Ask("KickPlayer", ofBo.c_str()), ErrorCodes::ClanNotInClan);
  EXPECT_EQ(bo.Ask("KickPlayer", ofAna.c_str()), ErrorCodes::ClanNotEnoughtPermissions);
  EXPECT_EQ(bo.Ask("UpdateClanVisuals", R"({"description": "Mine"})"),
            ErrorCodes::ClanNotEnoughtPermissions);
  EXPECT_EQ(cid.Ask("LeaveClan", R"({"clanId": "A"})"), ErrorCodes::ClanNotInClan);
  EXPECT_EQ(ana.Ask("KickPlayer", ofBo.c_str()), 0);
  EXPECT_EQ(bo.Ask("JoinClan", R"({"clanId": "A"})"),
            ErrorCodes::ClanUserMustWaitAfterJoinOrBeExpelled);

  // Bo was expelled above, so Ana is the last member and the clan ends with her leaving; that is
  // why Cid is then told that it doesn't exist.
  EXPECT_EQ(ana.Ask("LeaveClan", R"({"clanId": "A"})"), 0);
  EXPECT_EQ(ana.reply["player"]["clanId"].AsText(), "none");
  EXPECT_EQ(cid.Ask("JoinClan", R"({"clanId": "A"})"), ErrorCodes::ClanDoesNotExists);
}

TEST(ClanRoutes, AClanIsPaidForAndHasAnEnd) {
  TemporaryFolder folder;
  auto write = [&](const char* file, const char* text) {
    WriteFile(folder.GetPath() / file, text);
  };
  write("game/resources.json", R"({"gold": {"id": "gold", "initial": 30}})");
  write("server/start.json", R"({"characters": {"MAIN_PLAYER": {"level": 1}}})");
  // Creating a clan takes 20 of the 30 gold and leaves 10, too little for the second clan below.
  // With one member allowed, the founder alone fills the clan.
  write("game/config.json", R"({"config": {"clan_creation_resource": "gold", "clan_max_members": 1,
      "clan_creation_resource_amount": 20, "clan_creation_min_level": 1}})");
  GameServer server({.contentFolder = folder.GetPath()});
  Intruder ana(server), bo(server);
  EXPECT_EQ(ana.Ask("CreateClan", R"({"clanId": "A", "name": "Cooks"})"), 0);
  EXPECT_EQ(ana.reply["player"]["resources"]["gold"].AsInt(), 10);
  EXPECT_EQ(bo.Ask("JoinClan", R"({"clanId": "A"})"), ErrorCodes::ClanJoinMemberLimitReached);
  // The search itself succeeds; a full clan is just not suggested.
  EXPECT_EQ(bo.Ask("FindSuggestions", "{}"), 0);
  EXPECT_TRUE(bo.reply["clanIds"].Items().empty());
  EXPECT_EQ(ana.Ask("LeaveClan", R"({"clanId": "A"})"), 0);
  EXPECT_EQ(ana.Ask("CreateClan", R"({"clanId": "B", "name": "Cooks"})"),
            ErrorCodes::ClanCreateNotEnoughResources);
}

}  // namespace
}  // namespace ambervine::server
