#pragma once

namespace ambervine {
class Container;
}

namespace ambervine::zones {

/// The counter, its desks, the dining room and the tables.
struct RoomModuleInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::zones
