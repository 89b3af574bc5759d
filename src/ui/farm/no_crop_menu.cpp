/*
 * Shows an empty patch's icon and name above fixed texts, with a button that leads to that patch.
 * ShowMenu has to find the patch and store its id first, as the button's action reads the id only
 * when it is pressed.
 */
#include "ui/farm/no_crop_menu.h"

#include "engine/texts/texts.h"
#include "ui/navigation/navigation_service.h"
#include "ui/zones/models/zones_ui_model_service.h"

namespace ambervine::ui {

void NoCropMenu::Fill(std::string zoneIcon, std::string zoneName) {
  picture.picture = std::move(zoneIcon);
  title.text = std::move(zoneName);
  text.text = _texts->Get("UI_NOTHING_GROWS", "UI");
  seeds.Set("seedling", _texts->Get("UI_CHOOSE_CROP", "UI"));
}

Tween NoCropMenuController::ShowMenu(const std::string& patchId) {
  auto patch = _zones->GetBuildZoneWidgetModel(patchId);
  // Without a model nothing opens, and the id of the patch before stays.
  if (!patch) return {};
  _patchId = patchId;
  menu->Fill(patch->icon, patch->name);
  return AmbervineMenuController::ShowMenu();
}

void NoCropMenuController::SubscribeToEventsInternal() {
  Listen(menu->seeds, [this] {
    _navigation->Navigate(NavigationConstants::SOURCE_TYPE_NOTIFICATION, _patchId,
                          NavigationConstants::SOURCE_TYPE_NOTIFICATION,
                          NavigationConstants::TARGET_TYPE_ZONE);
  });
}

}  // namespace ambervine::ui
