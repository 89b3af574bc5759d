/*
 * Follows research from the place where it is missed to its purchase, completion, notice and
 * effect. Some tests tap through the menus, while others ask the services and models behind them,
 * so both the screens and the rules are checked. The fixture's fixed tokens and money are the
 * baseline for the price checks. Research needs time, so tests let it run, accelerate it or tick
 * its service before they look for the result.
 */
#include <gtest/gtest.h>

#include "app/by_hand.h"
#include "economy/currencies/currency_service.h"
#include "economy/research/investigations_system.h"
#include "economy/statistics/statistics_system.h"
#include "engine/base/log.h"
#include "production/products/products_service.h"
#include "shell/screens/ui_ports.h"
#include "ui/navigation/navigation_service.h"
#include "ui/other_screens.h"
#include "ui/research/investigations_models.h"
#include "ui/research/research_popups.h"
#include "ui/research/ui_investigations_service.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

constexpr const char* kStorage = "INV_WAREHOUSE_SMART_STORAGE";
constexpr const char* kCucumber = "INV_NIGIRI_KAPPA_RECIPE";
constexpr const char* kNigiri = "NIGIRI_HUMBLE_QUALITY";

/// A new game with some tokens and money.
class ResearchByHand : public ByHand {
 protected:
  void SetUp() override {
    // The base has to set up the game first, since the services below are taken from it.
    ByHand::SetUp();
    Get<economy::ICurrencyService>().ResearchTokensController().SetAmount(8);
    Get<economy::ICurrencyService>().MoneyController().SetAmount(5000);
  }
  double Tokens() {
    return Get<economy::ICurrencyService>().ResearchTokensController().GetAmount();
  }
  // The id must exist, because the result is dereferenced unchecked.
  const economy::InvestigationController& Research(const char* id) {
    return *Get<economy::IInvestigationsSystem>().GetInvestigation(id);
  }
};

