/*
 * Checks that a flight of coins is only a show: the balance changes at once and the elements land
 * on their tab later. The fixture sets up the currencies from a small piece of game data, then the
 * effects service with a tab for each of two resources. The tests move the engine's clock forward
 * and read from Tab what has landed.
 */
#include <gtest/gtest.h>

#include "economy/currencies/currency_service.h"
#include "economy/economy_ports.h"
#include "economy/statistics/statistics_system.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "kernel/data/game_static_model.h"
#include "kernel/user/user_model.h"
#include "ui/effects/resource_effect_target.h"
#include "ui/effects/resource_effects_service.h"

namespace ambervine::ui {
namespace {

struct Tab final : ResourceEffectTarget {
  void OnResourceElementReaches(double, int, int) override { ++landed; }
  // Writes each count with a space after it, so that the number and the order of the calls can be
  // checked together.
  void OnAllResourceElementsReached(int count) override { ends += std::to_string(count) + " "; }
  int landed = 0;
  std::string ends;
};

class ResourceEffects : public testing::Test {
 protected:
  ResourceEffects() {
    Container& services = engine.Services();
    services.Single<kernel::GameStaticModel>();
    services.Single<kernel::UserModel>();
    services.Install<economy::StatisticsInstaller>();
    services.Defaults<economy::IUpdateQuestsService>();
    services.Install<economy::CurrencyModuleInstaller>();
    // The resources have to be in the static data before the currency service is fetched and
    // initialized.
    FillFromJson(R"({"resources": {"money": {"id": "money", "is_primary": true},
                     "research_tokens": {"id": "research_tokens", "is_primary": true}}})",
                 services.Get<kernel::GameStaticModel>());
    currencies = &services.Get<economy::CurrencyService>();
    currencies->Initialize();
    SceneObject& header = engine.scenes.Lasting().Create("header");
    header.Add<Element>().size = {540, 40};
    tab = header.Add<Tab>();
    effects = &ResourceEffectsService::AddTo(engine.scenes.Lasting());
    // Configurations are named in capitals, while the resources in the data above have small
    // letters. Both lead to the same tab here.
    effects->_configurations = {{"MONEY", "coin", tab}, {"RESEARCH_TOKENS", "microscope", tab}};
    services.Instance<economy::IResourceEffectsService>(*effects);
    effects->Initialize();
  }
  // Declared before the engine, so it is there first and goes last, and also hears what the engine
  // logs while it is taken down.
  LogCapture log;
  Engine engine;
  economy::CurrencyService* currencies;
  Ref<Tab> tab;
  ResourceEffectsService* effects;
};

TEST_F(ResourceEffects, OnlyShowWhatTheBalanceHasAlready) {
  economy::CurrencyController& money = currencies->MoneyController();
  money.AddAmountWithAnimationFromUIPoint(500, {270, 480});
  // The whole sum is there before a single frame has passed.
  EXPECT_EQ(money.GetAmount(), 500);
  engine.RunFor(0.5);
  EXPECT_EQ(tab->landed, 0);
  engine.RunFor(0.4);
  EXPECT_GE(tab->landed, 1) << "the first comes soon";
  engine.RunFor(3);
  EXPECT_EQ(tab->landed, 4);
  // The end is told twice, first with 5 and then with 0, next to the four single landings.
  EXPECT_EQ(tab->ends, "5 0 ");
  EXPECT_EQ(money.GetAmount(), 500);
}

TEST_F(ResourceEffects, ShowNothingForUnknownCurrenciesAndAfterTheirEnd) {
  // A resource without a configuration gives an error in the log and no flight.
  effects->ShowCurrencyFlightFromUiPoint("SHELLS", 5, {0, 0});
  EXPECT_TRUE(log.Has(LogLevel::Error, "Couldn't find configuration for SHELLS type of resource."));
  effects->ShowCurrencyExplosionFromUiPosition("MONEY", {100, 100});
  effects->ShowCurrencyFlightFromUiPoint("MONEY", 500, {270, 480});
  engine.RunFor(0.1);
  effects->Dispose();
  // Longer than the 3.9 seconds in which everything landed in the test above, so nothing can still
  // be on its way.
  engine.RunFor(4);
  EXPECT_EQ(tab->landed, 0);
}

}  // namespace
}  // namespace ambervine::ui
