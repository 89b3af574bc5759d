#include "world/camera/camera_shortcuts.h"

#include <imgui.h>

#include "engine/view/overlay.h"
#include "engine/view/view.h"
#include "world/camera/camera_service.h"

namespace ambervine::world {

namespace {
constexpr const char* kPanel = "Camera";
}

void CameraShortcuts::OnCreate() {
  _view->GetOverlay().AddPanel(kPanel, [this] {
    if (ImGui::Button("Change the bounds")) ChangeCameraBounds();
  });
}

void CameraShortcuts::OnDestroy() {
  _view->GetOverlay().RemovePanel(kPanel);
}

void CameraShortcuts::ChangeCameraBounds() const {
  _cameraService->RefreshCameraBounds(true);
}

}  // namespace ambervine::world
