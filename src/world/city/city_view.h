#pragma once

#include <vector>

#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"

namespace ambervine::shell {
class ITimeScheduled;
}

namespace ambervine::world {

/// The points of a city's scene that other domains use. Its object has the tag "CityView".
class CityView final : public Component {
 public:
  /// On at certain times of the day: lanterns and the like.
  std::vector<Ref<shell::ITimeScheduled>> TimeScheduledElements;
  Ref<SceneObject> VehiclesSpawnPoint;
  Ref<SceneObject> ClientsEntryPoint;
};

}  // namespace ambervine::world
