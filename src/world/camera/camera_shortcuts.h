#pragma once

#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {
class View;
}

namespace ambervine::world {

class CameraService;

/// The developers' panel "Camera".
class CameraShortcuts final : public Component {
 public:
  /// Takes the bounds anew that the city has for how far the player has come.
  void ChangeCameraBounds() const;

  void OnCreate() override;
  void OnDestroy() override;

 private:
  Inject<View> _view;
  Inject<CameraService> _cameraService;
};

}  // namespace ambervine::world
