/*
 * Plays the dining room through with real zone controllers: waiters at desks, clients who order
 * there, and seats at tables. Small fakes decide whether work is instant or fails, write down the
 * seats given and remember dirt. The fixture builds the tree of hall, counter, desks and tables,
 * and the tests place people in slots and move time on in small steps. Results are read from the
 * attending state of a person, which can be asked for by client or by waiter.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "economy/currencies/currency_service.h"
#include "engine/assets/content.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "game/system/game_installer.h"
#include "game/system/game_system.h"
#include "game/zones/fake_floor.h"
#include "shell/data/game_static_model.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/table_seats.h"
#include "zones/game/zone_job.h"
#include "zones/game/zone_places.h"
#include "zones/room/counter.h"
#include "zones/room/hall.h"
#include "zones/room/room_services.h"
#include "zones/slots/zone_slots_sub_controller.h"
#include "zones/timed_jobs/timed_jobs_system.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {
namespace {

using testing::ElementsAre;

// Values belong to attributes by position, and "owner" with "level" says whose they are. The
// counter thus has a queue of 3, 2 desks and 2 seconds of attending at level 1, and a table goes
// from 2 seats to 4 at level 2.
constexpr const char* kData = R"({
  "resources": {"money": {"id": "money", "is_primary": true}, "research_tokens": {"id": "research_tokens", "is_primary": true}},
  "zones": {
    "ROOM": {"id": "ROOM", "controller_type": "ClientsHall", "maxLevel": 1, "initial": true},
    "COUNTER": {"id": "COUNTER", "controller_type": "Counter", "maxLevel": 2, "initial": true},
    "DESK": {"id": "DESK", "controller_type": "CounterDesk", "maxLevel": 1, "autoCompleteBuild": true},
    "TABLE": {"id": "TABLE", "controller_type": "Table", "maxLevel": 2, "initial": true}
  },
  "zoneAttributes": {
    "QUEUE_LENGHT": {"id": "QUEUE_LENGHT"}, "SLOTS_AMOUNT": {"id": "SLOTS_AMOUNT"},
    "ATTENDING_DURATION": {"id": "ATTENDING_DURATION"}, "SEATS_AMOUNT": {"id": "SEATS_AMOUNT"},
    "ORDER_DURATION": {"id": "ORDER_DURATION"}
  },
  "zonesProgress": {
    "C1": {"id": "C1", "owner": "COUNTER", "level": 1,
           "attributes": ["QUEUE_LENGHT", "SLOTS_AMOUNT", "ATTENDING_DURATION"], "values": [3, 2, 2]},
    "T1": {"id": "T1", "owner": "TABLE", "level": 1,
           "attributes": ["SEATS_AMOUNT", "ORDER_DURATION"], "values": [2, 1]},
    "T2": {"id": "T2", "owner": "TABLE", "level": 2, "attributes": ["SEATS_AMOUNT"], "values": [4]}
  }
})";

// The two switches behave differently: isInstant stays as it is set, while fails is used up by the
// first question, so the next attempt succeeds.
struct Staff final : ICounterBonusService, ITablesBonusService {
  bool IsInstantJobTriggered(int) override { return isInstant; }
  bool IsFailedJobTriggered(int) override { return std::exchange(fails, false); }
  bool isInstant = false, fails = false;
};

// Takes the seat in the client's name at once, so the next search finds it occupied, and notes its
// ID in the order given.
struct Guests final : IClientsHallPeopleService {
  void AssignSeat(TableZoneController&, TableSeatSlotController& seat, int clientId, int) override {
    seat.Associate(clientId);
    seats += seat.ID + " ";
  }
  std::string seats;
};

struct Guest final : Referable, IQueueElement {};

/// A dining room with three desks and two tables, as the content has them.
class Room : public testing::Test {
 protected:
  // Order matters here. The static model is filled before zones are created from it, parents come
  // before their children, and the desks are counted once they are all attached.
  Room() {
    Container& services = engine.Services();
    services.Install<shell::GameDataInstaller>();
    auto& world = engine.scenes.Main().Create("World").Add<game::GameSystem>();
    services.Install(game::AmbervineGameInstaller{engine.assets, world});
    services.Instance<people::IZoneCleaningService>(floor);
    services.Instance<ICounterBonusService, ITablesBonusService>(staff);
    services.Instance<IClientsHallPeopleService>(guests);
    services.Single<IZonesEventsListenerProxy>();
    FillFromJson(kData, services.Get<shell::AmbervineGameStaticModel>());
    services.Get<economy::CurrencyService>().Initialize();
    hall = &Add<ClientsHallZoneController>("ROOM", "ROOM", nullptr, "room");
    counter = &Add<CounterZoneController>("COUNTER", "COUNTER", hall, "counter");
    // Added out of order on purpose, since the counter is expected to sort them by id.
    for (const char* id : {"DESK_B", "DESK_A", "DESK_C"}) {
      Add<CounterDeskZoneController>(id, "DESK", counter, "desk");
    }
    counter->UpdateDesks();
    first = &Add<TableZoneController>("T1", "TABLE", hall, "table");
    second = &Add<TableZoneController>("T2", "TABLE", hall, "table");
  }
  template <class T>
  T& Add(const std::string& id, const std::string& templateId, ZoneController* parent,
         const std::string& look) {
    ZoneController* zone = engine.Services().Get<IZonesSystem>().Create(id, templateId);
    // Desks are left alone, because UpdateDesks() decides which of them get built.
    if (templateId != "DESK") zone->Model().level = 1;
    if (parent) {
      // The link is made in both directions: the child knows its parent, and the parent lists the
      // child.
      zone->Hierarchy->SetParent(parent);
      parent->Hierarchy->Add(zone);
    }
    SceneObject& object = engine.scenes.Main().Create(id);
    AmbervineZoneView& view =
        templateId == "TABLE" ? object.Add<TableZoneView>() : object.Add<AmbervineZoneView>();
    // Slots come from the real content, so seat ids such as "T1_2" depend on what is written
    // there. They are added before the view is initialised and bound.
    AddPlaces(object, view, LoadContent<PlacesRecord>(engine.assets, "places/" + look));
    view.Initialize();
    zone->BindView(&view);
    // Throws if the template's controller type made some other kind of zone.
    return dynamic_cast<T&>(*zone);
  }
  CounterDeskZoneController& Desk(int index) { return *counter->Desks().at(index); }
  // Association alone is a booking. The person also has to arrive before work can start at the
  // slot.
  static void Put(SlotController& slot, int personId) {
    slot.Associate(personId);
    slot.OnPersonReachesSlot();
  }
  // Counts among the seats that are free now, so index 0 means another seat once the first is
  // taken. With no free seat at() throws.
  TableSeatSlotController& Seat(TableZoneController& table, int index) {
    return dynamic_cast<TableSeatSlotController&>(*table.GetAvailableSlots().at(index));
  }
  // Goes in steps of a tenth of a second, jobs first and then the zone. A fraction of a step is
  // dropped.
  void Run(AmbervineZoneController& zone, float seconds) {
    for (int i = 0; i < static_cast<int>(seconds * 10); ++i) {
      engine.Services().Get<ITimedJobsSystem>().Tick(0.1f);
      zone.Tick(0.1f);
    }
  }

  LogCapture log;
  Engine engine;
  FakeFloor floor;
  Staff staff;
  Guests guests;
  ClientsHallZoneController* hall;
  CounterZoneController* counter;
  TableZoneController *first, *second;
};

TEST_F(Room, BuildsAsManyDesksAsTheCounterSays) {
  std::string built;
  for (const auto* desk : counter->Desks()) {
    built += desk->Model().id + (desk->IsBuilt() ? "+ " : " ");
  }
  // SLOTS_AMOUNT is 2, so the third desk stays unbuilt.
  EXPECT_EQ(built, "DESK_A+ DESK_B+ DESK_C ");
}

TEST_F(Room, SendsWaitersWhereClientsNeedThem) {
  Guest guest;
  EXPECT_EQ(counter->GetFirstFreeDeskForWaiter(), nullptr) << "nobody waits";
  ASSERT_TRUE(counter->Queue->TryToEnqueue(guest));
  EXPECT_TRUE(counter->ArePeopleWaitingToBeAttended());
  EXPECT_FALSE(counter->ShouldDequeue()) << "there is no waiter yet";
  Put(*Desk(0).WaiterSlot(), 7);
  EXPECT_TRUE(counter->ShouldDequeue());
  // Desk B is built and empty, but one guest in the queue needs no second waiter.
  EXPECT_EQ(counter->GetFirstFreeDeskForWaiter(), nullptr) << "he takes the only one";
  EXPECT_EQ(counter->GetFirstFreeDeskForClient(), &Desk(0));

  Put(*Desk(0).ClientSlot(), 100);
  Desk(0).StartAttending();
  EXPECT_TRUE(counter->ArePeopleWaitingToBeAttended());
  // Takes three of the four seats, by turns at both tables: 200 and 202 at the first, 201 at the
  // second.
  for (int id = 200; hall->GetAvailableSeats() > 1; ++id) {
    Put(Seat(id % 2 == 0 ? *first : *second, 0), id);
  }
  // The guest is still in the queue, but the one seat left is counted for client 100, so no waiter
  // is wanted for the queue.
  EXPECT_FALSE(counter->ArePeopleWaitingToBeAttended()) << "the last seat is his who orders";
  // Half of the two seconds. The waiter then leaves, and the work done so far must survive the
  // pause.
  Run(Desk(0), 1);
  hall->OnEmployeeFreeFromZone(7);
  EXPECT_EQ(Desk(0).Attending().GetCurrentState(100), eZoneAttendingState::PAUSED);
  EXPECT_FALSE(Desk(0).HasWaiter());
  EXPECT_EQ(counter->GetFirstFreeDeskForWaiter(), &Desk(0)) << "who was left standing comes first";
  Put(*Desk(0).WaiterSlot(), 8);
  Desk(0).StartAttending();
  // 1.1 seconds are enough just because the first second still counts. Starting over would take 2.
  Run(Desk(0), 1.1f);  // the rest
  EXPECT_EQ(Desk(0).Attending().GetCurrentState(8), eZoneAttendingState::FINISHED);
}

TEST_F(Room, TheNewestRecordOfAWaiterCounts) {
  Put(*Desk(0).WaiterSlot(), 7);
  // The finished record of client 100 is not removed, so waiter 7 has two records in the second
  // round and the state must come from the later one.
  for (int client : {100, 101}) {
    Put(*Desk(0).ClientSlot(), client);
    Desk(0).StartAttending();
    EXPECT_EQ(Desk(0).Attending().GetCurrentState(7), eZoneAttendingState::BEING_ATTENDED);
    Run(Desk(0), 2.1f);
    EXPECT_EQ(Desk(0).Attending().GetCurrentState(client), eZoneAttendingState::FINISHED);
  }
  // Which seats they get is left open, so just the length is compared: two ids of four letters,
  // each with a blank.
  EXPECT_EQ(guests.seats.size(), std::string("T1_2 T1_3 ").size()) << "each got a seat";
  Desk(0).OnClientHasBeenAttended(101);
  EXPECT_EQ(Desk(0).Attending().GetCurrentState(101), eZoneAttendingState::NONE);
}

TEST_F(Room, FailedWorkIsDoneAgain) {
  Put(*Desk(0).WaiterSlot(), 7);
  Put(*Desk(0).ClientSlot(), 100);
  // An instant job ends inside StartAttending(), so the failure can be read without any time
  // passing.
  staff.isInstant = staff.fails = true;
  Desk(0).StartAttending();
  EXPECT_EQ(Desk(0).Attending().GetCurrentState(100), eZoneAttendingState::FAILED);
  EXPECT_EQ(guests.seats, "");
  // The fake fails once, so the repeated job succeeds within these six steps and needs no new
  // call.
  Run(Desk(0), 0.6f);
  EXPECT_EQ(Desk(0).Attending().GetCurrentState(100), eZoneAttendingState::FINISHED);

  TableSeatSlotController& seat = Seat(*second, 0);
  Put(seat, 5);
  seat.AssignWaiter(7);
  // Armed again, since the desk's failure has used it up. Orders at a table follow the same rule.
  staff.fails = true;
  second->StartOrder(seat);
  EXPECT_EQ(second->Attending().GetCurrentState(5), eZoneAttendingState::FAILED);
  Run(*second, 0.6f);
  EXPECT_EQ(second->Attending().GetCurrentState(5), eZoneAttendingState::FINISHED);
}

TEST_F(Room, WhoLeavesTakesHisUnfinishedServiceAlong) {
  Put(*Desk(0).WaiterSlot(), 7);
  Put(*Desk(0).ClientSlot(), 100);
  Desk(0).StartAttending();
  // The client goes in the middle of his order. His job has to end with him, or the desk would
  // still be occupied when 101 starts.
  Desk(0).OnClientHasBeenAttended(100);
  Put(*Desk(0).ClientSlot(), 101);
  Desk(0).StartAttending();
  EXPECT_EQ(guests.seats, "") << "nobody gets a seat for the one who left";
  EXPECT_FALSE(log.Has(LogLevel::Error, "Current job is not null"));
}

TEST_F(Room, GivesCleanSeatsFirst) {
  for (const SlotController* seat : first->GetAvailableSlots()) {
    floor.dirty.push_back(dynamic_cast<const TableSeatSlotController*>(seat)->ID);
  }
  ASSERT_EQ(hall->GetAvailableSeats(), 4);
  // Five clients for four seats: the two clean ones go first, then the dirty ones, and the last
  // client gets none.
  for (int client = 0; client < 5; ++client) hall->AssignSeat(7, client);
  // The order within a table is open. Each entry has five characters, so the first ten are the
  // first two seats.
  EXPECT_THAT(guests.seats.substr(0, 10), testing::AnyOf("T2_2 T2_3 ", "T2_3 T2_2 "));
  EXPECT_THAT(guests.seats.substr(10), testing::AnyOf("T1_2 T1_3 ", "T1_3 T1_2 "));
  EXPECT_FALSE(hall->IsAnySeatFree());
}

TEST_F(Room, TablesShowAsManySeatsAsTheirLevelGives) {
  EXPECT_EQ(first->GetAmountOfTotalAvailableSeats(), 2);
  TableSeatSlotController& seat = Seat(*first, 0);
  // A booking is enough to make the seat count as taken; nobody has arrived yet. At level 2 that
  // gives 4 - 1 = 3.
  seat.Associate(5);
  first->LevelUp();
  EXPECT_EQ(first->GetAmountOfTotalAvailableSeats(), 3) << "two more, and one is taken";
  EXPECT_EQ(seat.ClientID(), 5);
}

TEST_F(Room, TablesKeepTheirDirt) {
  TableZoneSaveModel saved;
  saved.level = 1;
  saved.dirtySlots = {"T1_2"};
  first->Load(saved);
  EXPECT_THAT(floor.dirty, ElementsAre("T1_2"));
  // The type's name in the text shows that the table's own model was saved, with room for its
  // dirty slots.
  EXPECT_NE(ToJson(first->Save()).find("TableZoneSaveModel"), std::string::npos);
}

}  // namespace
}  // namespace ambervine::zones
