/*
 * Starts the whole program on a temporary folder and drives the city through its services and
 * views, with real taps where the opening of menus is tested. Each Session is one run from start
 * to quit, and several on the same folder show what is kept between runs. A prepare function can
 * change the engine's scenes before the start, which is how tests alter the city or catch the
 * menus. Tests check isPlaying before they use services or zones, because those are looked up in
 * the Game scene without waiting for it.
 */
#include <cmath>
#include <set>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/application.h"
#include "economy/currencies/currency_service.h"
#include "economy/improvements/improvements_system.h"
#include "economy/level/player_level_system.h"
#include "economy/tips/tip_jar_system.h"
#include "economy/tips/tip_jar_view.h"
#include "engine/assets/content.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "engine/view/marks.h"
#include "engine/view/material.h"
#include "game/city/city_scene.h"
#include "game/system/game_system.h"
#include "kernel/data/record_table.h"
#include "shell/screens/ui_ports.h"
#include "world/builders/builders.h"
#include "world/camera/camera_service.h"
#include "world/city/city_system.h"
#include "world/city/city_view.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/energy/energy_system.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/game/next_step.h"
#include "zones/game/zone_build_use_case.h"
#include "zones/game/zones_shortcuts.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

/// One start of the program; saves stay in the folder.
struct Session {
  explicit Session(const Path& folder, const std::function<void(Engine&)>& prepare = {})
      : engine({.dataFolder = folder}), application(engine) {
    // Runs before the start, since scenes registered or extended here must be in place when the
    // application loads them.
    if (prepare) prepare(engine);
    application.Start();
    // Stays false if the game isn't playing within the time limit, so a failed start shows up in
    // the test's first assertion.
    isPlaying = engine.RunUntil(
        [this] {
          auto game = engine.scenes.FindAll<game::GameSystem>();
          // There is no game system until its scene is loaded, so the list is checked before its
          // first entry is read.
          return !game.empty() && game[0]->IsPlaying();
        },
        30);
  }
  // The scenes hear of the quit while engine and application still exist, as members are destroyed
  // after this body.
  ~Session() { engine.scenes.NotifyQuit(); }
  Container& Services() { return engine.scenes.Find("Game")->Services(); }
  zones::AmbervineZoneController& Zone(const std::string& id) {
    return dynamic_cast<zones::AmbervineZoneController&>(
        *Services().Get<zones::IZonesSystem>().Find(id));
  }
  bool LevelUp(const std::string& id) {
    return Services().Get<zones::ZoneBuildUseCase>().LevelUpZone(id);
  }
  double Money() {
    return Services().Get<economy::ICurrencyService>().MoneyController().GetAmount();
  }
  // The name of the scene shown for the zone tells its state: "table_00" is unbuilt,
  // "table_00_building" is in work and "table_01" is the first level.
  std::string LookOf(const std::string& id) {
    return Zone(id).AmbervineView()->SceneInstance()->Name();
  }

  // The log comes first, so that it is there for the whole life of the engine. The engine must
  // stand before the application, which is built with it.
  LogCapture log;
  Engine engine;
  Application application;
  bool isPlaying = false;
};

/// The city as it is while the game data lack the kind of its tables.
void HideZones(Engine& engine) {
  engine.scenes.Register(
      "VANTRY_01", {[&engine](Scene& scene) {
        auto city = LoadContent<game::CityRecord>(engine.assets, "cities/VANTRY_01");
        // A std::function, because the lambda calls itself for nested zones and needs a name that
        // exists before its body.
        std::function<void(std::vector<game::CityZoneRecord>&)> hide =
            [&](std::vector<game::CityZoneRecord>& zones) {
              // The table goes from this list first, and then the lists inside the remaining zones
              // are searched.
              std::erase_if(zones, [](const auto& zone) { return zone.id == "S01_TABLE_01"; });
              for (auto& zone : zones) hide(zone.zones);
            };
        hide(city.zones);
        game::BuildCity(scene, city);
      }},
      "Game");
}

class TheCity : public testing::Test {
 protected:
  // A new folder for each test, which lives longer than the sessions inside the test.
  TemporaryFolder folder;
};

