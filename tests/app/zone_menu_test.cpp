#include "ui/zones/menu/zone_menu.h"

#include <map>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/by_hand.h"
#include "economy/currencies/currency_service.h"
#include "economy/economy_ports.h"
#include "economy/requirements/requirements_repository.h"
#include "engine/base/log.h"
#include "engine/view/mark_board.h"
#include "engine/view/marks.h"
#include "liveops/purchases/time_to_gems_service.h"
#include "people/orders/orders_system.h"
#include "tutorial/tutorial_ports.h"
#include "ui/effects/particle_effect.h"
#include "ui/effects/particle_effects_service.h"
#include "ui/hud/ambervine_header.h"
#include "ui/navigation/navigation_service.h"
#include "ui/popups/generic_popups.h"
#include "ui/settings/settings_menu_controller.h"
#include "ui/zones/build/build_card.h"
#include "ui/zones/build/build_menus.h"
#include "ui/zones/models/zones_ui_model_service.h"
#include "ui/zones/place_corners.h"
#include "ui/zones/products/new_product.h"
#include "world/camera/camera_service.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/energy/energy_system.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/warehouse/warehouse_controller.h"

namespace ambervine::app {
namespace {

/// Guests come after one of the tutorials.
struct NoGuestsYet final : tutorial::ITutorialProgressService {
  // Reports every tutorial but this one as done, so what waits for another tutorial is open from
  // the start.
  bool IsCompleted(const std::string& id) const override { return id != "NEW_TUT_INITIAL_3"; }
  // No tutorial may start, not even the unfinished one, so none gets between a test and the
  // screens it taps.
  bool CanStartTutorial() const override { return false; }
};

/// A new game without guests, and a player who only has his finger.
class ZoneScreens : public ByHand {
 protected:
  void SetUp() override {
    // Registered ahead of ByHand::SetUp, because the game's services are in use right after it and
    // a later replacement would miss whoever had already taken the tutorial service.
    engine.scenes.Extend("Game", [this](Scene& scene) {
      scene.Services().Instance<tutorial::ITutorialProgressService>(tutorials).Instead();
    });
    ByHand::SetUp();
    // The balances that the tests expect count down from here: 1160 after a table for 40, 700
    // after a generator level for 500, 600 after a room level for 600.
    services->Get<economy::ICurrencyService>().MoneyController().SetAmount(1200);
  }
  void TearDown() override {
    // Counted before the quit, so errors logged while the scenes shut down don't decide the test.
    EXPECT_EQ(log.Count(LogLevel::Error), 0);
    engine.scenes.NotifyQuit();
  }
  int Gems() { return services->Get<economy::ICurrencyService>().GetGems(); }
  int LevelOf(const std::string& id) { return Zone(id).Model().level; }

