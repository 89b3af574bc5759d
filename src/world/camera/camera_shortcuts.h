#pragma once

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine::world {

class CameraService;

/// The developers' panel "Camera".
class CameraShortcuts final : public DeveloperPanel {
 public:
  CameraShortcuts() : DeveloperPanel("Camera") {}

  /// Takes the bounds anew that the city has for how far the player has come.
  void ChangeCameraBounds() const;

 private:
  void Draw() override;
  Inject<CameraService> _cameraService;
};

}  // namespace ambervine::world
