/*
 * Carries a research's progress into the rest of the game. The applicator hands on the bonus of
 * the current level, both after a finish and when a save is loaded; the events emitter does what
 * belongs to the moment itself, such as saving, experience, screens, statistics and analytics.
 * InvestigationController calls the applicator before the emitter, so a finish finds the new level
 * and bonus in place. Neither keeps state of its own.
 */
#include "economy/research/investigations_effects.h"

#include "economy/data/economy_records.h"
#include "economy/economy_ports.h"
#include "economy/economy_screens.h"
#include "economy/level/player_level_system.h"
#include "economy/research/investigations_system.h"
#include "engine/base/log.h"
#include "engine/texts/culture.h"
#include "people/clients/client_controller.h"
#include "people/clients/clients_system.h"
#include "people/draft/employee_draft_system.h"
#include "people/employees/employees_system.h"
#include "people/orders/orders_system.h"
#include "production/garden/crop_events.h"
#include "production/production_ports.h"
#include "shell/analytics/game_analytics.h"
#include "shell/bonuses/bonuses_system.h"
#include "shell/game/game_root.h"
#include "shell/screens/ui_ports.h"
#include "shell/sounds/game_sounds.h"
#include "tutorial/tutorial_ports.h"
#include "zones/energy/energy_system.h"
#include "zones/game/zones_requirements_service.h"
#include "zones/zone/zones_system.h"

namespace ambervine::economy {

void InvestigationsApplicatorService::Apply(const InvestigationController& research,
                                            bool isNewUnlock) const {
  if (!research.IsUnlocked()) {
    return Log::Error("Investigation with id = " + research.Id() + " is not unlocked");
  }
  // Loading a save passes false and skips this. It comes before the test for a bonus, so research
  // without one gets here, too.
  if (isNewUnlock) _autoUnlock->UnlockAuto();
  const std::string& bonusId = research.StaticModel().bonusId;
  if (bonusId.empty()) return;
  // The value is what the list gives for the current level, not a sum of the levels so far.
  _bonuses->UpdateGlobalBonus(bonusId, research.Id(), research.CurrentBonus());
  // Comes after the update, so that the draft is refreshed with the new value in place.
  if (bonusId == "HIRE_MORE_OPTIONS") _draft->Refresh();
}

void InvestigationsEventsEmitter::OnInvestigationStarted(
    const InvestigationController& research) const {
  _game->SaveSoon();
  Log::Info("#INVESTIGATIONS# investigation with id = " + research.Id() + " started");
  _screens.Tell(&IUIInvestigationsEventsListener::OnInvestigationStarted, research.Id());
  _menus->RefreshHud();
}

void InvestigationsEventsEmitter::OnInvestigationFinished(
    const InvestigationController& research) const {
  const std::string& id = research.Id();
  const InvestigationGameStaticModel& model = research.StaticModel();
  _game->SaveSoon();
  // The bonus was updated before this call; clients who are already there must still be told to
  // update their speed.
  if (model.bonusId == "CLIENTS_SPEED") {
    for (people::ClientController* client : _clients->Clients()) client->UpdateMovementSpeed();
  }
  if (model.bonusId == "MOVEMENT_SPEED") UpdateCarriers();
  _experience->AddExperienceFromReward(ExperienceRewardTypes::INVESTIGATION, id, research.Level());
  for (zones::ZoneController* zone : _zones->All()) zone->RefreshZoneLogic();
  if (model.type == "Innovation" && model.category == "Ingredients") {
    _orders->UpdateProductsAvailable();
  }
  // Initial research finishes without sound or notification, though screens, statistics and
  // analytics still hear of it.
  if (!model.initial) TellPlayer(research);
  _screens.Tell(&IUIInvestigationsEventsListener::OnInvestigationFinished, id, model.type);
  _energy->RefreshValues();
  CountAndReport(research);
  _menus->RefreshHud();
  _tutorials->TryStartTutorial(
      {"NEW_TUT_FISHING_FARM_1", "NEW_TUT_WATER_1", "NEW_TUT_AUTO_RESTOCK"});
}

void InvestigationsEventsEmitter::TellPlayer(const InvestigationController& research) const {
  const std::string& type = research.StaticModel().type;
  if (type == "Innovation") _sounds->PlaySound(shell::eSound::InnovationCompleted);
  if (type == "Recipe") _sounds->PlaySound(shell::eSound::QualityResearchCompleted);
  _notifications->Notify(research.Id(), "Finished");
}

void InvestigationsEventsEmitter::UpdateCarriers() const {
  for (auto* employee : _employees->AssignedEmployees()) employee->UpdateMovementSpeed();
}

// The first statistic is set, the second added to: when "inv_a" reaches level 2, INV_A_UNLOKED
// becomes 2 and the count rises by 1, as it did for level 1. So the count is one of finished
// levels, not of researches. The invariant culture keeps the key from changing with the player's
// language.
void InvestigationsEventsEmitter::CountAndReport(const InvestigationController& research) const {
  const std::string& id = research.Id();
  int level = research.Level();
  // Written so in the goals of quests.
  _quests->SetQuestStatisticValue(Culture::Invariant().ToUpper(id) + "_UNLOKED", level);
  _quests->AddQuestStatisticValue("INVESTIGATIONS_COUNT", 1);
  _analytics->SendAnalytic(id, {"Investigations", "Completed"});
  // The same finish once more, now with the player's level as its value.
  _analytics->SendAnalytic(id, {"User", "Investigations", "Completed"},
                           static_cast<float>(_playerLevel->CurrentLevel()));
  _investigationsCheck->CheckAvailability(id, level);
  _zonesCheck->CheckAvailability(id, level);
  _ingredientsCheck->CheckIngredientAvailability(research);
  _gardenCheck->CheckGardenAvailability(research);
}

}  // namespace ambervine::economy
