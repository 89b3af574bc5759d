/*
 * Finds the cheapest zone that can be built or upgraded right now and remembers its id for half a
 * second. ZoneId is the way in: it calls Find when the time is up, which goes through the zones
 * and asks IsForSale for the unbuilt ones and CanStart for each that is offered.
 */
#include "zones/game/next_step.h"

#include "engine/base/clock.h"
#include "engine/objects/scene_object.h"
#include "engine/space/colliders.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/game/zone_build_use_case.h"
#include "zones/game/zones_requirements_service.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {

namespace {

/// Some spots are hidden, and some workplaces have none of their own.
bool CanBeTapped(const AmbervineZoneController& zone) {
  Ref<AmbervineZoneView> view = zone.AmbervineView();
  // A zone without a view isn't held back; with one, the look needs a collider to receive the tap.
  if (!view) return true;
  return view->AreVisibilityRequirementsMet() && view->SceneInstance() &&
         view->SceneInstance()->GetInChildren<Collider>();
}

}  // namespace

bool NextStep::IsForSale(const AmbervineZoneController& zone) {
  return zone.IsEmptySpot() && zone.IsParentBuilt() && CanBeTapped(zone) && zone.IsUnlocked();
}

const std::string& NextStep::ZoneId() {
  // _nextLook begins at 0, so the first call already searches. In between, the answer may be up to
  // half a second old.
  if (_clock->Time() >= _nextLook) {
    _nextLook = _clock->Time() + SECONDS_BETWEEN_LOOKS;
    _zoneId = Find();
  }
  return _zoneId;
}

std::string NextStep::Find() const {
  const AmbervineZoneController* cheapest = nullptr;
  for (const auto* zone : _zonesSystem->FindAll<AmbervineZoneController>()) {
    if (zone->IsAtMaxLevel()) continue;
    // Compared with the best accepted so far, so a cheap zone that can't be started doesn't block
    // a dearer one. On equal costs the first one found stays.
    if (cheapest && zone->BuildCost() >= cheapest->BuildCost()) continue;
    const bool isOffered = zone->IsBuilt() ? zone->ShouldShowUpgradeIndicator() : IsForSale(*zone);
    if (isOffered && CanStart(zone->Model().id)) cheapest = zone;
  }
  return cheapest ? cheapest->Model().id : "";
}

bool NextStep::CanStart(const std::string& zoneId) const {
  // An idle builder is needed only where the build takes time.
  return _requirements->CanBuyNextLevel(zoneId) &&
         (!_builds->HasBuildDuration(zoneId) || _builds->HasIdleBuilders());
}

}  // namespace ambervine::zones
