/*
 * Tests the system that runs tutorials one at a time: when one may start, when it counts as done,
 * what listeners hear and what the save keeps. The fixture pairs three conditions, whose answers a
 * test can change, with short scripts in a temporary content folder. It loads an empty save and
 * initializes the system, but leaves enabling it to the test. A started tutorial advances with
 * engine time, so tests let the engine run and then read the listener's text or the progress. The
 * last test has an engine of its own and ends a container while a lesson in it is still under way.
 */
#include "tutorial/guide/tutorials_system.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "kernel/user/user_model.h"
#include "people/clients/clients_system.h"
#include "shell/game/game_root.h"
#include "shell/screens/open_screens.h"
#include "tutorial/actors/dummies_system.h"
#include "tutorial/guide/first_tutorials.h"
#include "tutorial/guide/tutorial_component.h"
#include "tutorial/guide/tutorial_progress_service.h"
#include "tutorial/guide/tutorials_flags_service.h"
#include "tutorial/tutorial_installer.h"
#include "world/city/city_system.h"
#include "world/world_ports.h"

namespace ambervine::tutorial {
namespace {

/// May start and is done as the test says.
template <int number>
struct Condition final : TutorialComponent {
  // The number does nothing but give each tutorial a type of its own, so that each can be a single
  // service and be cast back to in Get.
  bool ShouldStart() const override { return mayStart; }
  bool ShouldBeCompleted() const override { return isDone; }
  void OnStart() override { ++starts; }
  bool mayStart = false, isDone = false;
  int starts = 0;
};

// Writes what it hears into one string, so that a test checks the order along with the events: +
// started, = counted as done without play, - finished.
struct Listener final : ITutorialEventsListener {
  void OnTutorialStarted(const std::string& id) override { heard += "+" + id + " "; }
  void OnTutorialAutocompleted(const std::string& id) override { heard += "=" + id + " "; }
  void OnTutorialFinished(const std::string& id) override { heard += "-" + id + " "; }
  void OnReturnToGameplay() override { heard += "free "; }
  std::string heard;
};

struct Camera final : world::IAmbervineCameraGameService {
  void RefreshCameraBounds(bool) override { ++refreshed; }
  int refreshed = 0;
};

struct Screens final : ui::IOpenScreens {
  bool IsNavigating() const override { return isNavigating; }
  bool isNavigating = false;
};

/// Three tutorials, whose scripts take a second each.
class Tutorials : public testing::Test {
 protected:
  Tutorials() {
    // A script is found by the id of its tutorial, so the file names have to match the ids given
    // below.
    for (const char* id : {"ONE", "TWO", "THREE"}) {
      WriteFile(content.GetPath() / "tutorials" / (std::string(id) + ".txt"), "WAIT 1\n");
    }
    services.Install<ScriptInstaller>();
    // The tests rely on this order: ONE is tried before TWO, and they are reported and saved as
    // ONE, TWO, THREE.
    services.Single<Condition<1>, TutorialComponent>().WithId("ONE");
    services.Single<Condition<2>, TutorialComponent>().WithId("TWO");
    services.Single<Condition<3>, TutorialComponent>().WithId("THREE");
    services.Single<TutorialsSystem, TutorialsSystem, ITutorialsSystem>();
    services.Single<TutorialProgressService, TutorialProgressService, ITutorialProgressService>();
    services.Single<TutorialsFlagsService, ITutorialsFlagsService>();
    services.Single<ITutorialSettingsRepository>();
    services.Single<DummiesSystem>();
    services.Single<kernel::UserModel>();
    services.Single<world::CitySystem>();
    services.Single<world::ISelectService>();
    services.Keep(NewPlayers{.haveTutorials = true});
    // THREE has no entry, so only ONE and TWO name a camera.
    services.Keep(TutorialSettings{{{"ONE", "small", 1}, {"TWO", "large", 2}}});
    services.Instance<world::IAmbervineCameraGameService>(camera);
    services.Instance<ui::IOpenScreens>(screens);
    services.Listener<Listener, ITutorialEventsListener>();
    system = &services.Get<TutorialsSystem>();
    progress = &services.Get<TutorialProgressService>();
    // The empty list matters: a save without one is taken for an older game, and every tutorial
    // would be completed from the start.
    Load(R"({"completedTutorials": [], "canDoTutorials": true})");
    system->Initialize();
  }
  void Load(const char* record) {
    Value saved;
    FillFromJson(record, saved);
    progress->LoadSaveModel(saved);
  }
  // The numbers must be 1 to 3, matching the ids in the constructor. Any other number would look
  // up THREE, and the cast to a different Condition would give null.
  template <int number>
  Condition<number>& Get() {
    return *dynamic_cast<Condition<number>*>(services.Find<TutorialComponent>(number == 1 ? "ONE"
                                                                              : number == 2
                                                                                  ? "TWO"
                                                                                  : "THREE"));
  }
  // Takes the text and leaves an empty one, so each call returns only what was heard since the
  // last.
  std::string Heard() { return std::exchange(services.Get<Listener>().heard, ""); }

