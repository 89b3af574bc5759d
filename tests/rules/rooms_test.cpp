/*
 * Checks what rooms produce when workers add their bonus. RoomOperations works on the town it is
 * given: it reads the time since the last production and writes the result into the room's stored
 * resources. Time moves only when a test calls UpdateTime, which takes the new time itself and not
 * a difference.
 */
#include <gtest/gtest.h>

#include "rules/buildings/buildings_controller.h"
#include "rules/rooms/room_operations.h"

namespace ambervine::rules {
namespace {

class Rooms : public testing::Test {
 protected:
  Rooms() {
    // Costs and durations of 0 let the rooms produce right after Create.
    town.Init(R"([
        {"id": "MAIN_BUILDING", "worker_required": "none", "build_cost_1": [0],
         "build_duration": [0], "resource_produced": ["gold"], "resource_production": [60],
         "resource_storage": [90], "produce_when_full": true},
        {"id": "SHARED", "worker_required": "none", "build_cost_1": [0], "build_duration": [0],
         "max_per_main_building_level": [1], "resource_produced": ["gold"],
         "resource_production": [60], "resource_storage": [100]}])");
    town.Create("MAIN_BUILDING", "MAIN_BUILDING");
    town.Create("shared", "SHARED");
  }
  BuildingsController town;
};

TEST_F(Rooms, WorkersAddTheirShare) {
  struct Case {
    std::vector<Worker> workers;
    int after, produced;
  };
  const std::vector<Worker> three{{"a", 0.1}, {"b", 0.2}, {"c", 0.3}};
  // The bonuses are added up: three workers make 60 * 1.6 = 96 in an hour, which the storage cuts
  // to 90, and 30 * 1.6 = 48 in half an hour.
  for (const Case& one : std::initializer_list<Case>{{{}, 3600, 60},
                                                     {{{"a", 0.1}}, 3600, 66},
                                                     {three, 3600, 90},
                                                     {three, 1800, 48},
                                                     {three, 0, 0}}) {
    // Asking for more than is there empties the room, and the next line restarts its clock, so the
    // cases don't add up.
    town.RemoveResources("MAIN_BUILDING", 999);
    town.UpdateLastProductionTime("MAIN_BUILDING");
    town.UpdateTime(town.time + one.after);
    EXPECT_EQ(RoomOperations::ProduceResources(town, "MAIN_BUILDING", one.workers), one.produced);
    EXPECT_EQ(town.GetData("MAIN_BUILDING")->storedResources, one.produced);
  }
  EXPECT_EQ(RoomOperations::ProduceResources(town, "", three), 0);
  EXPECT_EQ(RoomOperations::ProduceResources(town, "nowhere", three), -1);
}

TEST_F(Rooms, WorkersTakeNothingFromARichPlayersRoom) {
  const std::vector<Worker> worker{{"a", 0.5}};
  town.GetData("shared")->storedResources = 10;
  town.resources.Set("gold", 150);
  town.UpdateTime(3600);
  // The player's 150 gold exceed the room's storage of 100, so nothing is produced.
  EXPECT_EQ(RoomOperations::ProduceResourcesCombined(town, "shared", worker), 0);
  EXPECT_EQ(town.GetData("shared")->storedResources, 10);
  town.resources.Set("gold", 50);
  EXPECT_EQ(RoomOperations::ProduceResourcesCombined(town, "shared", worker), 60);
  // The call before has used up the hour.
  EXPECT_EQ(RoomOperations::ProduceResources(town, "shared", worker), 0);
}

}  // namespace
}  // namespace ambervine::rules
