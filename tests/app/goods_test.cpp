/*
 * Runs a restaurant through random disturbances and keeps double books on its rice and dishes. The
 * ledger takes the place of the game's storage events emitter and turns each change into a carry,
 * a gain or a loss at some place. The fixture notes on its own what it has put in or taken out,
 * statistics tell what was made and sold, and CheckBooks compares the accounts. SaveAndLoad
 * restarts the game between two minutes and opens new books, because storages and systems are then
 * other objects. Settle has to come before the books are read: goods in hand, or gone with their
 * storage, are written down only there.
 */
#include <cctype>
#include <cstdlib>
#include <map>
#include <random>
#include <set>

#include <gmock/gmock.h>

#include "app/new_game.h"
#include "economy/statistics/statistics_system.h"
#include "kernel/boot/restart_manager.h"
#include "shell/bonuses/bonuses_system.h"
#include "shell/game/game_root.h"
#include "zones/storage/pending_transfer.h"
#include "zones/storage/transfer_container_system.h"
#include "zones/warehouse/warehouse_controller.h"

namespace ambervine::people {
namespace {

using zones::StorageContainer;

constexpr const char *kRice = "RICE", *kDish = "NIGIRI_HUMBLE";

// Reads a number from the environment. Text that isn't a number counts as 0, as atoi has it, so
// such a value for the minutes would run none.
int Setting(const char* name, int otherwise) {
  const char* value = std::getenv(name);
  return value ? std::atoi(value) : otherwise;
}

/// Follows every unit through all storages. What one loses and another gains at once was carried
/// there; everything else has come into the world, or left it, at the place that is noted.
class Ledger final : public zones::IStorageEventsEmitter {
 public:
  using Amounts = std::map<std::string, int>;      // by item
  using ByPlace = std::map<std::string, Amounts>;  // "warehouse", "station", "shelf",
  ByPlace came, gone;                              // "carrier" or "guest"
  // A set, because the same shortage can be met again at many updates.
  std::set<std::string> faults;

  // Forgets the storages of an earlier game and takes the present contents as known. Following
  // them for the first time books all of it as a gain, which is why `came` is emptied once more at
  // the end.
  void Open(Container& services) {
    _storages = &services.Get<zones::TransferContainerSystem>();
    _guests = &services.Get<IClientsSystem>();
    _known.clear();
    came.clear();
    gone.clear();
    for (StorageContainer* storage : _storages->Containers()) Follow(*storage);
    came.clear();  // what was there already
  }
  void Close() {
    Settle();
    // Without storages, OnStorageUpdated ignores what it hears. Emptying them on the way out and
    // filling them from the save are no movements of goods.
    _storages = nullptr;
  }
  /// What the storages hold now.
  Amounts Stored() const {
    Amounts stored;
    for (StorageContainer* storage : _storages->Containers()) {
      for (const auto& [item, amount] : storage->RawData.Items()) stored[item] += amount;
    }
    return stored;
  }
  /// Notes what has gone together with its storage, such as a guest with his meal.
  void Settle() {
    // A carry takes and gives in direct succession. What is still in hand when the books are
    // settled has found no taker and is gone.
    PutDown();
    std::erase_if(_known, [this](const Known& known) {
      // The reference turns empty when its storage is destroyed. Its last known contents are then
      // booked: a guest who leaves with one dish adds 1 to what has gone at "guest".
      if (known.storage) return false;
      for (const auto& [item, amount] : known.items) gone[known.place][item] += amount;
      return true;
    });
  }
  void OnStorageUpdated(const zones::StorageOwnership& owner) override {
    if (!_storages) return;
    // The event names an owner and not a storage. A station has one for input and one for output,
    // so all that share the id are compared.
    for (StorageContainer* storage : _storages->Containers()) {
      if (storage->OwnerId() == owner.OwnerId) Follow(*storage);
    }
  }

