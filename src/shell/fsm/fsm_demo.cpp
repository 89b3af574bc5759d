/*
 * Supplies graph actions and a controller for a scene in which two graphs work on one cube.
 * BuildFsmDemo sets up the Turning node with Tumbling below it; the controller starts the upper
 * one, ticks it and sends it mouse clicks as events. GoToChild hands over to a lower node, and
 * ReturnToParent stops that node and tells its parent with an event.
 */
#include "shell/fsm/fsm_demo.h"

#include <glm/gtc/quaternion.hpp>

#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/behaviour/behaviour.h"
#include "engine/behaviour/behaviour_fields.h"
#include "engine/objects/scene.h"
#include "engine/view/camera.h"
#include "engine/view/input.h"
#include "engine/view/marks.h"
#include "shell/fsm/fsm.h"

namespace ambervine::shell {

DERIVED_RECORD_FIELDS(AnimateHorizontal, BehaviourAction, cube, speed)
DERIVED_RECORD_FIELDS(AnimateVertical, BehaviourAction, cube, speed)
DERIVED_RECORD_FIELDS(Reset, BehaviourAction, cube)
DERIVED_RECORD_FIELDS(SetRandomMaterialColor, BehaviourAction, cube)
DERIVED_RECORD_FIELDS(GoToChild, BehaviourAction, child)
DERIVED_RECORD_FIELDS(ReturnToParent, BehaviourAction, node, eventToParent)

namespace {

// Multiplying from the left turns the object about its parent's axes, whatever its present
// rotation.
void Turn(SceneObject& object, float degrees, const Vector3& axis) {
  Transform place = object.Local();
  place.rotation = glm::angleAxis(glm::radians(degrees), axis) * place.rotation;
  object.SetLocal(place);
}

}  // namespace

// The speed is in degrees per update, not per second: at 5 a full turn takes 72 updates. It
// doesn't call Finish, so the turning doesn't end by itself.
void AnimateHorizontal::OnUpdate() {
  Turn(*Get(cube), Get(speed), {0, 1, 0});
}

void AnimateVertical::OnUpdate() {
  Turn(*Get(cube), Get(speed), {1, 0, 0});
}

void Reset::OnEnter() {
  Transform place = Get(cube)->Local();
  // The w part comes first, so this is the identity; the rest of the transform is kept.
  place.rotation = {1, 0, 0, 0};
  Get(cube)->SetLocal(place);
  Finish();
}

void SetRandomMaterialColor::OnEnter() {
  Get(cube)->Get<Box>()->color = {_random->Value(), _random->Value(), _random->Value(), 1};
  Finish();
}

void GoToChild::OnEnter() {
  // From the next Tick on, the node above finds this one running and no longer steps its own
  // graph.
  Get(child)->Get<Fsm>()->Enable();
  Finish();
}

void ReturnToParent::OnEnter() {
  Ref<Fsm> behaviour = Get(node)->Get<Fsm>();
  // Disabled before the event is sent: while it still ran, the parent would pass the event back
  // down to it.
  behaviour->Disable();
  behaviour->Parent()->SendEvent(eventToParent);
  Finish();
}

void FSMDemoController::OnStart() {
  Ref<Fsm> behaviour = sceneObject->Get<Fsm>();
  behaviour->Initialize();
  behaviour->Enable();
  // Needs the list that Initialize gathers; called earlier, it would reach only this node.
  behaviour->SetGlobal("Speed", 5.0f);
}

void FSMDemoController::OnUpdate() {
  Ref<Fsm> behaviour = sceneObject->Get<Fsm>();
  behaviour->Tick(static_cast<float>(_clock->DeltaTime()));
  if (_input->WasReleased()) behaviour->SendEvent("LeftClick");
  if (_input->WasReleased(Input::MouseButton::Middle)) behaviour->SendEvent("MiddleClick");
  if (_input->WasReleased(Input::MouseButton::Right)) behaviour->SendEvent("RightClick");
}

void FSMDemoController::OnDestroy() {
  // The object may be gone by now, and then there is nothing to dispose of.
  if (Ref<Fsm> behaviour = sceneObject ? sceneObject->Get<Fsm>() : nullptr) behaviour->Dispose();
}

void BuildFsmDemo(Scene& scene, Assets& assets) {
  Camera& camera = scene.Create("Camera").Add<Camera>();
  camera.orthographicSize = 3;
  camera.LookAt({0, 0.5f, 0});
  SceneObject& cube = scene.Create("Cube");
  cube.Add<Box>().color = {0.9f, 0.5f, 0.3f, 1};

  auto addBehaviour = [&](SceneObject& object, const char* graph) -> Behaviour& {
    auto& behaviour = object.Add<Behaviour>();
    behaviour.SetGraph(LoadBehaviourGraph(assets, graph));
    behaviour.SetVariable("cube", Ref<SceneObject>(cube));
    // Added after the Behaviour, which Fsm::OnCreate looks for on the same object to switch it
    // off.
    object.Add<Fsm>();
    return behaviour;
  };
  SceneObject& turning = scene.Create("Turning");
  // Standing below Turning's object is what makes this a child node once Turning is initialized.
  SceneObject& tumbling = turning.AddChild("Tumbling");
  addBehaviour(turning, "graphs/demo_turning").SetVariable("child", Ref<SceneObject>(tumbling));
  addBehaviour(tumbling, "graphs/demo_tumbling").SetVariable("node", Ref<SceneObject>(tumbling));
  scene.Create("Controller").Add<FSMDemoController>().sceneObject = turning;
}

}  // namespace ambervine::shell
