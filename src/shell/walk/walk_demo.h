#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/container/container.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/tweens/tween.h"
#include "shell/walk/navigation_unit.h"
#include "shell/walk/unit_walk_controller.h"

namespace ambervine {
class Clock;
class Input;
class Random;
class Scene;
class Scenes;
class Template;
class Templates;
class Tweens;
class Ways;
}  // namespace ambervine

namespace ambervine::shell {

// A scene for developers: people who walk to random places without end. See it with
// `./play --scene WalkDemo`.

class WalkTestUnit final : public Component, public INavigationUnit {
 public:
  float movementSpeed = 1;
  float rotationSpeed = 90;  // degrees a second

  Ref<SceneObject> Visual() const override { return Object(); }
  float Speed() const override { return movementSpeed; }
  void SetSpeed(float speed) override { movementSpeed = speed; }
  float RotationSpeed() const override { return rotationSpeed; }
  Ref<PathSeeker> PathfindingSeeker() const override;
};

/// Sends the unit beside it from one random place to the next.
class WalkTestUnitController final : public Component, public INavigationEventsListener {
 public:
  // Around the middle of the scene.
  float widthMovement = 50;
  float heightMovement = 50;
  bool useCurves = false;
  bool faceSegmentSmoothed = true;  // else it faces a new direction at once

  UnitWalkController& Walk() { return *_walk; }

  void OnStart() override;
  /// Shows its way while the developers' editor is open.
  void OnUpdate() override;
  void OnDestroy() override { _walk.reset(); }
  void OnNavigationCompleted() override { GoSomewhere(); }
  void OnNavigationSegmentCompleted(const Vector3& direction) override;
  void OnNavigationError(const std::string& errorMessage) override;

 private:
  void GoSomewhere();

  Inject<UnitWalkSystem> _walkSystem;
  Inject<Random> _random;
  Inject<Tweens> _tweens;
  std::unique_ptr<UnitWalkController> _walk;
  std::vector<Vector3> _way;
  Subscription _wayFound;
  Tween _turn;
};

/// The keys: A adds somebody, D takes the last one away, Space stops the latest or lets him go on,
/// 1, 2 and 3 set his speed.
class WalkDemoController final : public Component {
 public:
  const Template* unit = nullptr;

  void OnStart() override;
  void OnUpdate() override;
  void OnDestroy() override;

 private:
  void SteerLatest(UnitWalkController& walk) const;
  void AddUnit();
  void RemoveLastUnit();

  Inject<UnitWalkSystem> _walkSystem;
  Inject<Scenes> _scenes;
  Inject<Ways> _ways;
  Inject<Input> _input;
  Inject<Clock> _clock;
  Ref<WalkTestUnitController> _latest;
};

struct WalkTestInstaller {
  void InstallBindings(Container& container) const { container.Single<UnitWalkSystem>(); }
};

void BuildWalkDemo(Scene& scene, Templates& templates);

}  // namespace ambervine::shell
