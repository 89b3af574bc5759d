/*
 * Checks the seats of a table: which of them are dirty, which waiter cleans them, and how the job
 * at a seat ends. The fixture installs the game's own services, replaces the cleaning service by a
 * fake floor and creates a table that has no seats at first. AddSeats binds a view with two of
 * them, and from then on the table has slots to clean or to serve. Cleaning goes by slot names
 * such as T1_1, while jobs are reached through the seat's controller.
 */
#include "zones/game/table_seats.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "economy/currencies/currency_service.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "game/system/game_installer.h"
#include "game/system/game_system.h"
#include "game/zones/fake_floor.h"
#include "shell/data/game_static_model.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/game/zone_cleaning.h"
#include "zones/game/zone_job.h"
#include "zones/slots/zone_slots_sub_controller.h"
#include "zones/timed_jobs/timed_jobs_system.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {
namespace {

using testing::ElementsAre;

/// A table with two seats, in the whole game's container.
class TableSeats : public testing::Test {
 protected:
  // The order matters: the data is filled into a model that the installers provide, and the
  // currencies and the table are set up after the data they are described in.
  TableSeats() {
    Container& services = engine.Services();
    services.Install<shell::GameDataInstaller>();
    auto& world = engine.scenes.Main().Create("World").Add<game::GameSystem>();
    services.Install(game::AmbervineGameInstaller{engine.assets, world});
    services.Instance<people::IZoneCleaningService>(floor);
    FillFromJson(
        R"({"resources": {"money": {"id": "money", "is_primary": true}, "research_tokens": {"id": "research_tokens", "is_primary": true}},
                     "zones": {"TABLE": {"id": "TABLE", "maxLevel": 1}}})",
        services.Get<shell::AmbervineGameStaticModel>());
    services.Get<economy::CurrencyService>().Initialize();
    table = services.Get<IZonesSystem>().Create("T1", "TABLE");
  }
  // Kept apart from the constructor so that a test can load a save first. Both seats are children
  // of the object before its view is initialized and bound to the table.
  void AddSeats() {
    SceneObject& object = engine.scenes.Main().Create("Table");
    auto& view = object.Add<AmbervineZoneView>();
    view.templatePrefix = "table_";
    for (int i = 0; i < 2; ++i) object.AddChild("Seat").Add<TableSeatSlotView>();
    view.Initialize();
    table->BindView(&view);
  }
  // Declared before the engine, so it is there when the engine starts and outlives it.
  LogCapture log;
  Engine engine;
  FakeFloor floor;
  ZoneController* table;
};

// Dirt loaded too early is kept until the slots exist. After the refresh T1_1 is dirty, while T1_9
// is dropped, as two seats give only T1_0 and T1_1.
TEST_F(TableSeats, GetDirtyAndAWaiterEach) {
  auto cleaning = engine.Services().Make<ZoneCleaningSubController>(*table);
  cleaning->Load({"T1_1", "T1_9"});  // before the seats are there
  EXPECT_THAT(cleaning->GetDirtyElementsIDs(), ElementsAre());
  AddSeats();
  cleaning->RefreshCleaningSlots();
  EXPECT_THAT(cleaning->Save(), ElementsAre("T1_1"));
  // Taking the text out empties it, so the next check sees only what the second refresh places.
  EXPECT_EQ(std::exchange(floor.placed, ""), "T1_1 ");
  cleaning->RefreshCleaningSlots();
  EXPECT_EQ(floor.placed, "T1_1 ") << "a new look has new places for the dirt";
  EXPECT_TRUE(cleaning->HasDirtyElementsUnassigned());
  cleaning->AssignWaiterToCleaningSlot("T1_1", 7);
  // Waiter 7 already has T1_1. The second call is refused with an error and leaves T1_0 without a
  // waiter.
  cleaning->AssignWaiterToCleaningSlot("T1_0", 7);
  EXPECT_TRUE(log.Has(LogLevel::Error, "The waiter is already assigned to a slot"));
  EXPECT_EQ(cleaning->GetWaiterID("T1_0"), ZoneCleaningSubController::kNoWaiter);
  EXPECT_FALSE(cleaning->HasDirtyElementsUnassigned());
  EXPECT_THAT(cleaning->GetFreeDirtyElementsIDs(), ElementsAre());
  // This sends the waiter away but does not clean: the seat is dirty still and can be given to
  // someone else.
  cleaning->FreeCleaningSlot("T1_1");
  EXPECT_THAT(cleaning->GetFreeDirtyElementsIDs(), ElementsAre("T1_1"));
}

TEST_F(TableSeats, HaveAnOrderThatEndsWithThem) {
  AddSeats();
  auto* seat = dynamic_cast<TableSeatSlotController*>(table->Slots->FindSlot(0));
  ASSERT_TRUE(seat);
  seat->Job()->CreateJob({.Duration = 5})->Start();
  EXPECT_TRUE(seat->Job()->HasJob());
  seat->AssignWaiter(3);
  seat->OnWaiterReachesSlot();
  EXPECT_TRUE(seat->HasWaiterReachedSlot());
  // Held here so that it can still be asked after the seat is disposed of, which cancels the job
  // and lets the waiter go.
  auto job = seat->Job()->CurrentJob();
  seat->Dispose();
  EXPECT_TRUE(job->IsCanceled());
  EXPECT_EQ(seat->WaiterID(), TableSeatSlotController::kNoWaiter);
}

TEST_F(TableSeats, ForgetAJobThatWasFinishedWhenItWasSaved) {
  AddSeats();
  auto* seat = dynamic_cast<TableSeatSlotController*>(table->Slots->FindSlot(0));
  ASSERT_TRUE(seat);
  TimedJobSaveModel finished;
  // The elapsed time equals the duration of 5, so nothing is left to run. Loading must neither
  // give the seat a job nor leave one in the timed jobs system.
  finished.timeElapsed = 5;
  seat->Job()->Load(&finished, {.Duration = 5});
  EXPECT_FALSE(seat->Job()->HasJob());
  EXPECT_TRUE(engine.Services().Get<ITimedJobsSystem>().CurrentJobs().empty());
}

}  // namespace
}  // namespace ambervine::zones
