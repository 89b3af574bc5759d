/*
 * Tests the main menu and what is reached from it: badges, offers, effects, bars, icons and
 * navigation to a zone or employee. Two tests build an engine of their own and put small fakes in
 * place of services when the Game scene is made; their fields are changed in mid-run to see the
 * menu follow. The others share a fixture that waits until the player is home. Most steps need the
 * engine to run for a moment, as screens fade and slide, and the waits are chosen to fall before
 * or after the end of such a movement.
 */
#include <gtest/gtest.h>

#include "app/kitchen_fixture.h"
#include "app/start.h"
#include "economy/currencies/currency_service.h"
#include "economy/sessions/sessions_system.h"
#include "engine/records/json.h"
#include "kernel/boot/restart_manager.h"
#include "kernel/data/game_static_model.h"
#include "liveops/ads/interstitials.h"
#include "liveops/bonuses/timed_bonuses_system.h"
#include "liveops/scripted_store.h"
#include "production/products/products_service.h"
#include "ui/gifts/video_rewards_ui_service.h"
#include "ui/gifts/vip_popup.h"
#include "ui/hud/ambervine_header.h"
#include "ui/navigation/navigation_service.h"
#include "ui/news/notifications_service.h"
#include "ui/other_screens.h"
#include "ui/player.h"
#include "ui/sales/sales_ui_models.h"
#include "ui/services/ui_icon_service.h"
#include "ui/zones/build/build_menus.h"
#include "world/camera/camera_service.h"
#include "zones/game/ambervine_zone_view.h"

namespace ambervine::app {
namespace {

using Places = ui::NavigationConstants;

// With 2 of 5 steps done, 3 rewards are left, which is the number the badge has to show.
struct Rewards final : ui::IVideoRewardsUIService {
  int GetCurrentPathTotalSteps() const override { return 5; }
  int GetCurrentPathCompletedSteps() const override { return done; }
  bool IsInCooldown() const override { return isWaiting; }
  int done = 2;
  bool isWaiting = false;
};

/// A shop with two offers, the first of which greets the player.
struct Shop final : ui::ISalesMenu {
  // Keeps onDone without calling it, so whoever opened the sale isn't told that it is over.
  void ShowMenu(const std::string& saleId, std::function<void()> onDone) override {
    opened.push_back(saleId);
    close = std::move(onDone);
  }
  std::vector<std::string> opened;
  std::function<void()> close;
};

struct Sales final : ui::ISalesUIModelsService {
  bool AreNewSales() const override { return isNew; }
  // Built anew at each call, so a change of secondsLeft shows the next time somebody asks. Only
  // FIRST depends on it; SECOND keeps its hour.
  std::vector<ui::SaleUIModel> GetActiveSales() const override {
    return {{"FIRST", "basket", "", secondsLeft, "first_sale"},
            {"SECOND", "paper_lantern", "", 3600, "second_sale"}};
  }
  // Never empty: any id other than FIRST gets the second sale.
  std::optional<ui::SaleUIModel> TryGetSale(const std::string& id) const override {
    auto sales = GetActiveSales();
    return id == "FIRST" ? sales[0] : sales[1];
  }
  bool isNew = false;
  float secondsLeft = 60;
};

/// Offers water and fish for a video, and knows one bonus.
struct Vips final : ui::IVipsUIModelsService, ui::IVipPopup {
  std::optional<ui::VipsNotificationUIModel> GetVipsNotificationModel(
      const std::string& id) const override {
    // Other ids have no offer, so a notice about them has nothing to show. The timer below answers
    // for any id.
    if (id != "VIDEO_WATER" && id != "VIDEO_FISH") return {};
    return ui::VipsNotificationUIModel{id, "drop", "drop", "120", true, timeLeft};
  }
  ui::VipEffectTimerUIModel GetVipEffectTimerModel(const std::string& id) const override {
    return {id, "pan", "Faster", "3s", timeLeft};
  }
  void ShowMenu(const std::string& id) override { opened.push_back(id); }
  float timeLeft = 1;
  std::vector<std::string> opened;
};

struct Shelves final : ui::IShopMenu {
  void ShowMenu(ui::eShopCategoryType category) override { opened.push_back(category); }
  std::vector<ui::eShopCategoryType> opened;
};

// With 6 seconds left of a threshold of 30, the countdown is 1 - 6/30 = 0.8 full.
struct Adverts final : liveops::IInterstitialConstraintsService {
  bool ShouldShowInterstitialWarning() const override { return isNear; }
  int RemainingTime() const override { return 6; }
  int InterstitialWarningTimeThreshold() const override { return 30; }
  bool isNear = false;
};

class MainMenu : public TheKitchen {
 protected:
  void SetUp() override {
    // Home alone isn't enough, as the splash may still lie over the menu and catch the taps.
    player.WaitUntil([&] { return player.IsHome() && !engine.scenes.IsLoaded("Splash"); }, 30);
    hud = engine.scenes.FindAll<ui::AmbervineUISystem>().at(0)->MainMenu();
  }
  // The source is left empty and is of the quest type. The tenth of a second lets the navigation
  // begin, but hardly end, before the test looks.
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
  liveops::ScriptedStore store;
  store.Sell("pack", 4.99);
  Sales sales;
  Adverts adverts;
  // Has to come before Start, so that the fakes are in place when the scene is made. The lambda
  // holds references to them, so they must live as long as the scene can be created.
  engine.scenes.Extend("Game", [&](Scene& scene) {
    scene.Services().Instance<ui::IVideoRewardsUIService>(rewards).Instead();
    scene.Services().Instance<liveops::IInterstitialConstraintsService>(adverts);
    scene.Services().Instance<ui::ISalesUIModelsService>(sales).Instead();
    scene.Services().Instance<ui::ISalesMenu>(shop).Instead();
    scene.Services().Instance<liveops::IDeviceStore>(store);
    FillFromJson(R"({"inApps": {"PACK": {"id": "PACK", "resource1": "gems", "amount1": 5}}})",
                 scene.Services().Get<kernel::GameStaticModel>());
    scene.Create("server").Add<ToldAtLogin>(R"({"sales": {
        "OVER": {"id": "OVER", "in_app": "PACK", "end_time": 9},
        "FIRST": {"id": "FIRST", "in_app": "PACK", "end_time": 2147483647},
        "SECOND": {"id": "SECOND", "in_app": "PACK", "end_time": 2147483647}}})");
  });
  engine.preferences.SetInt(economy::SessionsSystem::SESSION_COUNT_KEY, 5);
  application.Start();
  ui::Player player(engine);
  player.WaitUntil([&] { return !shop.opened.empty(); }, 30);
  EXPECT_EQ(shop.opened, std::vector<std::string>{"FIRST"});

