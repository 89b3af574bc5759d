#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "production/production_ports.h"

namespace ambervine::shell {
class IAnalyticsService;
class IAnalyticsSystem;
}  // namespace ambervine::shell
namespace ambervine::economy {
class IPlayerLevelSystem;
class IRequirementsSystem;
}  // namespace ambervine::economy

namespace ambervine::production {

class IProductsService;
struct RecipeStaticModel;

/// Reports what can be cooked, and what is needed for it, since something has reached a level.
class ProductsUnlockingAnalytics final : public IngredientUnlockedCheckUseCases {
 public:
  void CheckIngredientAvailability(const std::string& requiredId, int requiredLevel) override;
  void CheckIngredientAvailability(const economy::InvestigationController& investigation) override;

 private:
  void CheckRecipeAvailability(const std::string& requiredId, int requiredLevel);
  void CheckQualityUpgrade(const std::string& investigationId, int qualityLevel);
  /// How many requirements of the recipe name this one.
  long CountRequirements(const RecipeStaticModel& recipe, const std::string& requiredId,
                         int requiredLevel) const;
  void SendWithLevel(const std::string& name, std::vector<std::string> categories);

  Inject<IProductsService> _products;
  Inject<economy::IRequirementsSystem> _requirements;
  Inject<economy::IPlayerLevelSystem> _playerLevel;
  Inject<shell::IAnalyticsService> _analytics;
  Inject<shell::IAnalyticsSystem> _analyticsSystem;
};

}  // namespace ambervine::production
