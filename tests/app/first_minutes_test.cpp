/*
 * Plays the lessons of a new player from the first start on and puts a different trouble in his
 * way in each test. FirstMinutes starts a GuidedGame, and LearnAll follows the pointing hand until
 * the last lesson is known or the time is up. Tests join in at three places of that loop: when a
 * lesson begins, before a tap and after it. Some tests drive the game by themselves up to a
 * certain moment and then hand over to LearnAll. The Lessons tests have their own folder instead,
 * since they are about saving and starting again.
 */
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <functional>
#include <set>
#include <utility>

#include <glm/geometric.hpp>
#include <gtest/gtest.h>

#include "app/ending.h"
#include "app/guided_game.h"
#include "economy/currencies/currency_service.h"
#include "engine/storage/files.h"
#include "people/clients/clients_system.h"
#include "people/draft/employee_draft_system.h"
#include "people/employees/employee_controller.h"
#include "people/person/people_view.h"
#include "people/vehicles/parking_zone.h"
#include "tutorial/actors/dummies_system.h"
#include "tutorial/script/txt_command_engine.h"
#include "tutorial/tutorial_ports.h"
#include "ui/dialog/dialog_popup.h"
#include "ui/settings/settings_menu_controller.h"
#include "world/camera/camera_service.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/game/zone_build_use_case.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

/// A new player in some trouble, which he is in at the beginning of each lesson.
class FirstMinutes : public testing::Test {
 protected:
  using Trouble = std::function<void(const std::string& lesson)>;

  // The hooks below are set in the body of a test, after this, so they don't see the start itself.
  void SetUp() override { game.Start(); }
  template <class T>
  T& Get() {
    return game.Get<T>();
  }
  /// Answers whether he comes to the end of the last one.
  bool LearnAll(const Trouble& trouble) {
    // 600 seconds of the engine's clock, which moves only as the loop runs the engine, and not
    // with the wall clock that some tests shift.
    const double end = game.engine.clock.Time() + 600;
    for (std::string lesson; game.engine.clock.Time() < end;) {
      if (game.Knows("EMPLOYEE_SLOTS")) return true;
      // Calls the trouble once for each change of lesson and not in each round. The empty name
      // between two lessons is remembered too, so a lesson that comes back after a gap brings its
      // trouble again.
      if (std::string now = game.Lesson(); now != lesson) {
        lesson = now;
        if (!lesson.empty()) trouble(lesson);
      }
      // Only for a hand that points at one place; while the trail is seen the hook is left out.
      if (onPointed && game.HandsPlace() && !game.IsSeen("ScreenPointer/trail")) onPointed();
      // Read before Follow, because the tap may already move the hand on. Without a hand it is the
      // middle of the view.
      const Vector2 place = game.HandsPlace().value_or(Vector2(View::kWidth, View::kHeight) / 2.0f);
      // Follow is tried in each round; Hurry comes only when there was nothing to follow and no
      // lesson is running.
      if (!game.Follow() && lesson.empty()) game.Hurry();
      if (onFollowed) onFollowed(place);
      game.engine.RunFor(0.3);
    }
    // ADD_FAILURE marks the test as failed but doesn't leave the function. So a test fails here
    // even if it ignores the answer.
    ADD_FAILURE() << "he is caught in " << game.Lesson();
    return false;
  }
  // A set, so that an error that is logged in every frame appears once. Compared with an empty
  // set, it prints the messages themselves when a test fails.
  std::set<std::string> Errors() const {
    std::set<std::string> errors;
    for (const auto& entry : game.log.Entries()) {
      if (entry.level == LogLevel::Error) errors.insert(entry.message);
    }
    return errors;
  }

  GuidedGame game;
  std::function<void()> onPointed;                 // before he taps where a hand does
  std::function<void(const Vector2&)> onFollowed;  // with where he has tapped
};

