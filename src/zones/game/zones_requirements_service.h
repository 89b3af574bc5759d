#pragma once

#include <string>

#include "engine/container/inject.h"

namespace ambervine::economy {
class IImprovementsSystem;
class IPlayerLevelSystem;
class IRequirementsSystem;
}  // namespace ambervine::economy
namespace ambervine::shell {
class IAnalyticsService;
}

namespace ambervine::zones {

class IZonesSystem;
class ZoneBuildUseCase;

/// What zones need before they can be built or levelled.
class ZonesRequirementsService {
 public:
  bool HasPendingRequirements(const std::string& zoneId, int level) const;
  bool IsParentZoneRequirementFullfilled(const std::string& zoneId, int level) const;
  /// Improvements of a level come before the next one.
  bool IsLockedByImprovements(const std::string& zoneId) const;
  /// Whether nothing is missing for the next level, unless a builder.
  bool CanBuyNextLevel(const std::string& zoneId) const;

 private:
  Inject<economy::IRequirementsSystem> _requirementsSystem;
  Inject<IZonesSystem> _zonesSystem;
  Inject<ZoneBuildUseCase> _builds;
  Inject<economy::IImprovementsSystem> _improvements;
};

/// Reports the zones that have become available because something has reached a level.
class ZoneUnlockingAnalyticsService {
 public:
  void CheckAvailability(const std::string& requiredId, int requiredLevel) const;

 private:
  Inject<IZonesSystem> _zonesSystem;
  Inject<economy::IRequirementsSystem> _requirementsSystem;
  Inject<shell::IAnalyticsService> _analyticsService;
  Inject<economy::IPlayerLevelSystem> _playerLevelSystem;
};

}  // namespace ambervine::zones