TEST_F(TheCity, BuildsWhatThePlayerPaysFor) {
  Session game(folder.GetPath());
  ASSERT_TRUE(game.isPlaying);
  double money = game.Money();
  auto& player = game.Services().Get<economy::IPlayerLevelSystem>();
  const int experience = player.CurrentExperience();
  EXPECT_EQ(game.LookOf("S01_TABLE_01"), "table_00");
  zones::AmbervineZoneView& next = *game.Zone("S01_TABLE_03").AmbervineView();
  // The third table now needs the first one at level 1. ShowLevel is called again to apply this,
  // and as the first table is at level 0, the third is hidden.
  next.visibilityConditions = {{"S01_TABLE_01", 1}};
  next.ShowLevel(0);
  EXPECT_EQ(game.LookOf("S01_TABLE_03"), "table_Hidden");
  ASSERT_TRUE(game.LevelUp("S01_TABLE_01"));
  // Paid in full at the start of the work, not at its end.
  EXPECT_EQ(game.Money(), money - 40);
  EXPECT_EQ(game.LookOf("S01_TABLE_01"), "table_00_building");

  EXPECT_FALSE(game.LevelUp("S01_TABLE_01"));  // once at a time, and paid once
  EXPECT_EQ(game.Money(), money - 40);
  // The work ends within six seconds, but the zone then waits to be completed and refuses another
  // level until that is done.
  EXPECT_TRUE(game.engine.RunUntil(
      [&] { return game.Zone("S01_TABLE_01").Model().readyToCompleteBuild; }, 6));
  EXPECT_FALSE(game.LevelUp("S01_TABLE_01"));
  game.Services().Get<zones::ZoneBuildUseCase>().CompleteBuildingProcess("S01_TABLE_01");
  EXPECT_EQ(game.LookOf("S01_TABLE_01"), "table_01");
  // Completing the first table met the condition, and the third one appears without another call
  // to ShowLevel.
  EXPECT_EQ(game.LookOf("S01_TABLE_03"), "table_00");
  EXPECT_GT(player.CurrentExperience(), experience);
  EXPECT_EQ(game.log.Count(LogLevel::Error), 0);
}

/// With a view for a player who has come further, a cloud until then, and a lamp for the evening.
TEST_F(TheCity, MayChangeWithTheHourAndWithWhatThePlayerHasDone) {
  // Changes the loaded city record before it is built: it adds a camera, a cloud and a scheduled
  // object.
  Session game(folder.GetPath(), [](Engine& engine) {
    engine.scenes.Register("VANTRY_01", {[&engine](Scene& scene) {
                             auto city =
                                 LoadContent<game::CityRecord>(engine.assets, "cities/VANTRY_01");
                             city.cameras.push_back({.id = "FURTHER", .zoom = 0.9f, .left = 40});
                             FillFromJson(R"({
              "clouds": [{"until": 2, "place": [0, 5, 0]}],
              "scheduled": [{"from": 1900, "to": 100, "size": [1, 1, 1], "color": "paper"}]})",
                                          city);
                             game::BuildCity(scene, city);
                           }},
                           "Game");
  });
  ASSERT_TRUE(game.isPlaying);
  const world::CityView& view = *game.Services().Get<world::CitySystem>().CurrentLoadedCity()->View;
  EXPECT_FLOAT_EQ(view.GetCameraViewData("FURTHER")->zoom, 0.9f);
  // A name without a camera of its own must not be given the new one.
  EXPECT_NE(view.GetCameraViewData("FURTHER"), view.GetCameraViewData("ELSE"));

  const SceneObject& cloud = *view.Clouds->Object().Child(0);
  // The cloud stands up to and including step 2. Going from 3 down to 2 shows that it can also
  // come back.
  for (int step : {3, 2}) {
    view.Clouds->SetStep(step);
    EXPECT_EQ(cloud.IsActive(), step == 2);
  }
  const SceneObject& lamp = *view.Object().Find("Scheduled/Thing");
  // Times are hours times 100 plus minutes, so hour 20 gives 2005. The span from 1900 to 100 runs
  // over midnight: 2005 and 5 lie inside it, 1205 and 205 outside.
  for (auto [hour, isLit] : {std::pair(12, false), {20, true}, {0, true}, {2, false}}) {
    game.Services().Get<shell::ITimeService>().SetGameTime(100 * hour + 5);
    // The lamp follows the clock as the game runs, not at the moment the time is set.
    game.engine.RunFor(1);
    EXPECT_EQ(lamp.IsActive(), isLit) << hour;
  }
}

