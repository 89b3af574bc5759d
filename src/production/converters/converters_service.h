#pragma once

#include <string>
#include <vector>

#include "core/game/game_service.h"

namespace ambervine::production {

class ConverterZoneController;
struct RecipeStaticModel;

/// Finds kitchen stations.
class IConvertersService : public core::IGameService {
 public:
  /// The first in the order of the zones that has a recipe for the item, built or not; null without
  /// one.
  virtual ConverterZoneController* GetConverterForItemId(const std::string& itemId) = 0;
  virtual std::vector<const RecipeStaticModel*> GetUnlockedRecipesAtLevel(
      const std::string& converterId, int level) = 0;
};

}  // namespace ambervine::production
