/*
 * Declares the graph actions that steer the camera, built on a base that holds the injected
 * service and the running centring routine. A derived action reads its graph fields in OnEnter and
 * either passes them to CenterOn, which finishes later, or calls the service and finishes there.
 */
#pragma once

#include "engine/behaviour/behaviour_action.h"
#include "engine/container/inject.h"

namespace ambervine::world {

class CameraService;

/// What behaviour graphs do with the camera.
struct CameraAction : BehaviourAction {
  // Stops the waiting routine, so that an action that is left early doesn't call Finish
  // afterwards.
  void OnExit() override { _move.Stop(); }

 protected:
  /// Finishes when the camera is there.
  void CenterOn(Vector3 point, float duration);
  Inject<CameraService> _cameraService;

 private:
  Routine CenterAndFinish(Vector3 point, float duration);
  RoutineHandle _move;
};
RECORD(CameraAction);

struct CenterCameraOnElement final : CameraAction {
  // The member has the same name as its type, so the type is written with its namespace.
  GraphValue<Ref<ambervine::SceneObject>> SceneObject;
  GraphValue<float> Duration;
  void OnEnter() override;
};
RECORD(CenterCameraOnElement);

struct CenterCameraOnPoint final : CameraAction {
  GraphValue<Vector3> FocusPoint;
  GraphValue<float> Duration;
  void OnEnter() override { CenterOn(Get(FocusPoint), Get(Duration)); }
};
RECORD(CenterCameraOnPoint);

struct LockCamera final : CameraAction {
  void OnEnter() override;
};
RECORD(LockCamera);

struct LockCameraOnElement final : CameraAction {
  GraphValue<Ref<ambervine::SceneObject>> SceneObject;
  GraphValue<float> Zoom;  // not applied
  void OnEnter() override;
};
RECORD(LockCameraOnElement);

struct UnlockCameraFromSceneElement final : CameraAction {
  void OnEnter() override;
};
RECORD(UnlockCameraFromSceneElement);

}  // namespace ambervine::world
