#include <gtest/gtest.h>

#include "app/kitchen_fixture.h"
#include "liveops/liveops_ports.h"
#include "ui/hud/shop_ports.h"
#include "ui/navigation/navigation_service.h"
#include "ui/player.h"
#include "ui/zones/build/build_menus.h"

namespace ambervine::app {
namespace {

using Places = ui::NavigationConstants;

struct Rewards final : ui::IVideoRewardsUIService {
  int GetCurrentPathTotalSteps() const override { return 5; }
  int GetCurrentPathCompletedSteps() const override { return done; }
  bool IsInCooldown() const override { return isWaiting; }
  int done = 2;
  bool isWaiting = false;
};

/// A shop with one offer, which greets the player.
struct Shop final : ui::ISalesUIModelsService,
                    ui::ISalesMenu,
                    liveops::INativeInAppSystem,
                    liveops::SalesUseCases {
  bool AreNewSales() const override { return opened.empty(); }
  void ShowMenu(const std::string& saleId, std::function<void()> onDone) override {
    opened.push_back(saleId);
    close = std::move(onDone);
  }
  bool areNativeInAppsLoaded() const override { return true; }
  bool ShouldSalesBeVisible() const override { return true; }
  std::vector<std::string> GetActiveSales() const override { return {"FIRST", "SECOND"}; }
  std::vector<std::string> opened;
  std::function<void()> close;
};

struct Adverts final : liveops::InterstitialsUseCases {
  bool ShouldShowInterstitialWarning() const override { return isNear; }
  int RemainingTime() const override { return 6; }
  int InterstitialWarningTimeThreshold() const override { return 30; }
  bool isNear = false;
};

class MainMenu : public TheKitchen {
 protected:
  void SetUp() override {
    player.WaitUntil([&] { return player.IsHome() && !engine.scenes.IsLoaded("Splash"); }, 30);
    hud = engine.scenes.FindAll<ui::AmbervineUISystem>().at(0)->MainMenu();
  }
  void Navigate(const std::string& target, const char* type) {
    services->Get<ui::NavigationService>().Navigate("", target, Places::SOURCE_TYPE_QUEST, type);
    engine.RunFor(0.1);
  }
  ui::Player player{engine};
  ui::AmbervineMainMenu* hud = nullptr;
};

TEST(MainMenuBadges, TellOfRewardsAndOffers) {
  TemporaryFolder folder;
  Engine engine{{.dataFolder = folder.GetPath()}};
  Application application(engine);
  Rewards rewards;
  Shop shop;
  Adverts adverts;
  engine.scenes.Extend("Game", [&](Scene& scene) {
    scene.Services().Instance<ui::IVideoRewardsUIService>(rewards);
    scene.Services().Instance<liveops::InterstitialsUseCases>(adverts);
    scene.Services()
        .Instance<ui::ISalesUIModelsService, ui::ISalesMenu, liveops::INativeInAppSystem,
                  liveops::SalesUseCases>(shop);
  });
  application.Start();
  ui::Player player(engine);
  player.WaitUntil([&] { return !shop.opened.empty(); }, 30);
  EXPECT_EQ(shop.opened, std::vector<std::string>{"FIRST"});

  auto& hud = *engine.scenes.FindAll<ui::AmbervineUISystem>().at(0)->MainMenu();
  auto badge = [&](const std::string& button) {
    hud.Refresh();
    auto& shown = hud.GetButton(button);
    return shown.badge.IsShown() ? shown.badge.text : "";
  };
  hud.SetOpener("video", [] {});
  hud.SetOpener("shop", [] {});
  EXPECT_EQ(badge("video"), "3");
  EXPECT_EQ(badge("shop"), "");
  shop.opened.clear();
  EXPECT_EQ(badge("shop"), "!");
  rewards.isWaiting = true;
  EXPECT_EQ(badge("video"), "");
  rewards = {};
  rewards.done = 5;
  EXPECT_EQ(badge("video"), "");

  auto countdown = hud.Object().Find("space/side/nextAdvert");
  engine.RunFor(1);
  EXPECT_FALSE(countdown->IsActive());
  adverts.isNear = true;
  engine.RunFor(0.1);
  EXPECT_TRUE(countdown->IsActive());
  EXPECT_FLOAT_EQ(countdown->Get<ui::ProgressCooldownWidget>()->Fill(), 0.8f);
  engine.scenes.NotifyQuit();
}

TEST_F(MainMenu, ShowsWhatIsPaidForAWhile) {
  hud->ShowExpense("money", 1200);
  engine.RunFor(0.5);
  auto line = hud->Object().Find("space/expenses/line");
  EXPECT_EQ(line->Find("amount")->Get<ui::Label>()->text, "-1,200");
  EXPECT_TRUE(line->IsActive());
  engine.RunFor(3);
  EXPECT_FALSE(line->IsActive());
}

TEST_F(MainMenu, LeadsToWhereACookIsMissing) {
  player.Tap("MainMenu/settings");
  player.WaitFor("SettingsMenu/close");
  Navigate("Cook", Places::TARGET_TYPE_EMPLOYEE);
  EXPECT_TRUE(services->Get<ui::NavigationService>().IsNavigating());
  player.WaitFor("AssignMenu/close");
  EXPECT_FALSE(services->Get<ui::NavigationService>().IsNavigating());
}

TEST_F(MainMenu, LeavesTheScreensOpenWhenThereIsNoWay) {
  player.Tap("MainMenu/settings");
  player.WaitFor("SettingsMenu/close");
  Navigate("NOWHERE", Places::TARGET_TYPE_ZONE);
  Navigate("", "Moon");
  engine.RunFor(1);
  EXPECT_TRUE(player.CanTap("SettingsMenu/close"));
  EXPECT_FALSE(services->Get<ui::NavigationService>().IsNavigating());
  EXPECT_TRUE(log.Has(LogLevel::Error, "targetType = Moon not implemented"));
}

TEST_F(MainMenu, KeepsABuildScreenThatIsOpen) {
  Navigate("S01_KITCHEN", Places::TARGET_TYPE_ZONE);
  player.WaitFor("BuildMenu/close");
  player.Tap("BuildMenu/close");
  player.WaitUntilHome();
  Navigate("S01_KITCHEN", Places::TARGET_TYPE_ZONE);
  player.WaitFor("BuildMenu/close");
  int closed = 0;
  auto& menu = *services->Get<ui::BuildMenuController>().menu;
  Subscription hidden = menu.onHide.Subscribe([&](ui::Menu&) { ++closed; });
  Navigate("S01_KITCHEN", Places::TARGET_TYPE_ZONE);
  engine.RunFor(1);
  EXPECT_TRUE(player.CanTap("BuildMenu/close"));
  EXPECT_EQ(closed, 0);
}

}  // namespace
}  // namespace ambervine::app
