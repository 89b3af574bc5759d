/*
 * Gives tests a started game and the means to act on it by touch. SetUp starts the application and
 * Enter waits for the home screen, then keeps the game scene's container, on which Get, Money,
 * Zone and TapZone depend.
 */
#pragma once

#include <string>

#include <gtest/gtest.h>

#include "app/application.h"
#include "economy/currencies/currency_service.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "ui/player.h"
#include "world/camera/camera_service.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {

/// A new game with its waiter, its cook and some rice, and a player who only has his finger.
class ByHand : public testing::Test {
 protected:
  void SetUp() override {
    application.Start();
    Enter();
  }
  void TearDown() override { engine.scenes.NotifyQuit(); }
  void Enter() {
    player.WaitUntil([this] { return player.IsHome() && !engine.scenes.IsLoaded("Splash"); }, 30);
    // Points into the scene loaded now, so a test that has it loaded anew must call Enter again.
    services = &engine.scenes.Find("Game")->Services();
  }

  template <class T>
  T& Get() {
    return services->Get<T>();
  }
  double Money() { return Get<economy::ICurrencyService>().MoneyController().GetAmount(); }
  template <class T = zones::AmbervineZoneController>
  T& Zone(const std::string& id) {
    // The id must name an existing zone of type T, as another type makes the cast throw
    // std::bad_cast.
    return dynamic_cast<T&>(*Get<zones::IZonesSystem>().Find(id));
  }
  void TapZone(const std::string& id) {
    auto& camera = Get<world::CameraService>();
    Vector3 place = Zone(id).AmbervineView()->Object().Position();
    camera.CenterOn(place, 0.5f, 0, 0);
    // The camera moves first, because the projection below must match where it stands at the tap.
    engine.RunFor(0.5);
    place.y += 0.5f;  // its feet may be hidden
    engine.input.Tap(camera.Camera().WorldToScreen(place));
    engine.RunFor(0.1);
  }

  LogCapture log;
  Engine engine;
  Application application{engine};
  ui::Player player{engine};
  Container* services = nullptr;
};

}  // namespace ambervine::app
