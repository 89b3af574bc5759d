#pragma once

#include <memory>

#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {
class Clock;
}

namespace ambervine::economy {
class ISessionsSystem;
class IUpdateQuestsService;
}  // namespace ambervine::economy
namespace ambervine::kernel {
class ISaveService;
}
namespace ambervine::people {
struct IManagersGameService;
}
namespace ambervine::world {
class CitySystem;
struct IBuildersGameService;
}  // namespace ambervine::world

namespace ambervine::shell {

class IPathfindingSystem;
class UnitWalkSystem;

/// The world root of the game's scene: brings all domains to life, ticks them and ends them, each
/// in a fixed order. The tasks of the scene call it.
class GameSystem final : public Component {
 public:
  GameSystem();
  ~GameSystem() override;

  /// The domains are there, and are ticked while the game is played.
  bool IsInitialized = false;
  bool IsPlaying = false;

  /// Once the save document has been read, and before it is handed to the domains.
  void Initialize();
  void StartGame();
  /// One frame of the world; seconds.
  void Tick(float deltaTime);
  /// What domains call when something worth saving has happened. Does nothing while the game isn't
  /// played. A forced save also goes to the server.
  void SaveGame(bool forceSave);
  void Pause() { IsPlaying = false; }
  void Resume() { IsPlaying = true; }
  /// Ends all domains and unloads the city.
  Routine Dispose();

  void OnUpdate() override;
  /// The game may start over when the player is back.
  void OnPause(bool isPaused) override {
    if (isPaused) SaveGame(false);
  }
  /// Nobody asks the player whether to save.
  void OnQuit() override { SaveGame(false); }
  void OnDestroy() override;

 private:
  void TickWalk(float deltaTime);
  Routine RebuildPathfinding();

  struct Domains;
  std::unique_ptr<Domains> _domains;
  Inject<Clock> _clock;
  Inject<UnitWalkSystem> _walkSystem;
  Inject<IPathfindingSystem> _pathfindingSystem;
  Inject<kernel::ISaveService> _saveService;
  Inject<world::CitySystem> _citySystem;
  Inject<world::IBuildersGameService> _buildersGameService;
  Inject<people::IManagersGameService> _managersGameService;
  Inject<economy::ISessionsSystem> _sessionsService;
  Inject<economy::IUpdateQuestsService> _updateQuestsService;
  bool _pathfindingRebuildScheduled = false;
};

}  // namespace ambervine::shell
