#pragma once

#include <functional>

#include "engine/container/container.h"
#include "engine/container/inject.h"
#include "engine/records/record.h"
#include "engine/routines/routine.h"
#include "shell/game/game_root.h"

namespace ambervine {
class Routines;
class Scenes;
}  // namespace ambervine
namespace ambervine::economy {
class ICurrencyService;
}
namespace ambervine::liveops {
class IVideosSystem;
}  // namespace ambervine::liveops
namespace ambervine::shell {
class GlobalsSystem;
class GameSounds;
}  // namespace ambervine::shell
namespace ambervine::tutorial {
class ITutorialProgressService;
}
namespace ambervine::ui {
class IUIMainMenuService;
class IWelcomeMenu;
struct WelcomeUIModel;
}  // namespace ambervine::ui

namespace ambervine::game {

struct AwaySimulationResult;
class AwayClientsPlacement;
class AwaySimulatorService;
class AwayTimeService;

/// `content/settings/away.json`
struct AwaySettings {
  float videoMultiplier = 2;  // of the money that the player claims
};
RECORD(AwaySettings);

/// Brings the world up to date when the player comes back, and welcomes him with what it has
/// earned.
class AwayGameUseCases {
 public:
  static constexpr double VIDEO_MULTIPLIER = 2;
  ~AwayGameUseCases();

  /// Calls back once: at once in a new game, else when the player has seen what he gets. Nothing is
  /// saved before he has it: a save would say that the time away was paid.
  void SimulateAway(std::function<void()> onComplete);

 private:
  Routine Simulate(std::function<void()> onComplete);
  ui::WelcomeUIModel CreateModel(const AwaySimulationResult& result) const;

  Inject<AwayClientsPlacement> _placement;
  Inject<AwaySettings> _settings;
  Inject<AwaySimulatorService> _simulator;
  Inject<AwayTimeService> _time;
  Inject<Routines> _routines;
  Inject<Scenes> _scenes;
  Inject<economy::ICurrencyService> _currencies;
  Inject<shell::GameSounds> _sounds{Need::Optional};
  Inject<liveops::IVideosSystem> _videos;
  Inject<shell::IGameRoot> _game;
  Inject<shell::GlobalsSystem> _globals;
  Inject<tutorial::ITutorialProgressService> _tutorials;
  Inject<ui::IUIMainMenuService> _mainMenu;
  Inject<ui::IWelcomeMenu> _welcomeMenu;
  RoutineHandle _simulation;
  shell::IGameRoot::SaveHold _hold;
};

struct AwayInstaller {
  AwaySettings settings;
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::game
