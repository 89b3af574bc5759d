#include <stdexcept>

#include <gtest/gtest.h>

#include "app/application.h"
#include "economy/currencies/currency_service.h"
#include "economy/research/investigations_system.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "ui/player.h"
#include "ui/travel/travel_ui_service.h"
#include "world/city/city_system.h"

namespace ambervine::app {
namespace {

struct LostNotes final : economy::IInvestigationsSystem {
  void ResetAllInvestigations() override { throw std::runtime_error("The notes are lost"); }
};

class Travel : public testing::Test {
 protected:
  void Enter() {
    application.Start();
    WaitForTheCity();
  }
  void WaitForTheCity() {
    player.WaitUntil([this] { return player.IsHome() && !engine.scenes.IsLoaded("Splash"); }, 30);
  }
  template <class T>
  T& Get() {
    return engine.scenes.Find("Game")->Services().Get<T>();
  }
  economy::CurrencyController& Money() {
    return Get<economy::ICurrencyService>().MoneyController();
  }
  int Level() { return Get<world::CitySystem>().CurrentLoadedCity()->level; }
  void TearDown() override { engine.scenes.NotifyQuit(); }

  LogCapture log;
  Engine engine;
  Application application{engine};
  ui::Player player{engine};
};

TEST_F(Travel, LeadsToTheNextCityForItsPrice) {
  Enter();
  int cost = Get<ui::TravelUIService>().NextCityCost();
  Money().SetAmount(cost - 1);
  Get<ui::TravelUIService>().TravelToNextCity(false);
  EXPECT_TRUE(log.Has(LogLevel::Error, "#TRAVEL# could not afford travel cost"));
  engine.RunFor(3);
  EXPECT_EQ(Level(), 1);
  Money().SetAmount(cost);
  Get<ui::TravelUIService>().TravelToNextCity(false);
  engine.RunFor(3);
  WaitForTheCity();
  EXPECT_EQ(Level(), 2);
}

TEST_F(Travel, GivesThePriceBackWhenItFails) {
  LostNotes notes;
  engine.scenes.Extend("Game", [&](Scene& scene) {
    scene.Services().Instance<economy::IInvestigationsSystem>(notes).Instead();
  });
  Enter();
  double money = Get<ui::TravelUIService>().NextCityCost() + 7;
  Money().SetAmount(money);
  Get<ui::TravelUIService>().TravelToNextCity(false);
  engine.RunFor(3);
  WaitForTheCity();
  EXPECT_EQ(Level(), 1);
  EXPECT_GE(Money().GetAmount(), money);
}

}  // namespace
}  // namespace ambervine::app
