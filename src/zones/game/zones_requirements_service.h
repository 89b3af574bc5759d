#pragma once

#include <string>

#include "engine/container/inject.h"

namespace ambervine::economy {
class ICurrencyService;
class IPlayerLevelSystem;
class IRequirementsSystem;
}  // namespace ambervine::economy
namespace ambervine::shell {
class IAnalyticsService;
}

namespace ambervine::zones {

class IZonesSystem;

/// What zones need before they can be built or levelled.
class ZonesRequirementsService {
 public:
  bool HasPendingRequirements(const std::string& zoneId, int level) const;
  bool IsParentZoneRequirementFullfilled(const std::string& zoneId, int level) const;
  bool HasEnoughMoneyToLevelUp(const std::string& zoneId) const;

 private:
  Inject<economy::IRequirementsSystem> _requirementsSystem;
  Inject<IZonesSystem> _zonesSystem;
  Inject<economy::ICurrencyService> _currencyService;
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
