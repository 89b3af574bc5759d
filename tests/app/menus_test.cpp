#include <gtest/gtest.h>

#include "app/application.h"
#include "core/audio/music_service.h"
#include "engine/base/log.h"
#include "ui/player.h"

namespace ambervine::app {
namespace {

TEST(Menus, OpenOverTheCityAndCloseAgain) {
  LogCapture log;
  Engine engine;
  Application application(engine);
  application.Start();
  ui::Player player(engine);
  player.WaitUntil([&] { return player.IsHome() && !engine.scenes.IsLoaded("Splash"); }, 30);

  player.Tap("MainMenu/settings");
  player.Tap("SettingsMenu/music/toggle");
  auto& music = engine.Services().Get<core::IMusicService>();
  EXPECT_TRUE(music.IsMuted());
  EXPECT_FALSE(player.CanTap("MainMenu/settings"));
  player.Tap("SettingsMenu/player");
  player.Tap("OneButtonGenericPopup/accept");
  player.Tap("SettingsMenu/close");
  player.WaitUntilHome();

  player.Tap("MainMenu/settings");
  player.WaitFor("SettingsMenu/close");
  player.PressBack();
  player.WaitUntilHome();
  player.PressBack();
  player.Tap("TwoButtonsGenericPopup/decline");
  player.WaitUntilHome();
  EXPECT_FALSE(engine.view.IsClosing());
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

}  // namespace
}  // namespace ambervine::app
