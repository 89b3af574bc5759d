/*
 * Plays two clients of one test server against each other to check founding, joining, leaving,
 * expelling, searching and caching of clans. A Villager owns a logged-in client and a town
 * container with the ClanSystem, and its Ask turns a call-back into a string that tests can
 * compare. Each client works from its own copy of a clan, so a change made by one player reaches
 * the other after the copy has grown old and is looked up again. Shifting the client's WallClock
 * by 60 seconds brings that about.
 */
#include "generic/clans/clan_system.h"

#include <gtest/gtest.h>

#include "engine/base/wall_clock.h"
#include "generic/model/task_init_warehouses.h"
#include "server/client.h"

namespace ambervine::generic {
namespace {

using namespace std::chrono_literals;

constexpr int kHour = 3600;

/// A player of the template's data, logged in to a server that has them.
class Villager {
 public:
  // The town is already filled by ClansOf when this body runs, as members are initialised first.
  // It is started after the log-in, so the clan system starts with the player's data in place.
  explicit Villager(const server::TestServer& server) : client(server, folder.GetPath()) {
    Container& services = client.engine.Services();
    services.Install<DIWarehousesInstaller>();
    services.Single<ClansDynamicModel, ClansDynamicModel, kernel::GameDynamicModel>().Instead();
    EXPECT_TRUE(client.LogIn());
    client.engine.scenes.Main().Create("start").Add<TaskInitWarehouses>().DoStart();
    _town.Start();
    id = client.Get<kernel::UserModel>().id_user;
    // Drops what the log-in reported, so tests see the lines of their own operations.
    client.analytics.lines.clear();
  }
  /// The name, or else the code, of the error that an operation ends with; the clan that it brings
  /// is `clan` then.
  std::string Ask(const std::function<void(ClanSystem::OnClan)>& operation) {
    // Both are cleared first; an answer left from an earlier call would end the wait at once.
    clan = nullptr;
    ended.clear();
    operation([this](ClanSystem::ClanPtr found, EClanOperationError error) {
      clan = std::move(found);
      // A code that the enum has no name for gives an empty name and is shown as its number, such
      // as "4".
      std::string name(NameOf(error));
      // Appended rather than assigned, so a second call-back shows: an error told twice would read
      // "44".
      ended += name.empty() ? std::to_string(static_cast<int>(error)) : name;
    });
    // Without an answer the wait gives up, and the empty string that is returned matches no
    // expected result.
    client.engine.RunUntil([&] { return !ended.empty(); }, 10);
    return ended;
  }
  std::string Create(const std::string& name) {
    return Ask([&](auto tell) { clans.Create(name, "We cook", {{"flag", "red"}}, tell); });
  }
  std::string Look(const std::string& clanId) {
    return Ask([&](auto tell) { clans.GetClan(clanId, tell); });
  }
  std::string Join(const std::string& clanId) {
    return Ask([&](auto tell) { clans.Join(clanId, tell); });
  }
  std::string Leave(const std::string& clanId) {
    // Leaving and kicking report an error but no clan, so the adapter passes a null one and `clan`
    // is null afterwards.
    return Ask([&](auto tell) {
      clans.Leave(clanId, [tell](EClanOperationError error) { tell(nullptr, error); });
    });
  }
  std::string Kick(const std::string& clanId, const std::string& userId) {
    return Ask([&](auto tell) {
      EXPECT_FALSE(clans.KickPlayer(clanId, userId,
                                    [tell](EClanOperationError error) { tell(nullptr, error); }));
    });
  }
  /// The ids that a search for a name brings.
  std::string Find(const std::string& name) {
    std::string ids;
    // The outcome is dropped, so a search that fails and one that finds nothing both give "". Ids
    // are joined without a separator, which makes a single hit equal to its id.
    Ask([&](auto tell) {
      clans.Find(name, [&, tell](auto found, EClanOperationError error) {
        for (const auto& one : found) ids += one->GetId();
        tell(nullptr, error);
      });
    });
    return ids;
  }
  int Gold() { return client.Get<kernel::UserModel>().resources["gold"].Value(); }

  // The client is built with this folder's path, so the folder comes before it and outlives it.
  TemporaryFolder folder;
  server::Client client;
  std::string id;
  ClanSystem::ClanPtr clan;
  std::string ended;

 private:
  // Installs before it gets, so that the reference below can be initialised in the member list.
  static ClanSystem& ClansOf(Container& town) {
    town.Install<DiClanSystemInstaller>();
    return town.Get<ClanSystem>();
  }
  Container _town{&client.engine.Services()};

