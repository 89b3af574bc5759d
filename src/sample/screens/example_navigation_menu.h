/*
 * Declares the menu that leads to the sales menu and to the player's next chest. It fades in and
 * out through the opacity of its canvas group, and the instant variants set the end values
 * directly. Its tick keeps the chest buttons up to date.
 */
#pragma once

#include <string>

#include "sample/chests/next_chest.h"
#include "ui/kit/button.h"
#include "ui/menus/menu.h"

namespace ambervine::sample {

class ExampleGachaMenu;
class ExampleUISystem;

/// The way to the other sample menus, and to the player's next chest.
class ExampleNavigationMenu final : public ui::Menu {
 public:
  // Shared by the fade in and the fade out, so both take equally long.
  static constexpr float ANIMATIONS_DURATION = 0.2f;
  ui::Box& bar = Add<ui::Box>("bar");
  ui::PriceButton& gachaButton = bar.Add<ui::PriceButton>("gachaButton");
  ui::TextButton& waitButton = bar.Add<ui::TextButton>("waitButton");  // until it opens for nothing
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
  void StartWaiting();
  // Changes just the word; TickInternal brings it to the button, where it stays until a chest
  // button is pressed again.
  void ShowError(int errorCode) { _word = "ERROR: " + std::to_string(errorCode); }

  Inject<ExampleUISystem> _uiSystem;
  Inject<ExampleGachaMenu> _gachaMenu;
  Inject<NextChest> _nextChest;
  Inject<generic::ChestSystem> _chests;
  std::string _word;  // on the chest's button
};

}  // namespace ambervine::sample
