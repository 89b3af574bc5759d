/*
 * Answers the longer conditions of the later lessons, from research, quests, zones and salary
 * statistics. The tests only ask about the game's state; the two OnStart methods change it, above
 * all by covering the cost of what their lesson teaches. Where a lesson has both tests here, one
 * finds the occasion, such as a full warehouse, and the other finds that the player has already
 * acted on it. Lookups may give null, so their results are checked before use.
 */
#include "tutorial/guide/later_tutorials.h"

#include <algorithm>

#include "economy/data/economy_records.h"
#include "economy/missions/ordered_missions_system.h"
#include "economy/research/investigations_system.h"
#include "economy/salaries/salaries_service.h"
#include "economy/statistics/statistics_system.h"
#include "production/converters/converter_behaviour.h"
#include "production/converters/converter_zone_controller.h"
#include "production/garden/fishing_patch.h"
#include "shell/globals/globals_system.h"
#include "shell/screens/open_screens.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/zone_build_use_case.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::tutorial {

bool NewTutorialInvestigationsComponent::ShouldStart() const {
  return IsNoMenuOpen() && HasNoPendingRequirements("INV_NIGIRI_KAPPA_RECIPE") &&
         IsQuestGroupCompleted("TUTORIAL_QUESTS_GROUP_4");
}

bool NewTutorialInvestigationsComponent::ShouldBeCompleted() const {
  const auto* running = _research->CurrentInvestigation();
  // Research under way counts as well, since the player has then already found his way to it.
  return IsResearched("INV_NIGIRI_KAPPA_RECIPE") ||
         (running && running->Id() == "INV_NIGIRI_KAPPA_RECIPE");
}

void NewTutorialInvestigationsComponent::OnStart() {
  const auto* research = Research("INV_NIGIRI_KAPPA_RECIPE");
  if (!research) return;
  TopUpResearchTokens(research->TokenCost());
  TopUpMoney(research->MoneyCost());
}

bool NewTutorialCucumber2Component::ShouldBeCompleted() const {
  const auto* patch = Patch("S01_PATCH_02");
  // OnStart sets RICE on this patch, so only some other crop counts as the player's choice.
  return patch && patch->PatchModel().HasCropAssigned() && patch->PatchModel().CropId() != "RICE";
}

void NewTutorialFishingFarm2Component::OnStart() {
  for (auto* patch : _zones->FindAll<production::FishingPatchZoneController>()) {
    patch->RefreshZoneLogic();
  }
  TopUpMoneyToBuild("S01_FISHING_FARM");
  // Tokens are a second price beside the money, and reading it needs the zone itself.
  if (const auto* farm = Zone("S01_FISHING_FARM")) TopUpResearchTokens(farm->BuildTokenCost());
}

bool NewTutorialPreMissionsComponent::ShouldStart() const {
  // One completed quest among the current ones is enough; without quests the answer is false.
  return IsIdle() && std::ranges::any_of(_quests->CurrentQuests(),
                                         [](const auto& quest) { return quest->IsCompleted(); });
}

bool NewTutorialContinuousComponent::ShouldBeCompleted() const {
  const auto* station = ContinuousConverter();
  return station && station->BehaviourSub->GetOutputCapacity("SOYA_SAUCE") > 0;
}

bool NewTutorialWarehouseFullComponent::ShouldStart() const {
  const auto* warehouse = _zones->FindFirst<zones::WarehouseController>();
  // A full warehouse at its highest level is passed over, as there is nothing left to upgrade.
  return IsIdle() && warehouse && warehouse->IsBuilt() && !warehouse->IsAtMaxLevel() &&
         warehouse->IsFull();
}

bool NewTutorialWarehouseFullComponent::ShouldBeCompleted() const {
  const auto* warehouse = _zones->FindFirst<zones::WarehouseController>();
  if (!warehouse) return false;
  int level = warehouse->Model().level;
  // Level 2 is done, and so is level 1 while building; level 1 at rest isn't.
  return level > 1 || (level == 1 && warehouse->Build->IsBuilding());
}

bool NewTutorialQualityComponent::ShouldStart() const {
  return IsVisible("ResearchMenu") && _screens->CurrentTab("ResearchMenu") == "Recipe";
}

bool NewTutorialQualityComponent::ShouldBeCompleted() const {
  return std::ranges::any_of(_research->AvailableInvestigations(), [](const auto* research) {
    return research->StaticModel().type == "Recipe" && research->Level() > 0;
  });
}

bool TutorialBuild1Component::ShouldStart() const {
  const auto* garden = _zones->FindFirst<production::GardenZoneController>(
      [](const auto& zone) { return zone.IsBuilt(); });
  if (!garden || !IsIdle()) return false;
  const std::string& id = garden->Model().id;
  return _build->HasEnoughResources(id) && _build->HasEnoughEnergyToBuild(id) &&
         _build->HasIdleBuilders();
}

bool TutorialBuild2Component::ShouldBeCompleted() const {
  const auto* garden = _zones->FindFirst<production::GardenZoneController>(
      [](const auto& zone) { return zone.IsBuilt(); });
  // Without a built garden there is nothing to upgrade, so it counts as done.
  return !garden || garden->Model().level > 1 || garden->Build->IsBuilding();
}

bool TutorialResignWarningComponent::ShouldStart() const {
  // Exactly one pending, not at least one: with a threshold of 3, pending 1 and count 3 start it,
  // while pending 2 doesn't.
  return _statistics->GetInt(economy::SalariesStatistics::DEFAULT_PENDING) == 1 &&
         _statistics->GetInt(economy::SalariesStatistics::DEFAULT_COUNT) >=
             _globals->GetInt("EMPLOYEE_QUIT_MIN_TRIGGER_AMOUNT");
}

}  // namespace ambervine::tutorial
