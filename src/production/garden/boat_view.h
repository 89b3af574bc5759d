#pragma once

#include <array>
#include <memory>
#include <optional>
#include <vector>

#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"
#include "engine/scenery/model_maker.h"
#include "engine/tweens/tween.h"
#include "shell/walk/navigation_unit.h"

namespace ambervine {
class Clock;
class Thing;
class Tweens;
}  // namespace ambervine
namespace ambervine::shell {
class UnitWalkController;
class UnitWalkSystem;
}  // namespace ambervine::shell

namespace ambervine::production {

/// `content/settings/boats.json` has one for each level of a fishing patch.
struct BoatRecord : ThingRecord {
  std::vector<float> rider;  // where the fisher stands; he looks ahead along z
};
RECORD(BoatRecord);

/// The boat of a fishing patch.
class FishPatchBoatView final : public Component,
                                public shell::INavigationUnit,
                                public shell::INavigationEventsListener {
 public:
  FishPatchBoatView();
  ~FishPatchBoatView() override;

  float movementSpeed = 2;    // metres a second
  float rotationSpeed = 180;  // degrees a second

  void Initialize(shell::UnitWalkSystem& walkSystem);
  void Dispose();
  int CurrentLevel() const { return _currentLevel; }
  /// Shows the look of the level, or the nearest one below it; none at level 0.
  void SetLevel(int level);
  /// Where the fisher stands on it.
  Ref<SceneObject> RidePoint();

  void Stop();
  void Teleport(const Vector3& point, const Quaternion& rotation);
  // These end when the boat is there, or can't get there; then `HasArrived` tells.
  /// It finds its way. With a direction it turns there at last.
  Routine SailTo(Vector3 point, std::optional<Vector3> forward = {});
  /// Straight from one point to the next.
  Routine SailThrough(std::vector<Vector3> points);
  bool HasArrived() const { return _hasArrived; }

  Ref<SceneObject> Visual() const override { return Object(); }
  Ref<PathSeeker> PathfindingSeeker() const override;
  float Speed() const override { return movementSpeed; }
  void SetSpeed(float speed) override { movementSpeed = speed; }
  float RotationSpeed() const override { return rotationSpeed; }
  bool IsMoving() const override { return _isMoving; }
  void SetIsMoving(bool isMoving) override;

  void OnNavigationCompleted() override;
  void OnNavigationSegmentCompleted(const Vector3& directionNextPoint) override;
  void OnNavigationError(const std::string& errorMessage) override;
  void OnLateUpdate() override;

 private:
  /// What lies under the fisher's feet, and what stands on it: he passes before and behind that.
  struct Side {
    std::shared_ptr<const Model> hull, rest;
  };
  bool TryStart();
  Tween Turn(const Vector3& forward);
  const Side& FindSide();

  std::unique_ptr<shell::UnitWalkController> _walk;
  Inject<Assets> _assets;
  Inject<ModelMaker> _maker;
  Inject<Clock> _clock;
  Inject<Tweens> _tweens;
  BoatRecord _look;
  std::array<Side, 8> _sides;  // made when they are first seen
  Ref<Thing> _hull, _rest;
  Ref<SceneObject> _ridePoint;
  int _currentLevel = 0;
  bool _isMoving = false;
  bool _hasArrived = false;
};

}  // namespace ambervine::production