  auto& hud = *engine.scenes.FindAll<ui::AmbervineUISystem>().at(0)->MainMenu();
  // Refreshes first, so that a change made to a fake a line earlier counts at once. A hidden badge
  // gives an empty text, whatever it last said.
  auto badge = [&](const std::string& button) {
    hud.Refresh();
    auto& shown = hud.GetButton(button);
    return shown.badge.IsShown() ? shown.badge.text : "";
  };
  hud.SetOpener("video", [] {});
  hud.SetOpener("shop", [] {});
  EXPECT_EQ(badge("video"), "3");
  EXPECT_EQ(badge("shop"), "");
  sales.isNew = true;
  EXPECT_EQ(badge("shop"), "!");
  rewards.isWaiting = true;
  EXPECT_EQ(badge("video"), "");
  // Puts both fields back, ending the cooldown. The empty badge below is then due to 5 of 5 steps,
  // and not still to the waiting.
  rewards = {};
  rewards.done = 5;
  EXPECT_EQ(badge("video"), "");

  auto countdown = hud.Object().Find("space/left/nextAdvert");
  engine.RunFor(1);
  EXPECT_FALSE(countdown->IsActive());
  adverts.isNear = true;
  engine.RunFor(0.1);
  EXPECT_TRUE(countdown->IsActive());
  EXPECT_FLOAT_EQ(countdown->Get<ui::ProgressCooldownWidget>()->Fill(), 0.8f);
  engine.scenes.NotifyQuit();
}

