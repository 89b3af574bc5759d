#include "sample/screens/example_main_menu.h"

#include "engine/tweens/tweens.h"
#include "sample/screens/example_ui_system.h"
#include "sample/screens/level_menu.h"
#include "sample/screens/settings_menu.h"
#include "ui/menus/ui_animations.h"

namespace ambervine::sample {

namespace {
constexpr float kAbove = -100;
}

ExampleMainMenu::ExampleMainMenu() {
  levels.Set("🗺", "Levels");
  settings.Set("⚙️", "Settings");
}

void ExampleMainMenu::SubscribeToEventsInternal() {
  Listen(levels, [this] { _uiSystem->ShowMenu(*_levelMenu); });
  Listen(settings, [this] { _uiSystem->ShowMenu(*_settingsMenu); });
}

Tween ExampleMainMenu::ShowInternal() {
  return ui::UIAnimations(*_tweens).AppearVertical(_canvasGroup, kAbove, 0, ANIMATIONS_DURATION);
}

Tween ExampleMainMenu::HideInternal() {
  return ui::UIAnimations(*_tweens).DisappearVertical(_canvasGroup, 0, kAbove, ANIMATIONS_DURATION);
}

}  // namespace ambervine::sample