  NoGuestsYet tutorials;
};

// The settings sheet is gone but the main menu isn't visible yet. A tap on a table in that gap has
// to open the table's menu, and the main menu has to stay hidden behind it.
TEST_F(ZoneScreens, OpenWhileTheMainMenuComesBack) {
  auto& camera = services->Get<world::CameraService>();
  Vector3 place = Zone("S01_TABLE_01").AmbervineView()->Object().Position();
  // The tap further down goes to a computed screen position, so the camera is brought over the
  // table first and gets half a second for the way.
  camera.CenterOn(place, 0.5f, 0, 0);
  engine.RunFor(0.5);
  player.Tap("MainMenu/settings");
  player.Tap("SettingsMenu/close");
  ui::Menu& hud = *services->Get<ui::AmbervineUISystem>().MainMenu();
  auto& sheet = *services->Get<ui::SettingsMenuController>().menu;
  // Waits for the sheet to go inactive and not for home, since home would already be past the
  // moment that is tested.
  player.WaitUntil([&] { return !sheet.Object().IsActive(); });
  EXPECT_FALSE(hud.IsVisible());
  engine.input.Tap(camera.Camera().WorldToScreen(place));
  player.WaitFor("NotBuiltMenu/close");
  // Leaves a second for a main menu that comes back late; a check right after the opening could
  // pass too early.
  engine.RunFor(1);
  EXPECT_FALSE(hud.IsVisible());
  player.Tap("NotBuiltMenu/close");
  player.WaitUntilHome();
}

// Two tables are tapped 0.1 seconds apart, and the menu that opens must belong to the first.
TEST_F(ZoneScreens, TheFirstOfTwoQuickTapsCounts) {
  auto& camera = services->Get<world::CameraService>();
  Vector3 first = Zone("S01_TABLE_01").AmbervineView()->Object().Position();
  Vector3 second = Zone("S01_TABLE_02").AmbervineView()->Object().Position();
  camera.CenterOn(first, 0.5f, 0, 0);
  engine.RunFor(0.5);
  // Worked out before the first tap, so that a camera move set off by that tap can't change where
  // the second one lands.
  Vector2 other = camera.Camera().WorldToScreen(second);
  engine.input.Tap(camera.Camera().WorldToScreen(first));
  engine.RunFor(0.1);
  engine.input.Tap(other);
  player.WaitFor("NotBuiltMenu/build");
  auto& menu = *services->Get<ui::NotBuiltMenuController>().menu;
  EXPECT_TRUE(menu.HaveThisZoneIDAssigned("S01_TABLE_01"));
}

TEST_F(ZoneScreens, BuildATableAndItsNextLevel) {
  TapZone("S01_TABLE_01");
  player.Tap("NotBuiltMenu/build");
  EXPECT_EQ(Money(), 1160);
  // The table takes 5 seconds to build, so a limit of 6 leaves a little room.
  player.WaitUntil([&] { return Zone("S01_TABLE_01").Model().readyToCompleteBuild; }, 6);
  player.WaitUntilHome();
  TapZone("S01_TABLE_01");
  player.WaitFor("ZoneMenu/close");
  EXPECT_EQ(LevelOf("S01_TABLE_01"), 1);
  // The 40 were paid when the building began; opening the finished table costs nothing more.
  EXPECT_EQ(Money(), 1160);

  EXPECT_FALSE(player.CanTap("ZoneMenu/upgrade")) << "improvements come first";
  player.Tap("ZoneMenu/S01_TABLE_01_PRODUCE_MONEY_ZoneImprovementWidget");
  player.Tap("ZoneMenu/buy");
  player.WaitFor("ZoneMenu/upgrade");
  engine.RunFor(1);
  player.Tap("ZoneMenu/upgrade");
  // 1160 less 45 for the improvement and 120 for the second level leaves 995.
  EXPECT_EQ(Money(), 1160 - 45 - 120);
  EXPECT_TRUE(Zone("S01_TABLE_01").Build->IsBuilding());
  player.WaitFor("ZoneMenu/finish", 3);
  player.Tap("ZoneMenu/close");
  player.WaitUntilHome();
}

TEST_F(ZoneScreens, TellWhatANewTableBringsAndCountDownToOneSecond) {
  // Returns a copy made at each call, so the remaining time read at the end is fresh and not that
  // of the empty spot.
  auto table = [&] {
    return *services->Get<ui::ZonesUIModelService>().GetBuildZoneWidgetModel("S01_TABLE_01");
  };
  std::map<std::string, std::string> looks;
  // Keyed by id, so the order of the lines doesn't matter. An id without a line reads as an empty
  // look and fails its check.
  for (const auto& line : ui::NextLevelLines(table())) looks[line.id] = line.changeLook;
  EXPECT_EQ(looks["SEATS_AMOUNT"], "UI_STAT_DEFAULT_POSITIVE");
  EXPECT_EQ(looks["ENERGY"], "CostChange");
  EXPECT_EQ(looks["DIRT_PROBABILITY"], "CostChange");

  TapZone("S01_TABLE_01");
  player.Tap("NotBuiltMenu/build");
  player.WaitUntil([&] { return Zone("S01_TABLE_01").Build->RemainingTime() < 0.5f; }, 6);
  // Less than half a second is left and the model still says 1: a started second counts as a whole
  // one, so the countdown doesn't show 0 while the building goes on.
  EXPECT_EQ(table().remainingTime, 1);
}

TEST_F(ZoneScreens, LeaveTheirZoneToItsCelebration) {
  auto& build = *Zone("S01_TABLE_01").Build;
  // Driven through the build controller and not through the menu, so the test begins with a
  // finished build that nobody has looked at yet.
  build.LevelUp(false);
  build.FinishBuildingProcess(false);
  TapZone("S01_TABLE_01");
  player.WaitFor("ZoneMenu/close");
  const Camera& camera = services->Get<world::CameraService>().Camera();
  // It isn't enough that a party icon exists. The marks are asked at the icon's own screen
  // position, and the predicate accepts nothing but that icon, so another mark in the same place
  // doesn't count.
  EXPECT_TRUE(std::ranges::any_of(engine.scenes.FindAll<Icon>(), [&](const auto& icon) {
    return icon->picture == "party" &&
           engine.view.Marks().FindAt(camera.WorldToScreen(icon->Object().Position()), camera,
                                      [&](const Mark& mark) { return &mark == icon.Get(); });
  }));
}

TEST_F(ZoneScreens, FinishALevelForTheGemsThatTheButtonSays) {
  const char* generator = "S01_ENERGY_GENERATOR";
  auto& energy = services->Get<zones::EnergySystem>();
  ASSERT_EQ(energy.TotalEnergy(), 20);
  TapZone(generator);
  player.Tap("ZoneMenu/upgrade");
  // The second level of the generator costs 500 of the 1200.
  EXPECT_EQ(Money(), 700);
  player.WaitFor("ZoneMenu/finish");
  // The price follows from the time that is left, so it is taken right before the tap on the
  // button.
  int price = services->Get<liveops::ITimeToGemsService>().GetGemsCost(
      Zone(generator).Build->RemainingTime());
  // With a price of 0 the comparison of the gems below would prove nothing.
  ASSERT_GT(price, 0);
  player.Tap("ZoneMenu/finish");
  player.WaitUntil([&] { return LevelOf(generator) == 2; });
  EXPECT_EQ(Gems(), 50 - price);
  ui::AmbervineHeader& header = *services->Get<ui::AmbervineUISystem>().Header();
  EXPECT_EQ(header.gems.value.text, std::to_string(Gems()));
  EXPECT_EQ(energy.TotalEnergy(), 35);
  // Finishing early is paid in gems alone; the money stays where the upgrade left it.
  EXPECT_EQ(Money(), 700);
  const auto& panel = services->Get<ui::ZoneMenu>().level;
  // The energy system already has 35 while the panel still writes 20. The new figure and the new
  // level follow on the sheet a little later, so a reader of the panel has to wait for them.
  EXPECT_EQ(panel.attributes[0].value.text, "20");
  player.WaitUntil([&] { return panel.attributes[0].value.text == "35"; }, 2);
  player.WaitUntil([&] { return panel.now.text == "2"; }, 2);
}

TEST_F(ZoneScreens, LetNothingFlyOnWhenTheyClose) {
  const char* generator = "S01_ENERGY_GENERATOR";
  auto flying = [this] {
    // Counts the effects below the service's own object, which is where those of the sheet fly.
    auto& effects = services->Get<ui::ParticleEffectsService>().Object();
    return effects.GetAllInChildren<ui::ParticleEffect>().size();
  };
  TapZone(generator);
  player.Tap("ZoneMenu/upgrade");
  // Finishes the build without gems or waiting, while the sheet is open to celebrate it.
  Zone(generator).Build->FinishBuildingProcess(false);
  player.WaitUntil([&] { return flying() == 2; });  // the level and its energy
  player.Tap("ZoneMenu/close");
  // There is no wait after the tap: closing has to take the effects away itself and not let them
  // run out.
  EXPECT_EQ(flying(), 0u);
  // Cutting the effects short must not cost the level that they were celebrating.
  EXPECT_EQ(LevelOf(generator), 2);
  player.WaitUntilHome();
}

// When a level is finished while a second screen lies over the zone's own, the zone keeps its old
// level until the player comes back to its menu.
TEST_F(ZoneScreens, KeepANewLevelForWhoLooksAtSomethingElse) {
  // Puts rice into the warehouse for the button Good_RICE that the second round taps.
  Zone<zones::WarehouseController>("S01_WAREHOUSE").TryAddAmount("RICE", 5);
  // Each zone is paired with the button that opens a second screen over its menu. The map goes by
  // key, so the converter comes first and the warehouse second.
  for (const auto& [id, button] : std::map<std::string, std::string>{
           {"S01_KITCHEN_CONVERTER__NIGIRI", "ZoneMenu/Dish_NIGIRI_HUMBLE"},
           {"S01_WAREHOUSE", "WarehouseMenu/Good_RICE"}}) {
    TapZone(id);
    player.Tap(button);
    player.WaitUntil(
        [this] { return services->Get<ui::AmbervineUISystem>().MenusStack().size() == 2; });
    engine.RunFor(1);
    Zone(id).Build->LevelUp(false);
    Zone(id).Build->FinishBuildingProcess(false);
    // A level that is taken over too soon gets a second to show itself before the check.
    engine.RunFor(1);
    EXPECT_EQ(LevelOf(id), 1) << id;
    // The first step back closes the upper screen, after which the level is due within 2 seconds;
    // the second one closes the zone's menu.
    player.PressBack();
    player.WaitUntil([&] { return LevelOf(id) == 2; }, 2);
    player.PressBack();
    player.WaitUntilHome();
  }
}

TEST_F(ZoneScreens, LeadToWhatIsMissing) {
  TapZone("S01_PARKING");
  // The parking waits for the second level of the room, and this button leads from its menu to the
  // room's.
  player.Tap("NotBuiltMenu/go");
  player.Tap("BuildMenu/build");
  EXPECT_EQ(Money(), 600);
  player.WaitUntil([&] { return LevelOf("S01_ROOM") == 2; }, 61);
  player.WaitUntilHome();
  TapZone("S01_PARKING");
  player.WaitFor("NotBuiltMenu/build");
  player.Tap("NotBuiltMenu/build");
  EXPECT_EQ(Money(), 600) << "it costs 800";
  // The build button can be tapped with too little money, so both the balance and the build have
  // to show that nothing came of it.
  EXPECT_FALSE(Zone("S01_PARKING").Build->IsBuilding());
}

/// The camera doesn't move for what is in sight, so something has to be seen of the way.
TEST_F(ZoneScreens, MarkWhereTheyLeadInAWideWindow) {
  engine.view.SetShape({1707, 960});
  engine.RunFor(0.5);
  auto countMarked = [this] { return engine.scenes.FindAll<ui::PlaceCorners>().size(); };
  using Targets = ui::NavigationConstants;
  // Both kinds of target point at the same counter. The mark has to be there after 1 second and
  // gone 5 seconds later, which also lets the second round start from zero.
  for (const char* target : {Targets::TARGET_TYPE_TIP_JAR, Targets::TARGET_TYPE_ZONE_FOCUS}) {
    services->Get<ui::NavigationService>().Navigate("", "S01_COUNTER", "QUEST", target);
    engine.RunFor(1);
    EXPECT_EQ(countMarked(), 1u) << target;
    engine.RunFor(5);
    EXPECT_EQ(countMarked(), 0u) << target;
  }
}

TEST_F(ZoneScreens, MarkTheEmptySpotTheyAreAbout) {
  auto countMarked = [this] { return engine.scenes.FindAll<ui::PlaceCorners>().size(); };
  TapZone("S01_TABLE_01");
  player.WaitFor("NotBuiltMenu/close");
  EXPECT_EQ(countMarked(), 1u);
  player.Tap("NotBuiltMenu/close");
  player.WaitUntilHome();
  EXPECT_EQ(countMarked(), 0u);
}

/// What a patch opens above itself is the screen that was about the kitchen before.
TEST_F(ZoneScreens, MarkOnlyThePlaceTheyAreAboutInAWideWindow) {
  engine.view.SetShape({1707, 960});
  Zone("S01_PATCH_01").LevelUp();
  engine.RunFor(1);
  // Uses the screen once for the kitchen and closes it. A mark that stayed with the kitchen would
  // make two at the end, where just the patch should have one.
  services->Get<ui::IZoneMenus>().Open("ZoneMenu", "S01_KITCHEN");
  player.Tap("ZoneMenu/close");
  player.WaitUntilHome();
  TapZone("S01_PATCH_01");
  player.Tap("CropsMenu/zone");
  engine.RunFor(1);
  EXPECT_EQ(engine.scenes.FindAll<ui::PlaceCorners>().size(), 1u);
}

TEST_F(ZoneScreens, LeaveMessagesToThePlayerInAWideWindow) {
  engine.view.SetShape({1707, 960});
  engine.RunFor(0.5);
  bool isAnswered = false;
  services->Get<ui::OneButtonGenericPopupController>().ShowMenu("News", "", "OK",
                                                                [&] { isAnswered = true; });
  engine.RunFor(1);
  // The zone menu opens while the message is still unanswered. Closing the menu must leave the
  // message in place, or the tap on its accept button finds nothing.
  services->Get<ui::IZoneMenus>().Open("ZoneMenu", "S01_KITCHEN");
  player.Tap("ZoneMenu/close");
  player.Tap("OneButtonGenericPopup/accept");
  player.WaitUntilHome();
  EXPECT_TRUE(isAnswered);
}

TEST_F(ZoneScreens, LeaveTheMarksOfAnEmptySpotAsTheyAre) {
  auto isSeen = [this](const char* zone, const char* mark) {
    // The result of Find is used at once, so the mark has to exist below the view even while it is
    // hidden.
    return Zone(zone).AmbervineView()->Object().Find(mark)->IsActiveInTree();
  };
  for (const char* id : {"S01_TABLE_01", "S01_PARKING"}) {
    SCOPED_TRACE(id);
    TapZone(id);
    player.WaitFor("NotBuiltMenu/close");
    // A changed balance is a reason to work out the marks anew, and that must not switch on the
    // mark for upgrades at a spot where nothing stands.
    services->Get<economy::ICurrencyService>().MoneyController().AddAmount(10);  // a guest pays
    EXPECT_FALSE(isSeen(id, "Upgradeable"));
    player.Tap("NotBuiltMenu/close");
    player.WaitUntilHome();
    EXPECT_FALSE(isSeen(id, "Upgradeable"));
  }
  // The mark that does belong to an empty spot has to outlast the opening and closing of the menu.
  EXPECT_TRUE(isSeen("S01_PARKING", "Buildeable"));
}

TEST_F(ZoneScreens, SellImprovementsUntilTheLevelIsFull) {
  TapZone("S01_KITCHEN_CONVERTER__NIGIRI");
  player.Tap("S01_KITCHEN_CONVERTER__NIGIRI_SELL_PRICE_ZoneImprovementWidget");
  for (int i = 1; i <= 3; ++i) {
    player.Tap("ZoneMenu/buy");
    // Each improvement costs 50, so the balance goes 1150, 1100, 1050.
    EXPECT_EQ(Money(), 1200 - 50 * i);
  }
  EXPECT_FALSE(player.CanTap("ZoneMenu/buy"));
  player.WaitFor("ZoneMenu/upgrade");
  engine.RunFor(1);
  player.Tap("ZoneMenu/upgrade");
  // The next level costs 250, which leaves 800.
  EXPECT_EQ(Money(), 1050 - 250);
  // Raises the level on the controller directly, without waiting for the building that has just
  // begun.
  Zone("S01_KITCHEN_CONVERTER__NIGIRI").LevelUp();
  auto next = services->Get<ui::ZonesUIModelService>().GetZoneExpansionModel(
      "S01_KITCHEN_CONVERTER__NIGIRI");
  EXPECT_EQ(next->improvementsCompleted, 0) << "each level counts anew, as its bar does";
  EXPECT_EQ(next->improvementsProgress, 0);
}

TEST_F(ZoneScreens, GrowWithTheImprovementThatIsChosen) {
  const char* button = "S01_KITCHEN_CONVERTER__NIGIRI_SELL_PRICE_ZoneImprovementWidget";
  TapZone("S01_KITCHEN_CONVERTER__NIGIRI");
  player.WaitFor(button);
  engine.RunFor(1);
  auto& menu = services->Get<ui::ZoneMenu>();
  float low = menu.sheet.size.y;
  player.Tap(button);
  // Short enough to catch the sheet on its way between the two heights.
  engine.RunFor(0.1);
  float between = menu.sheet.size.y;
  engine.RunFor(0.6);
  float high = menu.sheet.size.y;
  // More than 1 above the start and more than 10 below the end: the sheet grows over time and
  // doesn't jump.
  EXPECT_GT(between, low + 1);
  EXPECT_GT(high, between + 10);
  // A second tap on the same button takes the choice back. The sheet keeps its full height for the
  // next 0.7 seconds and shrinks afterwards, so buttons don't slip away under the finger.
  player.Tap(button);
  engine.RunFor(0.7);
  EXPECT_FLOAT_EQ(menu.sheet.size.y, high) << "the next tap still finds what was there";
  engine.RunFor(2);
  EXPECT_NEAR(menu.sheet.size.y, low, 0.1);
  EXPECT_FALSE(menu.detail.IsShown());
}

TEST_F(ZoneScreens, SpendNoGemsForASecondTap) {
  TapZone("S01_TABLE_01");
  player.WaitFor("NotBuiltMenu/build");
  // The place is kept and not the button, so the later taps hit whatever has appeared there since
  // the first one began the building.
  Vector2 button = player.PlaceOf("NotBuiltMenu/build");
  for (int i = 0; i < 3; ++i) {
    engine.input.Tap(button);
    engine.RunFor(0.12);
  }
  EXPECT_TRUE(Zone("S01_TABLE_01").Build->IsBuilding());
  // Finishing costs gems, so the full 50 show that the quick taps didn't pay for it. The
  // deliberate tap below still can.
  EXPECT_EQ(Gems(), 50);
  player.Tap("NotBuiltMenu/finish");
  player.WaitUntil([&] { return !Zone("S01_TABLE_01").Build->IsBuilding(); }, 2);
}

TEST_F(ZoneScreens, CloseWhenTheirZoneIsBuiltWhileTheyOpen) {
  zones::AmbervineZoneController& table = Zone("S01_TABLE_01");
  ASSERT_TRUE(services->Get<ui::ZonesUIModelService>().LevelUpZone("S01_TABLE_01"));
  // The click begins to open a menu for a table under construction, and one frame later the
  // building is over. The screen has to give way by itself, for nobody taps a close button here.
  services->Get<zones::IZonesEventsListenerProxy>().OnZoneClicked(table);
  engine.Frame();
  table.Build->FinishBuildingProcess(false);
  player.WaitUntilHome();
}

TEST_F(ZoneScreens, TellThatEverybodyBuilds) {
  auto& zones = services->Get<ui::ZonesUIModelService>();
  // There are two builders, and these two buildings keep both of them busy.
  ASSERT_TRUE(zones.LevelUpZone("S01_ENERGY_GENERATOR"));
  ASSERT_TRUE(zones.LevelUpZone("S01_TABLE_01"));  // takes 5 s
  // Taken after both builds are paid, as the refused third one must leave this amount alone.
  double money = Money();
  TapZone("S01_TABLE_03");
  player.Tap("NotBuiltMenu/build");
  player.WaitFor("NoBuilders/finish");
  EXPECT_EQ(Money(), money);
  // The way to the shop and back must end at the same popup, with its finish button still working.
  player.Tap("NoBuilders/shop");
  player.WaitFor("ShopMenu/close");
  player.Tap("ShopMenu/close");
  // Finishes the table that would have been ready first, which frees its builder. The popup then
  // goes away and the menu below it can build.
  player.Tap("NoBuilders/finish");
  player.WaitUntil([&] { return !Zone("S01_TABLE_01").Build->IsBuilding(); }, 2);
  player.WaitUntil([&] { return !player.CanTap("NoBuilders/close"); });
  player.Tap("NotBuiltMenu/build");
  EXPECT_TRUE(Zone("S01_TABLE_03").Build->IsBuilding());
}

TEST_F(ZoneScreens, OpenAtTheHighestLevelToo) {
  for (const char* id : {"S01_KITCHEN", "S01_GARDEN", "S01_ROOM"}) {
    SCOPED_TRACE(id);
    zones::AmbervineZoneController& zone = Zone(id);
    // Written straight into the model, so no level has to be bought or built on the way up.
    zone.Model().level = zone.Model().staticModel.maxLevel;
    services->Get<zones::IZonesEventsListenerProxy>().OnZoneClicked(zone);
    player.WaitFor("BuildMenu/close");
    const ui::BuildCard& card = services->Get<ui::BuildMenu>().card;
    // Without a next level there is nothing to preview and nothing to build, yet the menu has to
    // open and close as usual.
    EXPECT_FALSE(card.next.IsShown());
    EXPECT_FALSE(card.build.IsShown());
    player.Tap("BuildMenu/close");
    player.WaitUntilHome();
  }
}

TEST_F(ZoneScreens, TakeThePlaceOfAnotherZones) {
  auto& clicks = services->Get<zones::IZonesEventsListenerProxy>();
  clicks.OnZoneClicked(Zone("S01_ROOM"));
  player.WaitFor("BuildMenu/close");
  // The click goes straight to the listener, since the menu of the first zone is still open. One
  // close is then enough to be home, so the room's menu was replaced and didn't stay below.
  clicks.OnZoneClicked(Zone("S01_KITCHEN_CONVERTER__NIGIRI"));
  player.WaitFor("ZoneMenu/close");
  player.Tap("ZoneMenu/close");
  player.WaitUntilHome();
}

/// All that the second dish of the nigiri counter needs here is what a test says.
class NewDish : public ZoneScreens {
 protected:
  static constexpr const char* kCounter = "S01_KITCHEN_CONVERTER__NIGIRI";

