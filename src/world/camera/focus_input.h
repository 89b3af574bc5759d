#pragma once

#include <array>

#include "engine/base/math.h"
#include "engine/base/observable.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {
class Clock;
class Gestures;
class View;
struct Gesture;
}  // namespace ambervine

namespace ambervine::world {

class CameraController;

/// Lets fingers push a camera's focus point about, which coasts on when they lift, and zoom.
class CameraTouchInput final : public Component {
 public:
  enum class eState { NONE = 0, SWIPE = 1, SWIPE_INERTIA = 2, PINCH = 3 };

  float movementSpeed = 5;     // part of the way that is left, per second
  float zoomSpeed = 0.05f;     // of the zoom factor, for a point of a pinch and a second
  float inertiaReduction = 5;  // part of the speed that is lost, per second
  Signal<CameraController&> OnCameraInputEnabled, OnCameraInputDisabled;

  void Initialize(CameraController& controller);
  void Dispose();
  // Whether it listens to the fingers.
  void Enable();
  void Disable();
  bool IsListening() const { return _isListening; }
  void TickPhysics(float fixedDeltaTime);
  eState CurrentState() const { return _currentState; }

 private:
  void OnSwipeStart(const Gesture& gesture);
  void OnSwipe(const Gesture& gesture);
  void OnSwipeEnd();
  void OnPinch();
  void OnPinchEnd();
  void Zoom(float pinch);
  void FinishInertia();

  Inject<Clock> _clock;
  Inject<Gestures> _gestures;
  Inject<View> _view;
  Ref<CameraController> _cameraController;
  eState _currentState = eState::NONE;
  bool _isListening = false;
  bool _isSwipeValid = false, _isMoving = false, _isZooming = false;
  Vector3 _targetPosition{0, 0, 0};
  Vector2 _screenPoint{0, 0};  // where the finger was
  std::array<Subscription, 7> _subscriptions;
};

}  // namespace ambervine::world
