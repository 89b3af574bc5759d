/*
 * Declares the two services that an InvestigationController calls: one gives a bonus, the other
 * spreads the news of a start or a finish. When a level is reached the bonus comes first, because
 * the emitter then has clients, employees and zones refresh themselves. Both hold nothing but
 * injected services and listeners, so what they change lies there. The systems are just declared
 * here, which keeps their headers out of the files that include this one.
 */
#pragma once

#include "engine/container/inject.h"

namespace ambervine::people {
class IClientsSystem;
class IEmployeeDraftSystem;
class IEmployeesSystem;
class IOrdersSystem;
}  // namespace ambervine::people
namespace ambervine::production {
class GardenUnlockedCheckUseCases;
class IngredientUnlockedCheckUseCases;
}  // namespace ambervine::production
namespace ambervine::shell {
class IAnalyticsService;
class IBonusesSystem;
class IGameRoot;
class GameSounds;
}  // namespace ambervine::shell
namespace ambervine::tutorial {
class ITutorialsSystem;
}
namespace ambervine::ui {
class INotificationsService;
class IZoneMenus;
}  // namespace ambervine::ui
namespace ambervine::zones {
class EnergySystem;
class IZonesSystem;
class ZoneUnlockingAnalyticsService;
}  // namespace ambervine::zones

namespace ambervine::economy {

class IInvestigationUnlockingAnalyticsService;
class IInvestigationsAutoUnlockService;
class IPlayerExperienceSystem;
class IPlayerLevelSystem;
class IUIInvestigationsEventsListener;
class IUpdateQuestsService;
class InvestigationController;

/// Gives a research's bonus.
class InvestigationsApplicatorService final {
 public:
  // isNewUnlock is true for a level just reached and false for one from a save. The level must be
  // above 0, or an error is logged and nothing is given.
  void Apply(const InvestigationController& research, bool isNewUnlock) const;

 private:
  Inject<IInvestigationsAutoUnlockService> _autoUnlock;
  Inject<shell::IBonusesSystem> _bonuses;
  Inject<people::IEmployeeDraftSystem> _draft;
};

/// What the rest of the game makes of a research that starts or finishes.
class InvestigationsEventsEmitter final {
 public:
  void OnInvestigationStarted(const InvestigationController& research) const;
  // Expects that the level has been raised and the bonus applied already.
  void OnInvestigationFinished(const InvestigationController& research) const;

 private:
  // Left out for initial research, which the player is not told about in this way.
  void TellPlayer(const InvestigationController& research) const;
  void UpdateCarriers() const;
  // Needs the new level, which goes into the statistics and to the checks of what is now
  // available.
  void CountAndReport(const InvestigationController& research) const;

  Inject<shell::IGameRoot> _game;
  Listeners<IUIInvestigationsEventsListener> _screens;
  Inject<ui::IZoneMenus> _menus;
  Inject<ui::INotificationsService> _notifications;
  Inject<shell::GameSounds> _sounds;
  Inject<zones::IZonesSystem> _zones;
  Inject<zones::EnergySystem> _energy;
  Inject<people::IClientsSystem> _clients;
  Inject<people::IEmployeesSystem> _employees;
  Inject<people::IOrdersSystem> _orders;
  Inject<IPlayerExperienceSystem> _experience;
  Inject<IPlayerLevelSystem> _playerLevel;
  Inject<IUpdateQuestsService> _quests;
  Inject<shell::IAnalyticsService> _analytics;
  Inject<IInvestigationUnlockingAnalyticsService> _investigationsCheck;
  Inject<zones::ZoneUnlockingAnalyticsService> _zonesCheck;
  Inject<production::IngredientUnlockedCheckUseCases> _ingredientsCheck;
  Inject<production::GardenUnlockedCheckUseCases> _gardenCheck;
  Inject<tutorial::ITutorialsSystem> _tutorials;
};

}  // namespace ambervine::economy
