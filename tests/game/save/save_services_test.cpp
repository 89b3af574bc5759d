/*
 * Follows a save document into the game and back out again. LoadPersistentData chooses and loads a
 * city and then hands each domain its part; GeneratePersistentModel collects the parts into the
 * same document. The doubles append what they receive to one shared string, with a bracket where
 * loading starts and ends, so a single comparison shows both the values and their order. The
 * fixture's Load clears that string, sets the wanted city and waits for the loading flag to fall.
 * In an event's city some parts come from the event's progress instead of the main document.
 */
#include "game/save/save_services.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/game/save_part.h"
#include "economy/research/investigations_system.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "game/save/save_document.h"
#include "game/system/game_installer.h"
#include "game/system/game_system.h"
#include "kernel/time/server_time_controller.h"
#include "liveops/events/rotating_events_system.h"
#include "shell/data/game_static_model.h"
#include "world/city/city_system.h"
#include "world/city/city_view.h"

namespace ambervine::game {
namespace {

std::string heard;

struct Improvements final : core::ISavePart {
  Value GenerateSaveModel() const override { return "saved"; }
  void LoadSaveModel(const Value& part) override { heard += "improvements:" + part.AsText() + " "; }
};
// Has nothing to save, so it stands for a domain whose stored part has to survive a new save.
struct Managers final : core::ISavePart {
  void LoadSaveModel(const Value& part) override { heard += "managers:" + part.AsText() + " "; }
};
struct Employees final : core::ISavePart {
  void PostLoad() override { heard += "employees"; }
};
struct Grant final : economy::IGiveRecipeInvestigationsToOldUsersGameService {
  bool GiveInvestigations() override { return isThere; }
  bool isThere = false;
};
struct Events final : liveops::IRotatingEventsPersistenceService {
  // True means that the event has ended, and the player is then sent to his last main city.
  bool LoadPersistentModel(const Value&) override { return isOver; }
  // Progress may be carried on only if it was made in XMAS; that of any other event is dropped.
  bool ShouldLoadPreviousEventProgress(const std::string& id) const override {
    return id == "XMAS";
  }
  std::string GetCurrentEventID() const override { return "XMAS"; }
  bool isOver = false;
};
struct Saves final : kernel::ISaveService {
  void Initialize() override {}
  void Dispose() override {}
  void Load(Listener) override {}
  void Save(Listener) override {}
  void ForceSaveInRemote(Listener) override {}
  kernel::SaveDocument GetPersistentModel() const override { return document; }
  bool IsLoading() const override { return isLoading; }
  void SetIsLoading(bool value) override {
    isLoading = value;
    heard += value ? "[" : "]";
  }
  std::shared_ptr<AmbervineGamePersistentModel> document =
      std::make_shared<AmbervineGamePersistentModel>();
  bool isLoading = false;
};

/// The cities MAIN_01 and, of an event, NORTH_02.
class SaveServices : public testing::Test {
 protected:
  SaveServices() {
    heard.clear();
    Container& services = engine.Services();
    services.Install<shell::GameDataInstaller>();
    auto& world = engine.scenes.Main().Create("World").Add<GameSystem>();
    services.Install(AmbervineGameInstaller{engine.assets, world});
    services.Instance<core::ISavePart>(improvements).WithId("improvements");
    services.Instance<core::ISavePart>(managers).WithId("managers");
    services.Instance<core::ISavePart>(employees).WithId("employees");
    services.Instance<liveops::IRotatingEventsPersistenceService>(events);
    services.Instance<economy::IGiveRecipeInvestigationsToOldUsersGameService>(grant);
    services.Instance<kernel::ISaveService>(saves);
    services.Single<kernel::ServerTimeController>();
    FillFromJson(R"({"cities": {"MAIN_01": {"id": "MAIN_01", "sceneName": "MAIN_01"},
        "NORTH_02": {"id": "NORTH_02", "sceneName": "NORTH_02", "isEvent": true}}})",
                 services.Get<kernel::GameStaticModel>());
    for (const char* scene : {"MAIN_01", "NORTH_02"}) {
      engine.scenes.Register(scene, {[](Scene& scene) {
                               SceneObject& city = scene.Create("City");
                               city.SetTag(world::CitySystem::CITY_TAG);
                               city.Add<world::CityView>();
                             }});
    }
    services.Get<world::CitySystem>().Initialize();
    // A version above 0 keeps the document from counting as an old user's, so the grant plays no
    // part unless a test sets it back.
    saves.document->version = 1;
    saves.document->parts["improvements"] = "main";
    saves.document->parts["managers"] = "all";
    saves.document->lastMainCityId = "MAIN_01";
    // The same domain has a different text in the main parts and in the event's, so the string
    // heard tells which of them was used.
    saves.document->rotatingEventProgress.parts["improvements"] = "event";
  }
  // Returns the id of the city that was really loaded, which may differ from the wanted one, or an
  // empty text if there is none. An empty cityId leaves the choice to the service.
  std::string Load(const std::string& cityId) {
    heard.clear();
    saves.document->cityId = cityId;
    engine.routines.Start(
        engine.Services().Get<AmbervinePersistentModelLoadService>().LoadPersistentData(
            saves.document));
    EXPECT_TRUE(engine.RunUntil([this] { return !saves.isLoading; }, 5));
    auto* city = engine.Services().Get<world::CitySystem>().CurrentLoadedCity();
    return city ? city->staticModel.id : "";
  }

  LogCapture log;
  Improvements improvements;
  Managers managers;
  Employees employees;
  Events events;
  Grant grant;
  Saves saves;
  // Declared last and so destroyed first, while the doubles bound in its container still exist.
  Engine engine;
};

