#pragma once

#include "people/cleaning/zone_cleaning_service.h"
#include "people/orders/orders_system.h"

namespace ambervine::people {

// What other domains use of the people. A port does nothing
// until its owner binds the real one.

class IManagersSystem {
 public:
  virtual ~IManagersSystem() = default;
  virtual void InitializeScene() {}
};

}  // namespace ambervine::people
