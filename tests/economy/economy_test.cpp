/*
 * Checks currencies, statistics and sessions as services in one engine. A change of a balance
 * passes through its controller to quests, screens, zones and statistics, and a witness notes
 * these calls in order. Other tests cover rounding, capacity, saving and loading, and the count of
 * days. The fixture fills the game data before it initialises the currencies, while loading a
 * saved state is left to the tests.
 */
#include <limits>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "economy/currencies/currency_service.h"
#include "economy/currencies/currency_shortcuts.h"
#include "economy/economy_ports.h"
#include "economy/sessions/sessions_system.h"
#include "economy/statistics/statistics_system.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/objects/scene.h"
#include "engine/records/json.h"
#include "kernel/analytics_recorder.h"
#include "kernel/data/assertion_system.h"
#include "kernel/data/game_static_model.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_model.h"

namespace ambervine::economy {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// Writes down, in their order, what the economy tells others.
struct Witness final : IUpdateQuestsService,
                       IUICurrencyEventsListener,
                       ICurrencyEventsListener,
                       IResourceEffectsService,
                       IStatisticsEventsListener {
  // Both overloads note the same text, so the expectations do not depend on the number type.
  void AddQuestStatisticValue(const std::string& id, float value) override {
    heard.push_back("quest " + id + " " + Whole(value));
  }
  void AddQuestStatisticValue(const std::string& id, double value) override {
    heard.push_back("quest " + id + " " + Whole(value));
  }
  void RefreshQuestGroups() override { heard.push_back("quest groups"); }
  void OnMoneyUpdated() override { heard.push_back("screens money"); }
  void OnResearchTokensUpdated() override { heard.push_back("screens tokens"); }
  void OnCurrencyUpdated(const std::string& id) override { heard.push_back("zones " + id); }
  void ShowCurrencyFlightFromUiPoint(const std::string& id, double amount, Vector2) override {
    heard.push_back("fly " + id + " " + Whole(amount));
  }
  void OnStatisticIntValueChanged(const std::string& id, int value) override {
    heard.push_back(id + " " + Whole(value));
  }
  void OnStatisticDoubleValueChanged(const std::string& id, double value) override {
    heard.push_back(id + " " + Whole(value));
  }
  // Cuts off the fraction, which keeps the expected lines short but hides differences below 1.
  static std::string Whole(double value) { return std::to_string(static_cast<int>(value)); }
  // Hands over the lines and empties the list, so each check sees just what came since the last
  // one.
  std::vector<std::string> Take() { return std::exchange(heard, {}); }
  std::vector<std::string> heard;
};

class Economy : public testing::Test {
 protected:
  Economy() {
    Container& services = engine.Services();
    services.Install<kernel::DIMessageBusInstaller>();
    services.Single<kernel::GameStaticModel>();
    services.Single<kernel::UserModel>();
    services.Single<kernel::ServerTimeController>();
    services.Install<StatisticsInstaller>();
    services.Install<CurrencyModuleInstaller>();
    services.Install<SessionsInstaller>();
    services.Defaults<IUpdateQuestsService>();
    // Must precede Initialize below, which sets up the currencies from these resources.
    FillFromJson(R"({"resources": {
        "money": {"id": "money", "is_primary": true},
        "gems": {"id": "gems", "is_primary": true, "premium": true},
        "research_tokens": {"id": "research_tokens", "is_primary": true, "initial": 3}}})",
                 services.Get<kernel::GameStaticModel>());
    currencies = &services.Get<CurrencyService>();
    statistics = &services.Get<StatisticsSystem>();
    currencies->Initialize();
  }
  // Called by the tests themselves, so that nothing said before that moment is noted.
  void BindWitness() {
    engine.Services()
        .Instance<IUpdateQuestsService, IResourceEffectsService, IStatisticsEventsListener>(witness)
        .Instead();
    engine.Services()
        .Instance<IUICurrencyEventsListener, ICurrencyEventsListener>(witness)
        .AsListener();
  }
  LogCapture log;
  // Stands before the engine and so outlives the services that call it.
  Witness witness;
  Engine engine;
  CurrencyService* currencies;
  StatisticsSystem* statistics;
};

TEST_F(Economy, MoneyIsSpentToTheLastCoinAndNoFurther) {
  CurrencyController& money = currencies->MoneyController();
  money.SetAmount(200);
  // Each amount set counts in full towards the lifetime total, 200 + 500 = 700, though the balance
  // is 500.
  money.SetAmount(500);
  // A price above the balance is refused and takes nothing, as the next line needs all 500.
  EXPECT_FALSE(money.SpendAmount(500.01));
  EXPECT_TRUE(money.SpendAmount(500));
  EXPECT_EQ(money.GetAmount(), 0);
  // Clears the balance but not the lifetime total.
  money.ResetCurrency();
  EXPECT_EQ(money.GetLifeTimeAmount(), 700);
  EXPECT_EQ(statistics->GetDouble("ACUMULATED_MONEY"), 700);
  EXPECT_EQ(statistics->GetDouble("MAX_REACH_MONEY"), 500);
  EXPECT_EQ(statistics->GetDouble("CURRENT_MONEY"), 0);
  // The game data list gems, marked as premium, yet no controller exists for them.
  EXPECT_EQ(currencies->GetCurrencyController("gems"), nullptr);
}

