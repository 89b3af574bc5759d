/*
 * Answers whether a zone can be built or levelled, by joining the requirements, the improvements
 * and the build resources. The second service runs after something has reached a level and reports
 * the unbuilt zones that this has opened.
 */
#include "zones/game/zones_requirements_service.h"

#include <algorithm>

#include "economy/improvements/improvements_system.h"
#include "economy/level/player_level_system.h"
#include "economy/requirements/requirements_system.h"
#include "shell/analytics/game_analytics.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/zone_build_use_case.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {

bool ZonesRequirementsService::HasPendingRequirements(const std::string& zoneId, int level) const {
  return _requirementsSystem->HasPendingLevelRequirements(zoneId, level);
}

bool ZonesRequirementsService::IsParentZoneRequirementFullfilled(const std::string& zoneId,
                                                                 int level) const {
  const ZoneController* zone = _zonesSystem->Find(zoneId);
  const ZoneController* parent = zone ? zone->Hierarchy->ParentZone() : nullptr;
  // An unknown zone, like one that stands in no other, has no parent to wait for.
  if (!parent) return true;
  auto pending = _requirementsSystem->GetPendingLevelRequirements(zoneId, level);
  auto found = std::find_if(pending.begin(), pending.end(), [&](const auto& requirement) {
    return requirement->StaticModel().RequirementType == "Zone" &&
           requirement->StaticModel().RequiredId == parent->Model().id;
  });
  // A requirement that is no longer pending counts as met. Pending ones of another type or for
  // another zone do not matter here.
  return found == pending.end() || (*found)->IsSatisfied();
}

bool ZonesRequirementsService::IsLockedByImprovements(const std::string& zoneId) const {
  const ZoneController* zone = _zonesSystem->Find(zoneId);
  // Tiers count from 0 and levels from 1: a zone at level 3 is locked while even one improvement
  // is short of the maximum of tier 2. A zone that is unknown or has no improvements is not
  // locked.
  return zone && _improvements->HasImprovements(zoneId) &&
         std::ranges::any_of(_improvements->GetImprovementsForZone(zoneId),
                             [tier = zone->Model().level - 1](const auto* improvement) {
                               return !improvement->IsAtTierMaxLevel(tier);
                             });
}

bool ZonesRequirementsService::CanBuyNextLevel(const std::string& zoneId) const {
  const auto* zone = _zonesSystem->Find<AmbervineZoneController>(zoneId);
  // The order matters for the first test, since the others need the zone. A level already begun
  // cannot be bought a second time.
  return zone && !zone->IsNextLevelBegun() && zone->CanBeUpgraded() &&
         _builds->HasEnoughResources(zoneId) && _builds->HasEnoughEnergyToBuild(zoneId) &&
         !IsLockedByImprovements(zoneId);
}

void ZoneUnlockingAnalyticsService::CheckAvailability(const std::string& requiredId,
                                                      int requiredLevel) const {
  for (const ZoneController* zone : _zonesSystem->All()) {
    const std::string& id = zone->Model().id;
    if (zone->Model().level != 0 || _requirementsSystem->HasPendingLevelRequirements(id, 1)) {
      continue;
    }
    // Goes through all requirements, not the pending ones, because the one just met is no longer
    // pending.
    for (const auto* requirement : _requirementsSystem->GetTotalLevelRequirements(id, 1)) {
      const economy::RequirementStaticModel& model = requirement->StaticModel();
      // A zone that needs a hall at level 2 is reported when the hall reaches 2 and not again at
      // 3. If it needs an oven too, the hall's level is passed over above and the oven's brings
      // the report.
      if (model.RequiredId != requiredId || model.RequiredLevel != requiredLevel) continue;
      _analyticsService->SendAnalytic(id, {"Zones", "Available"});
      _analyticsService->SendAnalytic(id, {"User", "Zones", "Available"},
                                      static_cast<float>(_playerLevelSystem->CurrentLevel()));
    }
  }
}

}  // namespace ambervine::zones
