#include "ui/zones/zone_menu.h"

#include "ui/services/ui_camera_service.h"

namespace ambervine::ui {

namespace {
constexpr float kAboveTheSheet = 0.3f;  // of the way from the middle to the upper edge
}

void AmbervineZoneMenu::PreShow() {
  AmbervineMenu::PreShow();
  _originalZoomFactor = _camera->ZoomFactor();
  _camera->CenterOnZone(ZoneId(), kAboveTheSheet);
}

void AmbervineZoneMenu::PreHide() {
  AmbervineMenu::PreHide();
  _camera->ZoomTo(_originalZoomFactor);
}

}  // namespace ambervine::ui
