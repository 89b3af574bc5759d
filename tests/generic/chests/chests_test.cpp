/*
 * Drives chest opening from a client against a test server that runs on the template's data, and
 * in the last test sends requests to the server's routes directly. An Opener turns each call with
 * two call-backs into one int, 0 for success or else the error code, and keeps the prizes and what
 * it saw of the chest on the way. The Chests fixture moves the server's clock and the client's
 * clock together, so that waiting costs no real time. Each step depends on the state that the step
 * before it left: a chest is started, waited for or paid for, and then gone.
 */
#include <gtest/gtest.h>

#include "engine/base/wall_clock.h"
#include "engine/records/json.h"
#include "generic/chests/chest_system.h"
#include "generic/resident.h"
#include "kernel/data/data_warehouse.h"
#include "kernel/server/error_codes.h"
#include "server/caller.h"

namespace ambervine::generic {
namespace {

using kernel::ErrorCodes;
using namespace std::chrono_literals;
constexpr const char* kChest = "CHEST_1";

struct Opener : Resident {
  // The members below are set before this body runs. The handler notes whether the player's data
  // still hold the chest at the moment the event is published, which the success call-back comes
  // too late to tell.
  explicit Opener(const server::TestServer& server) : Resident(server, DIChestInstaller()) {
    subscription = client.Get<kernel::IMessageBus>().Subscribe<kernel::EventGachaCallSuccessful>(
        [this](const auto&) { wasThereWhenTold = Data().playerChests.contains(kChest); });
  }
  using Operation = void (ChestSystem::*)(const std::string&, const std::string&,
                                          const ChestSystem::OnChestSuccess&,
                                          const ChestSystem::OnChestError&);
  // Takes a pointer to a member, so one helper serves FinishOpen, OpenInstantly and
  // FinishOpenInstantly, which share a signature. Both string arguments get the same id.
  int Open(Operation operation) {
    return Ask([&](auto yes, auto no) { (chests.*operation)(kChest, kChest, Take(yes), no); });
  }
  int OpenFree(const std::string& id) {
    return Ask([&](auto yes, auto no) { chests.FinishOpenFree(id, Take(yes), no); });
  }
  int Start() {
    return Ask([&](auto yes, auto no) { chests.StartOpen(kChest, yes, no); });
  }
  // Wraps the success call-back: prizes and the chest's presence are recorded before yes() ends
  // the wait in Ask, so a test can read them as soon as the call returns. A failed call leaves the
  // prizes of the last success in place.
  ChestSystem::OnChestSuccess Take(std::function<void()> yes) {
    return [this, yes](const auto& won) {
      prizes = won;
      wasThereAfterwards = HasChest();
      yes();
    };
  }
  // Adds up the prizes of one id, since the same resource can come more than once; 0 when none
  // matches.
  int Won(const std::string& id) const {
    int sum = 0;
    for (const auto& prize : prizes) sum += prize.json == id ? prize.value : 0;
    return sum;
  }
  // The price follows from the time left, so it must be read after Start() when the chest is to be
  // started. The chest has to exist, as the result of Get is dereferenced.
  int Price() {
    const auto& chest = *Data().playerChests.Get(kChest);
    return chests.GetOpenInstantlyPriceQuantity(chests.GetOpenTimeLeft(chest));
  }
  // Looks in the player's data and in the warehouse, so a false answer means that the chest has
  // gone from both.
  bool HasChest() {
    return Data().playerChests.contains(kChest) ||
           town.Get<kernel::IWarehouse<ChestModel>>().Find(kChest);
  }

