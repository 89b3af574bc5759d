#include <cmath>

#include <gtest/gtest.h>

#include "economy/currencies/currency_service.h"
#include "economy/sessions/sessions_system.h"
#include "economy/statistics/statistics_system.h"
#include "economy/stats/stat.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "kernel/analytics_recorder.h"
#include "kernel/data/assertion_system.h"
#include "kernel/data/game_static_model.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_model.h"

namespace ambervine::economy {
namespace {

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
    FillFromJson(R"({"resources": {
        "money": {"id": "money", "is_primary": true},
        "gems": {"id": "gems", "is_primary": true, "premium": true},
        "research_tokens": {"id": "research_tokens", "is_primary": true, "initial": 3}}})",
                 services.Get<kernel::GameStaticModel>());
    currencies = &services.Get<ICurrencyService>();
    statistics = &services.Get<StatisticsSystem>();
    currencies->Initialize();
  }
  LogCapture log;
  Engine engine;
  ICurrencyService* currencies;
  StatisticsSystem* statistics;
};

TEST_F(Economy, MoneyIsSpentToTheLastCoinAndNoFurther) {
  CurrencyController& money = currencies->MoneyController();
  money.SetAmount(200);
  money.SetAmount(500);
  EXPECT_FALSE(money.SpendAmount(500.01));
  EXPECT_TRUE(money.SpendAmount(500));
  EXPECT_EQ(money.GetAmount(), 0);
  EXPECT_EQ(money.GetLifeTimeAmount(), 700);
  EXPECT_EQ(statistics->GetDouble("ACUMULATED_MONEY"), 700);
  EXPECT_EQ(statistics->GetDouble("MAX_REACH_MONEY"), 500);
  EXPECT_EQ(statistics->GetDouble("CURRENT_MONEY"), 0);
  EXPECT_EQ(currencies->GetCurrencyController("gems"), nullptr);
}

TEST_F(Economy, ResearchTokensAreWhole) {
  CurrencyController& tokens = currencies->ResearchTokensController();
  tokens.AddAmount(2.5);
  EXPECT_EQ(tokens.GetAmount(), 2);
  tokens.AddAmount(3.5);
  EXPECT_EQ(tokens.GetAmount(), 6);
  EXPECT_TRUE(tokens.CanAffordPrice(6.4));
  EXPECT_TRUE(tokens.SpendAmount(6.4));
  EXPECT_EQ(tokens.GetAmount(), 0);
}

TEST_F(Economy, BalancesAreSavedAndNewOnesBeginAsForANewPlayer) {
  currencies->MoneyController().AddAmount(12.5);
  auto saves = FromJson<CurrencySaves>(ToJson(currencies->GenerateSaveModel()));
  saves.erase("research_tokens");
  currencies->Initialize();
  currencies->LoadSaveModel(saves);
  EXPECT_EQ(currencies->MoneyController().GetAmount(), 12.5);
  EXPECT_EQ(currencies->ResearchTokensController().GetAmount(), 3);
}

TEST_F(Economy, StatisticsKeepTheirKindsApart) {
  statistics->AddInt("X", 3);
  statistics->MaxInt("X", 2);
  EXPECT_EQ(statistics->GetInt("X"), 3);
  EXPECT_EQ(statistics->GetDouble("X"), 0);
}

TEST_F(Economy, DaysBeginAtMidnight) {
  auto& user = engine.Services().Get<kernel::UserModel>();
  auto& sessions = engine.Services().Get<ISessionsSystem>();
  user.first_session = 86400 * 20000 - 1;
  user.isfirstSessionOfDay = true;
  engine.Services().Get<kernel::ServerTimeController>().SetServerReferenceTime(86400 * 20000 + 1);
  EXPECT_EQ(sessions.GetDaysSinceFirstSession(), 1);
  EXPECT_EQ(sessions.GetSessionCount(), 1);
  user.first_session += 1;
  EXPECT_EQ(sessions.GetSessionCount(), 0) << "this is the very first one";
  sessions.AddActiveSessionToCount();
  EXPECT_EQ(sessions.GetSessionCount(), 1);
}

TEST(Stats, EachSourceHasOneShare) {
  LogCapture log;
  StatsController stats;
  Stat& stat = stats.GetStat("SPEED");
  int changes = 0;
  auto changed = stat.onModifierChanged.Subscribe([&](auto&, auto&, auto) { ++changes; });
  stat.AddOrReplaceModifier("A", 0.1f);
  stat.AddOrReplaceModifier("A", 0.3f);
  stat.AddModifier("A", 9);
  EXPECT_TRUE(log.Has(LogLevel::Error, "#STATS# tried to add a modifier that already existed"));
  stat.AddModifier("B", 0.2f);
  stat.RemoveModifier("A");
  stat.RemoveModifier("C");
  stat.SetBaseValue(1);
  EXPECT_FLOAT_EQ(stats.GetStat("SPEED").TotalValue(), 1.2f);
  EXPECT_EQ(changes, 4);
}

}  // namespace
}  // namespace ambervine::economy