  LogCapture log;
  TemporaryFolder content;
  Camera camera;
  Screens screens;
  // Declared after the folder whose path it takes, and after the camera and screens that its
  // services refer to, so that these outlive it.
  Engine engine{{.contentFolder = content.GetPath()}};
  Container& services = engine.Services();
  TutorialsSystem* system;
  TutorialProgressService* progress;
};

TEST_F(Tutorials, RunOneAfterTheOther) {
  Get<1>().mayStart = Get<2>().mayStart = true;
  EXPECT_FALSE(system->TryStartAnyTutorial()) << "not yet enabled";
  system->Enable();
  screens.isNavigating = true;
  EXPECT_FALSE(system->TryStartAnyTutorial());
  screens.isNavigating = false;
  EXPECT_TRUE(system->TryStartAnyTutorial());
  EXPECT_TRUE(system->IsRunning("ONE"));
  // A reference, so that the check after both tutorials sees the value of that moment.
  const bool& isRunning = services.Get<kernel::UserModel>().isTutorialRunning;
  EXPECT_TRUE(isRunning);
  EXPECT_FALSE(system->TryStartTutorial("TWO")) << "there is one at a time";
  EXPECT_FALSE(progress->IsCompleted("ONE"));
  // ONE ends after about a second and TWO follows without being asked. The next second brings the
  // time to 2.5, past the end of TWO at about 2.
  engine.RunFor(1.5);
  EXPECT_TRUE(progress->IsCompleted("ONE"));
  EXPECT_TRUE(system->IsRunning("TWO"));
  engine.RunFor(1);
  // "free" comes once, when no other tutorial follows, and not between the two.
  EXPECT_EQ(Heard(), "+ONE -ONE +TWO -TWO free ");
  EXPECT_FALSE(isRunning);
  // Both are completed, so neither may start again though their conditions still allow it.
  EXPECT_FALSE(system->TryStartTutorial({"ONE", "TWO"}));
  EXPECT_EQ(Get<1>().starts, 1);
  EXPECT_FALSE(system->TryStartTutorial("FOUR"));
  EXPECT_TRUE(log.Has(LogLevel::Error,
                      "Trying to start tutorial with id: FOUR, but no tutorial was found"));
}

TEST_F(Tutorials, CountAsDoneWithoutBeingPlayed) {
  system->Enable();
  // Being done wins over being allowed to start. Asking for THREE is enough to have TWO looked at
  // too.
  Get<2>().mayStart = Get<2>().isDone = true;
  EXPECT_FALSE(system->TryStartTutorial("THREE"));
  EXPECT_EQ(Heard(), "=TWO ");
  EXPECT_TRUE(progress->IsCompleted("TWO"));

  // This save holds no completed tutorials, so TWO is reported a second time. Without leave to do
  // tutorials all three count as done, even ONE, which may start.
  Load(R"({"completedTutorials": [], "canDoTutorials": false})");
  Get<1>().mayStart = true;
  EXPECT_FALSE(system->TryStartAnyTutorial());
  EXPECT_EQ(Heard(), "=ONE =TWO =THREE ");
}

/// What the player tapped opens a screen in the same frame.
TEST_F(Tutorials, LetThatScreenOpenFirst) {
  system->Enable();
  Get<1>().mayStart = true;
  system->TryStartTutorialSoon("ONE");
  // The condition is asked when the delayed start comes due, not when it was requested, so this
  // drops the request.
  Get<1>().mayStart = false;
  engine.RunFor(0.1);
  EXPECT_FALSE(system->IsAnyTutorialRunning());
  Get<1>().mayStart = true;
  system->TryStartTutorialSoon("ONE");
  engine.RunFor(0.1);
  EXPECT_TRUE(system->IsRunning("ONE"));
}

TEST_F(Tutorials, AreKeptInTheSave) {
  Value fresh = progress->GenerateDefaultSaveModel();
  EXPECT_EQ(ToJson(fresh),
            R"({"tutorialsSteps":{},"completedTutorials":[],"canDoTutorials":true})");
  progress->Complete("TWO");
  // Completing it twice must leave a single entry in the save.
  progress->Complete("TWO");
  Value saved = progress->GenerateSaveModel();
  EXPECT_EQ(ToJson(saved["completedTutorials"]), R"(["TWO"])");
  // Loading replaces the progress and doesn't merge into it, so TWO is forgotten until its own
  // save is loaded.
  progress->LoadSaveModel(fresh);
  EXPECT_FALSE(progress->IsCompleted("TWO"));
  progress->LoadSaveModel(saved);
  EXPECT_TRUE(progress->IsCompleted("TWO"));
}

/// They had none, and their quests still count.
TEST_F(Tutorials, AreNotForGamesFromBeforeThem) {
  system->Enable();
  Get<1>().mayStart = true;
  // A record without the list and no record at all are treated alike: the tutorials are completed,
  // yet CanDoTutorials stays true.
  for (const char* record : {R"({"canDoTutorials": true})", "null"}) {
    Load(record);
    EXPECT_TRUE(progress->IsCompleted("ONE")) << record;
    EXPECT_TRUE(progress->CanDoTutorials()) << record;
    EXPECT_FALSE(system->TryStartAnyTutorial()) << record;
  }
  // The next save carries the full list, so the tutorials stay done when that save is loaded.
  EXPECT_EQ(ToJson(progress->GenerateSaveModel()["completedTutorials"]),
            R"(["ONE","TWO","THREE"])");
}

TEST_F(Tutorials, OpenTheCityStepByStep) {
  EXPECT_EQ(system->GetCurrentCameraId(), "small");
  system->UpdateTutorialVisuals();
  EXPECT_EQ(camera.refreshed, 1);
  system->Enable();
  Get<2>().mayStart = true;
  system->TryStartAnyTutorial();
  // The camera changes as soon as TWO starts, not when it ends, and the start refreshes the bounds
  // once more.
  EXPECT_EQ(system->GetCurrentCameraId(), "large") << "it runs";
  EXPECT_EQ(camera.refreshed, 2);
  engine.RunFor(2);
  EXPECT_EQ(system->GetCurrentCameraId(), "large");
}

TEST_F(Tutorials, StopWithTheGame) {
  auto& flags = services.Get<ITutorialsFlagsService>();
  system->Enable();
  Get<1>().mayStart = true;
  system->TryStartAnyTutorial();
  // Set while ONE runs, to see that Dispose clears flags along with the running script.
  flags.SetFlag("LOCK_TAKE_ORDER");
  EXPECT_TRUE(flags.HasFlag("LOCK_TAKE_ORDER"));
  system->Dispose();
  // Longer than the script of ONE, so a script that outlived Dispose would show as completed.
  engine.RunFor(2);
  EXPECT_FALSE(flags.HasFlag("LOCK_TAKE_ORDER"));
  EXPECT_FALSE(system->IsAnyTutorialRunning());
  EXPECT_FALSE(progress->IsCompleted("ONE")) << "it begins anew next time";
}

// Counts the calls and has no client to give, so the caller gets null.
struct Guests final : people::IClientsSystem {
  people::ClientController* SpawnClient() override {
    ++spawned;
    return nullptr;
  }
  int spawned = 0;
};

TEST(GuestsOfALesson, DoNotComeWhenTheCityHasGone) {
  Engine engine;
  Guests guests;
  {
    // A child container that ends with this block while the engine runs on. The guests are
    // declared outside, since it refers to them and they are counted after it has gone.
    Container city(&engine.Services());
    city.Instance<people::IClientsSystem>(guests);
    city.Single<NewTutorialInitial3Component>();
    city.Get<NewTutorialInitial3Component>().OnStart();
    engine.RunFor(1);
  }
  // Leaves time for further guests, which must not come: the one counted belongs to the second
  // when the city was there.
  engine.RunFor(4);
  EXPECT_EQ(guests.spawned, 1);
}

}  // namespace
}  // namespace ambervine::tutorial
