/*
 * Plays a new game by finger alone: it taps an unbuilt table, pays in the menu that opens, waits
 * until the work is ready, completes it with a second tap and starts the next level. SetUp has to
 * run first, because Money, Zone and TapZone reach the game through the container pointer it
 * stores. The zone's model is read to check results, while changes go through taps.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/application.h"
#include "economy/currencies/currency_service.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "ui/player.h"
#include "world/camera/camera_service.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

/// A new game, and a player who only has his finger.
class BuildingByHand : public testing::Test {
 protected:
  void SetUp() override {
    application.Start();
    player.WaitUntil([this] { return player.IsHome() && !engine.scenes.IsLoaded("Splash"); }, 30);
    services = &engine.scenes.Find("Game")->Services();
  }
  void TearDown() override { engine.scenes.NotifyQuit(); }
  double Money() {
    return services->Get<economy::ICurrencyService>().MoneyController().GetAmount();
  }
  zones::AmbervineZoneController& Zone(const std::string& id) {
    return dynamic_cast<zones::AmbervineZoneController&>(
        *services->Get<zones::IZonesSystem>().Find(id));
  }
  void TapZone(const std::string& id) {
    auto& camera = services->Get<world::CameraService>();
    // The world position is projected onto the screen without moving the camera, so the zone must
    // already be in view.
    Vector3 place = Zone(id).AmbervineView()->Object().Position();
    engine.input.Tap(camera.Camera().WorldToScreen(place));
    engine.RunFor(0.1);
  }

  LogCapture log;
  Engine engine;
  Application application{engine};
  ui::Player player{engine};
  Container* services = nullptr;
};

TEST_F(BuildingByHand, BringsATableAndItsNextLevel) {
  const std::string table = "S01_TABLE_01";
  TapZone(table);
  double money = Money();
  player.Tap("NotBuiltMenu/build");
  // The table costs 40 and up to 15 may come in meanwhile, so from 100 any amount up to 75 passes.
  EXPECT_LE(Money(), money - 40 + 15) << "paid, but for what a guest may have left meanwhile";
  // Readiness comes with time, but the level rises after the next tap on the table.
  player.WaitUntil([&] { return Zone(table).Model().readyToCompleteBuild; }, 30);
  player.WaitUntilHome();
  TapZone(table);
  player.WaitFor("GenericZoneMenu/build");
  EXPECT_EQ(Zone(table).Model().level, 1);
  player.Tap("GenericZoneMenu/build");
  EXPECT_TRUE(Zone(table).Build->IsBuilding());
  EXPECT_TRUE(player.CanTap("GenericZoneMenu/finish"));
  player.Tap("GenericZoneMenu/close");
  player.WaitUntilHome();
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

}  // namespace
}  // namespace ambervine::app
