/*
 * Builds a small scene in code and holds components that move it. BuildStageDemo sets up ground,
 * day, camera, walls, a turning block, a stock display, clouds and a hut; afterwards the
 * components run by themselves on updates, fixed steps and a routine. SetDayCycleTime writes the
 * stage's daylight from DayLight's table, while CameraImageEffect lays a colour over the picture.
 * At the hut a tween moves a visitor, whose collider works the door sensor and whose position
 * decides his material.
 */
#include "world/scene/stage_demo.h"

#include <algorithm>
#include <cmath>

#include <glm/gtc/quaternion.hpp>

#include "engine/animation/animator.h"
#include "engine/base/clock.h"
#include "engine/objects/scene.h"
#include "engine/scenery/thing.h"
#include "engine/space/colliders.h"
#include "engine/tweens/tweens.h"
#include "engine/view/camera.h"
#include "engine/view/material.h"
#include "engine/view/painter.h"
#include "engine/view/stage.h"
#include "production/converters/converter_view.h"
#include "shell/commands/animation_behaviours.h"
#include "world/camera/focus_camera.h"
#include "world/camera/focus_input.h"
#include "world/effects/cloud.h"
#include "world/effects/clouds_parallax.h"
#include "world/scene/day_light.h"
#include "world/scene/doors.h"
#include "world/scene/interior.h"

namespace ambervine::world {

void SetDayCycleTime::SetDayCycle(float progress) {
  dayProgress = progress;
  _stage->daylight = DayLight::ColorAt(progress);
}

void SetDayCycleTime::OnUpdate() {
  if (!isAnimated || secondsPerDay <= 0) return;
  _timeElapsed += _clock->DeltaTime();
  // The remainder starts the day again without losing time: with 10 seconds a day, 23 elapsed
  // seconds leave 3, a progress of 0.3, or hour 7.2 in DayLight.
  SetDayCycle(std::clamp(std::fmod(_timeElapsed, secondsPerDay) / secondsPerDay, 0.0f, 1.0f));
}

void SetDayCycleTime::OnDisable() {
  // The stage keeps the last daylight it was given, so without this it would stay tinted.
  _stage->daylight = {1, 1, 1, 1};
}

Rect CameraImageEffect::FindArea(const MarkSight& sight) const {
  return {{0, 0}, sight.camera->screenSize};
}

void CameraImageEffect::Draw(Painter& painter, const Rect& area, const MarkSight&) const {
  if (EffectMaterial) painter.FillRect(area, EffectMaterial->color);
}

void Rotate::OnFixedStep() {
  Transform place = Object().Local();
  // Multiplying on the right turns the object about its own axis, as already turned, not its
  // parent's. Degrees a second times the step's length gives the angle of one step, so 90 makes a
  // full turn in 4 seconds.
  place.rotation =
      place.rotation * Quaternion(glm::radians(Axis * RotationSpeed * float{Clock::kFixedStep}));
  Object().SetLocal(place);
}

namespace {

/// A hut whose door opens, and whose lamp burns, while the visitor is there. Inside he is seen in
/// its light.
void AddHut(Scene& scene) {
  constexpr Vector3 kPlace{4, 0, 4}, kAway{4, 0, -4};
  SceneObject& hut = scene.Create("Hut");
  hut.SetPosition(kPlace);
  auto addBox = [&](const char* name, const Vector3& place, const Vector3& size, Color color) {
    SceneObject& part = hut.AddChild(name);
    part.SetLocalPosition(place);
    Box& box = part.Add<Box>();
    box.size = size;
    box.color = color;
  };
  const Color wood{0.62f, 0.42f, 0.3f, 1};
  addBox("Floor", {0, 0, 0}, {3, 0.05f, 3}, {0.85f, 0.75f, 0.6f, 1});
  addBox("Post", {-1, 0, -1.5f}, {1, 1.6f, 0.15f}, wood);
  addBox("Post", {1, 0, -1.5f}, {1, 1.6f, 0.15f}, wood);
  addBox("Leaf", {0, 0, -1.5f}, {1, 1.5f, 0.1f}, {0.3f, 0.55f, 0.5f, 1});
  addBox("Lamp", {0, 1.7f, -1.5f}, {0.3f, 0.3f, 0.3f}, {1, 0.8f, 0.3f, 1});
  using enum shell::SwitchChildObjects::eAction;
  // The door needs no motion: each state of the graph switches two children by the names given
  // above, so closed shows the leaf and hides the lamp, and open does the reverse.
  auto door = std::make_shared<AnimationGraph>();
  auto addState = [&](const char* name, std::vector<shell::SwitchChildObjects::Child> children) {
    auto behaviour = std::make_unique<shell::SwitchChildObjects>();
    behaviour->children = std::move(children);
    door->states[name].behaviours.push_back(std::move(behaviour));
  };
  addState(DoorView::CLOSE_ANIM, {{"Leaf", Enable}, {"Lamp", Disable}});
  addState(DoorView::OPEN_ANIM, {{"Leaf", Disable}, {"Lamp", Enable}});
  hut.Add<Animator>().SetGraph(std::move(door));
  hut.Add<DoorView>();
  // This box is 6 deep and the inner one 3, so the door opens before the visitor, coming from z
  // -4, is inside.
  hut.Add<BoxCollider>(Vector3(3, 2, 6));
  hut.Add<DoorSensor>();
  SceneObject& inside = hut.AddChild("Inside");
  inside.Add<InteriorArea>().areaCollider = inside.Add<BoxCollider>(Vector3(3, 2, 3));

  SceneObject& visitor = scene.Create("Visitor");
  visitor.SetLayer("Characters");
  visitor.SetPosition(kAway);
  visitor.Add<SphereCollider>(0.3f);
  Box& body = visitor.Add<Box>();
  body.size = {0.5f, 1, 0.5f};
  body.color = {0.9f, 0.4f, 0.35f, 1};
  auto& changer = visitor.Add<InteriorMaterialChanger>();
  changer.insideMaterial =
      std::make_shared<const Material>(Material{"lamplight", {1, 0.8f, 0.4f, 0.6f}});
  // Comes after the body is added, since it collects the drawables that the visitor has by now.
  changer.Initialize();
  scene.Services()
      .Get<Tweens>()
      .Move(visitor, kPlace, 4)
      .SetEase(Ease::InOutSine)
      .SetLoops(-1, true);
}

/// The stock of a kitchen station, which is used up and comes back.
class SampleStock final : public Component {
 public:
  void OnStart() override { StartRoutine(Count()); }