TEST(MainMenuOffers, HangThereAsLongAsTheyHold) {
  TemporaryFolder folder;
  Engine engine{{.dataFolder = folder.GetPath()}};
  Application application(engine);
  Sales sales;
  Vips vips;
  Shelves shop;
  engine.scenes.Extend("Game", [&](Scene& scene) {
    scene.Services().Instance<ui::ISalesUIModelsService>(sales).Instead();
    scene.Services().Instance<ui::IVipsUIModelsService, ui::IVipPopup>(vips).Instead();
    scene.Services().Instance<ui::IShopMenu>(shop).Instead();
  });
  application.Start();
  ui::Player player(engine);
  player.WaitUntil([&] { return player.IsHome() && !engine.scenes.IsLoaded("Splash"); }, 30);
  Container& services = engine.scenes.Find("Game")->Services();
  for (const char* tab : {"money", "gems", "tokens", "builders"}) {
    player.Tap(std::string("Header/") + tab);
  }
  using enum ui::eShopCategoryType;
  // Four tabs were tapped but three shelves opened: money has none here, and the order is that of
  // the taps.
  EXPECT_THAT(shop.opened, testing::ElementsAre(GEMS, TOKENS, BUILDERS));

  auto& notices = services.Get<ui::NotificationsService>();
  notices.Notify("VIDEO_WATER", "Vip");
  engine.Frame();
  auto tag = services.Get<ui::AmbervineUISystem>().MainMenu()->Object().Find("space/offers/line");
  EXPECT_LT(tag->GetElementGroup()->opacity, 0.5f) << "it comes in sight";
  player.Tap("MainMenu/offers/line");
  EXPECT_EQ(vips.opened, std::vector<std::string>{"VIDEO_WATER"});
  // The place is noted before the second offer comes. Tapping the same spot afterwards proves that
  // the first one hasn't moved; looking it up again would follow it.
  const Vector2 place = player.PlaceOf("MainMenu/offers/line");
  notices.Notify("VIDEO_FISH", "Vip");
  engine.RunFor(1);
  engine.input.Tap(place);
  engine.RunFor(0.1);
  EXPECT_EQ(vips.opened.back(), "VIDEO_WATER") << "a new one pushes nothing aside";
  notices.Dismiss("VIDEO_WATER", "Vip");
  auto height = [&] { return tag->Get<ui::OfferTag>()->GetRect(engine.view.Size()).position.y; };
  const float before = height();
  float longestStep = 0;
  // The largest change within one frame is kept. A jump of 60 would satisfy the first check below,
  // which wants more than 50 in all, but not the second, which allows less than 10 at a time.
  for (int frame = 0; frame < 90; ++frame) {
    const float last = height();
    engine.Frame();
    longestStep = std::max(longestStep, std::abs(height() - last));
  }
  EXPECT_GT(height(), before + 50) << "the other takes its place";
  EXPECT_LT(longestStep, 10) << "it glides there";
  notices.Dismiss("VIDEO_FISH", "Vip");
  // After half a second it is still fading and can't be tapped any more; at 1.1 seconds it has to
  // be gone.
  engine.RunFor(0.5);
  EXPECT_TRUE(tag->IsActive()) << "it is leaving";
  EXPECT_FALSE(player.CanTap("MainMenu/offers/line"));
  engine.RunFor(0.6);
  EXPECT_FALSE(tag->IsActive());

  // The bonus lasts 3 seconds, and the checks of the bubble take a little over one of them, so it
  // is still there for all of those and ends during the long run after them.
  services.Get<liveops::ITimedBonusesSystem>().ActivateTimedBonus("FASTER", 3, 2);
  player.WaitFor("MainMenu/effects/line");
  auto& hud = *services.Get<ui::AmbervineUISystem>().MainMenu();
  auto info = hud.Object().Find("effectInfo")->Get<ui::EffectInfo>();
  engine.input.Press(player.PlaceOf("MainMenu/effects/line"));
  engine.RunFor(0.5);
  EXPECT_TRUE(info->IsVisible());
  engine.input.Release();
  engine.RunFor(0.2);
  EXPECT_FALSE(info->IsVisible()) << "he has read it";
  // A short tap leaves the bubble open, whereas letting go after half a second of holding closed
  // it above.
  engine.input.Tap(player.PlaceOf("MainMenu/effects/line"));
  engine.RunFor(0.5);
  EXPECT_TRUE(info->IsVisible()) << "it needn't be held";
  EXPECT_GT(info->GetRect(engine.view.Size()).position.x, player.PlaceOf("MainMenu/effects/line").x)
      << "beside it, not over the header";
  for (const auto& tag : engine.scenes.FindAll<ui::SaleTag>()) {
    Rect sale = tag->GetRect(engine.view.Size()), bubble = info->GetRect(engine.view.Size());
    // They don't overlap if the tag begins beyond the right edge of the bubble or ends before the
    // bubble begins in height.
    EXPECT_TRUE(sale.position.x >= bubble.End().x || sale.End().y <= bubble.position.y);
  }
  engine.RunFor(3);
  EXPECT_FALSE(info->IsVisible()) << "the bonus has ended";
  EXPECT_FALSE(player.CanTap("MainMenu/effects/line"));

  player.WaitFor("MainMenu/sales/line");
  auto tags = engine.scenes.FindAll<ui::SaleTag>();
  ASSERT_EQ(tags.size(), 2u);
  EXPECT_EQ(tags[0]->SaleId(), "SECOND") << "the latest one comes first";
  // Only FIRST runs out, which is the second tag here, so the other must stay.
  sales.secondsLeft = 0;
  engine.RunFor(0.3);
  EXPECT_TRUE(tags[0]->IsShown());
  EXPECT_FALSE(tags[1]->IsShown());
  engine.scenes.NotifyQuit();
}