 private:
  // A storage as it was last seen. The place is settled at first sight, since it couldn't be found
  // out once a guest has left and his id is unknown.
  struct Known {
    Ref<StorageContainer> storage;
    std::string place;
    Amounts items;
  };
  struct Hand {
    std::string place, item;
    int amount = 0;
  };

  std::string PlaceOf(const StorageContainer& storage) const {
    if (storage.ContainerType == zones::eStorageContainerType::Warehouse) return "warehouse";
    const std::string id = storage.OwnerId();
    // People have ids that begin with a digit, and zones don't. Among people, whoever the clients'
    // system doesn't know is a carrier.
    if (std::isdigit(static_cast<unsigned char>(id.front()))) {
      return _guests->TryGetClient(std::stoi(id)) ? "guest" : "carrier";
    }
    return storage.ContainerType == zones::eStorageContainerType::Output ? "shelf" : "station";
  }
  // Compares a storage with its last known contents and passes on the differences: 5 known and 3
  // found is a change of -2.
  void Follow(StorageContainer& storage) {
    auto known = std::ranges::find_if(
        _known, [&](const Known& each) { return each.storage.Get() == &storage; });
    if (known == _known.end()) known = _known.insert(known, {storage, PlaceOf(storage), {}});
    // An item may have been dropped from the storage altogether, and the loop over its present
    // items would miss that loss. Emptied entries are erased afterwards, as erasing inside this
    // loop would break it.
    for (const auto& [item, amount] : known->items) {
      if (!storage.RawData.Items().contains(item)) Change(*known, item, -amount);
    }
    std::erase_if(known->items, [&](const auto& item) { return item.second == 0; });
    for (const auto& [item, amount] : storage.RawData.Items()) {
      if (amount < 0) faults.insert("less than none of " + item + " at the " + known->place);
      Change(*known, item, amount - known->items[item]);
    }
  }
  // Pairs a loss with the gain that follows. The warehouse falls from 10 to 7 and 3 are in hand; a
  // carrier then gains 3 of the same item, so it was a carry and nothing is booked. Had he gained
  // 2, then 3 would be gone at the warehouse and 2 would have come at the carrier. Exactly one of
  // the two places must be a carrier, so goods can't jump from the warehouse to a station.
  void Change(Known& known, const std::string& item, int difference) {
    if (difference == 0) return;
    known.items[item] += difference;
    if (difference < 0) {
      // The hand holds one lot at a time, so an earlier one that nobody took is booked as gone
      // first.
      PutDown();
      _hand = {known.place, item, -difference};
    } else if (_hand.item == item && _hand.amount == difference &&
               (_hand.place == "carrier") != (known.place == "carrier")) {
      _hand = {};
    } else {
      PutDown();
      came[known.place][item] += difference;
    }
  }
  void PutDown() {
    if (_hand.amount > 0) gone[_hand.place][_hand.item] += _hand.amount;
    _hand = {};
  }

  const zones::TransferContainerSystem* _storages = nullptr;
  const IClientsSystem* _guests = nullptr;
  std::vector<Known> _known;
  Hand _hand;  // taken from a storage, and not in another yet
};

/// Carries by hand what a test tells him, three units at a time.
struct Porter final : zones::IStorageDataProvider {
  // The digit makes the ledger count his hands as a carrier's, so his trips balance like those of
  // the staff.
  zones::StorageOwnership Ownership() const override {
    return {"0", zones::StorageOwnership::PEOPLE};
  }
  int GetGlobalStorageCapacity() const override { return 3; }
  int GetStorageCapacity(const std::string&, const StorageContainer&) const override { return 3; }
};

class Goods : public NewGame {
 protected:
  struct Door final : IParkingBuiltService {
    // The game believes in a parking once the test closes the door. That stops the walk-in guests
    // when a run winds down.
    bool IsParkingBuilt() const override { return isClosed; }
    bool isClosed = false;  // nobody comes on foot
  };
  /// What a save keeps.
  struct Stocks {
    std::map<std::string, Ledger::Amounts> items;  // by storage
    std::vector<std::string> staff;
    // The staff is compared in order, so a load must also bring the employees back in the order
    // they had.
    bool operator==(const Stocks&) const = default;
  };

