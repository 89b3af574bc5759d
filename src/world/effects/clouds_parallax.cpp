/*
 * Shifts a layer by a fixed part of the camera's way across the ground.
 */
#include "world/effects/clouds_parallax.h"

#include "engine/objects/scene_object.h"
#include "engine/view/camera.h"
#include "engine/view/stage.h"

namespace ambervine::world {

void CloudsParallax::OnEnable() {
  _myPosition = Object().Position();
  _cameraMain = Ref<Camera>(_stage->MainCamera());
  if (_cameraMain) _cameraOriginalPosition = _cameraMain->Object().Position();
}

void CloudsParallax::OnLateUpdate() {
  if (!_cameraMain) return;
  // Measured from the start, not the last frame, so rounding can't add up: 10 along x shifts the
  // layer by 0.8.
  Vector3 way = _cameraMain->Object().Position() - _cameraOriginalPosition;
  Object().SetPosition(_myPosition + Vector3(way.x, 0, way.z) * parallaxEffect);
}

}  // namespace ambervine::world
