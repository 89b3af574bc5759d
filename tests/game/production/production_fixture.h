/*
 * Sets up the game's services in an Engine for the production tests, with doubles for analytics,
 * sessions, orders and requirements. The constructor installs the services, binds the doubles and
 * then fills the static data with five items, three recipes, two converters and two zones. The
 * doubles are plain members of the fixture, so a test changes what the services are told by
 * changing pending or locked. Tests then fetch services with Get and build their scene with
 * AddStation, followed by AddWorker for a station that needs someone.
 */
#pragma once

#include <string>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "economy/requirements/requirements_system.h"
#include "economy/research/investigations_system.h"
#include "economy/sessions/sessions_system.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "game/system/game_installer.h"
#include "game/system/game_system.h"
#include "people/employees/employees_system.h"
#include "people/game/ambervine_people_system.h"
#include "people/orders/orders_system.h"
#include "production/converters/converter_zone_controller.h"
#include "production/workers/converter_worker_controller.h"
#include "shell/analytics/game_analytics.h"
#include "shell/bonuses/bonuses_system.h"
#include "shell/data/game_static_model.h"
#include "zones/zone/zones_system.h"

namespace ambervine::production {

/// What the clients have ordered.
struct Orders final : people::IOrdersSystem {
  // The same orders are given for every converter, whatever its id. A test with two stations
  // therefore has both see all of pending.
  std::vector<people::SubOrderItemModel> GetPendingSubOrdersForConverterId(
      const std::string&) const override {
    return pending;
  }
  // Leaves pending as it is and only counts, so that a test can tell whether a refresh was asked
  // for.
  void UpdateConverterOrders(const std::string&) override { ++updates; }
  std::vector<people::SubOrderItemModel> pending;
  int updates = 0;
};

/// Locks the items that it names.
struct Locks final : economy::IRequirementsSystem {
  // The level is ignored: a named item is locked at every level, and an item that isn't named is
  // free at every level. Ids must match exactly.
  bool HasPendingLevelRequirements(const std::string& id, int) const override {
    return std::find(locked.begin(), locked.end(), id) != locked.end();
  }
  std::vector<std::string> locked;
};

/// The whole game's services, with a few goods and dishes, and stations that nobody sees.
class ProductionFixture : public testing::Test {
 protected:
  ProductionFixture() {
    Container& services = engine.Services();
    services.Install<shell::GameDataInstaller>();
    // The game installer takes the world as an argument, so its object has to exist before that
    // installer runs.
    auto& world = engine.scenes.Main().Create("World").Add<game::GameSystem>();
    services.Install(game::AmbervineGameInstaller{engine.assets, world});
    // The doubles are bound after the installers and before the first service is fetched, so that
    // services made later are given these.
    services.Instance<shell::IAnalyticsService>(analytics).Instead();
    services.Instance<economy::ISessionsSystem>(sessions);
    services.Instance<people::IOrdersSystem>(orders);
    services.Instance<economy::IRequirementsSystem>(locks);
    // NIGIRI has lists for its quality and MAKI has none, so both cases can be tested. NIGIRI_R
    // and MAKI_R share RICE, while MAKI_R and SAUCE_R share FISH. Prices, amounts and times are
    // used in the expectations of several tests, so a changed number here breaks sums elsewhere.
    // Derived fixtures fill the same model again, and tables that they don't name, such as the
    // recipes, stay as they are here.
    FillFromJson(R"({
      "kitchenItems": {
        "RICE": {"id": "RICE", "sell_price": 1, "sort_index": 2},
        "FISH": {"id": "FISH", "sell_price": 4, "sort_index": 1},
        "SAUCE": {"id": "SAUCE", "sell_price": 20, "sort_index": 3},
        "NIGIRI": {"id": "NIGIRI", "sell_price": 10, "quality_investigation": "NIGIRI_QUALITY",
                   "quality_sell_bonus": [0.5, 1], "quality_tip_bonus": [0.25]},
        "MAKI": {"id": "MAKI", "sell_price": 30}
      },
      "recipes": {
        "NIGIRI_R": {"id": "NIGIRI_R", "output": "NIGIRI", "produce_amount": 1,
                     "ingredients": ["RICE"], "ingredients_amount": [2], "production_time": 5},
        "MAKI_R": {"id": "MAKI_R", "output": "MAKI", "produce_amount": 3,
                   "ingredients": ["RICE", "FISH"], "ingredients_amount": [1, 1],
                   "production_time": 8},
        "SAUCE_R": {"id": "SAUCE_R", "output": "SAUCE", "produce_amount": 1,
                    "ingredients": ["FISH"], "ingredients_amount": [1], "production_time": 3}
      },
      "people": {"CONVERTER_WORKER": {"id": "CONVERTER_WORKER", "type": "CONVERTER_WORKER"}},
      "employeeAttributes": {"CARRY_CAPACITY_RAW_MATERIAL": {"id": "CARRY_CAPACITY_RAW_MATERIAL",
                                                             "value": 3}},
      "converters": {
        "STATION": {"id": "STATION", "recipe_ids": ["NIGIRI_R", "MAKI_R"],
                    "converter_type": "ON_DEMAND"},
        "STOCK": {"id": "STOCK", "recipe_ids": ["NIGIRI_R", "MAKI_R", "SAUCE_R"],
                  "converter_type": "CONTINUOUS"}
      },
      "zones": {
        "STATION": {"id": "STATION", "controller_type": "Converter", "maxLevel": 1,
                    "initial": true},
        "WAREHOUSE": {"id": "WAREHOUSE", "controller_type": "Warehouse", "maxLevel": 1,
                      "initial": true}
      }
    })",
                 services.Get<shell::AmbervineGameStaticModel>());
  }

  // Without an id this asks for the unnamed binding. Services that share an interface, such as the
  // game services, are told apart by their id.
  template <class T>
  T& Get(const BindingId& id = {}) {
    return engine.Services().Get<T>(id);
  }
  // The id is the new zone's own, while its data are those of STATION, so a test can have several
  // stations with the same recipes. Level 1 makes it a built one. If the data named another kind
  // of controller, the cast would throw std::bad_cast and the test would fail here.
  ConverterZoneController& AddStation(const std::string& id) {
    zones::ZoneController& zone = *Get<zones::IZonesSystem>().Create(id, "STATION");
    zone.Model().level = 1;
    return dynamic_cast<ConverterZoneController&>(zone);
  }
  // The worker is hired first and then tied to the station from both sides: he learns his zone,
  // and the station learns his id. The station needs its level before this, which AddStation sees
  // to.
  ConverterWorkerController& AddWorker(ConverterZoneController& station) {
    auto& worker = dynamic_cast<ConverterWorkerController&>(
        *Get<people::IAmbervinePeopleSystem>().CreateController(
            people::eAmbervinePeopleType::CONVERTER_WORKER));
    Get<people::IEmployeesSystem>().HireEmployee(worker);
    worker.AssociatedZone->AssociateZone(station.ZoneId(), false);
    station.OnEmployeeAssignedToZone(worker.Id());
    return worker;
  }

  struct Analytics final : shell::IAnalyticsService {
    void SendAnalytic(const std::string&, const Categories&, std::optional<float>) override {}
    void SendDailyAnalytic(const std::string&, const Categories&, float) override {}
    void SendVideoAnalytic(const std::string&, const std::string&) override {}
    void SendInfluencerAnalytic(const std::string&, const std::string&) override {}
  };
  // Answers as on the first day, in the first session, so nothing that depends on earlier play
  // comes into effect.
  struct Sessions final : economy::ISessionsSystem {
    void AddActiveSessionToCount() override {}
    int GetSessionCount() const override { return 1; }
    int GetDaysSinceFirstSession() const override { return 0; }
  };

  // Declared before the engine, so it is there while the engine and its services are built and is
  // destroyed after them. Tests can therefore also find errors logged during the set-up.
  LogCapture log;
  Engine engine;
  Analytics analytics;
  Sessions sessions;
  Orders orders;
  Locks locks;
};

}  // namespace ambervine::production
