/*
 * Plays the program from outside: each town test starts it on a temporary folder, taps widgets or
 * calls services, lets engine time pass and reads the outcome from labels, models or the log.
 * Mayor bundles engine, game and player for this. Nothing moves on by itself, so a step that waits
 * for a reply or an animation needs a RunFor or WaitUntil after it. Tests of what is kept end one
 * Mayor with its block before they start the next on the same folder. The last test does without
 * the town and drives a snapshot camera on a bare engine.
 */
#include "sample/start/template_game.h"

#include <algorithm>

#include <gmock/gmock.h>

#include "core/analytics/analytics_journal.h"
#include "core/audio/music_service.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/objects/templates.h"
#include "engine/view/camera.h"
#include "engine/view/camera_picture.h"
#include "generic/buildings/building_system.h"
#include "generic/clans/clan_system.h"
#include "generic/model/progress.h"
#include "kernel/boot/kernel_settings.h"
#include "kernel/boot/restart_manager.h"
#include "kernel/data/data_warehouse.h"
#include "kernel/data/game_dynamic_model.h"
#include "kernel/user/user_controller.h"
#include "kernel/user/user_model.h"
#include "liveops/purchases/native_in_apps.h"
#include "people/person/people_default_view.h"
#include "sample/chests/example_gacha_menu.h"
#include "sample/chests/gacha_prize_views.h"
#include "sample/items/inventory_menu.h"
#include "sample/level/main_menu.h"
#include "sample/level/snapshot_camera.h"
#include "sample/screens/example_navigation_menu.h"
#include "sample/screens/example_sales_menu.h"
#include "sample/screens/example_ui_system.h"
#include "sample/screens/level_menu.h"
#include "sample/screens/settings_menu.h"
#include "sample/town/city_building_menu.h"
#include "sample/town/town_lesson.h"
#include "ui/player.h"

namespace ambervine::sample {
namespace {

/// Runs the program with the town, and presses its buttons.
struct Mayor {
  // Returns once the navigation menu is up and, unless the test wants it, the lesson is out of the
  // way. A running lesson swallows presses such as "collect", so a test that passes takesLesson
  // must reckon with that.
  explicit Mayor(const Path& folder, bool takesLesson = false) : engine({.dataFolder = folder}) {
    game.Start();
    player.WaitUntil([this] { return IsShown<ExampleNavigationMenu>(); }, 30);
    engine.RunFor(0.1);
    auto& lesson = Get<TownLesson>();
    if (takesLesson || !lesson.isRunning()) return;
    lesson.SkipTutorial();
    engine.RunFor(0.1);
  }
  // Looks at active objects only and judges by the first one found, so a menu that isn't loaded
  // counts as not shown rather than as a failure.
  template <class T>
  bool IsShown() {
    auto found = engine.scenes.FindAll<T>();
    return !found.empty() && found[0]->IsVisible();
  }
  // Finds hidden objects too, because tests read menus before they open. One must exist, or at(0)
  // fails. The reference is to the scene's own object, so fetch it again after a restart or a
  // change of scene.
  template <class T>
  T& Get() {
    return *engine.scenes.FindAll<T>(Inactive::Include).at(0);
  }
  CityBuildingMenu& Town() { return Get<CityBuildingMenu>(); }
  /// What the town says of it.
  std::string Press(std::string_view button) {
    // The run after the tap gives the request time to be answered; read at once, the label could
    // still hold the result of the press before.
    player.Tap("CityBuildingMenu/" + std::string(button));
    engine.RunFor(0.2);
    return Town().resultLabel.text;
  }
  // Picks the type in the menu's list and then presses "create", as a player would. The type has
  // to be one that the menu offers, as the search has no other end.
  std::string Raise(const std::string& type) {
    auto& types = Town().templateIds;
    int index = 0;
    while (types[index].TemplateId() != type) ++index;
    types[index].InvokeClick();
    return Press("create");
  }
  // Goes from the type to the building's id in the building system, and from that id to its cell
  // in the menu. Without a building of that type nothing is clicked; with several, each is clicked
  // in turn and the last one stays selected.
  void Select(const std::string& type) {
    for (const auto& building : engine.Services().Get<generic::BuildingSystem>().buildings()) {
      if (building->Template().id != type) continue;
      auto& cells = Town().buildings;
      int index = 0;
      while (cells[index].BuildingId() != building->GetId()) ++index;
      cells[index].InvokeClick();
      engine.RunFor(0.1);
    }
  }
  // An empty slot gives "", which lets tests compare empty and filled slots in the same way.
  std::string ItemAt(InventoryMenu::Slots& slots, int position) {
    auto item = slots[position].itemWidget.item;
    return item ? item->GetId() : "";
  }
  /// Drags what lies in a slot of the inventory to the middle of the widget.
  void Drag(int position, const ui::Widget& target) {
    // Works out the rectangle for the full view size, so that the point is in the same coordinates
    // as the input.
    auto middle = [](const Element& element) {
      return element.GetRect({View::kWidth, View::kHeight}).Center();
    };
    Vector2 from = middle(Get<InventoryMenu>().inventoryWidget[position]);
    // Press, move and release each get a frame of their own. Without the frames between them the
    // widgets could see only the last state of the pointer, and no drag would begin.
    engine.input.Press(from);
    engine.Frame();
    engine.input.MoveTo(middle(target));
    engine.Frame();
    engine.input.Release();
    engine.RunFor(0.2);
  }
  int Gold() { return engine.Services().Get<kernel::UserController>().GetResourceAmount("gold"); }

