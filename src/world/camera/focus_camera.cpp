/*
 * Keeps a focus point in the middle of a camera's screen. In each physics step the input sets the
 * point's velocity, then the point moves as far as the walls let it. Tick then brings the camera
 * after it, at a limited speed and without turning it. The places come from rays that meet a level
 * plane at the focus point's height, so most of the work needs a camera that looks down at that
 * plane. Initialize has to find the input and the focus point before they are of use.
 */
#include "world/camera/focus_camera.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include <glm/geometric.hpp>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/objects/scenes.h"
#include "engine/space/colliders.h"
#include "engine/tweens/smooth_damp.h"
#include "engine/tweens/tweens.h"
#include "engine/view/camera.h"
#include "world/camera/focus_input.h"

namespace ambervine::world {

// The focus point

void CameraFocusPoint::StopFollowingObject() {
  _followingObject = nullptr;
  ResetVelocity();
}

bool CameraFocusPoint::IsFree(const Vector3& place) const {
  return FindAround(*_scenes, place, radius, wallLayer).empty();
}

/// Along a wall it goes on; one that it stands in already doesn't hold it.
void CameraFocusPoint::TickPhysics(float fixedDeltaTime) {
  // Replaces any velocity that the input has set. At followSpeed 5, an object 2 metres away gives
  // 10 metres a second, less as it comes nearer.
  if (_followingObject) velocity = (_followingObject->Position() - Position()) * followSpeed;
  Vector3 way = velocity * fixedDeltaTime;
  if (way == Vector3(0)) return;
  bool isStuck = !IsFree(Position());
  // The whole step is tried first, then the step without z, then without x. With a wall ahead in
  // z, (1, 0, 1) becomes (1, 0, 0); when none is free, the point stays.
  for (const Vector3& step : {way, Vector3(way.x, way.y, 0), Vector3(0, way.y, way.z)}) {
    if (!isStuck && !IsFree(Position() + step)) continue;
    Object().SetPosition(Position() + step);
    return;
  }
}

// The camera

void CameraController::Initialize() {
  // What was set beforehand is kept; only a missing one is looked for.
  if (!input) input = Object().Get<CameraTouchInput>();
  if (!focusPoint) focusPoint = Object().GetInChildren<CameraFocusPoint>();
  if (input) input->Initialize(*this);
  SetZoomFactor(_zoomFactor);
}

void CameraController::Dispose() {
  if (input) input->Dispose();
}

std::optional<Vector3> CameraController::CalculateScreenPointInPlane(
    const Vector2& screenPoint) const {
  Ray ray = WorldCamera().ScreenToRay(screenPoint);
  float height = focusPoint ? focusPoint->Position().y : 0;
  // From height 10, a direction with y = -0.5 meets height 0 after 20. A level ray divides by zero
  // and a negative result lies behind the camera; both give none.
  float distance = (height - ray.origin.y) / ray.direction.y;
  if (!std::isfinite(distance) || distance < 0) return std::nullopt;
  return ray.origin + ray.direction * distance;
}

std::optional<Vector3> CameraController::CalculateFocusPointInPlane() const {
  return CalculateScreenPointInPlane(WorldCamera().screenSize / 2.0f);
}

std::optional<Vector3> CameraController::CalculateCameraPosition() const {
  Vector3 point = focusPoint->Position();
  // Shifts the camera by the way from the ground seen in the middle to the focus point. With the
  // camera at (0, 10, -10), seeing (0, 0, 0), a point at (3, 0, 0) gives (3, 10, -10).
  if (auto seen = CalculateFocusPointInPlane()) return Object().Position() + point - *seen;
  Log::Error("Unable to calculate camera position to focus on point (" + std::to_string(point.x) +
             ", " + std::to_string(point.y) + ", " + std::to_string(point.z) + ")");
  return std::nullopt;
}

void CameraController::FocusOnPoint(const Vector3& point) {
  if (!focusPoint) return;
  // The point moves first, since the camera's place is worked out from it.
  focusPoint->Object().SetPosition(point);
  focusPoint->ResetVelocity();
  if (auto place = CalculateCameraPosition()) Object().SetPosition(*place);
}

void CameraController::Tick(float deltaTime) {
  if (!focusPoint || deltaTime <= 0) return;
  auto place = CalculateCameraPosition();
  if (!place) return;
  Vector3 from = Object().Position();
  Vector3 way = *place - from;
  float length = glm::length(way), most = followSpeed * deltaTime;
  // At 20 metres a second, a frame of 0.05 s goes 1 metre at most, however far the point is.
  if (length > most) way *= most / length;
  Object().SetPosition(SmoothDamp(from, from + way, _currentVelocity, deltaTime, deltaTime));
}

void CameraController::TickPhysics(float fixedDeltaTime) {
  // The input comes first, so that the point moves with the velocity of this same step.
  if (input) input->TickPhysics(fixedDeltaTime);
  if (focusPoint) focusPoint->TickPhysics(fixedDeltaTime);
}

void CameraController::SetNearZoom(float value) {
  _nearZoom = value;
  SetZoomFactor(_zoomFactor);
}

void CameraController::SetFarZoom(float value) {
  _farZoom = value;
  SetZoomFactor(_zoomFactor);
}

float CameraController::CalculateDistanceFromTarget() const {
  // With perspective the distance is what the zoom sets; otherwise it has no part in the zoom and
  // is measured.
  if (WorldCamera().fieldOfView > 0) return Blend(_nearZoom, _farZoom, _zoomFactor);
  const auto seen = CalculateFocusPointInPlane();
  return seen ? glm::distance(*seen, Object().Position()) : 0;
}

// Without perspective only the size changes. With it, the camera slides along its line of sight,
// so the ground in the middle stays there; if it sees none, the old factor remains.
void CameraController::SetZoomFactor(float factor) {
  factor = std::clamp(factor, 0.0f, 1.0f);
  if (WorldCamera().fieldOfView <= 0) {
    _zoomFactor = factor;
    WorldCamera().orthographicSize = Blend(_nearZoom, _farZoom, factor);
    return;
  }
  const auto seen = CalculateFocusPointInPlane();
  if (!seen) return Log::Error("Unable to find point in plane.");
  // Set before CalculateDistanceFromTarget, which reads it.
  _zoomFactor = factor;
  const Vector3 ahead = glm::normalize(*seen - Object().Position());
  Object().SetPosition(*seen - ahead * CalculateDistanceFromTarget());
}

void CameraController::OnStart() {
  if (initializeOnStart) Initialize();
}

void CameraController::OnUpdate() {
  if (tickOnUpdate) Tick(_clock->DeltaTime());
}

void CameraController::OnFixedStep() {
  if (tickOnFixedUpdate) TickPhysics(Clock::kFixedStep);
}

}  // namespace ambervine::world
