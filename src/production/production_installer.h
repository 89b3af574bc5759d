#pragma once

namespace ambervine {
class Container;
}

namespace ambervine::production {

/// Binds what is grown, cooked and delivered. The zones and the people are there before.
struct ProductionInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::production
