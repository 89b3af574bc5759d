#pragma once

#include <optional>
#include <string>
#include <utility>

#include "engine/base/math.h"
#include "engine/container/inject.h"
#include "engine/objects/scene_object.h"

namespace ambervine {
class Camera;
class Clock;
class Scenes;
}  // namespace ambervine

namespace ambervine::world {

class CameraTouchInput;

/// What a `CameraController` looks at. It moves over the ground until a wall stops it.
class CameraFocusPoint final : public Component {
 public:
  std::string wallLayer = "CameraWall";  // of the colliders that it can't pass
  float radius = 0.5f;
  float followSpeed = 5;      // part of the way that is left, per second
  Vector3 velocity{0, 0, 0};  // metres a second

  Vector3 Position() const { return Object().Position(); }
  void ResetVelocity() { velocity = {0, 0, 0}; }
  /// From now on it is where the object is, as far as the walls allow.
  void FollowObject(Ref<SceneObject> sceneObject) { _followingObject = std::move(sceneObject); }
  void StopFollowingObject();
  void TickPhysics(float fixedDeltaTime);

 private:
  bool IsFree(const Vector3& place) const;
  Inject<Scenes> _scenes;
  Ref<SceneObject> _followingObject;
};

/// A camera that follows a focus point, so that whatever bounds the world's camera can be built of
/// colliders. It stands beside the `Camera` that it moves, and runs by itself; the input stands
/// there too, the focus point on an object of its own.
class CameraController final : public Component {
 public:
  Ref<CameraFocusPoint> focusPoint;
  Ref<CameraTouchInput> input;
  float followSpeed = 20;  // metres a second, at most
  bool initializeOnStart = true, tickOnUpdate = true, tickOnFixedUpdate = true;

  void Initialize();
  void Dispose();
  void Tick(float deltaTime);
  void TickPhysics(float fixedDeltaTime);

  // Metres at the zoom factors 0 and 1: half the height of what is seen, or with perspective the
  // way to what is in the middle.
  float NearZoom() const { return _nearZoom; }
  float FarZoom() const { return _farZoom; }
  void SetNearZoom(float value);
  void SetFarZoom(float value);
  float ZoomFactor() const { return _zoomFactor; }
  /// From 0 to 1; anything else is the nearer of them.
  void SetZoomFactor(float factor);
  void ApplyZoomFactorDelta(float delta) { SetZoomFactor(_zoomFactor + delta); }
  /// From the camera to what is in the middle, as the zoom has it; 0 when it sees no ground.
  float CalculateDistanceFromTarget() const;

  /// Looks there at once.
  void FocusOnPoint(const Vector3& point);
  /// The ground under a place of the screen, at the height of the focus point. None in the sky.
  std::optional<Vector3> CalculateScreenPointInPlane(const Vector2& screenPoint) const;

  void OnStart() override;
  void OnUpdate() override;
  void OnFixedStep() override;

 private:
  Camera& WorldCamera() const { return *Object().Get<Camera>(); }
  std::optional<Vector3> CalculateFocusPointInPlane() const;
  /// Where the camera has the focus point in the middle of the screen. None, with an error in the
  /// log, when it doesn't look at the ground.
  std::optional<Vector3> CalculateCameraPosition() const;

  Inject<Clock> _clock;
  float _nearZoom = 5, _farZoom = 10, _zoomFactor = 0;
  Vector3 _currentVelocity{0, 0, 0};
};

}  // namespace ambervine::world
