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

}  // namespace ambervine::production
