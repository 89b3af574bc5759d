/*
 * Drives the tank's fill gauge: the controller ticks the view once the tank is built, and the
 * first such tick reveals the gauge that Initialize creates hidden. Initialize must run first,
 * since Tick uses the gauge without a check.
 */
#include "production/water/water_tank_zone.h"

#include "engine/view/marks.h"
#include "production/water/water_system.h"

namespace ambervine::production {

void WaterTankZoneController::Tick(float deltaTime) {
  AmbervineZoneController::Tick(deltaTime);
  if (IsBuilt() && AmbervineView()) AmbervineView()->Tick(deltaTime);
}

void WaterTankZoneView::Initialize() {
  AmbervineZoneView::Initialize();
  SceneObject& object = Object().AddChild("Fill");
  object.SetLocalPosition({0, 0.5f, 0});
  object.SetActive(false);
  _fill = object.Add<Gauge>();
  _fill->rank = 1;
  _fill->color = {0.25f, 0.6f, 0.9f, 1};
}

void WaterTankZoneView::Tick(float deltaTime) {
  AmbervineZoneView::Tick(deltaTime);
  _fill->Object().SetActive(true);
  _fill->value = _water->GetFillPercentage();
  _fill->caption =
      std::to_string(_water->GetFillAmount()) + "/" + std::to_string(_water->GetCapacity());
}

}  // namespace ambervine::production
