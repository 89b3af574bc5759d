#pragma once

#include "engine/container/inject.h"

namespace ambervine::production {
class IWaterController;
}

namespace ambervine::tutorial {
class ITutorialProgressService;
class ITutorialsSystem;
}  // namespace ambervine::tutorial

namespace ambervine::zones {
class EnergySystem;
}

namespace ambervine::ui {

class UIWarehouseService;

/// Parts of the game that a new player doesn't see yet.
enum class eHideableUiFeature {
  ENERGY,
  WATER,
  RECIPES,
  EMPLOYEES,
  WAREHOUSE,
  KITCHEN,
  PRODUCTS_UPGRADES
};

/// Tells how far the player has come.
class UIHideableByFeatureService final {
 public:
  bool CanShow(eHideableUiFeature feature) const;

 private:
  Inject<tutorial::ITutorialsSystem> _tutorials;
  Inject<tutorial::ITutorialProgressService> _progress;
  Inject<zones::EnergySystem> _energy;
  Inject<production::IWaterController> _water;
  Inject<UIWarehouseService> _warehouse;
};

}  // namespace ambervine::ui