TEST_F(MainMenu, StandsInTheCornersOfAWideWindow) {
  for (const char* button : {"build", "event", "video", "chests", "settings", "stations", "staff",
                             "orders", "quests", "research", "shop"}) {
    hud->SetOpener(button, [] {});
    hud->SetCondition(button, [] { return true; });
  }
  for (float width : {1120.0f, 1280.0f, 1536.0f, 1707.0f, 2276.0f}) {
    engine.view.SetShape({width, 960});
    engine.RunFor(0.1);
    for (const char* button : {"build", "event", "video", "chests", "settings", "stations", "staff",
                               "orders", "quests", "research", "shop"}) {
      // Shown again after each change of shape, with a time of 0, so that the positions measured
      // are final and not those of a button sliding in.
      hud->ShowButton(button, true, 0);
    }
    engine.Frame();
    engine.Frame();
    auto rectOf = [&](const char* part) {
      return hud->GetButton(part).GetRect(engine.view.Size());
    };
    Rect last = rectOf("stations"), first = rectOf("build"), shop = rectOf("shop");
    EXPECT_GT(last.End().x, width - 30) << width;
    // The row from staff to shop is centred: at a width of 1280, a row from 400 to 880 has its
    // middle at 640.
    EXPECT_NEAR((rectOf("staff").position.x + shop.End().x) / 2, width / 2, 1) << width;
    // In a wide window the build button stands beside the row; in a narrow one it has to keep
    // clear of it in height.
    EXPECT_TRUE(first.position.x > shop.End().x || first.End().y < rectOf("quests").position.y)
        << width;
  }
}

TEST_F(MainMenu, AnswersTheMouse) {
  auto& settings = hud->GetButton("settings");
  const Vector2 place = settings.GetRect(engine.view.Size()).Center();
  // Moves the mouse and gives the tint 0.2 seconds to come or go; any alpha above zero counts as
  // lit.
  auto isLitAt = [&](const Vector2& mouse) {
    engine.input.MoveTo(mouse);
    engine.RunFor(0.2);
    return settings.tint.a > 0;
  };
  EXPECT_TRUE(isLitAt(place));
  EXPECT_FALSE(isLitAt(place - Vector2(0, 200)));
  engine.RunFor(0.5);
  // Pressing back at home asks a question in a popup. The button lies under it at the same place,
  // and must not light up any more.
  engine.input.PressBack();
  player.WaitFor("TwoButtonsGenericPopup/decline");
  EXPECT_FALSE(isLitAt(place)) << "it is covered";
}