  void SetUp() override {
    // The scene must be extended before NewGame loads it. Ledger and door belong to the fixture,
    // so they outlive the games that use them.
    engine.scenes.Extend("Game", [this](Scene& scene) {
      scene.Services().Instance<zones::IStorageEventsEmitter>(ledger).Instead();
      scene.Services().Instance<IParkingBuiltService>(door).Instead();
    });
    NewGame::SetUp();
    HireWaiter();
    HireFor(Station().ZoneId());
    Open();
  }
  void Open() {
    Get<shell::IDeckSystem>().PrepareCustomDeck({"ORDER_TYPE_COUNT", {{"1", 1}, {"3", 2}}});
    ledger.Open(engine.scenes.Find("Game")->Services());
    start = ledger.Stored();
    // Statistics run on through a load, so the books remember where they stood and work with the
    // differences.
    produced = Count("PRODUCE_MANUFACTURED_OF_TYPE_");
    sold = Count("SALES_");
    brought.clear();
    taken.clear();
    cooksFired = 0;
  }
  production::ConverterZoneController& Station() {
    return Zone<production::ConverterZoneController>();
  }
  zones::WarehouseController& Warehouse() { return Zone<zones::WarehouseController>(); }
  int Count(const std::string& statistic) {
    return Get<economy::StatisticsSystem>().GetInt(statistic + kDish);
  }
  // A number from 0 to sides - 1; sides must be above zero.
  int Roll(int sides) { return static_cast<int>(random() % static_cast<unsigned>(sides)); }

  // One random disturbance. What it really changed goes into `brought` or `taken`, not what was
  // asked for, because a warehouse may accept less or refuse. Three rolls in ten fall to carrying
  // by hand.
  void DoSomething() {
    auto& staff = Get<IEmployeesSystem>();
    auto& bonuses = Get<shell::IBonusesSystem>();
    zones::WarehouseController& warehouse = Warehouse();
    const int before = warehouse.GetItemAmount(kRice);
    switch (Roll(10)) {
      case 0:
        brought[kRice] += warehouse.TryAddAmount(kRice, Roll(20)).AmountAdded();
        break;
      case 1: {  // as a script does
        warehouse.SetAmount(kRice, Roll(30), false);
        // From 12 up to 20 is 8 brought, from 12 down to 5 is 7 taken.
        const int change = warehouse.GetItemAmount(kRice) - before;
        (change > 0 ? brought : taken)[kRice] += std::abs(change);
        break;
      }
      case 2: {
        // Up to one more than there is, so that some sales must be refused and take nothing.
        const int amount = Roll(before + 2);
        if (warehouse.SellItem(kRice, amount)) taken[kRice] += amount;
        break;
      }
      case 3:
        // Between -50 and 29, so the room may shrink below what is already stored. Nothing may
        // vanish for that.
        bonuses.UpdateLocalBonus(warehouse.Model().id, "STORAGE_AMOUNT", "test",
                                 static_cast<float>(Roll(80) - 50));
        break;
      case 4:
        bonuses.UpdateGlobalBonus("CARRY_CAPACITY_RAW_MATERIAL", "test",
                                  static_cast<float>(-Roll(4)));
        break;
      case 5: {
        auto employees = staff.Employees();
        const EmployeeController& fired = *employees[Roll(static_cast<int>(employees.size()))];
        // Copied before the dismissal, after which `fired` no longer refers to anybody.
        const std::string zone = fired.AssociatedZone->AssociatedZoneId();
        if (zone == Station().ZoneId()) ++cooksFired;
        staff.FireEmployee(fired.Id());
        HireFor(zone);
        break;
      }
      case 6: {
        auto employees = staff.Employees();
        if (employees.size() > 1) {
          // Either of the two may be a cook in the middle of a dish, so the allowance grows by two
          // whoever they are.
          ++cooksFired;
          ++cooksFired;
          staff.SwapEmployees(employees.front()->Id(), employees.back()->Id());
        }
        break;
      }
      default:
        CarryByHand();
    }
  }
  /// A transfer that ends at any of its stages.
  void CarryByHand() {
    Porter porter;
    auto hands = Get<zones::ITransferContainerSystem>().Create(zones::eStorageContainerType::Input,
                                                               porter, nullptr);
    StorageContainer& from = *Warehouse().Storage;
    // Rice that others have reserved isn't available; with fewer than five left there is nothing
    // to try.
    if (from.TransferOps.GetAvailableItemAmount(kRice) < 5) return;
    auto transfer = zones::TransferUseCases::ReserveTransfer(
        from, *hands, *Station().StorageSub->InputContainer, kRice, 5);
    // His hands hold three, so five units go 3 up, 3 down, 2 up, 2 down. With 0 to 4 steps the
    // transfer may end before, between or after all of these.
    for (int steps = Roll(5); steps > 0; --steps) {
      if (!transfer->TryPickUp()) transfer->TryDeliver();
    }
    transfer->Cancel();
    // Rice still in his hands is thrown away. It is booked as gone at the carrier, where
    // CheckBooks sets no limit.
    hands->Clear();
  }

