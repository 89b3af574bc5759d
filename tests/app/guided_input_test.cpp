/*
 * Runs scripts of tutorial commands in a started game while a simulated player taps, drags and
 * presses back, then checks what the hand shows, which input gets through and what the commands
 * leave behind. Each test hands its script to Launch, plays the player's part while it runs, and
 * learns from isDone that it has ended. Launch clears that flag, so a test may run several scripts
 * if it waits for the end of each.
 */
#include <glm/geometric.hpp>

#include "app/new_game.h"
#include "core/audio/music_service.h"
#include "engine/view/view.h"
#include "people/vehicles/vehicles_system.h"
#include "production/garden/patch_zone.h"
#include "production/garden/plot_zone.h"
#include "tutorial/script/txt_command_base.h"
#include "tutorial/script/txt_command_engine.h"
#include "tutorial/tutorial_ports.h"
#include "ui/farm/crops_menu.h"
#include "ui/hud/ambervine_header.h"
#include "ui/other_screens.h"
#include "ui/player.h"
#include "world/camera/camera_service.h"
#include "world/world_ports.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/warehouse/warehouse_controller.h"

namespace ambervine::people {
namespace {

/// A script leads the player through the city.
class GuidedInput : public NewGame {
 protected:
  void SetUp() override {
    NewGame::SetUp();
    player.WaitUntilHome();
  }
  // The flag is cleared before the engine gets the script, so an end reported during the call
  // itself is not lost.
  void Launch(const std::string& script) {
    isDone = false;
    Get<tutorial::TxtCommandEngine>().Launch(
        script, [this] { isDone = true; }, "script");
  }
  bool WaitForEnd(double seconds = 10) {
    return engine.RunUntil([this] { return isDone; }, seconds);
  }
  // Projects the zone through the camera as it stands now, so the result goes stale once the map
  // moves. The id must name a zone that has a view.
  Vector2 PlaceOf(const std::string& zoneId) {
    auto* zone =
        dynamic_cast<zones::AmbervineZoneController*>(Get<zones::IZonesSystem>().Find(zoneId));
    return Get<world::CameraService>().Camera().WorldToScreen(
        zone->AmbervineView()->Object().Position());
  }
  bool IsHandShown(const char* name) {
    Ref<SceneObject> hand = engine.scenes.FindByName(name);  // none while it is switched off
    return hand && hand->GetElementGroup()->opacity > 0;
  }
  // The finger goes up from y = 700 to 510 in steps of ten; the first move stays at the start. The
  // pause afterwards gives the map time to come to rest.
  void DragMap() {
    engine.input.Press({270, 700});
    for (int i = 0; i < 20; ++i) {
      engine.Frame();
      engine.input.MoveTo({270, 700 - 10.0f * static_cast<float>(i)});
    }
    engine.input.Release();
    engine.RunFor(0.5);
  }

