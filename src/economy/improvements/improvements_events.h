/*
 * Declares the one call through which a bought level reaches bonuses, zones, screens, experience,
 * quests and sound. It has no state of its own beyond the injected services, which are only
 * declared ahead here.
 */
#pragma once

#include "engine/container/inject.h"

namespace ambervine::shell {
class GameSounds;
}
namespace ambervine::ui {
class IZoneMenus;
}
namespace ambervine::zones {
class EnergySystem;
class IZonesSystem;
class ZoneUnlockingAnalyticsService;
}  // namespace ambervine::zones

namespace ambervine::economy {

class IImprovementsSystem;
class IInvestigationUnlockingAnalyticsService;
class IPlayerExperienceSystem;
class IUIImprovementsEventsListener;
class IUpdateQuestsService;
class ImprovementController;

/// What the rest of the game makes of an improvement's new level.
class ImprovementsEventsEmitter final {
 public:
  // Call it after SetLevel: the level that is passed on is read from the improvement, so an
  // earlier call would announce the old one.
  void OnImprovementLevelUp(const ImprovementController& improvement) const;

 private:
  Inject<IImprovementsSystem> _improvements;
  Inject<zones::IZonesSystem> _zones;
  Listeners<IUIImprovementsEventsListener> _screens;
  Inject<zones::EnergySystem> _energy;
  Inject<IPlayerExperienceSystem> _experience;
  Inject<ui::IZoneMenus> _menus;
  Inject<zones::ZoneUnlockingAnalyticsService> _zonesCheck;
  Inject<IInvestigationUnlockingAnalyticsService> _investigationsCheck;
  Inject<IUpdateQuestsService> _quests;
  Inject<shell::GameSounds> _sounds;
};

}  // namespace ambervine::economy
