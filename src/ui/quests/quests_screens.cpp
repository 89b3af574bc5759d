/*
 * Registers the quest services and menus with the container and the UI system.
 */
#include "engine/container/container.h"
#include "ui/families.h"
#include "ui/quests/quests_menu.h"
#include "ui/quests/quests_record.h"
#include "ui/quests/quests_ui_service.h"
#include "ui/system/ambervine_ui_system.h"
#include "ui/travel/city_shortcuts.h"
#include "ui/travel/travel_ui_service.h"

namespace ambervine::ui {

void InstallQuestScreens(Container& services, AmbervineUISystem& system) {
  services.Single<QuestsUIModelService>();
  services.Single<QuestsUIService>();
  // StartNextQuestGroup passes the same name with its purchase; change both together.
  services.Role<QuestsUIService, liveops::IPaidWithGems>("Quests");
  services.Single<TravelUIService>();
  system.Object().Add<CityShortcuts>();
  system.AddMenu<QuestsMenuController>("QuestsMenu");
  system.AddMenu<QuestsRecordMenuController>("QuestsRecordMenu");
  // Needed for the quest service's TryRefresh calls to reach the open menu.
  services.Listener<QuestsMenuController, economy::IUIQuestsEventsListener>();
}

}  // namespace ambervine::ui
