/*
 * Checks how the game signs a player in while it starts. TaskAuthenticate asks an authentication
 * system, or skips that because of two remembered flags, and completes on an answer or after a
 * time limit. The last test runs the Android and iOS systems themselves and looks at the flag they
 * leave behind.
 */
#include "core/startup/startup_tasks.h"

#include <gtest/gtest.h>

#include "core/startup/authentication_systems.h"
#include "engine/engine.h"
#include "kernel/analytics_recorder.h"
#include "kernel/server/core_server_settings.h"

namespace ambervine::core {
namespace {

/// Answers when the test says so.
struct SlowAuthentication final : IAuthenticationSystem {
  Callback onSuccess, onError;
  int asked = 0;
  bool IsThere() const override { return true; }
  std::string SocialNetworkName() const override { return "Slow"; }
  void Authenticate(Callback success, Callback error) override {
    ++asked;
    // Keeps the callbacks instead of calling them, so that a test can answer late or not at all.
    onSuccess = success;
    onError = error;
  }
  bool IsAuthenticated() const override { return false; }
  std::string GetUserId() const override { return ""; }
  void SignOff() override {}
};

class SignIn : public testing::Test {
 protected:
  SignIn() {
    engine.Services().Install<kernel::DIMessageBusInstaller>();
    engine.Services().Install<kernel::DITaskManagerInstaller>();
    engine.Services().Keep(kernel::CoreServerSettings());
    engine.Services().Instance<IAuthenticationSystem>(authentication);
    engine.Services().Instance<IAnalyticsProvider>(analytics);
    task = engine.scenes.Lasting().Create("task").Add<TaskAuthenticate>();
  }
  // Both stand before the engine, so they are destroyed after it and outlive the services that
  // were given them.
  AnalyticsRecorder analytics;
  SlowAuthentication authentication;
  Engine engine;
  Ref<TaskAuthenticate> task;
};

TEST_F(SignIn, AsksOnceAndThenOnlyPlayersWhoWereSignedIn) {
  // A new player is asked, one who tried in vain is left alone, and one who was signed in before
  // is asked again.
  struct {
    int hasBeen, hasTried, isAsked;
  } cases[] = {{0, 0, 1}, {0, 1, 0}, {1, 1, 1}};
  for (const auto& one : cases) {
    engine.preferences.SetInt("HasBeenAuthenticated", one.hasBeen);
    engine.preferences.SetInt("HasTriedAuthentication", one.hasTried);
    authentication.asked = 0;
    task->WaitDependencies();
    EXPECT_EQ(authentication.asked, one.isAsked) << one.hasBeen << one.hasTried;
    // A task that does not ask completes at once; one that asks stays open, as nobody answers
    // here.
    EXPECT_EQ(task->IsCompleted, !one.isAsked);
    // Ends the round that may still be waiting before the next case begins.
    task->StopTask();
  }
}

TEST_F(SignIn, TheStartGoesOnAfterFiveSecondsWithoutAnAnswer) {
  task->WaitDependencies();
  engine.RunFor(4.9);
  EXPECT_FALSE(task->IsCompleted);
  // 4.9 + 0.2 seconds pass the limit of five.
  engine.RunFor(0.2);
  EXPECT_TRUE(task->IsCompleted);
  // The answer arrives after the task has completed, and the call just has to return without harm.
  authentication.onSuccess("late");
}

TEST_F(SignIn, AFailureIsRememberedOnAndroidOnly) {
  // One account serves both systems, so changing its user affects each of them.
  engine.Services().Single<PlatformAccount>();
  auto android = engine.Services().Make<AndroidAuthenticationSystem>();
  auto ios = engine.Services().Make<IOsAuthenticationSystem>();
  engine.Services().Get<PlatformAccount>().userId = "player";
  std::string answer;
  // Serves as success and error callback alike; the answer shows which text came.
  auto tell = [&](const std::string& text) { answer = text; };
  android->Authenticate(tell, tell);
  EXPECT_EQ(answer, "player");
  EXPECT_EQ(android->GetUserId(), "player");
  EXPECT_TRUE(analytics.Has("design Success/Social/Google Play Game Services/Authentication"));

  engine.Services().Get<PlatformAccount>().userId = "";
  // iOS must fail first: the flag is still 1 from the Android success and has to stay so. After a
  // failure on Android it would be 0 already and prove nothing.
  ios->Authenticate(tell, tell);
  EXPECT_EQ(engine.preferences.GetInt("HasBeenAuthenticated"), 1);
  android->Authenticate(tell, tell);
  EXPECT_EQ(engine.preferences.GetInt("HasBeenAuthenticated"), 0);
  EXPECT_EQ(android->GetUserId(), "");
}

}  // namespace
}  // namespace ambervine::core
