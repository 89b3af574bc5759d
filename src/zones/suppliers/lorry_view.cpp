#include "zones/suppliers/lorry_view.h"

#include <cmath>

#include "engine/assets/assets.h"
#include "engine/base/log.h"
#include "engine/scenery/model_maker.h"
#include "engine/scenery/thing.h"
#include "engine/tweens/tweens.h"
#include "zones/suppliers/suppliers_zone.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {

namespace {

/// Quarter turns of a vehicle, which heads for -x by itself.
int TurnTowards(const Vector3& way) {
  if (std::abs(way.x) >= std::abs(way.z)) return way.x < 0 ? 0 : 2;
  return way.z > 0 ? 1 : 3;
}

}  // namespace

void LorryView::Build(SceneObject& root) {
  Thing& lorry = root.Add<Thing>();
  lorry.isDriving = true;
  root.Add<LorryView>()._lorry = lorry;
}

bool LorryView::FindWay(Vector3& gate, Vector3& yard) const {
  auto* zone =
      _zones->FindFirst<SuppliersZoneController>([](const auto& yard) { return yard.IsBuilt(); });
  if (!zone) Log::Error("#DELIVERY# could not find suppliers zone");
  auto* view = zone ? dynamic_cast<SuppliersZoneView*>(zone->AmbervineView()) : nullptr;
  if (!view || !view->DeliverySpawnPoint) return false;
  gate = view->DeliverySpawnPoint->Position();
  yard = view->Object().Position();
  return true;
}

void LorryView::ShowComing(float seconds) {
  Vector3 gate, yard;
  if (FindWay(gate, yard)) Drive(gate, yard, seconds, true);
}

void LorryView::ShowLeaving(float seconds) {
  Vector3 gate, yard;
  if (FindWay(gate, yard)) Drive(yard, gate, seconds, false);
}

void LorryView::Drive(const Vector3& from, const Vector3& to, float seconds, bool isComing) {
  ThingRecord truck;
  truck.prop = "truck";
  truck.turn = TurnTowards(to - from);
  _lorry->model = ModelMaker(*_assets).Make(truck);
  Object().SetActive(true);
  Object().SetPosition(from);
  _tweens->KillAllOf(this);
  _tweens
      ->Change<Vector3>(from, to, seconds, [this](Vector3 place) { Object().SetPosition(place); })
      .SetEase(isComing ? Ease::OutCubic : Ease::InCubic)
      .SetTarget(this);
}

}  // namespace ambervine::zones
