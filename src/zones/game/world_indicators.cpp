#include "zones/game/world_indicators.h"

#include "core/formatting/number_formatting.h"
#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "engine/tweens/tweens.h"
#include "zones/game/items_row.h"

namespace ambervine::zones {

RECORD_FIELDS(IndicatorVisualData, ID, icon, textColor)
RECORD_FIELDS(ZoneWorldIndicatorSettings, visualData)

namespace {
constexpr double kSeconds = 1.5;
constexpr float kRise = 1;  // metres
}  // namespace

IndicatorVisualData ZoneWorldIndicatorSettings::GetIndicatorVisualData(
    const std::string& id) const {
  for (const IndicatorVisualData& data : visualData) {
    if (data.ID == id) return data;
  }
  Log::Error("#ZONE WORLD INDICATOR SETTINGS# Couldn't find sprite for " + id +
             ". Go to AmbervineGeneralSettings and configure this type.");
  return visualData.empty() ? IndicatorVisualData() : visualData.front();
}

void ZoneWorldIndicatorWidget::Build(SceneObject& root) {
  auto& widget = root.Add<ZoneWorldIndicatorWidget>();
  widget._row = root.AddChild("Amount").Add<ItemsRow>();
}

void ZoneWorldIndicatorWidget::SetData(int amount, const std::string& icon, const Color& color) {
  _row->entries = {{icon, core::IntExtensions::ToDotSeparated(amount, "N0")}};
  _color = color;
  ShowProgress(0);
}

void ZoneWorldIndicatorWidget::ShowProgress(float progress) {
  _row->Object().SetLocalPosition({0, kRise * progress, 0});
  _row->color = _color;
  _row->color.a *= 1 - progress * progress;
}

void AmbervineZonesWorldIndicatorsService::SpawnIndicator(const Vector3& position,
                                                          const std::string& resourceId,
                                                          int amount) {
  Ref<ZoneWorldIndicatorWidget> widget = _indicatorPool.Spawn();
  IndicatorVisualData visual = _visualSettings->GetIndicatorVisualData(resourceId);
  widget->SetData(amount, visual.icon, visual.textColor);
  widget->Object().SetPosition(position);
  auto show = [widget](float progress) { widget->ShowProgress(progress); };
  _tweens->Change<float>(0, 1, kSeconds, show).SetTarget(widget.Get()).OnComplete([this, widget] {
    _indicatorPool.Despawn(widget);
  });
}

}  // namespace ambervine::zones
