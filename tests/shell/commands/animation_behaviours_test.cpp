#include "shell/commands/animation_behaviours.h"

#include <gtest/gtest.h>

#include "engine/animation/animator.h"
#include "engine/engine.h"
#include "engine/records/json.h"

namespace ambervine::shell {
namespace {

TEST(AnimationBehaviours, SwitchAllChildrenOfAName) {
  Engine engine;
  SceneObject& cook = engine.scenes.Lasting().Create("cook");
  SceneObject& knife = cook.AddChild("knife");
  SceneObject& farKnife = cook.AddChild("hand").AddChild("knife");
  SceneObject& pan = cook.AddChild("pan");
  knife.SetActive(false);
  farKnife.SetActive(false);
  auto& animator = cook.Add<Animator>();
  animator.SetGraph(std::make_shared<AnimationGraph>(FromJson<AnimationGraph>(R"({
    "states": {
      "Idle": {},
      "Cut": {"behaviours": [{"$type": "ambervine::shell::SwitchChildObjects", "children": [
        {"objectName": "knife", "onEnter": 1, "onExit": 2}, {"objectName": "pan", "onEnter": 2}]}]}
    }})")));
  animator.Play("Cut");
  EXPECT_TRUE(knife.IsActive());
  EXPECT_TRUE(farKnife.IsActive());
  EXPECT_FALSE(pan.IsActive());
  animator.Play("Idle");
  EXPECT_FALSE(knife.IsActive());
  EXPECT_FALSE(farKnife.IsActive());
  EXPECT_FALSE(pan.IsActive()) << "nothing is said about it";
}

}  // namespace
}  // namespace ambervine::shell
