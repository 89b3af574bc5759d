#pragma once

#include <vector>

#include "engine/animation/animator.h"
#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"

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

/// The points of a city's scene that other domains use. Its object has the tag "CityView".
class CityView final : public Component {
 public:
  /// On at certain times of the day: lanterns and the like.
  std::vector<Ref<shell::ITimeScheduled>> TimeScheduledElements;
  Ref<SceneObject> VehiclesSpawnPoint;
  Ref<SceneObject> ClientsEntryPoint;
  Ref<CityClouds> Clouds;  // none: the sky is clear
};

}  // namespace ambervine::world
