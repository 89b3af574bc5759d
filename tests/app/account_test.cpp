/*
 * Runs the whole application with a device account or a second player and checks what the user
 * data and the saves hold afterwards. The fixture's tests put an id on the platform account and
 * look for it in the user's social network data, once after the start and once after taps in the
 * settings. The last test works on a folder of its own, switches the local user id back and forth,
 * and tells the players apart by their gems.
 */
#include <gtest/gtest.h>

#include "app/start.h"
#include "core/startup/authentication_systems.h"
#include "kernel/data/game_static_model.h"
#include "kernel/user/user_model.h"
#include "liveops/purchases/purchase_service.h"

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

  // Comes first, since the members below are initialised from it in this order and destroyed
  // before it.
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
  // Put back only when the start is over, so that the link has to come from the taps that follow.
  account.userId = "G7";
  player.Tap("MainMenu/settings");
  player.Tap("SettingsMenu/account/toggle");
  player.Tap("OneButtonGenericPopup/accept");
  EXPECT_TRUE(IsLinked());
  EXPECT_TRUE(engine.RunUntil([&] { return engine.scenes.IsLoaded("Splash"); })) << "a restart";
}

/// As the developers' page "Player" does.
TEST(Developers, BecomeNewPlayersAndComeBack) {
  TemporaryFolder folder;
  Start start(folder.GetPath(), 0);
  start.WaitUntilHome();
  auto& gameData = start.engine.Services().Get<kernel::GameStaticModel>();
  const std::string first = gameData.LocalUserId();
  // Sets the two players apart: the first is left with 20 gems, while a new one has 50.
  start.Get<liveops::IPurchaseService>().LaunchSpin("GEM_CHEST", {}, {});
  start.player.WaitFor("GachaOpenMenu/next");
  start.player.PressBack();
  start.WaitUntilHome();
  start.Get<economy::ICurrencyService>().MoneyController().SetAmount(1e6);
  auto gemsOf = [&](const std::string& id) {
    gameData.SetLocalUserId(id);
    start.engine.Services().Get<kernel::IMessageBusGlobalSubscriber>().Notify(
        kernel::SyncErrorEvent(0));
    start.player.WaitUntil([&] { return start.engine.scenes.IsLoaded("Splash"); });
    start.Arrive();
    // The amount was set once, before the first switch, yet is expected after both: money goes
    // with the save, gems with the user id.
    EXPECT_GE(start.Money(), 1e6) << "the newest save counts";
    return start.Get<economy::ICurrencyService>().GetGems();
  };
  EXPECT_EQ(gemsOf(""), 50);
  EXPECT_NE(gameData.LocalUserId(), first);
  EXPECT_EQ(gemsOf(first), 20);
}

}  // namespace
}  // namespace ambervine::app
