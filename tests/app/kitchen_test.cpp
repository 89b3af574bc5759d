#include <random>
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
namespace {

constexpr const char* kNigiri = "S01_KITCHEN_CONVERTER__NIGIRI";

struct Orders final : people::IOrdersSystem {
  std::vector<people::SubOrderItemModel> GetPendingSubOrdersForConverterId(
      const std::string& id) const override {
    return id == kNigiri ? pending : std::vector<people::SubOrderItemModel>();
  }
  std::vector<people::SubOrderItemModel> pending;
};

/// The first city, with a cook and orders that a test sets.
class TheKitchen : public testing::Test {
 protected:
  TheKitchen() : application(engine) {
    application.Start();
    EXPECT_TRUE(engine.RunUntil(
        [this] {
          auto game = engine.scenes.FindAll<game::GameSystem>();
          return !game.empty() && game[0]->IsPlaying();
        },
        30));
    services = &engine.scenes.Find("Game")->Services();
    services->Instance<people::IOrdersSystem>(orders).Instead();
    station = dynamic_cast<production::ConverterZoneController*>(
        services->Get<zones::IZonesSystem>().Find(kNigiri));
    warehouse = services->Get<zones::IZonesSystem>().FindFirst<zones::WarehouseController>(
        [](const auto&) { return true; });
  }
  ~TheKitchen() override { engine.scenes.NotifyQuit(); }

  int HireCook() {
    auto& staff = services->Get<people::IEmployeesSystem>();
    int id = staff.HireEmployee(*staff.CreateEmployee(false));
    staff.AssociateToZone(id, kNigiri);
    return station->ConverterModel().WorkerIds().back();
  }
  /// Each once.
  std::set<std::string> Errors() const {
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

TEST_F(TheKitchen, CooksWhatIsOrderedOfWhatTheWarehouseHas) {
  ASSERT_TRUE(station && warehouse);
  int cook = HireCook();
  orders.pending = {{"NIGIRI_HUMBLE", 2}};
  engine.RunFor(20);
  EXPECT_EQ(Made(), 0) << "there is no rice";
  warehouse->TryAddAmount("RICE", 5);
  EXPECT_TRUE(engine.RunUntil([this] { return Made() == 2; }, 120));
  orders.pending.clear();
  engine.RunFor(20);
  EXPECT_EQ(Made(), 2);
  EXPECT_EQ(warehouse->GetItemAmount("RICE") + station->StorageSub->GetIngredientItemAmount("RICE"),
            3);
  auto* worker = dynamic_cast<production::ConverterWorkerController*>(
      services->Get<people::IEmployeesSystem>().Find(cook));
  ASSERT_TRUE(worker);
  EXPECT_TRUE(worker->Storage->RawData.IsEmpty());
  EXPECT_THAT(Errors(), testing::IsEmpty());
}

/// Counts rice, also that in dishes: each nigiri takes one.
class TheKitchensBooks : public TheKitchen {
 protected:
  TheKitchensBooks() : storages(services->Get<zones::TransferContainerSystem>()) {}

  int Rice() const {
    int rice = 0;
    for (const zones::StorageContainer* storage : storages.Containers()) {
      for (const auto& [item, amount] : storage->RawData.Items()) {
        EXPECT_GE(amount, 0);
        rice += amount;
      }
    }
    // What is promised to the output and no longer in the input is being cooked.
    auto sum = [](const auto& transfers) {
      int amount = 0;
      for (const auto& transfer : transfers) amount += transfer->Amount();
      return amount;
    };
    const auto& kitchen = *station->StorageSub;
    return rice + sum(kitchen.OutputContainer->TransferOps.IncomingTransfers()) -
           sum(kitchen.InputContainer->TransferOps.OutgoingTransfers());
  }
  /// In the cooks' hands.
  int Carried() const {
    int carried = 0;
    for (auto* each : services->Get<people::IEmployeesSystem>().Employees()) {
      auto* cook = dynamic_cast<production::ConverterWorkerController*>(each);
      if (cook && cook->Storage) carried += cook->Storage->RawData.SharedAmount();
    }
    return carried;
  }
  int HireOrdinaryCook() {
    int id = HireCook();
    dynamic_cast<people::EmployeeController*>(services->Get<people::IEmployeesSystem>().Find(id))
        ->SetTraits({});
    return id;
  }
  const zones::TransferContainerSystem& storages;
};

TEST_F(TheKitchensBooks, AddUpWhateverHappens) {
  std::mt19937 random(3);
  auto pick = [&](int count) { return static_cast<int>(random() % count); };
  auto& staff = services->Get<people::IEmployeesSystem>();
  std::vector<int> cooks{HireOrdinaryCook(), HireOrdinaryCook()};
  int delivered = 0, sold = 0, eaten = 0, discarded = 0;
  for (int frame = 0; frame < 240 * 60; ++frame) {
    if (frame % 90 == 0) {
      int before = Rice();
      switch (pick(9)) {
        case 0:
        case 1: {
          int added = warehouse->TryAddAmount("RICE", pick(12)).AmountAdded();
          delivered += added;
          break;
        }
        case 2: {
          int amount = pick(1 + warehouse->GetItemAmount("RICE") / 2);
          if (warehouse->SellItem("RICE", amount)) sold += amount;
          break;
        }
        case 3: {
          int amount = Made();
          eaten += amount;
          station->StorageSub->OutputContainer->RawData.SetAmount("NIGIRI_HUMBLE", 0, false);
          break;
        }
        case 4: {  // in the middle of his work
          if (pick(3) > 0) break;
          std::size_t who = pick(2);
          staff.FireEmployee(cooks[who]);
          cooks[who] = HireOrdinaryCook();
          discarded += before - Rice();
          break;
        }
        case 5:
          warehouse->Load(*warehouse->Save());
          break;
        default:
          orders.pending = {{"NIGIRI_HUMBLE", pick(6)}};
      }
    }
    int before = Rice(), carried = Carried();
    engine.Frame();
    int lost = before - Rice();
    ASSERT_GE(lost, 0) << "out of nothing in frame " << frame;
    // Only what a cook brings and the station has no room for may go.
    ASSERT_TRUE(lost == 0 || carried - Carried() >= lost) << lost << " lost in frame " << frame;
    discarded += lost;
    ASSERT_EQ(Rice() + sold + eaten + discarded, delivered) << "in frame " << frame;
  }
  EXPECT_GT(eaten, 5);
  EXPECT_LT(discarded, delivered / 4);

  orders.pending.clear();
  engine.RunFor(60);
  for (const zones::StorageContainer* storage : storages.Containers()) {
    EXPECT_TRUE(storage->TransferOps.IncomingTransfers().empty()) << storage->OwnerId();
    EXPECT_TRUE(storage->TransferOps.OutgoingTransfers().empty()) << storage->OwnerId();
  }
  for (int id : cooks) {
    auto* cook = dynamic_cast<production::ConverterWorkerController*>(staff.Find(id));
    ASSERT_TRUE(cook);
    EXPECT_EQ(cook->Storage->TransferOps.GetAvailableEmptySpace("RICE"),
              cook->GetGlobalStorageCapacity());
  }
}

}  // namespace
}  // namespace ambervine::app
