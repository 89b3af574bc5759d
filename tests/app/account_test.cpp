#include <gtest/gtest.h>

#include "app/application.h"
#include "core/startup/authentication_systems.h"
#include "engine/engine.h"
#include "kernel/user/user_model.h"
#include "ui/player.h"

namespace ambervine::app {
namespace {

/// The player has an account at the game services of his device, and the server learns whose it is.
class Account : public testing::Test {
 protected:
  Account() { account.userId = "G7"; }
  bool IsLinked() const {
    const auto* link = user.social_network_data.Find("GooglePlay");
    return link && link->id == "G7";
  }

  Engine engine;
  Application application{engine};
  core::PlatformAccount& account = engine.Services().Get<core::PlatformAccount>();
  kernel::UserModel& user = engine.Services().Get<kernel::UserModel>();
  ui::Player player{engine};
};

TEST_F(Account, IsLinkedAtTheFirstStart) {
  application.Start();
  EXPECT_TRUE(engine.RunUntil([&] { return IsLinked(); }, 10));
}

TEST_F(Account, IsLinkedInTheSettings) {
  account.userId = "";
  application.Start();
  player.WaitUntil([&] { return player.IsHome() && !engine.scenes.IsLoaded("Splash"); }, 30);
  account.userId = "G7";
  player.Tap("MainMenu/settings");
  player.Tap("SettingsMenu/account/toggle");
  player.Tap("OneButtonGenericPopup/accept");
  EXPECT_TRUE(IsLinked());
  EXPECT_TRUE(engine.RunUntil([&] { return engine.scenes.IsLoaded("Splash"); })) << "a restart";
}

}  // namespace
}  // namespace ambervine::app
