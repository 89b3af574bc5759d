/*
 * Passes changes of money and of zones on to the systems that depend on them. A click is led to
 * the menu that fits the zone's state. A build goes through started, finished and completed, and
 * each step calls its systems in a fixed order and tells the bound listeners after the zone logic
 * has been refreshed. Completion does the most, since a new level can change bonuses, unlocks,
 * requirements and statistics elsewhere.
 */
#include "zones/game/zones_events_listener.h"

#include "economy/currencies/currency_service.h"
#include "economy/economy_ports.h"
#include "economy/improvements/improvements_system.h"
#include "economy/level/player_level_system.h"
#include "economy/research/investigations_system.h"
#include "economy/statistics/statistic_names.h"
#include "engine/base/log.h"
#include "engine/texts/culture.h"
#include "people/orders/orders_system.h"
#include "production/production_ports.h"
#include "shell/analytics/game_analytics.h"
#include "shell/game/game_root.h"
#include "shell/pathfinding/pathfinding_system.h"
#include "shell/screens/ui_ports.h"
#include "shell/sounds/game_sounds.h"
#include "world/builders/builders.h"
#include "world/world_ports.h"
#include "zones/energy/energy_system.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/game/zone_kinds.h"
#include "zones/game/zones_requirements_service.h"
#include "zones/room/hall.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {

void ZonesCurrencyEventsListener::OnCurrencyUpdated(const std::string& currencyType) {
  if (currencyType != economy::ICurrencyService::MONEY_CURRENCY) return;
  // A new balance can change what is affordable anywhere, so the indicators of all game zones are
  // refreshed and not those of one.
  for (auto* zone : _zonesSystem->FindAll<AmbervineZoneController>()) {
    zone->RefreshWorldIndicators();
  }
}

void AmbervineZonesEventsListenerProxy::OnZoneClicked(ZoneController& zone) {
  auto* gameZone = dynamic_cast<AmbervineZoneController*>(&zone);
  if (!gameZone || !gameZone->IsUnlocked()) return;
  const std::string& id = zone.Model().id;
  // Comes before the test for being built, so a menu zone below its top level opens this menu
  // whether it stands or not.
  if (gameZone->IsMenuZone() && !zone.IsAtMaxLevel()) return _menus->Open("BuildMenu", id);
  // A zone whose work is done but not yet completed is let through to its own screen, though it
  // does not count as built.
  if (!zone.IsBuilt() && !zone.Model().readyToCompleteBuild)
    return _menus->Open("NotBuiltMenu", id);

  const std::string& screen =
      _kinds->Find(gameZone->AmbervineModel().StaticModel().controllerType, "menu").screen;
  ZoneController* whole = zone.Hierarchy->ParentZone();
  // The parent goes through all the checks above again, so a locked parent ignores the click. The
  // climb ends at a zone with a screen or at one without a parent, which is logged.
  if (screen.empty() && whole) return OnZoneClicked(*whole);  // a plot is seen to with its patch
  if (screen.empty())
    return Log::Warning("Unhandled zone type = " + zone.Model().staticModel.zoneType);
  _menus->Open(screen, id);
}

void AmbervineZonesEventsListenerProxy::OnZoneBuildStarted(ZoneController& zone) {
  _game->SaveSoon();
  zone.RefreshZoneLogic();
  _pathfindingSystem->ScheduleRebuild();
  _menus->OnZoneBuildStarted(zone.Model().id);
  _menus->RefreshHud();
  _problemNotifications->RefreshNotifications();
  _energySystem->RefreshValues();
  _soundService->PlaySound(shell::eSound::ZoneBuildStarted);
  _listeners.Tell(&IZoneBuildListener::OnZoneBuildStarted, zone);
}

