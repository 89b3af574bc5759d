/*
 * Lets the application run for 25 minutes of game time with a simulated player bound into its
 * scene, then checks that the money in hand and the building costs together stay within a factor
 * of two of the usual sum.
 */
#include <gtest/gtest.h>

#include "app/application.h"
#include "app/trial/gifts.h"
#include "app/trial/shop.h"
#include "app/trial/simple_player.h"
#include "economy/currencies/currency_service.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "production/garden/patch_zone.h"
#include "shell/screens/ui_ports.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

/// What is in hand, and what was paid for all that stands.
double Owned(Container& services) {
  double owned = services.Get<economy::ICurrencyService>().MoneyController().GetAmount();
  for (const auto* zone :
       services.Get<zones::IZonesSystem>().FindBuiltZones<zones::AmbervineZoneController>()) {
    // Levels count from 1, so a zone at level 3 adds the costs of levels 1, 2 and 3.
    for (int level = 1; level <= zone->Model().level; ++level) {
      owned += zone->AmbervineModel().GetBuildCost(level);
    }
  }
  return owned;
}

/// Whatever pays too much or too little, or costs nothing any more, shows here.
TEST(Trial, ASimplePlayerOwnsInTimeWhatTheCityIsMeantToBring) {
  constexpr int kMinutes = 25;
  constexpr double kUsual = 8500;
  LogCapture log;
  Engine engine;
  Application application{engine};
  engine.scenes.Extend("Game", [](Scene& scene) {
    Container& services = scene.Services();
    // These two take the place of the game's own bindings, while the three below are added to
    // them.
    services.Single<ui::IWelcomeMenu>().Instead();
    services.Single<production::ICropReplaceConfirmService>().Instead();
    services.Single<Gifts>();
    services.Single<Shop>();
    services.Single<SimplePlayer>();
  });
  application.Start();
  engine.view.isWatched = false;
  engine.RunFor(kMinutes * 60);
  const double owned = Owned(engine.scenes.Find("Game")->Services());
  // The usual 8500 allows what lies between 4250 and 17000.
  EXPECT_GT(owned, kUsual / 2);
  EXPECT_LT(owned, kUsual * 2);
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
  engine.scenes.NotifyQuit();
}

}  // namespace
}  // namespace ambervine::app
