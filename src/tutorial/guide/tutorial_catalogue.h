#pragma once

namespace ambervine {
class Container;
}

namespace ambervine::tutorial {

/// The game's tutorials, in the order in which they are tried.
struct TutorialCatalogueInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::tutorial
