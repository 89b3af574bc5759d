#pragma once

namespace ambervine {
class Container;
}

namespace ambervine::tutorial {

/// Binds the tutorials and their scripts.
struct TutorialInstaller {
  void InstallBindings(Container& container) const;
};

/// What scripts need, and no tutorials.
struct ScriptInstaller {
  void InstallBindings(Container& container) const;
};

/// Those who play in them.
struct ActorsInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::tutorial
