#pragma once

#include <memory>
#include <string_view>

#include "engine/storage/files.h"

namespace ambervine {
class Assets;
class Container;
class Engine;
}  // namespace ambervine

namespace ambervine::kernel {
class CoreServerSettings;
class Task;
}  // namespace ambervine::kernel

namespace ambervine::server {
class GameServer;
}

namespace ambervine::game {

// What every composition of a game has in common, in the order in which it needs them.

/// The game server that the program brings along, with the tables of a folder; the settings then
/// name it. None when they name another one. Beside a `PracticeStore` it sells without proof.
std::unique_ptr<server::GameServer> StartOwnServer(const Engine& engine,
                                                   kernel::CoreServerSettings& settings,
                                                   const Path& contentFolder,
                                                   bool sellsWithoutProof = false);

/// The framework's services, without the game's data.
void InstallFramework(Container& services, Assets& assets,
                      const kernel::CoreServerSettings& server);

/// The kernel with its tasks, in a part of the world that outlasts all scenes. Answers the first
/// step of a restart: a game that has something to save lets it wait for that.
kernel::Task& AddKernel(Engine& engine, std::string_view settings);

}  // namespace ambervine::game
