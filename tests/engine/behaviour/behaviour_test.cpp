/*
 * Runs graphs of states in a whole engine and compares the order in which actions are entered and
 * left with what is expected. Run builds a graph from shortened JSON and puts it on a new object.
 * Its Say actions write +word on entry and -word on exit into a shared Diary, which reaches them
 * through the services of the engine. Take empties the diary, so each comparison covers what
 * happened since the last one. Frames are run by hand, which shows whether a transition happens at
 * once or waits for an update.
 */
#include "engine/behaviour/behaviour.h"

#include <functional>

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/behaviour/behaviour_fields.h"
#include "engine/engine.h"
#include "engine/records/json.h"

namespace ambervine {

struct Diary {
  std::string text;
  std::function<void(Behaviour&)> onEntry;  // once
};

/// Writes what happens to it, and does what a test asks of it.
struct Say : BehaviourAction {
  GraphValue<std::string> word;
  std::string event;  // sent on entry
  float seconds = 0;  // until it finishes; negative: never
  bool disables = false;

  // Writes its word first and then does what it was told, in a fixed order: the hook, disabling,
  // the event and finishing. The hook may replace the graph, and the steps after it still run on
  // the old action.
  void OnEnter() override {
    _diary->text += "+" + Get(word);
    _left = seconds;
    // The hook is taken out of the diary before it is called, because it may enter another Say,
    // which would otherwise call it again.
    if (_diary->onEntry) std::exchange(_diary->onEntry, nullptr)(Owner());
    if (disables) Owner().SetEnabled(false);
    if (!event.empty()) SendEvent(event);
    if (seconds == 0) Finish();
  }
  void OnUpdate() override {
    // Zero seconds finished on entry already, and a negative time leaves the action running until
    // its state is left.
    if (seconds > 0 && (_left -= _clock->DeltaTime()) <= 0) Finish();
  }
  void OnExit() override { _diary->text += "-" + Get(word); }

