#pragma once

#include <string>

#include "engine/container/inject.h"
#include "tutorial/guide/tutorial_component.h"

namespace ambervine::economy {
class CurrencyController;
class ICurrencyService;
class IInvestigationsSystem;
class InvestigationController;
class IOrderedMissionsSystem;
class IRequirementsSystem;
}  // namespace ambervine::economy

namespace ambervine::production {
class ConverterZoneController;
class GardenRepository;
class PatchZoneController;
}  // namespace ambervine::production

namespace ambervine::ui {
class IOpenScreens;
}

namespace ambervine::zones {
class AmbervineZoneController;
class IZonesSystem;
}  // namespace ambervine::zones

namespace ambervine::tutorial {

class ITutorialProgressService;

/// What the conditions of tutorials speak of. A zone, research or good that isn't there is neither
/// built nor unlocked, and costs nothing.
class TutorialRules : public TutorialComponent {
 protected:
  // The player.
  bool IsCompleted(const char* tutorialId) const;
  bool IsQuestGroupCompleted(const char* groupId) const;
  bool IsNoMenuOpen() const;
  bool IsNavigating() const;
  /// Nothing is open, and nothing will be at once.
  bool IsIdle() const { return IsNoMenuOpen() && !IsNavigating(); }
  bool IsTopMost(const char* menu) const;
  bool IsVisible(const char* menu) const;

  // The city.
  zones::AmbervineZoneController* Zone(const char* id) const;
  bool IsBuilt(const char* zoneId) const;
  /// Built, or finished and waiting for the player.
  bool IsBuiltOrReady(const char* zoneId) const;
  /// Built, or the builders are at it.
  bool IsBegun(const char* zoneId) const;
  int LevelOf(const char* zoneId) const;
  production::PatchZoneController* Patch(const char* zoneId) const;
  void SetCrop(const char* patchId, const char* cropId) const;
  bool IsAnyFishingPatchBuilt() const;
  bool IsFishFarmBegun() const { return IsBegun("S01_FISHING_FARM") || IsAnyFishingPatchBuilt(); }
  /// The built station of the kitchen that cooks without being asked, or null while it knows no
  /// recipe.
  production::ConverterZoneController* ContinuousConverter() const;
  /// Whether a station could cook something that takes salmon, if there were any.
  bool IsSalmonDishResearched() const;

  // What is researched and unlocked.
  economy::InvestigationController* Research(const char* id) const;
  bool IsResearched(const char* id) const;
  bool HasNoPendingRequirements(const char* ownerId) const;
  /// Whether something can be grown that needs much water.
  bool IsThirstyCropUnlocked() const;

  // Gives the player what he lacks to pay that much.
  void TopUpMoney(double cost) const;
  void TopUpResearchTokens(double cost) const;
  void TopUpMoneyToBuild(const char* zoneId) const;

  Inject<economy::IInvestigationsSystem> _research;
  Inject<zones::IZonesSystem> _zones;
  Inject<ui::IOpenScreens> _screens;

 private:
  static void TopUp(economy::CurrencyController& currency, double cost);

  Inject<ITutorialProgressService> _progress;
  Inject<economy::ICurrencyService> _currencies;
  Inject<economy::IOrderedMissionsSystem> _missions;
  Inject<economy::IRequirementsSystem> _requirements;
  Inject<production::GardenRepository> _crops;
};

}  // namespace ambervine::tutorial
