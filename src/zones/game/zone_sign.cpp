#include "zones/game/zone_sign.h"

#include <cmath>

#include "core/formatting/number_formatting.h"
#include "engine/base/clock.h"
#include "engine/objects/scene_object.h"
#include "engine/space/colliders.h"
#include "engine/view/drawable.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {

namespace {

constexpr float kHeightOverSpot = 0.2f;
constexpr float kRefreshSeconds = 0.2f;

/// Some spots are hidden, and some workplaces have none of their own.
bool CanBeTapped(const AmbervineZoneController& zone) {
  Ref<AmbervineZoneView> view = zone.AmbervineView();
  if (!view || zone.Model().level > 0) return true;
  return view->AreVisibilityRequirementsMet() && view->SceneInstance() &&
         view->SceneInstance()->GetInChildren<Collider>();
}

}  // namespace

void ZoneSign::AddTo(SceneObject& zoneObject, const std::string& zoneId, const Vector3& place) {
  SceneObject& object = zoneObject.AddChild("Sign");
  object.SetLocalPosition(place);
  Sign& sign = object.Add<Sign>();
  auto& zoneSign = object.Add<ZoneSign>();
  zoneSign._zoneId = zoneId;
  zoneSign._sign = sign;
  zoneSign._place = place;
}

void ZoneSign::OnUpdate() {
  _secondsToRefresh -= _clock->DeltaTime();
  if (_secondsToRefresh > 0) return;
  _secondsToRefresh = kRefreshSeconds;
  const auto* zone = dynamic_cast<const AmbervineZoneController*>(_zonesSystem->Find(_zoneId));
  _sign->text = zone && zone->IsParentBuilt() && CanBeTapped(*zone) ? TextOf(*zone) : "";
  bool isEmptySpot = zone && zone->Model().level == 0 && !zone->Build->IsBuilding();
  Object().SetLocalPosition(isEmptySpot ? Vector3(_place.x, kHeightOverSpot, _place.z) : _place);
}

std::string ZoneSign::TextOf(const AmbervineZoneController& zone) const {
  const AmbervineZoneModel& model = zone.AmbervineModel();
  if (zone.Build->IsBuilding()) {
    int seconds = static_cast<int>(std::ceil(zone.Build->RemainingTime()));
    return core::IntExtensions::ToCronometer(seconds, core::TIME_UNIT::SECOND,
                                             core::TIME_UNIT::MINUTE);
  }
  // What stands and can't be acted on shows its level by its look alone.
  if (model.level > 0 || model.readyToCompleteBuild || !zone.IsUnlocked()) return "";
  double cost = std::floor(zone.BuildCost());
  return cost > 0 ? "+ " + core::DoubleExtensions::ToSpaceSeparated(cost, "N0") : "+";
}

}  // namespace ambervine::zones
