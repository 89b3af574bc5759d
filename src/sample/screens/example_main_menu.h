/*
 * Declares the town's menu with a button each for levels and settings, whose presses go through
 * the shared UI system.
 */
#pragma once

#include "sample/screens/sliding_menu.h"
#include "ui/kit/button.h"

namespace ambervine::sample {

class ExampleUISystem;
class LevelMenu;
class SettingsMenu;

/// The ways out of the town. It comes from above.
class ExampleMainMenu final : public SlidingMenu {
 public:
  // Must stay declared before the buttons, which are added to it as the members are initialised.
  ui::Box& bar = Add<ui::Box>("bar");
  ui::TextButton& levels = bar.Add<ui::TextButton>("levels");
  ui::TextButton& settings = bar.Add<ui::TextButton>("settings");
  ExampleMainMenu();

 protected:
  void SubscribeToEventsInternal() override;

 private:
  Inject<ExampleUISystem> _uiSystem;
  Inject<LevelMenu> _levelMenu;
  Inject<SettingsMenu> _settingsMenu;
};

}  // namespace ambervine::sample
