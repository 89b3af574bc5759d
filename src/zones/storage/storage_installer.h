#pragma once

namespace ambervine {
class Container;
}

namespace ambervine::zones {

/// Binds the storages with their views, the warehouse and the suppliers.
struct StorageModuleInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::zones
