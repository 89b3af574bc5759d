/*
 * Checks the tutorials against the running game: which may begin after given progress, what
 * beginning one does to money, staff and plots, and whether their scripts name things that exist.
 * One fixture sets the progress by loading a made-up save part and then questions the tutorials
 * bound in the "Game" scene. A second builds on it and takes the scripts apart line by line,
 * comparing their words with commands, texts, assets, zones, scene objects and the program's own
 * source.
 */
#include <filesystem>
#include <iterator>
#include <sstream>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/new_game.h"
#include "core/assets/asset_provider.h"
#include "core/game/save_part.h"
#include "economy/research/investigations_system.h"
#include "engine/assets/assets.h"
#include "engine/assets/content.h"
#include "engine/engine.h"
#include "engine/objects/naming.h"
#include "engine/records/json.h"
#include "engine/storage/files.h"
#include "engine/texts/texts.h"
#include "people/clients/client_view.h"
#include "production/garden/plot_zone.h"
#include "shell/screens/ui_ports.h"
#include "tutorial/actors/dummies_system.h"
#include "tutorial/guide/tutorial_component.h"
#include "tutorial/guide/tutorial_progress_service.h"
#include "tutorial/guide/tutorials_system.h"
#include "tutorial/script/txt_command_base.h"
#include "tutorial/script/txt_command_engine.h"
#include "ui/player.h"
#include "world/camera/camera_service.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/next_step.h"
#include "zones/game/zone_build_use_case.h"

