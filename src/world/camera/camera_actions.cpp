/*
 * Lets behaviour graphs centre, lock and unlock the camera through CameraService. Centring runs as
 * a routine that waits for the camera's tween before it calls Finish, while locking and unlocking
 * finish within OnEnter.
 */
#include "world/camera/camera_actions.h"

#include "engine/behaviour/behaviour_fields.h"
#include "engine/objects/scene_object.h"
#include "world/camera/camera_service.h"

namespace ambervine::world {

RECORD_DESCRIPTION(CameraAction) {
  record.DerivesFrom<BehaviourAction>();
}
DERIVED_RECORD_FIELDS(CenterCameraOnElement, CameraAction, SceneObject, Duration)
DERIVED_RECORD_FIELDS(CenterCameraOnPoint, CameraAction, FocusPoint, Duration)
DERIVED_RECORD_FIELDS(LockCamera, CameraAction)
DERIVED_RECORD_FIELDS(LockCameraOnElement, CameraAction, SceneObject, Zoom)
DERIVED_RECORD_FIELDS(UnlockCameraFromSceneElement, CameraAction)

void CameraAction::CenterOn(Vector3 point, float duration) {
  _move = StartRoutine(CenterAndFinish(point, duration));
}

Routine CameraAction::CenterAndFinish(Vector3 point, float duration) {
  Tween move = _cameraService->CenterOn(point, duration);
  co_await move.End();
  Finish();
}

void CenterCameraOnElement::OnEnter() {
  // CenterOn leads to Finish once the move has ended, so this branch returns early. The Finish
  // below is for a missing element, which would otherwise leave the graph waiting.
  if (auto element = Get(SceneObject)) return CenterOn(element->Position(), Get(Duration));
  Finish();
}

void LockCamera::OnEnter() {
  _cameraService->Lock();
  Finish();
}

void LockCameraOnElement::OnEnter() {
  _cameraService->LockOnElement(Get(SceneObject));
  Finish();
}

void UnlockCameraFromSceneElement::OnEnter() {
  _cameraService->Unlock();
  Finish();
}

}  // namespace ambervine::world
