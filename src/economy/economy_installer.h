#pragma once

namespace ambervine {
class Container;
}

namespace ambervine::economy {

/// Binds money, statistics and what the player reaches for.
struct EconomyInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::economy
