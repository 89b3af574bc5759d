/*
 * Gives research and zones without the player's doing, and reports research that has become
 * available. UnlockAuto alternates between finishing research and building zones until a whole
 * round brings nothing new. The other two services make a single pass over the research for each
 * call. All of them ask the requirements system about the level after the present one.
 */
#include "economy/research/investigations_unlocking.h"

#include "economy/data/economy_records.h"
#include "economy/level/player_level_system.h"
#include "economy/requirements/requirements_system.h"
#include "engine/base/log.h"
#include "shell/analytics/game_analytics.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::economy {

void InvestigationsAutoUnlockService::UnlockAuto() {
  // A call from within the loop can return at once: what caused it counts as a change, so the loop
  // goes round again anyway.
  if (_isRunning) return;
  struct Run {
    explicit Run(bool& isRunning) : isRunning(isRunning) { isRunning = true; }
    // Clears the flag however the function is left; were it to stay set, every later call would do
    // nothing.
    ~Run() { isRunning = false; }
    bool& isRunning;
  } run(_isRunning);
  bool hasChanged = true;
  while (hasChanged) {
    hasChanged = FinishInvestigations();
    // BuildZones stands before the ||, since it would be skipped whenever research had been
    // finished if the order were reversed.
    hasChanged = BuildZones() || hasChanged;
  }
}

bool InvestigationsAutoUnlockService::FinishInvestigations() {
  bool hasChanged = false;
  // The list is a copy, so what a finish sets off can't disturb this loop. Research that becomes
  // possible behind the loop's position waits for the next round.
  for (InvestigationController* research : _investigations->AvailableInvestigations()) {
    const std::string& id = research->Id();
    if (research->IsUnlocked() || !research->StaticModel().initial ||
        _requirements->HasPendingLevelRequirements(id, 1)) {
      continue;
    }
    // One that is refused would be tried for ever.
    if (!research->TryFinishInvestigation()) continue;
    Log::Info("#INVESTIGATIONS# investigation with id = " + id + " investigated automatically");
    hasChanged = true;
  }
  return hasChanged;
}

bool InvestigationsAutoUnlockService::BuildZones() {
  bool hasChanged = false;
  for (auto* zone : _zones->FindAll<zones::AmbervineZoneController>()) {
    // A zone needs its parent first. If the parent comes later in the list, the child is built in
    // the next round.
    if (zone->IsBuilt() || !zone->IsParentBuilt() ||
        !zone->AmbervineModel().StaticModel().initial) {
      continue;
    }
    zone->BuildInstantly();
    // Only a zone that really stands counts as a change; one that stays unbuilt would keep
    // UnlockAuto going for ever.
    if (!zone->IsBuilt()) continue;
    Log::Info("#INVESTIGATIONS# zone with id = " + zone->Model().id + " built automatically");
    hasChanged = true;
  }
  return hasChanged;
}

void InvestigationUnlockingAnalyticsService::CheckAvailability(const std::string& requiredId,
                                                               int requiredLevel) {
  for (const InvestigationController* research : _investigations->AvailableInvestigations()) {
    const std::string& id = research->Id();
    int next = research->Level() + 1;
    if (_requirements->HasPendingLevelRequirements(id, next)) continue;
    for (const RequirementController* requirement :
         _requirements->GetTotalLevelRequirements(id, next)) {
      const RequirementStaticModel& model = requirement->StaticModel();
      // The level must match exactly: a requirement of level 3 is reported when 3 is reached, and
      // not again at 4.
      if (model.RequiredId != requiredId || model.RequiredLevel != requiredLevel) continue;
      _analytics->SendAnalytic(id, {"Investigations", "Available"});
      _analytics->SendAnalytic(id, {"User", "Investigations", "Available"},
                               static_cast<float>(_playerLevel->CurrentLevel()));
    }
  }
}

bool GiveRecipeInvestigationsToOldUsersUseCases::GiveInvestigations() {
  auto innovations = _investigations->GetInvestigationsGroupByType("Innovation");
  // Without such a category the index yields an empty list, and nothing happens.
  for (InvestigationController* research : innovations["Ingredients"]) {
    if (!_requirements->HasPendingLevelRequirements(research->Id(), research->Level() + 1)) {
      // One level at most for each research, and the requirements of that level must be met.
      research->TryFinishInvestigation();
    }
  }
  // Also true when nothing could be finished: this is done once and not repeated.
  return true;
}

}  // namespace ambervine::economy