TEST_F(MainMenu, ShowsWhatIsPaidForAWhile) {
  hud->ShowExpense("money", 1200);
  // The line is looked at after half a second and again after three and a half, by which time it
  // has to have gone by itself.
  engine.RunFor(0.5);
  auto line = hud->Object().Find("space/left/expenses/line");
  EXPECT_EQ(line->Find("amount")->Get<ui::Label>()->text, "-1,200");
  EXPECT_TRUE(line->IsActive());
  engine.RunFor(3);
  EXPECT_FALSE(line->IsActive());
}

TEST_F(MainMenu, KeepsTheBarsThatAScreenWants) {
  auto& header = *services->Get<ui::AmbervineUISystem>().Header();
  // Waits first and then gives energy and water, in this order; with 0 it tells what is shown
  // right after a call.
  auto shown = [&](double seconds) {
    engine.RunFor(seconds);
    return std::pair(header.energy.IsShown(), header.water.IsShown());
  };
  EXPECT_EQ(shown(0), std::pair(true, false)) << "there is no water yet";
  // The second argument is the one that sends these bars away: with it false, energy fades and is
  // gone after half a second in all.
  header.Show(true, false, true);
  EXPECT_EQ(shown(0.25), std::pair(true, false)) << "it fades";
  EXPECT_EQ(shown(0.25), std::pair(false, false));
  // A refresh must not bring back a bar that the open screen doesn't want.
  header.Refresh();
  EXPECT_EQ(shown(0), std::pair(false, false));
  header.Show(true, true, true);
  // Energy returns at once, but water stays hidden even when wanted, as there is still none.
  EXPECT_EQ(shown(0), std::pair(true, false));
}

TEST_F(MainMenu, KnowsHowThingsLook) {
  auto& icons = services->Get<ui::UIIconService>();
  auto& products = services->Get<production::IProductsService>();
  const std::pair<const char*, std::string> items[] = {{"FullStorage", "forbidden"},
                                                       {"NIGIRI_HUMBLE", "dish_nigiri_humble"},
                                                       {"RICE", products.GetIconName("RICE")},
                                                       {"MOON", ""}};
  for (const auto& [id, icon] : items) EXPECT_EQ(icons.GetItemIcon(id), icon) << id;
  // Stands before the failing lookups below: an unknown item gives an empty icon quietly, whereas
  // an unknown zone or influencer is also logged as an error.
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
  EXPECT_NE(icons.GetIcon("Zone", kNigiri), "");
  EXPECT_NE(icons.GetIcon("RawMaterial", "RICE"), "");
  EXPECT_EQ(icons.GetIcon("Zone", "MOON"), "");
  EXPECT_TRUE(log.Has(LogLevel::Error, "Couldn't find the Zone: MOON. Returning null icon"));
  EXPECT_EQ(icons.GetIcon("Influencer", "MOON"), "");
  EXPECT_TRUE(log.Has(LogLevel::Error, "#ICONS# Couldn't find the icon name for Influencer MOON."));
}

// Starts with the settings open, so the way leads through a screen that is in front. The
// navigation counts as under way until the screen for assigning is there.
TEST_F(MainMenu, LeadsToWhereACookIsMissing) {
  player.Tap("MainMenu/settings");
  player.WaitFor("SettingsMenu/close");
  Navigate("Cook", Places::TARGET_TYPE_EMPLOYEE);
  EXPECT_TRUE(services->Get<ui::NavigationService>().IsNavigating());
  player.WaitFor("AssignMenu/close");
  EXPECT_FALSE(services->Get<ui::NavigationService>().IsNavigating());
}

TEST_F(MainMenu, LeadsNowhereOnceTheGameRestarts) {
  engine.Services().Get<kernel::RestartManager>().Restart();
  // While the old scene lives, a new navigation is begun whenever none is running, so that one is
  // likely to be under way when the scene goes. The scene is looked up each time, as it may be
  // gone by the next frame; that ends the loop.
  ASSERT_TRUE(engine.RunUntil(
      [&] {
        Ref<Scene> game = engine.scenes.Find("Game");
        if (!game) return true;
        auto& navigation = game->Services().Get<ui::NavigationService>();
        if (!navigation.IsNavigating()) {
          navigation.Navigate("", "Cook", Places::SOURCE_TYPE_QUEST, Places::TARGET_TYPE_EMPLOYEE);
        }
        return false;
      },
      10));
  // A navigation cut off like this must not keep the game from coming up again.
  player.WaitUntil([&] { return player.IsHome() && !engine.scenes.IsLoaded("Splash"); }, 30);
}

