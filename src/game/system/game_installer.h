#pragma once

#include "engine/container/container.h"

namespace ambervine {
class Assets;
}

namespace ambervine::game {

class GameSystem;

/// Binds everything that the game's scene needs: the world root, the shell, and all domains. What a
/// domain that isn't there would do is done by its port, which does nothing.
struct AmbervineGameInstaller {
  Assets& assets;  // for the settings
  GameSystem& gameSystem;
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::game
