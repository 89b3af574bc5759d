/*
 * Follows sales from the login data to the till. The menu greets the player by itself, comes back
 * from a line on the main menu, and closes once a purchase succeeds. Later parts build on the
 * state of the earlier ones: which sale counts as new, what the open shop does with a late one,
 * and how a sale without a product is passed over. A store and a till of the test's own take the
 * places of the real ones.
 */
#include <map>
#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "app/start.h"
#include "economy/sessions/sessions_system.h"
#include "kernel/data/game_dynamic_model.h"
#include "kernel/data/game_static_model.h"
#include "liveops/purchases/native_in_apps.h"
#include "ui/other_screens.h"
#include "ui/sales/sales_menu.h"
#include "ui/shop/shop_ui_service.h"

namespace ambervine::app {
namespace {

struct SaleStore final : liveops::INativeInAppSystem {
  const std::map<std::string, liveops::NativeInApp>& nativeInApps() const override {
    return products;
  }
  bool areNativeInAppsLoaded() const override { return true; }
  std::map<std::string, liveops::NativeInApp> products{
      {"a.basket", {.sku = "a.basket", .currencyCode = "EUR", .priceValue = 4.99f}}};
};

struct Till final : ui::IShopUIService {
  void PurchaseSale(const std::string& saleId, const std::string&, Action onSuccess, Action,
                    Action onCancel) override {
    sold.push_back(saleId);
    // Each try is noted before the answer, so cancelled ones are in sold as well. The action for a
    // failure is never called, and an empty answer is skipped.
    if (auto answer = pays ? onSuccess : onCancel) answer();
  }
  std::vector<std::string> sold;
  bool pays = false;
};

TEST(Sales, GreetThePlayerAndHangOnTheMainMenu) {
  TemporaryFolder folder;
  SaleStore store;
  Till till;
  Start start(folder.GetPath(), 0);
  start.engine.preferences.SetInt(economy::SessionsSystem::SESSION_COUNT_KEY, 5);
  start.engine.scenes.Extend("Game", [&](Scene& scene) {
    Container& services = scene.Services();
    services.Instance<liveops::INativeInAppSystem>(store).Instead();
    services.Instance<ui::IShopUIService>(till).Instead();
    FillFromJson(R"({"inApps": {"basket_sale": {
        "id": "basket_sale", "sku": "a.basket", "fake_discount": 0.3,
        "resource1": "gems", "amount1": 80}}})",
                 services.Get<kernel::GameStaticModel>());
    // LOST_SALE names a product that inApps lacks, which the end of the test needs. The end time
    // is the largest signed 32-bit number, so no sale runs out meanwhile.
    scene.Create("server").Add<ToldAtLogin>(R"({"sales": {
        "BASKET_SALE": {"id": "BASKET_SALE", "in_app": "basket_sale", "end_time": 2147483647},
        "LOST_SALE": {"id": "LOST_SALE", "in_app": "lost_sale", "end_time": 2147483647}}})");
  });
  start.player.WaitFor("SalesMenu/close", 30);
  auto& menu = start.Get<ui::SalesMenu>();
  EXPECT_EQ(menu.off.text, "-30<size=75%>%</size>");
  EXPECT_THAT(menu.buy.price.text, testing::HasSubstr("4"));
  start.player.Tap("SalesMenu/close");
  start.WaitUntilHome();

  start.player.Tap("MainMenu/sales/line");
  start.player.Tap("SalesMenu/buy");
  start.engine.RunFor(1);
  EXPECT_TRUE(menu.HasFocus()) << "he has thought better of it";
  till.pays = true;
  start.player.Tap("SalesMenu/buy");
  start.WaitUntilHome();
  // The cancelled try and the paid one both reached the till.
  EXPECT_THAT(till.sold, testing::ElementsAre("BASKET_SALE", "BASKET_SALE"));

  auto& sales = start.Get<ui::ISalesUIModelsService>();
  EXPECT_TRUE(sales.AreNewSales());
  sales.SetSaleAsViewed("BASKET_SALE");
  EXPECT_FALSE(sales.AreNewSales());

  start.Get<ui::IShopMenu>().ShowMenu(ui::eShopCategoryType::SALES);
  start.engine.RunFor(1);
  FillFromJson(R"({"inApps": {"late_sale": {
      "id": "late_sale", "sku": "a.basket", "resource1": "gems", "amount1": 80}}})",
               start.Get<kernel::GameStaticModel>());
  FillFromJson(R"({"sales": {
      "LATE_SALE": {"id": "LATE_SALE", "in_app": "late_sale", "end_time": 2147483647}}})",
               start.Get<kernel::GameDynamicModel>());
  // Must be asked before the next frame runs: the open shop marks the sale as viewed by itself, as
  // the check after two seconds shows.
  EXPECT_TRUE(sales.AreNewSales());
  start.engine.RunFor(2);
  EXPECT_FALSE(sales.AreNewSales()) << "it has come while he looks at the shelves";
  start.player.Tap("ShopMenu/close");
  start.WaitUntilHome();

  bool isDone = false;
  // No menu can open for this sale, yet the callback has to come, or whoever waits for it would
  // wait forever.
  start.Get<ui::ISalesMenu>().ShowMenu("LOST_SALE", [&] { isDone = true; });
  start.engine.RunFor(1);
  EXPECT_TRUE(isDone) << "the start of the game waits for it";
  EXPECT_TRUE(start.player.IsHome());
  EXPECT_TRUE(start.log.Has(LogLevel::Error, "#SALES# could not get sale with id = LOST_SALE"));
  start.engine.scenes.NotifyQuit();
}

}  // namespace
}  // namespace ambervine::app
