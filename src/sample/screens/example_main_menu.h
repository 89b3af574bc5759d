#pragma once

#include "ui/kit/button.h"
#include "ui/menus/menu.h"

namespace ambervine::sample {

class ExampleUISystem;
class LevelMenu;
class SettingsMenu;

/// The ways out of the town. It comes from above.
class ExampleMainMenu final : public ui::Menu {
 public:
  static constexpr float ANIMATIONS_DURATION = 0.2f;
  ui::Box& bar = Add<ui::Box>("bar");
  ui::TextButton& levels = bar.Add<ui::TextButton>("levels");
  ui::TextButton& settings = bar.Add<ui::TextButton>("settings");
  ExampleMainMenu();

 protected:
  void SubscribeToEventsInternal() override;
  Tween ShowInternal() override;
  Tween HideInternal() override;
  void ShowInstantlyInternal() override { _canvasGroup->opacity = 1; }
  void HideInstantlyInternal() override { _canvasGroup->opacity = 0; }

 private:
  Inject<ExampleUISystem> _uiSystem;
  Inject<LevelMenu> _levelMenu;
  Inject<SettingsMenu> _settingsMenu;
};

}  // namespace ambervine::sample
