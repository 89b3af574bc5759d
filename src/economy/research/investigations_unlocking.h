#pragma once

#include <string>

#include "economy/research/investigations_system.h"
#include "engine/container/inject.h"

namespace ambervine::shell {
class IAnalyticsService;
}
namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::economy {

class IPlayerLevelSystem;

/// Research and zones marked as initial come by themselves. One may make others possible, so it
/// goes on until nothing changes.
class InvestigationsAutoUnlockService final : public IInvestigationsAutoUnlockService {
 public:
  void UnlockAuto() override;

 private:
  // Each answers whether anything has come.
  bool FinishInvestigations();
  bool BuildZones();

  Inject<IInvestigationsSystem> _investigations;
  Inject<IRequirementsSystem> _requirements;
  Inject<zones::IZonesSystem> _zones;
  bool _isRunning = false;  // what it finishes asks for more
};

class InvestigationUnlockingAnalyticsService final
    : public IInvestigationUnlockingAnalyticsService {
 public:
  void CheckAvailability(const std::string& requiredId, int requiredLevel) override;

 private:
  Inject<IInvestigationsSystem> _investigations;
  Inject<IRequirementsSystem> _requirements;
  Inject<IPlayerLevelSystem> _playerLevel;
  Inject<shell::IAnalyticsService> _analytics;
};

/// The recipes: they are unlocked by research now.
class GiveRecipeInvestigationsToOldUsersUseCases final
    : public IGiveRecipeInvestigationsToOldUsersGameService {
 public:
  bool GiveInvestigations() override;

 private:
  Inject<IInvestigationsSystem> _investigations;
  Inject<IRequirementsSystem> _requirements;
};

}  // namespace ambervine::economy
