#include "app/kitchen_fixture.h"
#include "economy/research/investigations_system.h"
#include "liveops/notifications/pending_notification.h"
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
  auto hasProblem = [&] {
    return std::ranges::count_if(notices.Live(), [](const ui::Notice& notice) {
      return notice.sourceId == kNigiri && notice.eventType == "NoEmployeeProblem";
    });
  };
  problems.RefreshNotifications();
  problems.RefreshNotifications();
  EXPECT_EQ(hasProblem(), 1);
  int free = staff.GetZonesWithoutEmployees();
  HireCook();
  EXPECT_EQ(hasProblem(), 0);
  EXPECT_EQ(staff.GetZonesWithoutEmployees(), free - 1);
}

TEST_F(TheKitchen, TellsWhatWillHappenMeanwhile) {
  auto* research = services->Get<economy::IInvestigationsSystem>().AvailableInvestigations().at(0);
  auto notices = [&](float seconds) {
    research->LoadSaveModel({research->Id(), 0, true, seconds});
    std::vector<std::string> about;
    for (const auto& notice :
         services->Get<liveops::ILocalPushNotificationGenerator>().GenerateNotifications()) {
      about.push_back(notice.trackingType);
    }
    return about;
  };
  EXPECT_THAT(notices(60), Not(Contains("INVESTIGATION_ENDED")));
  EXPECT_THAT(notices(61), testing::ElementsAre("INVESTIGATION_ENDED", "AWAIT_LIMIT"));
}

TEST_F(TheKitchen, HearsTheMusicOfTheHour) {
  auto song = [&](int time) {
    services->Get<shell::ITimeService>().SetGameTime(time);
    engine.RunFor(1.2);  // the last one fades
    std::string last;
    for (const std::string& played : engine.audio.Played()) {
      if (played == "day" || played == "evening") last = played;
    }
    return last;
  };
  EXPECT_EQ(song(300), "evening");
  EXPECT_EQ(song(700), "day");
  EXPECT_EQ(song(1700), "day");
  EXPECT_EQ(song(1900), "evening");
}

}  // namespace
}  // namespace ambervine::app
