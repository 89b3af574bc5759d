#pragma once

#include <string>

namespace ambervine::production {

// What other domains use of the production. A port does nothing until its
// owner binds the real one.

class IngredientUnlockedCheckUseCases {
 public:
  virtual ~IngredientUnlockedCheckUseCases() = default;
  virtual void CheckIngredientAvailability(const std::string& /*zoneId*/, int /*level*/) {}
};

/// Brings to the warehouse what the suppliers have made ready, and tells them when it is there.
class IDeliverySystem {
 public:
  virtual ~IDeliverySystem() = default;
  virtual void AddPackage(const std::string& /*productId*/, int /*amount*/) {}
};

}  // namespace ambervine::production