TEST_F(TheCity, RefusesWhatThePlayerCannotHave) {
  Session game(folder.GetPath());
  ASSERT_TRUE(game.isPlaying);
  auto& money = game.Services().Get<economy::ICurrencyService>().MoneyController();
  money.SetAmount(10);
  EXPECT_FALSE(game.LevelUp("S01_TABLE_01"));
  EXPECT_TRUE(
      game.log.Has(LogLevel::Error, "can't be upgraded, not enough money (have: 10, required: 40"));
  // A refused level takes nothing, not even the part the player could pay.
  EXPECT_EQ(money.GetAmount(), 10);

  // Money is now no obstacle, so the next refusal can come from energy alone.
  money.SetAmount(1e9);
  auto& generator = game.Zone("S01_ENERGY_GENERATOR");
  generator.Model().level = 0;  // no energy
  // The level was written straight into the model, so the energy values have to be worked out
  // again.
  game.Services().Get<zones::EnergySystem>().RefreshValues();
  EXPECT_FALSE(game.LevelUp("S01_TABLE_01"));
  EXPECT_TRUE(game.log.Has(LogLevel::Error, "because it has not enough energy"));
  // An unknown id is refused like the others and costs nothing.
  EXPECT_FALSE(game.LevelUp("NOWHERE"));
  EXPECT_EQ(money.GetAmount(), 1e9);
}

TEST_F(TheCity, ComesBackAsItWasLeft) {
  double money = 0;
  float remaining = 0;
  {
    Session game(folder.GetPath());
    ASSERT_TRUE(game.isPlaying);
    game.Services().Get<economy::ICurrencyService>().MoneyController().SetAmount(5000);
    ASSERT_TRUE(game.LevelUp("S01_SUPPLIERS"));
    ASSERT_TRUE(game.LevelUp("S01_TABLE_01"));
    // Long enough for the table, while the suppliers need about 20 seconds and have 14 left.
    game.engine.RunFor(6);
    game.Services().Get<zones::ZoneBuildUseCase>().CompleteBuildingProcess("S01_TABLE_01");
    // Both values are read just before the first session ends, so the second can be compared with
    // them directly.
    money = game.Money();
    remaining = game.Zone("S01_SUPPLIERS").Build->RemainingTime();
    EXPECT_NEAR(remaining, 14, 0.1);
  }
  Session game(folder.GetPath());
  ASSERT_TRUE(game.isPlaying);
  auto& builders = game.Services().Get<world::IBuildersService>();
  // One builder is still with the suppliers, and the one who made the table is free again.
  EXPECT_EQ(builders.IdleBuildersCount(), builders.TotalBuildersCount() - 1);
  EXPECT_EQ(game.Money(), money);
  EXPECT_EQ(game.LookOf("S01_TABLE_01"), "table_01");
  EXPECT_EQ(game.LookOf("S01_SUPPLIERS"), "suppliers_00_building");
  // The time left goes on from where it stopped, so the gap between the two runs doesn't count as
  // work.
  EXPECT_NEAR(game.Zone("S01_SUPPLIERS").Build->RemainingTime(), remaining, 0.1);
  // A little more than the 14 seconds that were left.
  game.engine.RunFor(15);
  EXPECT_TRUE(game.Zone("S01_SUPPLIERS").Model().readyToCompleteBuild);
  EXPECT_EQ(game.log.Count(LogLevel::Error), 0);
}

