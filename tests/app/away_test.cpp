/*
 * Starts the game at chosen hours after a played save and checks what the time away brings: money,
 * finished builds, guests and staff in their places. The hour given to Start is the clock of that
 * run, so two runs with the same hour have no time between them. Claim takes the welcome and
 * checks the sum, while Minimise lets hours pass in a running game. Several tests end one Start
 * before they make the next on the same folder, since the save is all that passes between them.
 */
#include <vector>

#include <glm/geometric.hpp>
#include <gtest/gtest.h>

#include "app/start.h"
#include "liveops/bonuses/timed_bonuses_system.h"
#include "people/clients/client_controller.h"
#include "people/clients/clients_system.h"
#include "people/employees/employees_system.h"
#include "people/game/ambervine_people_view.h"
#include "production/garden/fishing_patch.h"
#include "shell/numbers/prettifier_service.h"
#include "shell/screens/ui_ports.h"
#include "ui/hiring/hire_menu.h"
#include "ui/welcome/welcome_menu.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

class TimeAway : public testing::Test {
 protected:
  // Each test has its own folder, so no test sees what another has claimed.
  TimeAway() { PutSave(folder.GetPath(), PlayedSave()); }
  /// The player takes what is offered, and goes on.
  static void Claim(Start& start) {
    start.player.WaitFor("WelcomeMenu/claim", 30);
    double before = start.Money();
    start.player.Tap("WelcomeMenu/claim");
    // The money may come some frames after the tap, so it is awaited before the sums are checked.
    start.player.WaitUntil([&] { return start.Money() > before; });
    EXPECT_GT(start.Money(), before + 5000);
    // The label is compared with what really came, put into words by the same service.
    EXPECT_EQ(start.Get<ui::WelcomeMenu>().amount.text,
              start.Get<shell::PrettifierService>().ToShortNumber(start.Money() - before));
    start.WaitUntilHome();
  }
  /// The frame in which the window goes is played to its end.
  static void Minimise(Start& start, double hours) {
    start.engine.scenes.NotifyPause(true);
    start.engine.Frame();
    start.Wait(hours);
  }
  TemporaryFolder folder;
};

TEST_F(TimeAway, IsPaidOnceWhenThePlayerTakesIt) {
  const double before = PlayedSave()["currency"]["money"]["amount"].AsDouble();
  // Twice the welcome is shown and left alone, first with no notice of the end and then with one.
  // Neither may pay or use up the offer.
  for (bool isKilled : {true, false}) {  // before he takes it: it is there again
    Start start(folder.GetPath(), 4);
    start.player.WaitFor("WelcomeMenu/claim", 30);
    start.engine.RunFor(3);
    EXPECT_EQ(start.Money(), before);
    if (!isKilled) start.engine.scenes.NotifyQuit();
  }
  double after = 0;
  {
    Start start(folder.GetPath(), 4);
    Claim(start);
    // What he does in a screen counts once that has closed.
    start.Get<ui::IZoneMenus>().Open("WarehouseMenu", "S01_WAREHOUSE");
    start.player.WaitFor("WarehouseMenu/close");
    auto& warehouse = *start.Get<zones::IZonesSystem>().FindFirst<zones::WarehouseController>();
    ASSERT_TRUE(warehouse.SellItem("SALMON", warehouse.GetItemAmount("SALMON")));
    start.player.Tap("WarehouseMenu/close");
    // Read after the sale, as the last start has to know of it.
    after = start.Money();
    start.WaitUntilHome();
    // This run ends without a notice to quit, so the sale must already have been saved when the
    // screen closed.
    start.engine.RunFor(0.1);
  }
  // The same hour again: no new time has passed, so another welcome would pay twice.
  Start start(folder.GetPath(), 4);
  start.WaitUntilHome();
  EXPECT_GE(start.Money(), after - 1);
  EXPECT_FALSE(start.player.CanTap("WelcomeMenu/claim"));
}

