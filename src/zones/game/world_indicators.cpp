/*
 * Shows a resource amount as a sign that rises from a point in the world. Spawning takes a widget
 * from the pool, looks up icon and colour by resource id, fills and places the widget, then lets a
 * tween drive its progress from 0 to 1 and hands it back to the pool at the end.
 */
#include "zones/game/world_indicators.h"

#include "core/formatting/number_formatting.h"
#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "engine/tweens/tweens.h"
#include "engine/view/marks.h"

namespace ambervine::zones {

RECORD_FIELDS(IndicatorVisualData, ID, icon, textColor)
RECORD_FIELDS(ZoneWorldIndicatorSettings, visualData)

IndicatorVisualData ZoneWorldIndicatorSettings::GetIndicatorVisualData(
    const std::string& id) const {
  for (const IndicatorVisualData& data : visualData) {
    if (data.ID == id) return data;
  }
  Log::Error("#ZONE WORLD INDICATOR SETTINGS# Couldn't find sprite for " + id +
             ". Go to AmbervineGeneralSettings and configure this type.");
  // With no settings at all the result has empty strings and the struct's default colour, so
  // callers needn't check for a missing one.
  return visualData.empty() ? IndicatorVisualData() : visualData.front();
}

void ZoneWorldIndicatorWidget::Build(SceneObject& root) {
  auto& widget = root.Add<ZoneWorldIndicatorWidget>();
  widget._sign = root.AddChild("Amount").Add<Sign>();
  widget._sign->height = 13;
  widget._sign->rank = 4;
}

void ZoneWorldIndicatorWidget::SetData(int amount, const std::string& icon, const Color& color) {
  _sign->icon = icon;
  _sign->text = core::IntExtensions::ToDotSeparated(amount, "N0");
  _sign->color = color;
  // Widgets are reused, so the sign must go back to the start, or it would first show where its
  // last rise ended.
  ShowProgress(0);
}

void ZoneWorldIndicatorWidget::ShowProgress(float progress) {
  _sign->RiseTo(progress);
}

void AmbervineZonesWorldIndicatorsService::SpawnIndicator(const Vector3& position,
                                                          const std::string& resourceId,
                                                          int amount) {
  Ref<ZoneWorldIndicatorWidget> widget = _indicatorPool.Spawn();
  IndicatorVisualData visual = _visualSettings->GetIndicatorVisualData(resourceId);
  widget->SetData(amount, visual.icon, visual.textColor);
  widget->Object().SetPosition(position);
  auto show = [widget](float progress) { widget->ShowProgress(progress); };
  _tweens->Change<float>(0, 1, Sign::kSecondsToRise, show)
      .SetTarget(widget.Get())
      .SetEase(Ease::Linear)
      .OnComplete([this, widget] { _indicatorPool.Despawn(widget); });
}

}  // namespace ambervine::zones
