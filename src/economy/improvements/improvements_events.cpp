/*
 * Spreads the news of a level that has already been set: bonuses and zone first, then screens,
 * energy, experience, the HUD, unlock checks, quests and sound. It only reads the improvement and
 * changes nothing in it.
 */
#include "economy/improvements/improvements_events.h"

#include <algorithm>

#include "economy/economy_ports.h"
#include "economy/economy_screens.h"
#include "economy/improvements/improvements_system.h"
#include "economy/level/player_level_system.h"
#include "economy/research/investigations_system.h"
#include "economy/statistics/statistic_names.h"
#include "shell/screens/ui_ports.h"
#include "shell/sounds/game_sounds.h"
#include "zones/energy/energy_system.h"
#include "zones/game/zones_requirements_service.h"
#include "zones/zone/zones_system.h"

namespace ambervine::economy {

namespace {

/// Whether the bonus changes what stands in the zone.
bool AddsPlaces(const std::string& bonusId) {
  // These ids must match the bonus ids of the game data letter by letter.
  return bonusId == "SEATS_AMOUNT" || bonusId == "SLOTS_AMOUNT" ||
         bonusId == "DISPLAY_SLOTS_AMOUNT" || bonusId == "UNLOCK_PLOT";
}

}  // namespace

void ImprovementsEventsEmitter::OnImprovementLevelUp(
    const ImprovementController& improvement) const {
  const ImprovementStaticModel& model = improvement.StaticModel();
  int level = improvement.Level();
  // Bonuses come first, so that the refreshes of the zone and of energy below run after the new
  // value is in place.
  _improvements->LoadBonuses(model.ZoneId);
  zones::ZoneController* zone = _zones->Find(model.ZoneId);
  // The zone may not be found; the other steps go on without it.
  if (zone && AddsPlaces(model.BonusId)) zone->RefreshZoneLogic();
  _screens.Tell(&IUIImprovementsEventsListener::OnImprovementLevelUp, model.Id);
  _energy->RefreshValues();
  _experience->AddExperienceFromReward(ExperienceRewardTypes::IMPROVEMENT, model.Id, level);
  _menus->RefreshHud();
  _zonesCheck->CheckAvailability(model.Id, level);
  _investigationsCheck->CheckAvailability(model.Id, level);
  _quests->SetQuestStatisticValue(LevelStatistic(model.Id), level);
  _sounds->PlaySound(shell::eSound::UpgradePurchased);
}

}  // namespace ambervine::economy
