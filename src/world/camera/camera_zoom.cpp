/*
 * Turns pinches, and the mouse wheel, into a zoom for the camera on the same object. Both gestures
 * and callers end in ApplyZoomFactor, which keeps the zoom and writes it as a size, or with
 * perspective as a distance. Callers speak in factors from 0 to 1, while inside the zoom runs
 * between minimumZoom and maximumZoom. During an accepted pinch the camera's own movement is
 * switched off, and the end of the pinch, or disabling, gives it back.
 */
#include "world/camera/camera_zoom.h"

#include <algorithm>
#include <utility>

#include "engine/objects/scene_object.h"
#include "engine/tweens/tweens.h"
#include "engine/view/camera.h"
#include "engine/view/gestures.h"
#include "engine/view/input.h"
#include "engine/view/view.h"
#include "world/camera/camera_bounds.h"

namespace ambervine::world {

void CameraBounds3dZoom::OnEnable() {
  // Taken at the first enabling only. Later the camera's size already has the zoom in it, and
  // taking it again would apply the zoom twice.
  if (_originalOrthoSize == 0) {
    _originalOrthoSize = Object().Get<Camera>()->orthographicSize;
    if (auto camera = Object().Get<CameraBounds3d>()) _originalDistance = camera->Distance;
    _originalMinZoom = minimumZoom;
    _originalMaxZoom = maximumZoom;
  }
  _subscriptions = {_gestures->OnPinch.Subscribe([this](const Gesture&) { OnPinch(); }),
                    _gestures->OnPinchIn.Subscribe([this](const Gesture& gesture) {
                      // At 7500, a pinch of 750 points adds 0.1 to the zoom, which shows more;
                      // pinching out subtracts it.
                      ChangeZoom(gesture, gesture.pinch / ReducePinchFactor);
                    }),
                    _gestures->OnPinchOut.Subscribe([this](const Gesture& gesture) {
                      ChangeZoom(gesture, -gesture.pinch / ReducePinchFactor);
                    }),
                    _gestures->OnPinchEnd.Subscribe([this](const Gesture&) { OnPinchEnd(); })};
}

void CameraBounds3dZoom::OnDisable() {
  _subscriptions = {};
  // The end of a running pinch won't be heard any more, so the movement is given back here.
  OnPinchEnd();
}

bool CameraBounds3dZoom::AreFingersOnWorld() const {
  return std::ranges::none_of(_input->Pointers(), [this](const Pointer& finger) {
    return _view->IsOverInterface(finger.start);
  });
}

void CameraBounds3dZoom::OnPinch() {
  // Decided at the first event of a pinch and kept until its end, so a finger's starting place is
  // judged once.
  if (!std::exchange(_isPinch, true)) _isPinchAccepted = AreFingersOnWorld();
  if (!_isPinchAccepted) return;
  auto camera = Object().Get<CameraBounds3d>();
  if (!camera || !camera->ListeningEvents() || !CanZoom()) return;
  // Set only when this pinch switches the movement off. If something else had done so before, the
  // end of the pinch leaves it off.
  _wasCameraMovementEnabled = true;
  camera->UnsubscribeToEvents();
}

void CameraBounds3dZoom::OnPinchEnd() {
  _isPinch = false;
  auto camera = Object().Get<CameraBounds3d>();
  if (std::exchange(_wasCameraMovementEnabled, false) && camera) camera->SubscribeToEvents();
}

void CameraBounds3dZoom::ChangeZoom(const Gesture& gesture, float delta) {
  if (!CanZoom() || !_isPinchAccepted) return;
  // The wheel keeps what is under the pointer there, unless something else moves the camera.
  auto moved = _wasCameraMovementEnabled && gesture.touchCount == 0 ? Object().Get<CameraBounds3d>()
                                                                    : nullptr;
  // Must be read before the zoom changes; the difference to the ground found there afterwards is
  // the way to shift.
  Vector3 ground = moved ? moved->GroundAt(gesture.position) : Vector3(0);
  // Only the limit in the direction of the change is applied.
  ApplyZoomFactor(delta > 0 ? std::min(_currentZoom + delta, maximumZoom)
                            : std::max(_currentZoom + delta, minimumZoom));
  if (moved) moved->ShiftBy(ground - moved->GroundAt(gesture.position));
}

// The range of sizes is squeezed evenly, so the nearest zoom stays as it is. With an original size
// of 10, zooms from 0.8 to 1.2, mostAcross 40 and a screen twice as wide as high, the range 8 to
// 12 becomes 8 to 10, and zoom 1 gives 9 instead of 10.
float CameraBounds3dZoom::SizeAt(float zoom) const {
  const float size = _originalOrthoSize * zoom;
  const float nearest = _originalOrthoSize * minimumZoom,
              farthest = _originalOrthoSize * maximumZoom;
  const float most = std::max(nearest, mostAcross / 2 * _screenSize.y / _screenSize.x);
  if (mostAcross == 0 || most >= farthest || !CanZoom()) return size;
  return nearest + (size - nearest) * (most - nearest) / (farthest - nearest);
}

void CameraBounds3dZoom::OnUpdate() {
  // A turned or resized screen changes what SizeAt allows, so the same zoom is applied again.
  if (Object().Get<Camera>()->screenSize != _screenSize) ApplyZoomFactor(_currentZoom);
}

void CameraBounds3dZoom::ApplyZoomFactor(float zoom) {
  _currentZoom = zoom;
  auto camera = Object().Get<Camera>();
  // Stored before SizeAt, which reads it.
  _screenSize = camera->screenSize;
  if (camera->fieldOfView == 0) {
    camera->orthographicSize = SizeAt(zoom);
  } else if (auto moved = Object().Get<CameraBounds3d>()) {
    moved->SetNewDistance(_originalDistance * zoom);
  }
}

float CameraBounds3dZoom::ZoomFactor() const {
  // Equal limits leave no range to divide by, so the factor is 0.
  return CanZoom() ? (_currentZoom - minimumZoom) / (maximumZoom - minimumZoom) : 0;
}

// Works backwards from SizeAt, which grows evenly with the zoom: between sizes 8 and 12, 9 metres
// give 0.25.
float CameraBounds3dZoom::FactorToSee(float metres) const {
  const float nearest = SizeAt(minimumZoom), farthest = SizeAt(maximumZoom);
  return farthest > nearest ? std::clamp((metres - nearest) / (farthest - nearest), 0.0f, 1.0f) : 0;
}

void CameraBounds3dZoom::ApplyZoom(float zoomFactor) {
  zoomFactor = std::clamp(zoomFactor, 0.0f, 1.0f);
  ApplyZoomFactor(minimumZoom + zoomFactor * (maximumZoom - minimumZoom));
}

void CameraBounds3dZoom::ApplyZoomTween(float zoomFactor, float seconds, Ease ease) {
  // An older tween would go on writing the zoom against the new one.
  _tweens->KillAllOf(this);
  _finalZoomFactor = zoomFactor;
  _zooming = _tweens
                 ->Change<float>(ZoomFactor(), zoomFactor, seconds,
                                 [this](float zoom) { ApplyZoom(zoom); })
                 .SetEase(ease)
                 .SetTarget(this);
}

void CameraBounds3dZoom::ResetZoomLimits() {
  // Only the limits return; the current zoom stays until it is next changed.
  minimumZoom = _originalMinZoom;
  maximumZoom = _originalMaxZoom;
}

}  // namespace ambervine::world