  ChestSystem& chests = town.Get<ChestSystem>();
  std::vector<kernel::GachaPrizesModel> prizes;
  Subscription subscription;
  bool wasThereWhenTold = false, wasThereAfterwards = false;
};

class Chests : public testing::Test {
 protected:
  // Declared before the server, whose clock reads it on each call.
  int late = 0;  // seconds that have gone by on the server
  server::TestServer server{
      {.contentFolder = "content/template", .signingKey = "key", .now = [this] {
         return static_cast<int>(std::time(nullptr)) + late;
       }}};
  Opener ana{server};
  // Both clocks must move by the same amount; with one left behind, client and server would
  // disagree about whether the chest is ready.
  void Wait(int seconds) {
    late += seconds;
    ana.client.Get<WallClock>().Shift(std::chrono::seconds(seconds));
  }
};

TEST_F(Chests, AChestOpensAfterItsTime) {
  EXPECT_EQ(ana.Open(&ChestSystem::FinishOpen), ErrorCodes::ChestsInvalidState);
  ASSERT_EQ(ana.Start(), 0);
  EXPECT_EQ(ana.Start(), ErrorCodes::ChestsInvalidState);
  EXPECT_EQ(ana.Open(&ChestSystem::OpenInstantly), ErrorCodes::ChestsInvalidState);
  EXPECT_EQ(ana.Open(&ChestSystem::FinishOpen), ErrorCodes::ChestsInvalidTime);
  // Thirty seconds is the whole opening time, so nothing is left to pay for and the instant way is
  // refused.
  Wait(30);
  EXPECT_EQ(ana.Open(&ChestSystem::FinishOpenInstantly), ErrorCodes::ChestsInvalidTime);
  // Read before the opening, because the prizes are added to these amounts.
  int gold = ana.Amount("gold"), gems = ana.Amount("gems");
  ASSERT_EQ(ana.Open(&ChestSystem::FinishOpen), 0);
  EXPECT_FALSE(ana.prizes.empty());
  // The order that listeners rely on: the event comes while the chest is still in the data, the
  // success call-back after it has been removed.
  EXPECT_TRUE(ana.wasThereWhenTold);
  EXPECT_FALSE(ana.wasThereAfterwards);
  EXPECT_EQ(ana.Amount("gold"), gold + ana.Won("gold"));
  EXPECT_EQ(ana.Amount("gems"), gems + ana.Won("gems"));
  EXPECT_EQ(ana.Open(&ChestSystem::FinishOpen), ErrorCodes::ChestsInvalidInstanceId);
  // A new log-in reads the data from the server again, which shows that the chest is gone there
  // too.
  ASSERT_TRUE(ana.client.LogIn());
  EXPECT_FALSE(ana.HasChest());
}

TEST_F(Chests, WhoCannotWaitPaysWhatHeWasTold) {
  // OpenInstantly wants a chest that has not been started, FinishOpenInstantly one that has. Each
  // pass makes a new player, because opening uses the chest up.
  for (auto [operation, isStarted] :
       {std::pair(&ChestSystem::OpenInstantly, false), {&ChestSystem::FinishOpenInstantly, true}}) {
    Opener bo(server);
    if (isStarted) {
      ASSERT_EQ(bo.Start(), 0);
    }
    int price = bo.Price(), gems = bo.Amount("gems");
    EXPECT_GT(price, 0);
    // One gem short of the price. The amount is changed in the client's model and put back before
    // the real purchase.
    bo.User().resources["gems"].Set(price - 1);
    EXPECT_EQ(bo.Open(operation), ErrorCodes::ChestsNotEnoughResources);
    bo.User().resources["gems"].Set(gems);
    ASSERT_EQ(bo.Open(operation), 0);
    // Gems may be among the prizes, so what was won is added to what the price leaves.
    EXPECT_EQ(bo.Amount("gems"), gems - price + bo.Won("gems"));
    EXPECT_FALSE(bo.HasChest());
  }
  EXPECT_EQ(ana.chests.GetOpenInstantlyPriceResource(), "gems");
  // Time that has already run out costs nothing rather than giving a negative price.
  EXPECT_EQ(ana.chests.GetOpenInstantlyPriceQuantity(-5s), 0);
}

TEST_F(Chests, AFreeChestHasARouteOfItsOwn) {
  ASSERT_EQ(ana.OpenFree("FREE_1"), 0);
  EXPECT_GE(ana.Won("gold") + ana.Won("wood"), 20);
  EXPECT_TRUE(ana.Data().freeChests.empty());
  EXPECT_EQ(ana.OpenFree("FREE_1"), ErrorCodes::ChestsInvalidInstanceId);
}

TEST_F(Chests, AChestStaysWhenTheServerFails) {
  // A fault holds for the route it is set on. A refusal and an unreadable reply both end in the
  // same error, and neither may cost the player the chest.
  server.SetFault("ChestsService/OpenInstantly", server::Fault::Refusal);
  EXPECT_EQ(ana.Open(&ChestSystem::OpenInstantly), ErrorCodes::ResultCallError);
  server.SetFault("ChestsService/StartOpen", server::Fault::Garbage);
  EXPECT_EQ(ana.Start(), ErrorCodes::ResultCallError);
  EXPECT_TRUE(ana.HasChest());
}

/// Without the checks of the client.
TEST(ChestRoutes, RefuseAChestThatIsASecondEarly) {
  // A made-up time that stands still until the test moves it, so the limits can be checked to the
  // second. The server's clock captures it by reference.
  int now = 1'000'000;
  server::TestServer server({.contentFolder = "content/template", .now = [&] { return now; }});
  server::Caller caller(server);
  caller.LogIn();
  // Maps a reply to the fixture's convention: result 1 becomes 0, anything else the error code.
  auto ask = [&](const char* route, int time) {
    Value data;
    data.Set("id", kChest);
    data.Set("time", std::to_string(time));
    Value reply = caller.Ask(route, data);
    return reply["result"].AsInt() == 1 ? 0 : static_cast<int>(reply["errorCode"].AsInt());
  };
  // The time sent is an hour old, yet the chest isn't ready 29 seconds later: the opening counts
  // from the server's clock, not from the time in the request.
  EXPECT_EQ(ask("ChestsService/StartOpen", now - 3600), 0);
  EXPECT_EQ(ask("ChestsService/OpenInstantly", now), ErrorCodes::ChestsInvalidState);
  now += 29;
  // The request claims second 30 while the server is at second 29, so a client can't hurry the
  // chest by sending a later time.
  EXPECT_EQ(ask("ChestsService/FinishOpen", now + 1), ErrorCodes::ChestsInvalidTime);
  EXPECT_EQ(ask("FreeChestsService/FinishOpen", now), ErrorCodes::ChestsInvalidInstanceId);
  now += 1;
  // Now the server is at second 30 but the request says 25. Both times must have reached the end.
  EXPECT_EQ(ask("ChestsService/FinishOpen", now - 5), ErrorCodes::ChestsInvalidTime)
      << "as the player saw it";
  EXPECT_EQ(ask("ChestsService/FinishOpen", now), 0);
  EXPECT_EQ(ask("ChestsService/FinishOpen", now), ErrorCodes::ChestsInvalidInstanceId);
}

}  // namespace
}  // namespace ambervine::generic
