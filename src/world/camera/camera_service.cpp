/*
 * Chooses what moves the world camera: its own bounded movement or, while _elementLockedOn is set,
 * a smooth pursuit of that element. Centring pairs a camera move with a zoom of the same duration.
 * RefreshCameraBounds takes the point, zoom and planes from the loaded city's current preset. Lock
 * and LockOnElement take the camera from the fingers, and Unlock gives it back and ends the
 * pursuit.
 */
#include "world/camera/camera_service.h"

#include <algorithm>

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/objects/scene_object.h"
#include "engine/tweens/smooth_damp.h"
#include "engine/view/camera.h"
#include "engine/view/wide.h"
#include "tutorial/tutorial_ports.h"
#include "world/camera/camera_zoom.h"
#include "world/city/city_system.h"
#include "world/city/city_view.h"

namespace ambervine::world {

namespace {

constexpr float ZOOM_POINT_FACTOR = -4;  // metres that the camera stays behind what it follows
constexpr float Y_OBJECT_FACTOR = 1.2f;  // and less for every metre of its height
constexpr float kSmoothDampTime = 0.3f;
constexpr float kPresetSeconds = 0.5f;

/// The nearest place on a wide screen that is clear of its edges, and of who speaks at the lower
/// left.
Vector2 ClearPlace(const Vector2& place, const Vector2& screen) {
  // On a screen of 1000 by 600 this keeps x within 50 to 950 and y within 120 to 516; in the lower
  // half, where y is above 300, x is at least 350.
  Vector2 clear = glm::clamp(place, screen * Vector2(0.05f, 0.2f), screen * Vector2(0.95f, 0.86f));
  if (clear.y > 0.5f * screen.y) clear.x = std::max(clear.x, 0.35f * screen.x);
  return clear;
}

}  // namespace

float CameraService::ZoomFactor() const {
  return _worldCameraZoom->ZoomFactor();
}
void CameraService::SetZoomFactor(float zoomFactor) {
  _worldCameraZoom->ApplyZoom(zoomFactor);
}

void CameraService::Tick(float deltaTime) {
  if (_elementLockedOn) {
    // The camera's own Tick is skipped meanwhile, so neither swipes nor coasting compete with the
    // pursuit.
    FollowElement(deltaTime);
  } else {
    _worldCamera->Tick(deltaTime);
  }
}

bool CameraService::HasRoom() const {
  return Camera().screenSize.x >= kWideScreen;
}

bool CameraService::IsInSight(const Vector3& point) const {
  const Vector2 place = Camera().WorldToScreen(point);
  // In sight means that ClearPlace has nothing to correct. On a narrow screen the answer is false
  // for every point.
  return HasRoom() && ClearPlace(place, Camera().screenSize) == place;
}

void CameraService::FollowElement(float deltaTime) {
  SceneObject& camera = _worldCamera->Object();
  Vector3 element = _elementLockedOn->Position();
  auto moveTo = [&](const Vector3& target) {
    camera.SetPosition(
        SmoothDamp(camera.Position(), target, _smoothDampVelocity, kSmoothDampTime, deltaTime));
  };
  if (HasRoom()) {  // no farther than it has to
    const ambervine::Camera& eye = Camera();
    const Vector2 place = eye.WorldToScreen(element), clear = ClearPlace(place, eye.screenSize);
    // Moves by the ground between where the element is seen and where it should be. If it is
    // already clear, both are the same and the target is the camera's own place.
    return moveTo(camera.Position() + eye.ScreenToGround(place) - eye.ScreenToGround(clear));
  }
  Vector3 centred = _worldCamera->GetCorrectedCameraPosition(
      element - ViewportToWorldPoint({0.5f, 0.5f}) + camera.Position());
  Vector3 ahead(element.x - centred.x, 0, element.z - centred.z);
  if (float length = glm::length(ahead); length > 1e-5f) ahead /= length;
  // An element on the ground gives -4, so the camera stays 4 m behind; one at a height of 2 gives
  // -4 + 2.4 = -1.6.
  moveTo(centred + ahead * (ZOOM_POINT_FACTOR + Y_OBJECT_FACTOR * element.y) + _offset);
}

void CameraService::SetLimits(const Ref<SceneObject>& lowerLimit,
                              const Ref<SceneObject>& upperLimit) {
  _worldCamera->lowerBound = lowerLimit;
  _worldCamera->upperBound = upperLimit;
  // Applies the new limits at once, even if the camera is standing still.
  _worldCamera->RepositionCamera();
}

void CameraService::BringToMiddle(const Vector2& screenPoint) {
  // Does nothing while the fingers have no hold on the camera, as when it is locked or in a timed
  // move.
  if (!_worldCamera->ListeningEvents()) return;
  const Vector3 ground = _worldCamera->GroundAt(screenPoint);
  _worldCamera->StopInertia();
  _worldCamera->ShiftBy(ground - _worldCamera->GroundAt(Camera().screenSize / 2.0f));
}

void CameraService::ZoomTo(float zoomFactor, float duration, Ease ease) {
  _worldCameraZoom->ApplyZoomTween(std::clamp(zoomFactor, 0.0f, 1.0f), duration, ease);
}

void CameraService::CenterOnPoint(const Vector3& zoomPoint, float zoom, float duration) {
  CenterOn(zoomPoint, duration);
  ZoomTo(zoom, duration, Ease::InOutSine);
}

void CameraService::CenterOn(const Vector3& position, float zoomFactor, float verticalOffset,
                             float duration) {
  if (Disabled) return;
  // The point to centre on is shifted, so the position itself appears off the middle.
  CenterOnPoint(position + CalculatePositionOffset(zoomFactor, verticalOffset), zoomFactor,
                duration);
}

Vector3 CameraService::CalculatePositionOffset(float zoomFactor, float part) {
  float zoomNow = ZoomFactor();
  // Sets the final zoom for a moment, because the way from the middle to the top edge depends on
  // it, and restores the old one before the tween starts. A part of 0.5 lowers the middle by half
  // that way, so the position appears three quarters up the screen.
  SetZoomFactor(zoomFactor);
  Vector3 toEdge = ViewportToWorldPoint({0.5f, 1}) - ViewportToWorldPoint({0.5f, 0.5f});
  SetZoomFactor(zoomNow);
  return -toEdge * part;
}

void CameraService::Lock() {
  _worldCamera->UnsubscribeToEvents();
  _worldCameraZoom->ForgetMovement();
}

void CameraService::LockOnElement(const Ref<SceneObject>& element, const Vector3& offset) {
  Lock();
  // Otherwise old coasting would go on after Unlock, since Tick leaves the status alone during the
  // pursuit.
  _worldCamera->StopInertia();
  _elementLockedOn = element;
  _offset = offset;
  // A new pursuit must not begin with the speed of the last one.
  _smoothDampVelocity = {0, 0, 0};
}

void CameraService::Unlock() {
  // If a timed move is running, the fingers count again only when it ends.
  _worldCamera->SubscribeToEvents();
  _elementLockedOn = nullptr;
}

void CameraService::HideCamera() {
  Camera().SetEnabled(false);
}
void CameraService::ShowCamera() {
  Camera().SetEnabled(true);
}

const CameraViewData* CameraService::CurrentPreset() const {
  const City* city = _citySystem->CurrentLoadedCity();
  if (!city || !city->View) return nullptr;
  return city->View->GetCameraViewData(_tutorialsSystem->GetCurrentCameraId());
}

void CameraService::RefreshCameraBounds(bool shouldCenterCamera) {
  const CameraViewData* preset = CurrentPreset();
  // The empty set makes the camera fall back on its authored planes.
  if (!preset) return _worldCamera->SetVolumePlanesFromTransforms({});
  if (shouldCenterCamera && preset->widePoint && HasRoom()) {
    const Vector2 screen = Camera().screenSize, size = preset->wideSize;
    // The height that shows all of the size: 26 by 17 on a screen twice as wide as high needs
    // max(17, 13) = 17, but at 5 to 4 it needs 20.8. Half of it is passed on, as an orthographic
    // size counts from the middle.
    const float height = std::max(size.y, size.x * screen.y / screen.x);
    CenterOnPoint(preset->widePoint->Position(), _worldCameraZoom->FactorToSee(height / 2),
                  kPresetSeconds);
  } else if (shouldCenterCamera && preset->zoomPoint) {
    CenterOnPoint(preset->zoomPoint->Position(), preset->zoom, kPresetSeconds);
  }
  // The move started above is still running, and its next steps are held to these planes.
  _worldCamera->SetVolumePlanesFromTransforms(preset->bounds);
}

void CameraInstaller::InstallBindings(Container& container) const {
  container.Instance(worldCamera);
  container.Instance(worldCameraZoom);
  container.Single<CameraService, CameraService, IAmbervineCameraGameService>();
  container.Role<CameraService, core::IGameService>("camera");
}

}  // namespace ambervine::world
