#pragma once

#include <memory>
#include <utility>

#include "engine/container/container.h"

namespace ambervine {

/// Makes fresh objects of type T whose own `Inject` members work; the arguments go to T's
/// constructor.
///
///     Factory<ZoneController> _zones;
///     std::unique_ptr<ZoneController> zone = _zones.Create(model);
template <class T>
class Factory {
 public:
  Factory() : _container(&detail::ContainerUnderConstruction()) {}

  template <class... Args>
  std::unique_ptr<T> Create(Args&&... args) const {
    return _container->Make<T>(std::forward<Args>(args)...);
  }

 private:
  Container* _container;
};

}  // namespace ambervine