  void CheckBooks() {
    ledger.Settle();
    EXPECT_TRUE(ledger.faults.empty()) << *ledger.faults.begin();
    // Only there can anything come from or go to.
    for (const auto& [place, items] : ledger.came) {
      for (const auto& [item, amount] : items) {
        // Rice may appear in the warehouse as far as the test brought it, and dishes on the shelf
        // as far as the statistics say they were made. Anywhere else a gain without a carry is an
        // error.
        const int known = place == "warehouse" ? brought[item]
                          : place == "shelf" && item == kDish
                              ? Count("PRODUCE_MANUFACTURED_OF_TYPE_") - produced
                              : 0;
        EXPECT_EQ(amount, known) << item << " came out of nothing at the " << place;
      }
    }
    EXPECT_EQ(ledger.gone["warehouse"][kRice], taken[kRice]);
    EXPECT_EQ(ledger.gone["shelf"][kDish], 0);
    // A dish takes one unit of rice. If 10 are gone at the station and 8 dishes were made, 2 are
    // over: those of cooks at work or sent away.
    const int used =
        ledger.gone["station"][kRice] - (Count("PRODUCE_MANUFACTURED_OF_TYPE_") - produced);
    EXPECT_GE(used, 0) << "dishes without rice";
    EXPECT_LE(used, cooksFired + 2) << "rice for no dish";  // two may be at work
    // Dishes that left with their guests, and those that guests still have before them. There may
    // be more than were sold, as a guest can have his dish before it counts as sold.
    int served = ledger.gone["guest"][kDish];
    for (const ClientController* guest : Guests()) {
      served += guest->Storage->RawData.GetItemAmount(kDish);
    }
    EXPECT_GE(served, Count("SALES_") - sold) << "paid for a dish that nobody has had";
    const Ledger::Amounts stored = ledger.Stored();
    for (const char* item : {kRice, kDish}) {
      // The sum over all places: 20 at the start, 10 come and 12 gone must leave 18. This also
      // finds what got lost between places that balance by themselves.
      int expected = start[item];
      for (const auto& [place, items] : ledger.came) {
        if (items.contains(item)) expected += items.at(item);
      }
      for (const auto& [place, items] : ledger.gone) {
        if (items.contains(item)) expected -= items.at(item);
      }
      EXPECT_EQ(stored.contains(item) ? stored.at(item) : 0, expected) << item;
    }
  }
  Stocks Keep() {
    Stocks stocks;
    auto keep = [&](const char* name, const StorageContainer& storage) {
      for (const auto& [item, amount] : storage.RawData.Items()) {
        // An entry of zero and no entry mean the same, and must be equal after a load.
        if (amount > 0) stocks.items[name][item] = amount;
      }
    };
    keep("warehouse", *Warehouse().Storage);
    keep("station", *Station().StorageSub->InputContainer);
    keep("shelf", *Station().StorageSub->OutputContainer);
    for (const EmployeeController* employee : Get<IEmployeesSystem>().Employees()) {
      stocks.staff.push_back(employee->EmployeeModel().uniqueId);
    }
    return stocks;
  }
  void SaveAndLoad() {
    // Saved and noted without any time between, so both describe the same moment. After that the
    // game is paused, or work done later would be missing from the save.
    Get<shell::IGameRoot>().SaveNow();
    const Stocks before = Keep();
    Get<shell::IGameRoot>().Pause();
    ledger.Close();
    engine.RunFor(0.5);
    engine.Services().Get<kernel::RestartManager>().Restart();
    // The splash has to be seen first, otherwise the old game, still loaded, would pass for the
    // new one.
    ASSERT_TRUE(engine.RunUntil([&] { return engine.scenes.IsLoaded("Splash"); }));
    ASSERT_TRUE(engine.RunUntil(
        [&] {
          return engine.scenes.IsLoaded("Game") &&
                 Get<zones::IZonesSystem>().Find("S01_WAREHOUSE") &&
                 !Get<IEmployeesSystem>().Employees().empty();
        },
        30));
    EXPECT_EQ(Keep(), before);
    Open();  // before anybody goes on with his work
    Enter();
  }