TEST_F(TimeAway, LeavesNoScreenBehindTheWelcomeOfAHastyFinger) {
  Start start(folder.GetPath(), 4);
  // The scene is asked for first, because the menu is a service of Game and cannot be had before
  // that has loaded.
  while (!start.engine.scenes.IsLoaded("Game") || !start.Get<ui::WelcomeMenu>().IsVisible()) {
    start.engine.input.Tap({270, 480});
    start.engine.RunFor(0.1);
  }
  Claim(start);
}

/// The game was saved while their fisher was in his boat.
TEST_F(TimeAway, BringsFishersAshore) {
  Start start(folder.GetPath(), 4);
  start.player.WaitFor("WelcomeMenu/claim", 30);
  auto patches =
      start.Get<zones::IZonesSystem>().FindBuiltZones<production::FishingPatchZoneController>();
  ASSERT_EQ(patches.size(), 1u);
  auto* fisher = start.Get<people::IEmployeesSystem>().Find(patches[0]->PatchModel().FarmerId);
  ASSERT_TRUE(fisher);
  const Vector3 pier = patches[0]->FishingPatchView()->RidingPoint()->Position();
  EXPECT_LE(fisher->AmbervineView()->Position().z, pier.z) << "the water is behind it";
}

TEST_F(TimeAway, IsPaidForTwoHoursAtMost) {
  auto sum = [](const Path& folder, double hours) {
    Start start(folder, hours);
    start.player.WaitFor("WelcomeMenu/claim", 30);
    return start.Get<ui::WelcomeMenu>().amount.text;
  };
  TemporaryFolder other;
  PutSave(other.GetPath(), PlayedSave());
  // The save is from hour 2, so the first player was away for 2 hours and the other for 38. The
  // folders differ because a start may write to its save.
  EXPECT_EQ(sum(folder.GetPath(), 4), sum(other.GetPath(), 40));
}

TEST_F(TimeAway, FromACityDoesNotUseUpWhatThePlayerHas) {
  Value save = PlayedSave();
  std::int64_t now = save["timestamp"].AsInt();
  // Puts the city a day back while the festival's progress keeps the present time. The bonus below
  // lasts 36000 seconds, ten hours: it would run out if the whole day were charged, but not if
  // only the time since the festival is.
  save.Set("timestamp", now - 86400);  // since then he was at a festival
  save.Set("rotatingEventProgress",
           FromJson<Value>(R"({"eventID": "", "timestamp": )" + std::to_string(now) + "}"));
  save.Set("timedBonusesPersistentData", FromJson<Value>(R"({"activeBonuses": {"BOOST": {
      "bonusID": "BOOST", "duration": 36000, "baseDuration": 36000, "value": 2}}})"));
  PutSave(folder.GetPath(), save);
  Start start(folder.GetPath(), 4);
  Claim(start);
  EXPECT_GT(start.Get<liveops::ITimedBonusesSystem>().GetTimedBonusDuration("BOOST"), 0);
}

TEST_F(TimeAway, BringsGuestsOnFootBeforeTheCarParkStands) {
  PutSave(folder.GetPath(), PlayedSave("vantry-8-minutes"));
  Start start(folder.GetPath(), 4);
  start.Arrive();
  EXPECT_GT(start.Get<people::IClientsSystem>().Clients().size(), 1u);
}

TEST_F(TimeAway, LeavesGuestsWhoWalkToPlacesOfTheirOwn) {
  Start start(folder.GetPath(), 4);
  Claim(start);
  start.engine.RunFor(6);
  std::vector<Vector3> places;
  for (const people::ClientController* guest : start.Get<people::IClientsSystem>().Clients()) {
    // Each guest is held against those before him, so every pair is measured once.
    for (const Vector3& other : places) {
      EXPECT_GT(glm::distance(guest->Position(), other), 0.2f) << guest->Id();
    }
    places.push_back(guest->Position());
  }
  EXPECT_GT(places.size(), 3u);
  EXPECT_EQ(start.log.Count(LogLevel::Error), 0);
}