TEST_F(ResearchByHand, IsBoughtOnceFromWhereItIsMissed) {
  // Raised to level 2 whatever level a new game gives it, before its menu is opened.
  auto* warehouse = Get<zones::IZonesSystem>().Find("S01_WAREHOUSE");
  while (warehouse->Model().level < 2) warehouse->LevelUp();
  Get<ui::IZoneMenus>().Open("WarehouseMenu", "S01_WAREHOUSE");
  // Without the research, this button leads to a notice about what is needed. The same tap at the
  // end of the test opens the restock menu instead.
  player.Tap("WarehouseMenu/restock");
  player.Tap("ResearchNeededMenu/go");
  player.WaitFor("InnovationMenu/buy");
  double money = Money();
  player.Tap("InnovationMenu/buy");
  EXPECT_EQ(Money(), money - 2500);
  // The fixture gave 8 tokens and this research takes 4. Money is compared with a reading taken
  // just before the tap instead.
  EXPECT_EQ(Tokens(), 4);
  EXPECT_FALSE(player.CanTap("InnovationMenu/buy")) << "it runs already";
  player.Tap("InnovationMenu/close");
  player.Tap("ResearchMenu/Investigation_DEFAULT_State_INV_NIGIRI_KAPPA_RECIPE");
  // The tap itself goes through, but nothing may start while the storage research is running. The
  // same button works once that is finished.
  player.Tap("InnovationMenu/buy");
  EXPECT_FALSE(Research(kCucumber).IsInProgress()) << "one at a time";
  player.WaitUntil([&] { return Research(kStorage).IsUnlocked(); }, 130);
  engine.RunFor(0.1);
  player.Tap("InnovationMenu/buy");
  EXPECT_TRUE(Research(kCucumber).IsInProgress());
  EXPECT_EQ(Tokens(), 4) << "recipes cost money alone";
  Get<ui::UIInvestigationsService>().AccelerateInvestigation(kCucumber);
  player.WaitUntil([&] { return Research(kCucumber).IsUnlocked(); }, 5);
  engine.RunFor(1);
  player.Tap("InnovationMenu/close");
  // The element's path contains the research's state, so the row tapped earlier under DEFAULT is
  // now found under CLAIMED.
  player.WaitFor("ResearchMenu/Investigation_CLAIMED_State_INV_NIGIRI_KAPPA_RECIPE");
  player.Tap("ResearchMenu/close");
  player.WaitUntilHome();
  Get<ui::IZoneMenus>().Open("WarehouseMenu", "S01_WAREHOUSE");
  player.Tap("WarehouseMenu/restock");
  player.WaitFor("RestockMenu/close");
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(ResearchByHand, IsHeardAndToldWhenItIsDone) {
  // Searches the sounds played so far, so the check doesn't have to hit the moment of the sound.
  auto hasSounded = [this] {
    return std::ranges::count(engine.audio.Played(), "InnovationCompleted") > 0;
  };
  Get<ui::UIInvestigationsService>().StartInvestigation(kCucumber);
  ASSERT_TRUE(Research(kCucumber).IsInProgress());
  engine.RunFor(1);
  // Neither the sound nor the notice may come while the research is still running.
  EXPECT_FALSE(hasSounded() || player.CanTap("MainMenu/researched"));
  player.WaitFor("MainMenu/researched", 60);
  EXPECT_TRUE(hasSounded());
  player.Tap("MainMenu/researched");
  player.Tap("InnovationMenu/close");
  player.Tap("ResearchMenu/close");
  player.WaitUntilHome();
  engine.RunFor(1);
  EXPECT_FALSE(player.CanTap("MainMenu/researched")) << "the player has seen it";
}

TEST_F(ResearchByHand, IsNoNewsOnceItsDishWasSeen) {
  // The notice is raised by hand, with no research behind it, so only the dish popup can be what
  // clears it.
  Get<ui::INotificationsService>().Notify(kCucumber, "Finished");
  player.WaitFor("MainMenu/researched");
  Get<ui::INewProductPopup>().ShowMenu("NIGIRI_KAPPA", {});
  player.Tap("NewProduct/accept");
  player.WaitUntilHome();
  engine.RunFor(0.5);
  EXPECT_FALSE(player.CanTap("MainMenu/researched"));
}

TEST_F(ResearchByHand, MakesADishBetterOnceEnoughWereSold) {
  using Places = ui::NavigationConstants;
  Get<ui::NavigationService>().Navigate("", kNigiri, Places::SOURCE_TYPE_QUEST,
                                        Places::TARGET_TYPE_RESEARCH);
  // Too few were sold, so this tap must start nothing; the same tap below succeeds.
  player.Tap("QualityMenu/improve");
  EXPECT_FALSE(Research(kNigiri).IsInProgress());
  Get<production::IProductsService>().AddItemManufactured("NIGIRI_HUMBLE", 75);
  // One frame lets the open menu take up the new count.
  engine.Frame();
  auto& popup = *Get<ui::QualityMenuController>().menu;
  // 75 were made, but the caption stops at the 60 that are required.
  EXPECT_EQ(popup.sold.caption.text, "Sold 60 / 60");
  EXPECT_EQ(popup.attributes[0].value.text, "<color=UI_STAT_PRODUCE_MONEY>14</color>");
  player.Tap("QualityMenu/improve");
  EXPECT_TRUE(Research(kNigiri).IsInProgress());
  EXPECT_EQ(Tokens(), 8 - 4);
  Get<ui::UIInvestigationsService>().AccelerateInvestigation(kNigiri);
  // Pushes the research service's clock on, so that the normal end of the research comes on top of
  // the acceleration. The level must still rise by one only, not once for each.
  engine.scenes.Find("Game")->Services().Get<core::IGameService>("investigations").Tick(1000);
  engine.RunFor(1);
  EXPECT_EQ(Research(kNigiri).Level(), 1) << "the gems came when its time was over";
  player.Tap("QualityMenu/close");
  player.Tap("ResearchMenu/close");
  player.WaitUntilHome();
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

/// Whoever cooked a dish in another city may not know its recipe here.
TEST_F(ResearchByHand, CountsWhatTheMenuOffers) {
  // Plenty of both, so that prices don't decide what can be improved.
  Get<economy::ICurrencyService>().ResearchTokensController().SetAmount(100);
  Get<economy::ICurrencyService>().MoneyController().SetAmount(1e6);
  auto& statistics = Get<economy::StatisticsSystem>();
  for (const char* dish : {"NIGIRI_HUMBLE", "NIGIRI_KAPPA", "MAKI_AVOCADO", "SUNOMONO"}) {
    // Four dishes get far more than enough portions, yet only one of their qualities may count as
    // ready, as the check below shows.
    statistics.AddInt("ITEM_" + std::string(dish) + "_QUALITY_0_MANUFACTURED", 500);
  }
  auto& models = Get<ui::InvestigationsUIModelService>();
  int offered = 0;
  auto shown = models.GetInvestigationsMenuUIModel();
  for (const auto& group : shown.innovations) {
    // Adds 1 for each research that can be improved and 0 for the others.
    for (const auto& research : group.investigations) offered += research.canBeImproved;
  }
  int innovations = offered;
  for (const auto& group : shown.qualities) {
    for (const auto& research : group.investigations) offered += research.canBeImproved;
  }
  EXPECT_EQ(offered, innovations + 1);
  // The separate count must agree with what the menu's own model offers. With 3 innovations ready,
  // both come to 4.
  EXPECT_EQ(models.GetInvestigationsReadyToImproveAmount(), offered);
}

TEST_F(ResearchByHand, TellsHowMuchOfABonusItBrings) {
  auto& models = Get<ui::InvestigationsUIModelService>();
  auto shoes = models.GetInvestigationInnovationUIModel("INV_STAFF_SPEED");
  // Stops the test here if the list is empty, before its first entry is read.
  ASSERT_EQ(shoes->attributes.size(), 1);
  EXPECT_EQ(shoes->attributes[0].FormattedValue, "+0%");
  EXPECT_EQ(shoes->attributes[0].NextFormattedValue, "+15%");
  auto& warehouse = Zone<zones::WarehouseController>("S01_WAREHOUSE");
  // With rice in stock, only cucumber may be named as missing.
  warehouse.SetAmount("RICE", 1, false);
  auto cucumber = models.GetInvestigationInnovationUIModel(kCucumber);
  EXPECT_TRUE(cucumber->attributes.empty());
  EXPECT_EQ(cucumber->dish, "For 24 coins. Needs: rice, cucumber. Not in the house yet: cucumber.");
  warehouse.SetAmount("CUCUMBER", 1, false);
  // The model is asked for again because the earlier one still holds the text from before the
  // delivery. The sentence about missing goods must now be gone.
  cucumber = models.GetInvestigationInnovationUIModel(kCucumber);
  EXPECT_EQ(cucumber->dish, "For 24 coins. Needs: rice, cucumber.");
  Get<ui::InnovationMenuController>().ShowMenu("INV_STAFF_SPEED");
  EXPECT_EQ(Get<ui::InnovationMenuController>().menu->text.text,
            "Your staff's walking speed: +<color=RESEARCH_BONUS_LOCKED>15%</color>.");
  // An unknown zone yields an empty result and an error in the log, not a crash.
  EXPECT_FALSE(models.GetInvestigationNeededMenuUIModel("NOWHERE", kStorage));
  EXPECT_TRUE(log.Has(LogLevel::Error, "No zone found with id NOWHERE. Aborting"));
}

TEST_F(ResearchByHand, CostsNothingWithoutEnoughTokens) {
  // Overrides the fixture's amounts. Both researches cost 4 tokens in the tests above, so 1 is too
  // few.
  Get<economy::ICurrencyService>().ResearchTokensController().SetAmount(1);
  Get<economy::ICurrencyService>().MoneyController().SetAmount(0);
  auto& service = Get<ui::UIInvestigationsService>();
  // Calls the service directly, so the refusal has to come from there and not from a disabled
  // button.
  service.StartInvestigation(kStorage);
  service.ImproveInvestigationQuality(kNigiri);
  EXPECT_FALSE(Research(kStorage).IsInProgress());
  EXPECT_FALSE(Research(kNigiri).IsInProgress());
  // A refused purchase must not take the one token there is.
  EXPECT_EQ(Tokens(), 1);
  EXPECT_TRUE(log.Has(LogLevel::Warning, "could not afford investigation Research Token cost"));
}

}  // namespace
}  // namespace ambervine::app
