/*
 * Draws one button in a developers' panel that has the camera service take the city's bounds anew
 * and centre the camera.
 */
#include "world/camera/camera_shortcuts.h"

#include <imgui.h>

#include "world/camera/camera_service.h"

namespace ambervine::world {

void CameraShortcuts::Draw() {
  if (ImGui::Button("Change the bounds")) ChangeCameraBounds();
}

void CameraShortcuts::ChangeCameraBounds() const {
  _cameraService->RefreshCameraBounds(true);
}

}  // namespace ambervine::world
