/*
 * Builds a small scene with a camera, ground, labelled boxes and people who never stop choosing
 * new aims. BuildYard puts it together; after that the components do the work. A Stroller asks the
 * PathSeeker on its own object for a way, gets the points through pathCompleted, walks along them
 * in OnUpdate and asks again at the last one.
 */
#include "app/yard.h"

#include <cmath>

#include <glm/geometric.hpp>

#include "engine/engine.h"
#include "engine/space/ground.h"
#include "engine/space/path_seeker.h"
#include "engine/view/camera.h"
#include "engine/view/drawable.h"

namespace ambervine::app {

namespace {

// Halves, because places are drawn from minus to plus these; the yard itself is 15 by 18.
constexpr float kHalfWidth = 7.5f, kHalfDepth = 9;  // metres

/// Walks to one random place after the other.
class Stroller final : public Component {
 public:
  explicit Stroller(float speed) : _speed(speed) {}

  void OnStart() override {
    _seeker = Object().Get<PathSeeker>();
    _figure = Object().Get<Figure>();
    // Subscribes before the first aim is chosen, so that even an answer given at once is heard.
    _answered = _seeker->pathCompleted.Subscribe([this](const Way& way) {
      _way = way.points;
      _next = 0;
    });
    ChooseAim();
  }

  void OnUpdate() override {
    // Still waiting for the seeker's answer.
    if (_way.empty()) return;
    Vector3 place = Object().Position();
    float left = _speed * _clock->DeltaTime();
    // One frame may pass several points. With 1 metre left and points 0.4 and then 2 metres
    // further on, he reaches the first, has 0.6 left and goes 0.6 / 2 = 0.3 of the way to the
    // second. The division is sound because distance is greater than left there, hence not zero.
    while (_next < _way.size()) {
      float distance = glm::distance(place, _way[_next]);
      if (distance > left) {
        place += (_way[_next] - place) * (left / distance);
        break;
      }
      left -= distance;
      place = _way[_next++];
    }
    Object().SetPosition(place);
    // The step runs round from 0 to 1: 0.9 and another 0.2 give 0.1.
    _figure->step = std::fmod(_figure->step + _speed * _clock->DeltaTime(), 1.0f);
    if (_next == _way.size()) ChooseAim();
  }

 private:
  void ChooseAim() {
    // Emptied before Seek, so that OnUpdate rests meanwhile and an answer given at once isn't
    // wiped out.
    _way.clear();
    _seeker->Seek(Object().Position(), {_random->Range(-kHalfWidth, kHalfWidth), 0,
                                        _random->Range(-kHalfDepth, kHalfDepth)});
  }

  Inject<Clock> _clock;
  Inject<Random> _random;
  Ref<PathSeeker> _seeker;
  Ref<Figure> _figure;
  Subscription _answered;
  std::vector<Vector3> _way;
  std::size_t _next = 0;
  float _speed;
};

// Leaves the scan of the ways to OnStart instead of doing it within BuildYard.
class GroundScan final : public Component {
 public:
  void OnStart() override { _ways->Scan(); }

 private:
  Inject<Ways> _ways;
};

// Returns the object so that the caller can add more to it, as BuildYard does to make the yard
// walkable.
SceneObject& AddGround(Scene& scene, const std::string& name, const Vector3& place,
                       const Vector2& size, const Color& color) {
  SceneObject& ground = scene.Create(name);
  ground.SetPosition(place);
  GroundArea& area = ground.Add<GroundArea>();
  area.size = size;
  area.color = color;
  return ground;
}

void AddBox(Scene& scene, const std::string& name, const Vector3& place, const Vector3& size,
            const Color& color) {
  SceneObject& object = scene.Create(name);
  object.SetPosition(place);
  Box& box = object.Add<Box>();
  box.size = size;
  box.color = color;
  // The obstacle is the box seen from above: the kitchen of {5, 2, 3} bars 5 by 3 metres.
  object.Add<Obstacle>(Vector2(size.x, size.z));
  SceneObject& label = object.AddChild("Sign");
  // Relative to the box, half a metre more than its height: 2.5 for the kitchen.
  label.SetLocalPosition({0, size.y + 0.5f, 0});
  Sign& sign = label.Add<Sign>();
  sign.text = name;
  sign.plate = {0.15f, 0.2f, 0.25f, 0.75f};
}

}  // namespace

void BuildYard(Scene& scene, Random& random) {
  Camera& camera = scene.Create("Camera").Add<Camera>();
  camera.orthographicSize = 14;
  camera.LookAt({0, 0, 0});
  // Slightly lower than the yard, since two surfaces at one height would flicker through each
  // other. It gets no WalkableGround, unlike the yard.
  AddGround(scene, "Grass", {0, -0.01f, 0}, {60, 60}, {0.56f, 0.76f, 0.45f, 1});
  AddGround(scene, "Yard", {0, 0, 0}, {2 * kHalfWidth, 2 * kHalfDepth}, {0.93f, 0.86f, 0.72f, 1})
      .Add<WalkableGround>(Vector2(2 * kHalfWidth, 2 * kHalfDepth));
  scene.Create("GroundScan").Add<GroundScan>();

  AddBox(scene, "Kitchen", {-3.5f, 0, 5}, {5, 2, 3}, {0.86f, 0.47f, 0.36f, 1});
  AddBox(scene, "Counter", {3, 0, 4}, {3.5f, 1, 1}, {0.62f, 0.44f, 0.3f, 1});
  AddBox(scene, "Table", {-3, 0, -1}, {2, 0.8f, 2}, {0.95f, 0.95f, 0.9f, 1});
  AddBox(scene, "Table", {3, 0, -1.5f}, {2, 0.8f, 2}, {0.95f, 0.95f, 0.9f, 1});
  AddBox(scene, "Warehouse", {1, 0, -6}, {6, 1.8f, 2}, {0.42f, 0.58f, 0.74f, 1});

  for (int i = 0; i < 14; ++i) {
    SceneObject& person = scene.Create("Person");
    // The row at 1.5 is free over the whole width: the tables end at 0 and the kitchen and counter
    // begin at 3.5. Boxes that are moved must leave it free, or people may start inside one.
    person.SetPosition({random.Range(-kHalfWidth, kHalfWidth), 0, 1.5f});
    Figure& figure = person.Add<Figure>();
    figure.clothes = {random.Value(), random.Range(0.2f, 0.8f), random.Value(), 1};
    person.Add<PathSeeker>();
    // Added last, because its OnStart looks for the figure and the seeker on the same object.
    person.Add<Stroller>(random.Range(1.0f, 2.0f));
  }
}

}  // namespace ambervine::app
