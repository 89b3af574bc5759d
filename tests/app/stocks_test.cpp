/*
 * Follows rice from the suppliers through the warehouse and the kitchen. One test waits for two
 * rounds of deliveries. The other makes random moves between frames and keeps books: what was
 * delivered must equal what is stored, being cooked, sold, eaten or discarded. Its fixture sums
 * over the storages of the whole transfer system, so rice may change hands without changing the
 * sum.
 */
#include <random>

#include "app/kitchen_fixture.h"
#include "economy/research/investigations_system.h"
#include "zones/suppliers/suppliers_system.h"

namespace ambervine::app {
namespace {

TEST_F(TheKitchen, GetsItsRiceFromTheSuppliers) {
  services->Get<zones::IZonesSystem>().Find("S01_SUPPLIERS")->LevelUp();
  services->Get<economy::IInvestigationsSystem>().TryFinishInvestigation(
      "INV_GUNKAN_WAKAME_RECIPE");
  engine.Frame();
  auto& suppliers = services->Get<zones::ISuppliersSystem>();
  suppliers.MakeOrUpdateRequest("RICE", 9);
  suppliers.MakeOrUpdateRequest("SEAWEED", 5);
  // One second more than the round takes, so the goods have left but not arrived.
  engine.RunFor(suppliers.Duration() + 1);
  EXPECT_TRUE(suppliers.IsDelivering());
  EXPECT_EQ(warehouse->GetItemAmount("RICE"), 0) << "it is on its way";
  EXPECT_TRUE(engine.RunUntil([this] { return warehouse->GetItemAmount("RICE") == 9; }, 10));
  EXPECT_EQ(warehouse->GetItemAmount("SEAWEED"), 5);
  // The request stands after it was met: a second round brings 9 again, and 9 + 9 = 18.
  engine.RunFor(suppliers.Duration() + 10);
  EXPECT_EQ(warehouse->GetItemAmount("RICE"), 18);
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
    // Take one rice for one nigiri: while both transfers are open they cancel, 1 - 1 = 0. Once it
    // has left the input, 1 - 0 = 1 stands for it until the dish lies in the output.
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
  // A fixed seed gives the same sequence of numbers in each run, so a failure can be looked for
  // again.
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
          // Books what was really added, which may be less than was asked.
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
          // What the cook still held goes with him and is booked here, as the check after the
          // frame would miss it.
          discarded += before - Rice();
          break;
        }
        case 5:
          // Loading its own save in the middle of transfers must change no amount.
          warehouse->Load(*warehouse->Save());
          break;
        default:
          orders.pending = {{"NIGIRI_HUMBLE", pick(6)}};
      }
    }
    // Read again after the move, so that the loss tells of this frame alone.
    int before = Rice(), carried = Carried();
    engine.Frame();
    int lost = before - Rice();
    ASSERT_GE(lost, 0) << "out of nothing in frame " << frame;
    // Only what a cook brings and the station has no room for may go.
    ASSERT_TRUE(lost == 0 || carried - Carried() >= lost) << lost << " lost in frame " << frame;
    discarded += lost;
    ASSERT_EQ(Rice() + sold + eaten + discarded, delivered) << "in frame " << frame;
  }
  // Guards against a run in which hardly anything was cooked, where the books would balance idly.
  EXPECT_GT(eaten, 5);
  EXPECT_LT(discarded, delivered / 4);

  orders.pending.clear();
  engine.RunFor(60);
  // With no orders left, each promise must have been kept or withdrawn; one left open would keep
  // room or goods reserved.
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
