#pragma once

#include "economy/currencies/currency_controller.h"
#include "engine/container/inject.h"
#include "zones/build/zone_build_sub_controller.h"

namespace ambervine::economy {
class IImprovementsSystem;
class IInvestigationUnlockingAnalyticsService;
class IInvestigationsAutoUnlockService;
class IPlayerExperienceSystem;
class IPlayerLevelSystem;
class IUpdateQuestsService;
}  // namespace ambervine::economy
namespace ambervine::people {
class IOrdersSystem;
}
namespace ambervine::production {
class IngredientUnlockedCheckUseCases;
}
namespace ambervine::shell {
class IAnalyticsService;
class IGameRoot;
class GameSounds;
class IPathfindingSystem;
}  // namespace ambervine::shell
namespace ambervine::ui {
class INewsService;
class INotificationsService;
class IProblemNotificationsService;
class IZoneMenus;
}  // namespace ambervine::ui
namespace ambervine::world {
class IBuildersService;
}

namespace ambervine::zones {

class EnergySystem;
class IZonesSystem;
class ZoneKinds;
class ZoneUnlockingAnalyticsService;

/// Money decides which zones can be levelled.
class ZonesCurrencyEventsListener final : public economy::ICurrencyEventsListener {
 public:
  void OnCurrencyUpdated(const std::string& currencyType) override;

 private:
  Inject<IZonesSystem> _zonesSystem;
};

/// Tells the rest of the game what happens to zones. All that is called here has its place in the
/// order; whoever only wants to hear of it binds an `IZoneBuildListener`.
class AmbervineZonesEventsListenerProxy final : public IZonesEventsListenerProxy {
 public:
  /// How many tables the player's guests have, whichever he built.
  static constexpr const char* TABLES_QUEST_PARAMETER = "TABLES_COUNT";
  static constexpr const char* NEW_AUTORESTOCK_CAPACITY_PREFFIX = "NEW_AUTORESTOCK_CAPACITY_";

  /// Opens the menu that fits the zone.
  void OnZoneClicked(ZoneController& zone) override;
  void OnZoneBuildStarted(ZoneController& zone) override;
  void OnZoneBuildFinished(ZoneController& zone) override;
  void OnZoneBuildCompleted(ZoneController& zone) override;

 private:
  void SendLevelAnalytics(const ZoneController& zone) const;

  Inject<shell::IGameRoot> _game;
  Inject<ui::IZoneMenus> _menus;
  Inject<economy::IPlayerLevelSystem> _playerLevelSystem;
  Inject<world::IBuildersService> _buildersService;
  Inject<IZonesSystem> _zonesSystem;
  Inject<ZoneKinds> _kinds;
  Inject<shell::IPathfindingSystem> _pathfindingSystem;
  Inject<economy::IInvestigationsAutoUnlockService> _autoUnlockService;
  Inject<ui::INotificationsService> _notifications;
  Inject<people::IOrdersSystem> _ordersSystem;
  Inject<ui::IProblemNotificationsService> _problemNotifications;
  Inject<economy::IUpdateQuestsService> _quests;
  Inject<shell::GameSounds> _soundService;
  Inject<shell::IAnalyticsService> _analyticsService;
  Inject<EnergySystem> _energySystem;
  Inject<economy::IImprovementsSystem> _improvements;
  Inject<economy::IPlayerExperienceSystem> _experience;
  Inject<economy::IInvestigationUnlockingAnalyticsService> _investigationCheck;
  Inject<production::IngredientUnlockedCheckUseCases> _ingredientCheck;
  Inject<ZoneUnlockingAnalyticsService> _unlockingAnalytics;
  Inject<ui::INewsService> _newsService;
  Listeners<IZoneBuildListener> _listeners;
};

}  // namespace ambervine::zones