TEST_F(Economy, ResearchTokensAreWhole) {
  CurrencyController& tokens = currencies->ResearchTokensController();
  // The balance reads 2, where rounding halves up would give 3. With 3.5 more it reads 6, where
  // cutting each addition down would give 2 + 3 = 5.
  tokens.AddAmount(2.5);
  EXPECT_EQ(tokens.GetAmount(), 2);
  tokens.AddAmount(3.5);
  EXPECT_EQ(tokens.GetAmount(), 6);
  EXPECT_TRUE(tokens.CanAffordPrice(6.4));
  // The price is made whole as well: 6.4 counts as 6, so the balance ends at 0 and not below.
  EXPECT_TRUE(tokens.SpendAmount(6.4));
  EXPECT_EQ(tokens.GetAmount(), 0);
}

TEST_F(Economy, ChangesAreToldInAFixedOrder) {
  // Loaded before the witness is bound, so the loading itself is not noted.
  currencies->LoadSaveModel(FromJson<Value>(
      R"({"money": {"currencyType": "money", "amount": 200}, "research_tokens": {}})"));
  BindWitness();
  currencies->MoneyController().SetAmount(500);
  EXPECT_THAT(witness.Take(),
              ElementsAre("quest SOFT_CURRENCY 500", "quest groups", "screens money", "zones money",
                          "ACUMULATED_MONEY 500", "CURRENT_MONEY 500", "MAX_REACH_MONEY 500"));
  // 500 - 20 = 480. Here the quest comes after the screens and zones, and the accumulated and
  // highest values are not told, as spending leaves them alone.
  currencies->MoneyController().SpendAmount(20);
  EXPECT_THAT(witness.Take(), ElementsAre("screens money", "zones money",
                                          "quest EXPEND_RESOURCE_MONEY 20", "CURRENT_MONEY 480"));
  // The number in brackets is the balance after the change.
  EXPECT_TRUE(log.Has(LogLevel::Info, "Added 500 (500) money"));
  EXPECT_TRUE(log.Has(LogLevel::Info, "Spent 20 (480) money"));
  // One more than the balance: the refusal is told to nobody.
  currencies->MoneyController().SpendAmount(481);
  EXPECT_THAT(witness.Take(), IsEmpty());
}

TEST_F(Economy, MoneyThatFliesIsThereAlready) {
  BindWitness();
  // The flight is for show; the 50 are on the balance before it could end.
  currencies->MoneyController().AddAmountWithAnimationFromUIPoint(50, {1, 2});
  EXPECT_THAT(witness.Take(), testing::Contains("fly MONEY 50"));
  EXPECT_EQ(currencies->MoneyController().GetAmount(), 50);
}

TEST_F(Economy, AdditionsStopAtTheCapacity) {
  // Stands in for the service that limits currencies; its value can change during the test.
  struct Capacity final : ICurrencyCapacityService {
    double CurrencyCapacity(const std::string&) const override { return capacity; }
    double capacity = 100;
  } capacity;
  engine.Services().Instance<ICurrencyCapacityService>(capacity);
  CurrencyController& money = currencies->MoneyController();
  money.AddAmount(70);
  // 70 + 70 would be 140, so just 30 are added. The lifetime total counts what came in, 70 + 30.
  money.AddAmount(70);
  EXPECT_EQ(money.GetAmount(), 100);
  EXPECT_EQ(money.GetLifeTimeAmount(), 100);
  // The capacity is now below the balance of 100. The limit then neither lowers the balance nor
  // stops the addition: 100 + 70 = 170.
  capacity.capacity = 50;
  money.AddAmount(70);
  EXPECT_EQ(money.GetAmount(), 170) << "there was more already";
}

TEST_F(Economy, DevelopersHaveMoneyForNothing) {
  auto& shortcuts = engine.scenes.Main().Create("World").Add<CurrencyShortcuts>();
  shortcuts.AddMoney();
  shortcuts.AddResearchTokens();
  EXPECT_EQ(currencies->MoneyController().GetAmount(), 10);
  // Not 13: the initial 3 tokens come with loading a save, which this test does not do.
  EXPECT_EQ(currencies->ResearchTokensController().GetAmount(), 10);
  shortcuts.ClearMoney();
  EXPECT_EQ(currencies->MoneyController().GetAmount(), 0);
}

