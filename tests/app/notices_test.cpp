/*
 * Checks what reaches the player without his asking: notices about problems in the kitchen, push
 * notifications for the time he is away, the window's title while the game is paused, and the
 * music that fits the hour. The tests set the cause directly, be it a research's saved state, the
 * game time or the wall clock, and then look at what the services produce.
 */
#include "app/kitchen_fixture.h"
#include "core/game/save_part.h"
#include "economy/research/investigations_system.h"
#include "engine/records/json.h"
#include "liveops/notifications/local_push_notification_api.h"
#include "shell/clock/time_service.h"
#include "ui/news/notifications_service.h"
#include "ui/news/problem_notifications_service.h"
#include "ui/staff/employees_ui_model_service.h"

namespace ambervine::app {
namespace {

using testing::Contains;
using testing::Not;

TEST_F(TheKitchen, IsAProblemWithoutACook) {
  auto& notices = services->Get<ui::NotificationsService>();
  auto& staff = services->Get<ui::EmployeesUIModelService>();
  auto& problems = services->Get<ui::ProblemNotificationsService>();
  // Gives a count and not a yes or no, so that the two refreshes below would show up as 2 if a
  // notice were added twice.
  auto hasProblem = [&] {
    return std::ranges::count_if(notices.Live(), [](const ui::Notice& notice) {
      return notice.sourceId == kNigiri && notice.eventType == "NoEmployeeProblem";
    });
  };
  // Notices are not enabled from the first frame, and a refresh before that could not be relied
  // on.
  ASSERT_TRUE(engine.RunUntil([&] { return notices.AreNotificationsEnabled(); }));
  problems.RefreshNotifications();
  problems.RefreshNotifications();
  EXPECT_EQ(hasProblem(), 1);
  int free = staff.GetZonesWithoutEmployees();
  HireCook();
  // No refresh is asked for after hiring: the notice has to go by itself.
  EXPECT_EQ(hasProblem(), 0);
  EXPECT_EQ(staff.GetZonesWithoutEmployees(), free - 1);
}

TEST_F(TheKitchen, TellsWhatWillHappenMeanwhile) {
  auto* research = services->Get<economy::IInvestigationsSystem>().AvailableInvestigations().at(0);
  auto notices = [&](float seconds) {
    // Loads the research's state afresh on each call, so one call doesn't depend on the time left
    // by the one before.
    research->LoadSaveModel({research->Id(), 0, true, seconds});
    std::vector<std::string> about;
    for (const auto& notice :
         services->Get<liveops::ILocalPushNotificationGenerator>().GenerateNotifications()) {
      about.push_back(notice.trackingType);
    }
    return about;
  };
  // The limit lies between these two: with 60 seconds left nothing is said about the research,
  // with 61 it is. ElementsAre also fixes the order, the research before AWAIT_LIMIT.
  EXPECT_THAT(notices(60), Not(Contains("INVESTIGATION_ENDED")));
  EXPECT_THAT(notices(61), testing::ElementsAre("INVESTIGATION_ENDED", "AWAIT_LIMIT"));

  // With no tutorial completed AWAIT_LIMIT drops out, while the research is still announced.
  services->Find<core::ISavePart>("tutorials")
      ->LoadSaveModel(FromJson<Value>(R"({"completedTutorials": []})"));
  EXPECT_THAT(notices(61), testing::ElementsAre("INVESTIGATION_ENDED"))
      << "the restaurant earns nothing before it opens";
}

TEST_F(TheKitchen, CallsThePlayerToResearchThatIsDone) {
  auto* research = services->Get<economy::IInvestigationsSystem>().AvailableInvestigations().at(0);
  const std::string id = research->Id();
  research->LoadSaveModel({id, 0, true, 100});  // before developers are reminded of the game
  auto hour = std::chrono::hours(ToUnixSeconds(engine.wallClock.UtcNow()) / 3600 % 24);
  // Makes it noon for the player whenever the test runs. At 20 hours UTC the offset is 12 - 20 =
  // -8, at 3 hours it is 9, and both give 12.
  engine.wallClock.SetLocalOffset(std::chrono::hours(12) - hour);  // nobody is called at night

  engine.scenes.NotifyPause(true);
  auto titleAfter = [this](int seconds) {
    engine.wallClock.Shift(std::chrono::seconds(seconds));
    // Called by hand, because shifting the wall clock runs no frames.
    engine.scenes.FindAll<liveops::LocalPushNotificationApi>().at(0)->ShowDueNotifications();
    return engine.view.Title();
  };
  // The shifts add up: 99 seconds are short of the research's 100, and 2 more make 101.
  EXPECT_EQ(titleAfter(99), "");
  EXPECT_EQ(titleAfter(2), "Research done! Come and try what is new.");
  engine.scenes.NotifyPause(false);
  EXPECT_EQ(engine.view.Title(), "");
  EXPECT_TRUE(engine.RunUntil(
      [&] {
        // The scene is looked up on each pass and may be missing for a while, as the game can be
        // loaded anew after the pause. That is why the id was copied and the old research pointer
        // isn't used here.
        Ref<Scene> game = engine.scenes.Find("Game");
        const auto* returned =
            game ? game->Services().Get<economy::IInvestigationsSystem>().TryGetInvestigation(id)
                 : nullptr;
        return returned && returned->IsUnlocked();
      },
      60));
}

TEST_F(TheKitchen, HearsTheMusicOfTheHour) {
  auto songAt = [&](int time) {
    services->Get<shell::ITimeService>().SetGameTime(time);
    engine.RunFor(1.2);  // the last one fades
    return engine.audio.Played().back();
  };
  // Two take turns.
  EXPECT_THAT(songAt(300), testing::AnyOf("evening", "night"));
  // The times 700 and 1700 belong to the day's pair of songs, 300 and 1900 to the night's.
  EXPECT_THAT(songAt(700), testing::AnyOf("day", "noon"));
  const std::string day = songAt(1700);
  EXPECT_THAT(day, testing::AnyOf("day", "noon"));
  EXPECT_THAT(songAt(1900), testing::AnyOf("evening", "night"));

  // Nobody hears it while the window is minimised.
  const std::size_t played = engine.audio.Played().size();
  engine.scenes.NotifyPause(true);
  engine.RunFor(150);  // longer than a song, but not until morning
  EXPECT_EQ(engine.audio.Played().size(), played);
}

}  // namespace
}  // namespace ambervine::app
