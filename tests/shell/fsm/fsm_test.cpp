/*
 * Puts an Fsm on a scene object beside a Behaviour graph and checks who reacts to an event: the
 * object's own graph or a sub-graph made from a registered template as its child. The usual path
 * is Initialize, Enable, perhaps EnableSubFsm, then SendEvent and Tick, after which the current
 * state is read. Other cases load sub-graphs and looks through routines, play a demo scene by
 * mouse input and send a server error over the message bus. The log is part of the result, since
 * what is missing shows up there as errors.
 */
#include "shell/fsm/fsm.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "engine/view/marks.h"
#include "kernel/bus/message_bus.h"
#include "kernel/server/call_events.h"
#include "shell/fsm/fsm_demo.h"
#include "shell/templates/template_collection_loader.h"

namespace ambervine::shell {
namespace {

/// A cook whose sub-graph "Fry" is a template.
class NestedBehaviours : public testing::Test {
 protected:
  // Serves both for the cook and as the body of the template, so parent and sub-graph have the
  // same two states and one "GO" shows which of them took it.
  static Fsm& Fill(SceneObject& object) {
    auto graph = FromJson<BehaviourGraph>(R"({
      "states": [{"name": "Idle", "events": {"GO": "Walk"}}, {"name": "Walk"}]})");
    object.Add<Behaviour>().SetGraph(std::make_shared<BehaviourGraph>(std::move(graph)));
    return object.Add<Fsm>();
  }
  static std::string StateOf(const Fsm& node) {
    return std::string(node.Object().Get<Behaviour>()->CurrentState());
  }
  // Stands before the engine, so it is built first and destroyed last; cook refers into the
  // engine's scene and has to come after both.
  LogCapture log;
  Engine engine;
  Fsm& cook = Fill(engine.scenes.Main().Create("Cook"));
};

TEST_F(NestedBehaviours, ASubGraphHasTheWordUntilItIsDisabled) {
  // The cook's folder and prefix put before "Fry" give this name.
  engine.templates.Register("graphs/Cook_Fry", [](SceneObject& root) { Fill(root); });
  cook.folderPath = "graphs/";
  cook.prefix = "Cook_";
  cook.Initialize();
  EXPECT_FALSE(cook.IsRunning());
  cook.Enable();
  EXPECT_EQ(cook.FsmEnabled(), "Main");

  cook.EnableSubFsm("Fry");
  // Asking again for a sub-graph that is already on must not make a second child.
  cook.EnableSubFsm("Fry");
  EXPECT_EQ(cook.FsmEnabled(), "Cook_Fry");
  EXPECT_EQ(cook.Object().ChildCount(), 1);
  cook.SendEvent("GO");
  cook.Tick(0.1f);
  Ref<Fsm> fry = cook.Object().Child(0)->Get<Fsm>();
  EXPECT_EQ(fry->Parent(), Ref<Fsm>(cook));
  EXPECT_EQ(StateOf(*fry), "Walk");
  EXPECT_EQ(StateOf(cook), "Idle");
  // With the sub-graph off, the same event that left the cook in Idle before now moves it to Walk.
  fry->Disable();
  cook.SendEvent("GO");
  cook.Tick(0.1f);
  EXPECT_EQ(StateOf(cook), "Walk");
}

TEST_F(NestedBehaviours, ComeInTheNextFrameToWhoDoesntWait) {
  engine.templates.Register("graphs/Cook_Fry", [](SceneObject& root) { Fill(root); });
  SceneObject& kitchen = engine.scenes.Main().Create("Kitchen");
  auto nodes = engine.Services().Make<SubFSMLoader>("graphs", "Cook_", kitchen);
  auto looks = engine.Services().Make<TemplateCollectionLoader>("graphs", "Cook", kitchen);
  // One digit for each kind of answer: 1 and 100 for a node and a look that were found, 10 and
  // 1000 for those that were not. So 101 means both came once, 1010 that both failed once.
  int answers = 0;
  auto load = [&](const char* name) {
    cook.StartRoutine(nodes->LoadAsync(name, [&](Ref<Fsm> node) { answers += node ? 1 : 10; }));
    cook.StartRoutine(
        looks->LoadAsync(name, [&](Ref<SceneObject> look) { answers += look ? 100 : 1000; }));
    // Returns what was answered during the two calls and sets the sum back to 0; later answers
    // gather for the check after the frame.
    return std::exchange(answers, 0);
  };
  EXPECT_EQ(load("Fry"), 0);
  engine.Frame();
  EXPECT_EQ(std::exchange(answers, 0), 101);
  EXPECT_EQ(load("Fry"), 101) << "it is there already";
  // The result is dropped on purpose: an answer given at once would be wiped by the reset inside
  // load, and 1010 could not be reached below.
  load("Sleep");
  engine.Frame();
  EXPECT_EQ(answers, 1010);
  EXPECT_EQ(log.Count(LogLevel::Error), 2);
}

TEST_F(NestedBehaviours, SayWhatIsMissing) {
  cook.Initialize();
  cook.Enable();
  cook.EnableSubFsm("Sleep");
  EXPECT_EQ(cook.FsmEnabled(), "Main");
  EXPECT_EQ(cook.Get<int>("Age"), 0);
  cook.SetGlobal("Age", 3);
  cook.Set("Place", Vector3(1, 2, 3));  // without a word
  EXPECT_TRUE(log.Has(LogLevel::Error, "There is no template /Sleep"));
  EXPECT_TRUE(log.Has(LogLevel::Error, "Fsm Cook has no variable named Age"));
  // The missing template, the read of Age and the global write of Age make three; the write of
  // Place adds none.
  EXPECT_EQ(log.Count(LogLevel::Error), 3);
}

TEST(NestedBehavioursDemo, HandsOverAndTakesBack) {
  LogCapture log;
  Engine engine;
  engine.scenes.Register("Demo", {[&](Scene& scene) { BuildFsmDemo(scene, engine.assets); }});
  engine.scenes.Load("Demo", LoadMode::Replace);
  SceneObject& cube = *engine.scenes.FindByName("Cube");
  // Looks at where the up axis points: above 0.999 the tilt is less than about 2.6 degrees. A turn
  // around the vertical leaves this true, which is why the turn itself is measured on the x axis.
  auto isUpright = [&] { return (cube.Local().rotation * Vector3(0, 1, 0)).y > 0.999f; };
  engine.RunFor(0.5);
  EXPECT_LT((cube.Local().rotation * Vector3(1, 0, 0)).x, 0.5f);
  EXPECT_TRUE(isUpright());

  engine.input.Release(Input::MouseButton::Right);
  engine.RunFor(0.5);
  EXPECT_FALSE(isUpright());
  engine.input.Release(Input::MouseButton::Right);
  engine.RunFor(0.1);
  engine.input.Release(Input::MouseButton::Middle);
  engine.RunFor(0.5);
  EXPECT_TRUE(isUpright());

  // A copy, because the box's own field is what the tap changes.
  Color color = cube.Get<Box>()->color;
  engine.input.Tap({10, 10});
  engine.RunFor(0.1);
  EXPECT_NE(cube.Get<Box>()->color, color);
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(NestedBehaviours, HearOfServersThatRefuse) {
  Container& services = engine.Services();
  services.Install<kernel::DIMessageBusInstaller>();
  auto graph = FromJson<BehaviourGraph>(R"({
    "variables": {"code": {"int": 0}},
    "states": [{"name": "Wait", "events": {"ServerError": "Sorry"}, "actions": [
                 {"$type": "ambervine::shell::ServerErrorEvent", "ErrorCode": {"variable": "code"}}]},
               {"name": "Sorry"}]})");
  auto& behaviour = *cook.Object().Get<Behaviour>();
  // Takes the place of the graph from Fill, before Initialize and Enable start the behaviour.
  behaviour.SetGraph(std::make_shared<BehaviourGraph>(std::move(graph)));
  cook.Initialize();
  cook.Enable();
  auto& bus = services.Get<kernel::IMessageBusGlobalSubscriber>();
  // The 503 goes from the event through the action's ErrorCode into the variable "code", which
  // began at 0.
  bus.Notify(kernel::CallServerErrorEvent(nullptr, 503, ""));
  cook.Tick(0.1f);
  EXPECT_EQ(StateOf(cook), "Sorry");
  EXPECT_EQ(*behaviour.FindVariable<int>("code"), 503);
}

}  // namespace
}  // namespace ambervine::shell
