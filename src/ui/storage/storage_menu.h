#pragma once

#include <functional>
#include <string>
#include <vector>

#include "ui/kit/common.h"
#include "ui/kit/progress.h"
#include "ui/storage/storage_panel.h"
#include "ui/zones/ambervine_zone_menu.h"

namespace ambervine::liveops {
class IVideosSystem;
}

namespace ambervine::ui {

class AmbervineUISystem;
class ParticleEffectsService;
class RequirementsMenuController;
class Style;
class ZoneCapacityService;

/// What the screens of zones that store things share.
class StorageMenu : public AmbervineZoneMenu {
 public:
  Box& sheet = Add<Box>("sheet");
  SheetHead& head = sheet.Add<SheetHead>("head");
  LevelIndicatorWidget& level = head.words.Add<LevelIndicatorWidget>("level");
  StoragePanel& storage = sheet.Add<StoragePanel>("storage");

  const std::string& ZoneId() const override { return _zoneId; }
  void FillZone(const StoragePanelModel& model);
  void FillLevel(int itsLevel);

 protected:
  void PreHide() override;

  Inject<Texts> _texts;

 private:
  std::string _zoneId;
};

/// Lets the panel of such a screen raise the zone's level, and celebrates a new one.
class StoragePanelController final : public EventSubscriber {
 public:
  std::function<void()> onInaugurated;  // the zone has a new level

  void Open(StorageMenu& menu, const std::string& zoneId);
  /// Prices and times follow the clock.
  void Refresh();

 protected:
  void SubscribeToEventsInternal() override;

 private:
  StoragePanelModel GetModel(const BuildZoneWidgetModel& zone) const;
  void Inaugurate(const BuildZoneWidgetModel& zone);
  void SendLevel(Vector2 from, int level);
  /// To wherever the screen shows the figure.
  void SendGain(Vector2 from, const AttributeUIModel& gain);
  void OnInaugurated();

  StorageMenu* _menu = nullptr;
  std::string _zoneId;
  std::vector<Tween> _flights;  // of what a new level brings
  Inject<AmbervineUISystem> _ui;
  Inject<ParticleEffectsService> _effects;
  Inject<Style> _style;
  Inject<RequirementsMenuController> _requirements;
  Inject<ZoneCapacityService> _capacities;
  Inject<ZonesUIModelService> _models;
  Inject<liveops::IVideosSystem> _videos;
};

}  // namespace ambervine::ui