TEST_F(SaveServices, LoadTheCityAndThenEveryDomain) {
  saves.document->cityLevel = 7;  // which is no more
  EXPECT_EQ(Load(""), "MAIN_01");
  // The improvements are given once ahead of the others and again in their turn. PostLoad comes
  // after all the parts, so a domain can rely there on the others having been restored.
  EXPECT_EQ(heard, "[improvements:main managers:all improvements:main employees]");

  // Once the city system is disposed of, no city can be loaded. The flag must be lowered even
  // then, or whoever waits for the end of loading would wait on.
  engine.routines.Start(engine.Services().Get<world::CitySystem>().DisposeAndWait());
  engine.RunFor(0.5);
  EXPECT_EQ(Load(""), "");
  EXPECT_EQ(heard, "[]") << "nothing is restored without a city";
}

TEST_F(SaveServices, KeepTheCityOfAnEventApart) {
  auto& progress = saves.document->rotatingEventProgress;
  progress.eventID = "XMAS";
  EXPECT_EQ(Load("NORTH_02"), "NORTH_02");
  EXPECT_THAT(heard, testing::StartsWith("[improvements:event managers:all"));
  progress.eventID = "EASTER";  // an older one
  EXPECT_EQ(Load("NORTH_02"), "NORTH_02");
  // The progress belongs to another event, so the improvements get an empty part and the city
  // starts afresh. The managers aren't bound to the city and still get theirs from the main
  // document.
  EXPECT_THAT(heard, testing::StartsWith("[improvements: managers:all"));

  // Saving in an event's city writes to the event's progress only. The main city's part, timestamp
  // and id stay as they were, so that the player can go back to it, and the progress takes on the
  // id of the current event.
  engine.Services().Get<kernel::IPersistentModelGeneratorService>().GeneratePersistentModel();
  EXPECT_EQ(saves.document->parts["improvements"].AsText(), "main");
  EXPECT_EQ(saves.document->timestamp, 0);
  EXPECT_EQ(saves.document->lastMainCityId, "MAIN_01");
  EXPECT_EQ(progress.parts["improvements"].AsText(), "saved");
  EXPECT_EQ(progress.eventID, "XMAS");
  EXPECT_GT(progress.timestamp, 0);
  // The document counts as saved at the later of the two timestamps, here the event's, since the
  // main one is still 0.
  EXPECT_EQ(saves.document->SavedAt(), progress.timestamp) << "newer than the main city's";
  EXPECT_EQ(saves.document->parts["managers"].AsText(), "all")
      << "nobody there to say anything new";

  events.isOver = true;
  EXPECT_EQ(Load("NORTH_02"), "MAIN_01");
  EXPECT_THAT(heard, testing::StartsWith("[improvements:main"));
  // No such city is in the data. It must not matter as long as the wanted city itself can be
  // loaded.
  saves.document->lastMainCityId = "MAIN_02";  // he has just left it for good
  EXPECT_EQ(Load("MAIN_01"), "MAIN_01");
}

TEST_F(SaveServices, TakeAPartBackAsSoonAsItCanBeRead) {
  struct Picky final : core::ISavePart {
    void LoadSaveModel(const Value& part) override {
      // Stands for a domain that can't read an older form of its record. Anything but a text is
      // accepted and leaves "none" in loaded.
      if (part.IsText() && !canRead) throw JsonError("no texts");
      loaded = part.AsText("none");
    }
    Value GenerateSaveModel() const override { return 7; }
    bool canRead = false;
    std::string loaded;
  } picky;
  engine.Services().Instance<core::ISavePart>(picky).WithId("quests");
  saves.document->parts["quests"] = "old";
  // On the first start the text fails, the domain gets an empty part and later saves its 7. The
  // old text is put aside under another name, so that the 7 doesn't overwrite it. The second start
  // shows that one more failed attempt doesn't lose it either.
  for (int start = 0; start < 2; ++start) {
    Load("MAIN_01");
    EXPECT_EQ(picky.loaded, "none");
    EXPECT_TRUE(log.Has(LogLevel::Error, "The saved part quests can't be read: no texts"));
    engine.Services().Get<kernel::IPersistentModelGeneratorService>().GeneratePersistentModel();
    EXPECT_EQ(saves.document->parts["quests"], Value(7)) << "what he goes on with";
  }
  // The text put aside is tried before the newer 7 and wins as soon as it can be read. Its copy is
  // then removed, or it would replace newer progress at each later start.
  picky.canRead = true;
  Load("MAIN_01");
  EXPECT_EQ(picky.loaded, "old");
  EXPECT_FALSE(saves.document->parts.contains("questsUnreadable"));
}

TEST_F(SaveServices, MendOldDocumentsOnceThatIsPossible) {
  saves.document->version = 0;
  // The version is set to 0 once, before the loop. The first save must leave it so while nothing
  // could be granted, or the second round would have no old user left to mend.
  for (bool isThere : {false, true}) {
    grant.isThere = isThere;
    Load("MAIN_01");
    engine.Services().Get<kernel::IPersistentModelGeneratorService>().GeneratePersistentModel();
    EXPECT_EQ(saves.document->IsAnOldUser(), !isThere);
  }
}

}  // namespace
}  // namespace ambervine::game