 private:
  Inject<Diary> _diary;
  Inject<Clock> _clock;
  float _left = 0;
};
RECORD(Say);
// The fields that JSON may set. The injected services and the time left are not among them.
DERIVED_RECORD_FIELDS(Say, BehaviourAction, word, event, seconds, disables)

namespace {

class Behaviours : public testing::Test {
 protected:
  // Actions get this diary by injection, so it has to be known to the engine before a graph runs.
  Behaviours() { engine.Services().Instance(diary); }
  Behaviour& Run(const std::string& states, const std::string& rest = "") {
    std::string text = "{\"states\": [" + states + "]" + rest + "}";
    // Expands the short form: Say("a", "seconds": 1) becomes {"$type": "ambervine::Say", "word":
    // "a", "seconds": 1}. The next closing parenthesis ends it, so a word must not contain one.
    for (auto at = text.find("Say("); at != std::string::npos; at = text.find("Say(")) {
      text.replace(at, 4, "{\"$type\": \"ambervine::Say\", \"word\": ");
      text.replace(text.find(')', at), 1, "}");
    }
    auto& behaviour = engine.scenes.Lasting().Create("cook").Add<Behaviour>();
    behaviour.SetGraph(std::make_shared<BehaviourGraph>(FromJson<BehaviourGraph>(text)));
    return behaviour;
  }
  std::string Take() { return std::exchange(diary.text, ""); }
  // Declared before the engine and thus destroyed after it, since actions may refer to it for as
  // long as the engine lives.
  Diary diary;
  Engine engine;
};

TEST_F(Behaviours, AStateEndsWhenAllItsActionsHave) {
  Behaviour& cook = Run(R"(
      {"name": "Cook", "actions": [Say("a"), Say("b", "seconds": 0.1)], "finished": "Rest"},
      {"name": "Rest", "actions": [Say("c", "seconds": -1)]})");
  // The first action finishes on entry but is not left yet, because the state waits for the
  // second. Both exits come together, in the order of entry.
  EXPECT_EQ(Take(), "+a+b");
  engine.RunFor(0.05);
  EXPECT_EQ(cook.CurrentState(), "Cook");
  engine.RunFor(0.1);
  EXPECT_EQ(Take(), "-a-b+c");
  cook.SetEnabled(false);
  EXPECT_EQ(Take(), "-c");
  // An event sent while the behaviour is disabled must not linger and disturb the new start.
  cook.SendEvent("ANY");
  cook.SetEnabled(true);
  EXPECT_EQ(Take(), "+a+b") << "enabling starts anew";
}

TEST_F(Behaviours, EventsWaitUntilTheEntryHasEnded) {
  Behaviour& cook = Run(R"(
      {"name": "A", "actions": [Say("a", "event": "GO"), Say("b", "seconds": -1)], "events": {"GO": "B"}},
      {"name": "B", "actions": [Say("c", "seconds": -1)]})",
                        R"(, "events": {"HOME": "A"})");
  // The event GO is sent by the first action, yet the second is still entered before the state is
  // left.
  EXPECT_EQ(Take(), "+a+b-a-b+c");
  cook.SendEvent("UNKNOWN");
  engine.Frame();
  EXPECT_EQ(Take(), "");
  cook.SendEvent("HOME");
  // HOME has already used the one transition, so the GO that entering A sends again takes effect
  // in the next frame.
  EXPECT_EQ(Take(), "-c+a+b") << "the event of the entry waits: one transition in an update";
  engine.Frame();
  EXPECT_EQ(Take(), "-a-b+c");
}

TEST_F(Behaviours, ARefusedActionCannotLoopWithinAFrame) {
  Run(R"({"name": "Try", "actions": [Say("t", "event": "FAIL")], "events": {"FAIL": "Again"}},
         {"name": "Again", "actions": [Say("a")], "finished": "Try"})");
  Take();
  // The two states lead to each other without end, and each frame makes one step: -a+t, then -t+a,
  // then both again. Without that limit the first frame would never finish.
  for (int frame = 0; frame < 4; ++frame) engine.Frame();
  EXPECT_EQ(Take(), "-a+t-t+a-a+t-t+a");
}

TEST_F(Behaviours, AnActionMayDisableItsGraphOrDestroyItsObject) {
  Behaviour& cook = Run(R"({"name": "A", "actions": [Say("a", "disables": true), Say("b")]})");
  // Disabling during the entry stops it there: the first action is left again and the second is
  // never entered.
  EXPECT_EQ(Take(), "+a-a");
  EXPECT_FALSE(cook.IsRunning());
  cook.Object().Destroy();
  engine.Frame();
}

TEST_F(Behaviours, AnActionMayReplaceItsGraph) {
  // The graph is replaced while the first action of the old one is still being entered. The old
  // action is left, its neighbour is never entered, and the GO it sends afterwards must not move
  // the new graph.
  diary.onEntry = [](Behaviour& cook) {
    cook.SetGraph(std::make_shared<BehaviourGraph>(FromJson<BehaviourGraph>(R"({"states": [
        {"name": "New", "actions": [{"$type": "ambervine::Say", "word": "n", "seconds": 9}]}]})")));
  };
  Behaviour& cook = Run(R"({"name": "A", "actions": [Say("a", "event": "GO"), Say("b")],
                            "events": {"GO": "B"}}, {"name": "B", "actions": [Say("c")]})");
  engine.RunFor(0.1);
  EXPECT_EQ(Take(), "+a-a+n");
  EXPECT_EQ(cook.CurrentState(), "New");
}

TEST_F(Behaviours, FieldsMayStandForVariables) {
  Behaviour& cook = Run(R"({"name": "A", "actions": [Say({"variable": "dish"}, "seconds": -1)]})",
                        R"(, "variables": {"dish": {"text": "rice"}, "count": {"int": 3}})");
  EXPECT_EQ(Take(), "+rice");
  EXPECT_TRUE(cook.SetVariable<std::string>("dish", "fish"));
  // A variable keeps its type, so a number is refused for a text, just as an unknown name is.
  EXPECT_FALSE(cook.SetVariable<int>("dish", 1));
  EXPECT_FALSE(cook.SetVariable<int>("nothing", 1));
  EXPECT_EQ(*cook.FindVariable<int>("count"), 3);
  cook.JumpTo("A");
  // The word is looked up each time it is used. That is why the exit already says fish, though the
  // action was entered with rice.
  EXPECT_EQ(Take(), "-fish+fish");
}