TEST_F(TheCity, KeepsWhatWaitsForThePlayerAndWhatItCannotPlace) {
  {
    Session game(folder.GetPath());
    ASSERT_TRUE(game.isPlaying);
    ASSERT_TRUE(game.LevelUp("S01_TABLE_01"));
    game.engine.RunFor(6);
    ASSERT_TRUE(game.Zone("S01_TABLE_01").Model().readyToCompleteBuild);
  }
  // Three further runs on one folder. The middle one has no such table and still has to start, and
  // the last shows that the table's saved state outlived a run that couldn't place it.
  for (bool isTableThere : {true, false, true}) {
    Session game(folder.GetPath(), [&](Engine& engine) {
      if (!isTableThere) HideZones(engine);
    });
    ASSERT_TRUE(game.isPlaying) << isTableThere;
    auto& zones = game.Services().Get<zones::IZonesSystem>();
    ASSERT_EQ(zones.Find("S01_TABLE_01") != nullptr, isTableThere);
    if (isTableThere) {
      EXPECT_TRUE(game.Zone("S01_TABLE_01").Model().readyToCompleteBuild);
    }
  }
}

TEST_F(TheCity, TakesResearchTokensForALevelThatCostsThem) {
  Session game(folder.GetPath());
  ASSERT_TRUE(game.isPlaying);
  auto& row = *game.Services().Get<kernel::GameTable<zones::AmbervineZoneStaticModel>>("zones").Get(
      "TABLE");
  // Written into the loaded table itself, so it holds for this session. The first level now costs
  // three tokens besides its money.
  row.buildTokenCost = {3};
  auto& tokens = game.Services().Get<economy::ICurrencyService>().ResearchTokensController();
  // One token short, while the money would do, so the refusal comes from the tokens.
  tokens.SetAmount(2);
  double money = game.Money();
  EXPECT_FALSE(game.LevelUp("S01_TABLE_01"));
  EXPECT_EQ(game.Money(), money) << "nothing is taken before everything is checked";
  tokens.SetAmount(5);
  EXPECT_TRUE(game.LevelUp("S01_TABLE_01"));
  // 5 - 3 = 2, taken once.
  EXPECT_EQ(tokens.GetAmount(), 2);
}

TEST_F(TheCity, CanBeBuiltToTheEnd) {
  Session game(folder.GetPath());
  ASSERT_TRUE(game.isPlaying);
  auto shortcuts = game.engine.scenes.FindAll<zones::ZonesShortcuts>().at(0);
  auto isSeen = [&](const char* id) {
    return game.Zone(id).AmbervineView()->SceneInstance()->IsActive();
  };
  EXPECT_FALSE(isSeen("S01_FISHING_PATCH_01"));
  // Takes what can be built as things stand. The patch becomes visible through this pass but isn't
  // raised by it.
  EXPECT_TRUE(shortcuts->TryLevelUpAllZones());
  EXPECT_EQ(game.Zone("S01_FISHING_PATCH_01").Model().level, 0);  // its farm wasn't there yet
  EXPECT_TRUE(isSeen("S01_FISHING_PATCH_01"));                    // now it is
  EXPECT_EQ(game.Zone("S01_ROOM").Model().level, 2);
  shortcuts->MaxAllZonesNoRestrictions();
  // Walks over all zones, so any zone added to the city has to reach its highest level here too.
  for (const zones::ZoneController* zone : game.Services().Get<zones::IZonesSystem>().All()) {
    EXPECT_TRUE(zone->IsAtMaxLevel()) << zone->Model().id;
  }
  game.engine.RunFor(1);
  EXPECT_EQ(game.log.Count(LogLevel::Error), 0);
}

/// Tells which menu of a zone was opened, instead of opening it.
struct Menus final : ui::IZoneMenus {
  void Open(const std::string& screen, const std::string& id) override {
    // Adds to the string and doesn't replace it, so two menus opened by one tap would both show.
    opened += screen + " " + id + " ";
  }
  std::string opened;
};

