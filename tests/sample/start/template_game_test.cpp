#include "sample/start/template_game.h"

#include <gmock/gmock.h>

#include "engine/engine.h"
#include "generic/buildings/building_system.h"
#include "kernel/boot/restart_manager.h"
#include "kernel/user/user_controller.h"
#include "sample/town/city_building_menu.h"
#include "ui/player.h"

namespace ambervine::sample {
namespace {

/// Runs the program with the town, and presses its buttons.
struct Mayor {
  explicit Mayor(const Path& folder) : engine({.dataFolder = folder}) {
    game.Start();
    player.WaitFor("CityBuildingMenu/create", 30);
  }
  CityBuildingMenu& Town() { return *engine.scenes.FindAll<CityBuildingMenu>().at(0); }
  /// What the town says of it.
  std::string Press(std::string_view button) {
    player.Tap("CityBuildingMenu/" + std::string(button));
    engine.RunFor(0.2);
    return Town().resultLabel.text;
  }
  std::string Raise(const std::string& type) {
    auto& types = Town().templateIds;
    int index = 0;
    while (types[index].TemplateId() != type) ++index;
    types[index].InvokeClick();
    return Press("create");
  }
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
  int Gold() { return engine.Services().Get<kernel::UserController>().GetResourceAmount("gold"); }

  Engine engine;
  TemplateGame game{engine};
  ui::Player player{engine};
};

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
    EXPECT_THAT(left, testing::MatchesRegex("BUILD TIME LEFT: [345]s, BOOST TIME LEFT: 0s"));
    mayor.engine.RunFor(15);  // 7200 an hour, after five seconds of building
    EXPECT_EQ(mayor.Town().statsLabel.text.substr(mayor.Town().statsLabel.text.find(", ")),
              ", template: MARKET, level: 0");
    int before = mayor.Gold();
    EXPECT_THAT(mayor.Press("collect"), testing::HasSubstr("resource id: gold"));
    gold = mayor.Gold();
    EXPECT_GT(gold, before + 10);
    EXPECT_EQ(mayor.Town().buildings.Count(), 2);
  }
  Mayor mayor(folder.GetPath());
  EXPECT_EQ(mayor.Town().buildings.Count(), 2);
  EXPECT_EQ(mayor.Gold(), gold);

  mayor.engine.Services().Get<kernel::RestartManager>().Restart();
  mayor.engine.RunFor(3);
  EXPECT_EQ(mayor.Town().buildings.Count(), 2);
  mayor.Select("MARKET");
  EXPECT_THAT(mayor.Press("collect"), testing::HasSubstr("SUCCESS, resources collected"));
}

TEST(TemplateGame, FirstConstructionThatIsCancelledLeavesNothing) {
  TemporaryFolder folder;
  Mayor mayor(folder.GetPath());
  mayor.Raise("MAIN_BUILDING");
  mayor.Raise("MARKET");
  mayor.Select("MARKET");
  EXPECT_EQ(mayor.Press("cancel"), "SUCCESS");
  EXPECT_EQ(mayor.Town().buildings.Count(), 1);
  EXPECT_EQ(mayor.Town().statsLabel.text, "NO BUILDING SELECTED");
}

}  // namespace
}  // namespace ambervine::sample
