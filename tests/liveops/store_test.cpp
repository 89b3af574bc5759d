#include "economy/currencies/gems_controller.h"
#include "economy/economy_world.h"
#include "engine/storage/preferences.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_model.h"
#include "liveops/purchases/gem_purchase_note.h"
#include "liveops/purchases/native_in_apps.h"
#include "liveops/purchases/paid_with_gems.h"
#include "liveops/purchases/purchase_service.h"
#include "liveops/purchases/sales_use_cases.h"
#include "people/managers/managers_system.h"
#include "shell/data/framework_records.h"
#include "world/builders/builders.h"

namespace ambervine::liveops {
namespace {

using Answer = ScriptedStore::Answer;

class PacksForMoney : public economy::EconomyWorld {
 protected:
  PacksForMoney() : purchases(Get<IPurchaseService>()) {
    GameData(R"({
      "managers": {"ANA": {"id": "ANA", "type": "MONEY"}, "LEO": {"id": "LEO", "type": "MONEY"}},
      "inApps": {
        "SMALL": {"id": "SMALL", "sku": "small", "code": "small",
                  "resource1": "research_tokens", "amount1": 7, "resource2": "-"},
        "TEAM": {"id": "TEAM", "sku": "team", "managers": ["ANA", "LEO"]},
        "CREW": {"id": "CREW", "sku": "crew", "resource1": "builder", "amount1": 2},
        "UNSOLD": {"id": "UNSOLD", "sku": "unsold"}}})");
  }
  void Open() {
    store.Sell("small", 4.99);
    store.Sell("crew", 9.99);
    store.Sell("team", 19.99, true);
  }
  /// How it ended.
  std::string Buy(const char* pack) {
    heard.clear();
    auto tell = [this](const char* what) { return [this, what] { heard += what; }; };
    purchases.PurchaseInApp({pack, "shop"}, tell("bought"), tell("failed"), tell("cancelled"));
    return heard;
  }
  std::string heard;
  IPurchaseService& purchases;
};

TEST_F(PacksForMoney, SellsWhatThePlayerPaysAndTheServerGives) {
  EXPECT_EQ(Buy("SMALL"), "failed") << "no store has answered";
  Open();
  EXPECT_EQ(Buy("SMALL"), "");
  ASSERT_EQ(server.Asked(), "Buy/InApp");
  EXPECT_EQ(server.Parameter("inApp"), "SMALL");
  EXPECT_EQ(server.Parameter("quantity"), "4.99");
  EXPECT_EQ(server.Parameter("quantityStrign"), "$4.99");
  EXPECT_EQ(server.Parameter("currencyCode"), "USD");
  EXPECT_EQ(store.Unconfirmed().size(), 1u) << "nothing has been given yet";
  server.Answer(R"({"result": 1})");
  EXPECT_EQ(heard, "bought");
  EXPECT_TRUE(store.Unconfirmed().empty());
  engine.RunFor(3);
  EXPECT_EQ(Get<economy::ICurrencyService>().ResearchTokensController().GetAmount(), 7);
  EXPECT_TRUE(analytics.Has("design small/InApps/Client/Try sku=small tries=1"));
  EXPECT_TRUE(analytics.Has("design SMALL/shop/InApp"));
  EXPECT_EQ(analytics.Count("resource research_tokens 7"), 1);
}

TEST_F(PacksForMoney, TriesAgainOnlyWhileNobodyHasPaid) {
  Open();
  const struct {
    std::vector<Answer> answers;
    const char* end;
    std::size_t tries;
    const char* event;
  } kCases[] = {
      {{Answer::Fails, Answer::Fails}, "failed", 2, "design crew/InApps/Client/Failed"},
      {{Answer::Cancels}, "cancelled", 1, "error PURCHASE_CANCELED"},
      {{Answer::Declines}, "cancelled", 1, "design crew/InApps/Client/Canceled"},
      {{Answer::PaysUnreadably}, "failed", 1, "design crew/InApps/Client/Failed"},
  };
  for (const auto& each : kCases) {
    store.answers.assign(each.answers.begin(), each.answers.end());
    store.asked.clear();
    analytics.lines.clear();
    EXPECT_EQ(Buy("CREW"), each.end);
    EXPECT_EQ(store.asked.size(), each.tries);
    EXPECT_TRUE(analytics.Has(each.event)) << each.event;
    EXPECT_EQ(server.Asked(), "");
  }
  EXPECT_EQ(Buy("UNSOLD"), "failed");
}

TEST_F(PacksForMoney, TakesMoneyOnceWhenTheServerFails) {
  Open();
  std::string id;
  for (const char* failure : {R"({"result": 2, "errorCode": 1})", R"({"result": 0})"}) {
    Buy("TEAM");
    EXPECT_NE(server.Parameter("request_id"), id);
    id = server.Parameter("request_id");
    server.Answer(failure);
    EXPECT_EQ(heard, "failed") << failure;
    EXPECT_EQ(store.Unconfirmed().size(), 1u);
  }
  Buy("TEAM");
  EXPECT_EQ(server.Parameter("request_id"), id) << "its answer may have been lost";
  EXPECT_EQ(store.asked.size(), 1u);
  server.Answer(R"({"result": 1})");
  EXPECT_EQ(heard, "bought");
  EXPECT_TRUE(Get<people::IManagersSystem>().HasManager("LEO"));
  EXPECT_TRUE(Get<INativeInAppSystem>().HasPurchased("team"));
}

TEST_F(PacksForMoney, GivesWhatWasPaidBeforeTheProgramEnded) {
  store.HasBeenPaid("team");
  Open();
  engine.RunFor(0.1);
  ASSERT_EQ(server.Asked(), "Buy/InApp");
  EXPECT_EQ(server.Parameter("inApp"), "TEAM");
  server.Answer(R"({"result": 1})");
  EXPECT_TRUE(Get<people::IManagersSystem>().HasManager("ANA"));
  EXPECT_TRUE(store.Unconfirmed().empty());
  engine.RunFor(0.1);
  EXPECT_EQ(server.Asked(), "");
}

TEST_F(PacksForMoney, GivesWhatIsPaidLaterThanItWasBought) {
  Open();
  Buy("SMALL");
  server.Answer(R"({"result": 1})");
  store.answers = {Answer::Fails, Answer::Fails};
  EXPECT_EQ(Buy("SMALL"), "failed");
  store.HasBeenPaid("small");
  Open();  // the store tells of it
  engine.RunFor(0.1);
  EXPECT_EQ(server.Asked(), "Buy/InApp");
}

struct Crew final : world::IBuildersService {
  int MaxBuilders() const override { return 4; }
  int TotalBuildersCount() const override { return size; }
  int IdleBuildersCount() const override { return size; }
  bool HasMaxBuilders() const override { return size >= 4; }
  void StartService() override {}
  bool PutToWork(const std::string&) override { return false; }
  bool ReleaseFromZone(const std::string&) override { return false; }
  int size = 2;
};

TEST_F(PacksForMoney, OffersNothingThatThePlayerHas) {
  Open();
  Crew crew;
  engine.Services().Instance<world::IBuildersService>(crew).Instead();
  int now = Get<kernel::ServerTimeController>().GetServerTimestamp();
  auto sale = [&](const char* id, const char* pack, int start, int end) {
    return std::string("\"") + id + R"(": {"id": ")" + id + R"(", "in_app": ")" + pack +
           R"(", "start_time": )" + std::to_string(now + start) + R"(, "end_time": )" +
           std::to_string(now + end) + "}";
  };
  ServerData(R"({"sales": {)" + sale("NOW", "SMALL", 0, 9) + "," + sale("OVER", "SMALL", -9, 0) +
             "," + sale("SOON", "SMALL", 5, 9) + "," + sale("LOST", "NOTHING", 0, 9) + "," +
             sale("TEAM", "TEAM", 0, 9) + "," + sale("CREW", "CREW", 0, 9) + "}}");
  auto& sales = Get<SalesUseCases>();
  auto shown = [&] {
    std::string ids;
    for (const auto& each : sales.GetActiveSales()) ids += each->id + " ";
    return ids;
  };
  engine.preferences.SetInt(economy::SessionsSystem::SESSION_COUNT_KEY, 2);
  EXPECT_EQ(shown(), "");
  engine.preferences.SetInt(economy::SessionsSystem::SESSION_COUNT_KEY, 3);
  EXPECT_EQ(shown(), "NOW TEAM CREW ");
  Get<people::IManagersSystem>().HireManager("ANA");
  EXPECT_EQ(shown(), "NOW TEAM CREW ");
  Get<people::IManagersSystem>().HireManager("LEO");
  EXPECT_EQ(shown(), "NOW CREW ");
  crew.size = 3;
  EXPECT_EQ(shown(), "NOW ");
  EXPECT_EQ(sales.TryGetSale("SOON")->in_app, "SMALL");
  EXPECT_EQ(sales.TryGetSale("NONE"), nullptr);
}

/// Ends the game while gems are spent, and begins the next one.
class GemsOnTheirWay : public PacksForMoney {
 protected:
  struct Builder final : IPaidWithGems {
    void GivePaid(const std::string& id) override { given += id; }
    std::string given;
  };
  /// What the player gets when he comes back with so many gems.
  std::string ComeBackWith(int gems) {
    Builder builder;
    FillFromJson(R"({"resources": {"gems": )" + std::to_string(gems) + "}}",
                 Get<kernel::UserModel>());
    Container& services = engine.Services();
    services.Instance<IPaidWithGems>(builder).WithId("Test").Instead();
    auto next = services.Make<PurchaseService>();
    next->Tick();
    next->Tick();
    return builder.given;
  }
};

TEST_F(GemsOnTheirWay, AreNotLost) {
  FillFromJson(R"({"resources": {"gems": 20}})", Get<kernel::UserModel>());
  engine.RunFor(0.1);
  purchases.TryToSpendGems(15, "Test", "HALL", nullptr);
  ASSERT_EQ(server.Asked(), "/User/UsePremiumName");
  EXPECT_EQ(ComeBackWith(5), "HALL");
  EXPECT_EQ(ComeBackWith(5), "") << "only once";
}

TEST_F(GemsOnTheirWay, AreNotLostWithTheServersAnswer) {
  const struct {
    const char* answer;
    const char* given;
  } kCases[] = {{R"({"result": 0, "errorCode": 4})", "HALL"},
                {R"({"result": 2, "errorCode": 20000})", ""}};
  for (const auto& each : kCases) {
    FillFromJson(R"({"resources": {"gems": 20}})", Get<kernel::UserModel>());
    engine.RunFor(0.1);
    purchases.TryToSpendGems(15, "Test", "HALL", nullptr);
    server.Answer(each.answer);
    EXPECT_EQ(ComeBackWith(5), each.given) << each.answer;
  }
}

TEST_F(GemsOnTheirWay, AreAskedForOnceWhenThePlayerTriesAgain) {
  FillFromJson(R"({"resources": {"gems": 40}})", Get<kernel::UserModel>());
  engine.RunFor(0.1);
  auto idAfter = [this](const char* answer) {
    purchases.TryToSpendGems(15, "Test", "HALL", nullptr);
    std::string id = server.Parameter("request_id");
    server.Answer(answer);
    return id;
  };
  std::string first = idAfter(R"({"result": 0, "errorCode": 4})");
  EXPECT_EQ(idAfter(R"({"result": 0, "errorCode": 4})"), first);
  EXPECT_EQ(idAfter(R"({"result": 1})"), first);
  std::string second = idAfter(R"({"result": 2, "errorCode": 20000})");
  EXPECT_NE(second, first) << "the next one is paid for";
  EXPECT_NE(idAfter(R"({"result": 1})"), second) << "and so is one that was refused";
}

TEST_F(GemsOnTheirWay, BringAlsoTheTokensOfAPack) {
  GameData(R"({"inGames": {"TOKENS": {"id": "TOKENS", "resource": "gems", "amount": 15,
                                      "result_resource": "research_tokens", "amount_result": 9}}})");
  engine.RunFor(0.1);
  const struct {
    const char* answer;
    int tokens;  // that the player has then, and those when he has come back
    int tokensLater;
  } kCases[] = {{R"({"result": 0, "errorCode": 4})", 0, 9},
                {R"({"result": 1})", 18, 18},
                {"", 18, 27}};  // the program ends
  for (const auto& each : kCases) {
    FillFromJson(R"({"resources": {"gems": 20}})", Get<kernel::UserModel>());
    purchases.PurchaseInGame({"TOKENS", "shop"}, nullptr, nullptr, nullptr);
    ASSERT_EQ(server.Asked(), "Buy/InGame");
    if (*each.answer) server.Answer(each.answer);
    auto& tokens = Get<economy::ICurrencyService>().ResearchTokensController();
    EXPECT_EQ(tokens.GetAmount(), each.tokens) << each.answer;
    ComeBackWith(5);
    EXPECT_EQ(tokens.GetAmount(), each.tokensLater) << each.answer;
  }
}

TEST_F(GemsOnTheirWay, BringNothingUnlessTheyWereTaken) {
  FillFromJson(R"({"resources": {"gems": 20}})", Get<kernel::UserModel>());
  engine.RunFor(0.1);
  purchases.TryToSpendGems(15, "Test", "HALL", nullptr);
  EXPECT_EQ(ComeBackWith(20), "");
  purchases.TryToSpendGems(15, "Test", "HALL", nullptr);
  server.calls.erase(server.calls.begin());
  server.Answer(R"({"result": 1, "player": {"resources": {"gems": 5}}})");
  EXPECT_EQ(ComeBackWith(5), "") << "he has got it";
}

}  // namespace
}  // namespace ambervine::liveops
