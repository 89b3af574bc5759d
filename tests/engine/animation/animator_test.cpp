/*
 * Drives an Animator through a small state graph and checks transitions, fades, triggers, clip
 * events and replaced clips. The fixture builds the graph from JSON and gathers what the animator
 * reports in one string: + for a state entered, - for one left, * for a clip event. Tests set
 * parameters or call Play, let the engine run, and compare that string, so the order of reports
 * counts too.
 */
#include <gtest/gtest.h>

#include "engine/animation/animations_changer.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/records/json.h"

namespace ambervine {
namespace {

// A condition without a mode holds while its parameter is set, one with mode 1 while it is not.
// Walk names a clip that doesn't exist, for the test of missing clips.
constexpr const char* kWaiter = R"({
  "clips": {"idle": {"length": 2, "loops": true}, "serve": {"length": 1, "events": [{"time": 0, "name": "take"}, {"time": 0.5, "name": "plate"}]}},
  "parameters": {"isMoving": 0, "serve": 0},
  "states": {
    "Idle": {"clip": "idle", "transitions": [{"to": "Walk", "conditions": [{"parameter": "isMoving"}], "fadeSeconds": 0.2}]},
    "Walk": {"clip": "no such clip", "transitions": [{"to": "Idle", "exitTime": 1, "conditions": [{"parameter": "isMoving", "mode": 1}]}]},
    "Serve": {"clip": "serve", "transitions": [{"to": "Idle", "exitTime": 1}]}
  },
  "fromAnyState": [{"to": "Serve", "conditions": [{"parameter": "serve"}]}]
})";

class Animators : public testing::Test {
 protected:
  Animators() {
    // Set before anything is subscribed, so entering Idle at the start is not in notes.
    animator.SetGraph(std::make_shared<AnimationGraph>(FromJson<AnimationGraph>(kWaiter)));
    subscriptions.push_back(
        animator.OnStateEnter([this](auto name) { notes += "+" + std::string(name); }));
    subscriptions.push_back(
        animator.OnStateExit([this](auto name) { notes += "-" + std::string(name); }));
    subscriptions.push_back(
        animator.OnEvent([this](auto name) { notes += "*" + std::string(name); }));
  }
  Engine engine;
  // Has to stay below engine: members are initialized in the order they are declared.
  Animator& animator = engine.scenes.Lasting().Create("waiter").Add<Animator>();
  std::vector<Subscription> subscriptions;
  std::string notes;
};

TEST_F(Animators, ACrossFadeReportsTheOldStateUntilItEnds) {
  EXPECT_TRUE(animator.Current().Is("Base Layer.Idle"));
  animator.SetBool("isMoving", true);
  engine.Frame();
  EXPECT_TRUE(animator.IsBlending());
  EXPECT_TRUE(animator.Current().Is("Idle"));
  EXPECT_TRUE(animator.Next().Is("Walk"));
  engine.RunFor(0.25);
  EXPECT_TRUE(animator.Current().Is("Walk"));
  // In a fade the new state is entered before the old one is left; without one, as in the next
  // test, the order is the reverse.
  EXPECT_EQ(notes, "+Walk-Idle");
}

TEST_F(Animators, AMissingClipHasNoLengthAndStillEnds) {
  animator.Play("Walk");
  EXPECT_EQ(animator.Current().length, 0);
  // One frame is enough: a length of 0 counts as having reached exitTime 1.
  engine.Frame();
  EXPECT_TRUE(animator.Current().Is("Idle"));
  EXPECT_EQ(notes, "-Idle+Walk-Walk+Idle");
}

TEST_F(Animators, ATriggerIsUsedUpAndClipEventsAreTold) {
  animator.SetTrigger("serve");
  engine.RunFor(0.4);
  EXPECT_TRUE(animator.Current().Is("Serve"));
  // 1.2 seconds in all, past the clip's length of 1. Were the trigger still set, the transition
  // from any state would lead back to Serve.
  engine.RunFor(0.8);
  EXPECT_TRUE(animator.Current().Is("Idle"));
  EXPECT_EQ(notes, "-Idle+Serve*take*plate-Serve+Idle");
  EXPECT_FALSE(animator.GetBool("serve"));
}

TEST_F(Animators, OverridesReplaceClipsAndUnknownNamesAreLogged) {
  animator.SetOverrides(std::make_shared<Table<std::string, AnimationClip>>(
      Table<std::string, AnimationClip>{{"idle", {5, true, {}}}}));
  EXPECT_EQ(animator.Current().length, 5);
  engine.RunFor(6);
  // 6 / 5 = 1.2: for a looping clip the time runs on past 1 instead of starting over.
  EXPECT_NEAR(animator.Current().normalizedTime, 1.2, 0.01);

  LogCapture log;
  animator.Play("Dance");
  animator.SetBool("isHappy", true);
  EXPECT_EQ(log.Count(LogLevel::Warning), 2);
  EXPECT_TRUE(animator.Current().Is("Idle"));
}

TEST_F(Animators, AStateCanPlayAnotherClip) {
  auto& changer = animator.Object().Add<AnimationsChanger>();
  changer.ChangeNodeAnimation("Idle", {5, true, {}});
  changer.ChangeNodeAnimation("Serve", {7, false, {}});
  changer.ChangeNodeAnimation("Idle", {3, true, {}});
  EXPECT_EQ(animator.Current().length, 3);
  // Changes are made by state name but removed by clip name. This one brings back the length of 2
  // for Idle and leaves the change to Serve alone.
  changer.RemoveOverride("idle");
  EXPECT_EQ(animator.Current().length, 2);
  animator.Play("Serve");
  EXPECT_EQ(animator.Current().length, 7);

  LogCapture log;
  changer.ChangeNodeAnimation("Dance", {1, false, {}});
  EXPECT_TRUE(log.Has(LogLevel::Error, "no node with that name"));
}

}  // namespace
}  // namespace ambervine