  Ledger ledger;
  Door door;
  // The same seed gives the same rolls, so a run that failed can be repeated.
  std::mt19937 random{static_cast<unsigned>(Setting("AMBERVINE_SEED", 1))};
  Ledger::Amounts start, brought, taken;
  int produced = 0, sold = 0, cooksFired = 0;
};

TEST_F(Goods, AreNeitherMadeNorLostOnTheirWays) {
  const int minutes = Setting("AMBERVINE_MINUTES", 2);
  for (int minute = 0; minute < minutes; ++minute) {
    SCOPED_TRACE("minute " + std::to_string(minute));
    for (int i = 0; i < 30; ++i) {
      Get<IClientsSystem>().SpawnClient();
      engine.RunFor(2);
      DoSomething();
      // Closes the account of this round, so that a loss made by the test isn't paired with a gain
      // in the next.
      ledger.Settle();
    }
    CheckBooks();
    // A load would start new books and hide where the sums went wrong.
    if (HasFailure()) return;
    if (minute + 1 < minutes) SaveAndLoad();
  }
  // The door is closed and the rice is enough for those inside, so all can finish. Twenty seconds
  // more let the staff put down what they carry.
  door.isClosed = true;
  brought[kRice] += Warehouse().TryAddAmount(kRice, 30).AmountAdded();
  EXPECT_TRUE(engine.RunUntil([&] { return Guests().empty(); }, 240));
  engine.RunFor(20);
  CheckBooks();
  for (const StorageContainer* storage : Get<zones::TransferContainerSystem>().Containers()) {
    // With nobody under way, a reservation that is left would hold back goods or room for good.
    EXPECT_TRUE(storage->TransferOps.IncomingTransfers().empty()) << storage->OwnerId();
    EXPECT_TRUE(storage->TransferOps.OutgoingTransfers().empty()) << storage->OwnerId();
  }
  for (const auto* carrier :
       Get<IEmployeesSystem>().FindAll<DeliveryManController>([](const auto&) { return true; })) {
    EXPECT_TRUE(carrier->Storage->RawData.IsEmpty());
    // An empty hand isn't enough: space promised to a transfer that never ended would show here.
    EXPECT_EQ(carrier->Storage->TransferOps.SharedAvailableSpace(),
              carrier->GetGlobalStorageCapacity());
  }
  EXPECT_THAT(Errors(), testing::IsEmpty());
}

}  // namespace
}  // namespace ambervine::people
