/*
 * Follows gems and packs through the purchase service. The fake screens and the callbacks from
 * Tell() write into one string, so a test reads off both what happened and in which order; where
 * more steps follow, std::exchange empties it between them. The player starts with 20 gems, and
 * one pack is on sale for 3. A purchase that reaches the server stays open until the test refuses
 * or answers the call.
 */
#include "economy/currencies/gems_controller.h"
#include "economy/economy_world.h"
#include "kernel/user/user_model.h"
#include "liveops/purchases/purchase_service.h"
#include "liveops/purchases/time_to_gems_service.h"

namespace ambervine::liveops {
namespace {

struct Screens final : IPurchaseScreens {
  // Calls back at once, so a purchase gets as far as its server call before the method returns.
  void ShowWaiting(Action onShown) override {
    heard += "wait ";
    onShown();
  }
  void HideWaiting(Action onHidden) override {
    heard += "ready ";
    onHidden();
  }
  void ShowNotEnoughGems() override { heard += "poor "; }
  void ShowConnectionError(int errorCode) override {
    heard += "error" + std::to_string(errorCode) + " ";
  }
  void OpenChest(const Prizes&, const std::string& id) override { heard += "chest:" + id + " "; }
  std::string heard;
};

class Purchases : public economy::EconomyWorld {
 protected:
  Purchases() : purchases(Get<IPurchaseService>()) {
    engine.Services().Instance<IPurchaseScreens>(screens);
    GameData(R"({"inGames": {"PACK": {"id": "PACK", "result_resource": "research_tokens",
                                      "amount_result": 5, "resource": "gems", "amount": 3}}})");
    FillFromJson(R"({"resources": {"gems": 20}})", Get<kernel::UserModel>());
  }
  IPurchaseService::Action Tell(const char* what) {
    return [this, what] { screens.heard += what; };
  }
  Screens screens;
  IPurchaseService& purchases;
};

TEST_F(Purchases, GemsAreSpentOnceTheServerHasTakenThem) {
  purchases.TryToSpendGems(21, "Build", "HALL", Tell("built "));
  EXPECT_EQ(std::exchange(screens.heard, ""), "poor ");
  // The whole 20 may be spent. After a refusal they are still there, and the same request can be
  // repeated.
  purchases.TryToSpendGems(20, "Build", "HALL", Tell("built "));
  EXPECT_EQ(server.Asked(), "/User/UsePremiumName");
  server.Refuse();
  EXPECT_EQ(std::exchange(screens.heard, ""), "wait ready error4 ");
  purchases.TryToSpendGems(20, "Build", "HALL", Tell("built "));
  EXPECT_EQ(server.Parameter("amount"), "20");
  server.Answer(R"({"result": 1, "player": {"resources": {"gems": 0}}})");
  EXPECT_EQ(screens.heard, "wait ready built ");
  EXPECT_THAT(game.saved, testing::EndsWith("now "));
  EXPECT_EQ(Get<economy::GemsController>().GetAmount(), 0);
  EXPECT_EQ(Get<economy::StatisticsSystem>().GetDouble("EXPEND_RESOURCE_GEMS"), 20);
  EXPECT_TRUE(analytics.Has("resource gems 20"));
}

TEST_F(Purchases, TheMostGemsAreRemembered) {
  auto& gems = Get<economy::GemsController>();
  for (double amount : {20, 50, 30}) {
    gems.SetCurrentPremiumCurrency(amount, "gems");
    gems.SetMaxSpentPremiumCurrency(amount, "gems");
  }
  auto& statistics = Get<economy::StatisticsSystem>();
  // The current amount follows the last call down to 30, while the maximum keeps 50.
  EXPECT_EQ(statistics.GetDouble("CURRENT_PREMIUM_CURRENCY_GEMS"), 30);
  EXPECT_EQ(statistics.GetDouble("MAX_REACH_PREMIUM_CURRENCY_GEMS"), 50);
}

TEST_F(Purchases, PacksAreBoughtOneAtATime) {
  // A pack that is not in the table fails, but the waiting screen still has to be closed first.
  purchases.PurchaseInGame({"NONE", "Shop"}, Tell("ok "), Tell("failed "), nullptr);
  EXPECT_EQ(std::exchange(screens.heard, ""), "wait ready failed ");
  purchases.PurchaseInGame({"PACK", "Shop"}, Tell("ok "), Tell("failed "), nullptr);
  EXPECT_EQ(server.Asked(), "Buy/InGame");
  server.Answer(R"({"result": 1})");
  EXPECT_EQ(std::exchange(screens.heard, ""), "wait ready ok ");
  EXPECT_TRUE(analytics.Has("design PACK/Shop/InGame"));
  purchases.PurchaseInApp({"NONE", "Shop"}, Tell("ok "), Tell("failed "), Tell("cancelled "));
  purchases.LaunchSpin("DAILY", Tell("ok "), Tell("failed "));
  EXPECT_EQ(screens.heard, "wait ready failed wait ready failed ");
}

TEST(TimeToGems, RunsStraightFromPointToPoint) {
  Engine engine;
  engine.Services().Keep(TimeToGemsService::Settings{{60, 3600, 86400}, {1, 20, 200}});
  engine.Services().Single<TimeToGemsService>();
  auto& service = engine.Services().Get<TimeToGemsService>();
  struct Case {
    float seconds;
    int gems;
  };
  // Between 60 and 3600 seconds the price goes from 1 to 20. At 1830, halfway, it is 10.5 and
  // becomes 10; at 1831 it is just above 10.5 and becomes 11. Times outside the points take the
  // price of the nearest end.
  for (auto [seconds, gems] : std::initializer_list<Case>{
           {0, 1}, {60, 1}, {1830, 10}, {1831, 11}, {3600, 20}, {100000, 200}}) {
    EXPECT_EQ(service.GetGemsCost(seconds), gems) << seconds;
  }
}

}  // namespace
}  // namespace ambervine::liveops