 private:
  Routine Count() {
    auto& widget = Object().AddChild("Widget").Add<production::ConverterWorldWidget>();
    widget.SetVisible(true);
    for (bool isThere = true;; isThere = !isThere) {
      // Whole-number division: 2, 5 and 11 become 0, 1 and 3, so the rice runs out while the
      // others only fall.
      auto left = [isThere](int amount) { return isThere ? amount : amount / 3; };
      widget.SetData({{&_rice, left(2)}, {&_cucumber, left(5)}, {&_avocado, left(11)}});
      co_await Seconds(2);
    }
  }

  const production::AmbervineItemStaticModel _rice{.Id = "RICE", .Icon = "rice"},
      _cucumber{.Id = "CUCUMBER", .Icon = "cucumber"}, _avocado{.Id = "AVOCADO", .Icon = "avocado"};
};

}  // namespace

void BuildStageDemo(Scene& scene) {
  scene.Create("Ground").Add<Meadow>();
  scene.Create("Day").Add<SetDayCycleTime>();

  SceneObject& object = scene.Create("Camera");
  Camera& camera = object.Add<Camera>();
  camera.fieldOfView = 50;
  camera.LookAt({0, 0, 0});
  object.Add<CameraImageEffect>().EffectMaterial =
      std::make_shared<Material>(Material{"haze", {1, 0.9f, 0.7f, 0.15f}, 1});
  object.Add<CameraTouchInput>();
  auto& controller = object.Add<CameraController>();
  controller.SetNearZoom(12);
  controller.SetFarZoom(30);
  // The walls below take their layer from this focus point, so it has to be set before them.
  controller.focusPoint = scene.Create("Focus").Add<CameraFocusPoint>();

  // The first two walls stand at x 8 and -8 and run along z, the other two at z 8 and -8 along x,
  // closing a square of 16.
  for (int i = 0; i < 4; ++i) {
    float side = i % 2 == 0 ? 8.0f : -8.0f;
    Vector3 size = i < 2 ? Vector3(0.5f, 1, 16) : Vector3(16, 1, 0.5f);
    SceneObject& wall = scene.Create("Wall");
    wall.SetLayer(controller.focusPoint->wallLayer);
    wall.SetPosition(i < 2 ? Vector3(side, 0, 0) : Vector3(0, 0, side));
    wall.Add<BoxCollider>(size);
    Box& box = wall.Add<Box>();
    box.size = size;
    box.color = {0.85f, 0.55f, 0.4f, 1};
  }
  SceneObject& block = scene.Create("Block");
  block.Add<Box>().color = {0.3f, 0.6f, 0.7f, 1};
  block.Add<Rotate>();
  SceneObject& stock = scene.Create("Stock");
  stock.SetPosition({3, 1.6f, 0});
  stock.Add<SampleStock>();

  SceneObject& clouds = scene.Create("Clouds");
  clouds.SetPosition({0, 3, 0});
  clouds.Add<CloudsParallax>();
  for (int i = 0; i < 16; ++i) {
    SceneObject& cloud = clouds.AddChild("Cloud");
    // Four rows of four, 5 apart, skewed and rising by column: cloud 6 has row 1 and column 2 and
    // stands at {-1, 0.6, 1}.
    float row = static_cast<float>(i / 4), column = static_cast<float>(i % 4);
    cloud.SetLocalPosition({row * 5 - 8 + column, 0.3f * column, column * 5 - 8 - row});
    cloud.Add<Cloud>(3.0f);
  }
  AddHut(scene);
}

}  // namespace ambervine::world
