/*
 * Plays a small tutorial graph on a client of a test server and looks at the state it reaches, the
 * progress that is kept and the events that are reported. Pupil builds the client, the controller
 * with its graph and the task that starts it. A test calls Start first and then sends events
 * through Do, which runs the engine for a moment so that the consequences arrive. Clients made one
 * after another on the same server and folder act as one player who comes back. Some tests call
 * the controller directly and leave the graph alone.
 */
#include <gtest/gtest.h>

#include "core/audio/sound_service.h"
#include "engine/behaviour/behaviour.h"
#include "engine/behaviour/behaviour_fields.h"
#include "engine/records/json.h"
#include "server/client.h"
#include "shell/screens/ui_ports.h"
#include "tutorial/graph/tutorial_actions.h"
#include "tutorial/graph/tutorial_tasks.h"
#include "tutorial/progress_call.h"

namespace ambervine::tutorial {

/// Goes on with "Done", and is done then.
struct Lesson final : ResumableTutorialStep {
  // Static because the lessons are made from JSON and the test holds none of them. It outlasts a
  // test, so it has to be cleared before it is compared.
  static inline std::string skipped;
  void OnEnter() override {}
  // Progress is the last step done, so the comparison is strict: with progress 0, 0 < 0 passes
  // over Seeds and 0 < 1 goes on at Water.
  bool ShouldResume() const override { return Controller().GetProgress() < Get(tutorialStep); }
  void SkipTutorialStep() override { skipped += std::to_string(Get(tutorialStep)) + " "; }
  bool OnEvent(std::string_view name) override {
    // Only the progress is written here; the move to the next state comes from the graph's own
    // "Done" transition.
    if (name == "Done") Controller().SetProgress(Get(tutorialStep));
    return false;
  }
  TutorialController& Controller() const { return *Object().Get<TutorialController>(); }
};
RECORD(Lesson);
RECORD_DESCRIPTION(Lesson) {
  // tutorialStep is inherited, so the record needs its base for the JSON to fill that field.
  record.DerivesFrom<ResumableTutorialStep>();
}

namespace {

// Seeds and Water wait for "Done". Look lets only the well be clicked and waits until that touch
// has been handled. End sets the final progress before it finishes.
constexpr const char* kSowing = R"({"states": [
  {"name": "Seeds", "actions": [{"$type": "ambervine::tutorial::Lesson", "tutorialStep": 0}], "events": {"Done": "Water"}},
  {"name": "Water", "actions": [{"$type": "ambervine::tutorial::Lesson", "tutorialStep": 1}], "events": {"Done": "Look"}},
  {"name": "Look", "actions": [
    {"$type": "ambervine::tutorial::TrackTutorialStep", "tutorialStep": 1},
    {"$type": "ambervine::tutorial::FilterInput", "clickableObject": "well", "clickableWithoutCallbackObjects": ["close"]}
  ], "events": {"OnTouchHandled": "End"}},
  {"name": "End", "actions": [
    {"$type": "ambervine::tutorial::SetTutorialProgress", "progressLevel": 100000},
    {"$type": "ambervine::tutorial::FinishTutorial"}
  ]}
]})";

// Keeps the filter instead of applying it, so that a test can read what is clickable and call
// onTouchHandled in place of a touch.
struct Touches final : ui::IFilteredInputModule {
  void SetFilter(Filter itsFilter) override { filter = std::move(itsFilter); }
  Filter filter;
};

struct Condition final : Component, ITutorialCondition {
  bool isMet = true;
  bool CanEnableTutorial() const override { return isMet; }
};

/// A player with a tutorial about sowing.
class Pupil {
 public:
  Pupil(const server::TestServer& server, const Path& folder, const char* graph = kSowing)
      : client(server, folder) {
    Container& services = client.engine.Services();
    services.Instance<ui::IFilteredInputModule>(touches);
    kernel::BindCalls<CallProgressSet>(city);
    city.Start();
    EXPECT_TRUE(client.LogIn());
    SceneObject& object = client.engine.scenes.Lasting().Create("sowing");
    auto& behaviour = object.Add<Behaviour>();
    // The graph must not begin by itself: for a completed tutorial State() has to be empty even
    // after Start.
    behaviour.SetEnabled(false);
    behaviour.SetGraph(std::make_shared<BehaviourGraph>(FromJson<BehaviourGraph>(graph)));
    tutorial = object.Add<TutorialController>();
    tutorial->fsm = behaviour;
    tutorial->tutorialId = "SOWING";
    task = client.engine.scenes.Lasting().Create("task").Add<TaskInitTutorial>();
    task->controller = tutorial;
  }
  void Start() {
    task->WaitDependencies();
    client.engine.RunFor(0.1);
  }
  void Do(const char* event) {
    tutorial->fsm->SendEvent(event);
    client.engine.RunFor(0.2);
  }
  // Empty while no state is current, as after a stop or for a tutorial that was completed before.
  std::string State() { return std::string(tutorial->fsm->CurrentState()); }

  // Members go in reverse order: the city before the client whose services are its parent, and the
  // touches last, since those services refer to them.
  Touches touches;
  server::Client client;
  Container city{&client.engine.Services()};
  Ref<TutorialController> tutorial;
  Ref<TaskInitTutorial> task;
};

