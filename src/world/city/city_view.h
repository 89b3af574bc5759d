#pragma once

#include <string>
#include <vector>

#include "engine/animation/animator.h"
#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"
#include "world/camera/camera_bounds.h"

namespace ambervine::shell {
class ITimeScheduled;
}

namespace ambervine::world {

/// The clouds over the parts of a city that the player hasn't reached yet.
class CityClouds final : public Component {
 public:
  Ref<Animator> _cityAnimator;
  void SetStep(int step) {
    if (_cityAnimator) _cityAnimator->SetInt("Step", step);
  }
};

/// Where the camera may be while the player has come so far.
struct CameraViewData {
  std::string id;
  Ref<SceneObject> zoomPoint;
  float zoom = 0.5f;  // from 0, the nearest, to 1
  CameraInsideVolume3d::Planes bounds;
};

/// The points of a city's scene that other domains use. Its object has the tag "CityView".
class CityView final : public Component {
 public:
  /// On at certain times of the day: lanterns and the like.
  std::vector<Ref<shell::ITimeScheduled>> TimeScheduledElements;
  Ref<SceneObject> VehiclesSpawnPoint;
  Ref<SceneObject> ClientsEntryPoint;
  Ref<CityClouds> Clouds;  // none: the sky is clear
  std::vector<CameraViewData> _camerasViewData;

  /// The first one for an unknown id; null when the city has none.
  const CameraViewData* GetCameraViewData(const std::string& id) const;
};

}  // namespace ambervine::world
