/*
 * Checks that storages keep to their limits and that transfers between them neither create nor
 * lose items. An owner supplies the limits of its storage and records the events it hears. A
 * transfer reserves stock at the source and room at the carrier and the target, then moves through
 * pick-up and delivery, in several rounds if needed. The last test mixes all these operations at
 * random and balances the books after every step.
 */
#include <climits>
#include <random>

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/engine.h"
#include "zones/storage/pending_transfer.h"
#include "zones/storage/transfer_container_system.h"
#include "zones/storage/transfer_use_cases.h"

namespace ambervine::zones {
namespace {

using Amounts = Table<std::string, int>;

/// An owner with one storage, who writes down what he hears.
struct Owner final : IStorageDataProvider, IStorageEventsListener {
  Owner(Container& services, const std::string& id, int capacity, int itemCapacity = INT_MAX)
      : id(id), capacity(capacity), itemCapacity(itemCapacity) {
    // Created in the body, when the id and limits are already set, because the storage receives
    // this object as its provider and listener.
    storage = services.Get<ITransferContainerSystem>().Create(eStorageContainerType::Warehouse,
                                                              *this, this);
  }
  StorageOwnership Ownership() const override { return {id, StorageOwnership::PEOPLE}; }
  int GetGlobalStorageCapacity() const override { return capacity; }
  int GetStorageCapacity(const std::string&, const StorageContainer&) const override {
    // The same limit holds for every item. With the default INT_MAX, in practice just the shared
    // capacity counts.
    return itemCapacity;
  }
  bool IsStorageAvailable() const override { return isAvailable; }
  void OnAmountAdded(StorageContainer&, const std::string& item, int amount) override {
    heard += "+" + std::to_string(amount) + item + " ";
  }
  void OnAmountRemoved(StorageContainer&, const std::string& item, int amount) override {
    heard += "-" + std::to_string(amount) + item + " ";
  }
  void OnContainerChanged(StorageContainer&) override { heard += "changed "; }
  void OnClear(StorageContainer&) override { heard += "clear "; }

  int Has(const std::string& item) const { return storage->RawData.GetItemAmount(item); }
  bool HasNoTransfers() const {
    return storage->TransferOps.IncomingTransfers().empty() &&
           storage->TransferOps.OutgoingTransfers().empty();
  }

