#include "sample/screens/example_navigation_menu.h"

#include "engine/tweens/tweens.h"
#include "sample/chests/example_gacha_menu.h"
#include "sample/screens/example_ui_system.h"
#include "ui/menus/ui_animations.h"

namespace ambervine::sample {

ExampleNavigationMenu::ExampleNavigationMenu() {
  gachaButton.Set("🎁", "Chest");
  salesButton.Set("🛒", "Sales");
}

void ExampleNavigationMenu::SubscribeToEventsInternal() {
  Listen(gachaButton, [this] { OpenChest(); });
  Listen(salesButton, [this] { _uiSystem->ShowSalesMenu(); });
}

void ExampleNavigationMenu::TickInternal(float) {
  bool canOpen = _nextChest->IsThere() && !_isOpening;
  gachaButton.state = canOpen ? ui::State::None : ui::State::Disabled;
}

void ExampleNavigationMenu::OpenChest() {
  _isOpening = true;
  gachaButton.label.text = "Chest";
  _nextChest->Open(
      [this](const auto& prizes) {
        _isOpening = false;
        _gachaMenu->AssociatePrizes(prizes);
        _uiSystem->ShowGachaMenu();
      },
      [this](int errorCode) {
        _isOpening = false;
        gachaButton.label.text = "ERROR: " + std::to_string(errorCode);
      });
}

Tween ExampleNavigationMenu::ShowInternal() {
  return ui::UIAnimations(*_tweens).FadeIn(_canvasGroup, ANIMATIONS_DURATION);
}

Tween ExampleNavigationMenu::HideInternal() {
  return ui::UIAnimations(*_tweens).FadeOut(_canvasGroup, ANIMATIONS_DURATION);
}

}  // namespace ambervine::sample