void AmbervineZonesEventsListenerProxy::OnZoneBuildFinished(ZoneController& zone) {
  const std::string& id = zone.Model().id;
  if (auto* gameZone = dynamic_cast<AmbervineZoneController*>(&zone)) {
    gameZone->RefreshWorldIndicators();
  }
  // With its menu open the zone is not refreshed here; OnZoneBuildCompleted refreshes it along
  // with all the others.
  if (!_menus->IsZoneMenuOpen(id)) zone.RefreshZoneLogic();
  // The builder is let go when the work ends, not when the build is completed, so a zone that
  // waits for completion keeps nobody busy.
  _buildersService->ReleaseFromZone(id);
  _menus->OnZoneBuildFinished(id, zone.Model().staticModel.zoneType);
  _soundService->PlaySound(shell::eSound::ZoneBuildFinished);
  _listeners.Tell(&IZoneBuildListener::OnZoneBuildFinished, zone);
  _menus->RefreshHud();
}

void AmbervineZonesEventsListenerProxy::OnZoneBuildCompleted(ZoneController& zone) {
  const std::string& id = zone.Model().id;
  const std::string& type = zone.Model().staticModel.zoneType;
  // This is the level just reached: a first build arrives here with 1.
  int level = zone.Model().level;
  auto* gameZone = dynamic_cast<AmbervineZoneController*>(&zone);

  _game->SaveSoon();
  // Bonuses and automatic unlocks come before the loop that refreshes all zones, so that the loop
  // runs on the new state.
  _improvements->LoadBonuses(id);
  _autoUnlockService->UnlockAuto();
  _pathfindingSystem->ScheduleRebuild();
  if (type == "Converter") _ordersSystem->UpdateProductsAvailable();
  if (type == "Converter" || type == "Warehouse") {
    _newsService->RegisterAsNew(NEW_AUTORESTOCK_CAPACITY_PREFFIX + id);
  }
  _experience->AddExperienceFromReward(economy::ExperienceRewardTypes::ZONE, id, level);
  SendLevelAnalytics(zone);
  for (ZoneController* other : _zonesSystem->All()) other->RefreshZoneLogic();
  _menus->RefreshHud();
  _soundService->PlaySound(shell::eSound::ZoneBuildCompleted);
  // Only the first level of a zone marked initial goes without a notification. The same zone at
  // level 2 is announced, and so is a zone that is not a game zone.
  if (level != 1 || !gameZone || !gameZone->AmbervineModel().StaticModel().initial) {
    _notifications->Notify(id, "BuildFinished");
  }
  _menus->OnZoneBuildCompleted(id, type);
  _investigationCheck->CheckAvailability(id, level);
  _ingredientCheck->CheckIngredientAvailability(id, level);
  // Matches the exact level, so it has to be called for each level reached; one that is skipped is
  // not made up for later.
  _unlockingAnalytics->CheckAvailability(id, level);
  _problemNotifications->RefreshNotifications();
  _energySystem->RefreshValues();
  _listeners.Tell(&IZoneBuildListener::OnZoneBuildCompleted, zone);
  if (gameZone && gameZone->AmbervineView()) gameZone->AmbervineView()->ShowInaugurationFx();
}

void AmbervineZonesEventsListenerProxy::SendLevelAnalytics(const ZoneController& zone) const {
  const std::string& id = zone.Model().id;
  int level = zone.Model().level;
  // Read after the caller has handed out the experience for this build.
  auto playerLevel = static_cast<float>(_playerLevelSystem->CurrentLevel());
  if (level == 1) {
    _analyticsService->SendAnalytic(id, {"Zones", "Built"});
    _analyticsService->SendAnalytic(id, {"User", "Zones", "Built"}, playerLevel);
  }
  _quests->SetQuestStatisticValue(economy::LevelStatistic(id), level);
  // The tables are counted afresh and the total is set, not added to, so repeated calls cannot
  // make it drift.
  _quests->SetQuestStatisticValue(
      TABLES_QUEST_PARAMETER,
      static_cast<int>(_zonesSystem->FindBuiltZones<TableZoneController>().size()));
  // Two digits keep the names in order when sorted as text: level 3 gives "03", which comes before
  // "10".
  std::string name = Culture::Invariant().Format(level, "00");
  _analyticsService->SendAnalytic(name, {"Zones", "LevelReached", id});
  _analyticsService->SendAnalytic(name, {"User", "Zones", "LevelReached", id}, playerLevel);
}

}  // namespace ambervine::zones