TEST_F(FirstMinutes, TeachWhoeverTapsThreeTimes) {
  const int gems = Get<economy::ICurrencyService>().GetGems();
  onFollowed = [&](const Vector2& place) {
    // Two more taps, 0.15 seconds apart, at the place where Follow has just tapped. With that one
    // they make three, and the later ones may hit whatever the first has opened.
    for (int i = 0; i < 2; ++i) {
      game.engine.RunFor(0.15);
      game.engine.input.Tap(place);
    }
    // Within a lambda ASSERT leaves only the lambda, so the lessons go on after a failure. What is
    // checked is that no stray tap has spent gems.
    ASSERT_GE(Get<economy::ICurrencyService>().GetGems(), gems) << game.Lesson();
  };
  LearnAll([](const std::string&) {});
  // The message is built only when the check fails, so begin() is never read from an empty set.
  EXPECT_TRUE(Errors().empty()) << *Errors().begin();
}

TEST_F(FirstMinutes, TeachInAWideWindow) {
  game.engine.view.SetShape({1707, 960});
  // The frame lets the new shape take effect before the bounds of the camera are worked out from
  // it.
  game.engine.Frame();
  auto& camera = Get<world::CameraService>();
  camera.RefreshCameraBounds(true);
  game.engine.RunFor(1);
  const auto* parking =
      Get<zones::IZonesSystem>().Find<people::ParkingZoneController>("S01_PARKING");
  EXPECT_TRUE(camera.IsInSight(parking->AmbervineView()->Object().Position()))
      << "beside who speaks";
  EXPECT_TRUE(LearnAll([](const std::string&) {}));
  EXPECT_EQ(Errors(), std::set<std::string>());
}

TEST_F(FirstMinutes, GreyWhateverTheyDoNotAllow) {
  auto& touches = Get<ui::FilteredInputModule>();
  auto& screens = Get<ui::AmbervineUISystem>();
  // As long as the dialog takes every tap, no button does what it shows, so even the settings have
  // to look disabled.
  game.player.WaitUntil([this] { return Get<ui::DialogPopup>().TakesAllTaps(); });
  game.engine.Frame();
  EXPECT_TRUE(screens.MainMenu()->GetButton("settings").looksDisabled) << "a tap only goes on";
  int greyed = 0, allowed = 0;
  onPointed = [&] {
    // Brings the look of the buttons up to date with the hand before the two are compared.
    game.engine.Frame();
    if (!touches.IsClickable(touches.ClickableObject())) return;  // a menu moves
    // With no menu open, the buttons of the main menu are the ones to judge.
    ui::Menu* top = screens.TopMostMenu();
    const SceneObject& menu = top ? top->Object() : screens.MainMenu()->Object();
    for (const auto& button : menu.GetAllInChildren<ui::Button>()) {
      if (!button->animatesOnClick) continue;
      // Exactly one of the two must hold: a button is grey or it can be clicked. Both at once
      // fails just like neither.
      EXPECT_NE(button->looksDisabled, touches.IsClickable(button->Object()))
          << button->Object().Name() << " in " << game.Lesson();
      ++(button->looksDisabled ? greyed : allowed);
    }
  };
  EXPECT_TRUE(LearnAll([](const std::string&) {}));
  // Both counts must have grown, or the loop above would have passed without judging one of the
  // two kinds.
  EXPECT_GT(greyed, 0);
  EXPECT_GT(allowed, 0);
  // The last lesson may still be running when LearnAll returns. Only after it must nothing be
  // grey.
  game.player.WaitUntil([&] { return game.Lesson().empty(); });
  game.engine.Frame();
  for (const auto& button : screens.MainMenu()->Object().GetAllInChildren<ui::Button>()) {
    EXPECT_FALSE(button->looksDisabled) << button->Object().Name();
  }
}

TEST_F(FirstMinutes, BringOsseryToTheCounterAndAwayAgain) {
  auto& actors = Get<tutorial::DummiesSystem>();
  const Vector3 place = game.engine.scenes.FindByName("BESIDE_COUNTER")->Position();
  bool wasThere = false;
  while (!game.Knows("INITIAL_2") && game.engine.clock.Time() < 200) {
    // Looked up anew in each round, since he comes and goes and the pointer is null while he is
    // away.
    const tutorial::DummyController* ossery = actors.Find("OSSERY");
    // Collects over all rounds, because he stands there only for a while: one round in which he is
    // within 0.1 of the place is enough.
    wasThere |= ossery && glm::distance(ossery->View().Position(), place) < 0.1f;
    game.Follow();
    game.engine.RunFor(0.3);
  }
  EXPECT_TRUE(wasThere);
  EXPECT_FALSE(actors.Find("OSSERY"));
}

