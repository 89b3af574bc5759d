#pragma once

#include "kernel/boot/task.h"
#include "sample/chests/next_chest.h"
#include "ui/kit/button.h"
#include "ui/menus/ui_system.h"

namespace ambervine {
class Clock;
}

namespace ambervine::sample {

class ExampleGachaMenu;
class ExampleMainMenu;
class ExampleSalesMenu;
class ExampleUISystem;
class LevelMenu;
class SettingsMenu;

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

/// The sample menus that stand over the town.
class ExampleUISystem final : public ui::UISystem {
 public:
  void ShowNavigationMenu();
  void ShowGachaMenu();
  void ShowSalesMenu();

 protected:
  /// Also after a restart, when some of them are open.
  void InitializeInternal() override;
  void TickInternal(float deltaTime) override;

 private:
  Inject<ExampleNavigationMenu> _navigationMenu;
  Inject<ExampleGachaMenu> _gachaMenu;
  Inject<ExampleSalesMenu> _salesMenu;
  Inject<ExampleMainMenu> _exampleMainMenu;
  Inject<LevelMenu> _levelMenu;
  Inject<SettingsMenu> _settingsMenu;
  Inject<Input> _input;
};

/// Runs the sample menus.
class ExampleGameplaySystem final : public Component {
 public:
  bool IsInitialized = false;
  bool IsPlaying = false;

  void Initialize();
  void Pause() { IsPlaying = false; }
  void Resume() { IsPlaying = true; }
  void Tick(float deltaTime);
  void OnUpdate() override;

 private:
  Inject<ExampleUISystem> _uiSystem;
  Inject<Clock> _clock;
};

class TaskStartExmapleGameplay final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  Inject<ExampleGameplaySystem> _gameplay;
};

}  // namespace ambervine::sample
