/*
 * Checks that a CurrencyController counts, reports and stores an amount. The Purse stands in for
 * storage and keeps the model in memory, and the recorder collects the analytics lines. The
 * container makes the player and is declared before it, so it outlives the controller.
 */
#include "generic/currency/currency_controller.h"

#include <gmock/gmock.h>

#include "engine/container/container.h"
#include "kernel/analytics_recorder.h"

namespace ambervine::generic {
namespace {

struct Purse final : ICurrencyPersistenceService {
  CurrencyModel kept;
  CurrencyModel Load() override { return kept; }
  void Save(const CurrencyModel& model) override { kept = model; }
};

// The purse comes first because the controller is built with a reference to it.
struct Player {
  Purse purse;
  CurrencyController coins{"coins", purse};
};

class Currency : public testing::Test {
 protected:
  // This body runs after `player` has been made, so the provider is registered later than the
  // controller is built.
  Currency() { services.Instance<core::IAnalyticsProvider>(analytics); }
  AnalyticsRecorder analytics;
  Container services;
  std::unique_ptr<Player> player = services.Make<Player>();
  CurrencyController& coins = player->coins;
};

TEST_F(Currency, IsCountedAndReported) {
  double spent = 0;
  Subscription purse = coins.onSpent.Subscribe([&](double amount, auto...) { spent += amount; });
  coins.AddAmount(5.5, "SHOP", "CHAIR");
  // Spending more than the 5.5 held is refused and changes nothing, so the exact amount can be
  // spent next.
  EXPECT_FALSE(coins.SpendAmount(6, "SHOP", "TABLE"));
  EXPECT_TRUE(coins.SpendAmount(5.5, "SHOP", "TABLE"));
  EXPECT_EQ(spent, 5.5);
  coins.SetAmount(3);
  coins.SetSendAnalytics(false);
  coins.AddAmount(1, "", "");
  EXPECT_EQ(coins.GetAmount(), 4);
  // Setting to 3 from 0 counts as income too: 5.5 + 3 + 1 = 9.5. Spending takes nothing off.
  EXPECT_EQ(coins.GetAccumulatedAmount(), 9.5);
  // Reports are rounded, 5.5 to 6, and the last coin is missing because analytics were switched
  // off before it.
  EXPECT_THAT(analytics.lines,
              testing::ElementsAre("resource coins 6", "resource coins 6", "resource coins 3"));
  // Clears the current and the accumulated amount but leaves the lifetime total.
  coins.ResetCurrency();
  EXPECT_EQ(coins.GetAmount() + coins.GetAccumulatedAmount(), 0);
  EXPECT_EQ(coins.GetLifeTimeAmount(), 9.5);
}

TEST_F(Currency, IsKept) {
  // Loading an empty model must not wipe out the currency's type.
  coins.Load();
  EXPECT_EQ(coins.CurrencyType(), "coins") << "nothing was kept";
  coins.AddAmount(7, "", "");
  coins.Save();
  // Changes the amount in memory and not in the purse, so the load brings back 7.
  coins.SetAmount(0);
  coins.Load();
  EXPECT_EQ(coins.GetAmount(), 7);
}

}  // namespace
}  // namespace ambervine::generic
