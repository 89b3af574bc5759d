#include "zones/game/zone_marks.h"

#include "core/formatting/number_formatting.h"
#include "engine/texts/texts.h"
#include "engine/view/drawable.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {

namespace {

SceneObject& AddMark(SceneObject& zoneObject, const char* name, const Vector3& place) {
  SceneObject& mark = zoneObject.AddChild(name);
  mark.SetLocalPosition(place);
  mark.SetActive(false);
  return mark;
}

SceneObject& AddIcon(SceneObject& mark, const char* emoji) {
  SceneObject& object = mark.AddChild("Icon");
  Icon& icon = object.Add<Icon>();
  icon.emoji = emoji;
  icon.height = 0.45f;
  return object;
}

Ref<Sign> AddLabel(SceneObject& mark, float above) {
  SceneObject& object = mark.AddChild("Label");
  object.SetLocalPosition({0, above, 0});
  Sign& label = object.Add<Sign>();
  return label;
}

}  // namespace

SpecialZoneBuildeableIndicator& SpecialZoneBuildeableIndicator::AddTo(SceneObject& zoneObject,
                                                                      const std::string& zoneId,
                                                                      const Vector3& place) {
  SceneObject& mark = AddMark(zoneObject, "Buildeable", place);
  auto& indicator = mark.Add<SpecialZoneBuildeableIndicator>();
  indicator._zoneId = zoneId;
  indicator._lockedContent = AddIcon(mark, "🔒");
  indicator._buildeableContent = AddIcon(mark, "🔨");
  indicator._title = AddLabel(mark, 0.6f);
  return indicator;
}

void SpecialZoneBuildeableIndicator::Refresh() {
  auto* zone = dynamic_cast<AmbervineZoneController*>(_zonesSystem->Find(_zoneId));
  if (!zone) return;
  const AmbervineZoneStaticModel& data = zone->AmbervineModel().StaticModel;
  const std::string& key =
      data.uniqueLocalizationKey.empty() ? data.localizationKey : data.uniqueLocalizationKey;
  _title->text = _texts->Get(key + "_NAME", "ZONES");
  _lockedContent->SetActive(!zone->CanBeUpgraded());
  _buildeableContent->SetActive(zone->CanBeUpgraded());
}

ZoneReadyToCompleteIndicator& ZoneReadyToCompleteIndicator::AddTo(SceneObject& zoneObject,
                                                                  const std::string& zoneId,
                                                                  const Vector3& place) {
  SceneObject& mark = AddMark(zoneObject, "ReadyToComplete", place);
  auto& indicator = mark.Add<ZoneReadyToCompleteIndicator>();
  indicator._zoneId = zoneId;
  AddIcon(mark, "🎉");
  indicator._nextLevelLabel = AddLabel(mark, 0.6f);
  return indicator;
}

void ZoneReadyToCompleteIndicator::Show() {
  if (const ZoneController* zone = _zonesSystem->Find(_zoneId)) {
    _nextLevelLabel->text = core::IntExtensions::ToDotSeparated(zone->Model().level + 1, "N0");
  }
  ZoneIndicator::Show();
}

}  // namespace ambervine::zones