TEST_F(Economy, BalancesAreSavedAndNewOnesBeginAsForANewPlayer) {
  currencies->MoneyController().AddAmount(12.5);
  Value saved;
  // Takes over money alone, so that research tokens are missing from the save and get their
  // initial 3.
  saved.Set("money", currencies->GenerateSaveModel()["money"]);
  // A currency that the game data do not contain.
  saved.Set("shells", Value::Object{{"amount", 7}});
  // Starts from fresh balances, so the 12.5 below can come from the save alone.
  currencies->Initialize();
  currencies->LoadSaveModel(saved);
  EXPECT_EQ(currencies->MoneyController().GetAmount(), 12.5);
  EXPECT_EQ(currencies->ResearchTokensController().GetAmount(), 3);
  EXPECT_EQ(currencies->GenerateSaveModel()["shells"]["amount"].AsInt(), 7)
      << "a currency that the game data lack now may come back";
}

TEST_F(Economy, StatisticsKeepTheirKindsApart) {
  statistics->AddInt("X", 3);
  // A lower value does not replace the higher one.
  statistics->MaxInt("X", 2);
  EXPECT_EQ(statistics->GetInt("X"), 3);
  // Whole and fractional statistics may share an id without sharing a value.
  EXPECT_EQ(statistics->GetDouble("X"), 0);
}

TEST_F(Economy, OnlyStatisticsThatAreWrittenAreTold) {
  BindWitness();
  statistics->AddInt("X", 3);
  // An equal value is not written and so not told.
  statistics->MaxInt("X", 3);
  statistics->MaxInt("X", 4);
  // A statistic without a value counts as 0, so -1 is no new maximum.
  statistics->MaxDouble("Y", -1);
  EXPECT_THAT(witness.Take(), ElementsAre("X 3", "X 4"));
  statistics->SetInt("X", std::numeric_limits<int>::max() - 1);
  // Stops at the largest int; a plain sum would overflow, which is undefined for signed numbers.
  statistics->AddInt("X", 5);
  EXPECT_EQ(statistics->GetInt("X"), std::numeric_limits<int>::max());
}

TEST_F(Economy, StatisticsReshuffleTheirDecks) {
  struct Shuffler final : IDecksShufflerService {
    void ShuffleDecksRelatedToStatistic(const std::string& id) override { shuffled.push_back(id); }
    std::vector<std::string> shuffled;
  } shuffler;
  engine.Services().Instance<IDecksShufflerService>(shuffler);
  // One call for each kind of number, since each must reach the shuffler.
  statistics->SetInt("A", 1);
  statistics->AddDouble("B", 1);
  statistics->AddFloat("C", 1);
  EXPECT_THAT(shuffler.shuffled, ElementsAre("A", "B", "C"));
}

TEST_F(Economy, StatisticsComeFromTheDocumentAndGoThereWhenSaved) {
  // Hands out a saved state in which A is 2.
  struct Document final : IStatisticsPersistentDataService {
    StatisticsSaveModel LoadStatisticsPersistenceData() const override { return saved; }
    StatisticsSaveModel saved{{{"A", 2}}, {}, {}};
  } document;
  engine.Services().Instance<IStatisticsPersistentDataService>(document);
  BindWitness();
  statistics->SetInt("OLD", 1);
  // Drops the line about OLD, so that the check after Initialize sees the loading alone.
  witness.Take();
  // Replaces all values with the loaded ones and tells nobody: OLD is gone.
  statistics->Initialize();
  EXPECT_THAT(witness.Take(), IsEmpty());
  EXPECT_EQ(statistics->GetInt("OLD"), 0);
  // Adds to the loaded value, 2 + 1 = 3.
  statistics->AddInt("A", 1);
  EXPECT_EQ(ToJson(statistics->GenerateSaveModel()),
            R"({"intValues":{"A":3},"doubleValues":{},"floatValues":{}})");
}

TEST_F(Economy, DaysBeginAtMidnight) {
  auto& user = engine.Services().Get<kernel::UserModel>();
  auto& sessions = engine.Services().Get<ISessionsSystem>();
  // Days are 86400 seconds long, counted from the epoch, so this is one second before a midnight.
  // The server time below is one second after it: 2 seconds apart, yet one day.
  user.first_session = 86400 * 20000 - 1;
  user.isfirstSessionOfDay = true;
  engine.Services().Get<kernel::ServerTimeController>().SetServerReferenceTime(86400 * 20000 + 1);
  EXPECT_EQ(sessions.GetDaysSinceFirstSession(), 1);
  EXPECT_EQ(sessions.GetSessionCount(), 1);
  // Moves the first session to midnight itself, the same day as the server time.
  user.first_session += 1;
  EXPECT_EQ(sessions.GetSessionCount(), 0) << "this is the very first one";
  // Counts the running session, which raises 0 to 1.
  sessions.AddActiveSessionToCount();
  EXPECT_EQ(sessions.GetSessionCount(), 1);
}

}  // namespace
}  // namespace ambervine::economy