  ui::Player player{engine};
  bool isDone = false;
};

// The button's point is taken before the script starts, and the taps during the dialogue and the
// three just after it all fall there; none may start the building. The last, deliberate tap must,
// so the earlier result is not due to missing money or a dead button.
TEST_F(GuidedInput, EndsWithoutBuyingWhatLayUnderTheFinger) {
  Get<economy::ICurrencyService>().MoneyController().SetAmount(1200);
  Get<ui::IZoneMenus>().Open("BuildMenu", "S01_ROOM");
  player.WaitFor("BuildMenu/build");
  Vector2 build = player.PlaceOf("BuildMenu/build");
  const auto& room = *Get<zones::IZonesSystem>().Find("S01_ROOM")->Build;
  Launch("CHARACTER OSSERY\nSAY TUT_HIRE\nDIALOG HIDE");
  while (!isDone) {
    engine.input.Tap(build);
    engine.RunFor(0.1);
  }
  Get<world::ISelectService>().Unlock();
  for (int i = 0; i < 3; ++i) {
    engine.input.Tap(build);
    engine.RunFor(0.1);
  }
  EXPECT_FALSE(room.IsBuilding());
  player.Tap("BuildMenu/build");
  EXPECT_TRUE(room.IsBuilding());
}

TEST_F(GuidedInput, LetsThePlayerTouchOnlyWhatTheHandPointsAt) {
  const std::string station = "S01_KITCHEN_CONVERTER__NIGIRI";
  auto& screens = Get<ui::AmbervineUISystem>();
  Launch("CAMERA CENTER " + station + " 1 (-1.5,0,-1.5)\nCLICK " + station +
         " UI/OPEN/ZoneMenu\nCLICK ZoneMenu/close UI/CLOSE/ZoneMenu");
  player.WaitUntil([&] { return IsHandShown("WorldPointer"); });
  // PlaceOf depends on the camera, so the place is measured only after this pause; a camera still
  // on its way would break the comparison within 0.5 below.
  engine.RunFor(1.2);

  Vector2 place = PlaceOf(station);
  for (const char* button : {"MainMenu/quests", "MainMenu/staff"}) {
    EXPECT_FALSE(player.CanTap(button)) << button;
  }
  for (Vector2 aside : {Vector2(60, 300), Vector2(270, 760), PlaceOf("S01_PARKING"),
                        PlaceOf("S01_FISHING_FARM"), PlaceOf("S01_KITCHEN")}) {
    engine.input.Tap(aside);
    engine.RunFor(0.3);
  }
  player.PressBack();
  DragMap();
  EXPECT_TRUE(screens.MenusStack().empty());
  EXPECT_LT(glm::distance(PlaceOf(station), place), 0.5f) << "the map stands still";

  engine.input.Tap(place);
  player.WaitUntil([&] { return IsHandShown("ScreenPointer"); });
  EXPECT_FALSE(IsHandShown("WorldPointer"));
  engine.RunFor(0.5);
  // Back must leave the menu open here, because the second CLICK still waits for the tap on its
  // close button.
  player.PressBack();
  EXPECT_FALSE(player.CanTap("ZoneMenu/detail/buy"));
  player.Tap("ZoneMenu/close");
  EXPECT_TRUE(WaitForEnd());
  EXPECT_FALSE(IsHandShown("ScreenPointer"));
  EXPECT_TRUE(screens.MenusStack().empty());
  EXPECT_EQ(Errors(), std::set<std::string>());

  // With both locks lifted, the same drag that moved nothing before shifts the station by more
  // than 50, so the earlier stillness did not come from too weak a gesture.
  Get<world::ISelectService>().Unlock();
  Get<world::CameraService>().Unlock();
  player.WaitUntilHome();
  DragMap();
  EXPECT_GT(glm::distance(PlaceOf(station), place), 50);
}

// Opening the settings hides the hand, closing them brings it back, and the script goes on from
// the same CLICK. This is tried with the hand in the world and the one on the screen, closing once
// by back and once by the button.
TEST_F(GuidedInput, WaitsWhileThePlayerSetsSomething) {
  auto& music = engine.Services().Get<core::IMusicService>();
  Launch("CAMERA CENTER S01_COUNTER 0\nCLICK S01_COUNTER UI/OPEN/ZoneMenu\n" +
         std::string(
             "CLICK ZoneMenu/close UI/CLOSE/ZoneMenu\nCLICK MainMenu/quests UI/OPEN/QuestsMenu"));
  player.WaitUntil([&] { return IsHandShown("WorldPointer"); });
  player.Tap("MainMenu/settings");
  player.Tap("SettingsMenu/music/toggle");
  EXPECT_TRUE(music.IsMuted());
  engine.RunFor(3);
  EXPECT_FALSE(IsHandShown("WorldPointer"));
  player.PressBack();
  player.WaitUntil([&] { return IsHandShown("WorldPointer"); });
  engine.input.Tap(PlaceOf("S01_COUNTER"));
  player.Tap("ZoneMenu/close");
  player.WaitUntil([&] { return IsHandShown("ScreenPointer"); });
  player.Tap("MainMenu/settings");
  engine.RunFor(3);
  EXPECT_FALSE(IsHandShown("ScreenPointer"));
  player.Tap("SettingsMenu/close");
  player.Tap("MainMenu/quests");
  EXPECT_TRUE(WaitForEnd());
  EXPECT_EQ(Errors(), std::set<std::string>());
}

TEST_F(GuidedInput, TakesATapAsSoonAsTheHandIsSeen) {
  Launch("CAMERA CENTER S01_COUNTER 0\nCLICK S01_COUNTER UI/OPEN/ZoneMenu");
  player.WaitUntil([&] { return IsHandShown("WorldPointer"); });
  engine.input.Tap(PlaceOf("S01_COUNTER"));
  EXPECT_TRUE(WaitForEnd(1));
}

TEST_F(GuidedInput, ShowsHowToSowUntilThePatchIsSown) {
  auto& zones = Get<zones::IZonesSystem>();
  auto* patch = dynamic_cast<production::PatchZoneController*>(zones.Find("S01_PATCH_01"));
  patch->BuildInstantly();
  engine.RunFor(1);
  Launch(
      "CAMERA CENTER S01_PATCH_01 1 (-1.5,0,-1.5)\nCLICK S01_PATCH_01 UI/OPEN/CropsMenu\n"
      "WAIT_PATCH S01_PATCH_01 CropsMenu/seeds SEEDED IRRIGATED GROWING HARVESTABLE\n"
      "WAIT_PATCH S01_PATCH_01 _ SEEDED");
  player.WaitUntil([&] { return IsHandShown("WorldPointer"); });
  engine.RunFor(1.2);
  engine.input.Tap(PlaceOf("S01_PATCH_01"));
  player.WaitUntil([&] { return IsHandShown("ScreenPointer"); });
  EXPECT_FALSE(player.CanTap("CropsMenu/close"));
  EXPECT_FALSE(player.CanTap("CropsMenu/water"));
  player.WaitUntil([&] { return !IsHandShown("ScreenPointer"); });
  player.WaitUntil([&] { return IsHandShown("ScreenPointer"); }, 2);

  engine.input.Press(player.PlaceOf("CropsMenu/seeds"));
  for (auto* plot : patch->Plots()) {
    Vector2 from = player.PlaceOf("CropsMenu/seeds");
    Vector2 to = Get<world::CameraService>().Camera().WorldToScreen(
        plot->AmbervineView()->Object().Position());
    for (int i = 1; i <= 20; ++i) {
      engine.input.MoveTo(from + (to - from) * (static_cast<float>(i) / 20));
      engine.Frame();
    }
    // Fails only if the hand points while no tool is in use: a hidden hand passes, and so does one
    // shown while the tool is held.
    if (plot == patch->Plots().front()) {
      EXPECT_FALSE(IsHandShown("ScreenPointer") && !Get<ui::CropsMenu>().IsUsingAnyTool());
    }
  }
  // The finger is still down, so the end must come from the sown patch and not from the release,
  // and the tool must already be given back.
  EXPECT_TRUE(WaitForEnd(1));
  EXPECT_FALSE(Get<ui::CropsMenu>().IsUsingAnyTool()) << "the seeds are back in their place";
  engine.input.Release();
  EXPECT_EQ(Errors(), std::set<std::string>());

  // Each line holds one mistake and yields one message: an unknown element, a zone in place of an
  // element, a zone that is no patch, and a state that is not accepted, which leaves the list
  // empty. None may hold up the script.
  Launch(
      "WAIT_PATCH S01_PATCH_01 nothing SEEDED\nWAIT_PATCH S01_PATCH_01 S01_COUNTER SEEDED\n"
      "WAIT_PATCH S01_COUNTER _ SEEDED\nWAIT_PATCH S01_PATCH_01 _ WILTED");
  EXPECT_TRUE(WaitForEnd(1));
  EXPECT_EQ(Errors(),
            (std::set<std::string>{"Could not find object with name = nothing",
                                   "The object with name = S01_COUNTER is not a UI element",
                                   "Patch with id S01_COUNTER not found.", "No states provided."}));
}

TEST_F(GuidedInput, ChangesTheGame) {
  auto& flags = Get<tutorial::ITutorialsFlagsService>();
  auto* warehouse = Get<zones::IZonesSystem>().FindFirst<zones::WarehouseController>();
  auto& cars = Get<VehiclesSystem>();
  Launch(
      "FLAGS LOCK_TAKE_ORDER\nFLAGS lock_clean_table\nflags LOCK_CLEAN_TABLE clear\n"
      "ADD_ITEM RICE TUT_INITIAL_RICE_AMOUNT\nadd_item CUCUMBER TUT_INITIAL_RICE_AMOUNT\n"
      "TIMESCALE 3");
  ASSERT_TRUE(WaitForEnd(1));
  EXPECT_TRUE(flags.HasFlag("LOCK_TAKE_ORDER"));
  EXPECT_FALSE(flags.HasFlag("LOCK_CLEAN_TABLE"));
  EXPECT_EQ(warehouse->GetItemAmount("RICE"), 7);
  EXPECT_EQ(warehouse->GetItemAmount("CUCUMBER"), 0);
  EXPECT_EQ(engine.clock.TimeScale(), 3);
  // The scale is 3 at this point, so 1 shows that a word which is no number brings back normal
  // speed instead of keeping the old one.
  Launch("TIMESCALE fast");
  ASSERT_TRUE(WaitForEnd(1));
  EXPECT_EQ(engine.clock.TimeScale(), 1);

  dynamic_cast<zones::AmbervineZoneController&>(*Get<zones::IZonesSystem>().Find("S01_PARKING"))
      .BuildInstantly();
  engine.RunFor(0.5);
  int before = cars.Count();
  double start = engine.clock.Time();
  // Two vehicles at one second each and one without delay make 2 x 1 + 1 x 0 = 2 seconds and three
  // vehicles. The count is a lower bound, so others may arrive meanwhile.
  Launch("SPAWN_VEHICLES 2 1\nSPAWN_VEHICLES 1 0 S01_COUNTER");
  ASSERT_TRUE(WaitForEnd());
  EXPECT_NEAR(engine.clock.Time() - start, 2, 0.1);
  EXPECT_GE(cars.Count(), before + 3);
  EXPECT_EQ(Errors(), std::set<std::string>());
}

// Gives each command not skipped below no argument, then one unknown name, then five arguments.
// The closing FLAGS line sets a flag named after the command, which proves that the script got
// past the three bad lines.
TEST_F(GuidedInput, EndsWhateverIsWrongInTheScript) {
  for (const BindingId& id :
       engine.scenes.Find("Game")->Services().IdsOf<tutorial::TxtCommandBase>()) {
    const std::string keyword = id.ToText();
    if (keyword.starts_with("WAIT_") && keyword != "WAIT_PATCH") continue;  // for any event
    Launch(keyword + "\n" + keyword + " NOBODY\n" + keyword + " NOBODY x x x x\nFLAGS " + keyword);
    for (int i = 0; i < 40 && !isDone; ++i) {
      if (player.CanTap("DialogBackgroundButton")) player.Tap("DialogBackgroundButton");
      engine.RunFor(0.5);
    }
    EXPECT_TRUE(isDone && Get<tutorial::ITutorialsFlagsService>().HasFlag(keyword)) << keyword;
  }
}

TEST_F(GuidedInput, ClearsTheStage) {
  auto opacity = [&](const Component& screen) {
    return screen.Object().GetElementGroup()->opacity;
  };
  auto& screens = Get<ui::AmbervineUISystem>();
  // Hiding the menu takes the header along: the second hide undoes HEADER SHOW, so the header ends
  // at opacity 0.
  Launch("MAINMENU HIDE\nHEADER SHOW\nMAINMENU hide\nOVERLAY SHOW 0.5 NO_WAIT");
  ASSERT_TRUE(WaitForEnd(1.5));
  EXPECT_FALSE(screens.MainMenu()->IsVisible());
  EXPECT_EQ(opacity(*screens.Header()), 0);
  EXPECT_LT(opacity(*engine.scenes.FindByName("BlackOverlay")->Get<Element>()), 0.1f);
  Launch("OVERLAY SHOW 0.5\nOVERLAY HIDE 0.5\nMAINMENU SHOW");
  ASSERT_TRUE(WaitForEnd(2));
  EXPECT_FALSE(engine.scenes.FindByName("BlackOverlay"));
  EXPECT_TRUE(screens.MainMenu()->IsVisible());
  EXPECT_EQ(opacity(*screens.Header()), 1);
  EXPECT_EQ(Errors(), std::set<std::string>());

  // A missing picture is logged, yet the script still holds after four seconds and ends only once
  // the player taps.
  Launch("GIF SHOW Nothing\nGIF HIDE");
  engine.RunFor(4);
  EXPECT_TRUE(log.Has(LogLevel::Error, "Content not found on resources: Ambervine/Gifs/Nothing"));
  EXPECT_FALSE(isDone);
  engine.input.Tap({270, 480});
  EXPECT_TRUE(WaitForEnd(1));
}

}  // namespace
}  // namespace ambervine::people