  std::string id;
  int capacity, itemCapacity;
  bool isAvailable = true;
  std::string heard;
  // Declared last and so destroyed first, while the fields its callbacks use still exist.
  std::unique_ptr<StorageContainer> storage;
};

struct StorageTest : testing::Test {
  StorageTest() {
    engine.Services().Single<TransferContainerSystem, ITransferContainerSystem>();
    engine.Services().Single<IStorageEventsEmitter>();
  }
  LogCapture log;
  Engine engine;
};

// The shelf holds 10 in all and 6 of one item. Of the second 10 RICE only 2 fit, and AddAmount
// logs an error for the rest. TryAddAmount then returns the 4 FISH that fill the shelf.
TEST_F(StorageTest, HoldsWhatFitsAndTellsItsOwner) {
  Owner shelf(engine.Services(), "shelf", 10, 6);
  StorageRawData& items = shelf.storage->RawData;
  items.AddAmount("RICE", 4);
  items.AddAmount("RICE", 10);
  EXPECT_TRUE(log.Has(LogLevel::Error, "Available space is 2 and trying to add 10."));
  EXPECT_TRUE(items.IsFull("RICE"));
  EXPECT_EQ(items.TryAddAmount("FISH", 9), 4);
  EXPECT_TRUE(items.SharedIsFull());
  EXPECT_EQ(std::exchange(shelf.heard, ""), "+4RICE changed +2RICE changed +4FISH changed ");

  items.SubtractAmount("FISH", 5);
  // The listener hears the 5 that were asked for, although 4 were there; the stock itself stops at
  // zero.
  EXPECT_EQ(shelf.heard, "-5FISH changed ");
  EXPECT_EQ(shelf.Has("FISH"), 0);
  auto& storages = engine.Services().Get<ITransferContainerSystem>();
  // The shelf is still found for FISH after the last one has gone.
  EXPECT_EQ(storages.FindContainer(eStorageContainerType::Warehouse, "FISH"), shelf.storage.get());

  // Six held against a capacity of 3 must count as no room, not as negative room, and the surplus
  // stays.
  shelf.capacity = 3;  // less than it holds
  EXPECT_EQ(items.TryAddAmount("FISH", 2), 0);
  EXPECT_EQ(shelf.Has("RICE"), 6);
}

// Loading passes over the capacity: 42 items return to a shelf for 5, so a save isn't cut down
// when limits have shrunk.
TEST_F(StorageTest, RestoresMoreThanFitsNow) {
  Owner shelf(engine.Services(), "shelf", 5);
  shelf.storage->Load({{"RICE", 40}, {"FISH", 2}});
  EXPECT_EQ(shelf.storage->ToDictionary(), (Amounts{{"RICE", 40}, {"FISH", 2}}));
}

struct TransferTest : StorageTest {
  std::shared_ptr<PendingTransfer> Reserve(int amount) {
    return TransferUseCases::ReserveTransfer(*kitchen.storage, *waiter.storage, *guest.storage,
                                             "NIGIRI", amount);
  }
  int Possible() const {
    return TransferUseCases::GetMaxTransferAmount(*kitchen.storage, *waiter.storage, *guest.storage,
                                                  "NIGIRI");
  }
  void ExpectNothingReserved() const {
    EXPECT_TRUE(kitchen.HasNoTransfers());
    EXPECT_TRUE(waiter.HasNoTransfers());
    EXPECT_TRUE(guest.HasNoTransfers());
  }
  // These are built after the base constructor has registered the services they need, and
  // destroyed before its engine.
  Owner kitchen{engine.Services(), "kitchen", 100};
  Owner waiter{engine.Services(), "waiter", 3};
  Owner guest{engine.Services(), "guest", 5};
};

TEST_F(TransferTest, TakesSeveralGoesForMoreThanTheCarrierHolds) {
  kitchen.storage->RawData.AddAmount("NIGIRI", 8);
  // The smallest of the three limits decides: 8 in stock, 3 on the carrier, 5 at the guest.
  EXPECT_EQ(Possible(), 3);
  // A reservation may exceed what the carrier holds at once; it then takes two trips, of 3 and 2.
  auto transfer = Reserve(5);
  // All 8 are still in the kitchen, but 5 of them are promised. The guest's room is promised too,
  // so nothing more is possible.
  EXPECT_EQ(kitchen.storage->TransferOps.GetAvailableItemAmount("NIGIRI"), 3);
  EXPECT_EQ(Possible(), 0);
  EXPECT_FALSE(transfer->TryDeliver());

  ASSERT_TRUE(transfer->TryPickUp());
  EXPECT_FALSE(transfer->TryPickUp());
  ASSERT_TRUE(transfer->TryDeliver());
  // The first delivery brings 3 of 5 and sends the transfer back to wait for the remaining 2.
  EXPECT_EQ(transfer->Status(), eTransferStatus::PickUpPending);
  EXPECT_EQ(transfer->Amount(), 2);
  ASSERT_TRUE(transfer->TryPickUp());
  ASSERT_TRUE(transfer->TryDeliver());
  EXPECT_EQ(transfer->Status(), eTransferStatus::Delivered);
  EXPECT_EQ(guest.Has("NIGIRI"), 5);
  EXPECT_EQ(kitchen.Has("NIGIRI"), 3);
  ExpectNothingReserved();
}

TEST_F(TransferTest, GivesBackWhatWasReservedHoweverItEnds) {
  struct Case {
    const char* what;
    void (*act)(TransferTest&, PendingTransfer&);
    // What the waiter should still have in hand afterwards: 2 once a pick-up has succeeded,
    // otherwise 0.
    int carried;
  };
  const Case cases[] = {
      {"cancelled before the pick-up", [](auto&, auto& transfer) { transfer.Cancel(); }, 0},
      {"nothing there to pick up",
       [](auto& test, auto& transfer) {
         // Takes away stock that is already reserved, so the pick-up fails and cancels the
         // transfer.
         test.kitchen.storage->RawData.ClearItem("NIGIRI");
         EXPECT_FALSE(transfer.TryPickUp());
       },
       0},
      {"cancelled on the way",
       [](auto&, auto& transfer) {
         EXPECT_TRUE(transfer.TryPickUp());
         transfer.Cancel();
         // A second cancel must change nothing, or reservations would be given back twice.
         transfer.Cancel();
       },
       2},
      {"the guest doesn't wait any more",
       [](auto& test, auto& transfer) {
         EXPECT_TRUE(transfer.TryPickUp());
         test.guest.isAvailable = false;
         EXPECT_FALSE(transfer.TryDeliver());
         // The owners are shared by all cases, so the guest has to be available again for the next
         // one.
         test.guest.isAvailable = true;
       },
       2},
      {"the kitchen was cleared", [](auto& test, auto&) { test.kitchen.storage->Clear(); }, 0},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.what);
    // Sets the stock back to nine, whatever the case before did to it.
    kitchen.storage->RawData.SetAmount("NIGIRI", 9, false);
    auto transfer = Reserve(2);
    one.act(*this, *transfer);
    EXPECT_EQ(transfer->Status(), eTransferStatus::Canceled);
    EXPECT_FALSE(transfer->TryPickUp());
    EXPECT_EQ(waiter.Has("NIGIRI"), one.carried);
    ExpectNothingReserved();
    // Otherwise the 2 items left over would leave the waiter room for one, too little for the next
    // reservation.
    waiter.storage->Clear();
  }
}

TEST_F(TransferTest, OutlivesItsStorages) {
  kitchen.storage->RawData.AddAmount("NIGIRI", 2);
  auto transfer = Reserve(2);
  ASSERT_TRUE(transfer->TryPickUp());
  // Destroying a storage cancels the transfers that involve it. The transfer object stays usable,
  // and what was picked up stays with the waiter.
  guest.storage = nullptr;
  EXPECT_EQ(transfer->Status(), eTransferStatus::Canceled);
  EXPECT_FALSE(transfer->TryDeliver());
  EXPECT_EQ(waiter.Has("NIGIRI"), 2);
}

/// A long day in a kitchen where everything happens at the wrong moment.
TEST_F(TransferTest, CreateAndLoseNothing) {
  // The fixed seed gives the same sequence on every run, so a failure at a given step can be
  // repeated.
  std::mt19937 random(7);
  auto pick = [&](int count) { return static_cast<int>(random() % count); };
  std::vector<std::unique_ptr<Owner>> shelves, carriers;
  for (int i = 0; i < 6; ++i) {
    shelves.push_back(std::make_unique<Owner>(engine.Services(), "shelf", 40, 25));
    carriers.push_back(std::make_unique<Owner>(engine.Services(), "carrier", 1 + i));
  }
  const std::string items[] = {"RICE", "FISH", "NIGIRI"};
  Amounts made, lost;
  // Books what the owner holds as lost before clearing it; otherwise the balance below would fail.
  auto clear = [&](Owner& owner) {
    for (const std::string& item : items) lost[item] += owner.Has(item);
    owner.storage->Clear();
  };
  std::vector<std::shared_ptr<PendingTransfer>> transfers;
  for (int step = 0; step < 20000; ++step) {
    Owner &from = *shelves[pick(6)], &to = *shelves[pick(6)], &carrier = *carriers[pick(6)];
    const std::string& item = items[pick(3)];
    // Points at the transfer itself, not at its entry in the vector, and is null while there are
    // none.
    PendingTransfer* transfer =
        transfers.empty() ? nullptr : transfers[pick(static_cast<int>(transfers.size()))].get();
    // Five of the twelve values fall to the default branch, so moving transfers along is the most
    // frequent action.
    switch (pick(12)) {
      case 0:
        // Counts what was really added, which may be less than was asked for.
        made[item] += from.storage->RawData.TryAddAmount(item, pick(9));
        break;
      case 1:
      case 2: {
        int possible = TransferUseCases::GetMaxTransferAmount(*from.storage, *carrier.storage,
                                                              *to.storage, item);
        // Skips transfers of nothing and from a shelf to itself.
        if (possible == 0 || &from == &to) break;
        transfers.push_back(TransferUseCases::ReserveTransfer(*from.storage, *carrier.storage,
                                                              *to.storage, item, possible));
        break;
      }
      case 3:
        if (pick(4) == 0 && transfer) transfer->Cancel();
        break;
      case 4:
        // The new capacity of 20 to 49 may lie below what the shelf holds, and one time in five
        // the shelf becomes unavailable.
        to.capacity = 20 + pick(30);
        to.isAvailable = pick(5) > 0;
        break;
      case 5:
        if (pick(40) == 0) clear(pick(2) ? from : carrier);
        break;
      case 6: {  // saved and loaded, or closed for ever and built again
        if (pick(40) > 0) break;
        Amounts saved = from.storage->ToDictionary();
        // The new storage is created before the assignment destroys the old one, which may still
        // have transfers under way. The load must bring back the full amounts even if the capacity
        // has shrunk since, or items would vanish.
        from.storage = engine.Services().Get<ITransferContainerSystem>().Create(
            eStorageContainerType::Warehouse, from, &from);
        from.storage->Load(saved);
        break;
      }
      default:
        // Moves the transfer on in either phase: if there is nothing to pick up now, it tries to
        // deliver.
        if (transfer && !transfer->TryPickUp()) transfer->TryDeliver();
    }
    // Relies on the order of the enum: any status from Delivered on counts as ended.
    std::erase_if(transfers,
                  [&](const auto& each) { return each->Status() >= eTransferStatus::Delivered; });
    for (const std::string& each : items) {
      int stored = 0;
      for (const auto* owners : {&shelves, &carriers}) {
        for (const auto& owner : *owners) {
          ASSERT_GE(owner->Has(each), 0);
          stored += owner->Has(each);
        }
      }
      // For each item, the amounts on shelves and carriers plus those cleared must equal the
      // amounts added. Checking after every step names the action that broke the balance.
      ASSERT_EQ(stored + lost[each], made[each]) << each << " at step " << step;
    }
  }
  // Makes sure the loop really moved goods; with empty shelves the balance would hold trivially.
  EXPECT_GT(made["RICE"], 200);
  for (const auto& transfer : transfers) transfer->Cancel();
  for (const auto& owner : shelves) EXPECT_TRUE(owner->HasNoTransfers());
  for (const auto& owner : carriers) {
    EXPECT_TRUE(owner->HasNoTransfers());
    clear(*owner);
    // With the carrier empty, a forgotten reservation would show up as missing room.
    EXPECT_EQ(owner->storage->TransferOps.GetAvailableEmptySpace("RICE"), owner->capacity);
  }
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

}  // namespace
}  // namespace ambervine::zones
