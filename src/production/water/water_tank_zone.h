#pragma once

#include "engine/container/inject.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/ambervine_zone_view.h"

namespace ambervine {
class Gauge;
}

namespace ambervine::production {

class IWaterController;

/// The city's water tank.
class WaterTankZoneController final : public zones::AmbervineZoneController {
 public:
  using AmbervineZoneController::AmbervineZoneController;
  void Tick(float deltaTime) override;
};

/// Shows how much water there is, once the tank is built.
class WaterTankZoneView final : public zones::AmbervineZoneView {
 public:
  void Initialize() override;
  void Tick(float deltaTime) override;

 private:
  Inject<IWaterController> _water;
  Ref<Gauge> _fill;
};

}  // namespace ambervine::production
