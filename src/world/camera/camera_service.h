#pragma once

#include "core/game/game_service.h"
#include "engine/base/ref.h"
#include "engine/container/container.h"
#include "engine/container/inject.h"
#include "engine/tweens/ease.h"
#include "engine/tweens/tween.h"
#include "world/camera/camera_bounds.h"
#include "world/world_ports.h"

namespace ambervine {
class Clock;
}

namespace ambervine::tutorial {
class ITutorialsSystem;
}

namespace ambervine::world {

class CameraBounds3dZoom;
class CitySystem;
struct CameraViewData;

/// Everybody's way to the world's camera. Zoom factors go from 0, the nearest, to 1.
class CameraService final : public IAmbervineCameraGameService, public core::IGameService {
 public:
  /// Centring with a zoom does nothing while it is set.
  bool Disabled = false;

  ambervine::Camera& Camera() const { return _worldCamera->CurrentCamera(); }
  CameraInsideVolume3d& WorldCamera() const { return *_worldCamera; }
  CameraBounds3dZoom& WorldCameraZoom() const { return *_worldCameraZoom; }
  float ZoomFactor() const;
  void SetZoomFactor(float zoomFactor);

  void Initialize() override { _worldCamera->Initialize(); }
  void Dispose() override { _worldCamera->Dispose(); }
  void Tick(float deltaTime) override;

  void SetLimits(const Ref<SceneObject>& lowerLimit, const Ref<SceneObject>& upperLimit);
  /// Brings a point into the middle of the screen.
  Tween CenterOn(const Vector3& point, float duration) {
    return _worldCamera->MoveCamera(point, duration);
  }
  /// Brings the ground at a point of the screen towards its middle, at once, as far as the player
  /// may move the map.
  void BringToMiddle(const Vector2& screenPoint);
  void ZoomTo(float zoomFactor, float duration, Ease ease);
  void CenterOnPoint(const Vector3& zoomPoint, float zoom, float duration);
  /// The point comes above the middle, by this part of the way to the screen's upper edge.
  void CenterOn(const Vector3& position, float zoomFactor, float verticalOffset, float duration);

  /// The map stands still, also under a finger that is still on it.
  void EndSwipe() { _worldCamera->EndSwipe(); }
  /// The player's fingers only zoom from now on.
  void Lock();
  /// The same, and the camera follows an object.
  void LockOnElement(const Ref<SceneObject>& element, const Vector3& offset = {0, 0, 0});
  void Unlock();
  const Ref<SceneObject>& ElementLockedOn() const { return _elementLockedOn; }

  /// Whether the screen shows so much of the city that nothing has to be brought nearer.
  bool HasRoom() const;
  /// A place stands there in sight as it is: clear of the edges, and of who speaks at the lower
  /// left.
  bool IsInSight(const Vector3& point) const;

  /// The ground there; (0, 0) is the screen's lower left corner, (1, 1) the upper right.
  Vector3 ViewportToWorldPoint(const Vector2& viewportPoint) const {
    return _worldCamera->GetProjectedViewportPoint(viewportPoint);
  }
  void HideCamera();
  void ShowCamera();

  /// Takes the bounds that the city has for how far the player has come.
  void RefreshCameraBounds(bool shouldCenterCamera) override;

 private:
  void FollowElement(float deltaTime);
  Vector3 CalculatePositionOffset(float zoomFactor, float part);
  const CameraViewData* CurrentPreset() const;

  Inject<CameraInsideVolume3d> _worldCamera;
  Inject<CameraBounds3dZoom> _worldCameraZoom;
  Inject<tutorial::ITutorialsSystem> _tutorialsSystem;
  Inject<CitySystem> _citySystem;
  Ref<SceneObject> _elementLockedOn;
  Vector3 _offset{0, 0, 0};
  Vector3 _smoothDampVelocity{0, 0, 0};
};

/// Both stand on the object of the camera.
struct CameraInstaller {
  CameraInsideVolume3d& worldCamera;
  CameraBounds3dZoom& worldCameraZoom;
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::world
