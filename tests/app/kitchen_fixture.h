/*
 * Starts the whole application in a temporary folder and prepares one kitchen station for tests.
 * The order system of the "Game" scene is replaced before the start by one that hands out whatever
 * a test puts into pending. The constructor then waits until the game is playing, looks up the
 * station and the warehouse, fires the staff and takes away the rice, so a test begins with an
 * idle station.
 */
#pragma once

#include <set>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/application.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "game/system/game_system.h"
#include "people/employees/employees_system.h"
#include "people/game/ambervine_people_view.h"
#include "people/orders/orders_system.h"
#include "production/converters/converter_zone_controller.h"
#include "production/workers/converter_worker_controller.h"
#include "zones/storage/pending_transfer.h"
#include "zones/storage/transfer_container_system.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {

inline constexpr const char* kNigiri = "S01_KITCHEN_CONVERTER__NIGIRI";

struct Orders final : people::IOrdersSystem {
  std::vector<people::SubOrderItemModel> GetPendingSubOrdersForConverterId(
      const std::string& id) const override {
    // Asked for another station, it answers with no orders, so only this one gets work.
    return id == kNigiri ? pending : std::vector<people::SubOrderItemModel>();
  }
  std::vector<people::SubOrderItemModel> pending;
};

/// The first city without its first staff and rice, with orders that a test sets.
class TheKitchen : public testing::Test {
 protected:
  TheKitchen() : application(engine) {
    engine.scenes.Extend("Game", [this](Scene& scene) {
      scene.Services().Instance<people::IOrdersSystem>(orders).Instead();
    });
    application.Start();
    // An assertion that returns can't be used in a constructor, so a failed start is only noted
    // here.
    EXPECT_TRUE(engine.RunUntil(
        [this] {
          auto game = engine.scenes.FindAll<game::GameSystem>();
          return !game.empty() && game[0]->IsPlaying();
        },
        30));
    services = &engine.scenes.Find("Game")->Services();
    // The cast gives null for a zone of another kind, and station is used below without a check.
    station = dynamic_cast<production::ConverterZoneController*>(
        services->Get<zones::IZonesSystem>().Find(kNigiri));
    warehouse = services->Get<zones::IZonesSystem>().FindFirst<zones::WarehouseController>();
    auto& staff = services->Get<people::IEmployeesSystem>();
    for (auto* employee : staff.Employees()) staff.FireEmployee(employee->Id());
    station->StorageSub->InputContainer->RawData.SetAmount("RICE", 0, false);
  }
  // Runs before the members are destroyed, so the scenes quit while the orders still exist.
  ~TheKitchen() override { engine.scenes.NotifyQuit(); }

  int HireCook() {
    auto& staff = services->Get<people::IEmployeesSystem>();
    int id = staff.HireEmployee(*staff.CreateEmployee(false));
    staff.AssociateToZone(id, kNigiri);
    // Returns the newest entry in the station's own list of workers, not the employee's id from
    // above.
    return station->ConverterModel().WorkerIds().back();
  }
  /// Each once.
  std::set<std::string> Errors() const {
    // An error logged again and again counts as one, and the messages come out sorted.
    std::set<std::string> errors;
    for (const auto& entry : log.Entries()) {
      if (entry.level == LogLevel::Error) errors.insert(entry.message);
    }
    return errors;
  }
  int Made() const { return station->StorageSub->GetOutputItemAmount("NIGIRI_HUMBLE"); }

  TemporaryFolder folder;
  LogCapture log;
  Engine engine{{.dataFolder = folder.GetPath()}};
  Application application;
  Orders orders;
  Container* services = nullptr;
  production::ConverterZoneController* station = nullptr;
  zones::WarehouseController* warehouse = nullptr;
};

}  // namespace ambervine::app
