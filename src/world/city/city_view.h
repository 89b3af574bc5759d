#pragma once

#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"

namespace ambervine::world {

/// The points of a city's scene that other domains use. Its object has the tag "CityView".
class CityView final : public Component {
 public:
  Ref<SceneObject> VehiclesSpawnPoint;
  Ref<SceneObject> ClientsEntryPoint;
};

}  // namespace ambervine::world
