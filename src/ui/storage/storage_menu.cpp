/*
 * Fills the screen of a zone that stores things and carries an upgrade from button to celebration.
 * Refresh reads the zone and fills the menu; once the zone is inaugurating, it completes the
 * building and starts the panel's show, whose end leads to OnInaugurated. Open has to come first,
 * because the subscriptions and Refresh go through the menu and zone id it sets.
 */
#include "ui/storage/storage_menu.h"

#include <utility>

#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "liveops/ads/videos_system.h"
#include "ui/effects/particle_effects_service.h"
#include "ui/kit/style.h"
#include "ui/storage/zone_capacity_service.h"
#include "ui/system/ambervine_ui_system.h"
#include "ui/zones/build/requirements_menu.h"

namespace ambervine::ui {

void StorageMenu::FillZone(const StoragePanelModel& model) {
  _zoneId = model.zone.zoneId;
  head.Set(model.zone.icon, model.zone.name);
  // During a show the head keeps the level that Inaugurate wrote; storage.Fill below holds itself
  // back in the same way.
  if (!storage.IsShowingNewLevel()) FillLevel(model.zone.level);
  storage.Fill(model);
}

void StorageMenu::FillLevel(int itsLevel) {
  level.text =
      core::StringExtensions::Fill(_texts->Get("UI_LEVEL_FORMAT", "UI"), std::to_string(itsLevel));
}

void StorageMenu::PreHide() {
  AmbervineZoneMenu::PreHide();
  // Hiding in mid-show still calls onEnd, and with it OnInaugurated.
  storage.EndShow();
}

void StoragePanelController::Open(StorageMenu& menu, const std::string& zoneId) {
  _menu = &menu;
  _zoneId = zoneId;
  Refresh();
}

void StoragePanelController::SubscribeToEventsInternal() {
  StoragePanel& panel = _menu->storage;
  Listen(panel.upgrade, [this] { _models->LevelUpZone(_zoneId); });
  Listen(panel.finish, [this] { _models->FinalizeZone(_zoneId); });
  Listen(panel.go, [this] { _requirements->LeadToNeedsOf(_zoneId); });
}

StoragePanelModel StoragePanelController::GetModel(const BuildZoneWidgetModel& zone) const {
  return {zone, _capacities->GetAmount(_zoneId), _capacities->GetCapacity(_zoneId),
          _capacities->CanOverflow(_zoneId)};
}

void StoragePanelController::Refresh() {
  auto zone = _models->GetZoneExpansionModel(_zoneId);
  // A covered menu puts the inauguration off: the building is not completed until a Refresh finds
  // the menu uncovered, so the show is not played out of sight.
  if (!zone || (zone->isInaugurating && _menu->IsCovered())) return;
  _menu->FillZone(GetModel(*zone));
  if (zone->isInaugurating) Inaugurate(*zone);
}

/// The first level has no show.
void StoragePanelController::Inaugurate(const BuildZoneWidgetModel& zone) {
  _models->CompleteBuildingProcess(_zoneId);
  if (zone.level < 1) return OnInaugurated();
  // Read after the completion, while zone was fetched before it: its nextLevelAttributes are the
  // gains of the level now reached.
  int level = _models->GetZoneLevel(_zoneId);
  _menu->FillLevel(level);
  _menu->storage.ShowNewLevel(
      {.level = level,
       .gains = zone.nextLevelAttributes,
       .storage = GetModel(zone),
       .sendLevel = [this, level](Vector2 from) { SendLevel(from, level); },
       .sendGain = [this](Vector2 from, const auto& gain) { SendGain(from, gain); },
       .onEnd = [this] { OnInaugurated(); }});
}

void StoragePanelController::SendLevel(Vector2 from, int level) {
  _flights.push_back(
      _effects->SpawnRankParticles(level, from, Ref<IParticlesReceiverWidget>(_menu->level)));
}

void StoragePanelController::SendGain(Vector2 from, const AttributeUIModel& gain) {
  for (const auto& receiver : _ui->TryGetParticlesAttributeReceiverWidgets(gain.Id, gain.Family)) {
    _flights.push_back(_effects->SpawnAttributeParticle(
        gain.DiffFormattedValue, _style->ColorOf(gain.ColorKey), gain.Icon, from,
        Ref<IParticlesReceiverWidget>(*receiver)));
  }
}

void StoragePanelController::OnInaugurated() {
  // The list is emptied before the flights complete, so a flight added meanwhile cannot upset the
  // loop.
  for (Tween& flight : std::exchange(_flights, {})) flight.Complete();
  // The panel accepts this filling because EndShow drops its flag before it calls onEnd.
  if (auto zone = _models->GetBuildZoneWidgetModel(_zoneId)) _menu->FillZone(GetModel(*zone));
  if (onInaugurated) onInaugurated();
  int level = _models->GetZoneLevel(_zoneId);
  if (level < 1) return;
  _videos->WatchInterstitial(level == 1 ? "ZONE_BUILD_COMPLETED" : "ZONE_UPGRADED", {});
}

}  // namespace ambervine::ui
