/*
 * Moves the camera as a zone's menu comes and goes, and hides the visible menus of other zones.
 * The zoom kept in PreShow() is the one that PreHide() goes back to.
 */
#include "ui/zones/zone_menu.h"

#include "ui/news/notifications_service.h"
#include "ui/services/ui_camera_service.h"
#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

namespace {
constexpr float kAboveTheSheet = 0.3f;  // of the way from the middle to the upper edge
}

void AmbervineZoneMenu::PreShow() {
  AmbervineMenu::PreShow();
  // Read before CenterOnZone() below; the next call may replace it.
  _originalZoomFactor = _camera->ZoomFactor();
  HideThoseOfOthers();
  _camera->CenterOnZone(ZoneId(), kAboveTheSheet);
}

void AmbervineZoneMenu::HideThoseOfOthers() {
  auto open = _uiSystem->MenusStack();
  for (const Ref<Menu>& menu : open) {
    auto* other = dynamic_cast<AmbervineZoneMenu*>(menu.Get());
    if (!other || !other->IsVisible() || other->HaveThisZoneIDAssigned(ZoneId())) continue;
    // The camera still stands as the other menu placed it, so the zoom from before that menu is
    // handed on, through however many zones the player taps in turn.
    _originalZoomFactor = other->_originalZoomFactor;
    other->HideInstantly();
    other->Object().SetActive(false);
  }
}

void AmbervineZoneMenu::PreHide() {
  AmbervineMenu::PreHide();
  _camera->ZoomTo(_originalZoomFactor);
}

void AmbervineZoneMenu::OnZoneBuildFinished(const std::string& zoneId, const std::string&) {
  if (!HaveThisZoneIDAssigned(zoneId)) return;
  _camera->CenterOnZone(zoneId, kAboveTheSheet);
  _notices->DismissAll([&](const Notice& notice) {
    return notice.sourceId == zoneId && notice.eventType == "BuildFinished";
  });
}

}  // namespace ambervine::ui
