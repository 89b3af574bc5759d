/*
 * Declares the installer that binds the car services into a container.
 */
#pragma once

namespace ambervine {
class Container;
}

namespace ambervine::people {

struct VehiclesInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::people
