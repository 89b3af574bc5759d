#pragma once

namespace ambervine {
class Container;
}

namespace ambervine::ui {

/// The commands of the scripts that guide the player's finger, or change what stands over the city.
struct TxtCommandsUseCasesInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::ui
