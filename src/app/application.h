#pragma once

#include <memory>

namespace ambervine {
class Engine;
}

namespace ambervine::server {
class GameServer;
}

namespace ambervine::app {

/// Puts the game together: the services that every scene shares, the kernel, and the scenes.
class Application {
 public:
  /// With a store for practice the player buys packs for money that nobody pays.
  explicit Application(Engine& engine, bool hasPracticeStore = false);
  ~Application();
  Application(const Application&) = delete;
  Application& operator=(const Application&) = delete;

  /// Loads the splash scene and runs the start-up tasks.
  void Start();

 private:
  void InstallServices(bool hasPracticeStore);

  Engine& _engine;
  /// Runs inside the program when no address of a server is set.
  std::unique_ptr<server::GameServer> _server;
};

}  // namespace ambervine::app
