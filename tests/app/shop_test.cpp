/*
 * Buys in the shop in many ways and checks that each purchase is paid and delivered once, or not
 * at all. Shopping opens the shop for most tests; those that need a store of their own, or a
 * sudden end, use Start directly. Several tests run a second game on the same folder, or on a copy
 * of it, to see what was really saved. Shelves and tabs are reached by index, and their number
 * grows once the store has told its prices.
 */
#include <cmath>
#include <filesystem>
#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "app/content_with_gems.h"
#include "app/start.h"
#include "economy/tips/tip_jar_system.h"
#include "kernel/data/game_static_model.h"
#include "kernel/server/core_server_settings.h"
#include "liveops/offers/liveops_offers_shortcuts.h"
#include "liveops/purchases/purchase_service.h"
#include "liveops/scripted_store.h"
#include "people/employees/employees_system.h"
#include "people/managers/managers_system.h"
#include "tutorial/script/txt_command_engine.h"
#include "ui/shop/shop_menu.h"
#include "ui/shop/shop_ui_service.h"
#include "world/builders/builders.h"

namespace ambervine::app {
namespace {

/// With the shop open.
struct Shopping : Start {
  // Waits for the focus and not only for the tap, since the tests press things on the shelves
  // right away.
  Shopping(const Path& folder, const Path& content = FindContentFolder(), double hours = 0)
      : Start(folder, hours, content) {
    WaitUntilHome();
    player.Tap("MainMenu/dock/shop");
    player.WaitUntil([this] { return Menu().HasFocus(); });
  }
  // Runs before the base class is torn down, so the engine is still there to be told.
  ~Shopping() { engine.scenes.NotifyQuit(); }
  ui::ShopMenu& Menu() { return Get<ui::ShopMenu>(); }
  int Gems() { return Get<economy::ICurrencyService>().GetGems(); }
  int Builders() { return Get<world::IBuildersService>().TotalBuildersCount(); }
  std::string Tabs() {
    std::string icons;
    // A space follows each picture, the last one too, so the expected text ends with a space.
    for (int i = 0; i < Menu().tabs.Count(); ++i) icons += Menu().tabs[i].icon.picture + " ";
    return icons;
  }
  void GoTo(ui::eShopCategoryType category) {
    Get<ui::IShopMenu>().ShowMenu(category);
    engine.RunFor(0.5);
  }
  void StopServer() {
    auto& settings = engine.Services().Get<kernel::CoreServerSettings>();
    // Nothing is expected to listen on this port of the own machine, so requests fail. The game
    // has to be started before, as it needs the server to get home.
    settings.serverList[settings.CurrentServer()] = "http://127.0.0.1:1/";
  }
};

TEST(TheShop, OpensFreeBoxesAndOthersForGems) {
  TemporaryFolder folder;
  Shopping start(folder.GetPath());
  EXPECT_EQ(start.Tabs(), "present star builder microscope gem ");
  auto& free = start.Menu().shelves[0].chests[2].claim;  // that comes back within the day
  EXPECT_EQ(free.video.times.text, "0/3");
  start.player.Tap("claim/video");
  start.player.WaitUntil([&] { return free.wait.IsShown(); });
  start.player.WaitFor("GachaOpenMenu/next");
  start.player.PressBack();

  start.player.WaitFor("ShopMenu/close");
  start.player.Tap("claim/gems");
  start.player.Tap("TwoButtonsGenericPopup/decline");
  start.player.Tap("claim/gems");
  start.player.WaitFor("TwoButtonsGenericPopup/accept");
  EXPECT_EQ(start.Gems(), 50) << "so many don't go without a question";
  // The place is remembered because the question may be gone at the second tap, and tapping by
  // name would then find nothing.
  Vector2 buy = start.player.PlaceOf("TwoButtonsGenericPopup/accept");
  for (int i = 0; i < 2; ++i) {
    start.engine.input.Tap(buy);
    start.engine.RunFor(0.1);
  }
  start.engine.RunFor(3);
  // One box costs 30 of the 50 gems. The 20 left are too few for another, which leads to the next
  // question and from there to the tab with the gems.
  EXPECT_EQ(start.Gems(), 20) << "two quick taps buy once";
  start.player.PressBack();

  start.player.Tap("claim/gems");
  start.player.Tap("NotEnoughGemsPopup/shop");
  start.player.WaitUntil([&] { return start.Menu().HasFocus(); });
  EXPECT_EQ(start.Menu().tabs[4].state, ui::State::Selected);

  // Time has to pass before the free box can be had again. Its count then stands at one of three.
  start.player.StayFor(3);
  start.player.WaitUntil([&] { return free.video.IsShown(); });
  EXPECT_EQ(free.video.times.text, "1/3");
}

TEST(TheShop, SellsBuildersWhoStay) {
  TemporaryFolder folder;
  ContentWithGems content(100);
  {
    Shopping start(folder.GetPath(), content.GetPath());
    ASSERT_EQ(start.Builders(), 2);
    start.GoTo(ui::eShopCategoryType::BUILDERS);
    start.player.Tap("team/buy");
    start.player.Tap("TwoButtonsGenericPopup/accept");
    start.player.WaitUntil([&] { return start.Builders() == 3; });
    // 100 gems less 60 for the third builder.
    EXPECT_EQ(start.Gems(), 40);
    start.player.WaitUntil([&] { return start.Menu().shelves[2].team.buy.label.text == "Bees"; });
    start.engine.RunFor(1);
  }
  // Opens the same folder 0.01 hours, or 36 seconds, later. The builder must come from what the
  // first game saved.
  Shopping again(folder.GetPath(), content.GetPath(), 0.01);
  EXPECT_EQ(again.Builders(), 3);
}

TEST(TheShop, SellsTheStarWhoWasAskedAboutWhereThereIsRoom) {
  TemporaryFolder folder;
  ContentWithGems content(100);
  Shopping start(folder.GetPath(), content.GetPath());
  auto& staff = start.Get<people::IEmployeesSystem>();
  const int before = staff.EmployeeAmount();
  start.GoTo(ui::eShopCategoryType::EMPLOYEES);
  start.player.Tap("star/hire");
  start.player.WaitFor("TwoButtonsGenericPopup/accept");
  // The question stays open while the star on offer changes. Accepting it now must neither hire
  // the newcomer nor take gems, so staff and gems are compared with the numbers from before.
  start.player.StayFor(24);  // somebody else has come
  start.engine.RunFor(2);
  start.player.Tap("TwoButtonsGenericPopup/accept");
  start.engine.RunFor(3);
  EXPECT_EQ(staff.EmployeeAmount(), before);
  EXPECT_EQ(start.Gems(), 100);

  // Fills every free place without the shop, so that the shelf has to hide its button.
  while (staff.EmployeeAmount() < staff.EmployeeMaxAmount()) {
    staff.HireEmployee(*staff.CreateEmployee(false));
  }
  start.GoTo(ui::eShopCategoryType::EMPLOYEES);
  EXPECT_FALSE(start.Menu().shelves[1].star.hire.IsShown()) << "nobody else fits in";
}

/// With a question and without one.
TEST(TheShop, SellsOnceToWhoGoesOnPressingEnter) {
  // The pack costs 25. With 50 gems a question comes up, and Enter alone never accepts it, so all
  // 50 stay. With 500 it is sold without one, and twelve presses still take 25 only once.
  for (auto [gems, left] : {std::pair(50, 50), {500, 475}}) {
    TemporaryFolder folder;
    ContentWithGems content(gems);
    Shopping start(folder.GetPath(), content.GetPath());
    start.GoTo(ui::eShopCategoryType::TOKENS);
    auto press = [&](char key) {
      start.engine.input.PressKey(key);
      start.engine.RunFor(0.7);
    };
    auto& pack = start.Menu().shelves[3].packs[0];
    // Tabs on until the pack is lit, 30 times at most, so a pack that can't be reached by keys
    // fails the test and doesn't hang it.
    for (int i = 0; i < 30 && !pack.isLit; ++i) press('\t');
    ASSERT_TRUE(pack.isLit);
    for (int i = 0; i < 12; ++i) press('\r');
    EXPECT_EQ(start.Gems(), left);
  }
}

TEST(TheShop, TakesNothingWithoutItsServer) {
  TemporaryFolder folder;
  ContentWithGems content(500);
  Shopping start(folder.GetPath(), content.GetPath());
  // Only now, with the shop already open, so the failure meets the purchases and not the start.
  start.StopServer();
  using enum ui::eShopCategoryType;
  const std::pair<ui::eShopCategoryType, const char*> kOffers[] = {{CHESTS, "claim/video"},
                                                                   {CHESTS, "claim/gems"},
                                                                   {EMPLOYEES, "star/hire"},
                                                                   {BUILDERS, "team/buy"},
                                                                   {TOKENS, "packs/line"}};
  for (const auto& [category, button] : kOffers) {
    SCOPED_TRACE(button);
    start.GoTo(category);
    start.player.Tap(button);
    // With 500 gems no question is expected first: each tap leads straight to the error. Closing
    // it must give the focus back to the shop, or the next offer couldn't be tapped.
    start.player.Tap("ConnectionErrorPopup/accept");
    start.player.WaitUntil([&] { return start.Menu().HasFocus(); });
    EXPECT_EQ(start.Gems(), 500);
    EXPECT_EQ(start.Builders(), 2);
  }
}

TEST(TheShop, LosesNothingWhenTheProgramIsKilledAfterAPurchase) {
  TemporaryFolder folder;
  auto tokens = [](Start& start) {
    return start.Get<economy::ICurrencyService>().ResearchTokensController().GetAmount();
  };
  double bought = 0, money = 0;
  {
    Start start(folder.GetPath(), 0);
    start.WaitUntilHome();
    start.Get<ui::IShopMenu>().ShowMenu(ui::eShopCategoryType::TOKENS);
    start.engine.RunFor(1);
    // Clicks the pack itself, with no tap on the screen, so it needn't be scrolled into view.
    start.Get<ui::ShopMenu>().shelves[3].packs[0].InvokeClick();
    start.player.WaitUntil([&] { return tokens(start) > 0; });
    start.engine.RunFor(1);
    bought = tokens(start);
    // Tips that are still in flight are his, too.
    auto& tips = *start.Get<economy::ITipJarSystem>().GetTipJar(economy::ROOM_TIP_ID);
    tips.Add(5000);
    // Summed before Collect, since tips on their way are in neither amount for a while.
    money = start.Money() + tips.Amount();
    tips.Collect();
    // A single frame, and then the game is destroyed without NotifyQuit. This stands for the kill,
    // so whatever the next game finds was saved without a proper goodbye.
    start.engine.Frame();
  }
  Start again(folder.GetPath(), 0.01);
  again.WaitUntilHome();
  // At least, because the game may earn more in the meantime. The tokens below must match exactly,
  // as a second delivery would show there.
  EXPECT_GE(again.Money(), money);
  again.engine.RunFor(2);
  EXPECT_EQ(tokens(again), bought) << "once";
  EXPECT_LT(again.Get<economy::ICurrencyService>().GetGems(), 50);
}

TEST(TheShop, LightsTheTabOfEachShelfAsItIsScrolled) {
  TemporaryFolder folder;
  Shopping start(folder.GetPath());
  std::vector<int> lit;
  start.engine.RunFor(1);
  const ui::ShopMenu& menu = start.Menu();
  start.engine.input.MoveTo(start.player.PlaceOf("ShopMenu/sheet/scroll"));
  for (int turn = 0; turn < 100; ++turn) {
    start.engine.input.TurnWheel(-0.2f);
    start.engine.RunFor(0.2);
    for (int i = 0; i < menu.tabs.Count(); ++i) {
      bool isLit = menu.tabs[i].state == ui::State::Selected;
      // Notes only changes, so a tab that stays lit counts once, while a jump back, such as 0, 1,
      // 0, would show up and fail the comparison at the end.
      if (isLit && (lit.empty() || lit.back() != i)) lit.push_back(i);
    }
    float toStar = menu.scroll.TopOf(menu.shelves[1]) - menu.scroll.Position();
    // Looks only while the top of the second shelf is within 30 units of the top of the view,
    // where its tab must be the lit one.
    if (std::abs(toStar) < 30) {
      EXPECT_EQ(lit.back(), 1);
    }
  }
  EXPECT_THAT(lit, testing::ElementsAre(0, 1, 2, 3, 4)) << "though the last can't come to the top";
}

/// The header leads here at any time, also before a script goes on.
TEST(TheShop, GivesWayToAGuide) {
  TemporaryFolder folder;
  Shopping start(folder.GetPath());
  start.player.Tap("chests/line/info");
  start.player.WaitFor("ChestInfoPopup/close");
  bool isDone = false;
  start.Get<tutorial::TxtCommandEngine>().Launch(
      "CLICK S01_COUNTER UI/OPEN/ZoneMenu", [&] { isDone = true; }, "");
  // Two menus lie on top of each other here, the shop and the box's popup. The script must clear
  // away both before it can point at the counter.
  start.player.WaitUntil([&] { return start.Get<ui::AmbervineUISystem>().MenusStack().empty(); });
}

TEST(TheShop, ShowsPricesOnceTheStoreHasToldThem) {
  TemporaryFolder folder;
  liveops::ScriptedStore store;
  Start start(folder.GetPath(), 0);
  start.engine.scenes.Extend(
      "Game", [&](Scene& scene) { scene.Services().Instance<liveops::IDeviceStore>(store); });
  start.WaitUntilHome();
  start.player.Tap("MainMenu/dock/shop");
  start.player.WaitFor("ShopMenu/close");
  auto& menu = start.Get<ui::ShopMenu>();
  EXPECT_EQ(menu.tabs.Count(), 5);
  for (const auto& [id, pack] : start.Get<kernel::GameStaticModel>().inApps) {
    // One product is left out on purpose. Its pack shows question marks for a price, and it
    // accounts for the single error in the log at the end.
    if (id != "gems_80") store.Sell(pack->sku, 4.99);
  }
  // Three more tabs come up front and at the gems once prices are known, while the menu is open,
  // so indices differ from those in the tests without a store.
  start.player.WaitUntil([&] { return menu.tabs.Count() == 8; });
  EXPECT_TRUE(menu.shelves[0].none.IsShown()) << "nothing is sold for a short time only";
  EXPECT_FALSE(menu.shelves[1].none.IsShown());
  ASSERT_EQ(menu.shelves[1].sales.Count(), 2) << "a basket with gems and tokens, a box of cards";
  EXPECT_EQ(menu.shelves[1].sales[0].buy.price.text, "$4.99");
  // 4.99 / 0.7 is 7.13, a price lowered by 30 percent. The pack below has 4.99 / 0.8, which is
  // 6.24, lowered by 20.
  EXPECT_EQ(menu.shelves[1].sales[0].buy.old.was.text, "$7.13");
  ASSERT_EQ(menu.shelves[2].managers.Count(), 2) << "nobody has seen an advert yet";
  EXPECT_EQ(menu.shelves[2].managers[1].people.Count(), 3);
  EXPECT_EQ(menu.shelves[5].packs[0].cost.text, "???");
  EXPECT_EQ(menu.shelves[5].packs[1].cost.text, "$4.99");
  EXPECT_EQ(menu.shelves[5].packs[1].old.was.text, "$6.24");

  store.answers = {liveops::ScriptedStore::Answer::Cancels};
  menu.FocusOnCategory(ui::eShopCategoryType::MANAGERS);
  start.engine.RunFor(0.5);
  start.player.Tap("managers/line/buy");
  // Waits for the store to have been asked as well, since the menu may still have the focus just
  // after the tap and the cancel would then go untested.
  start.player.WaitUntil([&] { return !store.asked.empty() && menu.HasFocus(); });
  EXPECT_TRUE(menu.shelves[2].managers[0].buy.IsShown());
  start.engine.RunFor(3);
  EXPECT_EQ(start.log.Count(LogLevel::Error), 1) << "one product is missing";
  start.engine.scenes.NotifyQuit();
}

TEST(TheShop, GivesPacksForMoneyToWhoPractises) {
  TemporaryFolder folder;
  int gems = 0;
  {
    Start start = Start::WithPracticeStore(folder.GetPath(), 0);
    start.WaitUntilHome();
    auto& currencies = start.Get<economy::ICurrencyService>();
    // The sum he must have after the pack of 500, fixed before buying. The second game compares
    // with it again, so a pack delivered anew at the start would be noticed.
    gems = currencies.GetGems() + 500;
    start.Get<ui::IShopMenu>().ShowMenu(ui::eShopCategoryType::GEMS);
    start.engine.RunFor(1);
    start.Get<ui::ShopMenu>().shelves[5].packs[1].InvokeClick();
    start.player.WaitUntil([&] { return currencies.GetGems() == gems; });
    start.player.WaitUntil([&] { return start.Get<ui::ShopMenu>().HasFocus(); });

    start.Get<ui::IShopMenu>().ShowMenu(ui::eShopCategoryType::MANAGERS);
    start.engine.RunFor(1);
    start.player.Tap("managers/line/buy");
    start.player.WaitUntil(
        [&] { return start.Get<ui::ShopMenu>().shelves[2].managers[0].done.IsShown(); });

    start.engine.scenes.FindAll<liveops::LiveopsOffersShortcuts>()[0]->StartSale();
    start.player.WaitUntil([&] { return start.Get<ui::ShopMenu>().shelves[0].sales.Count() == 1; });
    start.player.Tap("ShopMenu/close");
    start.player.Tap("MainMenu/sales/line");
    start.player.WaitFor("SalesMenu/buy");
  }
  Start again = Start::WithPracticeStore(folder.GetPath(), 0.01);
  again.WaitUntilHome();
  EXPECT_EQ(again.Get<economy::ICurrencyService>().GetGems(), gems) << "once";
  auto& managers = again.Get<people::IManagersSystem>();
  EXPECT_TRUE(managers.HasManager("EVENT_MONEY"));
  // Fires the manager so that he can only come back through RestorePurchases, and not from the
  // save.
  managers.FireManager("EVENT_MONEY");
  again.Get<ui::IShopUIService>().RestorePurchases();
  EXPECT_TRUE(managers.HasManager("EVENT_MONEY")) << "the store knows who is his";
}

TEST(TheShop, GivesAPackOnceThoughTheProgramIsKilledWhenItHasSaved) {
  namespace fs = std::filesystem;
  TemporaryFolder folder;
  const Path data = folder.GetPath() / "data", killed = folder.GetPath() / "killed";
  int gems = 0;
  {
    Start start = Start::WithPracticeStore(data, 0);
    start.WaitUntilHome();
    auto& currencies = start.Get<economy::ICurrencyService>();
    gems = currencies.GetGems() + 300;
    auto& bus = start.engine.Services().Get<kernel::IMessageBusGlobalSubscriber>();
    Subscription saved = bus.SubscribeToGlobalBus<kernel::LocalSaveEvent>([&](const auto&) {
      // Copies the folder at the first save that already holds the 300 new gems. Later saves are
      // ignored because the copy exists, so it stays as a kill at that very moment would have left
      // it.
      if (currencies.GetGems() != gems || fs::exists(killed)) return;
      fs::copy(data, killed, fs::copy_options::recursive);
    });
    start.Get<liveops::IPurchaseService>().PurchaseInApp({"research_basket", ""}, nullptr, nullptr,
                                                         nullptr);
    start.player.WaitUntil([&] { return fs::exists(killed); });
  }
  Start again = Start::WithPracticeStore(killed, 0.01);
  again.WaitUntilHome();
  // Leaves time for a purchase that is still open to be delivered again, which would raise the
  // gems above the expected sum.
  again.engine.RunFor(2);
  EXPECT_EQ(again.Get<economy::ICurrencyService>().GetGems(), gems);
}

}  // namespace
}  // namespace ambervine::app