TEST_F(Behaviours, AStateMayRunAnotherGraph) {
  TemporaryFolder folder;
  WriteFile(folder.GetPath() / "wash.json", R"({
      "states": [{"name": "Soap", "actions": [{"$type": "ambervine::Say", "word": {"variable": "soap"}, "seconds": -1}],
                  "events": {"RINSE": "Clean"}}, {"name": "Clean"}],
      "variables": {"soap": {"text": "?"}}})");
  // Hides the engine of the fixture, because the inner graph has to be loaded from this folder.
  Engine engine({.contentFolder = folder.GetPath()});
  engine.Services().Instance(diary);
  auto& cook = engine.scenes.Lasting().Create("cook").Add<Behaviour>();
  cook.SetGraph(std::make_shared<BehaviourGraph>(FromJson<BehaviourGraph>(R"({
      "states": [{"name": "Wash", "actions": [{"$type": "ambervine::SubGraph", "path": "wash"}],
                  "finished": "Done", "events": {"STOP": "Done"}}, {"name": "Done"}],
      "variables": {"soap": {"text": "lemon"}}})")));
  // The outer graph has a variable of the same name, and its value takes the place of the inner
  // default.
  EXPECT_EQ(Take(), "+lemon");
  // The inner graph handles RINSE and reaches a state without a way on, which finishes it. The
  // outer graph notices this in the next frame and moves to Done.
  cook.SendEvent("RINSE");
  EXPECT_EQ(cook.CurrentState(), "Wash");
  engine.Frame();
  EXPECT_EQ(cook.CurrentState(), "Done");
  cook.JumpTo("Wash");
  // The inner graph has no use for STOP, so it falls to the outer one, and leaving Wash also
  // leaves the action inside.
  cook.SendEvent("STOP");
  engine.Frame();
  EXPECT_EQ(Take(), "-lemon+lemon-lemon");
}

TEST_F(Behaviours, AnEventReachesTheInnermostGraph) {
  TemporaryFolder folder;
  WriteFile(folder.GetPath() / "outer.json", R"({"states": [
      {"name": "Wash", "actions": [{"$type": "ambervine::SubGraph", "path": "inner"}]}]})");
  WriteFile(folder.GetPath() / "inner.json", R"({"states": [
      {"name": "Soap", "events": {"RINSE": "Clean"}},
      {"name": "Clean", "actions": [{"$type": "ambervine::Say", "word": "clean"}]}]})");
  Engine engine({.contentFolder = folder.GetPath()});
  engine.Services().Instance(diary);
  auto& cook = engine.scenes.Lasting().Create("cook").Add<Behaviour>();
  cook.SetGraph(std::make_shared<BehaviourGraph>(FromJson<BehaviourGraph>(R"({"states": [
      {"name": "Work", "actions": [{"$type": "ambervine::SubGraph", "path": "outer"}],
       "events": {"RINSE": "Done"}}, {"name": "Done"}]})")));
  // Both the outermost and the innermost graph know RINSE. The innermost takes it, two levels
  // down, and the event goes no further, so the outermost stays in Work.
  cook.SendEvent("RINSE");
  EXPECT_EQ(Take(), "+clean");
  EXPECT_EQ(cook.CurrentState(), "Work");
}

TEST_F(Behaviours, FaultsOfAGraphAreNamed) {
  TemporaryFolder folder;
  WriteFile(
      folder.GetPath() / "bad.json",
      R"({"states": [{"name": "A", "finished": "B", "events": {"GO": "C"}}, {"name": "A"}]})");
  WriteFile(folder.GetPath() / "worse.json",
            R"({"states": [{"name": "A", "actions": [{"$type": "Dance"}]}]})");
  Assets assets(folder.GetPath());
  LogCapture log;
  auto graph = LoadBehaviourGraph(assets, "bad");
  // The three faults are the unknown state B, the unknown state C and the name A given twice. Such
  // a graph is still returned, whereas an action of an unknown type makes loading fail.
  EXPECT_EQ(FindFaults(*graph).size(), 3u);
  EXPECT_TRUE(log.Has(LogLevel::Error, "bad: A on GO leads to the unknown state C"));
  EXPECT_FALSE(LoadBehaviourGraph(assets, "worse"));
  EXPECT_TRUE(log.Has(LogLevel::Error, "worse: states[0].actions[0]"));
  EXPECT_FALSE(LoadBehaviourGraph(assets, "absent"));
}

}  // namespace
}  // namespace ambervine
