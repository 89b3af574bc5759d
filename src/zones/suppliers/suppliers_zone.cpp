/*
 * Provides the yard's delivery figures and shows the wait for the next lorry. The controller turns
 * zone attributes and bonuses into the limit and duration that the suppliers system asks for. The
 * view reads that system back to place and fill its bar, and turns the yard's places into the path
 * of the lorries.
 */
#include "zones/suppliers/suppliers_zone.h"

#include <cmath>

#include "core/formatting/short_time.h"
#include "engine/scenery/model_maker.h"
#include "engine/texts/texts.h"
#include "engine/view/marks.h"
#include "zones/game/ambervine_zone_build.h"
#include "zones/game/zone_attributes.h"
#include "zones/game/zone_places.h"
#include "zones/suppliers/suppliers_system.h"

namespace ambervine::zones {

int SuppliersZoneController::GetSupplierMaxAmount() const {
  return static_cast<int>(
      Attributes->GetAttributePlusBonus(ZonesAttributesConstants::SUPPLIER_AMOUNT));
}

float SuppliersZoneController::GetSupplierDuration() const {
  auto duration = static_cast<float>(
      Attributes->GetBaseAttributeValue(ZonesAttributesConstants::SUPPLIER_DURATION));
  // A bonus of 0.5 turns 60 s into 60 / 1.5 = 40 s.
  return duration / (1 + _bonusProvider->GetSupplierSpeedBonus(Model().id));
}

void SuppliersZoneController::Tick(float deltaTime) {
  AmbervineZoneController::Tick(deltaTime);
  if (AmbervineView()) AmbervineView()->Tick(deltaTime);
}

void SuppliersZoneView::TakePlaces(const PlacesRecord& places) {
  _lane.clear();
  if (places.gate.empty()) return;
  _lane.push_back(ToVector(places.gate));
  for (const auto& corner : places.lane) _lane.push_back(ToVector(corner));
}

std::vector<Vector3> SuppliersZoneView::LorryWay() const {
  const Vector3 yard = Object().Position();
  std::vector<Vector3> way;
  // The lane is stored relative to the yard. With the yard at (10, 0, 5) and a gate at (0, 0, 8),
  // the way starts at (10, 0, 13) and ends at (10, 0, 5).
  for (const Vector3& corner : _lane) way.push_back(yard + corner);
  if (!way.empty()) way.push_back(yard);
  return way;
}

void SuppliersZoneView::Initialize() {
  AmbervineZoneView::Initialize();
  SceneObject& object = Object().AddChild("Progress");
  object.SetLocalPosition({0, 1.6f, 0});
  _progressBar = object.Add<Gauge>();
  _progressBar->rank = 2;
  _progressBar->size = {30, 5};
}

void SuppliersZoneView::Tick(float deltaTime) {
  AmbervineZoneView::Tick(deltaTime);
  // Once set this stays set, so the bar remains after the orders have ended.
  _hasOrdered = _hasOrdered || _suppliers->IsOnGoing();
}

void SuppliersZoneView::OnLateUpdate() {
  if (!_progressBar) return;
  bool isShown = Level() > 0 && _hasOrdered;
  _progressBar->Object().SetActive(isShown);
  if (!isShown) return;
  Ref<SceneObject> place = timedJobPoint ? timedJobPoint : alertsPivot;
  // With neither point the bar stays where it was.
  if (place) _progressBar->Object().SetPosition(place->Position());
  bool isOnGoing = _suppliers->IsOnGoing();
  float seconds = isOnGoing ? _suppliers->RemainingTime() : _suppliers->Duration();
  _progressBar->value = isOnGoing ? _suppliers->Progress() : 0;
  // Rounded up, so that 0.2 s left still counts as 1.
  _progressBar->caption = core::ShortTime(*_texts, std::ceil(seconds));
}

}  // namespace ambervine::zones
