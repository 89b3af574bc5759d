#pragma once

#include <memory>

namespace ambervine {
class Engine;
}

namespace ambervine::server {
class GameServer;
}

namespace ambervine::sample {

/// A small town over the general modules, as a pattern for other games. With the restaurant it has
/// only the framework in common: its data are those of `content/template/`, and its engine needs a
/// data folder of its own, for another player and another server.
class TemplateGame {
 public:
  static constexpr const char* kScene = "Template";

  explicit TemplateGame(Engine& engine);
  ~TemplateGame();
  TemplateGame(const TemplateGame&) = delete;
  TemplateGame& operator=(const TemplateGame&) = delete;

  /// Loads the scene, logs the player in and shows the town.
  void Start();

 private:
  Engine& _engine;
  std::unique_ptr<server::GameServer> _server;
};

}  // namespace ambervine::sample
