/*
 * Answers questions about progress, screens, zones, crops and research by asking the injected
 * systems anew on each call; no answer is kept here. Lookups by zone id go through Zone() and
 * Patch(), which may give null, and the helpers built on them turn null into false, 0 or no
 * action. SetCrop and the TopUp methods are different: they change the game, and do nothing when
 * it already is as wanted.
 */
#include "tutorial/guide/tutorial_rules.h"

#include <algorithm>

#include "economy/currencies/currency_service.h"
#include "economy/missions/ordered_missions_system.h"
#include "economy/requirements/requirements_system.h"
#include "economy/research/investigations_system.h"
#include "production/converters/converter_recipes.h"
#include "production/converters/converter_static_model.h"
#include "production/converters/converter_zone_controller.h"
#include "production/garden/fishing_patch.h"
#include "production/garden/garden_repository.h"
#include "shell/screens/open_screens.h"
#include "tutorial/tutorial_ports.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::tutorial {

bool TutorialRules::IsCompleted(const char* tutorialId) const {
  return _progress->IsCompleted(tutorialId);
}

bool TutorialRules::IsQuestGroupCompleted(const char* groupId) const {
  return _missions->IsQuestGroupCompleted(groupId);
}

bool TutorialRules::IsNoMenuOpen() const {
  return !_screens->IsAnyMenuOpen();
}

bool TutorialRules::IsNavigating() const {
  return _screens->IsNavigating();
}

bool TutorialRules::IsTopMost(const char* menu) const {
  return _screens->TopMostMenu() == menu;
}

bool TutorialRules::IsVisible(const char* menu) const {
  return _screens->IsVisible(menu);
}

zones::AmbervineZoneController* TutorialRules::Zone(const char* id) const {
  return _zones->Find<zones::AmbervineZoneController>(id);
}

bool TutorialRules::IsBuilt(const char* zoneId) const {
  // Level 0 is a zone that exists but isn't built. LevelOf gives 0 for an unknown id too, so both
  // are false here.
  return LevelOf(zoneId) >= 1;
}

bool TutorialRules::IsBuiltOrReady(const char* zoneId) const {
  const auto* zone = Zone(zoneId);
  // A zone at level 0 whose building is done passes here while IsBuilt still says no.
  return zone && (zone->Model().level >= 1 || zone->Model().readyToCompleteBuild);
}

bool TutorialRules::IsBegun(const char* zoneId) const {
  const auto* zone = Zone(zoneId);
  // The second test matters only at level 0. From level 1 on the answer is yes, whether or not an
  // upgrade is under way.
  return zone && (zone->Model().level >= 1 || zone->IsNextLevelBegun());
}

int TutorialRules::LevelOf(const char* zoneId) const {
  const auto* zone = Zone(zoneId);
  return zone ? zone->Model().level : 0;
}

production::PatchZoneController* TutorialRules::Patch(const char* zoneId) const {
  return _zones->Find<production::PatchZoneController>(zoneId);
}

void TutorialRules::SetCrop(const char* patchId, const char* cropId) const {
  auto* patch = Patch(patchId);
  // A missing patch is passed over too, so callers needn't look for it first. Calling this twice
  // with one crop calls Grow at most once, as long as CropId() then tells of that crop.
  if (!patch || patch->PatchModel().CropId() == cropId) return;  // what grows stays
  patch->Grow(cropId);
}

bool TutorialRules::IsAnyFishingPatchBuilt() const {
  return _zones->FindFirst<production::FishingPatchZoneController>(
      [](const auto& patch) { return patch.Model().level >= 1; });
}

production::ConverterZoneController* TutorialRules::ContinuousConverter() const {
  return _zones->FindFirst<production::ConverterZoneController>([](const auto& station) {
    // One station has to meet all three conditions. The order matters: RecipesSub is touched only
    // for a station that is built and continuous.
    return station.IsBuilt() &&
           station.Converter().ConverterType == production::eConverterType::CONTINUOUS &&
           !station.RecipesSub->AvailableRecipes().empty();
  });
}

bool TutorialRules::IsSalmonDishResearched() const {
  auto isKnown = [this](const production::RecipeStaticModel* recipe) {
    // Research is looked up only for recipes that take salmon. A recipe whose
    // UnlockInvestigationId matches no research counts as unknown, because IsResearched is false
    // for null.
    return recipe->GetIngredientWithItemId("SALMON") &&
           IsResearched(recipe->UnlockInvestigationId.c_str());
  };
  return _zones->FindFirst<production::ConverterZoneController>([&](const auto& station) {
    // Goes through the converter's own Recipes and not AvailableRecipes(), so research is tested
    // here, and one known recipe at one built station is enough.
    return station.IsBuilt() && std::ranges::any_of(station.Converter().Recipes, isKnown);
  });
}

economy::InvestigationController* TutorialRules::Research(const char* id) const {
  return _research->TryGetInvestigation(id);
}

bool TutorialRules::IsResearched(const char* id) const {
  const auto* research = Research(id);
  return research && research->IsUnlocked();
}

bool TutorialRules::HasNoPendingRequirements(const char* ownerId) const {
  // The 1 is the level asked about: requirements of later levels don't count.
  return !_requirements->HasPendingLevelRequirements(ownerId, 1);
}

bool TutorialRules::IsThirstyCropUnlocked() const {
  return std::ranges::any_of(std::initializer_list<const char*>{"AVOCADO", "SOYA_PLANT", "WASABI"},
                             [this](const char* crop) { return _crops->CanCrop(crop); });
}

void TutorialRules::TopUp(economy::CurrencyController& currency, double cost) {
  double balance = currency.GetAmount();
  // Adds just the difference: with a balance of 30 and a cost of 100 it adds 70, and with 100 or
  // more it adds nothing. So the balance is never lowered, and a repeated call doesn't pile up
  // money.
  if (balance < cost) currency.AddAmount(cost - balance);
}

void TutorialRules::TopUpMoney(double cost) const {
  TopUp(_currencies->MoneyController(), cost);
}

void TutorialRules::TopUpResearchTokens(double cost) const {
  TopUp(_currencies->ResearchTokensController(), cost);
}

void TutorialRules::TopUpMoneyToBuild(const char* zoneId) const {
  if (const auto* zone = Zone(zoneId)) TopUpMoney(zone->BuildCost());
}

}  // namespace ambervine::tutorial
