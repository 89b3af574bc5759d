#pragma once

#include <array>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/observable.h"
#include "engine/base/ref.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/tweens/tween.h"

namespace ambervine {
class Camera;
class Gestures;
class SceneObject;
class Tweens;
class View;
struct Gesture;
}  // namespace ambervine

namespace ambervine::world {

/// A camera that a finger moves over the ground. It coasts on when the finger lifts, and never
/// leaves its bounds. It stands beside the `Camera` that it moves.
class CameraBounds3d : public Component {
 public:
  enum class enumStatus { NONE, SWIPE, INTERTIA, AUTOMOVE };
  enum class enumAxis { BOTH, HORIZONTAL, VERTICAL };
  enum eSide : unsigned { None = 0, Left = 1, Right = 2, Up = 4, Down = 8 };

  // Set by whoever builds the scene.
  enumAxis Axis = enumAxis::BOTH;  // along which moves go and bounds hold
  bool checksInterface = true;     // a swipe that starts on the interface doesn't count
  float InertiaReductionForce = 2.5f;
  float Distance = 7;  // from the ground in the middle of the screen
  float groundHeight = 0;
  Ref<SceneObject> lowerBound, upperBound;  // nothing beyond them is shown

  void Initialize();
  void Dispose();
  /// One step of the movement; once a frame, unless something else moves the camera.
  void Tick(float deltaTime);

  // Whether fingers move it.
  /// During a move: when it has ended.
  void SubscribeToEvents();
  /// Also after a move that runs.
  void UnsubscribeToEvents();
  bool ListeningEvents() const { return _isListening; }

  /// Brings a point into the middle of the screen; 0 seconds: at once. Fingers don't count
  /// meanwhile.
  Tween MoveCamera(const Vector3& target, float seconds);
  /// It stands still, whatever the finger does.
  void EndSwipe();
  /// Moves it by so much along the screen, smoothly.
  void ApplyMovement(const Vector2& delta);
  /// Moves it over the ground at once, as far as its bounds allow.
  void ShiftBy(const Vector3& way);
  void StopInertia() { _status = enumStatus::NONE; }
  void SetNewDistance(float distance);
  /// Pushes the camera back inside its bounds.
  void RepositionCamera();

  enumStatus Status() const { return _status; }
  Camera& CurrentCamera() const;
  /// Where the camera stands when it is on a line of sight through this point, at its distance.
  Vector3 GetCorrectedCameraPosition(const Vector3& position) const;
  /// The ground at a place of the screen; (0, 0) is the lower left corner, (1, 1) the upper right.
  Vector3 GetProjectedViewportPoint(const Vector2& viewportPoint) const;
  /// The ground at a point of the screen.
  Vector3 GroundAt(const Vector2& screenPoint) const;
  /// The sides on which the camera is beyond its bounds.
  virtual unsigned RefreshBounds() const;

 protected:
  virtual void InitializeInternal() {}

 private:
  void OnSwipeStart(const Gesture& gesture);
  void OnSwipe(const Gesture& gesture);
  /// The target, or what comes nearest to it when the camera only moves along one axis.
  Vector3 WithinAxis(const Vector3& target) const;
  /// Answers where it was placed.
  Vector3 SetCameraPosition(const Vector3& position);
  void MoveTowardsTarget(float deltaTime);
  void IteratePosition(const Vector3& direction, unsigned testedSides);
  bool IsValidPosition(unsigned testedSides) const { return !(RefreshBounds() & testedSides); }
  Vector3 GroundInMiddle() const;

  Inject<Gestures> _gestures;
  Inject<Tweens> _tweens;
  Inject<View> _view;
  enumStatus _status = enumStatus::NONE;
  Vector3 _horizontalAxis{1, 0, 0}, _verticalAxis{0, 0, 1};  // of the screen, on the ground
  Vector3 _targetPosition{0, 0, 0};
  Vector3 _lastMove{0, 0, 0};  // in one tick; it goes on with it when the finger lifts
  Vector2 _lastTouch{0, 0};
  bool _isSwipeAccepted = false;
  bool _isInitialized = false;
  bool _isListening = false;
  Tween _move;
  bool _listensAfterMove = false;
  std::array<Subscription, 3> _subscriptions;
};

/// The same with bounds for the camera itself rather than for what it shows.
class CameraInsideVolume3d final : public CameraBounds3d {
 public:
  /// Four points: the left and the right one, whose x axes point to the right, then the bottom and
  /// the top one, whose z axes point to the top.
  using Planes = std::array<Ref<SceneObject>, 4>;

  Planes authoredPlanes;  // those of the start

  /// Uses the authored ones when one is missing.
  void SetVolumePlanesFromTransforms(const Planes& planes);
  unsigned RefreshBounds() const override;

 protected:
  void InitializeInternal() override { SetVolumePlanesFromTransforms(authoredPlanes); }

 private:
  struct Plane {
    eSide side;
    Vector3 point, normal;  // outwards
  };
  std::vector<Plane> _volumePlanes;
};

}  // namespace ambervine::world
