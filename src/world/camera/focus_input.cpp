/*
 * Translates gestures into a velocity for the focus point and into zoom steps for the controller.
 * A swipe only moves a target position; TickPhysics, called by the controller, turns that target
 * into velocity, and after the swipe lets the velocity fade. A pinch takes precedence: it stops
 * any movement, and swipes are ignored until it ends. Nothing is heard before Initialize has given
 * the controller and enabled the input.
 */
#include "world/camera/focus_input.h"

#include <utility>

#include <glm/geometric.hpp>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/view/gestures.h"
#include "engine/view/view.h"
#include "world/camera/focus_camera.h"

namespace ambervine::world {

using enum CameraTouchInput::eState;

void CameraTouchInput::Initialize(CameraController& controller) {
  // Has to be set before Enable, which passes it to the listeners of its signal.
  _cameraController = controller;
  Enable();
}

void CameraTouchInput::Dispose() {
  Disable();
  _currentState = NONE;
}

void CameraTouchInput::Enable() {
  // A second call changes nothing, so the signal tells only of real changes.
  if (std::exchange(_isListening, true)) return;
  _subscriptions = {
      _gestures->OnSwipeStart.Subscribe([this](const Gesture& gesture) { OnSwipeStart(gesture); }),
      _gestures->OnSwipe.Subscribe([this](const Gesture& gesture) { OnSwipe(gesture); }),
      _gestures->OnSwipeEnd.Subscribe([this](const Gesture&) { OnSwipeEnd(); }),
      _gestures->OnPinch.Subscribe([this](const Gesture&) { OnPinch(); }),
      _gestures->OnPinchIn.Subscribe([this](const Gesture& gesture) { Zoom(gesture.pinch); }),
      _gestures->OnPinchOut.Subscribe([this](const Gesture& gesture) { Zoom(-gesture.pinch); }),
      _gestures->OnPinchEnd.Subscribe([this](const Gesture&) { OnPinchEnd(); })};
  if (_cameraController) OnCameraInputEnabled.Notify(*_cameraController);
}

void CameraTouchInput::Disable() {
  if (!std::exchange(_isListening, false)) return;
  _subscriptions = {};
  if (_cameraController) OnCameraInputDisabled.Notify(*_cameraController);
}

void CameraTouchInput::OnSwipeStart(const Gesture& gesture) {
  _isSwipeValid = _isMoving = false;
  if (!_cameraController || !_cameraController->focusPoint || _isZooming) return;
  if (_view->IsOverInterface(gesture.start)) return;
  _isSwipeValid = _isMoving = true;
  _targetPosition = _cameraController->focusPoint->Position();
  _currentState = SWIPE;
  // Starting from where the finger came down, the first call also counts the way it has gone
  // since.
  _screenPoint = gesture.start;
  OnSwipe(gesture);
}

void CameraTouchInput::OnSwipe(const Gesture& gesture) {
  if (!_isSwipeValid || _isZooming || gesture.touchCount > 1) return;
  auto now = _cameraController->CalculateScreenPointInPlane(gesture.position);
  auto before = _cameraController->CalculateScreenPointInPlane(_screenPoint);
  if (now && before) {
    // The point goes against the finger, so that the ground stays under it: if the finger goes
    // from x = 2 to x = 5 on the ground, the target loses 3.
    _targetPosition -= *now - *before;
  } else {
    Log::Error("Unable to swipe, screen points could not be casted to movement plane.");
  }
  // Moves on even when no ground was found, so the next event counts only its own way.
  _screenPoint = gesture.position;
}

void CameraTouchInput::OnSwipeEnd() {
  if (!_isZooming && _isMoving) _currentState = SWIPE_INERTIA;
}

void CameraTouchInput::OnPinch() {
  if (_isZooming || !_cameraController || !_cameraController->focusPoint) return;
  // Also clears _isMoving, so the swipe that was running can't coast when its end comes after the
  // pinch.
  FinishInertia();
  _isZooming = true;
  _currentState = PINCH;
}

void CameraTouchInput::OnPinchEnd() {
  if (std::exchange(_isZooming, false)) _currentState = NONE;
}

void CameraTouchInput::Zoom(float pinch) {
  if (!_isZooming || !_cameraController) return;
  // At 0.05, a pinch of 100 points in a frame of 0.02 s changes the factor by 0.1.
  _cameraController->ApplyZoomFactorDelta(pinch * zoomSpeed * _clock->DeltaTime());
}

void CameraTouchInput::FinishInertia() {
  _cameraController->focusPoint->ResetVelocity();
  _currentState = NONE;
  _isMoving = false;
}

void CameraTouchInput::TickPhysics(float fixedDeltaTime) {
  constexpr float kSlowest = 0.01f;  // metres a second
  if (!_isListening || !_cameraController || !_cameraController->focusPoint) return;
  CameraFocusPoint& body = *_cameraController->focusPoint;
  if (_currentState == SWIPE) {
    // A target 2 metres away gives 10 metres a second at movementSpeed 5, and the point slows as
    // it arrives.
    body.velocity = (_targetPosition - body.Position()) * movementSpeed;
  } else if (_currentState == SWIPE_INERTIA) {
    // With a reduction of 5 and steps of 0.02 s, a tenth of the speed goes in each step. That
    // alone wouldn't bring it to rest, hence the lowest speed below.
    body.velocity -= body.velocity * inertiaReduction * fixedDeltaTime;
    if (glm::length(body.velocity) < kSlowest) FinishInertia();
  }
}

}  // namespace ambervine::world
