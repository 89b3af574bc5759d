/*
 * Writes small JSON content to a temporary folder, registers the looks in it as templates and
 * counts the things an instance is built of. Template paths join folder, file and key, such as
 * looks/stall_01 for key 01 of looks/stall.json. Tests that need further looks write their file
 * before they call RegisterLooks. Faults in the content are read back from the captured log.
 */
#include "world/looks/looks.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/scenery/thing.h"
#include "engine/space/colliders.h"
#include "shell/clock/time_service.h"
#include "zones/game/ambervine_zone_view.h"

namespace ambervine::world {
namespace {

class TheLooks : public testing::Test {
 protected:
  TheLooks() {
    WriteFile(content.GetPath() / "palette.json", R"({"red": "#FF0000"})");
    // The palette has no "main"; the looks that place a lamp give its colour themselves.
    WriteFile(content.GetPath() / "props.json",
              R"({"lamp": [{"size": [0.2, 1, 0.2], "color": "main"}]})");
    // Key 01 makes one box and three lamps, at x 1 and z 0, 1 and 2. Key 03 takes that over
    // without the lamps. In "building", "present" is the look of the level being built on, and
    // "site/small" points into another file.
    WriteFile(content.GetPath() / "looks" / "stall.json", R"({
      "01": [{"size": [2, 0, 1], "color": "red"},
             {"place": [1, 0, 0], "count": 3, "step": [0, 0, 1], "prop": "lamp", "color": "red"}],
      "03": [{"like": "01", "without": ["lamp"], "place": [0, 0, 2]}],
      "building": [{"like": "present"}, {"like": "site/small"}]})");
    WriteFile(content.GetPath() / "looks" / "site.json",
              R"({"small": [{"size": [1, 1, 1], "color": "red"}]})");
  }
  // Gives -1 for an unknown path, to tell it from 0 for a look without things. Instances stay in
  // the lasting scene, but the count covers just the new one.
  int ThingsOf(const char* path) {
    const Template* made = engine.templates.Find(path);
    if (!made) return -1;
    SceneObject& look = made->Instantiate(engine.scenes.Lasting());
    return static_cast<int>(look.GetAllInChildren<Thing>().size());
  }
  // The order matters: the engine is given the folder's path, so the folder is made before it and
  // destroyed after it. The log also precedes the engine, to be there while it starts.
  TemporaryFolder content;
  LogCapture log;
  Engine engine{{.contentFolder = content.GetPath()}};
};

TEST_F(TheLooks, TakeOverOtherLevels) {
  RegisterLooks(engine.templates, engine.assets, engine.models);
  EXPECT_EQ(ThingsOf("looks/stall_01"), 4);
  EXPECT_EQ(ThingsOf("looks/stall_02"), 4) << "a level without a look has that of the one below";
  EXPECT_EQ(ThingsOf("looks/stall_03"), 1);
  EXPECT_EQ(ThingsOf("looks/stall_03_building"), 2) << "what stands there, and the site on it";
  EXPECT_EQ(ThingsOf("looks/stall_Hidden"), 0);
  EXPECT_EQ(ThingsOf("looks/site_small"), 1);
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(TheLooks, SayWhereTheBarOfABuildStandsAndHideTheirMark) {
  WriteFile(content.GetPath() / "looks" / "spot.json", R"({
    "00": [{"place": [2, 0, 0], "prop": "lamp", "color": "red", "isBuildMark": true}],
    "01": [{"like": "yard", "place": [0, 0, 3]}],
    "yard": [{"place": [1, 2, 0], "pivot": "build"}]})");
  RegisterLooks(engine.templates, engine.assets, engine.models);
  auto make = [&](const char* path) -> SceneObject& {
    return engine.templates.Find(path)->Instantiate(engine.scenes.Lasting());
  };
  SceneObject& empty = make("looks/spot_00");
  // A build mark starts hidden, and hidden things are not counted. Show() brings the lamp into the
  // count.
  EXPECT_TRUE(empty.GetAllInChildren<Thing>().empty());
  empty.Get<zones::AmbervineZoneVisualData>()->zoneIndicator->Show();
  EXPECT_EQ(empty.GetAllInChildren<Thing>().size(), 1u);
  auto site = make("looks/spot_01").Get<zones::AmbervineZoneVisualData>();
  // The yard's pivot at (1, 2, 0) is shifted by the (0, 0, 3) where the yard is placed.
  EXPECT_EQ(site->buildIndicatorPivot->Position(), Vector3(1, 2, 3));
}

TEST_F(TheLooks, MayChangeWithTheHour) {
  WriteFile(content.GetPath() / "looks" / "inn.json", R"({
    "01": [{"from": 1900, "to": 500, "prop": "lamp", "color": "red"}]})");
  RegisterLooks(engine.templates, engine.assets, engine.models);
  engine.Services().Install(shell::ClockInstaller{});
  auto& clock = engine.Services().Get<shell::TimeService>();
  auto& view = engine.scenes.Main().Create("Inn").Add<zones::ZoneView>();
  view.templateFolder = "looks";
  view.templatePrefix = "inn";
  view.Initialize();
  view.ShowLevel(1);
  // The window from 1900 to 500 runs over midnight: 2000 and 200 lie in it, 1200 and 600 do not.
  // Level 1 is shown once, before the loop, so the clock alone has to switch the lamp.
  for (const auto& [hour, isSeen] : {std::pair(12, false), {20, true}, {2, true}, {6, false}}) {
    clock.SetGameTime(100 * hour);
    clock.Tick(1);
    EXPECT_EQ(view.SceneInstance()->GetAllInChildren<Thing>().size(), isSeen ? 1u : 0u) << hour;
  }
}

TEST_F(TheLooks, NameWhatTheContentLacks) {
  WriteFile(content.GetPath() / "looks" / "odd.json", R"({
    "01": [{"like": "07"}, {"prop": "moon"}, {"size": [1, 1, 1], "color": "beige", "pattern": "dots",
            "shape": "cone"}]})");
  RegisterLooks(engine.templates, engine.assets, engine.models);
  // A faulty part must not stop the rest: something is still built, and all five faults are
  // logged. A "like" that names a missing level is an error, whereas asking for the template of a
  // missing level gives the one below.
  EXPECT_GT(ThingsOf("looks/odd_01"), 0);
  for (const char* name : {"odd/07", "prop moon", "colour beige", "pattern dots", "shape cone"}) {
    EXPECT_TRUE(log.Has(LogLevel::Error, name)) << name;
  }
}

}  // namespace
}  // namespace ambervine::world
