#pragma once

namespace ambervine {
class Container;
}

namespace ambervine::liveops {

/// Binds events, offers, purchases and sounds.
struct LiveopsInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::liveops