TEST_F(FirstMinutes, TeachHiringToWhoeverIsLedToTheStaffBeforeIt) {
  while (!game.Knows("GARDEN_2")) {
    if (!game.Follow() && game.Lesson().empty()) game.Hurry();
    game.engine.RunFor(0.3);
  }
  // Follows where there is something to follow and otherwise goes back, until no screen keeps him
  // from home.
  while (!game.player.IsHome()) {
    if (!game.Follow()) game.player.PressBack();
    game.engine.RunFor(0.5);
  }
  game.player.Tap("MainMenu/quests");
  // Works through the earlier quests until the wanted one shows its button. The limit of 30 rounds
  // ends the search if it doesn't come.
  for (int i = 0; i < 30 && !game.IsSeen("Quest_TUTORIAL_3_2/go"); ++i) {
    game.FulfilQuests();
    game.engine.RunFor(2);
    if (game.player.CanTap("QuestsMenu/claim")) game.player.Tap("QuestsMenu/claim");
  }
  game.player.Tap("Quest_TUTORIAL_3_2/go");
  EXPECT_TRUE(game.engine.RunUntil([&] { return game.Lesson() == "NEW_TUT_EMPLOYEE"; }, 3));
}

/// One zone's screen closes at the tap that opens the next one's.
TEST_F(FirstMinutes, WaitForTheScreenThatTakesTheLastOnesPlace) {
  // Needs both: the lesson is known and none is running any more. Otherwise the clicks below would
  // fall into a lesson.
  while (!game.Knows("ENERGY_2") || !game.Lesson().empty()) {
    game.Follow();
    game.engine.RunFor(0.3);
  }
  for (const char* id : {"S01_KITCHEN_CONVERTER__NIGIRI", "S01_COUNTER"}) {
    // The second click comes while the first zone's screen is still open. The next lesson could
    // begin in the gap between them, and the empty name shows that it didn't.
    Get<zones::IZonesEventsListenerProxy>().OnZoneClicked(*Get<zones::IZonesSystem>().Find(id));
    game.engine.RunFor(1);
    game.FulfilQuests();
    game.engine.RunFor(1);
    EXPECT_EQ(game.Lesson(), "") << id;
  }
  // Only now is no screen left, and the lesson that has waited must begin within three seconds.
  game.player.PressBack();
  EXPECT_TRUE(game.engine.RunUntil([&] { return game.Lesson() == "NEW_TUT_PRE_MISSIONS"; }, 3));
}

TEST_F(FirstMinutes, TeachWhoeverTapsEverywhereElse) {
  onPointed = [this] {
    game.engine.RunFor(1.5);  // it comes to rest
    // The hand may have gone during the wait, and the lines below read its place.
    if (!game.HandsPlace()) return;
    for (const char* button : {"build", "orders", "quests", "shop", "staff"}) {
      EXPECT_FALSE(Get<ui::AmbervineUISystem>().MainMenu()->GetButton(button).badge.IsShown())
          << button << " calls at the same time as " << game.Lesson();
    }
    // The hand and the open menus are kept from before the taps, so that the end of the hook can
    // compare them with what is there then.
    const Vector2 hand = *game.HandsPlace();
    const auto menus = Get<ui::AmbervineUISystem>().MenusStack();
    constexpr float kLargestTarget = 300;  // from the edge that the hand touches
    for (float y = 20; y < View::kHeight; y += 100) {
      for (float x = 20; x < View::kWidth; x += 100) {
        // The taps form a grid with steps of 100. Those near the hand are left out, as they could
        // hit what it points at and rightly carry the lesson on.
        if (glm::distance(Vector2(x, y), hand) < kLargestTarget) continue;
        game.engine.input.Tap({x, y});
        game.engine.RunFor(0.05);
      }
    }
    game.player.PressBack();
    game.engine.RunFor(0.5);
    if (game.player.CanTap("SettingsMenu/close")) game.Follow();  // they open at any time
    // Closing something may have hidden the hand for a moment, so it gets up to three seconds to
    // return.
    game.engine.RunUntil([this] { return game.HandsPlace().has_value(); }, 3);
    game.engine.input.Press({300, 250});
    // Drags in ten steps of 10, from 250 down to 350, with a frame before each, so that it is seen
    // as a movement and not as a jump.
    for (int i = 1; i <= 10; ++i) {
      game.engine.Frame();
      game.engine.input.MoveTo({300, 250 + 10.0f * static_cast<float>(i)});
    }
    game.engine.input.Release();
    game.engine.RunFor(0.5);
    auto now = game.HandsPlace();
    EXPECT_TRUE(now && glm::distance(*now, hand) < 1) << game.Lesson();
    EXPECT_EQ(Get<ui::AmbervineUISystem>().MenusStack(), menus) << game.Lesson();
  };
  EXPECT_TRUE(LearnAll([](const std::string&) {}));
  EXPECT_EQ(Errors(), std::set<std::string>());
}

