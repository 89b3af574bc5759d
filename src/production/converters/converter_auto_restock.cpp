/*
 * Answers from current data whether a station may restock by itself, up to which amount and with
 * which items; nothing is cached, so a new research or recipe counts at the next call.
 */
#include "production/converters/converter_auto_restock.h"

#include <cmath>

#include "economy/research/investigations_system.h"
#include "production/converters/converter_recipes.h"
#include "production/converters/converter_zone_controller.h"
#include "zones/game/zone_attributes.h"

namespace ambervine::production {

bool OnDemandConverterAutoRestockSubController::IsFeatureUnlocked() const {
  return _investigations->IsUnlocked(InvestigationRequiredID());
}

int OnDemandConverterAutoRestockSubController::MaxAmount() const {
  // Rounds down, so an attribute of 4.8 allows 4.
  return static_cast<int>(
      std::floor(_converter.Attributes->GetAttributePlusBonus("CONVERTER_MAX_AUTO_RESTOCK")));
}

std::vector<std::string> OnDemandConverterAutoRestockSubController::AvailableItemIds() const {
  std::vector<std::string> ids;
  for (const AmbervineItemStaticModel* item : _converter.RecipesSub->AvailableIngredients()) {
    ids.push_back(item->Id);
  }
  return ids;
}

}  // namespace ambervine::production