namespace ambervine::people {
namespace {

using tutorial::TutorialComponent;

class TutorialCatalogue : public NewGame {
 protected:
  TutorialComponent& Tutorial(const std::string& id) {
    // The prefix is added here, so tests use the short id. The result is dereferenced at once, so
    // the id must belong to a bound tutorial.
    return *engine.scenes.Find("Game")->Services().Find<TutorialComponent>("NEW_TUT_" + id);
  }
  /// What the player has done by now.
  void Complete(const std::vector<std::string>& ids, bool hasQuests = true) {
    // Goes through the same save part as a loaded game, so the tutorials see this progress as if
    // it had been saved. Each call hands over a list of its own, not an addition to the last.
    Value saved, list = Value::List();
    for (const std::string& id : ids) list.Append("NEW_TUT_" + id);
    saved.Set("completedTutorials", std::move(list));
    saved.Set("canDoTutorials", hasQuests);
    engine.scenes.Find("Game")->Services().Find<core::ISavePart>("tutorials")->LoadSaveModel(saved);
  }
  /// Those that could begin now.
  std::vector<std::string> Possible() {
    std::vector<std::string> possible;
    Container& services = engine.scenes.Find("Game")->Services();
    for (const BindingId& id : services.IdsOf<TutorialComponent>()) {
      auto* tutorial = services.Find<TutorialComponent>(id);
      // A tutorial whose goal is already reached is left out, even if its conditions to start are
      // met.
      if (tutorial->ShouldStart() && !tutorial->ShouldBeCompleted()) {
        // Cuts off the 8 characters of "NEW_TUT_", so "NEW_TUT_GARDEN_1" becomes "GARDEN_1".
        possible.push_back(id.ToText().substr(8));
      }
    }
    return possible;
  }
  void Build(const char* zoneId) {
    // The cast to a reference throws if the zone is of another kind, so a wrong id cannot pass
    // unnoticed.
    dynamic_cast<zones::AmbervineZoneController&>(*Get<zones::IZonesSystem>().Find(zoneId))
        .BuildInstantly();
  }
};

TEST_F(TutorialCatalogue, FollowsWhatThePlayerDoes) {
  using testing::ElementsAre;
  Complete({});
  EXPECT_THAT(Possible(), ElementsAre("INITIAL_1", "ENERGY_2"));
  Complete({"INITIAL_1", "INITIAL_2", "INITIAL_3", "WAREHOUSE"});
  EXPECT_THAT(Possible(), testing::Contains("GARDEN_1"));

  auto& money = Get<economy::ICurrencyService>().MoneyController();
  // With 10 in hand the lesson brings the player to 60, and with 1000 it adds nothing. Starting it
  // twice therefore does not pay twice.
  money.SetAmount(10);
  Tutorial("GARDEN_1").OnStart();
  EXPECT_EQ(money.GetAmount(), 60) << "the price of a patch";
  money.SetAmount(1000);
  Tutorial("GARDEN_1").OnStart();
  EXPECT_EQ(money.GetAmount(), 1000);
  Complete({}, false);
  EXPECT_THAT(Possible(), testing::Not(testing::Contains("EMPLOYEE")))
      << "there is nothing to farm";
  Build("S01_PATCH_01");
  EXPECT_THAT(Possible(), testing::Contains("EMPLOYEE"));
  // GARDEN_1 was in none of the lists loaded above, so its completion has to follow from the state
  // of the game.
  EXPECT_TRUE(Tutorial("GARDEN_1").ShouldBeCompleted());
  EXPECT_TRUE(Tutorial("WAREHOUSE").ShouldBeCompleted());

  auto& plot = *Get<zones::IZonesSystem>().FindBuiltZones<production::PlotZoneController>().at(0);
  // The plot is sown before the lesson begins, and beginning it must not set the plot back.
  plot.PlotModel().State = production::ePlotState::SEEDED;
  Tutorial("GARDEN_2").OnStart();
  EXPECT_EQ(plot.PlotModel().State, production::ePlotState::SEEDED) << "the rice that he has sown";
}

TEST_F(TutorialCatalogue, AsksForNothingThatIsUnderWay) {
  EXPECT_FALSE(Tutorial("INVESTIGATIONS").ShouldBeCompleted());
  // Starting is enough. No time passes before the question is asked again, so neither this
  // research nor the warehouse's level below has to be finished for its lesson to count as
  // completed.
  ASSERT_TRUE(
      Get<economy::IInvestigationsSystem>().TryStartInvestigation("INV_NIGIRI_KAPPA_RECIPE"));
  EXPECT_TRUE(Tutorial("INVESTIGATIONS").ShouldBeCompleted());

  EXPECT_FALSE(Tutorial("WAREHOUSE_FULL").ShouldBeCompleted());
  Get<zones::IZonesSystem>().Find("S01_WAREHOUSE")->Build->LevelUp(false);
  EXPECT_TRUE(Tutorial("WAREHOUSE_FULL").ShouldBeCompleted());
}

TEST_F(TutorialCatalogue, SellsNoWorkplaceBeforeAnybodyCanBeHired) {
  auto isForSale = [&] {
    return zones::NextStep::IsForSale(dynamic_cast<zones::AmbervineZoneController&>(
        *Get<zones::IZonesSystem>().Find("S01_ROOM_WORKSTATION_02")));
  };
  // Between the two questions only the saved progress differs, so it is the EMPLOYEE lesson that
  // puts the workplace on sale.
  Complete({});
  EXPECT_FALSE(isForSale());
  Complete({"EMPLOYEE"});
  EXPECT_TRUE(isForSale());
}

TEST_F(TutorialCatalogue, KeepsItsPromiseWhenThePlayerPays) {
  ui::Player player(engine);
  auto& money = Get<economy::ICurrencyService>().MoneyController();
  const auto& build = *Get<zones::IZonesSystem>().Find("S01_SUPPLIERS")->Build;
  Build("S01_KITCHEN_CONVERTER__MAKI");
  // The round without the promise comes first, because the second one starts a building that would
  // still be under way.
  for (bool isPromised : {false, true}) {
    Complete(isPromised ? std::vector<std::string>{"SUPPLIERS_1"} : std::vector<std::string>());
    money.SetAmount(899);  // a farmer has bought seed
    Get<ui::IZoneMenus>().Open("NotBuiltMenu", "S01_SUPPLIERS");
    player.WaitFor("NotBuiltMenu/close");
    engine.RunFor(1);
    // Without the promise the button may not be there to tap, so it is asked for first. The check
    // below then covers both rounds.
    if (player.CanTap("NotBuiltMenu/build")) player.Tap("NotBuiltMenu/build");
    EXPECT_EQ(build.IsBuilding(), isPromised);
  }
  // Of the 899 less than 100 is left: the promise lowers what is needed, but the player still
  // pays.
  EXPECT_LT(money.GetAmount(), 100);
  Build("S01_SUPPLIERS");
  EXPECT_FALSE(Get<zones::ZoneBuildUseCase>().HasEnoughResources("S01_SUPPLIERS"))
      << "only the first level was promised";
}

TEST_F(TutorialCatalogue, WidensTheView) {
  // Brings the view up to date with the progress, sends the camera towards a far corner and
  // measures how far from the origin the middle of the picture ends up. That shows the limit the
  // camera was held to.
  auto farthest = [&] {
    Get<tutorial::ITutorialsSystem>().UpdateTutorialVisuals();
    auto& camera = Get<world::CameraService>();
    camera.CenterOn({100, 0, 100}, 0);
    return glm::length(camera.ViewportToWorldPoint({0.5f, 0.5f}));
  };
  Complete({});
  const float first = farthest();
  Complete({"GARDEN_1"});
  EXPECT_GT(farthest(), first + 3);
}

/// The lesson opens its patches, and the dish waits for the first catch.
TEST_F(TutorialCatalogue, SpeaksOfTheFishFarmBeforeThereIsAnySalmon) {
  Complete({"INITIAL_1", "INITIAL_2", "INITIAL_3"});
  EXPECT_THAT(Possible(), testing::Not(testing::Contains("FISHING_FARM_2")));
  // Nothing else changes between the two questions, so the finished research alone makes the
  // lesson possible.
  Get<economy::IInvestigationsSystem>().TryFinishInvestigation("INV_NIGIRI_SAKE_RECIPE");
  EXPECT_THAT(Possible(), testing::Contains("FISHING_FARM_2"));
}

/// Whoever quits meanwhile begins anew, and nobody is hired twice.
TEST_F(TutorialCatalogue, PreparesTheFirstGuest) {
  auto staff = [&] { return Get<IEmployeesSystem>().EmployeeAmount(); };
  EXPECT_EQ(staff(), 2);
  Tutorial("INITIAL_1").OnStart();
  EXPECT_EQ(staff(), 2);
  EXPECT_TRUE(engine.scenes.FindByName("TUTORIAL_CLIENT"));
  // Brings the staff down to one, so the second start has somebody to replace. The first start
  // found both people there and hired nobody.
  Get<IEmployeesSystem>().FireEmployee(Waiter()->Id());
  Tutorial("INITIAL_1").OnStart();
  EXPECT_EQ(staff(), 2);
  EXPECT_TRUE(Waiter());
}

TEST_F(TutorialCatalogue, LetsOsseryWalkThroughTheCity) {
  // Runs a script to its end and tells whether it got there within 60 seconds, so a command that
  // never finishes fails the test instead of blocking it.
  auto play = [&](const std::string& script) {
    bool isDone = false;
    Get<tutorial::TxtCommandEngine>().Launch(
        script, [&] { isDone = true; }, "");
    return engine.RunUntil([&] { return isDone; }, 60);
  };
  auto& actors = Get<tutorial::DummiesSystem>();
  // The actor without an asset logs an error, yet the script goes on to its end.
  ASSERT_TRUE(play("SPAWN OSSERY S01_COUNTER\nSPAWN NOBODY S01_COUNTER"));
  tutorial::DummyController* ossery = actors.Find("OSSERY");
  ASSERT_TRUE(ossery);
  EXPECT_FALSE(actors.Find("NOBODY"));
  EXPECT_TRUE(log.Has(LogLevel::Error, "No asset at path Dummies/NOBODY"));
  Vector3 start = ossery->View().Position();
  ASSERT_TRUE(play("MOVE OSSERY S01_KITCHEN_CONVERTER__NIGIRI"));
  EXPECT_GT(glm::distance(start, ossery->View().Position()), 1);
  // The teleport brings him back to the counter. The second SPAWN names another place but finds
  // him present, and must leave him where he stands.
  ASSERT_TRUE(play("TELEPORT S01_COUNTER - OSSERY\nSPAWN OSSERY S01_PATCH_01"));
  EXPECT_EQ(ossery->View().Position(), start) << "he was there already";
  // NO_WAIT lets the next commands run while he is still walking, so the DESPAWN further down
  // takes away an actor on the move.
  ASSERT_TRUE(play("MOVE OSSERY S01_PATCH_01 NO_WAIT\nANIMATE OSSERY \"Idle\" 0.5 (0,90,0)"));
  // Counted from here because NOBODY has already left an error. Moving and removing an actor who
  // is gone may add none.
  const auto errors = log.Count(LogLevel::Error);
  ASSERT_TRUE(play("DESPAWN OSSERY\nMOVE OSSERY S01_PATCH_01\nDESPAWN OSSERY"));
  engine.RunFor(0.1);
  EXPECT_EQ(log.Count(LogLevel::Error), errors);
  EXPECT_FALSE(actors.Find("OSSERY"));
  EXPECT_TRUE(log.Has(LogLevel::Warning, "Can't despawn the current dummy with id OSSERY"));
}

TEST_F(TutorialCatalogue, LetsThePlayerAnswerOsseryAndNothingElse) {
  ui::Player player(engine);
  bool isDone = false;
  Get<tutorial::TxtCommandEngine>().Launch(
      "CHARACTER OSSERY\nSAY TUT_WELCOME\nSAY TUT_GUEST\nDIALOG HIDE", [&] { isDone = true; }, "");
  // One round for each SAY. The first tap brings up the whole text and the second goes on, while
  // the menu behind stays out of reach.
  for (int line = 0; line < 2; ++line) {
    engine.RunFor(1);
    EXPECT_FALSE(player.CanTap("MainMenu/settings"));
    player.Tap("DialogBackgroundButton");  // all of it is there
    player.Tap("DialogBackgroundButton");
  }
  EXPECT_TRUE(engine.RunUntil([&] { return isDone; }, 1));
}

/// Words in the scripts that nothing in the game knows.
class TutorialScripts : public TutorialCatalogue {
 protected:
  // The first word names the command and is also the key it is bound under, so a line needs at
  // least one word. A failed check lets the others go on, and the line is printed with it.
  void Check(const std::string& line) {
    std::istringstream text(line);
    std::vector<std::string> words{std::istream_iterator<std::string>(text), {}};
    const std::string& keyword = words.at(0);
    Container& services = engine.scenes.Find("Game")->Services();
    EXPECT_NO_THROW(services.Get<tutorial::TxtCommandBase>(keyword).Parse(line)) << line;
    if (keyword == "SAY") {
      for (const char* language : {"EN", "ES"}) {
        EXPECT_TRUE(texts["DIALOG"][words.at(1)][language].IsText()) << line;
      }
    }
    if (keyword == "FLAGS") {
      // Searched together with its quotes, so a flag that is merely part of a longer name does not
      // count.
      EXPECT_TRUE(IsInProgram('"' + words.at(1) + '"')) << line;
    }
    if (keyword == "GIF" && words.at(1) == "SHOW") {
      EXPECT_TRUE(engine.templates.Find("Ambervine/Gifs/" + words.at(2))) << line;
    }
    if (keyword == "IMAGE" && words.at(1) != "HIDE") {
      EXPECT_TRUE(Get<core::IAssetProvider>().ProvideResourceByName<Picture>(words.at(1))) << line;
    }
    if (keyword == "WAIT_EVENT") {
      EXPECT_TRUE(IsSent(words.at(1))) << line;
    }
    if (keyword == "CLICK") {
      // The event is the third word of a CLICK, but the second of a WAIT_EVENT.
      EXPECT_TRUE(IsSent(words.at(2))) << line;
    }
    for (const std::string& word : words) {
      // Takes the part after the last slash for the two prefixes and the whole word otherwise:
      // "UI/OPEN/QuestsMenu" gives "QuestsMenu". Names beginning with S01_ must be zones unless
      // they end in Widget, and names containing Menu must be in the scene.
      std::string name = word.substr(
          word.starts_with("UI/") || word.starts_with("ZONE/") ? word.rfind('/') + 1 : 0);
      if (name.starts_with("S01_") && !name.ends_with("Widget")) {
        EXPECT_TRUE(Get<zones::IZonesSystem>().Find(name)) << line;
      } else if (name.find("Menu") != std::string::npos) {
        EXPECT_TRUE(IsInScene(name)) << line;
      }
    }
  }
  /// "UI/OPEN/..." and the like end with a name.
  bool IsSent(const std::string& event) const {
    // Cuts the name off after the last slash, because the program adds it while running:
    // "UI/OPEN/QuestsMenu" is searched as a SendEvent with "UI/OPEN/". An event without a slash is
    // searched whole.
    auto name = event.rfind('/');
    return IsInProgram("SendEvent(\"" +
                       (name == std::string::npos ? event : event.substr(0, name + 1)) + '"');
  }
  bool IsInProgram(const std::string& text) const {
    return program.find(text) != std::string::npos;
  }
  bool IsInScene(const std::string& path) {
    // The callback returns false at the first match, which ends the visit and makes Visit return
    // false. Inactive objects are included, as a closed menu is still part of the scene.
    return !engine.scenes.Main().Visit(
        Inactive::Include, [&](const SceneObject& object) { return !IsCalled(object, path); });
  }
  Value texts;
  std::string program;  // all that is written in it
};

TEST_F(TutorialScripts, NameOnlyWhatExists) {
  // Texts and program have to be filled before the first line is checked, since Check reads both.
  texts.Set("DIALOG", LoadContent<Value>(engine.assets, "texts/DIALOG"));
  for (const auto& file :
       std::filesystem::recursive_directory_iterator(FindContentFolder().parent_path() / "src")) {
    // Only .cpp files are gathered, so an event or flag written in a header alone would be
    // reported as unknown. A file that cannot be read adds nothing.
    if (file.path().extension() == ".cpp") program += ReadFile(file.path()).value_or("");
  }
  for (const BindingId& id : engine.scenes.Find("Game")->Services().IdsOf<TutorialComponent>()) {
    // The script is found by the full id, prefix included, so a tutorial bound without a script of
    // that name stops the test here.
    auto script = engine.assets.Load<TextAsset>("tutorials/" + id.ToText());
    ASSERT_TRUE(script) << id.ToText();
    std::istringstream lines(script->text);
    for (std::string line; std::getline(lines, line);) Check(line);
  }
  EXPECT_EQ(Errors(), std::set<std::string>()) << "actors walk to places that are there";
}

}  // namespace
}  // namespace ambervine::people