/// In a tall window the settings leave the place to be seen at which the hand has pointed.
TEST_F(FirstMinutes, TeachWhoeverTapsBesideTheSettings) {
  while (!game.IsSeen("WorldPointer/ring")) {
    game.Follow();
    game.engine.RunFor(0.3);
  }
  const Vector2 place = *game.HandsPlace();
  // Has to be asked before the tap, which may change the dialog.
  const bool isCovered =
      Get<ui::DialogPopup>().Covers(Get<ui::AmbervineUISystem>().MainMenu()->GetButton("settings"));
  game.player.Tap("MainMenu/settings");
  game.engine.RunFor(1);
  // Exactly one may hold: settings below the text stay closed, and settings beside it open.
  EXPECT_NE(game.IsSeen("SettingsMenu/close"), isCovered) << "who taps at a text doesn't mean them";
  if (isCovered) Get<ui::SettingsMenuController>().ShowMenu();  // he was quicker than the text
  game.engine.RunFor(1);
  // The place was kept from before the settings opened, so this tap goes to where the hand pointed
  // and not to their close button.
  game.engine.input.Tap(place);
  game.engine.RunFor(1);
  EXPECT_TRUE(LearnAll([](const std::string&) {}));
}

/// In a tall window the settings lie below the text then.
TEST_F(FirstMinutes, TeachWhoeverLooksAroundByTab) {
  game.engine.view.SetShape({540, 960});
  while (!game.IsSeen("WorldPointer/ring")) {
    game.Follow();
    game.engine.RunFor(0.3);
  }
  // One Tab and two Returns, with no tap at all. The second after each key gives the screen time
  // to change before the next one.
  for (char key : {'\t', '\r', '\r'}) {
    game.engine.input.PressKey(key);
    game.engine.RunFor(1);
  }
  EXPECT_TRUE(game.IsSeen("ZoneMenu/close"));
}

TEST_F(FirstMinutes, KeepTheGuestWhoOrdersForWhoeverLooksAtTheSettings) {
  auto& flags = Get<tutorial::ITutorialsFlagsService>();
  // Plays on until the flag has the wanted state. It is called with true and then with false to
  // catch the moment of release: with false alone it could return before the lock was ever set.
  auto follow = [&](bool isLocked) {
    while (flags.HasFlag("LOCK_TAKE_ORDER") != isLocked) {
      game.Follow();
      game.engine.RunFor(0.1);
    }
  };
  follow(true);
  follow(false);  // now the waiter takes the order
  Get<ui::SettingsMenuController>().ShowMenu();
  // A whole minute in the settings, in which the guest must neither leave nor be joined by
  // another.
  game.engine.RunFor(60);
  EXPECT_EQ(Get<people::IClientsSystem>().Clients().size(), 1);
  EXPECT_TRUE(LearnAll([](const std::string&) {}));
}

TEST_F(FirstMinutes, TeachWhoeverMinimisesTheWindow) {
  std::string lesson;
  onPointed = [&] {
    // Stores the current lesson and compares the one before with it, so the window is minimised
    // once per lesson, at its first hand.
    if (std::exchange(lesson, game.Lesson()) == game.Lesson()) return;
    game.engine.scenes.NotifyPause(true);
    // The hour passes between the two notices, so the game finds it gone when it comes back.
    game.engine.wallClock.Shift(std::chrono::hours(1));
    game.engine.scenes.NotifyPause(false);
    game.engine.RunFor(3);
  };
  EXPECT_TRUE(LearnAll([](const std::string&) {}));
  EXPECT_EQ(Errors(), std::set<std::string>());
}

