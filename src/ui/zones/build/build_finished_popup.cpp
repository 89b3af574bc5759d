/*
 * Fills the popup for a zone that has reached a level, and leads the player there. ShowMenu keeps
 * the zone id before it opens the menu, because the go button needs it later, when it is pressed.
 */
#include "ui/zones/build/build_finished_popup.h"

#include <algorithm>

#include "engine/texts/texts.h"
#include "ui/navigation/navigation_service.h"
#include "ui/zones/models/zones_ui_model_service.h"

namespace ambervine::ui {

void BuildFinished::Fill(const BuildZoneWidgetModel& model) {
  title.text = _texts->Get("UI_READY", "UI");
  picture.picture = model.icon;
  name.text = model.name;
  bool isFirst = model.level == 1;
  // Level 4 reads "3 » 4". Level 1 shows just "1", and the floor of 0 keeps a level of 0 from
  // giving "-1".
  before.text = std::to_string(std::max(model.level - 1, 0));
  before.SetShown(!isFirst);
  arrow.text = "»";
  arrow.SetShown(!isFirst);
  now.text = std::to_string(model.level);
  go.Set("", _texts->Get("UI_GO", "UI"));
}

Tween ZoneBuildingFinishedPopupController::ShowMenu(const std::string& zoneId) {
  _zoneId = zoneId;
  if (auto model = _models->GetBuildZoneWidgetModel(zoneId)) menu->Fill(*model);
  return AmbervineMenuController::ShowMenu();
}

void ZoneBuildingFinishedPopupController::SubscribeToEventsInternal() {
  Listen(menu->go, [this] {
    // The notification constant serves as both id and type of the source; the zone is the target.
    _navigation->Navigate(NavigationConstants::SOURCE_TYPE_NOTIFICATION, _zoneId,
                          NavigationConstants::SOURCE_TYPE_NOTIFICATION,
                          NavigationConstants::TARGET_TYPE_ZONE);
  });
}

}  // namespace ambervine::ui
