#pragma once

#include "sample/chests/next_chest.h"
#include "ui/kit/button.h"
#include "ui/menus/menu.h"

namespace ambervine::sample {

class ExampleGachaMenu;
class ExampleUISystem;

/// The way to the other sample menus. Its first button opens the player's next chest.
class ExampleNavigationMenu final : public ui::Menu {
 public:
  static constexpr float ANIMATIONS_DURATION = 0.2f;
  ui::Box& bar = Add<ui::Box>("bar");
  ui::TextButton& gachaButton = bar.Add<ui::TextButton>("gachaButton");
  ui::TextButton& salesButton = bar.Add<ui::TextButton>("salesButton");
  ExampleNavigationMenu();

 protected:
  void SubscribeToEventsInternal() override;
  Tween ShowInternal() override;
  Tween HideInternal() override;
  void ShowInstantlyInternal() override { _canvasGroup->opacity = 1; }
  void HideInstantlyInternal() override { _canvasGroup->opacity = 0; }
  void TickInternal(float deltaTime) override;

 private:
  void OpenChest();

  Inject<ExampleUISystem> _uiSystem;
  Inject<ExampleGachaMenu> _gachaMenu;
  Inject<NextChest> _nextChest;
  bool _isOpening = false;
};

}  // namespace ambervine::sample
