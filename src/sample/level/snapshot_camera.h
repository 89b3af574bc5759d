#pragma once

#include <memory>

#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {
class Camera;
class CameraPicture;
class Clock;
class View;
}  // namespace ambervine

namespace ambervine::sample {

/// Lets the camera beside it draw into a picture now and then: it is on only for an exposure.
class SnapshotCamera final : public Component {
 public:
  // Set by whoever builds the scene.
  int resolutionDownsampling = 1;  // the screen is so many times as wide as the picture
  float exposureTime = 0;          // seconds
  std::shared_ptr<CameraPicture> targetTexture;

  /// Begins anew when one is being taken.
  void TakeSnapshot();
  void OnCreate() override;
  void OnUpdate() override;

 private:
  Inject<View> _view;
  Inject<Clock> _clock;
  Ref<Camera> _camera;
  float _elapsedTime = 0;  // seconds
  bool _isOpen = false;
};

}  // namespace ambervine::sample
