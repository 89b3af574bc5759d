#pragma once

namespace ambervine {
class Container;
}

namespace ambervine::people {

/// The guests, their orders, and the waiters who serve them and clean.
struct ClientsInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::people
