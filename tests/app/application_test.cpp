/*
 * Starts the application as a player would and watches it from outside, through loaded scenes,
 * visible objects, pixels, services and the log. The fixture's tests share the way from the start
 * into the Game scene and look at the splash screen, missing services, restarts and login errors.
 * The others build their own engines, several of them on one folder, to see what lasts from one
 * run to the next: the window's size, damaged server records and the answer about tracking.
 */
#include "app/application.h"

#include <SDL.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/window_memory.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/scenery/seen.h"
#include "kernel/boot/kernel.h"
#include "kernel/boot/restart_manager.h"
#include "kernel/bus/events.h"
#include "kernel/server/error_codes.h"
#include "kernel/user/user_model.h"
#include "shell/clock/time_service.h"
#include "ui/kit/drawing.h"
#include "ui/player.h"
#include "ui/startup/consent.h"
#include "ui/startup/popups.h"
#include "ui/startup/splash_screen.h"

namespace ambervine::app {
namespace {

class TheProgram : public testing::Test {
 protected:
  void SetUp() override { application.Start(); }
  // Game alone is not enough, as it loads while Splash still covers it. False after 30 seconds.
  bool EntersTheGame() {
    return engine.RunUntil(
        [&] { return engine.scenes.IsLoaded("Game") && !engine.scenes.IsLoaded("Splash"); }, 30);
  }
  // Stands before the engine, so it is there for messages from the making of the engine and
  // application, and outlives both.
  LogCapture log;
  Engine engine;
  Application application{engine};
};

TEST_F(TheProgram, EntersTheGameBehindTheSplashScreen) {
  engine.Frame();
  EXPECT_TRUE(engine.scenes.FindByName("SplashScreen"));
  ASSERT_TRUE(EntersTheGame());
  engine.RunFor(1);
  EXPECT_FALSE(engine.Services().Get<kernel::UserModel>().id_user.empty());
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(TheProgram, ShowsItsMascotAtOnceAndAMorningAfterTheSplashScreen) {
  engine.RunFor(0.5);
  auto drawings = engine.scenes.FindAll<ui::Drawing>();
  Ref<SceneObject> intro = engine.scenes.FindByName("SplashIntro");
  // The mascot has no name to ask for; it is the drawing that hangs directly under the intro.
  auto mascot = std::ranges::find_if(
      drawings, [&](const auto& drawing) { return drawing->Object().Parent() == intro; });
  ASSERT_NE(mascot, drawings.end());
  Rect place = (*mascot)->GetRect(engine.view.Size());
  // The point is reckoned from the drawing's own rectangle, so it moves with the view: in one 200
  // high it lies 54 from the centre. Its blue is then set against a spot near the corner, where
  // only the ground is.
  Color rice = SeenAt(engine, place.Center() + Vector2(0, 0.27f * place.size.y));
  EXPECT_GT(rice.b, SeenAt(engine, {20, 20}).b + 0.3f) << "only the ground is seen";

  // Looks the object up at each call, since it may be destroyed between frames. Gone and inactive
  // both count as unseen.
  auto isSeen = [&](const char* screen) {
    Ref<SceneObject> object = engine.scenes.FindByName(screen);
    return object && object->IsActiveInTree();
  };
  ASSERT_TRUE(engine.RunUntil([&] { return !isSeen("SplashIntro"); }, 3));
  EXPECT_TRUE(isSeen("SplashScreen"));
  ASSERT_TRUE(engine.RunUntil([&] { return isSeen("MainMenu"); }, 30));
  for (const auto& splash : engine.scenes.FindAll<ui::SplashScreen>()) {
    EXPECT_FALSE(splash->IsVisible());
  }
  int time = engine.scenes.Find("Game")->Services().Get<shell::ITimeService>().GameTime();
  EXPECT_GE(time, 800);
  EXPECT_LT(time, 830);
}

TEST_F(TheProgram, NoServiceLacksAnother) {
  ASSERT_TRUE(EntersTheGame());
  // The engine and the Game scene have service containers of their own, so both are asked.
  EXPECT_THAT(engine.Services().MissingBindings(), testing::IsEmpty());
  EXPECT_THAT(engine.scenes.Find("Game")->Services().MissingBindings(), testing::IsEmpty());
}

TEST_F(TheProgram, RestartsSoftly) {
  ASSERT_TRUE(EntersTheGame());
  engine.Services().Get<kernel::RestartManager>().Restart();
  // Without this wait EntersTheGame could find the old Game scene still standing, with no Splash,
  // and return at once.
  EXPECT_TRUE(engine.RunUntil([&] { return engine.scenes.IsLoaded("Splash"); }));
  EXPECT_TRUE(EntersTheGame());
  engine.RunFor(5);
  engine.Services().Get<kernel::RestartManager>().Restart();  // now all tasks had ended
  EXPECT_TRUE(engine.RunUntil([&] { return engine.scenes.IsLoaded("Splash"); }));
  EXPECT_TRUE(EntersTheGame());
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(TheProgram, TellsThePlayerWhyHeCannotLogIn) {
  auto& bus = engine.Services().Get<kernel::IMessageBusGlobalSubscriber>();
  bool isLoggedIn = false;  // else that would end the message
  auto loggedIn = bus.SubscribeToGlobalBus<kernel::LoginOkEvent>(
      [&](const kernel::LoginOkEvent&) { isLoggedIn = true; });
  ASSERT_TRUE(engine.RunUntil([&] { return isLoggedIn; }));
  bus.Notify(kernel::LoginErrorEvent(2, kernel::ErrorCodes::ProxyError));
  engine.RunFor(0.5);
  auto popup = engine.scenes.FindAll<ui::LoginErrorPopup>();
  ASSERT_EQ(popup.size(), 1u);
  EXPECT_TRUE(popup[0]->IsVisible());
  EXPECT_EQ(popup[0]->errorMessageLabel.text, engine.texts.Get("UI_PROXY_ERROR", "UI"));
  EXPECT_THAT(popup[0]->errorCodeLabel.text, testing::HasSubstr("7"));
  engine.Services().Get<kernel::RestartManager>().Restart();
  engine.RunFor(0.1);
  // The Ref is asked first, because the restart may have destroyed the popup rather than hidden
  // it.
  EXPECT_FALSE(popup[0] && popup[0]->Object().IsActiveInTree()) << "a new login has begun";

  EXPECT_TRUE(engine.scenes.FindAll<ui::NewVersionPopup>().empty());
  // The order matters: the first error brings up the login popup, which the demand for a new
  // version then has to take away.
  for (int code :
       {kernel::ErrorCodes::ProxyError, kernel::ErrorCodes::ClientVersionRequireUpdate}) {
    bus.Notify(kernel::LoginErrorEvent(2, code));
    engine.RunFor(0.5);
  }
  EXPECT_EQ(engine.scenes.FindAll<ui::NewVersionPopup>().size(), 1u);
  EXPECT_TRUE(engine.scenes.FindAll<ui::LoginErrorPopup>().empty()) << "it would lie over that";
}

TEST(TheWindow, IsAsLargeAgainAsThePlayerHasMadeIt) {
  Engine engine;
  ASSERT_TRUE(engine.view.OpenWindow("Test"));
  WindowMemory memory(engine.preferences);
  memory.Restore(engine.view.DesktopWindow());
  SDL_SetWindowSize(engine.view.DesktopWindow(), 1000, 700);
  for (int frame = 0; frame < 60; ++frame) memory.Watch();
  // A second WindowMemory knows nothing of the first, so the size must have gone through the
  // preferences.
  EXPECT_EQ(WindowMemory(engine.preferences).FirstSize(), Vector2(1000, 700));
}

TEST(TheStart, SurvivesTheLossOfTheServersRecords) {
  TemporaryFolder folder;
  Path records = folder.GetPath() / "server.sqlite";
  // Engine and application end with each call, so the records can be read and overwritten between
  // two runs.
  auto entersTheGame = [&] {
    Engine engine({.dataFolder = folder.GetPath()});
    Application application(engine);
    application.Start();
    return engine.RunUntil([&] { return engine.scenes.IsLoaded("Game"); }, 30);
  };
  EXPECT_TRUE(entersTheGame());
  LogCapture log;
  // The file keeps its length. The first round spoils what follows the first 4096 bytes, the
  // second spoils the whole file that the start in between has left.
  for (std::size_t wholeBytes : {4096, 0}) {  // the first page tells nothing of the others
    std::string bytes = *ReadFile(records);
    std::fill(bytes.begin() + static_cast<std::ptrdiff_t>(wholeBytes), bytes.end(), 'x');
    WriteFile(records, bytes);
    EXPECT_TRUE(entersTheGame());
  }
  // The 2 belongs to the second round: each damaged file is put aside under a name of its own.
  EXPECT_TRUE(std::filesystem::exists(records.string() + ".damaged2"));
}

TEST(TheStart, WaitsForAnAnswerAboutTrackingOnceWhereADeviceDemandsIt) {
  TemporaryFolder folder;
  for (bool isFirst : {true, false}) {
    Engine engine({.dataFolder = folder.GetPath()});
    Application application(engine);
    engine.Services().Single<ui::AskingIdfaSystem, liveops::IdfaSystem>();
    application.Start();
    // Only the first run answers. The second shares its folder and has to reach the game with no
    // tap at all.
    if (isFirst) ui::Player(engine).Tap("IdfaConfirmationMenu/accept");
    EXPECT_TRUE(engine.RunUntil([&] { return engine.scenes.IsLoaded("Game"); }, 30));
  }
}

}  // namespace
}  // namespace ambervine::app
