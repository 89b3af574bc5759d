/*
 * Shows which zone lacks staff and leads to the place where somebody is assigned. ShowMenu
 * remembers the zone and fills the popup before it appears, and the assign button later navigates
 * with the remembered id.
 */
#include "ui/popups/staff_missing_popup.h"

#include "engine/texts/texts.h"
#include "ui/navigation/navigation_service.h"
#include "ui/zones/models/zones_ui_model_service.h"

namespace ambervine::ui {

void StaffMissingPopup::Fill(std::string zoneIcon, std::string zoneName) {
  title.text = _texts->Get("UI_NOBODY_HERE", "UI");
  picture.picture = std::move(zoneIcon);
  name.text = std::move(zoneName);
  text.text = _texts->Get("UI_WAITS_FOR_STAFF", "UI");
  assign.Set("", _texts->Get("UI_ASSIGN", "UI"));
}

Tween StaffMissingPopupController::ShowMenu(const std::string& zoneId) {
  _zoneId = zoneId;
  auto zone = _zones->GetBuildZoneWidgetModel(zoneId);
  // An unknown zone gives an empty tween, and the popup is neither filled nor shown.
  if (!zone) return {};
  menu->Fill(zone->icon, zone->name);
  return AmbervineMenuController::ShowMenu();
}

void StaffMissingPopupController::SubscribeToEventsInternal() {
  Listen(menu->assign, [this] {
    HideMenu();
    _navigation->Navigate(NavigationConstants::SOURCE_TYPE_NOTIFICATION, _zoneId,
                          NavigationConstants::SOURCE_TYPE_NOTIFICATION,
                          NavigationConstants::TARGET_TYPE_EMPLOYEE);
  });
}

}  // namespace ambervine::ui
