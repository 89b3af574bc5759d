#pragma once

namespace ambervine {
class Container;
}

namespace ambervine::people {

/// Binds the people, their staff and their guests.
struct PeopleInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::people
