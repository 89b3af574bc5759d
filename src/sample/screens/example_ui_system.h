/*
 * Declares the system that holds the sample menus, the component that ticks it and the task that
 * starts both. Time flows from OnUpdate through Tick to the UI system, and IsPlaying is the gate
 * on that path.
 */
#pragma once

#include "kernel/boot/task.h"
#include "ui/menus/ui_system.h"

namespace ambervine {
class Clock;
}

namespace ambervine::sample {

class ExampleGachaMenu;
class ExampleMainMenu;
class ExampleNavigationMenu;
class ExampleSalesMenu;
class LevelMenu;
class SettingsMenu;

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
  // Turns true at the end of Initialize; Tick doesn't look at it.
  bool IsInitialized = false;
  bool IsPlaying = false;

  void Initialize();
  // Stops the ticks and hides nothing; Resume lets them through again.
  void Pause() { IsPlaying = false; }
  void Resume() { IsPlaying = true; }
  void Tick(float deltaTime);
  void OnUpdate() override;

 private:
  Inject<ExampleUISystem> _uiSystem;
  Inject<Clock> _clock;
};

// Starts the sample menus as a step of the boot, and completes within DoStart itself.
class TaskStartExmapleGameplay final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  Inject<ExampleGameplaySystem> _gameplay;
};

}  // namespace ambervine::sample
