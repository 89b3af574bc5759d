/*
 * Decides whether a part of the game is shown yet by asking the system it belongs to: for an
 * amount above zero, a built patch, an opened restaurant or a tutorial that has begun. No answer
 * is stored, so each call tells how things stand at that moment.
 */
#include "ui/services/ui_features.h"

#include "engine/base/log.h"
#include "production/water/water_system.h"
#include "tutorial/tutorial_ports.h"
#include "ui/services/ui_warehouse_service.h"
#include "zones/energy/energy_system.h"

namespace ambervine::ui {

bool UIHideableByFeatureService::CanShow(eHideableUiFeature feature) const {
  switch (feature) {
    case eHideableUiFeature::ENERGY:
      return _energy->TotalEnergy() > 0;
    case eHideableUiFeature::WATER:
      return _water->GetCapacity() > 0;
    case eHideableUiFeature::RECIPES:
      return _tutorials->HasBegun("NEW_TUT_INVESTIGATIONS");
    case eHideableUiFeature::EMPLOYEES:
      return _tutorials->HasBegun("NEW_TUT_EMPLOYEE");
    case eHideableUiFeature::WAREHOUSE:
      return _warehouse->HasPatches();
    case eHideableUiFeature::KITCHEN:
      return _progress->HasRestaurantOpened();
    case eHideableUiFeature::PRODUCTS_UPGRADES:
      return _tutorials->HasBegun("NEW_TUT_CUCUMBER_1");
  }
  // Each case returns, so only a value without one gets here, and it stays hidden.
  Log::Error("Accessing not implemented hideable feature");
  return false;
}

}  // namespace ambervine::ui
