/*
 * Covers what reaches players beside the game itself: local notices shown as the window's title,
 * the push token sent to the server, and the request for a review. The tests of notices pause the
 * game, shift a fake wall clock and read the title. The token test walks one controller through
 * login, refusal and acceptance, so its steps depend on their order. The fakes answer at once, so
 * no test really waits.
 */
#include "core/log/debug.h"
#include "core/startup/push_messaging_controller.h"
#include "economy/economy_world.h"
#include "engine/base/wall_clock.h"
#include "engine/texts/texts.h"
#include "engine/view/view.h"
#include "kernel/bus/events.h"
#include "kernel/user/user_model.h"
#include "liveops/notifications/local_push_notification_api.h"
#include "liveops/reviews/review_system.h"

namespace ambervine::liveops {
namespace {

struct Events final : ILocalPushNotificationGenerator {
  std::vector<PendingNotification> GenerateNotifications() override { return coming; }
  std::vector<PendingNotification> coming;
};
struct Broken final : ILocalPushNotificationGenerator {
  std::vector<PendingNotification> GenerateNotifications() override {
    throw std::runtime_error("It is broken");
  }
};

/// A player who minimises the window.
class NoticesForWhoIsAway : public economy::EconomyWorld {
 protected:
  NoticesForWhoIsAway()
      : api(engine.scenes.Main().Create("notices").Add<LocalPushNotificationApi>()) {
    Container& services = engine.scenes.Main().Services();
    // Registered before the working generator: its exception must not keep the events that come
    // after it from being shown.
    services.Instance<ILocalPushNotificationGenerator>(broken).WithId("broken");
    services.Instance<ILocalPushNotificationGenerator>(events);
  }
  void Comes(const char* title, int seconds) {
    events.coming.push_back(
        {title, "Look!", title, engine.wallClock.UtcNow() + std::chrono::seconds(seconds)});
  }
  // The shifts add up, so the seconds count from the last call and not from the pause.
  const std::string& TitleAfter(int seconds) {
    engine.wallClock.Shift(std::chrono::seconds(seconds));
    api.ShowDueNotifications();
    return engine.view.Title();
  }
  Broken broken;
  Events events;
  LocalPushNotificationApi& api;
};

TEST_F(NoticesForWhoIsAway, BecomeTheTitleWhenTheyAreTrue) {
  Comes("Research", 100);
  Comes("Soon", 10);
  engine.scenes.NotifyPause(true);
  // Soon is due after 10 seconds, but the title waits until the pause has lasted 60. Research is
  // due at 100, which the steps reach as 59 + 1 + 39 + 1.
  EXPECT_EQ(TitleAfter(59), "") << "so far the game only stands still";
  EXPECT_EQ(TitleAfter(1), "Soon Look!");
  EXPECT_EQ(TitleAfter(39), "Soon Look!");
  EXPECT_EQ(TitleAfter(1), "Research Look!");
  // Coming back ends the notices, so even a long time later none returns to the title.
  engine.scenes.NotifyPause(false);
  EXPECT_EQ(engine.view.Title(), "");
  EXPECT_EQ(TitleAfter(1000), "");
  EXPECT_TRUE(analytics.Has("design Research/NOTIFICATION_CLICK"));
}

TEST_F(NoticesForWhoIsAway, RemindHimOfTheGame) {
  constexpr int kHour = 3600, kDay = 24 * kHour;
  // EARLY is set for 8:00 on day 0, already past at noon. DINNER is set for 18:00 on day 1, 30
  // hours after noon, and MISSED for three days later, which is 30 + 42 hours.
  ReminderSettings reminders{.playNotifications = {{3, "MISSED", "BACK"}},
                             .wakeUpNotifications = {{0, 8, "EARLY", "X"}, {1, 18, "DINNER", "X"}}};
  engine.Services().Instance(reminders).Instead();
  engine.wallClock.SetLocalOffset(std::chrono::hours(2));
  auto now = ToUnixSeconds(engine.wallClock.UtcNow());
  // The remainder is the time since midnight UTC, so this moves to the next midnight and on to
  // 10:00 UTC, which is 12:00 at an offset of two hours.
  engine.wallClock.Shift(std::chrono::seconds(kDay - now % kDay + 10 * kHour));  // 12 o'clock
  Get<kernel::UserModel>().first_session =
      static_cast<int>(ToUnixSeconds(engine.wallClock.UtcNow()));
  engine.scenes.NotifyPause(true);
  auto isAbout = [this](const char* word) {
    return engine.view.Title().find(word) != std::string::npos;
  };
  const bool isForDevelopers = core::Debug::isDebugBuild();  // who don't wait for days
  EXPECT_EQ(TitleAfter(30 * kHour - 1).empty(), !isForDevelopers);
  EXPECT_EQ(isAbout("MISSED"), isForDevelopers);
  TitleAfter(1);
  EXPECT_TRUE(isAbout("DINNER")) << engine.view.Title();
  TitleAfter(42 * kHour);
  EXPECT_EQ(isAbout("MISSED"), !isForDevelopers) << engine.view.Title();
}

/// The service of a device that has one.
struct Messages final : core::IPushMessaging {
  void CheckDependencies(std::function<void(const std::string&)> onChecked) override {
    onChecked(problem);
  }
  void StartAnalytics(const std::string& id) override { userId = id; }
  std::string problem, userId;
};

using PushMessaging = economy::EconomyWorld;

TEST_F(PushMessaging, TellsTheServerEachNewVersionsToken) {
  using Controller = core::PushMessagingController;
  Messages messages;
  engine.Services().Instance<core::IPushMessaging>(messages);
  auto controller = engine.Services().Make<Controller>();
  int starts = 0;
  controller->Initialize([&] { ++starts; });
  EXPECT_NE(messages.userId, "");
  auto token = [&](const char* value) {
    messages.onToken.Notify(value);
    return server.Asked();
  };
  EXPECT_EQ(token("early"), "") << "nobody has logged in";
  Get<kernel::IMessageBusGlobalSubscriber>().Notify(kernel::LoginOkEvent());
  Get<kernel::IMessageBusGlobalSubscriber>().Notify(kernel::LoginOkEvent());
  EXPECT_EQ(token("first"), "User/UpdateToken");
  // A refused token does not count as sent, so the same one goes out again. Once one is accepted,
  // a further token of the same version is kept back, until the stored version is reset to 0.
  server.Refuse();
  EXPECT_EQ(token("first"), "User/UpdateToken");
  EXPECT_EQ(server.Parameter("token"), "first");
  server.Answer(R"({"result": 1})");
  EXPECT_EQ(token("second"), "");
  engine.preferences.SetFloat(Controller::kLastTokenVersion, 0);
  EXPECT_EQ(token("third"), "User/UpdateToken");

  messages.problem = "no services";
  engine.Services().Make<Controller>()->Initialize([&] { ++starts; });
  EXPECT_EQ(starts, 2) << "the game starts all the same";
  EXPECT_EQ(log.Count(LogLevel::Error), 1);
}

struct StoreForm final : IReviewController {
  bool RequestReview() override { return isReady; }
  bool isReady = false;
};
struct OwnQuestion final : IReviewFallback {
  bool ShouldShowReview() const override { return !isAnswered; }
  void RequestReview() override { ++asked; }
  bool isAnswered = false;
  int asked = 0;
};

TEST(Reviews, AskWithTheStoresFormOrWithTheirOwn) {
  Engine engine;
  StoreForm form;
  OwnQuestion question;
  engine.Services().Instance<IReviewController>(form);
  engine.Services().Instance<IReviewFallback>(question);
  auto reviews = engine.Services().Make<ReviewSystem>();
  reviews->RequestReview();
  EXPECT_EQ(question.asked, 1);
  // With the form ready, the fallback is not asked. The third request finds no form, but a
  // question that is already answered, so the count stays 1.
  form.isReady = true;
  reviews->RequestReview();
  form.isReady = false;
  question.isAnswered = true;
  reviews->RequestReview();
  EXPECT_EQ(question.asked, 1);
}

}  // namespace
}  // namespace ambervine::liveops
