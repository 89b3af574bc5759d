/*
 * Runs the whole application on an engine of its own until the game scene stands alone, then fixes
 * what guests order, so that tests of people start from the same state. The helpers reach
 * services, zones and staff through the game scene and work only once Enter has succeeded. Enter
 * may be repeated after the scene is loaded anew, which also lays the deck again.
 */
#pragma once

#include <set>
#include <string>
#include <vector>

#include <gtest/gtest.h>

#include "app/application.h"
#include "economy/currencies/currency_service.h"
#include "engine/base/log.h"
#include "engine/behaviour/behaviour.h"
#include "engine/engine.h"
#include "people/clients/client_controller.h"
#include "people/employees/employees_system.h"
#include "people/waiters/waiter_controller.h"
#include "production/converters/converter_zone_controller.h"
#include "shell/decks/deck_system.h"
#include "shell/fsm/fsm.h"
#include "zones/room/hall.h"
#include "zones/zone/zones_system.h"

namespace ambervine::people {

/// A new game with a waiter and a cook, in which the player does nothing.
class NewGame : public testing::Test {
 protected:
  void SetUp() override {
    application.Start();
    Enter();
  }
  void Enter() {
    ASSERT_TRUE(engine.RunUntil(
        [&] { return engine.scenes.IsLoaded("Game") && !engine.scenes.IsLoaded("Splash"); }, 30));
    // With a single entry in the deck, guests can order nothing but this dish.
    Get<shell::IDeckSystem>().PrepareCustomDeck({"CLIENT_ORDERS", {{"NIGIRI_HUMBLE", 1}}});
  }
  template <class T>
  T& Get() {
    // Looked up on each call, so it answers with the services of the game scene that is loaded
    // now.
    return engine.scenes.Find("Game")->Services().Get<T>();
  }
  double Money() { return Get<economy::ICurrencyService>().MoneyController().GetAmount(); }
  std::vector<ClientController*> Guests() { return Get<IClientsSystem>().Clients(); }
  template <class T>
  T& Zone() {
    // Dereferenced without a check: a zone of this type must already be built.
    return *Get<zones::IZonesSystem>().FindFirst<T>([](const T& zone) { return zone.IsBuilt(); });
  }
  void BringRice() {
    Zone<production::ConverterZoneController>().StorageSub->InputContainer->RawData.SetAmount(
        "RICE", 10, false);
  }
  WaiterController* Waiter() {
    // The condition accepts whichever waiter is found. There may be none, which IsWaiterIn allows
    // for by answering false.
    return Get<IEmployeesSystem>().Find<WaiterController>([](const auto&) { return true; });
  }
  bool IsWaiterIn(const char* state) {
    return Waiter() && Waiter()->Fsm()->Object().Get<Behaviour>()->CurrentState() == state;
  }
  /// Each once.
  std::set<std::string> Errors() const {
    std::set<std::string> errors;
    for (const auto& entry : log.Entries()) {
      if (entry.level == LogLevel::Error) errors.insert(entry.message);
    }
    return errors;
  }
  void HireFor(const std::string& zoneId) {
    auto& employees = Get<IEmployeesSystem>();
    // The order is fixed: an employee is created, then hired, and what hiring returns is tied to
    // the zone.
    employees.AssociateToZone(employees.HireEmployee(*employees.CreateEmployee(false)), zoneId);
  }
  void HireWaiter() { HireFor(Zone<zones::ClientsHallZoneController>().Model().id); }

  // The order of these members matters. The log is made first and destroyed last, so it hears the
  // engine and the application start and end, and the application needs an engine that already
  // exists.
  LogCapture log;
  Engine engine;
  app::Application application{engine};
};

}  // namespace ambervine::people
