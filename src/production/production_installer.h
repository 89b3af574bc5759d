#pragma once

namespace ambervine {
class Container;
}

namespace ambervine::production {

/// Binds what is grown, cooked and delivered.
struct ProductionInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::production