  // The order matters: game and player are built on the engine, so it must be declared first, and
  // it is then destroyed last.
  Engine engine;
  TemplateGame game{engine};
  ui::Player player{engine};
};

// Covers both ways to come back: a new program on the same folder, and a restart within the
// running one.
TEST(TemplateGame, TheTownIsStillThereAfterAStart) {
  TemporaryFolder folder;
  int gold = 0;
  {
    Mayor mayor(folder.GetPath());
    EXPECT_EQ(mayor.Press("collect"), "ERROR: NO BUILDING SELECTED");
    EXPECT_EQ(mayor.Raise("MARKET"), "ERROR: 204");  // first the town hall
    EXPECT_EQ(mayor.Raise("MAIN_BUILDING"), "SUCCESS");
    EXPECT_EQ(mayor.Raise("MARKET"), "SUCCESS");
    mayor.Select("MARKET");
    std::string left = mayor.Town().timeLeftLabel.text;
    // Building takes five seconds, and some tenths have gone by in Raise and Select, so the label
    // may have counted down a little. The pattern leaves room for that.
    EXPECT_THAT(left, testing::MatchesRegex("BUILD TIME LEFT: [345]s, BOOST TIME LEFT: 0s"));
    // About ten of the fifteen seconds are left for production. 7200 an hour is 2 a second, which
    // makes some 20 gold; the check below asks for more than 10 and so doesn't hang on the exact
    // moment.
    mayor.engine.RunFor(15);  // 7200 an hour, after five seconds of building
    // Compares only what follows the first comma. A label without one would make substr throw.
    EXPECT_EQ(mayor.Town().statsLabel.text.substr(mayor.Town().statsLabel.text.find(", ")),
              ", template: MARKET, level: 0");
    int before = mayor.Gold();
    EXPECT_THAT(mayor.Press("collect"), testing::HasSubstr("resource id: gold"));
    gold = mayor.Gold();
    EXPECT_GT(gold, before + 10);
    EXPECT_EQ(mayor.Town().buildings.Count(), 2);
  }
  // The first program is gone by now, so buildings and gold can only come from what was kept. The
  // gold must be equal: production counts only when it is collected.
  Mayor mayor(folder.GetPath());
  EXPECT_EQ(mayor.Town().buildings.Count(), 2);
  EXPECT_EQ(mayor.Gold(), gold);

  mayor.engine.Services().Get<kernel::RestartManager>().Restart();
  mayor.engine.RunFor(3);
  EXPECT_EQ(mayor.Town().buildings.Count(), 2);
  mayor.Select("MARKET");
  EXPECT_THAT(mayor.Press("collect"), testing::HasSubstr("SUCCESS, resources collected"));
}

// Three starts on one folder: the first takes one step of the lesson, the second finds the next
// step waiting, and the third finds the lesson over.
TEST(TemplateGame, ItsLessonGoesOnWhereThePlayerHadComeTo) {
  TemporaryFolder folder;
  {
    Mayor mayor(folder.GetPath(), true);
    EXPECT_TRUE(mayor.Town().lesson.IsShown());
    // The lesson waits for "create", so this press does nothing and the result label stays empty.
    EXPECT_EQ(mayor.Press("collect"), "") << "it is another one's turn";
    EXPECT_EQ(mayor.Press("create"), "SUCCESS");
    EXPECT_THAT(mayor.Town().lessonText.text, testing::HasSubstr("Levels"));
  }
  {
    Mayor mayor(folder.GetPath(), true);
    EXPECT_THAT(mayor.Town().lessonText.text, testing::HasSubstr("Levels"));
    auto& progress = mayor.engine.Services().Get<kernel::IWarehouse<generic::Progress>>();
    EXPECT_TRUE(progress.Find("tutorial_TOWN"));
    mayor.engine.Services().Get<kernel::RestartManager>().Restart();
    mayor.engine.RunFor(3);
    // Still empty after the restart, which shows that the lesson has been taken up again and holds
    // back the other buttons.
    EXPECT_EQ(mayor.Press("collect"), "");
    mayor.player.Tap("MainMenu/levels");
    // Opening the levels is the step that ends the lesson; the third start relies on it.
    mayor.player.WaitUntil([&] { return mayor.IsShown<LevelMenu>(); });
    EXPECT_FALSE(mayor.Town().lesson.IsShown());
  }
  Mayor mayor(folder.GetPath(), true);
  EXPECT_FALSE(mayor.Get<TownLesson>().isRunning());
  EXPECT_EQ(mayor.Press("collect"), "ERROR: NO BUILDING SELECTED");
}

TEST(TemplateGame, ALessonThatIsSkippedDoesNotComeBack) {
  TemporaryFolder folder;
  {
    Mayor mayor(folder.GetPath(), true);
    mayor.player.Tap("CityBuildingMenu/skip");
    EXPECT_EQ(mayor.Press("collect"), "ERROR: NO BUILDING SELECTED");
  }
  // Asks for the lesson here as well. Otherwise Mayor would skip it itself, and the check would
  // pass even if the first skip had been forgotten.
  Mayor mayor(folder.GetPath(), true);
  EXPECT_FALSE(mayor.Town().lesson.IsShown());
}

TEST(TemplateGame, BuildingsAreAnAchievementOfWhoIsSignedIn) {
  TemporaryFolder folder;
  Mayor mayor(folder.GetPath());
  mayor.player.Tap("MainMenu/settings");
  auto& menu = mayor.Get<SettingsMenu>();
  // The achievement stays hidden until the account button has been tapped, so this has to be
  // checked before the sign-in.
  EXPECT_FALSE(menu.achievement.IsShown());
  mayor.player.Tap("SettingsMenu/account");
  mayor.player.Tap("SettingsMenu/done");
  mayor.Raise("MAIN_BUILDING");
  mayor.engine.RunFor(2);
  mayor.player.Tap("MainMenu/settings");
  // One of five buildings is a fifth, hence 20%. The text is read after the settings are opened
  // again.
  EXPECT_EQ(menu.achievement.text, "Five new buildings: 20%");
}

TEST(TemplateGame, KeysDoWhatAFingerDoes) {
  TemporaryFolder folder;
  Mayor mayor(folder.GetPath());
  mayor.player.Tap("MainMenu/settings");
  auto press = [&](char key) {
    mayor.engine.input.PressKey(key);
    mayor.engine.RunFor(0.7);
  };
  auto& menu = mayor.Get<SettingsMenu>();
  // Tab moves the light from one button to the next until it is on "done". The limit of nine keeps
  // the test from running forever if it never gets there; the menu then stays open and the last
  // check fails.
  for (int i = 0; i < 9 && !menu.done.isLit; ++i) press('\t');
  press('\r');
  EXPECT_FALSE(menu.IsVisible());
}

TEST(TemplateGame, HasAllGeneralModules) {
  TemporaryFolder folder;
  Mayor mayor(folder.GetPath());
  Container& services = mayor.engine.Services();
  // The engine and the main scene have containers of their own, so each is asked for bindings that
  // nobody has filled.
  EXPECT_THAT(services.MissingBindings(), testing::IsEmpty());
  EXPECT_THAT(mayor.engine.scenes.Main().Services().MissingBindings(), testing::IsEmpty());
  // Begins as an error, so that a callback that is never called fails the test too.
  auto result = generic::EClanOperationError::ServerUnknownError;
  services.Get<generic::ClanSystem>().Create("Bakers", "We bake", {},
                                             [&](auto, auto error) { result = error; });
  mayor.engine.RunFor(0.5);
  EXPECT_EQ(result, generic::EClanOperationError::None);
}

TEST(TemplateGame, WhatWasDoneLastIsKept) {
  TemporaryFolder folder;
  {
    Mayor mayor(folder.GetPath());
    mayor.engine.http.SetWaitsForReplies(false);  // as in a window
    // The three requests go out one after the other and the program ends at once, with no RunFor
    // to wait for replies. The second start must find three buildings all the same.
    auto& buildings = mayor.engine.Services().Get<generic::BuildingSystem>();
    buildings.Create("MAIN_BUILDING", "MAIN_BUILDING", true);
    buildings.Create("SHOP", "MARKET", true);
    buildings.Create("SAW", "SAWMILL", true);
  }
  Mayor mayor(folder.GetPath());
  EXPECT_EQ(mayor.Town().buildings.Count(), 3);
}

TEST(TemplateGame, FirstConstructionThatIsCancelledLeavesNothing) {
  TemporaryFolder folder;
  Mayor mayor(folder.GetPath());
  mayor.Raise("MAIN_BUILDING");
  mayor.Raise("MARKET");
  mayor.Select("MARKET");
  EXPECT_EQ(mayor.Press("cancel"), "SUCCESS");
  // The one left is the town hall. A market that was never finished has no earlier level to fall
  // back to, so cancelling removes it, and the selection goes with it.
  EXPECT_EQ(mayor.Town().buildings.Count(), 1);
  EXPECT_EQ(mayor.Town().statsLabel.text, "NO BUILDING SELECTED");
}

TEST(TemplateGame, WhatCantBeBuiltIsRefusedWithItsCode) {
  TemporaryFolder folder;
  Mayor mayor(folder.GetPath());
  mayor.Raise("MAIN_BUILDING");
  // Selected before the others are raised, because "build" further down acts on the selected
  // building, and that must still be the town hall.
  mayor.Select("MAIN_BUILDING");
  EXPECT_EQ(mayor.Raise("MARKET"), "SUCCESS");
  EXPECT_EQ(mayor.Raise("SAWMILL"), "SUCCESS");
  EXPECT_EQ(mayor.Raise("HOUSE"), "ERROR: 217") << "both builders are busy";
  EXPECT_EQ(mayor.Press("build"), "SUCCESS") << "the town hall needs none";
  // Lets the work on the town hall come to its end. Otherwise the next "build" could be refused
  // because that work is still going on, and not for want of gold.
  mayor.engine.RunFor(25);
  EXPECT_EQ(mayor.Press("build"), "ERROR: 201") << "there is too little gold";
}

TEST(TemplateGame, ASwordThatIsDraggedIntoTheEquipmentStaysThere) {
  TemporaryFolder folder;
  {
    Mayor mayor(folder.GetPath());
    auto& menu = mayor.Get<InventoryMenu>();
    // The steps below count on the goods a new player starts with, slot by slot, so the test stops
    // here if these differ.
    ASSERT_EQ(mayor.ItemAt(menu.inventoryWidget, 0), "SWORD_1");
    mayor.Drag(0, menu.equipmentWidget[1]);
    EXPECT_EQ(mayor.ItemAt(menu.inventoryWidget, 0), "SWORD_1") << "that is for armour";
    // A label isn't a slot, so the drop has no target and the sword must return to where it was,
    // with its offset back at zero.
    mayor.Drag(0, mayor.Town().statsLabel);
    EXPECT_EQ(mayor.ItemAt(menu.inventoryWidget, 0), "SWORD_1");
    EXPECT_EQ(menu.inventoryWidget[0].itemWidget.offset, Vector2(0, 0)) << "it is back";
    mayor.Drag(0, menu.equipmentWidget[2]);
    EXPECT_EQ(mayor.ItemAt(menu.inventoryWidget, 0), "");
    EXPECT_EQ(mayor.ItemAt(menu.equipmentWidget, 2), "SWORD_1");
    mayor.Drag(1, menu.remove);
    EXPECT_EQ(mayor.ItemAt(menu.inventoryWidget, 1), "");
    mayor.Drag(3, menu.inventoryWidget[2]);
    EXPECT_EQ(mayor.ItemAt(menu.inventoryWidget, 3), "PLANK_1") << "something else lies there";
    // Unlike the plank above, an item dropped on a filled equipment slot changes places with what
    // is there: SWORD_1 comes back to slot 4, and SWORD_2 is worn, as the second start confirms.
    mayor.Drag(4, menu.equipmentWidget[2]);
    EXPECT_EQ(mayor.ItemAt(menu.inventoryWidget, 4), "SWORD_1") << "one sword for the other";

    mayor.player.Tap("equipmentWidget/line/itemWidget");
    EXPECT_TRUE(menu.itemInfoWidget.IsShown());
    mayor.player.Tap("inventoryWidget/line");
    EXPECT_FALSE(menu.itemInfoWidget.IsShown());
  }
  Mayor mayor(folder.GetPath());
  auto& menu = mayor.Get<InventoryMenu>();
  EXPECT_EQ(mayor.ItemAt(menu.equipmentWidget, 2), "SWORD_2");
  EXPECT_EQ(mayor.ItemAt(menu.inventoryWidget, 1), "");
}

TEST(TemplateGame, ARefusedOperationEndsWithWhatTheServerHas) {
  TemporaryFolder folder;
  Mayor mayor(folder.GetPath());
  auto& menu = mayor.Get<InventoryMenu>();
  ASSERT_EQ(mayor.ItemAt(menu.inventoryWidget, 1), "ARROW_1");
  // Changes only the client's copy. The drag below then asks to remove 50 where the server has 30,
  // which it must refuse.
  menu.inventoryWidget[1].itemWidget.item->Data().quantity = 50;  // 20 more than there are
  mayor.Drag(1, menu.remove);
  EXPECT_TRUE(mayor.engine.RunUntil(
      [&] {
        // Looks the item up again on each pass, since the slot may be empty or hold another object
        // while the server's state is being taken over.
        auto arrows = menu.inventoryWidget[1].itemWidget.item;
        return arrows && arrows->Quantity() == 30;
      },
      10));
}

TEST(TemplateGame, PeopleAreShownInTheirClothes) {
  TemporaryFolder folder;
  Mayor mayor(folder.GetPath());
  auto& menu = mayor.Get<ExampleGachaMenu>();
  // Has to exist before the prizes are handed over, as it is the errors logged by that call that
  // are checked.
  LogCapture log;
  menu.AssociatePrizes({{"CHARACTERS", "SQUIRE", 1, false, {}, {}, 0, 0},
                        {"CHARACTERS", "DRAGON", 1, false, {}, {}, 0, 0},
                        {"RESOURCES", "silver", 7, true, {}, {}, 0, 0}});
  // Two parts, although DRAGON has no view of its own: a missing character is logged but still
  // takes its place.
  ASSERT_EQ(menu.characterPlaceHolder.Parts().size(), 2u);
  EXPECT_TRUE(log.Has(LogLevel::Error, "Unable to find DRAGON in resources"));
  EXPECT_TRUE(log.Has(LogLevel::Error, "Unable to load silverIcon from resources"));
  auto* silver = dynamic_cast<IconGachaView*>(menu.iconsGrid.Parts().at(0));
  EXPECT_EQ(silver->valueText.text, "7") << "the amount is shown all the same";
}

TEST(TemplateGame, ChestsShowWhatTheyBring) {
  TemporaryFolder folder;
  Mayor mayor(folder.GetPath());
  for (int chest = 0; chest < 3; ++chest) {  // a free one, and two for gems
    mayor.player.Tap("NavigationMenu/gachaButton");
    mayor.player.WaitUntil([&] { return mayor.IsShown<ExampleGachaMenu>(); });
    auto& menu = mayor.Get<ExampleGachaMenu>();
    // What a chest brings may be characters, icons or both, so the two holders are counted
    // together.
    EXPECT_GT(menu.iconsGrid.Parts().size() + menu.characterPlaceHolder.Parts().size(), 0u);
    mayor.engine.RunFor(0.1);
    mayor.player.Tap("GachaMenu/close");
    mayor.engine.RunFor(0.5);
    EXPECT_FALSE(menu.IsVisible());
    // Closing must empty both holders, or the next round would count the prizes of this one.
    EXPECT_EQ(menu.iconsGrid.Parts().size() + menu.characterPlaceHolder.Parts().size(), 0u);
    mayor.engine.RunFor(2);  // the next one costs gems, and nobody is to spend them by mistake
  }
  // The same two seconds have passed as after the earlier chests, so it is no longer the pause
  // that keeps the button shut.
  EXPECT_FALSE(mayor.Get<ExampleNavigationMenu>().gachaButton.IsInteractable());
}

TEST(TemplateGame, WhoHasNoGemsWaitsForAChest) {
  TemporaryFolder folder;
  Mayor mayor(folder.GetPath());
  auto& menu = mayor.Get<ExampleNavigationMenu>();
  // No price means that the chest is free, and then there is nothing to wait for either.
  EXPECT_FALSE(menu.gachaButton.price.IsShown());
  EXPECT_FALSE(menu.waitButton.IsShown());
  mayor.player.Tap("NavigationMenu/gachaButton");
  mayor.player.WaitUntil([&] { return mayor.IsShown<ExampleGachaMenu>(); });
  mayor.player.Tap("GachaMenu/close");
  mayor.engine.RunFor(0.5);
  EXPECT_TRUE(menu.gachaButton.price.IsShown());
  EXPECT_TRUE(menu.gachaButton.IsInteractable());
  EXPECT_EQ(menu.waitButton.label.text, "30s");

  auto spendAll = [&] {
    // Empties the purse on the client only. The server still has its own number, and its next
    // answer brings the gems back, which is why this is called twice.
    mayor.engine.Services().Get<kernel::UserModel>().resources["gems"].Set(0);
    mayor.engine.RunFor(0.1);
  };
  spendAll();
  EXPECT_FALSE(menu.gachaButton.IsInteractable());
  mayor.player.Tap("NavigationMenu/waitButton");
  mayor.engine.RunFor(1);  // the server knows of more
  spendAll();
  EXPECT_FALSE(menu.gachaButton.IsInteractable());
  EXPECT_FALSE(menu.waitButton.IsInteractable()) << "it has begun";
  // With the second before it this is more than the 30 seconds of the wait, so the chest is free
  // again and opens without a gem.
  mayor.engine.RunFor(30);
  EXPECT_FALSE(menu.gachaButton.price.IsShown());
  mayor.player.Tap("NavigationMenu/gachaButton");
  mayor.player.WaitUntil([&] { return mayor.IsShown<ExampleGachaMenu>(); });
}

TEST(TemplateGame, AnAnswerMayComeWhenTheTownHasGone) {
  TemporaryFolder folder;
  Mayor mayor(folder.GetPath());
  // The click sends the request, and the scene is replaced before the engine has run, so the
  // answer finds the menu gone. The model belongs to the engine's services and outlives the scene,
  // so it can still show that the free chest was used up.
  mayor.Get<ExampleNavigationMenu>().gachaButton.InvokeClick();
  mayor.engine.scenes.Register("Elsewhere", {});
  mayor.engine.scenes.Load("Elsewhere", LoadMode::Replace);
  mayor.engine.RunFor(1);
  EXPECT_TRUE(mayor.engine.Services().Get<kernel::GameDynamicModel>().freeChests.empty())
      << "the player has what was in it";
}

TEST(TemplateGame, ARestartForgetsWhatItHasDropped) {
  TemporaryFolder folder;
  Mayor mayor(folder.GetPath());
  mayor.Get<ExampleNavigationMenu>().gachaButton.InvokeClick();
  // Follows the click with no time between, so the chest is still being asked for. If that request
  // were remembered as under way, the button would do nothing after the restart and the last wait
  // would never be met.
  mayor.engine.Services().Get<kernel::RestartManager>().Restart();
  mayor.engine.RunFor(3);
  mayor.player.Tap("NavigationMenu/gachaButton");
  mayor.player.WaitUntil([&] { return mayor.IsShown<ExampleGachaMenu>(); });
}

TEST(TemplateGame, ARestartClosesWhatWasOpen) {
  TemporaryFolder folder;
  Mayor mayor(folder.GetPath());
  mayor.player.Tap("NavigationMenu/gachaButton");
  mayor.player.WaitUntil([&] { return mayor.IsShown<ExampleGachaMenu>(); });
  mayor.engine.Services().Get<kernel::RestartManager>().Restart();
  mayor.engine.RunFor(3);
  EXPECT_FALSE(mayor.IsShown<ExampleGachaMenu>());
  // The town has to work again, not just look closed: a building can be raised and the chest menu
  // opens once more.
  EXPECT_EQ(mayor.Raise("MAIN_BUILDING"), "SUCCESS");
  mayor.player.Tap("NavigationMenu/gachaButton");
  mayor.engine.RunFor(1);
  EXPECT_TRUE(mayor.IsShown<ExampleGachaMenu>());
}

TEST(TemplateGame, BeginsAnewWhenItIsLeftAlone) {
  TemporaryFolder folder;
  Mayor mayor(folder.GetPath());
  ASSERT_TRUE(mayor.engine.view.OpenWindow("Test"));
  mayor.player.Tap("NavigationMenu/gachaButton");
  mayor.player.WaitUntil([&] { return mayor.IsShown<ExampleGachaMenu>(); });
  // Lowered only now, so that the waits above can't set off the restart. With 2 allowed, the menu
  // has to be gone within the 5 of the wait below.
  mayor.engine.Services().Get<kernel::KernelSettings>().maxInactivityDuration = 2;
  mayor.player.WaitUntil([&] { return !mayor.IsShown<ExampleGachaMenu>(); }, 5);
}

TEST(TemplateGame, ASaleBringsItsPackOnce) {
  TemporaryFolder folder;
  Mayor mayor(folder.GetPath());
  auto& user = mayor.engine.Services().Get<kernel::UserController>();
  const int gems = user.GetResourceAmount("gems");
  mayor.player.Tap("NavigationMenu/salesButton");
  mayor.engine.RunFor(0.5);
  mayor.player.Tap("SalesMenu/sales/line");
  // The offer leaves the list once it is bought, so an empty list tells that the purchase has gone
  // through and the gems can be counted.
  mayor.player.WaitUntil([&] { return mayor.Get<ExampleSalesMenu>().sales.Count() == 0; });
  EXPECT_EQ(user.GetResourceAmount("gems"), gems + 200);
  // Read while the program is still running, so the entry must be in the file by then and not only
  // when the program ends.
  std::string journal = *ReadFile(folder.GetPath() / core::AnalyticsJournal::kFileName);
  EXPECT_THAT(journal, testing::HasSubstr("name=Sales:ORGANIC:Purchased:STARTER"));
}

/// What was paid for when the program ended isn't paid for again.
TEST(TemplateGame, TheStoreKnowsWhatTheServerHasNotGiven) {
  TemporaryFolder folder;
  {
    Mayor mayor(folder.GetPath());
    auto& store = mayor.engine.Services().Get<liveops::INativeInAppSystem>();
    // Goes straight to the store with a callback that does nothing, so the payment is made but
    // nobody asks the server for the goods.
    store.Purchase("template.starter", [](liveops::PURCHASE_RESULT) {});
    mayor.engine.RunFor(0.1);
  }
  Mayor mayor(folder.GetPath());
  auto& store = mayor.engine.Services().Get<liveops::INativeInAppSystem>();
  EXPECT_THAT(store.PaidPurchases(), testing::ElementsAre("template.starter"));
  mayor.player.Tap("NavigationMenu/salesButton");
  mayor.engine.RunFor(0.5);
  mayor.player.Tap("SalesMenu/sales/line");
  // Choosing the same offer again must settle the old payment. Once the goods are given, the store
  // no longer lists it as paid.
  mayor.player.WaitUntil([&] { return mayor.Get<ExampleSalesMenu>().sales.Count() == 0; });
  EXPECT_THAT(store.PaidPurchases(), testing::IsEmpty());
}

TEST(TemplateGame, ItsMusicStaysOffOnceItIsSwitchedOff) {
  TemporaryFolder folder;
  {
    Mayor mayor(folder.GetPath());
    // There has to be music first, or switching it off would prove nothing.
    EXPECT_THAT(mayor.engine.audio.Played(), testing::Not(testing::IsEmpty()));
    mayor.player.Tap("MainMenu/settings");
    mayor.player.Tap("SettingsMenu/music");
    EXPECT_LT(mayor.engine.audio.GetParameter("MusicVolume"), -100);
  }
  Mayor mayor(folder.GetPath());
  EXPECT_TRUE(mayor.engine.Services().Get<core::IMusicService>().IsMuted());
}

TEST(TemplateGame, ALevelIsAPlaceToTakePhotosIn) {
  TemporaryFolder folder;
  Mayor mayor(folder.GetPath());
  // Listens from here to the end, so the last check covers the whole trip to the level and back.
  LogCapture log;
  mayor.player.Tap("MainMenu/levels");
  mayor.engine.RunFor(0.2);
  auto& levels = mayor.Get<LevelMenu>();
  // Gathers the cells anew with each call, because the list fills them with other levels as it
  // scrolls.
  auto isSeen = [&](const char* name) {
    auto cells = levels.cells.Object().GetAllInChildren<ui::TextButton>();
    return std::ranges::any_of(cells, [&](auto& cell) { return cell->label.text == name; });
  };
  EXPECT_TRUE(isSeen("Level 0"));
  levels.scroller.SetPosition(levels.scroller.Range());
  mayor.engine.RunFor(0.1);
  EXPECT_TRUE(isSeen("Level 999"));
  // The list keeps cells only for the rows near its position, so the first level must be gone once
  // the last one is seen.
  EXPECT_FALSE(isSeen("Level 0"));

  mayor.player.Tap("LevelMenu/LevelCellView");
  mayor.engine.RunFor(1);
  EXPECT_THAT(mayor.engine.scenes.Main().Services().MissingBindings(), testing::IsEmpty());
  auto& menu = mayor.Get<MainMenu>();
  EXPECT_FALSE(menu.photo.IsShown());
  mayor.player.Tap("MainMenu/snapshot");
  mayor.engine.RunFor(0.3);
  EXPECT_FALSE(menu.photo.picture->Seen().argb.empty());
  EXPECT_EQ(menu.snapshot.label.text, "1");
  // The snapshot camera is on only while it takes the picture, and 0.3 seconds later it must be
  // off again.
  EXPECT_FALSE(mayor.Get<SnapshotCamera>().Object().Get<Camera>()->IsEnabled());
  mayor.player.Tap("MainMenu/videoAds");
  EXPECT_EQ(menu.videoAds.label.text, "1");
  EXPECT_EQ(menu.videoAds.icon.picture, "🎁");
  EXPECT_EQ(menu.videoAds.state, ui::State::Disabled) << "the next one takes a while";

  mayor.player.Tap("MainMenu/town");
  mayor.player.WaitUntil([&] { return mayor.IsShown<ExampleNavigationMenu>(); }, 10);
  EXPECT_EQ(mayor.Raise("MAIN_BUILDING"), "SUCCESS");
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST(TemplateGame, ItsPeopleWalkOnTheMeadowAtEachVisit) {
  TemporaryFolder folder;
  Mayor mayor(folder.GetPath());
  // The second visit is the point: views that were handed out on the first must be used again and
  // walk again.
  for (int visit = 0; visit < 2; ++visit) {
    mayor.player.Tap("MainMenu/levels");
    mayor.engine.RunFor(0.2);
    auto& levels = mayor.Get<LevelMenu>();
    levels.scroller.SetPosition(levels.scroller.Range());
    mayor.engine.RunFor(0.1);
    mayor.player.Tap("LevelMenu/LevelCellView");
    mayor.engine.RunFor(1);
    auto people = mayor.engine.scenes.FindAll<people::PeopleDefaultView>();
    ASSERT_EQ(people.size(), 3u);
    std::vector<Vector3> places;
    // Copies the positions, since the objects themselves move on. The list of people is kept as
    // well, so each is compared with their own earlier place.
    for (const auto& one : people) places.push_back(one->Object().Position());
    mayor.engine.RunFor(2);
    for (std::size_t i = 0; i < people.size(); ++i) {
      EXPECT_NE(people[i]->Object().Position(), places[i]) << "visit " << visit;
    }
    // Three are active and seven lie in reserve. More than ten on the second visit would mean that
    // new ones were made instead.
    EXPECT_EQ(mayor.engine.scenes.FindAll<people::PeopleDefaultView>(Inactive::Include).size(), 10u)
        << "the same ones each time";
    mayor.player.Tap("MainMenu/town");
    mayor.player.WaitUntil([&] { return mayor.IsShown<ExampleNavigationMenu>(); }, 10);
  }
}

TEST(SnapshotCamera, IsOnForItsExposureOnly) {
  Engine engine;
  // Chosen so that both sides end in a half when divided by 4. Halves go to the even number: 270.5
  // becomes 270 and 271.5 becomes 272, where cutting off or always rounding up would miss one of
  // them.
  engine.view.SetShape({1082, 1086});
  engine.templates.Register("Snapshots", [](SceneObject& root) {
    root.Add<Camera>();
    auto& snapshots = root.Add<SnapshotCamera>();
    snapshots.resolutionDownsampling = 4;
    snapshots.exposureTime = 1;
    snapshots.targetTexture = std::make_shared<CameraPicture>();
  });
  SceneObject& object = engine.templates.Find("Snapshots")->Instantiate(engine.scenes.Lasting());
  auto snapshots = object.Get<SnapshotCamera>();
  EXPECT_EQ(snapshots->targetTexture->width, 270);   // 270.5
  EXPECT_EQ(snapshots->targetTexture->height, 272);  // 271.5
  auto isOn = [&] { return object.Get<Camera>()->IsEnabled(); };
  EXPECT_FALSE(isOn());
  snapshots->TakeSnapshot();
  engine.RunFor(0.8);
  // Comes 0.8 into an exposure of 1 and starts it afresh, so it ends at 1.8. At 1.6 the camera is
  // still on, though the first exposure would be over; at 1.9 it is off.
  snapshots->TakeSnapshot();
  engine.RunFor(0.8);
  EXPECT_TRUE(isOn()) << "it began anew";
  engine.RunFor(0.3);
  EXPECT_FALSE(isOn());
}

}  // namespace
}  // namespace ambervine::sample