TEST_F(MainMenu, LeavesTheScreensOpenWhenThereIsNoWay) {
  player.Tap("MainMenu/settings");
  player.WaitFor("SettingsMenu/close");
  // One target doesn't exist and the other is of an unknown type. Neither may close the settings,
  // for then he would be left with nothing in return, and neither may remain under way.
  Navigate("NOWHERE", Places::TARGET_TYPE_ZONE);
  Navigate("", "Moon");
  engine.RunFor(1);
  EXPECT_TRUE(player.CanTap("SettingsMenu/close"));
  EXPECT_FALSE(services->Get<ui::NavigationService>().IsNavigating());
  EXPECT_TRUE(log.Has(LogLevel::Error, "targetType = Moon not implemented"));
}

TEST_F(MainMenu, LeadsToWhatAPlaceStandsInWhileThatIsntBuilt) {
  Navigate("S01_FISHING_PATCH_01", Places::TARGET_TYPE_ZONE);
  player.WaitFor("BuildMenu/close");
  // The patch was asked for, but the farm it belongs to has to be built first, so the screen is
  // about the farm.
  EXPECT_TRUE(
      services->Get<ui::BuildMenuController>().menu->HaveThisZoneIDAssigned("S01_FISHING_FARM"));
}

TEST_F(MainMenu, TellsOfRoomsThatCanGrow) {
  auto& money = services->Get<economy::ICurrencyService>().MoneyController();
  // Refresh follows each change of the money, so the button is judged by the new amount without
  // waiting.
  money.SetAmount(0);
  hud->Refresh();
  EXPECT_FALSE(player.CanTap("MainMenu/build"));
  money.SetAmount(100000);
  hud->Refresh();
  player.Tap("MainMenu/build");
  player.WaitFor("BuildMenu/close");
}

/// A tap on the place above it opens that place's own screen.
TEST_F(MainMenu, LetsABuildScreenGoWhenItIsBuiltInAnother) {
  services->Get<economy::ICurrencyService>().MoneyController().SetAmount(100000);
  auto& screens = services->Get<ui::IZoneMenus>();
  screens.Open("BuildMenu", "S01_PATCH_01");
  player.WaitFor("BuildMenu/build");
  // Two screens now offer the same patch. It is built in the second, and the first has to close by
  // itself, or he would never be home again.
  screens.Open("NotBuiltMenu", "S01_PATCH_01");
  player.Tap("NotBuiltMenu/build");
  player.WaitUntilHome();
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(MainMenu, ShowsTheKitchenWithItsFigures) {
  auto& camera = services->Get<world::CameraService>();
  camera.CenterOn({12, 0, -12}, 0);  // by the river
  engine.RunFor(0.5);
  // The station is in sight if its position, projected to the screen, falls within the view.
  auto isInSight = [&] {
    const Vector3 place = station->AmbervineView()->Object().Position();
    return Rect{{0, 0}, engine.view.Size()}.Contains(camera.Camera().WorldToScreen(place));
  };
  // Ends the test here if the kitchen was in sight already, since the tap would then prove
  // nothing.
  ASSERT_FALSE(isInSight());
  player.Tap("MainMenu/stations");
  engine.RunFor(1);
  EXPECT_TRUE(isInSight());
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
  // Counted from here on, after the earlier closing. That the button can be tapped wouldn't reveal
  // a screen that closed and opened again within the second; this count does.
  Subscription hidden = menu.onHide.Subscribe([&](ui::Menu&) { ++closed; });
  Navigate("S01_KITCHEN", Places::TARGET_TYPE_ZONE);
  engine.RunFor(1);
  EXPECT_TRUE(player.CanTap("BuildMenu/close"));
  EXPECT_EQ(closed, 0);
}

}  // namespace
}  // namespace ambervine::app
