/*
 * Checks the figures a zone has at each level and the message sent once its requirements are met.
 * Figures are looked up by level in the progress data, where a level lists just what changes, and
 * the energy use of a hall is followed through a whole construction. The second test sets the
 * levels of other zones and asks whether the one that needs them has become available.
 */
#include "economy/economy_world.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/zone_attributes.h"
#include "zones/game/zones_requirements_service.h"

namespace ambervine::zones {
namespace {

struct ZoneFigures : economy::EconomyWorld {
  AmbervineZoneController& Hall(int level) {
    return dynamic_cast<AmbervineZoneController&>(Zone("S01_HALL", level));
  }
};

// A value holds until a later level names the attribute again, but visibility does not: it counts
// only at the level that lists it. Workers are 2 from level 3 on, yet they are shown at 3 and not
// at 4.
TEST_F(ZoneFigures, StayUntilALevelGivesOthers) {
  GameData(R"({
      "zones": {"HALL": {"maxLevel": 5, "buildDuration": [60]}},
      "zoneAttributes": {"ENERGY": {"id": "ENERGY"}, "WORKERS_AMOUNT": {"id": "WORKERS_AMOUNT"}},
      "zonesProgress": {
        "0": {"owner": "HALL", "attributes": ["ENERGY", "WORKERS_AMOUNT"], "values": [-2, 1],
              "visible_attributes": [true, true]},
        "3": {"owner": "HALL", "level": 3, "attributes": ["WORKERS_AMOUNT", "GONE"],
              "values": [2, 7], "visible_attributes": [true, true]},
        "5": {"owner": "HALL", "level": 5, "attributes": ["ENERGY"], "values": [-4],
              "visible_attributes": [false]}}})");
  AmbervineZoneController& hall = Hall(4);
  const ZoneProgressAttributesSubController& figures = *hall.Attributes;
  struct Case {
    int level;
    double energy, workers;
    bool showsWorkers;
  };
  // The first row names its type so that the list's element type can be deduced. Level 9 lies
  // beyond the data and takes the values of 5. Level -1 gives the same as 4, the hall's own level.
  for (auto [level, energy, workers, showsWorkers] : {Case{0, -2, 1, true},
                                                      {3, -2, 2, true},
                                                      {4, -2, 2, false},
                                                      {5, -4, 2, false},
                                                      {9, -4, 2, false},
                                                      {-1, -2, 2, false}}) {
    EXPECT_EQ(figures.GetBaseAttributeValue("ENERGY", level), energy) << level;
    EXPECT_EQ(figures.GetBaseAttributeValue("WORKERS_AMOUNT", level), workers) << level;
    EXPECT_EQ(figures.IsAttributeVisible("WORKERS_AMOUNT", level), showsWorkers) << level;
  }
  // GONE has a value at level 3 but is no known attribute, so it is left out and an error is
  // logged.
  EXPECT_FALSE(figures.HasAttribute("GONE", 5));
  EXPECT_TRUE(log.Has(LogLevel::Error, "Could not find any attribute with id = GONE"));

  // Energy is stored as a negative value and reported as a positive use: -2 at level 4 gives 2,
  // and -4 at level 5 makes a difference of 2.
  EXPECT_EQ(hall.GetCurrentEnergyConsumed(), 2);
  EXPECT_EQ(hall.GetEnergyConsumedDiffForNextLevel(), 2);
  hall.Build->LevelUp(false);
  EXPECT_EQ(hall.GetCurrentEnergyConsumed(), 4) << "what is built has its energy already";
  hall.Build->FinishBuildingProcess(false);
  EXPECT_EQ(hall.GetCurrentEnergyConsumed(), 4) << "and keeps it until the player comes";
  hall.Build->CompleteBuildingProcess();
  EXPECT_EQ(hall.GetCurrentEnergyConsumed(), 4);
}

TEST_F(ZoneFigures, TellWhenAZoneLacksNothingMore) {
  GameData(R"({"zoneRequirements": {
      "1": {"id": "1", "owner_id": "YARD", "level": 1, "type": "Zone", "required_id": "GATE", "required_level": 2},
      "2": {"id": "2", "owner_id": "YARD", "level": 1, "type": "Zone", "required_id": "ROAD", "required_level": 1}}})");
  Life("requirements").Initialize();
  Zone("YARD", 0);
  Zone("GATE", 2);
  ZoneController& road = Zone("ROAD", 0);
  auto& unlocking = Get<ZoneUnlockingAnalyticsService>();
  // The check names the zone that has reached a level, not the one that waits for it. GATE is high
  // enough, but ROAD is still at 0, so YARD lacks something.
  unlocking.CheckAvailability("GATE", 2);
  EXPECT_FALSE(analytics.Has("Available"));
  road.Model().level = 1;
  // ROAD was the last requirement, and the message is about YARD, its owner.
  unlocking.CheckAvailability("ROAD", 1);
  EXPECT_TRUE(analytics.Has("design YARD/User/Zones/Available"));
}

}  // namespace
}  // namespace ambervine::zones