TEST_F(TheCity, OpensTheScreenOfWhatIsTapped) {
  // Declared before the session, because the scene's container is given a reference to it.
  Menus menus;
  Session game(folder.GetPath(), [&](Engine& engine) {
    engine.scenes.Extend(
        "Game", [&](Scene& scene) { scene.Services().Instance<ui::IZoneMenus>(menus).Instead(); });
  });
  ASSERT_TRUE(game.isPlaying);
  game.engine.RunFor(5);  // until the splash screen has gone
  auto& camera = game.Services().Get<world::CameraService>();
  auto tapAt = [&](const Vector3& place) {
    game.engine.input.Tap(camera.Camera().WorldToScreen(place));
    game.engine.RunFor(0.1);
    // Hands over what was opened and empties the string, so each check sees the result of its own
    // tap alone.
    return std::exchange(menus.opened, "");
  };
  auto tap = [&](const char* id) {
    return tapAt(game.Zone(id).AmbervineView()->Object().Position());
  };
  EXPECT_EQ(tap("S01_TABLE_01"), "NotBuiltMenu S01_TABLE_01 ");
  EXPECT_EQ(tap("S01_COUNTER"), "ZoneMenu S01_COUNTER ");
  EXPECT_EQ(tap("S01_KITCHEN_CONVERTER__NIGIRI"), "ZoneMenu S01_KITCHEN_CONVERTER__NIGIRI ");

  auto& tips = *game.Services().Get<economy::ITipJarSystem>().GetTipJar(economy::ROOM_TIP_ID);
  // With something in it, the jar takes the tap itself: it is emptied at once and no menu opens.
  // The money arrives later, when the coins do.
  tips.Add(50);
  double money = game.Money();
  EXPECT_EQ(tapAt(tips.View()->Object().Position()), "");
  EXPECT_EQ(tips.Amount(), 0);
  game.engine.RunFor(3);  // the coins fly
  EXPECT_EQ(game.Money(), money + 50);
  // The same spot now leads to the room, since an empty jar lets the tap through.
  EXPECT_EQ(tapAt(tips.View()->Object().Position()), "BuildMenu S01_ROOM ") << "it is empty";

  auto& selection = game.Services().Get<world::ISelectService>();
  // While a zone is locked, a tap on another opens nothing and a tap on the locked one works as
  // before.
  selection.Lock("S01_TABLE_01");
  EXPECT_EQ(tap("S01_COUNTER"), "");
  EXPECT_EQ(tap("S01_TABLE_01"), "NotBuiltMenu S01_TABLE_01 ");
  selection.Unlock();

  // Asks for a place about 141 from the middle of the city. The camera has to stop earlier, and
  // the middle of the screen must stay within 20.
  camera.CenterOn({100, 0, 100}, 0.3f);
  game.engine.RunFor(1);
  Vector3 seen = camera.ViewportToWorldPoint({0.5f, 0.5f});
  EXPECT_LT(std::hypot(seen.x, seen.z), 20) << "the city stays in sight";
}

