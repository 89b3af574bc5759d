#pragma once

namespace ambervine {
class Container;
}

namespace ambervine::world {

/// Binds the cities and what the player taps in them.
struct WorldInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::world