TEST_F(TimeAway, CountsWhileTheWindowIsMinimised) {
  {
    Start start(folder.GetPath(), 4);
    Claim(start);
    // A build of more than a minute is still under way when the window goes, and level 0 makes it
    // the zone's first. The id is copied and build() looks the zone up afresh, so nothing hangs on
    // a pointer across the break.
    const std::string place =
        start.Get<zones::IZonesSystem>()
            .FindFirst<zones::AmbervineZoneController>([](const auto& zone) {
              return zone.IsUnlocked() && zone.Model().level == 0 && zone.Build->Duration() > 60;
            })
            ->Model()
            .id;
    auto build = [&]() -> zones::ZoneBuildSubController& {
      return *start.Get<zones::IZonesSystem>().Find(place)->Build;
    };
    build().LevelUp(false);
    EXPECT_TRUE(build().IsBuilding());
    Minimise(start, 1);
    start.engine.scenes.NotifyPause(false);
    Claim(start);
    EXPECT_FALSE(build().IsBuilding()) << place;
    Minimise(start, 1);
    start.engine.scenes.NotifyQuit();  // from the task bar
  }
  // 4 + 1 + 1 = 6: no time lies between the quit and this start, so what is claimed here is the
  // hour spent minimised before it.
  Start start(folder.GetPath(), 6);
  Claim(start);
}

TEST_F(TimeAway, CountsWhileTheComputerSleepsAlsoWhenItWakesForAMoment) {
  Start start(folder.GetPath(), 4);
  Claim(start);
  // No pause is announced here; the clock alone jumps, by half an hour three times. The moments
  // awake must not swallow the time before them, which the last Claim expects.
  for (double awake : {0.1, 0.4, 0.7}) {
    start.Wait(0.5);
    start.engine.RunFor(awake);
  }
  Claim(start);
}

TEST_F(TimeAway, LetsBuildsGoOnDuringAShortBreakWhileNobodyWaits) {
  Start start(folder.GetPath(), 4);
  Claim(start);
  zones::ZoneBuildSubController& build = *start.Get<zones::IZonesSystem>().Find("S01_ROOM")->Build;
  build.LevelUp(false);
  float before = build.RemainingTime();
  // Long enough that the 41 seconds below cannot finish it.
  ASSERT_GT(before, 60);
  size_t guests = start.Get<people::IClientsSystem>().Clients().size();
  // 40 seconds, told in hours. With the second that is played afterwards the build should have
  // lost 41.
  Minimise(start, 40 / 3600.0);
  start.engine.scenes.NotifyPause(false);
  start.engine.RunFor(1);
  EXPECT_NEAR(build.RemainingTime(), before - 41, 1.5);
  // One guest may have left in the second that was played, but the break itself must not send them
  // off.
  EXPECT_GE(start.Get<people::IClientsSystem>().Clients().size() + 1, guests);
}

TEST_F(TimeAway, IsDoubledByAGiftOfWhichTheNextTakesAWhile) {
  TemporaryFolder other;
  PutSave(other.GetPath(), PlayedSave());
  // The sum is taken from the tap until home, alike for both buttons, so that the two can be
  // divided.
  auto earned = [](Start& start, const char* button) {
    start.player.WaitFor("WelcomeMenu/claim", 30);
    double before = start.Money();
    start.player.Tap(button);
    start.WaitUntilHome();
    return start.Money() - before;
  };
  double once = 0;
  {
    Start start(other.GetPath(), 4);
    once = earned(start, "WelcomeMenu/claim");
  }
  Start start(folder.GetPath(), 4);
  start.player.WaitFor("WelcomeMenu/double", 30);
  start.engine.input.Tap({270, 60});  // a slip beside it costs nothing
  start.engine.RunFor(1);
  EXPECT_NEAR(earned(start, "WelcomeMenu/double") / once, 2, 0.1);

  start.player.Tap("MainMenu/staff");
  start.player.Tap("EmployeesMenu/hire");
  start.player.WaitFor("HireMenu/close");
  const ui::VideoButton& refresh = start.Get<ui::HireMenu>().refresh;
  EXPECT_TRUE(refresh.label.text.starts_with("Next gift in 1<size=75%>m</size> "))
      << refresh.label.text;
  // The label said one minute and some seconds, thus less than 120; after 125 the next gift must
  // be there.
  start.engine.RunFor(125);
  EXPECT_EQ(refresh.icon.picture, "present");
}

}  // namespace
}  // namespace ambervine::app
