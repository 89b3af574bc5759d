#pragma once

#include <string>

namespace ambervine::economy {
class InvestigationController;
}

namespace ambervine::production {

// What other domains use of the production. A port does nothing until its
// owner binds the real one.

class IngredientUnlockedCheckUseCases {
 public:
  virtual ~IngredientUnlockedCheckUseCases() = default;
  /// Whenever a zone or an improvement has reached a level.
  virtual void CheckIngredientAvailability(const std::string& /*id*/, int /*level*/) {}
  virtual void CheckIngredientAvailability(const economy::InvestigationController&) {}
};

/// Brings to the warehouse what the suppliers have made ready, and tells them when it is there.
class IDeliverySystem {
 public:
  virtual ~IDeliverySystem() = default;
  virtual void AddPackage(const std::string& /*productId*/, int /*amount*/) {}
  /// What the last lorry brought in vain, as long as the warehouse has no room for it. Else empty.
  virtual std::string Refused() const { return {}; }
};

}  // namespace ambervine::production
