#pragma once

#include <string>

#include "engine/behaviour/behaviour_action.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {
class Assets;
class Clock;
class Input;
class Random;
class Scene;
}  // namespace ambervine

namespace ambervine::shell {

// A scene for developers, which shows how nested behaviours hand over to each other: a cube that
// turns, tumbles and changes its colour with the buttons of the mouse. See it with
// `./play --scene FSMDemo`.

/// Every update it turns the cube around the up axis.
struct AnimateHorizontal final : BehaviourAction {
  GraphValue<Ref<SceneObject>> cube;
  GraphValue<float> speed;  // degrees
  void OnUpdate() override;
};
RECORD(AnimateHorizontal);

/// The same around the right axis.
struct AnimateVertical final : BehaviourAction {
  GraphValue<Ref<SceneObject>> cube;
  GraphValue<float> speed;
  void OnUpdate() override;
};
RECORD(AnimateVertical);

struct Reset final : BehaviourAction {
  GraphValue<Ref<SceneObject>> cube;
  void OnEnter() override;
};
RECORD(Reset);

struct SetRandomMaterialColor final : BehaviourAction {
  GraphValue<Ref<SceneObject>> cube;
  void OnEnter() override;

 private:
  Inject<Random> _random;
};
RECORD(SetRandomMaterialColor);

/// Hands over to the behaviour of another object.
struct GoToChild final : BehaviourAction {
  GraphValue<Ref<SceneObject>> child;
  void OnEnter() override;
};
RECORD(GoToChild);

/// Ends the behaviour of an object, and tells the one above it.
struct ReturnToParent final : BehaviourAction {
  GraphValue<Ref<SceneObject>> node;
  std::string eventToParent;
  void OnEnter() override;
};
RECORD(ReturnToParent);

/// Runs the behaviour of an object, and sends it the clicks.
class FSMDemoController final : public Component {
 public:
  Ref<SceneObject> sceneObject;

  void OnStart() override;
  void OnUpdate() override;
  void OnDestroy() override;

 private:
  Inject<Input> _input;
  Inject<Clock> _clock;
};

void BuildFsmDemo(Scene& scene, Assets& assets);

}  // namespace ambervine::shell