TEST(TutorialGraph, GoesOnWhereThePlayerHadComeTo) {
  TemporaryFolder folder;
  server::TestServer server({.signingKey = "key"});
  {
    Pupil pupil(server, folder.GetPath());
    pupil.Start();
    EXPECT_EQ(pupil.State(), "Seeds");
    pupil.Do("Done");
    EXPECT_EQ(pupil.State(), "Water");
  }
  {
    // The first client is gone by now, so Water can only come from what the server and the folder
    // have kept.
    Pupil pupil(server, folder.GetPath());
    pupil.Start();
    EXPECT_EQ(pupil.State(), "Water");
    EXPECT_EQ(pupil.client.Get<kernel::UserModel>().currentTutorialId, "SOWING");
    pupil.Do("Done");
    EXPECT_EQ(pupil.touches.filter.clickableObject, "well");
    EXPECT_TRUE(pupil.client.analytics.Has("design 0/Tutorial/SOWING value 0"));
    EXPECT_EQ(pupil.client.analytics.Count("/Tutorial/SOWING"), 2);
    EXPECT_FALSE(pupil.task->IsCompleted);
    // Stands for the player's touch on the well and takes Look to End.
    pupil.touches.filter.onTouchHandled();
    pupil.client.engine.RunFor(0.2);
    EXPECT_TRUE(pupil.task->IsCompleted);
    EXPECT_FALSE(pupil.tutorial->isRunning());
    EXPECT_EQ(pupil.touches.filter.clickableObject, "");
    EXPECT_FALSE(pupil.client.Get<kernel::UserModel>().isTutorialRunning);
  }
  Pupil pupil(server, folder.GetPath());
  EXPECT_TRUE(pupil.tutorial->IsTutorialCompleted());
  // Still the step that Look tracked, although End has set the progress itself to 100000.
  EXPECT_EQ(pupil.tutorial->GetTrackingProgress(), 1);
  pupil.Start();
  EXPECT_TRUE(pupil.task->IsCompleted);
  EXPECT_EQ(pupil.State(), "");
}

TEST(TutorialGraph, KeepsTheHighestProgress) {
  TemporaryFolder folder;
  server::TestServer server({.signingKey = "key"});
  Pupil pupil(server, folder.GetPath());
  // The rows build on each other. An equal or lower level isn't sent, as 5 and 3 after 5. 100000
  // is the exception, as it replaces the higher 200000, and after it not even 300000 goes out.
  const struct {
    int level;
    bool isSent;
    int kept;
  } kCases[] = {{5, true, 5},           {5, false, 5},          {3, false, 5},
                {200000, true, 200000}, {100000, true, 100000}, {100000, false, 100000},
                {300000, false, 100000}};
  for (const auto& each : kCases) {
    EXPECT_EQ(pupil.tutorial->SetProgress(each.level), each.isSent) << each.level;
    // The answer needs some frames, so the progress is read only after them.
    pupil.client.engine.RunFor(0.2);
    EXPECT_EQ(pupil.tutorial->GetProgress(), each.kept) << each.level;
  }
  pupil.tutorial->TrackStep(3);
  pupil.client.engine.RunFor(0.2);
  pupil.tutorial->TrackStep(3);
  EXPECT_EQ(pupil.client.analytics.Count("/Tutorial/SOWING"), 4);
}

TEST(TutorialGraph, IsCompletedWhenThereIsNothingToGoOnAt) {
  TemporaryFolder folder;
  server::TestServer server({.signingKey = "key"});
  // No action here can be resumed, so Start finds no place to go on at and the tutorial counts as
  // completed.
  Pupil pupil(server, folder.GetPath(), R"({"states": [{"name": "End", "actions": [
      {"$type": "ambervine::tutorial::UnfilterInput"}]}]})");
  // The controller asks the conditions on its own object, and one that isn't met is enough to
  // refuse.
  auto& condition = pupil.tutorial->Object().Add<Condition>();
  condition.isMet = false;
  EXPECT_FALSE(pupil.tutorial->CanBeEnabled());
  condition.isMet = true;
  pupil.Start();
  EXPECT_TRUE(pupil.task->IsCompleted);
  EXPECT_TRUE(pupil.tutorial->IsTutorialCompleted());
}

TEST(TutorialGraph, CanBeSkippedAndStopped) {
  TemporaryFolder folder;
  server::TestServer server({.signingKey = "key"});
  Pupil pupil(server, folder.GetPath());
  pupil.Start();
  pupil.client.engine.scenes.Lasting().Create("stop").Add<TaskStopAllTutorials>().DoStart();
  EXPECT_EQ(pupil.State(), "");
  EXPECT_FALSE(pupil.client.Get<kernel::UserModel>().isTutorialRunning);
  // A stop isn't an end: the task stays open, and the same pupil can start again below.
  EXPECT_FALSE(pupil.task->IsCompleted);

  pupil.Start();
  pupil.Do("Done");
  Lesson::skipped.clear();
  pupil.tutorial->SkipTutorial();
  // Step 0 was done with the "Done" above, so only step 1 is left to be told that it is skipped.
  EXPECT_EQ(Lesson::skipped, "1 ");
  pupil.client.engine.RunFor(0.1);
  EXPECT_TRUE(pupil.task->IsCompleted);
}

}  // namespace
}  // namespace ambervine::tutorial