TEST_F(FirstMinutes, TeachWhoeverHasAllBuildersAtWork) {
  EXPECT_TRUE(LearnAll([this](const std::string&) {
    auto& builds = Get<zones::ZoneBuildUseCase>();
    Get<economy::ICurrencyService>().MoneyController().AddAmount(10'000);
    for (const zones::ZoneController* zone : Get<zones::IZonesSystem>().All()) {
      const std::string& id = zone->Model().id;
      if (!builds.HasIdleBuilders()) break;
      // Takes only zones that stand already, can rise and need time for it. One without a duration
      // would keep no builder busy.
      if (zone->Model().level > 0 && zone->Build->CanLevelUp() && builds.HasBuildDuration(id)) {
        builds.LevelUpZone(id);
      }
    }
    // Makes sure that the trouble is really there; with a builder left idle the lesson would be
    // tested under ordinary conditions.
    EXPECT_FALSE(builds.HasIdleBuilders());
  }));
  EXPECT_EQ(Errors(), std::set<std::string>());
}

TEST_F(FirstMinutes, TeachWhoeverIsImprovingWhatTheyAreAbout) {
  EXPECT_TRUE(LearnAll([this](const std::string& lesson) {
    if (lesson != "NEW_TUT_EMPLOYEE") return;
    for (const char* id : {"S01_PATCH_01", "S01_ROOM"}) {
      auto& build = *Get<zones::IZonesSystem>().Find(id)->Build;
      build.LevelUp(false);
      // Both must really be under construction. The bed is finished below, while the room stays
      // unfinished during the lesson.
      EXPECT_TRUE(build.IsBuilding()) << id;
    }
    // The next tap on it opens what is built, and nothing else.
    Get<zones::IZonesSystem>().Find("S01_PATCH_01")->Build->FinishBuildingProcess(false);
  }));
  EXPECT_EQ(Errors(), std::set<std::string>());
}

/// It has nothing sown in it, and the hand shows only the water.
TEST_F(FirstMinutes, TeachWhoeverGetsAnotherBedBeforeHeWaters) {
  while (!game.player.CanTap("CropsMenu/water")) {
    if (!game.Follow() && game.Lesson().empty()) game.Hurry();
    game.engine.RunFor(0.3);
  }
  auto& build = *Get<zones::IZonesSystem>().Find("S01_PATCH_01")->Build;
  build.LevelUp(false);
  // Finished at once, so the new bed is there before the hand's next tap.
  build.FinishBuildingProcess(false);
  EXPECT_TRUE(LearnAll([](const std::string&) {}));
}

TEST_F(FirstMinutes, TeachWhoeverHasNeitherMoneyNorRice) {
  EXPECT_TRUE(LearnAll([this](const std::string& lesson) {
    if (lesson == "NEW_TUT_INITIAL_1") return;  // it brings what it needs
    auto& money = Get<economy::ICurrencyService>().MoneyController();
    auto& draft = Get<people::IEmployeeDraftSystem>();
    if (lesson == "NEW_TUT_WAREHOUSE") money.SetAmount(0);  // before the patch, and the next place
    if (lesson == "NEW_TUT_EMPLOYEE") {
      // Exactly the price of the first candidate, so that he can be hired and nothing is left
      // over.
      money.SetAmount(draft.GetHireCost(draft.Candidates().front()->Id()));
    }
    // Rice may lie in the stations as well as in the warehouse, so both are emptied.
    for (auto* station :
         Get<zones::IZonesSystem>().FindBuiltZones<production::ConverterZoneController>()) {
      station->StorageSub->InputContainer->Clear();
    }
    Get<zones::IZonesSystem>().FindFirst<zones::WarehouseController>()->ClearStorage();
  }));
  EXPECT_EQ(Errors(), std::set<std::string>());
}

TEST_F(FirstMinutes, TeachWhoeverHasAFullWarehouse) {
  EXPECT_TRUE(LearnAll([this](const std::string&) {
    auto* warehouse = Get<zones::IZonesSystem>().FindFirst<zones::WarehouseController>();
    // Fills it up to its capacity at the beginning of each lesson, so that there is no room for
    // what the lesson brings.
    warehouse->SetAmount("RICE", warehouse->Capacity(), false);
  }));
  EXPECT_EQ(Errors(), std::set<std::string>());
}

TEST_F(FirstMinutes, TeachWhoeverGrowsSomethingElse) {
  EXPECT_TRUE(LearnAll([this](const std::string& lesson) {
    if (lesson != "NEW_TUT_GARDEN_1") return;
    auto* patch = Get<zones::IZonesSystem>().FindFirst<production::PatchZoneController>();
    // Sown before the hand has shown anything, so the lesson finds the bed already taken.
    patch->Grow("CUCUMBER");
  }));
  EXPECT_EQ(Errors(), std::set<std::string>());
}

TEST(Lessons, GoOnWhenNothingCanBeSaved) {
  TemporaryFolder folder;
  GuidedGame game(folder.GetPath());
  game.Start();
  std::filesystem::remove_all(folder.GetPath() / "Save");
  // A file of that name keeps the folder from being made again, so each later attempt to write
  // into it fails. It is done after Start, which still finds everything in order.
  WriteFile(folder.GetPath() / "Save", "a file where the folder should be");
  while (!game.Knows("ENERGY_2") && game.engine.clock.Time() < 200) {
    game.Follow();
    game.engine.RunFor(0.3);
  }
  EXPECT_TRUE(game.Knows("ENERGY_2"));
  game.player.Tap("OneButtonGenericPopup/accept");  // now he learns it
}

/// Hears how far the scripts have come.
class Steps final : public tutorial::ITxtEngineEventListener {
 public:
  std::set<std::pair<std::string, int>> seen;  // with the script of each
  void OnCommandCompleted(const tutorial::TxtCommandBase&, int step,
                          const std::string& scriptId) override {
    // A line that is played again after a restart is already in the set and doesn't count. The
    // loop below therefore measures real progress.
    seen.emplace(scriptId, step);
  }
};

/// `tools/quit-lessons` ends the program after every line.
TEST(Lessons, GoOnWhereverThePlayerQuits) {
  const char* wanted = std::getenv("AMBERVINE_QUITS");
  // Only whether the variable is set matters, not its value.
  const int every = wanted ? 1 : 12;  // so many lines later
  TemporaryFolder folder;
  Steps steps;
  double seconds = 0;  // since the first start
  bool isAtEnd = false;
  for (int start = 0; !isAtEnd && start < 300; ++start) {
    SCOPED_TRACE("start " + std::to_string(start));
    GuidedGame game(folder.GetPath());
    // Each start has a new engine, so the time of all earlier ones is put onto its wall clock.
    // Otherwise the player would come back before he had left.
    game.engine.wallClock.Shift(std::chrono::seconds(static_cast<int>(seconds)));
    // Before Start, so that the listener is in place when the scene is set up and no line escapes
    // it.
    game.engine.scenes.Extend("Game", [&](Scene& scene) {
      scene.Services().Instance<tutorial::ITxtEngineEventListener>(steps).AsListener();
    });
    game.Start();
    std::size_t before = steps.seen.size();
    double end = game.engine.clock.Time() + 300;
    while (!isAtEnd && steps.seen.size() < before + every) {
      // FAIL leaves the whole test, as further starts would only be caught at the same line.
      if (game.engine.clock.Time() > end) FAIL() << "he is caught in " << game.Lesson();
      isAtEnd = game.Knows("EMPLOYEE_SLOTS");
      if (!game.Follow()) {
        if (game.Lesson().empty()) game.Hurry();
        game.engine.Frame();
      }
    }
    std::printf("start %d: %zu lines, in %s\n", start, steps.seen.size(), game.Lesson().c_str());
    // Every second start quits in an orderly way. The others just end with their game object, and
    // the lessons must go on after both.
    if (start % 2) Ending::Quit(game.engine);
    // Adds the time played in this start and a minute of absence before the next.
    seconds += game.engine.clock.Time() + 60;
  }
  EXPECT_TRUE(isAtEnd);
}

}  // namespace
}  // namespace ambervine::app
