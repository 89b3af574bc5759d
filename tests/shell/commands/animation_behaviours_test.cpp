/*
 * Checks two behaviours that act on scene objects: one switches named children as animation states
 * are entered and left, the other turns an object as the camera is turned. Both tests build a
 * small scene in an engine of their own and read the objects afterwards.
 */
#include "shell/commands/animation_behaviours.h"

#include <gtest/gtest.h>

#include "engine/animation/animator.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "engine/view/camera.h"

namespace ambervine::shell {
namespace {

TEST(AnimationBehaviours, SwitchAllChildrenOfAName) {
  Engine engine;
  SceneObject& cook = engine.scenes.Lasting().Create("cook");
  SceneObject& knife = cook.AddChild("knife");
  // A second knife one level deeper, since the name has to be found below the direct children too.
  SceneObject& farKnife = cook.AddChild("hand").AddChild("knife");
  SceneObject& pan = cook.AddChild("pan");
  knife.SetActive(false);
  farKnife.SetActive(false);
  auto& animator = cook.Add<Animator>();
  // 1 switches an object on and 2 switches it off. A step that isn't given leaves the object as it
  // is, so the pan stays off after "Cut".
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

TEST(FaceCamera, TurnsOnceAsTheCameraIsTurned) {
  LogCapture log;
  Engine engine;
  SceneObject& sign = engine.scenes.Main().Create("sign");
  auto& faceCamera = sign.Add<FaceCamera>();
  engine.Frame();
  EXPECT_TRUE(log.Has(LogLevel::Error, "Could not find the main camera"));

  Camera& camera = engine.scenes.Main().Create("camera").Add<Camera>();
  camera.LookAt({0, 0, 0});
  // The search in the first frame found no camera. Enabling the component again makes it search
  // once more, without waiting for a frame.
  faceCamera.SetEnabled(false);
  faceCamera.SetEnabled(true);
  EXPECT_EQ(sign.World().rotation, camera.Object().World().rotation);
}

}  // namespace
}  // namespace ambervine::shell
