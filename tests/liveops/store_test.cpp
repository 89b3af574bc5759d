/*
 * Follows purchases for money and for gems from the request to the goods, with a scripted store
 * and a fake server that answers when told. A pack for money passes two gates: the store takes the
 * payment, then the server grants the pack, and then the store's purchase is confirmed. Purchases
 * for gems carry a request id, by which the server is asked later what became of an answer that
 * was lost. The tests break off the path at different points and check that nothing is paid or
 * given twice.
 */
#include "economy/currencies/gems_controller.h"
#include "economy/economy_world.h"
#include "engine/storage/preferences.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_model.h"
#include "liveops/purchases/native_in_apps.h"
#include "liveops/purchases/paid_with_gems.h"
#include "liveops/purchases/purchase_service.h"
#include "liveops/purchases/sales_use_cases.h"
#include "liveops/spins/spins_system.h"
#include "people/managers/managers_system.h"
#include "shell/data/framework_records.h"
#include "world/builders/builders.h"

namespace ambervine::liveops {
namespace {

using Answer = ScriptedStore::Answer;

class PacksForMoney : public economy::EconomyWorld {
 protected:
  PacksForMoney() : purchases(Get<IPurchaseService>()) {
    // UNSOLD is in the game data, but Open does not put it into the store, so it stands for a pack
    // that the store does not know.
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
    // Team is bought once, so the store keeps its receipt even after the purchase is confirmed,
    // while small and crew lose theirs and can be paid for again.
    store.Sell("team", 19.99, true);
  }
  /// How it ended.
  std::string Buy(const char* pack) {
    heard.clear();
    // Words are appended, not assigned, so two callbacks for one purchase would show as a joined
    // word. An empty result means that the purchase still waits for the server.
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
  // The store's purchase stays unconfirmed until the server has granted the pack, so a program
  // that ends in between can still deliver it.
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
  // A failure at the store is tried once more, hence two requests. The script holds just two
  // failures, so a third try would be paid and would not end as failed. Cancelling and declining
  // end at the first try. So does an unreadable receipt, because there somebody may have paid. In
  // none of the cases is the server asked.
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
  // The first answer is a definite refusal, so the next try gets a new request id. The second
  // leaves open whether the server has granted the pack, so the try after the loop must repeat its
  // id.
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
  // Three attempts, but one request to the store: the later ones use the payment that is still
  // unconfirmed.
  EXPECT_EQ(store.asked.size(), 1u);
  server.Answer(R"({"result": 1})");
  EXPECT_EQ(heard, "bought");
  EXPECT_TRUE(Get<people::IManagersSystem>().HasManager("LEO"));
  EXPECT_TRUE(Get<INativeInAppSystem>().HasPurchased("team"));
}

TEST_F(PacksForMoney, GivesWhatWasPaidBeforeTheProgramEnded) {
  // The payment is in the store before the game hears of it, so the game has to ask the server
  // without a call to Buy.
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
  // Two failures use up both tries, so this purchase ends as failed before the payment turns up.
  store.answers = {Answer::Fails, Answer::Fails};
  EXPECT_EQ(Buy("SMALL"), "failed");
  store.HasBeenPaid("small");
  // Selling again makes the store report its unconfirmed purchases, and the late payment for small
  // is among them.
  Open();  // the store tells of it
  engine.RunFor(0.1);
  EXPECT_EQ(server.Asked(), "Buy/InApp");
}

TEST_F(PacksForMoney, AreThereOnceTheStoreIsWithinReach) {
  Open();
  store.isOutOfReach = true;
  auto& system = Get<INativeInAppSystem>();
  system.RequestInAppsData();
  EXPECT_EQ(Buy("SMALL"), "failed");
  // The store stays out of reach for 150 seconds, yet the failure is reported once. After it is
  // back, 61 more seconds are enough for the game to have tried again.
  engine.RunFor(150);
  EXPECT_EQ(analytics.Count("INAPP_SYSTEM_INIT_FAILED"), 1);
  store.isOutOfReach = false;
  engine.RunFor(61);
  EXPECT_TRUE(system.areNativeInAppsLoaded());
  EXPECT_EQ(Buy("SMALL"), "");
}

// A crew whose size the test sets. With room for 4, the two builders of CREW fit a crew of 2 but
// not one of 3, which would make 5.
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
  // Start and end are seconds from now. The start belongs to the sale and the end does not: NOW (0
  // to 9) is shown, OVER (-9 to 0) is not.
  auto sale = [&](const char* id, const char* pack, int start, int end) {
    return std::string("\"") + id + R"(": {"id": ")" + id + R"(", "in_app": ")" + pack +
           R"(", "start_time": )" + std::to_string(now + start) + R"(, "end_time": )" +
           std::to_string(now + end) + "}";
  };
  // SOON has not begun, and LOST names a pack that is not in the game data, so neither is shown.
  ServerData(R"({"sales": {)" + sale("NOW", "SMALL", 0, 9) + "," + sale("OVER", "SMALL", -9, 0) +
             "," + sale("SOON", "SMALL", 5, 9) + "," + sale("LOST", "NOTHING", 0, 9) + "," +
             sale("TEAM", "TEAM", 0, 9) + "," + sale("CREW", "CREW", 0, 9) + "}}");
  auto& sales = Get<SalesUseCases>();
  auto shown = [&] {
    std::string ids;
    for (const auto& each : sales.GetActiveSales()) ids += each->id + " ";
    return ids;
  };
  // Sales are held back at a session count of 2 and appear at 3.
  engine.preferences.SetInt(economy::SessionsSystem::SESSION_COUNT_KEY, 2);
  EXPECT_EQ(shown(), "");
  engine.preferences.SetInt(economy::SessionsSystem::SESSION_COUNT_KEY, 3);
  EXPECT_EQ(shown(), "NOW TEAM CREW ");
  // TEAM brings two managers and stays on offer while one of them is still missing.
  Get<people::IManagersSystem>().HireManager("ANA");
  EXPECT_EQ(shown(), "NOW TEAM CREW ");
  Get<people::IManagersSystem>().HireManager("LEO");
  EXPECT_EQ(shown(), "NOW CREW ");
  crew.size = 3;
  EXPECT_EQ(shown(), "NOW ");
  // A lookup by id finds a sale that has not begun. An unknown id gives null.
  EXPECT_EQ(sales.TryGetSale("SOON")->in_app, "SMALL");
  EXPECT_EQ(sales.TryGetSale("NONE"), nullptr);
}

/// Purchases whose answers are lost, or come when the game has ended.
class OnTheirWay : public PacksForMoney {
 protected:
  // Notes what is given, whether by the callback of a purchase or by the service after a restart,
  // so a double gift shows in the text.
  struct Builder final : IPaidWithGems {
    void GivePaid(const std::string& id) override { given += id + " "; }
    std::string given;
  };
  OnTheirWay() {
    GameData(R"({
      "inGames": {"TOKENS": {"id": "TOKENS", "resource": "gems", "amount": 15,
                             "result_resource": "research_tokens", "amount_result": 9}},
      "spins": {"LUNCH": {"id": "LUNCH", "active": true, "end_date": 4102444800,
                          "controller_type": "daily"}}})");
    Life("spins").Initialize();
    FillFromJson(R"({"resources": {"gems": 40}})", Get<kernel::UserModel>());
    // The id Test is what Spend passes on, so goods whose callback is gone after a restart can be
    // given through this builder.
    engine.Services().Instance<IPaidWithGems>(builder).WithId("Test").Instead();
    ComeBack(Value());
  }
  Value Saved() { return FromJson<Value>(ToJson(Part("purchases").GenerateSaveModel())); }
  /// The next game begins, with a save.
  void ComeBack(const Value& saved) {
    while (!server.calls.empty()) server.Answer(kLost);
    // Calls still open are answered as lost before the save is loaded, so no answer of the old
    // game reaches the new one.
    Part("purchases").LoadSaveModel(saved);
    // This is longer than the 60 seconds after which a question with a lost answer is put again.
    engine.RunFor(61);
  }
  /// Answers the id of the request.
  std::string Spend(const char* id) {
    purchases.TryToSpendGems(15, "Test", id, [this, id] { builder.GivePaid(id); });
    EXPECT_EQ(server.Asked(), "/User/UsePremiumName");
    return server.Parameter("request_id");
  }
  /// Answers which request the server is asked about; empty when it is asked nothing.
  std::string Question() {
    // A short run lets the service put its next question before the server's calls are looked at.
    engine.RunFor(0.1);
    return server.Asked() == "User/FindAnswer" ? server.Parameter("asked") : server.Asked();
  }
  std::string Given() { return std::exchange(builder.given, ""); }
  double Tokens() {
    return Get<economy::ICurrencyService>().ResearchTokensController().GetAmount();
  }
  // A lost answer leaves the outcome open: the request keeps its id and is asked about again. The
  // other two settle it, with the goods or without.
  static constexpr const char* kLost = R"({"result": 0, "errorCode": 4})";
  static constexpr const char* kDone = R"({"result": 1})";
  static constexpr const char* kNeverCame = R"({"result": 2, "errorCode": 20003})";
  Builder builder;
};

TEST_F(OnTheirWay, EachIsAskedForAndGivenOnce) {
  std::string hall = Spend("HALL");
  server.Answer(kLost);
  std::string oven = Spend("OVEN");
  server.Answer(kLost);
  std::string farm = Spend("FARM");
  // FARM has no answer at all when the game ends, and HALL and OVEN have lost theirs. The
  // questions come one at a time, in the order of spending.
  ComeBack(Saved());
  EXPECT_EQ(Question(), hall);
  server.Answer(kDone);
  EXPECT_EQ(Question(), oven);
  // OVEN is settled without goods, so it is missing from what is given and is not asked about
  // again.
  server.Answer(kNeverCame);
  EXPECT_EQ(Question(), farm);
  server.Answer(kLost);
  EXPECT_EQ(Question(), "") << "not at once";
  engine.RunFor(60);
  EXPECT_EQ(Question(), farm);
  server.Answer(kDone);
  EXPECT_EQ(Question(), "");
  EXPECT_EQ(Given(), "HALL FARM ");
  ComeBack(Saved());
  EXPECT_EQ(Question(), "");
}

TEST_F(OnTheirWay, WhatTheSaveLacksComesAgain) {
  Value before = Saved();
  std::string hall = Spend("HALL");
  server.Answer(kDone);
  EXPECT_EQ(Given(), "HALL ");
  // The loaded save is older than the purchase and lacks the hall. The id still comes up, so the
  // record of requests must not depend on the save alone.
  ComeBack(before);
  EXPECT_EQ(Question(), hall) << "that save was never written";
  server.Answer(kDone);
  EXPECT_EQ(Given(), "HALL ");
}

TEST_F(OnTheirWay, WhoTriesAgainPaysOnce) {
  std::string first = Spend("HALL");
  server.Answer(kLost);
  // After a lost answer the same purchase repeats its id, so the server can tell that it is no
  // second payment. Once it is done or refused, the next one gets a new id.
  EXPECT_EQ(Spend("HALL"), first);
  server.Answer(kDone);
  std::string second = Spend("HALL");
  EXPECT_NE(second, first) << "the next one is paid for";
  server.Answer(R"({"result": 2, "errorCode": 20000})");
  EXPECT_NE(Spend("HALL"), second) << "and so is one that was refused";
  server.Answer(kDone);
  ComeBack(Saved());
  EXPECT_EQ(Question(), "");

  // He tries while the server is asked what has become of it.
  std::string third = Spend("HALL");
  server.Answer(kLost);
  ASSERT_EQ(Question(), third);
  Given();
  // The question about the third request is still open. Its answer and that of the repeated
  // purchase both say done, yet the hall is given once.
  purchases.TryToSpendGems(15, "Test", "HALL", [this] { builder.GivePaid("HALL"); });
  server.Answer(kDone);
  EXPECT_EQ(server.Parameter("request_id"), third);
  server.Answer(kDone);
  EXPECT_EQ(Given(), "HALL ");
}

TEST_F(OnTheirWay, PacksBringTheirTokens) {
  purchases.PurchaseInGame({"TOKENS", "shop"}, nullptr, nullptr, nullptr);
  ASSERT_EQ(server.Asked(), "Buy/InGame");
  ComeBack(Saved());
  ASSERT_NE(Question(), "");
  server.Answer(kDone);
  // The 9 tokens come from the answer to the question, as the purchase itself was cut off. SMALL
  // then adds 7 and makes 16.
  EXPECT_EQ(Tokens(), 9);
  Open();
  Buy("SMALL");
  ASSERT_EQ(server.Asked(), "Buy/InApp");
  server.Answer(kDone);
  engine.RunFor(3);
  EXPECT_EQ(Tokens(), 16);
  ComeBack(Value());  // the save with the pack is lost
  ASSERT_NE(Question(), "");
}

TEST_F(OnTheirWay, AFreeBoxIsOpenedOnce) {
  auto& spins = Get<ISpinsSystem>();
  purchases.LaunchSpin("LUNCH", nullptr, nullptr);
  ASSERT_EQ(server.Asked(), "/Spin/Launch");
  ComeBack(Saved());
  ASSERT_NE(Question(), "");
  // An open question leaves the spin available. It is used up when the server says that the launch
  // was done.
  EXPECT_TRUE(spins.GetSpin("LUNCH")->IsAvailable());
  server.Answer(kDone);
  EXPECT_FALSE(spins.GetSpin("LUNCH")->IsAvailable());
}

}  // namespace
}  // namespace ambervine::liveops
