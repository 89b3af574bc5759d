#pragma once

#include "engine/base/math.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {
class Camera;
class Stage;
}  // namespace ambervine

namespace ambervine::world {

/// Lets a layer, such as clouds, follow the camera a little, so that it seems to lie at another
/// depth than the ground. Where both are when it is enabled is where it starts from.
class CloudsParallax final : public Component {
 public:
  float parallaxEffect = 0.08f;  // the part of the camera's way that the layer goes, too

  void OnEnable() override;
  void OnLateUpdate() override;

 private:
  Inject<Stage> _stage;
  Ref<Camera> _cameraMain;
  Vector3 _myPosition{0, 0, 0}, _cameraOriginalPosition{0, 0, 0};
};

}  // namespace ambervine::world
