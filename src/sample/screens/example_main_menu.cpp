/*
 * Labels the two buttons and has each open its menu through the UI system; the -100 handed to
 * SlidingMenu sets where it slides from.
 */
#include "sample/screens/example_main_menu.h"

#include "sample/screens/example_ui_system.h"
#include "sample/screens/level_menu.h"
#include "sample/screens/settings_menu.h"

namespace ambervine::sample {

ExampleMainMenu::ExampleMainMenu() : SlidingMenu(-100) {
  levels.Set("🗺", "Levels");
  settings.Set("⚙️", "Settings");
}

void ExampleMainMenu::SubscribeToEventsInternal() {
  Listen(levels, [this] { _uiSystem->ShowMenu(*_levelMenu); });
  Listen(settings, [this] { _uiSystem->ShowMenu(*_settingsMenu); });
}

}  // namespace ambervine::sample
