#include "shell/fsm/fsm.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/records/json.h"

namespace ambervine::shell {
namespace {

/// A cook whose sub-graph "Fry" is a template.
class NestedBehaviours : public testing::Test {
 protected:
  static Fsm& Fill(SceneObject& object) {
    auto graph = FromJson<BehaviourGraph>(R"({
      "states": [{"name": "Idle", "events": {"GO": "Walk"}}, {"name": "Walk"}]})");
    object.Add<Behaviour>().SetGraph(std::make_shared<BehaviourGraph>(std::move(graph)));
    return object.Add<Fsm>();
  }
  static std::string StateOf(const Fsm& node) {
    return std::string(node.Object().Get<Behaviour>()->CurrentState());
  }
  LogCapture log;
  Engine engine;
  Fsm& cook = Fill(engine.scenes.Main().Create("Cook"));
};

TEST_F(NestedBehaviours, ASubGraphHasTheWordUntilItIsDisabled) {
  engine.templates.Register("graphs/Cook_Fry", [](SceneObject& root) { Fill(root); });
  cook.folderPath = "graphs/";
  cook.prefix = "Cook_";
  cook.Initialize();
  EXPECT_FALSE(cook.IsRunning());
  cook.Enable();
  EXPECT_EQ(cook.FsmEnabled(), "Main");

  cook.EnableSubFsm("Fry");
  cook.EnableSubFsm("Fry");
  EXPECT_EQ(cook.FsmEnabled(), "Cook_Fry");
  EXPECT_EQ(cook.Object().ChildCount(), 1);
  cook.SendEvent("GO");
  cook.Tick(0.1f);
  Ref<Fsm> fry = cook.Object().Child(0)->Get<Fsm>();
  EXPECT_EQ(fry->Parent(), Ref<Fsm>(cook));
  EXPECT_EQ(StateOf(*fry), "Walk");
  EXPECT_EQ(StateOf(cook), "Idle");
  fry->Disable();
  cook.SendEvent("GO");
  cook.Tick(0.1f);
  EXPECT_EQ(StateOf(cook), "Walk");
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
  EXPECT_EQ(log.Count(LogLevel::Error), 3);
}

}  // namespace
}  // namespace ambervine::shell