 public:
  // Stands after _town on purpose: members are initialised in the order of their declaration, and
  // this one needs the town.
  ClanSystem& clans = ClansOf(_town);
};

class ClansOfTheTown : public testing::Test {
 protected:
  server::TestServer server{{.contentFolder = "content/template", .signingKey = "key"}};
  // Two players on one server, so each sees what the other has done there.
  Villager ana{server}, bo{server};
};

TEST_F(ClansOfTheTown, ALeaderExpelsAMember) {
  int gold = ana.Gold();
  EXPECT_TRUE(ana.clans.CanCreate());
  ASSERT_EQ(ana.Create("Cooks"), "None");
  ASSERT_TRUE(ana.clan);
  std::string cooks = ana.clan->GetId();
  // Founding a clan costs 200 gold.
  EXPECT_EQ(ana.Gold(), gold - 200);
  EXPECT_TRUE(ana.clans.IsLeader());
  EXPECT_TRUE(ana.client.analytics.Has("design CLAN_CREATION/Clan/Operations name=Cooks"));
  EXPECT_TRUE(ana.client.analytics.Has("resource gold 200"));
  EXPECT_EQ(ana.Create("Bakers"), "AlreadyInClan");
  EXPECT_TRUE(ana.client.analytics.Has(
      "error CLAN_CREATION_FAILED: Failed to create clan with error AlreadyInClan"));

  // Differs from "Cooks" in case alone and is still taken.
  EXPECT_EQ(bo.Create("cooks"), "NameAlreadyInUse");
  // A search matches part of a name and ignores case.
  EXPECT_EQ(bo.Find("COOK"), cooks);
  EXPECT_EQ(bo.Find("bake"), "");
  std::size_t suggested = 0;
  bo.Ask([&](auto tell) {
    bo.clans.FindSuggestions([&, tell](auto found, EClanOperationError error) {
      suggested = found.size();
      tell(nullptr, error);
    });
  });
  EXPECT_EQ(suggested, 1u);
  // The same call fails for two reasons in turn: first he isn't in the clan, later he is a member
  // without the leader's rights.
  EXPECT_EQ(bo.Kick(cooks, ana.id), "NotInClan");
  ASSERT_EQ(bo.Join(cooks), "None");
  EXPECT_EQ(*bo.clan->GetVisualValue("flag"), "red");
  EXPECT_EQ(bo.clan->Leader()->Id, ana.id);
  EXPECT_TRUE(bo.clans.IsMember());
  EXPECT_EQ(bo.Kick(cooks, ana.id), "NotEnoughPermissions");

  EXPECT_EQ(ana.Kick(cooks, bo.id), "None");
  EXPECT_FALSE(ana.clans.IsMember(bo.id, cooks));
  // His client still holds the clan as it was when he joined, so it answers from that.
  EXPECT_EQ(bo.Join(cooks), "AlreadyInClan") << "he hasn't heard of it";
  // After a minute the held clan counts as old, the next look asks the server, and the client
  // learns that he is out. Only then does the delay after an exit show.
  bo.client.engine.Services().Get<WallClock>().Shift(60s);
  EXPECT_EQ(bo.Look(cooks), "None");
  EXPECT_FALSE(bo.clans.IsMember());
  EXPECT_EQ(bo.Join(cooks), "ExitDelayNotExpired");
}

TEST_F(ClansOfTheTown, TheLastOneWhoLeavesEndsTheClan) {
  ASSERT_EQ(ana.Create("Cooks"), "None");
  std::string cooks = ana.clan->GetId();
  ASSERT_EQ(bo.Join(cooks), "None");
  EXPECT_EQ(ana.Leave(cooks), "None");
  EXPECT_FALSE(ana.clans.IsMember());
  EXPECT_EQ(ana.Join(cooks), "ExitDelayNotExpired");
  EXPECT_EQ(ana.Leave(cooks), "NotInClan");
  // Makes the held clan old, so that the look brings the new leader.
  bo.client.engine.Services().Get<WallClock>().Shift(60s);
  EXPECT_EQ(bo.Look(cooks), "None");
  ASSERT_TRUE(bo.clans.IsLeader()) << "he follows her";
  EXPECT_EQ(bo.Ask([&](auto tell) { bo.clans.UpdateDescription("I cook", tell); }), "None");
  // Visuals are merged by key: "pot" is added and "flag" from the founding stays.
  EXPECT_EQ(bo.Ask([&](auto tell) { bo.clans.UpdateVisuals({{"pot", "big"}}, tell); }), "None");
  EXPECT_EQ(bo.clan->Description(), "I cook");
  EXPECT_EQ(*bo.clan->GetVisualValue("pot"), "big");
  EXPECT_EQ(*bo.clan->GetVisualValue("flag"), "red");
  EXPECT_EQ(bo.Leave(cooks), "None");
  // With the last member gone there is no clan left for a search to bring.
  EXPECT_EQ(ana.Find(""), "");
}

TEST_F(ClansOfTheTown, WhoComesBackIsStillAMember) {
  ASSERT_EQ(ana.Create("Cooks"), "None");
  // Empties what the client knows of clans, so that the leadership found below comes from the new
  // log-in and the start of a new town.
  ana.client.Get<ClansDynamicModel>().clanRecords.clear();
  ASSERT_TRUE(ana.client.LogIn());
  // A second town on the same services, with a clan system of its own that remembers nothing.
  Container town(&ana.client.engine.Services());
  town.Install<DiClanSystemInstaller>();
  town.Start();
  EXPECT_TRUE(town.Get<ClanSystem>().IsLeader());
}

TEST_F(ClansOfTheTown, WhatIsCompleteAndFreshIsNotAskedForAgain) {
  ASSERT_EQ(ana.Create("Cooks"), "None");
  std::string cooks = ana.clan->GetId();
  // Tells whether a look caused a request, by comparing the server's count for the route before
  // and after it.
  auto asks = [&](Villager& villager) {
    int before = server.CountOf("Clan/GetClanInfo");
    EXPECT_EQ(villager.Look(cooks), "None");
    return server.CountOf("Clan/GetClanInfo") > before;
  };
  // The founder got the complete clan in the reply to the creation, so her first look needs no
  // request. His does, and his second is answered from what the first brought.
  EXPECT_FALSE(asks(ana));
  EXPECT_TRUE(asks(bo));
  EXPECT_FALSE(asks(bo));
  bo.client.engine.Services().Get<WallClock>().Shift(60s);
  EXPECT_TRUE(asks(bo));
  // The clan is fresh here, but the search result holds less than a full record, so the next look
  // must ask again in spite of its age.
  EXPECT_EQ(bo.Find("Cooks"), cooks);
  EXPECT_TRUE(asks(bo)) << "a search brings less";
  EXPECT_EQ(bo.Look("CLAN_0"), "NoClanFound");
}

TEST_F(ClansOfTheTown, WhoLeftWaitsBeforeHeJoinsAgain) {
  auto& user = ana.client.Get<kernel::UserModel>();
  int now = ana.client.Get<kernel::ServerTimeController>().GetServerTimestamp();
  // The wait is 24 hours from the later of the two dates. Left 30 hours ago and expelled 1 hour
  // ago leaves 23 hours; left 30 and expelled 25 hours ago gives minus 1, and joining is allowed.
  for (auto [leave, expel, expected] : {std::tuple(now - kHour, 0, 23 * kHour),
                                        {now - kHour, now - kHour, 23 * kHour},
                                        {now - 30 * kHour, now - kHour, 23 * kHour},
                                        {now - 30 * kHour, now - 25 * kHour, -kHour}}) {
    user.clanLeaveDate = leave;
    user.clanExpelDate = expel;
    // The server's time may move on a little after `now` was read, hence the tolerance.
    EXPECT_NEAR(ana.clans.CalculateRemainigTimeToJoin(), expected, 5);
    EXPECT_EQ(ana.clans.CanJoin(), expected < 0);
  }
  // Zero stands for a player who has not left or been expelled, and he may join at once.
  user.clanLeaveDate = user.clanExpelDate = 0;
  EXPECT_TRUE(ana.clans.CanJoin());
}

TEST_F(ClansOfTheTown, EveryFailureCallsBackOnce) {
  using server::Fault;
  // The refusal has a name in the enum. The other faults arrive as bare numbers, which Ask prints
  // as digits.
  for (auto [fault, expected] : {std::pair(Fault::Refusal, "ServerException"),
                                 {Fault::Garbage, "4"},
                                 {Fault::HtmlPage, "7"},
                                 {Fault::DropConnection, "4"}}) {
    server.SetFault("Clan/CreateClan", fault);
    EXPECT_EQ(ana.Create("Cooks"), expected);
    // Keeps the engine running so that a late second call-back would be appended to `ended` and
    // change it.
    ana.client.engine.RunFor(5);
    EXPECT_EQ(ana.ended, expected);
    EXPECT_FALSE(ana.clan);
  }
  EXPECT_EQ(ClanSystem::FromErrorToString(static_cast<EClanOperationError>(4)), "UNKNOWN_ERROR");
}

}  // namespace
}  // namespace ambervine::generic