  // Replaces whatever NIGIRI_KAPPA requires with the one need given here. Call it before the step
  // that should unlock the dish.
  void Need(const char* type, const char* requiredId, int level) {
    using Needs = std::vector<economy::RequirementStaticModel>;
    auto& needs =
        const_cast<Needs&>(services->Get<economy::RequirementsRepository>().Requirements());
    std::erase_if(needs, [](const auto& need) { return need.OwnerId == "NIGIRI_KAPPA"; });
    needs.push_back({"NIGIRI_KAPPA", "Products", 1, type, requiredId, level});
    // Lets the requirements system start again from the changed list; it may have read the old one
    // when the game began.
    services->Get<economy::RequirementsSystem>().Initialize();
  }
  // Needs a counter with at least two dishes whose menu has been filled, since the index isn't
  // checked.
  const ui::DishButton& Dish() { return services->Get<ui::ZoneMenu>().dishes[1]; }
};

TEST_F(NewDish, IsCelebratedAndThenShinesAmongTheOthers) {
  Need("Zone", kCounter, 2);
  TapZone(kCounter);
  player.Tap(std::string(kCounter) + "_SELL_PRICE_ZoneImprovementWidget");
  for (int i = 0; i < 3; ++i) player.Tap("ZoneMenu/buy");
  // The improvements are bought, but the zone is still at level 1 and the dish needs 2.
  EXPECT_EQ(Dish().state, ui::State::Locked);
  player.WaitFor("ZoneMenu/upgrade");
  engine.RunFor(1);
  player.Tap("ZoneMenu/upgrade");
  player.Tap("ZoneMenu/finish");
  player.WaitFor("NewProduct/accept");
  const auto& popup = services->Get<ui::NewProduct>();
  // The popup shows the level before, 1, and the level now, 2, which read together as 12.
  EXPECT_EQ(popup.before.text + popup.now.text, "12");
  EXPECT_EQ(popup.name.text, "Cucumber nigiri");
  // The shine waits for the popup to be accepted, as it would be over before the player could see
  // it. It then comes within 2 seconds and goes again within 2 more.
  EXPECT_FALSE(Dish().shine.IsShown());
  player.Tap("NewProduct/accept");
  player.WaitUntil([this] { return Dish().shine.IsShown(); }, 2);
  EXPECT_EQ(Dish().ProductId(), "NIGIRI_KAPPA");
  EXPECT_EQ(Dish().state, ui::State::None);
  player.WaitUntil([this] { return !Dish().shine.IsShown(); }, 2);
  player.Tap("ZoneMenu/close");
  player.WaitUntilHome();
}

TEST_F(NewDish, OfAHarvestWaitsForThePlayerUnderASign) {
  Need("Statistic", "COLLECT_RAW_MATERIALS_CUCUMBER", 1);
  // Run once while the dish is still out of reach, so the sign below can come from nothing but the
  // change.
  services->Get<people::IOrdersSystem>().UpdateProductsAvailable();
  auto hasSign = [this] {
    // Every question first runs the game for 0.1 seconds, which gives the sign time to appear or
    // vanish.
    engine.RunFor(0.1);
    return std::ranges::any_of(engine.scenes.FindAll<Sign>(), [](const auto& sign) {
      return sign->text == "New dish!" && sign->Object().IsActiveInTree();
    });
  };
  EXPECT_FALSE(hasSign());
  // Adds 5 where the need asks for 1, so the dish is unlocked without a new level of the counter.
  services->Get<economy::IUpdateQuestsService>().AddQuestStatisticValue(
      "COLLECT_RAW_MATERIALS_CUCUMBER", 5);
  services->Get<people::IOrdersSystem>().UpdateProductsAvailable();  // as the next guest does
  EXPECT_TRUE(hasSign());
  TapZone(kCounter);
  player.WaitFor("NewProduct/accept");
  EXPECT_FALSE(services->Get<ui::NewProduct>().levels.IsShown()) << "no level has brought it";
  player.Tap("NewProduct/accept");
  player.WaitFor("ZoneMenu/close");
  // The popup has told the player about the dish, so the sign has done its work and must be gone.
  EXPECT_FALSE(hasSign());
}

}  // namespace
}  // namespace ambervine::app
