/*
 * Opens the camera for one exposure, counted in OnUpdate, and closes it again; targetTexture must
 * be set before OnCreate, which sizes it.
 */
#include "sample/level/snapshot_camera.h"

#include <cmath>

#include "engine/base/clock.h"
#include "engine/objects/scene_object.h"
#include "engine/view/camera.h"
#include "engine/view/camera_picture.h"
#include "engine/view/view.h"

namespace ambervine::sample {

void SnapshotCamera::OnCreate() {
  Vector2 size = _view->Size() / static_cast<float>(resolutionDownsampling);
  targetTexture->width = static_cast<int>(std::nearbyint(size.x));
  targetTexture->height = static_cast<int>(std::nearbyint(size.y));
  _camera = Object().Get<Camera>();
  _camera->SetEnabled(false);
  _camera->picture = targetTexture;
}

void SnapshotCamera::TakeSnapshot() {
  _camera->SetEnabled(true);
  _elapsedTime = 0;
  _isOpen = true;
}

void SnapshotCamera::OnUpdate() {
  if (!_isOpen) return;
  // Tested before time is added, so an exposure of 0.5 with steps of 0.25 closes on the third
  // update, and one of 0 on the first.
  if (_elapsedTime >= exposureTime) {
    _camera->SetEnabled(false);
    _isOpen = false;
  } else {
    _elapsedTime += _clock->DeltaTime();
  }
}

}  // namespace ambervine::sample
