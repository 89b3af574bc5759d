/*
 * Plays through the menus of a whole running application with a simulated player, and checks what
 * can be tapped while something else is open, in which order messages appear and when their
 * callbacks run. Three of the tests build the engine and application themselves and wait for home
 * and for the splash scene to go before the first tap; the other gets its game from Start and a
 * temporary folder. Menus are reached by path, services through the container of the engine, the
 * game scene or Start.
 */
#include <gtest/gtest.h>

#include "app/application.h"
#include "app/start.h"
#include "core/audio/music_service.h"
#include "engine/base/log.h"
#include "kernel/data/records/gacha_prizes_model.h"
#include "liveops/ads/videos_system.h"
#include "liveops/purchases/purchase_service.h"
#include "ui/other_screens.h"
#include "ui/player.h"
#include "ui/popups/generic_popups.h"
#include "ui/shop/shop_menu.h"

namespace ambervine::app {
namespace {

TEST(Menus, OpenOverTheCityAndCloseAgain) {
  LogCapture log;
  Engine engine;
  Application application(engine);
  application.Start();
  ui::Player player(engine);
  // Two separate conditions, because being home is not taken as proof that the splash has gone. A
  // tap made too early would fail for reasons that have nothing to do with menus.
  player.WaitUntil([&] { return player.IsHome() && !engine.scenes.IsLoaded("Splash"); }, 30);

  player.Tap("MainMenu/settings");
  player.Tap("SettingsMenu/music/toggle");
  EXPECT_FALSE(player.CanTap("SettingsMenu/account/toggle")) << "a desktop has no games account";
  auto& music = engine.Services().Get<core::IMusicService>();
  // One tap mutes, so this also relies on a new game starting with its music on.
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
  // Time for the settings to go, so that the next back press meets home and not the closing menu.
  // At home back brings up a question, and declining it must leave the window open.
  engine.RunFor(0.5);
  player.PressBack();
  player.Tap("TwoButtonsGenericPopup/decline");
  player.WaitUntilHome();
  EXPECT_FALSE(engine.view.IsClosing());
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

/// What opens by itself meets whatever is open.
TEST(Menus, AreNeverInEachOthersWay) {
  // Declared before the game, so that it is destroyed after it and the folder outlives whatever
  // uses it.
  TemporaryFolder folder;
  Start start(folder.GetPath(), 0);
  start.WaitUntilHome();
  auto& purchases = start.Get<liveops::IPurchaseScreens>();
  bool isPaid = false;
  // The product popup is asked for while the waiting screen is up. Tapping its button shows that
  // it can be reached once the waiting ends, and isPaid shows that the end of the waiting is still
  // reported with another menu about.
  purchases.ShowWaiting([] {});
  start.engine.RunFor(0.1);
  start.Get<ui::INewProductPopup>().ShowMenu("NIGIRI_HUMBLE", {});
  start.engine.RunFor(0.6);
  purchases.HideWaiting([&] { isPaid = true; });
  start.player.Tap("NewProduct/accept");
  start.WaitUntilHome();
  EXPECT_TRUE(isPaid);

  kernel::GachaPrizesModel card;
  card.json = "TOKEN_CARD_RUNNER";
  card.value = 1;
  purchases.OpenChest({card}, "GEM_CHEST");
  start.player.Tap("GachaOpenMenu/next");
  auto& message = start.Get<ui::OneButtonGenericPopupController>();
  std::string answered;
  for (const char* title : {"one ", "two "}) {
    // Both messages are asked for before either is answered, so the second has to queue and not
    // replace the first. The title is captured by value because the loop variable is gone when the
    // button is tapped.
    message.ShowMenu(title, "", "OK", [&answered, title] { answered += title; });
  }
  for (const char* title : {"one ", "two "}) {
    start.player.WaitFor("OneButtonGenericPopup/accept");
    EXPECT_EQ(message.menu->title.text, title);
    start.player.Tap("OneButtonGenericPopup/accept");
    start.engine.RunFor(0.5);
  }
  start.WaitUntilHome();
  EXPECT_EQ(answered, "one two ");

  start.player.Tap("MainMenu/quests");
  start.player.Tap("Header/gems");
  start.player.WaitFor("ShopMenu/close");
  // The click is invoked directly, so the offer need not be in view. The tap that follows needs
  // the quests within reach again, with the shop no longer over them.
  start.Get<ui::ShopMenu>().shelves[4].sources[0].InvokeClick();
  start.player.Tap("QuestsMenu/close");
  start.WaitUntilHome();
  EXPECT_EQ(start.log.Count(LogLevel::Error), 0);
}

/// Counts the films between screens.
struct Films final : liveops::IVideosSystem {
  void WatchInterstitial(const std::string& context, std::function<void(bool)>) override {
    // The callback is left uncalled, so whoever waits for the end of a film here gets no answer.
    asked.push_back(context);
  }
  std::vector<std::string> asked;
};

TEST(Menus, TheHeaderFollowsTheTopOne) {
  Engine engine;
  Application application(engine);
  Films films;
  // Has to come before Start, so that the replacement is in place when the game scene is loaded.
  engine.scenes.Extend("Game", [&](Scene& scene) {
    scene.Services().Instance<liveops::IVideosSystem>(films).Instead();
  });
  application.Start();
  ui::Player player(engine);
  player.WaitUntil([&] { return player.IsHome() && !engine.scenes.IsLoaded("Splash"); }, 30);
  // Forgets what was asked for on the way home, so that the checks below count from here.
  films.asked.clear();
  player.Tap("MainMenu/settings");
  player.WaitFor("SettingsMenu/player");
  EXPECT_TRUE(player.CanTap("Header/gems")) << "over the screen";
  player.Tap("SettingsMenu/player");
  player.WaitFor("OneButtonGenericPopup/accept");
  EXPECT_FALSE(player.CanTap("Header/gems")) << "a message wants none";
  player.Tap("OneButtonGenericPopup/accept");
  player.WaitFor("Header/gems", 1);
  // Neither opening the settings nor closing a message over them asks for a film. The way back
  // home does, and exactly once, with MAIN_MENU as its context.
  EXPECT_TRUE(films.asked.empty());
  player.Tap("SettingsMenu/close");
  player.WaitUntilHome();
  engine.RunFor(0.5);
  EXPECT_TRUE(player.CanTap("Header/gems"));
  EXPECT_EQ(films.asked, std::vector<std::string>{"MAIN_MENU"});
}

TEST(Menus, AMessageSaysWhenItGoesAndWhenItHasGone) {
  Engine engine;
  Application application(engine);
  application.Start();
  ui::Player player(engine);
  player.WaitUntil([&] { return player.IsHome() && !engine.scenes.IsLoaded("Splash"); }, 30);
  auto& message = engine.scenes.Find("Game")->Services().Get<ui::OneButtonGenericPopupController>();
  std::string heard;
  // Notes whether the menu can still be seen when the answer arrives: "gone " means that it was
  // hidden first.
  auto accept = [&] { heard += message.menu->IsVisible() ? "early " : "gone "; };
  // Set once, before the loop, and heard in the first round but not in the second: "goes gone "
  // grows by "gone " alone. The action serves a single hiding.
  message.SetPreHideAction([&] { heard += "goes "; });
  for (const char* expected : {"goes gone ", "goes gone gone "}) {
    message.ShowMenu("Title", "Text", "OK", accept);
    player.WaitFor("OneButtonGenericPopup/accept");
    player.PressBack();
    EXPECT_TRUE(player.CanTap("OneButtonGenericPopup/accept")) << "only its button closes it";
    player.Tap("OneButtonGenericPopup/accept");
    player.WaitUntilHome();
    engine.RunFor(0.1);
    EXPECT_EQ(heard, expected);
  }
}

}  // namespace
}  // namespace ambervine::app