TEST_F(TheCity, OpensThePlaceOfEachMark) {
  Menus menus;
  Session game(folder.GetPath(), [&](Engine& engine) {
    engine.scenes.Extend(
        "Game", [&](Scene& scene) { scene.Services().Instance<ui::IZoneMenus>(menus).Instead(); });
  });
  ASSERT_TRUE(game.isPlaying);
  game.engine.RunFor(5);  // until the splash screen has gone
  Ref<SceneObject> farm = game.Zone("S01_FISHING_FARM").AmbervineView()->Object();
  EXPECT_FALSE(farm->Find("Buildeable")->IsActiveInTree()) << "it is out of reach yet";
  // Built at once, so that the marks tapped below have something to stand on.
  for (const char* id : {"S01_PATCH_01", "S01_SUPPLIERS"}) game.Zone(id).BuildInstantly();
  for (auto* improvement : game.Services().Get<economy::IImprovementsSystem>().Improvements()) {
    improvement->SetLevel(improvement->GetMaxLevelForTier(0));
  }
  game.Services().Get<economy::ICurrencyService>().MoneyController().SetAmount(1e6);
  ASSERT_TRUE(game.LevelUp("S01_TABLE_01"));
  // More than the table needs, so it is ready but not completed, which its mark must show.
  game.engine.RunFor(6);
  auto& camera = game.Services().Get<world::CameraService>();
  auto tap = [&](const char* id, const char* mark) {
    // Taps the mark and not the zone's own position, and first checks that it can be seen.
    Ref<SceneObject> object = game.Zone(id).AmbervineView()->Object().Find(mark);
    EXPECT_TRUE(object->IsActiveInTree()) << id;
    game.engine.input.Tap(camera.Camera().WorldToScreen(object->Position()));
    game.engine.RunFor(0.1);
    return std::exchange(menus.opened, "");
  };
  EXPECT_EQ(tap("S01_FISHING_FARM", "Buildeable"), "BuildMenu S01_FISHING_FARM ");
  EXPECT_EQ(tap("S01_PATCH_01", "Upgradeable"), "CropsMenu S01_PATCH_01 ");
  // A table ready for completion opens the zone menu, though it has no finished level yet.
  EXPECT_EQ(tap("S01_TABLE_01", "ReadyToComplete"), "ZoneMenu S01_TABLE_01 ");
  const char* nigiri = "S01_KITCHEN_CONVERTER__NIGIRI";
  EXPECT_EQ(tap(nigiri, "Upgradeable"), std::string("ZoneMenu ") + nigiri + " ");

  auto& selection = game.Services().Get<world::ISelectService>();
  // The lock holds for marks as it does for the zones themselves.
  selection.Lock(nigiri);
  EXPECT_EQ(tap("S01_TABLE_01", "ReadyToComplete"), "");
  EXPECT_EQ(tap(nigiri, "Upgradeable"), std::string("ZoneMenu ") + nigiri + " ");
}

TEST_F(TheCity, CallsThePlayerToTheCheapestStep) {
  Session game(folder.GetPath());
  ASSERT_TRUE(game.isPlaying);
  auto& nextStep = game.Services().Get<zones::NextStep>();
  auto& money = game.Services().Get<economy::ICurrencyService>().MoneyController();
  // Runs a little longer than the pause between two looks, so the answer is fresh. Gives the cost
  // of the suggested zone, or -1 for none, which keeps "nothing to do" apart from a free step at
  // 0.
  auto costOfNext = [&] {
    game.engine.RunFor(zones::NextStep::SECONDS_BETWEEN_LOOKS + 0.1);
    const std::string& id = nextStep.ZoneId();
    return id.empty() ? -1.0f : game.Zone(id).BuildCost();
  };
  while (costOfNext() == 0) ASSERT_TRUE(game.LevelUp(std::string(nextStep.ZoneId())));
  // The free steps are used up by now, so the cheapest one costs money: 50 is enough for a table
  // at 40, and 39 isn't.
  money.SetAmount(50);
  EXPECT_EQ(costOfNext(), 40) << "a table";
  money.SetAmount(39);
  EXPECT_EQ(costOfNext(), -1);
}

TEST_F(TheCity, ShowsWhatCouldStandOnASpot) {
  Session game(folder.GetPath());
  ASSERT_TRUE(game.isPlaying);
  zones::AmbervineZoneView& view = *game.Zone("S01_TABLE_01").AmbervineView();
  // Gathers the different material names of all drawn parts. A single name in the result means
  // that every part has it, and "own" stands for parts without a set material.
  auto materials = [&] {
    std::set<std::string> names;
    for (const auto& part : view.SceneInstance()->GetAllInChildren<Drawable>()) {
      names.insert(part->material ? part->material->name : "own");
    }
    return names;
  };
  view.ShowPlaceholder();
  // The placeholder has the shape of the next level, though the model is still at level 0.
  EXPECT_EQ(game.LookOf("S01_TABLE_01"), "table_01");
  EXPECT_THAT(materials(), testing::ElementsAre("placeholder"));
  view.HidePlaceholder();
  EXPECT_EQ(game.LookOf("S01_TABLE_01"), "table_00");
  view.ShowSelectionHighlight();
  EXPECT_THAT(materials(), testing::ElementsAre("highlight"));
  // Showing a level puts the plain look back, which also ends the highlight.
  view.ShowLevel(0);
  EXPECT_THAT(materials(), testing::ElementsAre("own"));
}

}  // namespace
}  // namespace ambervine::app
