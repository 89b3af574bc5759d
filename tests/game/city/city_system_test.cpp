/*
 * Loads and leaves cities through CitySystem and checks the order of events, the scenes that
 * remain, and which city a save names. The fixture puts together the services of the game, fills
 * the static model from JSON, and registers a small scene for each city. Loading is a routine, so
 * nothing happens until the engine runs, which Run takes care of.
 */
#include "world/city/city_system.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "game/system/game_installer.h"
#include "game/system/game_system.h"
#include "shell/data/game_static_model.h"
#include "world/city/city_view.h"

namespace ambervine::world {
namespace {

// Notes the events in order. After loading it also tells whether the city found its view in the
// scene: "seen" or "blind".
struct Listener final : ICityEventListener {
  std::string heard;
  void BeforeCitySceneLoaded(const City& city) override {
    heard += "load " + city.CityCode() + " ";
  }
  void OnCitySceneLoaded(const City& city) override { heard += city.View ? "seen " : "blind "; }
  void BeforeCitySceneUnloaded(const City&) override { heard += "leave "; }
  void OnCitySceneUnloaded(const City&) override { heard += "left "; }
};

/// The main cities A_02 and A_03 and the city N_01 of an event.
class Cities : public testing::Test {
 protected:
  Cities() {
    Container& services = engine.Services();
    services.Install<shell::GameDataInstaller>();
    auto& world = engine.scenes.Main().Create("World").Add<game::GameSystem>();
    services.Install(game::AmbervineGameInstaller{engine.assets, world});
    services.Instance<ICityEventListener>(listener);
    // The cities are deliberately out of order, and one has no number in its id. All this has to
    // be in the model before Initialize reads it.
    FillFromJson(R"({"cities": {"N_01": {"id": "N_01", "sceneName": "north", "isEvent": true},
        "A_03": {"id": "A_03", "sceneName": "empty"}, "A_02": {"id": "A_02", "sceneName": "south"},
        "A_B": {"id": "A_B"}}})",
                 services.Get<kernel::GameStaticModel>());
    for (const char* name : {"north", "south"}) {
      engine.scenes.Register(name, {[](Scene& scene) {
                               SceneObject& city = scene.Create("City");
                               // The tag is how the system finds the city's object in a loaded
                               // scene.
                               city.SetTag(CitySystem::CITY_TAG);
                               city.Add<CityView>();
                             }});
    }
    // A scene without a tagged object, for the case that a city has no view.
    engine.scenes.Register("empty", {});
    cities = &services.Get<CitySystem>();
    cities->Initialize();
  }
  void Run(Routine routine) {
    engine.routines.Start(std::move(routine));
    engine.RunFor(0.2);
  }
  // Stands before the engine, so it already catches what is logged while the fixture is being
  // built. It and the listener also outlive the engine.
  LogCapture log;
  Listener listener;
  Engine engine;
  CitySystem* cities;
};

TEST_F(Cities, AreOrderedAndHaveTheirLevels) {
  // Logged by Initialize in the fixture. The city is left out of the list below as well.
  EXPECT_TRUE(log.Has(LogLevel::Error, "A_B"));
  std::string order;
  for (const auto& city : cities->Cities()) order += city->staticModel.id + " ";
  EXPECT_EQ(order, "A_02 A_03 N_01 ");
  EXPECT_EQ(LevelOfCity("NEW_TOWN_07"), 7);
  // The first number in the name counts, so it is 2 and not 7, and a name without a number gives
  // 0.
  EXPECT_EQ(LevelOfCity("TOWN_2_07"), 2);
  EXPECT_EQ(LevelOfCity("TOWN"), 0);
}

TEST_F(Cities, AreLoadedOneAtATime) {
  EXPECT_FALSE(cities->IsCurrentCity(2));
  Run(cities->LoadCity(2));
  EXPECT_TRUE(cities->IsCurrentCity(2));
  EXPECT_EQ(std::exchange(listener.heard, ""), "load C02 seen ");
  Run(cities->LoadCity(9));  // unknown: all stays
  EXPECT_TRUE(cities->IsCurrentCity(2));
  Run(cities->LoadCity(1));
  // N_01 is the city of level 1 and is marked as an event in the model.
  EXPECT_TRUE(cities->IsEvent());
  EXPECT_FALSE(engine.scenes.IsLoaded("south"));
  Run(cities->LoadCity(3));
  // Each change leaves the old city completely before the next is loaded. The attempt with the
  // unknown 9 left no trace here.
  EXPECT_EQ(listener.heard, "leave left load C01 seen leave left load C03 blind ");
  EXPECT_TRUE(log.Has(LogLevel::Error, "Unable to find gameobject with tag CityView"));
  Run(cities->DisposeAndWait());
  EXPECT_FALSE(engine.scenes.IsLoaded("empty"));
  EXPECT_TRUE(cities->Cities().empty());
}

TEST_F(Cities, TheLastOfTwoLoadsAtOnceStays) {
  Run(cities->LoadCity(3));
  // Started but not waited for, so the next load comes while this one is under way. Its scene must
  // not be left over at the end.
  engine.routines.Start(cities->LoadCity(1));
  Run(cities->LoadCity(2));
  EXPECT_TRUE(cities->IsCurrentCity(2));
  EXPECT_TRUE(engine.scenes.IsLoaded("south"));
  EXPECT_FALSE(engine.scenes.IsLoaded("north"));
}

TEST_F(Cities, RememberWhereThePlayerGoesNext) {
  auto& persistence = engine.Services().Get<CityPersistenceUseCases>();
  EXPECT_EQ(persistence.GetCurrentLoadedMainCity(), "A_02");
  Run(persistence.LoadPersistentData("A_03"));
  EXPECT_EQ(persistence.GeneratePersistentData(), "A_03");
  cities->SetCityToLoad(9);
  cities->SetCityToLoad(2);
  EXPECT_EQ(persistence.GeneratePersistentData(), "A_02");
  // What is loaded and what is saved differ now: the player is still in A_03, and the save already
  // names the city to go to.
  EXPECT_EQ(persistence.GetCurrentLoadedMainCity(), "A_03");
  Run(cities->DisposeAndWait());
  cities->Initialize();
  // The choice outlasts disposing and initialising again.
  EXPECT_EQ(persistence.GeneratePersistentData(), "A_02");
}

}  // namespace
}  // namespace ambervine::world
