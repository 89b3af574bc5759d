/*
 * Checks the dispatcher that compares the buildings with what it has already told and publishes
 * created and finished events. The tests either call for a check directly or let Tick decide when
 * one is due. Events are gathered as text, with + for created and ! for finished.
 */
#include "generic/buildings/buildings_events_dispatcher.h"

#include <gtest/gtest.h>

#include "engine/base/wall_clock.h"
#include "generic/buildings/building_system.h"
#include "generic/resident.h"

namespace ambervine::generic {
namespace {

class BuildingsEvents : public testing::Test {
 protected:
  BuildingsEvents() {
    buildings.Init();
    auto& bus = mayor.client.Get<kernel::IMessageBusGlobalSubscriber>();
    _created = bus.Subscribe<BuildingCreatedEvent>(
        [this](const auto& event) { told += "+" + event.building->GetId(); });
    _finished = bus.Subscribe<BuildingFinishedEvent>(
        [this](const auto& event) { told += "!" + event.building->GetId(); });
  }
  /// What a check tells.
  std::string Check() {
    // Clears the text first, so the result holds this check's events alone.
    told.clear();
    dispatcher.CheckForEvents();
    return told;
  }

  server::TestServer server{{.contentFolder = "content/template", .signingKey = "key"}};
  Resident mayor{server, DIBuildingInstaller(), DIBuildingsEventsDispatcher()};
  BuildingSystem& buildings = mayor.town.Get<BuildingSystem>();
  BuildingsEventsDispatcher& dispatcher = mayor.town.Get<BuildingsEventsDispatcher>();
  std::string told;

 private:
  Subscription _created, _finished;
};

TEST_F(BuildingsEvents, EachIsToldOnce) {
  EXPECT_EQ(Check(), "");
  buildings.Create("MAIN_BUILDING", "MAIN_BUILDING", true);
  buildings.Create("mill", "SAWMILL", true);
  EXPECT_EQ(Check(), "+MAIN_BUILDING+mill");
  EXPECT_EQ(Check(), "");
  // An hour is far more than the mill needs. The check does not just report this: it finishes the
  // building itself, as the last look at the mill shows.
  mayor.client.Get<WallClock>().Shift(std::chrono::hours(1));
  EXPECT_EQ(Check(), "!mill") << "it finishes what is overdue";
  EXPECT_EQ(Check(), "");
  EXPECT_FALSE(mayor.town.Get<kernel::IWarehouse<Building>>().Find("mill")->IsBuilding());

  // The time counts from this call, so the hour that was skipped before does not make the new
  // level overdue.
  buildings.Build("MAIN_BUILDING", 0, true);
  EXPECT_EQ(Check(), "") << "the next level takes its own time";
  buildings.FinishBuildInstantly("MAIN_BUILDING", true);
  EXPECT_EQ(Check(), "!MAIN_BUILDING");
}

TEST_F(BuildingsEvents, ChecksComeInCycles) {
  buildings.Create("MAIN_BUILDING", "MAIN_BUILDING", true);
  auto frames = [this](int count) {
    for (int i = 0; i < count; ++i) {
      // The clock is moved by hand, 0.3 seconds a frame, and the text is not cleared between
      // calls.
      mayor.client.engine.clock.Advance(0.3);
      dispatcher.Tick();
    }
    return told;
  };
  EXPECT_EQ(frames(20), "") << "nobody has enabled it";
  dispatcher.Enable();
  // The 6 seconds before enabling do not count. After four frames, at 1.2 seconds, it is still too
  // early; the fifth, at 1.5, brings the check.
  EXPECT_EQ(frames(4), "");
  EXPECT_EQ(frames(1), "+MAIN_BUILDING");
}

}  // namespace
}  // namespace ambervine::generic
