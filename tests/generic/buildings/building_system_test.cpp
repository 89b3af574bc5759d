/*
 * Checks buildings from creation to collecting, with a client and a test server that each keep
 * their own account of the town. A call on the building system acts at the client and sends a
 * request; Settle lets the replies come in, and some changes, such as builders and collected
 * goods, show only then. A new login shows whether both sides agree. Analytics are caught in a
 * ledger as lines of text, and the last test makes the server refuse one request after another.
 */
#include "generic/buildings/building_system.h"

#include <atomic>

#include <gtest/gtest.h>

#include "core/analytics/analytics_provider.h"
#include "engine/base/wall_clock.h"
#include "generic/resident.h"
#include "kernel/data/record_table_fields.h"
#include "kernel/server/error_codes.h"
#include "kernel/time/server_time_controller.h"

namespace ambervine::generic {
namespace {

using kernel::ErrorCodes;

constexpr int kOk = ErrorCodes::BuildingsNone;

/// What analytics hear of errors and resources, a line each.
struct Ledger final : core::IAnalyticsProvider {
  void Initialize() override {}
  void SetUserId(const std::string&) override {}
  void SetCurrencyCode(const std::string&) override {}
  void Resume() override {}
  // Events of other kinds are accepted and leave no line. A resource line reads sign, amount,
  // resource, then type and item, as in "-2 gems Build/Sawmill".
  bool SendEvent(const core::IEvent& event) override {
    if (auto* error = dynamic_cast<const core::ErrorEvent*>(&event)) {
      lines += error->Name + ": " + error->Message + "\n";
    } else if (auto* moved = dynamic_cast<const core::ResourceEvent*>(&event)) {
      bool isAdded = moved->OperationType == core::ResourceEvent::EType::Addition;
      lines += (isAdded ? "+" : "-") + std::to_string(static_cast<int>(moved->ResourceAmount)) +
               " " + moved->ResourceType + " " + moved->ItemType + "/" + moved->ItemId + "\n";
    }
    return true;
  }
  /// What it has heard since the last time.
  std::string Take() { return std::exchange(lines, {}); }
  std::string lines;
};

// Registers the ledger before the building services. It holds a reference only, so the ledger must
// live longer than the mayor who is built with it.
struct TownInstaller {
  Ledger& ledger;
  void InstallBindings(Container& container) const {
    container.Instance<core::IAnalyticsProvider>(ledger);
    container.Install<DIBuildingInstaller>();
  }
};

/// A mayor with his main building. The server's clock follows his.
class TownBuildings : public testing::Test {
 protected:
  TownBuildings() {
    // Sets the server's clock before the first request. At the end the ledger is emptied, so that
    // tests do not see what creating the main building caused.
    Wait(0);
    buildings.Init();
    buildings.Create("MAIN_BUILDING", "MAIN_BUILDING", true);
    Settle();
    ledger.Take();
  }
  // Shifts the client's wall clock and then copies its idea of the server's time to the server.
  // Without the copy the two would disagree on what is finished. Zero seconds just brings the
  // server up to date.
  void Wait(int seconds) {
    mayor.client.Get<WallClock>().Shift(std::chrono::seconds(seconds));
    now = mayor.client.Get<kernel::ServerTimeController>().GetServerTimestamp();
  }
  /// Until the server has answered everything.
  void Settle() {
    mayor.client.engine.RunFor(0.2);
    Wait(0);
  }
  int Has(const std::string& resource) { return mayor.Amount(resource); }
  int Experience() { return mayor.Data().GetMainCharacter()->xp.Value(); }
  // A snapshot of buildings, characters and resources as text, so that one comparison finds any
  // difference in them.
  std::string Everything() {
    return ToJson(mayor.Data().buildings) + "\n" + ToJson(mayor.Data().characters) + "\n" +
           ToJson(mayor.User().resources);
  }
  /// What the server has is what the player sees.
  void ExpectKept() {
    std::string before = Everything();
    std::size_t count = buildings.buildings().size();
    ASSERT_TRUE(mayor.client.LogIn());
    mayor.FillWarehouses();
    buildings.Init();
    EXPECT_EQ(Everything(), before);
    EXPECT_EQ(buildings.buildings().size(), count);
  }

