#pragma once

#include <optional>
#include <vector>

#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "shell/game/game_root.h"

namespace ambervine {
class Clock;
class Container;
}  // namespace ambervine

namespace ambervine::core {
class IGameService;
}
namespace ambervine::economy {
class ISessionsSystem;
class IUpdateQuestsService;
}  // namespace ambervine::economy
namespace ambervine::kernel {
class ISaveService;
class ServerTimeController;
}  // namespace ambervine::kernel
namespace ambervine::people {
class IManagersSystem;
}
namespace ambervine::shell {
class IPathfindingSystem;
class UnitWalkSystem;
}  // namespace ambervine::shell
namespace ambervine::world {
class CitySystem;
class IBuildersService;
}  // namespace ambervine::world

namespace ambervine::game {

class AwaySimulatorService;

/// The world root of the game's scene: brings all domains to life, ticks them and ends them, each
/// in a fixed order. The tasks of the scene call it.
class GameSystem final : public Component, public shell::IGameRoot {
 public:
  /// The domains are there, and are ticked while the game is played.
  bool IsInitialized = false;
  bool IsPlaying() const override { return _isPlaying; }
  SceneObject& Root() override { return Object(); }

  /// Once the save document has been read, and before it is handed to the domains.
  void Initialize();
  void StartGame();
  /// One frame of the world; seconds.
  void Tick(float deltaTime);
  void SaveSoon() override;
  void SaveNow() override;
  SaveHold HoldSaves() override;
  void SaveJourney() override;
  bool IsUploading() const override;
  void Pause() override;
  void Resume() { _isPlaying = true; }
  /// Ends all domains and unloads the city.
  Routine Dispose();

  /// When the world last went on; server time. A save is of that moment: what follows it, be the
  /// window minimised or the computer asleep, is time away. Now, while the game hasn't begun.
  int LastFrame() const;

  void OnUpdate() override;
  /// The game may end in the background.
  void OnPause(bool isPaused) override {
    if (isPaused) SaveNow();
  }
  /// Nobody asks the player whether to save. The server gets it too: he may go on elsewhere.
  void OnQuit() override { SaveNow(); }
  void OnDestroy() override;

 private:
  using Domains = std::vector<core::IGameService*>;
  Routine RebuildPathfinding();
  void SaveWhatIsDue();

  Inject<Container> _container;
  Inject<Clock> _clock;
  Inject<shell::UnitWalkSystem> _walkSystem;
  Inject<shell::IPathfindingSystem> _pathfindingSystem;
  Inject<kernel::ISaveService> _saveService;
  Inject<kernel::ServerTimeController> _serverTime;
  Inject<world::CitySystem> _citySystem;
  Inject<world::IBuildersService> _buildersService;
  Inject<people::IManagersSystem> _managersSystem;
  Inject<economy::ISessionsSystem> _sessionsService;
  Inject<economy::IUpdateQuestsService> _updateQuestsService;
  Inject<AwaySimulatorService> _awaySimulator;
  Domains _ticked;
  std::weak_ptr<void> _saveHold;
  bool _isPlaying = false;
  bool _isSaveDue = false;
  std::optional<int> _lastFrame;
  std::optional<double> _lastSave;  // on the `Clock`, in real time
  bool _pathfindingRebuildScheduled = false;
};

}  // namespace ambervine::game