  // The order of the members counts: the server reads the time from here, the mayor needs the
  // server and the ledger, and the building system comes out of the mayor's container.
  std::atomic<int> now = 1'800'000'000;
  server::TestServer server{{.contentFolder = "content/template",
                             .signingKey = "key",
                             .now = [this] { return now.load(); }}};
  Ledger ledger;
  Resident mayor{server, TownInstaller{ledger}};
  BuildingSystem& buildings = mayor.town.Get<BuildingSystem>();
};

// The mayor starts with 500 gold, 200 wood and 100 gems, and the sums below follow from that.
TEST_F(TownBuildings, AreThereAfterANewLogin) {
  EXPECT_EQ(buildings.GetNewBuildingId("MAIN_BUILDING"), "MAIN_BUILDING");
  EXPECT_TRUE(buildings.GetNewBuildingId("MARKET").starts_with("ID"));
  EXPECT_EQ(server.CountOf("BuildingService/CreateMainBuilding"), 1);

  EXPECT_EQ(buildings.Create("mill", "SAWMILL", true), kOk);
  // The price is taken at once, without waiting for the reply: 500 less 100 for the sawmill. The
  // market costs no gold.
  EXPECT_EQ(Has("gold"), 400);
  EXPECT_EQ(buildings.Create("market", "MARKET", true), kOk);
  EXPECT_EQ(Has("builder"), 2) << "they leave when the server says so";
  Settle();
  EXPECT_EQ(Has("builder"), 0);
  EXPECT_EQ(buildings.Create("store", "STORE", true), ErrorCodes::BuildingsWorkerNotAvailable);
  // Ten seconds are still to go, so finishing is refused at the client.
  EXPECT_EQ(buildings.FinishBuild("mill", true), ErrorCodes::BuildingsInvalidOperation);

  EXPECT_NEAR(buildings.CalculateBuildRemainingTime("mill", 0), 10, 1);
  // One second more than the ten, since the remaining time is only known to within a second.
  Wait(11);
  buildings.UpdateTime();
  EXPECT_TRUE(buildings.CheckBuildCompletion("mill"));
  EXPECT_EQ(buildings.FinishBuild("mill", true), kOk);
  EXPECT_EQ(buildings.FinishBuild("market", true), kOk);
  EXPECT_EQ(Experience(), 20);
  Settle();
  EXPECT_EQ(Has("builder"), 2);

  Wait(30);
  // In 30 seconds the market makes 2 gold a second and the mill 1 wood a second, hence 60 and 30.
  EXPECT_EQ(buildings.CollectResources("market"), 60);
  EXPECT_EQ(buildings.ProduceAndCollectResources("mill"), 30);
  EXPECT_EQ(Has("gold"), 400) << "what is collected arrives with the reply";
  Settle();
  EXPECT_EQ(Has("gold"), 460);
  EXPECT_EQ(Has("wood"), 230);

  EXPECT_EQ(buildings.BoostProduction("mill"), kOk);
  EXPECT_TRUE(buildings.UpdateBoostState("mill"));
  EXPECT_EQ(buildings.Build("MAIN_BUILDING", 0, true), kOk);
  EXPECT_EQ(buildings.FinishBuildInstantly("MAIN_BUILDING", true), kOk);
  EXPECT_EQ(Experience(), 70);
  Settle();
  // 460 less the 400 that the next level of the main building costs.
  EXPECT_EQ(Has("gold"), 60);
  EXPECT_EQ(Has("gems"), 94) << "5 for the boost, 1 for 20 seconds";
  ExpectKept();
}

TEST_F(TownBuildings, ACancelledConstructionGivesItsPriceBack) {
  EXPECT_EQ(buildings.Create("store", "STORE", true), kOk);
  // Lowers the limit after the wood has been paid. The refund of 50 would lead from 150 to 200,
  // but the client stops at 180.
  mayor.town.Get<kernel::GameStaticModel>().resources.Get("wood")->min_warehouse_capacity = 180;
  EXPECT_EQ(Has("wood"), 150);
  // The reply to the creation comes later.
  EXPECT_EQ(buildings.CancelBuild("store"), kOk);
  EXPECT_EQ(Has("gold"), 500);
  EXPECT_EQ(Has("wood"), 180) << "no more than fits";
  Settle();
  EXPECT_EQ(buildings.buildings().size(), 1u);
  EXPECT_FALSE(mayor.town.Get<kernel::IWarehouse<Building>>().Find("store"));
  EXPECT_EQ(buildings.CancelBuild("store"), ErrorCodes::BuildingsInvalidInstanceId);

  EXPECT_EQ(buildings.Build("MAIN_BUILDING", 0, true), kOk);
  EXPECT_EQ(buildings.CancelBuild("MAIN_BUILDING"), kOk);
  Settle();
  // The limit was lowered in the client's model only. The server counts the full refund, and after
  // its replies its 200 stands.
  EXPECT_EQ(Has("wood"), 200);
  ExpectKept();
}

// Buildings and boosts go by the display name, such as Sawmill, while collecting and cancelling go
// by the type, such as SAWMILL.
TEST_F(TownBuildings, AnalyticsHearWhatWasPaid) {
  EXPECT_EQ(buildings.CreateInstantly("mill", "SAWMILL", true), kOk);
  Settle();
  EXPECT_EQ(ledger.Take(), "-2 gems Build/Sawmill\n");
  buildings.BoostProduction("mill");
  Settle();
  EXPECT_EQ(ledger.Take(), "-5 gems Boost/BOOST-Sawmill\n");
  Wait(10);
  // The mill is boosted and the time is not exact, so the returned amount is used in the expected
  // line instead of a fixed number.
  int amount = buildings.CollectResources("mill");
  Settle();
  EXPECT_EQ(ledger.Take(), "+" + std::to_string(amount) + " wood Collect/SAWMILL\n");
  // An unknown building yields 0, and the step after it has false as its last argument. Neither
  // leaves a line in the ledger.
  EXPECT_EQ(buildings.CollectResources("nowhere"), 0);
  buildings.BuildInstantly("MAIN_BUILDING", 0, false);
  Settle();
  EXPECT_EQ(ledger.Take(), "");
}

TEST_F(TownBuildings, AnalyticsHearOfWhatTakesTime) {
  buildings.Create("first", "STORE", true);
  Settle();
  ledger.Take();
  buildings.CancelBuild("first");
  Settle();
  EXPECT_EQ(ledger.Take(), "+50 gold Cancel/STORE\n+50 wood Cancel/STORE\n");
  buildings.Create("store", "STORE", true);
  Settle();
  EXPECT_EQ(ledger.Take(), "-50 gold Build/Wood store\n-50 wood Build/Wood store\n");
  buildings.FinishBuildInstantly("store", true);
  Settle();
  EXPECT_EQ(ledger.Take(), "-1 gems Build/Wood store\n");
  // The wood is just enough: 200 less 50 for the store leaves the 150 needed here. It depends on
  // the full refund for the first store.
  buildings.Build("MAIN_BUILDING", 0, true);
  Settle();
  EXPECT_EQ(ledger.Take(), "-400 gold Build/Town hall\n-150 wood Build/Town hall\n");
  buildings.CancelBuild("MAIN_BUILDING");
  Settle();
  EXPECT_EQ(ledger.Take(), "+400 gold Cancel/MAIN_BUILDING\n+150 wood Cancel/MAIN_BUILDING\n");
}

// What a call changed at the client stays when the server says no; the ledger gets an error line
// and no line about resources.
TEST_F(TownBuildings, ARefusalOfTheServerTakesNothingBack) {
  // Plenty of gems, and of gold further down, so that the steps are not stopped at the client for
  // lack of money and do reach the server.
  mayor.User().resources["gems"].Set(1000);
  buildings.CreateInstantly("mill", "SAWMILL", false);
  buildings.CreateInstantly("market", "MARKET", false);
  buildings.BuildInstantly("MAIN_BUILDING", 0, false);
  Settle();
  ledger.Take();
  mayor.User().resources["gold"].Set(5000);
  // The steps build on each other and must keep their order. The store that the server refused
  // still exists at the client, so it can be cancelled, and only then can its id be used again. In
  // the same way the mill's upgrade is finished by the step after it.
  struct {
    const char* route;
    std::function<void()> act;
    const char* event;
  } steps[] = {
      {"Create", [&] { buildings.Create("store", "STORE", true); },
       "BUILDING_CREATE_FAILED: Failed to create building of type STORE"},
      {"CancelLevelUp", [&] { buildings.CancelBuild("store"); },
       "BUILDING_CANCEL_FAILED: Failed to cancel construction of building store(STORE)"},
      {"CreateInstantly", [&] { buildings.CreateInstantly("store", "STORE", true); },
       "BUILDING_CREATE_INSTANTLY_FAILED: Failed to create building of type STORE using premium"},
      {"LevelUp", [&] { buildings.Build("mill", 0, true); },
       "BUILDING_CREATE_FAILED: Failed to upgrade building mill(SAWMILL) to level 0"},
      {"FinishLevelUp",
       [&] {
         // Long enough for the upgrade to be over; otherwise the client would refuse to finish it
         // and no request would go out.
         Wait(41);
         buildings.FinishBuild("mill", true);
       },
       "BUILDING_FINISH_FAILED: Failed to finish construction of building mill(SAWMILL)"},
      {"LevelUpInstantly", [&] { buildings.BuildInstantly("market", 0, true); },
       "BUILDING_BUILD_INSTANTLY_FAILED: Failed to upgrade building market(MARKET) to level 0 "
       "using premium"},
      {"Boost", [&] { buildings.BoostProduction("mill"); },
       "BUILDING_BOOST_FAILED: Failed to boost production of building mill(SAWMILL)"},
      {"Collect", [&] { buildings.CollectResources("mill"); },
       "BUILDING_COLLECT_FAILED: Failed to collect resources from building mill(SAWMILL)"},
  };
  for (const auto& [route, act, event] : steps) {
    server.SetFault("BuildingService/" + std::string(route), server::Fault::Refusal);
    act();
    // Taken after the step but before the reply, so it includes what the step changed. If the
    // refusal rolled anything back, the comparison below would fail.
    std::string before = Everything();
    Settle();
    EXPECT_EQ(ledger.Take(), std::string(event) + " with error code 3\n");
    EXPECT_EQ(Everything(), before) << route;
  }
}

}  // namespace
}  // namespace ambervine::generic
